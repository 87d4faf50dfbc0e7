#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixture_manager.h"
#include "competitions/knockout_round.h"
#include "messages/mail_manager.h"
#include "world/persistence/data_manager.h"

#include <algorithm>
#include <fmt/ranges.h>

namespace
{
constexpr int kNothingToDo = -2, kMustBeRead = -1; // what a mail asks of the user

void SendMail(MailType type, int expiry, int requiresAction, int value1, const std::string& text = {}, int value2 = 0,
              int value3 = 0)
{
    MailManager::AddMail(type, MailManager::GetFromMyClubAddress(), expiry, 0, requiresAction, nullptr, nullptr,
                         nullptr, value1, text, CompetitionID::None, value2, value3);
}

std::string NamesOf(const std::vector<Club*>& clubs)
{
    std::vector<std::string> names;
    for (const Club* club : clubs)
        names.push_back(club->_clubName);
    std::ranges::sort(names);
    return fmt::format("{}", fmt::join(names, ", "));
}
}

/// Cups and continents first: their days are taken when the leagues choose theirs.
void FixtureManager::GenerateFixtures(bool firstSeason)
{
    Reset(firstSeason);
    AddFixtures(GenerateWinnersCups());
    AddFixtures(GenerateCopaLiberatoresFixtures());
    AddFixtures(GenerateChampionsLeagueFixtures());
    AddFixtures(GenerateEuropaFixtures());
    AddFixtures(GenerateEuropaConferenceFixtures());
    AddFixtures(GenerateCupFixtures());
    AddFixtures(GenerateLeagueFixtures());
    CheckFixturesForInternationalBreakClash();
    AddFixtures(GenerateSuperCups());
    // Only now that both are known: what moves away from one must not land on the other.
    for (const CompetitionID cup : {CompetitionID::ClubWC, CompetitionID::SuperCup})
        MakeRoomFor(GetAllFixturesForCompetition(cup));
    GenerateFriendlies(nullptr, false, true);
    NumberNewFixtures();
    if (!firstSeason)
        SendFixtureEmails();
}

/// In the user's league nobody plays on the Tuesday after a break when Thursday is free.
void FixtureManager::CheckFixturesForInternationalBreakClash()
{
    const Club* myClub = MyClub();
    if (!myClub || !myClub->_currentLeague || myClub->GetTier(true) > 2)
        return;
    const League& league = *myClub->_currentLeague;
    for (const Club* club : league._teams)
        for (Fixture* match : GetAllFixturesForClubInCompetition(club->_clubID, league._compID))
        {
            const Date day = match->_matchDate;
            if (day.Weekday() == static_cast<int>(DayOfWeek::Tuesday) &&
                CompetitionManager::IsInternationalBreak(day, true) &&
                GetAllFixturesForClubBetweenDates(club->_clubID, day.AddDays(1), day.AddDays(3)).empty())
                match->SetMatchDate(day.AddDays(2));
        }
}

void FixtureManager::SendFixtureEmails()
{
    const Club* club = MyClub();
    if (!club || !club->_currentLeague)
        return;

    Fixtures friendlies = GetAllFixturesForClub(club);
    std::erase_if(friendlies, [](const Fixture* match) { return match->_fixtureType != FixtureType::Friendly; });
    if (friendlies.size() > 2)
        SendMail(MailType::Friendlies, 4, kNothingToDo, friendlies[0]->_gameID, "", friendlies[1]->_gameID,
                 friendlies[2]->_gameID);
    const League& league = *club->_currentLeague;
    if (const Fixture* first = GetNextFixtureForClubInCompetition(club, league._compID))
        SendMail(MailType::Fixtures, 4, kNothingToDo, first->_gameID);
    if (league._country == Country::England && league._splitLeague)
        SendMail(MailType::Leaguealloc, 7, kMustBeRead, static_cast<int>(league._compID), NamesOf(league._teams));
}
