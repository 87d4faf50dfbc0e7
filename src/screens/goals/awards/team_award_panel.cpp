#include "screens/goals/awards/team_award_panel.h"

#include "competitions/competition_manager.h"
#include "engine/scene/stage.h"
#include "engine/ui/rect.h"
#include "goals/awards/honours.h"
#include "match/formation_manager.h"
#include "messages/ticker_tape_list.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/players/player_widgets.h"
#include "presentation/sound/sound_manager.h"
#include "screens/goals/awards/award_rows.h"
#include "show/match_day.h"
#include "show/players.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <set>

/// Along and across the pitch. The formation is drawn in straight lines, evenly spread, so that every name has room.
static glm::vec2 SpotOf(FormationID formation, int slot)
{
    constexpr int kLastRows[] = {4, 10, 15, 18}; // of the goalkeeper, the defence and the two midfields
    const auto lineOf = [&](PitchCoord home) { return std::ranges::lower_bound(kLastRows, home.y) - kLastRows; };
    const PitchCoord own = FormationManager::GetPositionOrigin(formation, slot);

    std::set<std::ptrdiff_t> lines;
    float inLine = 0, toTheLeft = 0;
    for (int other = 0; other < TeamAward::kEleven; ++other)
    {
        const PitchCoord home = FormationManager::GetPositionOrigin(formation, other);
        lines.insert(lineOf(home));
        inLine += lineOf(home) == lineOf(own);
        toTheLeft += lineOf(home) == lineOf(own) && home.x < own.x;
    }
    const auto behind = static_cast<float>(std::distance(lines.begin(), lines.find(lineOf(own))));
    const float gap = 1.04f / std::max(inLine, 3.0f);
    return {(behind + 0.5f) / static_cast<float>(lines.size()), 0.5f + (toTheLeft - (inLine - 1) / 2) * gap};
}

void TeamAwardPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Skip", [this] { SkipAnims(); });
}

bool TeamAwardPanel::TakeTurn()
{
    if (IsActive())
        return true;
    if (!MyClub() || !MyClub()->_currentLeague)
        TeamAward::TakePending();
    if (TeamAward::AwardsPending() == TeamAward::AwardsType::None)
        return false;

    const auto open = [screen = engine::Ref(*this)] {
        if (screen)
            screen->ShowPendingAward();
    };
    if (!Show::TvTransition(open, TeamAward::GetAwardsTitle(TeamAward::AwardsPending())))
        open();
    return true;
}

void TeamAwardPanel::ShowPendingAward()
{
    std::optional<TeamAward> award = TeamAward::TakePending();
    if (!award)
        return;
    SkipAnims();
    _award = *award;
    timeInState = 0;
    Refresh();
    BringIn();
}

void TeamAwardPanel::SkipAnims()
{
    if (!_award.teamCoinsPending)
        return;
    _award.PayTheRest();
    Pulse(1);
    _pulsing.reset();
    Refresh();
}

void TeamAwardPanel::Dismiss(bool calledByManager)
{
    if (calledByManager)
        SkipAnims();
    BasePanel::Dismiss(calledByManager);
}

void TeamAwardPanel::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    _award = {};
    TickerTapeList::ShowNextMessage();
}

/// After a pause the next of ours is paid, swells, and settles again.
void TeamAwardPanel::ActivePanelUpdate()
{
    constexpr float kSwelling = 0.3f;
    if (!_award.teamCoinsPending)
        return;
    timeInState += engine::Time::FrameSeconds();
    if (_pulsing)
    {
        Pulse(1 + kSwelling * static_cast<float>(std::max(1 - std::abs(timeInState / pulseTime - 1), 0.0)));
        if (timeInState < 2 * pulseTime)
            return;
        _pulsing.reset();
        timeInState = 0;
    }
    else if (timeInState >= playerCheckTime)
    {
        _pulsing = _award.PayNext();
        timeInState = 0;
        Refresh();
        if (_pulsing)
            SoundManager::Get().PlaySoundEffect(SFX::rewardGiven);
    }
}

void TeamAwardPanel::Pulse(float scale)
{
    if (_pulsingNode)
        _pulsingNode->Get<engine::Rect>()->SetScale(scale);
}

void TeamAwardPanel::Refresh()
{
    const int owed = _award.CoinsOwed(), inAll = _award.CoinsPaid() + owed;
    const View screen = View(*this).Mode(owed > 0 ? "paying" : "paid");
    const League* league = MyClub() ? MyClub()->_currentLeague : nullptr;
    const CompetitionID competition = league ? league->_compID : CompetitionID::None;
    screen["page"]["title"].Text(TeamAward::GetAwardsTitle(_award.type));
    screen["page"]["subtitle"].Text(CompetitionManager::GetCompetitionName(competition));
    screen["compBadge"].As<CompetitionBadge>().SetCompetition(competition);
    screen["earned"].Show(inAll > 0).Text(Utils::StringFormat("+{0, number, integer}", inAll));
    SetPlayerPositions();

    Staff* manager = FindManager(_award.managerID);
    screen["managerCard"].Show(manager);
    if (const View row = ShowWinner(screen["manager"], manager); manager)
    {
        row["rating"].Value(manager->GetRating());
        ShowCoins(row, _award.ManagerMarker());
    }
}

void TeamAwardPanel::SetPlayerPositions()
{
    const View screen = *this;
    screen["totwFirstEleven"].Rows(_award.players, [this](View marker, Player* player, int slot) {
        if (!marker.Show(player).IsShown())
            return;
        const glm::vec2 spot = SpotOf(_award.formation, slot);
        marker.At(spot.x, spot.y).Mark("chosen", player->_currentClub == MyClub());
        marker.As<InternationalPlayerMarker>().SetPlayer(player, [this](Player* chosen) { OnSelectPlayer(chosen); });
        ShowCoins(marker, slot);
    });
    screen["subsCard"].Show(std::ranges::any_of(_award.subs, std::identity()));
    screen["totwSubs"].Rows(_award.subs, [this](View row, Player* player, int place) {
        if (!ShowWinner(row, player).IsShown())
            return;
        row.OnClick([=, this] { OnSelectPlayer(player); });
        row["rating"].Value(player->GetRoundedOverallRating());
        ShowCoins(row, TeamAward::kEleven + place);
    });
}

void TeamAwardPanel::ShowCoins(View marker, int number)
{
    const int coins = _award.IsPaid(number) && _award.CoinsPaid() > 0 ? _award.CoinsFor(number) : 0;
    marker["coins"].Show(coins > 0).Text(coins);
    if (number == _pulsing)
        _pulsingNode = number < TeamAward::kEleven ? marker.GetNode() : marker["face"].GetNode();
}

void TeamAwardPanel::OnSelectPlayer(Player* selectedPlayer) const
{
    if (!_award.teamCoinsPending)
        Show::PlayerProfile(selectedPlayer);
}
