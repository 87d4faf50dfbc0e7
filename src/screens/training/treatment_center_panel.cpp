#include "screens/training/treatment_center_panel.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "presentation/players/care_widgets.h"
#include "presentation/sound/sound_manager.h"
#include "show/goals.h"
#include "show/hub.h"
#include "show/players.h"
#include "squad/overview/squad_summary.h"
#include "squad/squad_controller.h"
#include "ui/kit/pages/toast.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

static constexpr float kTotalTreatmentTime = 3;

/// Beside his name, as the treatments are for the next match: whoever is no first choice may not play in it at all.
static std::string ChanceToPlay(const Player& player)
{
    const Fixture* next = FixtureManager::GetNextFixtureForClub(MyClub());
    if (next && player.IsSuspended(next->_compID))
        return engine::Terms::Get("SquadSuspended");
    return player._squadStatus == SquadStatus::FirstString ? "" : player.GetSquadStatusString();
}

void TreatmentCenterPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Ward", [this] { RefreshPanel(); });
    layout.On("Clear", [this] {
        _plan.OnClearAllTreatments();
        ShowTreatments();
    });
    layout.On("Recommend", [this] {
        _plan.OnSetRecommendedTreatments();
        ShowTreatments();
    });
    layout.On("Treat", [this] { OnTreatPlayers(false); });
    layout.On("TreatForTokens", [this] { OnTreatPlayers(true); });
}

void TreatmentCenterPanel::Open(bool onInjuries)
{
    View(*this)["ward"].Choose(onInjuries);
    RefreshSoon();
    BringIn();
}

void TreatmentCenterPanel::BringIn(bool calledByManager)
{
    if (calledByManager)
    {
        _plan = {};
        treatmentTimeElapsed.reset();
    }
    RefreshingPanel::BringIn(calledByManager);
}

void TreatmentCenterPanel::RefreshPanel()
{
    const View screen = *this;
    screen.Mode(screen["ward"].Chosen() == 1 ? "injuries" : "treatments");
    const auto injured = MyClub() ? MyClub()->_squadController->GetInjuredPlayers() : std::vector<Player*>();
    screen["injured"].Rows(injured, [](View row, Player* player) { row.As<InjuredPlayerBtn>().SetPlayer(player); });
    constexpr int kRestIsEnough = 2; // days
    const Fixture* next = MyClub() ? FixtureManager::GetNextFixtureForClub(MyClub()) : nullptr;
    const bool hasTime = next && next->GetMatchDate() - DateManager::gameDate > kRestIsEnough;
    if (!treatmentTimeElapsed)
        _plan.Reassess(next);
    const auto tired =
        std::ranges::count(_plan.rows, TreatmentBenefit::Fitness, &PlayerTreatmentInfo::treatmentBenefit);
    const bool restHelpsMost = hasTime && 2 * tired > std::ssize(_plan.rows); // it doesn't cheer or sharpen anybody
    screen["advice"]
        .Mark("rest", restHelpsMost)
        .Term(restHelpsMost       ? ArePlayersOnHoliday() ? "SquadFitnessInSummer" : "MedicalRestWillDo"
              : HasHiredManager() ? "MedicalManagerPicks"
                                  : "MedicalTreatmentsInfo");
    ShowTreatments();
}

void TreatmentCenterPanel::ShowTreatments()
{
    const View screen = *this;
    const bool isRunning = treatmentTimeElapsed.has_value(), isNeeded = !_plan.rows.empty();
    screen["needs"].Repeat(static_cast<int>(_plan.rows.size()),
                           [this](View row, int index) { ShowTreatment(row, index); });
    screen["clear"].Show(isNeeded && _plan.GetCost() > 0).Usable(!isRunning);
    screen["recommend"].Show(isNeeded && !_plan.IsAsRecommended()).Usable(!isRunning);
    screen["treat"].Show(isNeeded).Usable(!isRunning).Coins(isRunning ? 0 : _plan.GetCost());
    screen["forTokens"].Show(isNeeded && _plan.GetCost() > 0 && !isRunning).Tokens(_plan.GetCostInTokens());
    screen["treat"].Term(isRunning ? "MedicalTreating" : _plan.GetCost() > 0 ? "MedicalTreat" : "MedicalTreatNobody");
}

void TreatmentCenterPanel::ShowTreatment(View row, int index)
{
    constexpr const char* kNeeds[] = {"Fitness", "Sharpness", "Morale"};
    // In the order of TreatmentType.
    constexpr const char* kIcons[] = {"heart", "water", "sun",  "cone",   "water", "talk", "heat",
                                      "cloud", "ball",  "snow", "target", "pulse", "ban"};
    const PlayerTreatmentInfo& need = _plan.rows.at(index);
    const Treatment& treatment = Treatment::Of(need.GetTreatment());
    const bool isRunning = treatmentTimeElapsed.has_value();
    const float progress = std::min(treatmentTimeElapsed.value_or(0) / kTotalTreatmentTime, 1.0f);
    const float value = std::lerp(need.valueBefore, need.GetValueAfter(), progress);
    ShowPlayerInRow(row, *need.player);
    if (!isRunning)
        row["status"].Text(ChanceToPlay(*need.player));
    row["who"].OnClick([player = need.player] { Show::PlayerProfile(player); });
    row["need"].Term(kNeeds[static_cast<int>(need.treatmentBenefit)]);
    row["level"].Value(engine::Truncate(value));
    row["mood"].Show(need.treatmentBenefit == TreatmentBenefit::Morale).Value(value);

    row.Mark("treated", treatment.cost > 0);
    row["method"].Icon(kIcons[static_cast<int>(need.GetTreatment())]);
    row["treatment"].Term(treatment.cost > 0 ? treatment.term : "MedicalNoTreatment");
    row["benefit"].Text(engine::FormatText("+{0}", treatment.benefit));
    row["cost"].Coins(treatment.cost);
    const int runs = Treatment::GetRunsToday(need.GetTreatment());
    row["runs"].Show(runs > 0).Term("MedicalRunsToday", runs);
    const auto step = [this, index](int by) {
        return [=, this] {
            _plan.rows.at(index).Step(by);
            ShowTreatments();
        };
    };
    row["less"].Usable(!isRunning && need.CanDecrease()).OnClick(step(-1));
    row["more"].Usable(!isRunning && need.CanIncrease()).OnClick(step(1));
}

void TreatmentCenterPanel::OnTreatPlayers(bool isPaidInTokens)
{
    if (treatmentTimeElapsed || !IsShown())
        return;
    if (!_plan.OnTreatPlayers(isPaidInTokens))
        return Show::BuyCoins(isPaidInTokens ? CoinPopUpReason::NotEnoughTokens : CoinPopUpReason::NotEnoughCoins);
    if (_plan.GetCost() == 0)
        return Show::HomeScreen();
    treatmentTimeElapsed = 0.0f;
    SoundManager::Get().PlaySoundEffect(SFX::EnergyBoost);
    ShowTreatments();
}

void TreatmentCenterPanel::ActivePanelUpdate()
{
    RefreshingPanel::ActivePanelUpdate();
    if (!treatmentTimeElapsed || !IsShown())
        return;
    *treatmentTimeElapsed += static_cast<float>(engine::Time::FrameSeconds());
    ShowTreatments();
    if (*treatmentTimeElapsed < kTotalTreatmentTime)
        return;
    Show::HomeScreen();
    Toast::Show(engine::Terms::Get("MedicalTreated"));
}
