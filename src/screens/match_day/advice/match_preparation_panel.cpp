#include "screens/match_day/advice/match_preparation_panel.h"

#include "competitions/fixtures/fixture_manager.h"
#include "presentation/competitions/diary_day.h"
#include "presentation/players/player_advice_display.h"
#include "show/training.h"
#include "squad/match_readiness.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/date_label.h"

#include <algorithm>

using PrepItem = MatchReadiness::MatchPrepItem;
using PrepState = MatchReadiness::MatchPrepItemState;

static std::vector<PrepItem> ItemsThatAre(PrepState state, const std::vector<PrepState>& itemStates)
{
    std::vector<PrepItem> items;
    for (std::size_t item = 0; item < itemStates.size(); ++item)
        if (itemStates[item] == state)
            items.push_back(static_cast<PrepItem>(item));
    return items;
}

void MatchPreparationPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Training", std::cref(Show::TrainingSchedule));
    layout.On("Treatments", std::cref(Show::TreatmentCentre));
}

void MatchPreparationPanel::RefreshPanel()
{
    if (!MyClub())
        return;
    const View screen = *this;
    float total = 0;
    const std::vector<PrepState> itemStates = MatchReadiness::GetGoodMatchPrepItemsWithTotalScore(total);
    screen["verdict"].Text(MatchReadiness::GetMatchPrepStatusString(total));
    screen["total"].Value(std::max(total, 0.0f), MatchReadiness::maxMatchPrepScore);
    screen["total"].Style(total >= MatchReadiness::kGoodFrom   ? "good"
                          : total >= MatchReadiness::kOkayFrom ? "warn"
                                                               : "bad");

    const Fixture* next = FixtureManager::GetNextFixtureForClub(MyClub());
    screen["opponent"].Text(ShowDiaryDay(screen["sign"], nullptr, next));
    screen["day"].Text(next ? DateLabel(next->GetMatchDate(), "dddd d MMMM") : "");

    screen["bad"].Rows(ItemsThatAre(PrepState::Bad, itemStates), [](View row, PrepItem item) {
        const MatchReadiness::MatchPrepActionType action = MatchReadiness::GetMatchPrepActionType(item);
        row["worry"].Text(MatchReadiness::GetMatchPrepMessageString(item, PrepState::Bad));
        row["training"].Show(action == MatchReadiness::MatchPrepActionType::training);
        row["treatments"].Show(action == MatchReadiness::MatchPrepActionType::treatment);
    });
    const std::vector<PrepItem> good = ItemsThatAre(PrepState::Good, itemStates);
    screen["goingWell"].Show(!good.empty())["good"].Rows(good, [](View row, PrepItem item) {
        row["praise"].Text(MatchReadiness::GetMatchPrepMessageString(item, PrepState::Good));
    });
    std::vector<Player*> players = MyClub()->_squadController->GetPlayers();
    std::ranges::stable_sort(players, {}, &Player::_position); // else a newcomer would be looked for in vain
    screen["players"].Rows(players, [next](View row, Player* player) {
        row.As<PlayerAdvice_Display>().SetPlayer(player);
        row["plan"].Show(next && player->IsSuspended(next->_compID)).Term("SquadSuspended").Style("bad");
    });
}
