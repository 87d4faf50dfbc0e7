#include "career/season_books.h"

#include "career/jobs/job_application.h"
#include "competitions/league_world.h"
#include "goals/rewards/season_rewards.h"
#include "goals/targets_controller.h"

#include <gmock/gmock.h>

namespace
{
constexpr Date kLastMatch(2027, 5, 16), kRewardDay(2027, 6, 2), kLastDay(2027, 6, 7);

/// The user's club has won the second division, and a rival is at its bottom.
class UsersSeason : public LeagueWorld
{
protected:
    UsersSeason()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        League& league = *CompetitionManager::GetLeague(Country::England, 2);
        own = league._teams.front();
        rival = league._teams.back();
        own->SetPoints(99);
        rival->SetPoints(-99);
        league.SetClubRanks();
    }

    static void LetAllBePlayed(bool isPlayed)
    {
        for (const auto& each : CompetitionManager::Leagues)
            each->matchesRemaining = isPlayed ? 0 : 1;
    }
    /// A career that has only known this club.
    void Employ(Date since, Date today)
    {
        LetAllBePlayed(today >= kLastMatch);
        user->_playerClubRecords.clear();
        user->trophiesWon.clear();
        GiveUser(*own, UserRole::Director);
        DateManager::SetDate(since);
        user->_currentClubRecords.emplace().Reset();
        user->_currentClubRecords->_played = since < kLastMatch;
        user->_currentManagerRecords.emplace().Reset();
        DateManager::SetDate(today);
        user->hitTargetBonus = 1000;
        user->targets.SetupSeasonTargets();
    }
    void Join(Club* club, UserRole role) { controller->SetClub(club, 3, role); }

    Club *own, *rival;
};
}

TEST_F(UsersSeason, IsHisHoweverHeLeavesOnceItIsOver)
{
    const Date autumn(2026, 9, 1);
    const struct
    {
        const char* what;
        Date came, went;
        Club* next;
        bool isHis = true;
    } careers[] = {
        {"he stays", autumn, kLastDay, nullptr},
        {"out of work, on the evening of the last match", autumn, kLastMatch, nullptr},
        {"out of work, on the season's last day", autumn, kLastDay, nullptr},
        {"to a club that has gone down, on the evening of the last match", autumn, kLastMatch, rival},
        {"to a club that has gone down, on the season's last day", autumn, kLastDay, rival},
        {"he buys the club before it has won", autumn, Date(2027, 5, 10), own},
        {"he buys the club on the evening of the last match", autumn, kLastMatch, own},
        {"he buys the club on the season's last day", autumn, kLastDay, own},
        {"he goes before the last match", autumn, Date(2027, 5, 10), rival, false},
        {"he has come after the last match", Date(2027, 5, 20), kLastDay, nullptr, false},
    };
    for (const auto& career : careers)
    {
        Employ(career.came, career.went);
        if (&career != careers)
            Join(career.next, career.next == own ? UserRole::Chairman : UserRole::Director);
        LetAllBePlayed(true);
        DateManager::SetDate(kLastDay);
        SeasonBooks::Close(); // the next season begins
        EXPECT_EQ(std::tuple(user->GetTotalLeagueTitles(), std::ssize(user->trophiesWon), user->GetTotalPromotions(),
                             user->GetTotalRelegations()),
                  career.isHis ? std::tuple(1, 1, 1, 0) : std::tuple(0, 0, 0, 0))
            << career.what;
    }
}

TEST_F(UsersSeason, PaysWhatItsContractPromisedOnce)
{
    const auto leaveOn = [&](Date day, Club* next) {
        Employ(Date(2026, 9, 1), day);
        SeasonRewards::endSeasonRewardsPending = false;
        SeasonRewards::lines.clear();
        Join(next, UserRole::Chairman);
        return std::ranges::count(SeasonRewards::lines, EndSeasonUserRewardsType::coins, &SeasonRewardLine::pays);
    };
    for (Club* next : {static_cast<Club*>(nullptr), own})
    {
        EXPECT_GT(leaveOn(kLastMatch, next), 0);
        EXPECT_EQ(SeasonRewards::clubID, own->_clubID);
        SeasonRewards::SetPending();
        EXPECT_FALSE(SeasonRewards::endSeasonRewardsPending) << "when the others' day comes";
        EXPECT_EQ(leaveOn(kLastDay, next), 0) << "he has been paid on " << kRewardDay.ToText();
    }
    leaveOn(Date(2027, 5, 10), own);
    SeasonRewards::SetPending();
    EXPECT_TRUE(SeasonRewards::endSeasonRewardsPending) << "the board's targets stand when its director becomes owner";
}

TEST_F(UsersSeason, MakesHisNameHoweverSmallHisNextClubIs)
{
    constexpr int kSquad = 20;
    constexpr float kRating = 70;
    for (int id = 1; id <= kSquad; ++id)
        AddPlayer(id, own, PlayingPosition::CM, kRating);
    std::vector<float> names;
    for (Club* next : {static_cast<Club*>(nullptr), rival})
    {
        Employ(Date(2026, 9, 1), kLastMatch);
        user->SetReputation(kRating);
        Join(next, UserRole::Director);
        while (SeasonRewards::PayNext())
            ;
        names.push_back(user->GetReputation(false));
    }
    EXPECT_GT(names[0], kRating);
    EXPECT_EQ(names[1], names[0]);
}

TEST_F(UsersSeason, KeepsAClubInTheLeaguesForItsNewOwnerAlone)
{
    Club& last = *CompetitionManager::GetLeague(Country::Argentina, 1)->_teams.back();
    last.SetPoints(-99);
    last._currentLeague->SetClubRanks();
    for (const Date day : {kLastMatch, kLastDay})
    {
        user->userRole = UserRole::Director;
        LetAllBePlayed(true);
        DateManager::SetDate(day);
        EXPECT_TRUE(last.IsLeavingTheLeagues());
        EXPECT_EQ(JobProspects::At(last, true).obstacle, JobProspects::Obstacle::NoLeague)
            << "he would be out of work again with the new season";
        EXPECT_TRUE(JobProspects::At(last, true).canBuy || day == kLastMatch);
    }
    Join(&last, UserRole::Chairman);
    EXPECT_FALSE(last.IsLeavingTheLeagues());
}
