#include "competitions/league_world.h"
#include "competitions/national_teams/national_players.h"
#include "engine/text/terms.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "world/util/utils.h"

namespace
{
using enum PlayingPosition;
using Type = CompetitionManager::InternationalType;

class Internationals : public LeagueWorld
{
protected:
    /// Nations with a league may call up anybody.
    Internationals() { CompetitionManager::InitialiseLeagues(); }

    Player& Add(PlayingPosition position, float rating, Country nation = Country::England, int age = 25)
    {
        Player& player = AddPlayer(++_lastID, nullptr, position, rating, age);
        player._countryID = nation;
        player._squadStatus = SquadStatus::FirstString;
        return player;
    }
    /// The ids of those who are away, since the last call.
    std::set<int> BringHome()
    {
        std::set<int> away;
        for (Player* player : data->Players)
            if (std::exchange(player->_onInternationalDuty, false))
                away.insert(player->_pID);
        return away;
    }
    static void LiveUntil(Date end)
    {
        for (Date today = DateManager::gameDate; today < end; today = DateManager::gameDate)
        {
            CompetitionManager::CheckInternationalSchedule(today);
            DateManager::SetDate(today.AddDays(1));
        }
    }

private:
    int _lastID = 0;
};
}

TEST_F(Internationals, CallUpTheBestOfEachPosition)
{
    using Ids = std::set<int>;
    for (const auto& [position, rating] : {std::pair(LB, 80), {LB, 75}, {LB, 70}, {LWB, 78}}) // 1 to 4
        Add(position, static_cast<float>(rating));
    for (int i = 0; i < 4; ++i) // 5 to 8
        Add(GK, 77);
    Add(CF, 90, Country::England, 35);      // 9: too old
    Add(CF, 76, Country::England, 34);      // 10
    Add(RB, 88)._fitness = 59;              // 11: tired
    Add(CB, 99)._clubID = Player::kRetired; // 12
    Player& prospect = Add(CM, 60);         // 13
    prospect._squadStatus = SquadStatus::Prospects;
    Add(CM, 67, Country::Wales); // 14: too weak for a nation without a league
    Add(CM, 68, Country::Wales); // 15

    CompetitionManager::SelectInternationalSquad(Country::England, Type::Friendly, true);
    EXPECT_EQ(BringHome(), (Ids{1, 4, 5, 6, 7, 10})) << "between equals, the world's list decides";
    CompetitionManager::SelectInternationalSquad(Country::England, Type::WorldCup, true);
    EXPECT_EQ(BringHome(), (Ids{1, 4, 5, 6, 7, 10, 11})) << "to a tournament tired men travel as well";
    CompetitionManager::SelectInternationalSquad(Country::England, Type::Friendly, false);
    EXPECT_EQ(BringHome(), Ids{13});
    CompetitionManager::SelectInternationalSquad(Country::Wales, Type::Friendly, true);
    EXPECT_EQ(BringHome(), Ids{15});
}

TEST_F(Internationals, ReplaceAWeakManByABetterNeighbour)
{
    struct Case
    {
        float ratingOfThirdWinger;
        bool replaces;
    };
    for (const Case& each : {Case{74, true}, Case{73, false}})
    {
        for (const PlayingPosition position : {CDM, CM, CAM, LW, LW})
            Add(position, 80);
        const Player& weak = Add(LM, 70);
        const Player& winger = Add(LW, each.ratingOfThirdWinger);
        CompetitionManager::SelectInternationalSquad(Country::England, Type::Friendly, true);
        EXPECT_EQ(winger._onInternationalDuty, each.replaces);
        EXPECT_EQ(weak._onInternationalDuty, !each.replaces);
        BringHome();
        data->Players.clear();
    }
}

TEST_F(Internationals, ComeBackTiredAndSharp)
{
    Player &fresh = Add(GK, 80, Country::England, 30), &spent = Add(CB, 80), &american = Add(CB, 80, Country::US);
    fresh._fitness = american._fitness = 95;
    fresh._matchSharpness = 90;
    spent._fitness = 70;
    spent._matchSharpness = 60;
    for (Player* player : {&fresh, &spent, &american})
        player->_onInternationalDuty = true;

    EndInternationalBreakForNation(Country::US);
    EXPECT_LT(american._fitness, 95);
    EXPECT_EQ(fresh._fitness, 95) << "his own nation still plays";
    CompetitionManager::EndInternationalBreakForEuroChampionships();
    EXPECT_TRUE(fresh._fitness >= 73 && fresh._fitness <= 85) << fresh._fitness;
    EXPECT_EQ(fresh._matchSharpness, 99);
    EXPECT_EQ(spent._fitness, 70);
    EXPECT_EQ(spent._matchSharpness, 60);
    EXPECT_FALSE(fresh._onInternationalDuty);
    EXPECT_TRUE(american._onInternationalDuty) << "he plays another continent's tournament";
}

TEST_F(Internationals, ThePhysioReportsOnEachWhoComesHomeHurt)
{
    Club& us = AddClub(1);
    GiveUser(us, UserRole::Manager);
    AddStaff(1, &us, StaffType::Physiotherapist);
    for (const bool isHurt : {true, true, false})
    {
        Player& player = Add(CM, 80);
        player._currentClub = &us;
        player._onInternationalDuty = true;
        if (isHurt)
            player._injuryIndex = 1, player._fitness = 5;
    }
    CompetitionManager::ReturnInternationalPlayersAndCheckInjures(Type::Friendly);
    EXPECT_THAT(TickerTapeList::tickerMessages, testing::ElementsAre(testing::Field(&TickerTapeEntry::param1, 1),
                                                                     testing::Field(&TickerTapeEntry::param1, 2)));
}

TEST_F(Internationals, FollowAFourYearCycle)
{
    const Player& keeper = Add(GK, 80);
    const Player& egyptian = Add(GK, 80, Country::Egypt);
    const auto qualified = [&] { return user->IntTournamentQualifiers; };
    GiveUser(AddClub(1), UserRole::Manager);

    LiveUntil(Date(2026, 9, 7));
    EXPECT_FALSE(keeper._onInternationalDuty);
    LiveUntil(Date(2026, 9, 14));
    EXPECT_TRUE(keeper._onInternationalDuty);
    LiveUntil(Date(2026, 9, 15));
    EXPECT_FALSE(keeper._onInternationalDuty);

    // So many nations qualify in November, and play at the end of the season.
    const struct
    {
        int year;
        std::size_t nations;
        bool withEngland, withEgypt;
    } finals[] = {{2027, 24, false, true}, {2028, 36, true, false}, {2029, 24, false, true}, {2030, 32, true, false}};
    for (const auto& each : finals)
    {
        SCOPED_TRACE(each.year);
        LiveUntil(Date(each.year - 1, 12, 1));
        EXPECT_EQ(qualified().size(), each.nations);
        const std::string invitation = MailReader::Compose(*MailManager::GetMail(MailType::QualifiedTeams)).body;
        MailManager::ClearMail(true);
        const std::vector<Country> nations = qualified();
        EXPECT_EQ(std::set(nations.begin(), nations.end()).size(), each.nations) << "nobody qualifies twice";
        LiveUntil(Date(each.year, 6, 10));
        EXPECT_EQ(keeper._onInternationalDuty, each.withEngland);
        EXPECT_TRUE(egyptian._onInternationalDuty || !each.withEgypt);
        Date home(each.year, 6, 10);
        while (keeper._onInternationalDuty || egyptian._onInternationalDuty)
            LiveUntil(home = home.AddDays(1));
        EXPECT_THAT(invitation, testing::HasSubstr(Utils::ToLongDateString(home.AddDays(-2)))) << "the final";
        LiveUntil(Date(each.year, 7, 4));
        EXPECT_TRUE(qualified().empty());
        EXPECT_FALSE(keeper._onInternationalDuty || egyptian._onInternationalDuty);
    }
}

TEST_F(Internationals, NameTheSquadByRole)
{
    Club& club = *data->FindClub(26);
    Player &keeper = Add(GK, 80), &back = Add(CB, 80), &free = Add(LB, 80);
    keeper._currentClub = back._currentClub = &club;
    const std::string text = CompetitionManager::GetSquadStringFromPlayerList({&back, &keeper, &free});
    const std::string gap = engine::Terms::Get("NewLine") + engine::Terms::Get("NewLine");
    EXPECT_EQ(text, "A.Player1 (Club 26)" + gap + "A.Player2 (Club 26), A.Player3");
}
