#include "calendar/shipped_game.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "show/match_day.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"

using Under23Games = ShippedGame;

TEST_F(Under23Games, ArePlayedInTheWeeksThatTheFirstTeamLeavesFree)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    Club& club = *MyClub();
    SquadController& squad = *club._squadController;
    Staff*& u23Manager = club._staffController->_allStaff[static_cast<int>(StaffType::U23Manager)];
    DateManager::SetDate(Date(2026, 11, 30));
    ASSERT_FALSE(CompetitionManager::IsInternationalBreak());
    Fixture& next = *FixtureManager::GetNextFixtureForClub(&club);
    const auto opponentWith = [&](Staff* coach, int daysToFirstTeamsMatch) {
        u23Manager = coach;
        for (Fixture* match : FixtureManager::GetAllFixturesForClub(&club))
            match->_played = match != &next;
        next.SetMatchDate(DateManager::gameDate.AddDays(daysToFirstTeamsMatch));
        club.CheckForU23Game();
        return DataManager::Instance()->FindClub(User().U23OpponentClubID);
    };
    Staff* coach = club._staffController->CreateCaretaker(StaffType::U23Manager);
    EXPECT_FALSE(opponentWith(nullptr, 5));
    EXPECT_FALSE(opponentWith(coach, 2));
    EXPECT_FALSE(club.GetU23MatchFixture());

    const Club* lastWeeks = nullptr;
    for (int week = 0; week < 40; ++week)
    {
        const Club* opponent = opponentWith(coach, 5);
        ASSERT_TRUE(opponent);
        EXPECT_TRUE(opponent != &club && opponent != lastWeeks && opponent->_tier <= 3);
        EXPECT_EQ(opponent->_countryID, club._countryID);
        lastWeeks = opponent;
    }
    EXPECT_GT(User().userMessageData.PlayersApprovedForNextU23Match.size(), 1u);

    const std::size_t fixtures = FixtureManager::GetAllFixtures().size();
    User().watchU23Matches = true;
    club.SendU21MatchAlert();
    EXPECT_THAT(squad.GetLastStartingU23Eleven(), testing::IsEmpty()) << "it waits for the user";
    User().watchU23Matches = false;
    club.SendU21MatchAlert();
    EXPECT_EQ(squad.GetLastStartingU23Eleven().size(), 11u);
    EXPECT_EQ(FixtureManager::GetAllFixtures().size(), fixtures);
    EXPECT_EQ(club._leagueInfo.played, 0);

    User().watchU23Matches = true;
    for (const int daysToFirstTeamsMatch : {5, 0})
    {
        MailManager::ClearMail(true);
        next.SetMatchDate(DateManager::gameDate.AddDays(daysToFirstTeamsMatch));
        club.SendU21MatchAlert();
        EXPECT_EQ(MailManager::DoesMailExist(MailType::WatchU23Match), daysToFirstTeamsMatch > 0)
            << "he can't be at two matches";
    }
}

TEST_F(Under23Games, WaitForAUserWhoLeftTheOneThatHeWatched)
{
    UnattendedPlay::TakeJob(UserRole::Director);
    Club& club = *MyClub();
    club._staffController->_allStaff[static_cast<int>(StaffType::U23Manager)] =
        club._staffController->CreateCaretaker(StaffType::U23Manager);
    DateManager::SetDate(Date(2026, 11, 30));
    club.CheckForU23Game();
    club.SendU21MatchAlert();
    Mail* invitation = MailManager::GetMail(MailType::WatchU23Match);
    ASSERT_TRUE(invitation);

    MatchDay::savesAfterMatches = true;
    Show::MatchDay.Answer([](Fixture*) {}); // and there he ends the game
    MailReader::OnAccept(*invitation);
    Show::MatchDay = {};
    EXPECT_FALSE(MailManager::DoesMailExist(MailType::WatchU23Match));
    UnattendedPlay::LoadGame();
    EXPECT_TRUE(MailManager::DoesMailExist(MailType::WatchU23Match));
}
