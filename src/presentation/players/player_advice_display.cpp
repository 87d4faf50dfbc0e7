#include "presentation/players/player_advice_display.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/text/format.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "presentation/players/care_widgets.h"
#include "presentation/sound/sound_manager.h"
#include "show/goals.h"
#include "show/players.h"
#include "show/transfers.h"
#include "squad/injury_data.h"
#include "transfers/profile/player_reports.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

namespace
{
struct AdviceLook
{
    const char *term, *icon, *style;
};
// In the order of ManagerAdvice.
constexpr AdviceLook kAdviceLooks[] = {
    {},
    {"AdviceUpgrade", "refresh", "warn"},
    {"AdviceOneToWatch", "eye", "neutral"},
    {"AdviceSell", "tag", "muted"},
    {"AdviceRelease", "exit", "muted"},
    {"AdviceStar", "star-filled", "good"},
    {},
};
constexpr AdviceLook kUrgentUpgrade = {"AdviceUpgradeUrgently", "refresh", "bad"};
constexpr float kUrgentFrom = 0.5f;
constexpr int kExpiringMonths = 6;
}

std::string PlayerAdvice_Display::ShowAdvice(View sign, const SquadAdvice::Card& card)
{
    const bool isUrgent = card._advice == ManagerAdvice::Upgrade && card._upgradePriority >= kUrgentFrom;
    const AdviceLook& look = isUrgent ? kUrgentUpgrade : kAdviceLooks[static_cast<int>(card._advice)];
    sign.Show(look.term);
    if (!look.term)
        return {};
    sign.Icon(look.icon).Style(look.style);
    return engine::Terms::Get(look.term);
}

void PlayerAdvice_Display::OnPressed(Player* player, PlayingPosition requiredPos)
{
    player ? Show::PlayerProfile(player) : Show::PlayerMarketForRole(requiredPos);
}

void PlayerAdvice_Display::SetPlayer(Player* player, AdviceDisplayType displayType)
{
    Club* club = player->_currentClub ? player->_currentClub : MyClub();
    const ManagerAdvice advice = club ? SquadAdvice::StarOrNone(*player, *club) : ManagerAdvice::None;
    SetCard({player, player->_position, player->_squadStatus, 0, advice}, displayType);
}

void PlayerAdvice_Display::SetCard(const SquadAdvice::Card& card, AdviceDisplayType displayType)
{
    const View row = *this;
    Player* player = card._player;
    const PlayingPosition position = player ? player->_position : card.requiredPos;
    const bool isOurs = player && (player->IsAcademyPlayer() || (MyClub() && player->_currentClub == MyClub()));
    _player = isOurs ? player : nullptr;
    adviceDisplayType = displayType;

    row.Mark("held", player).Mark("ours", isOurs).OnClick([card] { OnPressed(card._player, card.requiredPos); });
    row["face"].As<Avatar>().SetFromPlayer(player);
    row["name"].Text(player ? player->GetSurnameOnly() : engine::Terms::Get("Hire"));
    row["position"].Text(Player::GetExactRoleString(position)).Tone(Utils::GetRoleColour(position));
    row["advice"].Text(ShowAdvice(row["advice"], card));
    row["plan"]
        .Show(card.onlyIn != FormationID::Count)
        .Term("AdviceForFormation", Utils::GetFormationString(card.onlyIn));
    row["injury"].Show(player && player->IsInjured());
    row["listed"].Show(player && player->IsTransferListed());
    row["expiring"].Show(isOurs && player->GetRemainingContractMonths() < kExpiringMonths);
    row["boost"].OnClick([this] { OnBoost(); });
    UpdateBoostButtons();
    if (!player)
        return;

    row["number"].Text(player->_shirtNumber > 0 ? std::to_string(player->_shirtNumber) : "");
    row["rating"].Value(engine::Truncate(player->_overall));
    row["shirt"].As<KitColorer>().SetFromPlayer(player);
    row["mark"]
        .Text(PlayerReports::AverageMarkText(*player))
        .Tone(ColourOfAverage(PlayerReports::AverageMark(*player)));
    lastFitness = player->_fitness;
    lastSharpness = player->_matchSharpness;
    lastMorale = player->_morale;
    ShowCondition();

    const std::string share = engine::PerCent(SquadAdvice::GetEffectiveness(*player));
    row["share"].Text(share);
    row["today"].Term("AdviceToday", engine::Truncate(SquadAdvice::RatingToday(*player)), share);
    row["injuryName"].Text(InjuryData::GetInjuryName(player->_injuryIndex));
    if (!player->IsInjured())
        return;
    row["injury"].Text(player->GetEstimatedDaysLeftUntilRecoveryString());
    row["today"].Text(share);
}

void PlayerAdvice_Display::ShowCondition()
{
    const View row = *this;
    row["fitness"].Value(lastFitness);
    row["sharpness"].Value(lastSharpness);
    row["morale"].Value(lastMorale);
}

/// A programme's rise can be watched.
void PlayerAdvice_Display::Step()
{
    constexpr float kPointsPerSecond = 15;
    if (!_player || !MyClub())
        return;
    const float most = kPointsPerSecond * static_cast<float>(engine::Time::UnscaledFrameSeconds());
    const auto follow = [most](float& shown, float value) {
        return std::exchange(shown, std::clamp(value, shown - most, shown + most)) != value;
    };
    if (follow(lastFitness, _player->_fitness) | follow(lastSharpness, _player->_matchSharpness) |
        follow(lastMorale, _player->_morale))
        ShowCondition();
}

void PlayerAdvice_Display::UpdateBoostButtons()
{
    const bool mayBoost = _player && !_player->IsInjured() && DateManager::GetDate().Month() != June;
    const bool needsFitness = mayBoost && adviceDisplayType == AdviceDisplayType::Fitness &&
                              _player->_fitness < StoreManager::fitnessRequiredForBoost;
    const bool needsSharpness = mayBoost && adviceDisplayType == AdviceDisplayType::Sharpness &&
                                _player->_matchSharpness < StoreManager::sharpnessRequiredForBoost;
    const View row = View(*this).Mark("boostable", needsFitness || needsSharpness);
    const View button = row["boost"].Show(needsFitness || needsSharpness);
    if (button.IsShown())
        button.Coins(StoreManager::GetBasePrice(needsFitness ? StoreManager::PurchaseID::PlayerFitnessProgram
                                                             : StoreManager::PurchaseID::PlayerSharpnessProgram));
}

void PlayerAdvice_Display::OnBoost()
{
    const bool isForFitness = adviceDisplayType == AdviceDisplayType::Fitness;
    if (!(isForFitness ? StoreManager::PurchasePlayerFitnessProgram(_player)
                       : StoreManager::PurchasePlayerSharpnessProgram(_player)))
        return Show::BuyCoins(CoinPopUpReason::NotEnoughCoins);
    SoundManager::Get().PlaySoundEffect(isForFitness ? SFX::uiAccept : SFX::uiAdd);
    UpdateBoostButtons();
}
