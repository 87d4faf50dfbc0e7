/*
 * Drives the squad talks through a league club with two players, checking when each talk is on
 * offer and what holding it does to morale and the ticker tape. A fresh fixture is built for each
 * test, with both players at morale 60 and personality 50. Tests then store a run of results on
 * the user, which decides the talks that Offered, IsOffered and Hold will accept. The stored run
 * stays in place, so later calls in the same test still see it.
 */
#include "squad/morale/squad_talks.h"

#include "competitions/league_world.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/user_morale_data.h"

#include <gmock/gmock.h>

using testing::ElementsAre;
using testing::IsEmpty;

namespace
{
/// A manager in October whose board expects the title, with a regular, a reserve and happy staff.
class TalkingToTheSquad : public LeagueWorld
{
protected:
    TalkingToTheSquad()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        club = CompetitionManager::GetLeague(Country::England, 1)->GetLeagueTable()[0];
        GiveUser(*club, UserRole::Manager);
        DateManager::SetDate(Date(2026, 10, 22));
        club->_expectedRank = 1;
        club->_seasonStats.played = 20;
        AddStaff(1, club, StaffType::Manager);
        user->userMoraleData.boardConfidenceInYou = 90; // no squad is much happier than its board
        regular = &AddPlayer(1, club);
        reserve = &AddPlayer(2, club);
        for (Player* player : {regular, reserve})
        {
            player->_morale = 60;
            player->_personality = 50;
            player->_seasonStats._matchesAvailableForSelection = 20;
            // With 20 matches available, 11 played is just over half and 10 is exactly half, so
            // the two players sit on either side of the line for a regular.
            player->_seasonStats._matchesPlayed = player == regular ? 11 : 10;
        }
    }

    // Stores the results as the user's match history and returns the talks on offer without
    // DayOff, so expected lists need not mention it. Some tests call it just for the stored
    // history and ignore the return value.
    std::vector<SquadTalk> TalksAfter(std::vector<std::int8_t> results)
    {
        user->userMessageData.matchHistory = std::move(results);
        std::vector<SquadTalk> talks = SquadTalks::Offered();
        std::erase(talks, SquadTalk::DayOff);
        return talks;
    }

    Club* club;
    Player *regular, *reserve;
};
}

TEST_F(TalkingToTheSquad, EachTalkNeedsItsOccasion)
{
    using enum SquadTalk;
    EXPECT_THAT(TalksAfter({}), IsEmpty());
    EXPECT_THAT(TalksAfter({-1, 1, 1, 1, 1}), ElementsAre(PraisePerformance));
    // Position counts as well as the tally: a -1 at the end brings Encourage, while the same -1 at
    // the front of the previous list did not.
    EXPECT_THAT(TalksAfter({1, 1, 1, -1}), ElementsAre(PraisePerformance, Encourage));
    EXPECT_THAT(TalksAfter({1, 1, 0, 0}), ElementsAre(DemandImprovements));
    regular->_seasonStats._yellowCards = 13;
    EXPECT_FALSE(SquadTalks::IsOffered(Discipline));
    reserve->_seasonStats._redCards = 1;
    EXPECT_TRUE(SquadTalks::IsOffered(Discipline));
    club->_seasonStats.played = 4;
    // The cards and the history are still set, so the drop to 4 matches played is what empties the
    // list. Offered is called directly here, so DayOff must be gone too.
    EXPECT_THAT(SquadTalks::Offered(), IsEmpty());
}

TEST_F(TalkingToTheSquad, PraiseLiftsTheRegularsOnceInFiveWeeks)
{
    TalksAfter({1, 1, 1, 1});
    SquadTalks::Hold(SquadTalk::PraisePerformance);
    const float lifted = regular->_morale;
    EXPECT_GT(lifted, 60);
    EXPECT_EQ(reserve->_morale, 60);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerThanksSupport));

    DateManager::SetDate(DateManager::gameDate.AddDays(4 * 7));
    // At 28 days the talk is refused and morale stays put. This attempt must not restart the wait,
    // or the offer at 35 days below would fail.
    SquadTalks::Hold(SquadTalk::PraisePerformance);
    EXPECT_EQ(regular->_morale, lifted);
    DateManager::SetDate(DateManager::gameDate.AddDays(7));
    EXPECT_TRUE(SquadTalks::IsOffered(SquadTalk::PraisePerformance));
}

TEST_F(TalkingToTheSquad, TheCaptainAnswersUnlessHeIsAwayWithHisCountry)
{
    user->userMessageData.UserSetClubCaptain = regular->_pID;
    TalksAfter({1, 1, 1, -1});
    for (const SquadTalk talk : {SquadTalk::PraisePerformance, SquadTalk::Encourage})
    {
        SquadTalks::Hold(talk);
        ASSERT_FALSE(TickerTapeList::tickerMessages.empty());
        EXPECT_EQ(TickerTapeList::tickerMessages.front().GetMsgPlayer(),
                  regular->_onInternationalDuty ? reserve : regular);
        // Set after the first check, so the captain answers the first talk and the reserve the
        // second.
        regular->_onInternationalDuty = true;
    }
}

TEST_F(TalkingToTheSquad, ADemandCostsAManWithoutCharacterNoMoreThanHeHas)
{
    DateManager::SetDate(Date(2027, 3, 10));
    TalksAfter({-1, -1, -1, -1});
    regular->_morale = 75;
    reserve->_personality = 0;
    SquadTalks::Hold(SquadTalk::DemandImprovements);
    EXPECT_GT(regular->_morale, 75);
    EXPECT_LT(reserve->_morale, 60);
    EXPECT_GE(reserve->_morale, 0);
    // Personality 0 is the extreme case: the loss must stay a finite number and leave morale
    // between 0 and 60.
    EXPECT_TRUE(std::isfinite(reserve->_moraleChange));
    for (const TickerTapeEntry& said : TickerTapeList::tickerMessages)
        EXPECT_EQ(said.panelType, TickerTapePanelType::PlayerVeryUnhappy) << "in spring the captain has no answer";
}
