#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kMonthsLeftForRumour = 5;
constexpr int kRatingForRumour = 80; // nobody writes about lesser names
constexpr int kRatingGapOfSuitor = 5;
constexpr int kHardlyPlays = 10; // percent of the minutes that he could have played

bool IsRivalInTopTier(const Club* club, const Club& usersClub)
{
    return club && club != &usersClub && club->_countryID == usersClub._countryID && club->GetTier(false) == 1;
}

/// March talks about the best of them, April about the second best. None when there is nobody of his rating.
template <class Person, class Rating>
Person* ChooseSubject(std::vector<Person*> candidates, int month, Rating rating)
{
    const std::size_t place = month == March ? 0 : 1;
    std::ranges::stable_sort(candidates, std::greater(), rating);
    return place < candidates.size() && std::invoke(rating, candidates[place]) > kRatingForRumour ? candidates[place]
                                                                                                  : nullptr;
}

void SpreadManagerRumour(const Club& usersClub, int month)
{
    std::vector<Staff*> candidates;
    for (Staff* member : DataManager::Instance()->Staffs)
        if (member->GetStaffRole(true) == StaffType::Manager && IsRivalInTopTier(member->_currentClub, usersClub) &&
            member->GetRemainingContractMonths() <= kMonthsLeftForRumour)
            candidates.push_back(member);
    if (const Staff* manager = ChooseSubject(candidates, month, &Staff::GetRating))
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::ManagertoLeave, manager->_staffID, "", -1, -1, 1);
}

void SpreadPlayerRumour(const Club& usersClub, int month)
{
    std::vector<Player*> candidates;
    for (Player* player : DataManager::Instance()->Players)
        if (IsRivalInTopTier(player->_currentClub, usersClub) &&
            player->GetRemainingContractMonths() <= kMonthsLeftForRumour)
            candidates.push_back(player);
    const Player* subject = ChooseSubject(candidates, month, &Player::GetRoundedOverallRating);
    if (!subject)
        return;

    std::vector<const Club*> suitors;
    for (Club* club : DataManager::Instance()->Clubs)
        if (club != &usersClub && club != subject->_currentClub &&
            std::abs(club->GetClubRating() - subject->GetRoundedOverallRating()) <= kRatingGapOfSuitor)
            suitors.push_back(club);
    if (!suitors.empty())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::PlayerRumour, subject->_pID, "",
                                       engine::Random::AnyOf(suitors)->_clubID, -1, 1);
}

bool HardlyPlays(const LoanedPlayerData& loan)
{
    int minutes = 0;
    for (const LoanedPlayerMatchStats& match : loan.matchStats)
        minutes += match.minutesPlayed;
    const int possible = 90 * static_cast<int>(loan.matchStats.size());
    return loan.matchStats.size() >= 2 && minutes * 100 < kHardlyPlays * possible;
}
}

/// In spring the papers guess who will leave the country's top clubs when his contract ends.
void GameController::CheckForStaffAndPlayerRumours(Date today)
{
    if (!MyClub() || (today.Month() != March && today.Month() != April))
        return;
    if (today.Day() <= 7)
        SpreadManagerRumour(*MyClub(), today.Month());
    else if (today.Day() > Date::DaysInMonth(today.Year(), today.Month()) - 7)
        SpreadPlayerRumour(*MyClub(), today.Month());
}

void GameController::CheckForTelevisedFixtureTomorrow(Date today)
{
    if (!MyClub())
        return;
    const std::vector<Fixture*> fixtures = FixtureManager::GetFixturesForDate(today.AddDays(1));
    const auto ours = std::ranges::find_if(fixtures, [&](const Fixture* fixture) {
        return fixture->_homeTeamID == MyClub()->_clubID || fixture->_awayTeamID == MyClub()->_clubID;
    });
    if (ours != fixtures.end())
        CompetitionManager::WillFixtureBeTelevised(**ours, MyClub()); // writes to the club about it
}

/// A club that couldn't field a squad tomorrow calls back players whom it has loaned out.
void GameController::CheckForLoanRecalls(Date today)
{
    for (const Fixture* fixture : FixtureManager::GetFixturesForDate(today.AddDays(1)))
        for (const Club* club : {fixture->_homeTeam, fixture->_awayTeam})
            if (club && club->_squadController)
                club->_squadController->CheckSquadSizeAndRecallLoanPlayersIfLess18(fixture->_compID);
}

void GameController::CheckOurLoanPlayersGameTime(Club* myClub)
{
    const bool isAnyIdle = std::ranges::any_of(User().loanedPlayerData, [&](const LoanedPlayerData& loan) {
        const Player* player = DataManager::Instance()->FindPlayer(loan.playerID);
        return player && myClub->_squadController->IsLoanedOutFromThisClub(player) && HardlyPlays(loan);
    });
    Staff* assistant = isAnyIdle ? myClub->GetAssistantManager() : nullptr;
    if (assistant)
        TickerTapeList::NewMessage(assistant, TickerTapePanelType::LoanPlayerNotPlaying, "ButtonOkay", "LoanWatch");
}
