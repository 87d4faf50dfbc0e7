#pragma once

#include "calendar/shipped_game.h"
#include "career/jobs/club_search.h"
#include "competitions/leagues/league.h"
#include "messages/ticker_tape_list.h"
#include "staff/staff_controller.h"
#include "world/records/staff.h"

/// The shipped world, for tests that move the user from job to job without playing the days between.
class CareerWorld : public ShippedGame
{
protected:
    static Club& English(int tier, int rank = 1)
    {
        return *CompetitionManager::GetLeague(Country::England, tier)->_teams.at(static_cast<std::size_t>(rank - 1));
    }
    static void Sack(Club& club)
    {
        club._staffController->Fire(club.GetStaffMember(StaffType::Manager), {.byBoard = true});
    }
    static std::size_t OpenSeats()
    {
        return LeagueClubsThat([](Club* club) { return club->_staffController->IsVacant(StaffType::Manager); }).size();
    }
    void Employ(UserRole role, Club& club, int daysAgo = 100)
    {
        GameController::Instance()->SetClub(&club, 3, role);
        user._currentClubRecords->_clubID = club._clubID;
        user._currentClubRecords->_startDate = DateManager::gameDate.AddDays(-daysAgo).ToText();
        TickerTapeList::ClearAllMessages();
    }
    void LeaveClub()
    {
        GameController::Instance()->LeaveClub();
        TickerTapeList::ClearAllMessages();
    }
    /// The kinds of the dialogues that have come since this was last asked.
    static std::vector<TickerTapePanelType> Heard()
    {
        std::vector<TickerTapePanelType> kinds;
        for (const TickerTapeEntry& entry : std::exchange(TickerTapeList::tickerMessages, {}))
            kinds.push_back(entry.panelType);
        return kinds;
    }

    RUDUser& user = User();
};
