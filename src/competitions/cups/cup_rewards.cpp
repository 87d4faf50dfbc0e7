/*
 * Hands out what a domestic cup brings its clubs: prize money after a tie, fans, reputation and
 * achievements for the user, and the board messages, headlines and draw letters around them. Prize
 * money, match revenue and the cup winner all hang on one test: the final is the round whose
 * number equals GetRoundCount(). CupFinalDecided looks the final up in the store again, so its
 * result must stand there first.
 */
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "competitions/cups/two_legged_tie.h"
#include "competitions/trophies.h"
#include "finance/finance_controller.h"
#include "goals/achievement_manager.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <stdexcept>

namespace
{
using Achievement = AchievementManager::Achievement;

constexpr int kWon = 1, kDrawn = 0, kLost = -1;
constexpr int kMuchStronger = 7; // in rating
constexpr int kOfAnotherClass = 10;
constexpr int kHeadlineDelay = 1;

/// What a cup means to its winner.
struct Glory
{
    int fans;
    float chairmansReputation;
    float managersReputation;
    RewardType reward;
};
constexpr Glory kMainCup{100000, 3, 4, RewardType::WinMajorCup};
constexpr Glory kOtherCup{30000, 2, 3, RewardType::WinMinorCup};

constexpr std::pair<CompetitionID, Achievement> kAchievements[] = {
    {CompetitionID::ArgentinaCup1, Achievement::WinAC1},   {CompetitionID::BrazilCup1, Achievement::WinBC1},
    {CompetitionID::MexicoCup1, Achievement::WinMC1},      {CompetitionID::USACup1, Achievement::WinUSC1},
    {CompetitionID::RussiaCup1, Achievement::WinRC1},      {CompetitionID::TurkeyCup1, Achievement::WinTC1},
    {CompetitionID::BelgiumCup1, Achievement::WinBEC1},    {CompetitionID::EnglandCup1, Achievement::WinEC1},
    {CompetitionID::EnglandCup2, Achievement::WinEC2},     {CompetitionID::EnglandCup3, Achievement::WinEC3},
    {CompetitionID::EnglandCup4, Achievement::WinEC4},     {CompetitionID::FranceCup1, Achievement::WinFC1},
    {CompetitionID::GermanyCup1, Achievement::WinGC1},     {CompetitionID::ItalyCup1, Achievement::WinIC1},
    {CompetitionID::NetherlandsCup1, Achievement::WinNC1}, {CompetitionID::PortugalCup1, Achievement::WinPC1},
    {CompetitionID::ScotlandCup1, Achievement::WinScoC1},  {CompetitionID::SerbiaCup1, Achievement::WinSEC1},
    {CompetitionID::SpainCup1, Achievement::WinSC1},       {CompetitionID::RoECup1, Achievement::WinREC1},
    {CompetitionID::RoWCup1, Achievement::WinWC1},
};

// Only for a cup won by the user's club. A director or chairman gains less reputation than a
// manager: 3 against 4 for a cup of tier 1, 2 against 3 for the others.
void CreditUser(Club& club, const CupData& cup)
{
    const Glory& glory = cup._tier == 1 ? kMainCup : kOtherCup;
    const UserRole role = User().userRole;
    const bool isChairman = role == UserRole::Director || role == UserRole::Chairman;
    club.AdjustFanbase(glory.fans);
    User().AdjustReputation(isChairman ? glory.chairmansReputation : glory.managersReputation, true);
    CelebrateCup(cup._compID, glory.reward, club.HasWonInternationalCup());
    for (const auto& [id, achievement] : kAchievements)
        if (id == cup._compID)
            AchievementManager::UnlockAchievement(achievement);
}

void ShowBoard(Club* club, TickerTapePanelType mood) { TickerTapeList::NewMessage(club, mood, "", "ButtonOkay"); }

void Announce(NewsPaperHeadline headline, CompetitionID cup, const Club* club)
{
    Newspaper::SetPendingNewspaper(headline, cup, club ? club->_clubID : -1, kHeadlineDelay);
}
}

// The winner is paid in every round, the loser only in the final. If either club is missing,
// nobody is paid.
void CupData::GiveResultAward(const Fixture& fixture, Club* winner, Club* loser)
{
    if (!winner || !loser)
        return;
    const auto pay = [&](const Club& club, int result) {
        club._financeController->GrantAwardMoney(
            CompetitionManager::GetDomesticCupAwardMoney(_tier, fixture._round, GetRoundCount(), result));
    };
    pay(*winner, kWon);
    if (fixture._round == GetRoundCount())
        pay(*loser, kLost);
}

RevenueType CupData::GetRevenueType(const Fixture& fixture)
{
    if (fixture._round == GetRoundCount())
        return RevenueType::Neutral;
    return _tier <= 2 ? RevenueType::Shared : RevenueType::Home;
}

// Null before the final has a fixture, and while that fixture has no winner.
Club* CupData::GetCupWinner() const
{
    const FixtureManager::Fixtures final = ::GetRound(_compID, GetRoundCount());
    return final.empty() ? nullptr : final.front()->GetWinner();
}

// Needs a settled final: without a winner it throws before anything is counted. Any winner is
// counted and entered in the history, but only the user's club goes through CreditUser.
void CupData::CupFinalDecided()
{
    const FixtureManager::Fixtures final = ::GetRound(_compID, GetRoundCount());
    Club* winner = GetCupWinner();
    if (!winner)
        throw std::runtime_error("Cup has no winner: " + engine::NameOf(_compID));

    CountCup(*winner);
    Club* myClub = MyClub();
    if (winner == myClub)
        CreditUser(*winner, *this);
    User().competitionHistoryManager.AddCupWinner(_compID, winner->_clubID, true);
    // A final between other clubs is news only in the country the user prefers, and there only for
    // cups of tier 1 and 2.
    if (winner != myClub && final.front()->GetLoser() != myClub && _country == User()._prefCountry && _tier <= 2)
        Announce(NewsPaperHeadline::TeamWinsCups, _compID, winner);
}

// A smaller rank means a stronger club. With kMuchStronger at 7, a win as number 20 delights the
// board against number 12, since 12 + 7 < 20, but not against number 13. After a defeat the same
// test runs the other way round.
void CupData::CheckForCompetitionMessages(int result, Fixture& fixture, int ourRank, Club* opponent, int opponentRank)
{
    Club* myClub = MyClub();
    const Round& round = *GetRound(fixture._round);
    const bool hasTwoLegs = round._roundType == RoundType::TwoLeg;
    // Asked before the result is looked at: a club that lost the first leg 0-3 and wins the second
    // 1-0 is out, so its win is handled as a defeat.
    const bool isOutOnAggregate = hasTwoLegs && DecideTie(fixture).loser == myClub;
    if (isOutOnAggregate) // however well the second leg went
        result = kLost;
    if (result == kWon)
    {
        if (opponentRank + kMuchStronger < ourRank)
            ShowBoard(myClub, TickerTapePanelType::BoardDelightedCupWin);
        if (round._matchCount == 1)
            Announce(NewsPaperHeadline::TeamWinsCups, _compID, myClub);
        return;
    }
    if (result == kDrawn)
    {
        // A smaller tier is a higher division, so only a draw against a club from above makes the
        // news.
        if (opponent->GetTier(true) < myClub->GetTier(true))
            Announce(NewsPaperHeadline::GoodCupResult, _compID, opponent);
        return;
    }
    // Covers a lost first leg as well as a second leg that was lost while the tie was won; neither
    // may bring exit messages.
    if (hasTwoLegs && !isOutOnAggregate) // he can still go through
        return;

    if (ourRank + kMuchStronger < opponentRank)
        ShowBoard(myClub, TickerTapePanelType::BoardDisappointedCupExit);
    // The number of ties tells how far the club came: 1 is the final, 2 the semi-finals. In
    // earlier rounds only a defeat by a club more than 10 ranks weaker makes the news: number 5
    // losing to number 16 does, to number 15 does not.
    if (round._matchCount == 1)
        Announce(NewsPaperHeadline::CupFinalLoss, _compID, opponent);
    else if (round._matchCount == 2)
        Announce(NewsPaperHeadline::TeamLosesInSemiFinalOfAnyCup, _compID, nullptr);
    else if (ourRank + kOfAnotherClass < opponentRank)
        Announce(NewsPaperHeadline::TeamLosesCupGameToLowRankedTeam, _compID, nullptr);
}

bool CupData::CheckForClubCupDrawMessages(const Fixture& newFixture)
{
    const Club* myClub = MyClub();
    // Without the null test, a user without a club would match a fixture whose clubs are still
    // null.
    if (!myClub || (newFixture._homeTeam != myClub && newFixture._awayTeam != myClub))
        return false;
    Club* opponent = newFixture._homeTeam == myClub ? newFixture._awayTeam : newFixture._homeTeam;
    const bool isFinal = newFixture._round == GetRoundCount();
    Letter{.kind = isFinal ? MailType::CupDrawFinal : MailType::CupDraw,
           .club = opponent,
           .competition = newFixture._compID,
           .values = {newFixture._round, newFixture._gameID},
           .urgency = Urgency::None,
           .delay = 1}
        .Send();
    return true;
}
