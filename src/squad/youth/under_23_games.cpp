#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/text/terms.h"
#include "match/match_engine.h"
#include "match/match_squad.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

// The opponent is chosen on Monday, the squad settled on Thursday, and the match played on Friday.

namespace
{
constexpr int kNoGame = -1;

/// None in a week without a game, and for a club without an under-23 side.
Club* U23OpponentOf(const Club& club)
{
    const int id = User().U23OpponentClubID;
    return id != kNoGame && club.GetStaffMember(StaffType::U23Manager) ? DataManager::Instance()->FindClub(id)
                                                                       : nullptr;
}

bool RunsUnder23Side(const Club* club)
{
    return club->GetStaffMember(StaffType::U23Manager) &&
           std::ranges::count(club->_squadController->_allPlayers, SquadStatus::Prospects, &Player::_squadStatus) > 0;
}

/// The clubs of the country's first three divisions; only those with an under-23 side, if there are enough of them.
std::vector<Club*> PossibleU23Opponents(const Club& club)
{
    constexpr std::size_t kEnoughSides = 15;
    const int tiers = std::min(CompetitionManager::GetLeagueCountForCountry(club._countryID), 3);
    std::vector<Club*> clubs, withSides;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs), [&](const Club* other) {
        return other->_countryID == club._countryID && other->_tier > 0 && other->_tier <= tiers && other != &club &&
               other->_clubID != User().U23OpponentClubID;
    });
    std::ranges::copy_if(clubs, std::back_inserter(withSides), RunsUnder23Side);
    return withSides.size() >= kEnoughSides ? withSides : clubs;
}

void ApproveU23Squad(SquadController& squad)
{
    std::vector<int>& approved = User().userMessageData.PlayersApprovedForNextU23Match;
    for (const Player* player : squad.GetAllPlayersInU23Match(true))
        if (player->_pID >= 0 && std::ranges::count(approved, player->_pID) == 0)
            approved.push_back(player->_pID);
}

/// The report names two of the club's own who were on the pitch; trialists are not worth one.
void ReportU23Match(const Club& club, const Fixture& match, const MatchSquad& side)
{
    std::vector<Player*> own;
    std::ranges::copy_if(side._activePlayers, std::back_inserter(own), [&](const Player* player) {
        return player && player->_pID >= 0 &&
               (player->_currentClub == &club || player->_clubID == Player::kSecondYearScholar);
    });
    if (own.size() < 2)
        return;
    Utils::Shuffle(own);
    const std::string result =
        Utils::StringFormat(engine::Terms::Get("NewsSubTextResult"), match._homeTeam->_clubName, int{match._homeScore},
                            int{match._awayScore}, match._awayTeam->_clubName);
    Letter{.kind = MailType::U23Game,
           .sender = club.GetStaffMember(StaffType::U23Manager)->_name,
           .club = U23OpponentOf(club),
           .values = {own[0]->_pID, own[1]->_pID},
           .text = result,
           .urgency = Urgency::None}
        .Send();
}
}

/// There are games from September to March. An opponent is remembered until Monday, so that the next is another.
void Club::RunUnder23Week()
{
    const Date today = DateManager::gameDate;
    if (today.Weekday() == Monday && (today.Month() >= September || today.Month() <= March))
        CheckForU23Game();
    else if (today.Weekday() == Monday)
        User().U23OpponentClubID = kNoGame;
    else if (today.Weekday() == Thursday)
        SendU21PreMatchAlertAndSetUpSquad();
    else if (today.Weekday() == Friday)
        SendU21MatchAlert();
}

/// Not in summer, nor in an international break, nor when the first team plays in midweek.
bool Club::CanPlayU23GameThisWeek() const
{
    const int month = DateManager::gameDate.Month();
    if ((month >= May && month <= July) || CompetitionManager::IsInternationalBreak() ||
        !GetStaffMember(StaffType::U23Manager))
        return false;
    const Fixture* next = FixtureManager::GetNextFixtureForClub(this);
    return next && (next->GetMatchDate().Weekday() < Tuesday || next->GetMatchDate().Weekday() > Thursday);
}

void Club::CheckForU23Game()
{
    const Club* opponent = CanPlayU23GameThisWeek() ? SelectU23OpponentAndSendMail() : nullptr;
    User().U23OpponentClubID = opponent ? opponent->_clubID : kNoGame;
}

/// A director only hears of the game; a user who runs the team is asked about its squad on Thursday.
Club* Club::SelectU23OpponentAndSendMail()
{
    const Staff* u23Manager = GetStaffMember(StaffType::U23Manager);
    const std::vector<Club*> clubs = PossibleU23Opponents(*this);
    if (!u23Manager || clubs.empty())
        return nullptr;
    Club* opponent = engine::Random::AnyOf(clubs);
    User().userMessageData.FirstTeamPlayersApprovedForNextU23Match = true;
    User().userMessageData.PlayersApprovedForNextU23Match.clear();
    if (IsFootballRole(User().userRole))
        return opponent;
    Letter{.kind = MailType::U23GameThisWeek,
           .sender = u23Manager->_name,
           .club = opponent,
           .text = GetFirstTeamPlayersInU23MatchString(),
           .urgency = Urgency::None}
        .Send();
    ApproveU23Squad(*_squadController);
    return opponent;
}

std::string Club::GetFirstTeamPlayersInU23MatchString()
{
    std::string names;
    for (const Player* player : _squadController->GetFirstTeamPlayersInU23Match())
        names += (names.empty() ? "" : engine::Terms::Get("NewLine")) + player->_playerName;
    return names;
}

void Club::SendU21PreMatchAlertAndSetUpSquad()
{
    Club* opponent = U23OpponentOf(*this);
    const Staff* assistant = GetAssistantManager();
    if (!opponent || !assistant)
        return;
    if (IsFootballRole(User().userRole))
        Letter{.kind = MailType::U23GameThisWeekToManager,
               .sender = assistant->_name,
               .club = opponent,
               .text = GetFirstTeamPlayersInU23MatchString(),
               .urgency = Urgency::MustBeAnswered}
            .Send();
    ApproveU23Squad(*_squadController);
}

/// Nobody is asked to watch while the first team plays.
void Club::SendU21MatchAlert()
{
    Club* opponent = U23OpponentOf(*this);
    if (!User().watchU23Matches || GameController::GetDaysToNextMatch() == 0)
        QuickSimU23Match();
    else if (opponent && User().userMessageData.PlayersApprovedForNextU23Match.size() > 1)
        Letter{.kind = MailType::WatchU23Match,
               .sender = GetStaffMember(StaffType::U23Manager)->_name,
               .club = opponent,
               .urgency = Urgency::MustBeAnswered}
            .Send();
}

Fixture* Club::GetU23MatchFixture()
{
    static Fixture match;
    Club* opponent = U23OpponentOf(*this);
    if (!opponent)
        return nullptr;
    match = {};
    match._compID = CompetitionID::Under23;
    match._fixtureType = FixtureType::U23;
    match.SetMatchDate(DateManager::gameDate);
    const bool isHome = engine::Random::Below(0, 100) > 50;
    match.SetClubs(isHome ? this : opponent, isHome ? opponent : this);
    return &match;
}

void Club::QuickSimU23Match()
{
    Fixture* match = GetU23MatchFixture();
    if (!match)
        return;
    std::vector<int> freeAgentsUsed;
    MatchSquad* home = match->_homeTeam->_squadController->GetU23MatchDaySquad(true, &freeAgentsUsed);
    MatchSquad* away = match->_awayTeam->_squadController->GetU23MatchDaySquad(true, &freeAgentsUsed);
    if (!home || !away)
        return;
    MatchEngine().QuickSimU23Fixture(match, home, away);
    ReportU23Match(*this, *match, match->_homeTeam == this ? *home : *away);
}
