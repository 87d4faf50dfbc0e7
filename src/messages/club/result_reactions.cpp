#include "calendar/diary/diary_manager.h"
#include "messages/club/club_talk.h"
#include "messages/press_question.h"
#include "squad/morale/user_morale_data.h"

using namespace club_talk;

namespace
{
/// What a reaction leaves for the others to do.
enum class Aftermath { GoesOn, ManagerGone, AllSaid };

/// Only a manager or coach hears it, after a league match.
void DiscussExpectedGoals(const AfterMatch& after)
{
    const MatchStats *us = after.match.GetTeamStats(after.IsHome()), *them = after.match.GetTeamStats(!after.IsHome());
    if (!UserRunsFootball() || !after.IsLeague() || !us || !them)
        return;
    const auto say = [&](Kind ofWin, Kind ofDraw, Kind ofDefeat) {
        Say(SecondInCommand(after.club), after.result > 0 ? ofWin : after.result == 0 ? ofDraw : ofDefeat);
    };
    const float ours = us->_expectedGoals, theirs = them->_expectedGoals;
    if (ours > theirs + 1)
        say(WinXGMuchHigherthanopp, DrawXGMuchHigherthanopp, DefeatXGMuchHigherthanopp);
    else if (ours > 2)
        say(WinXGHigh, DrawXGHigh, DefeatXGHigh);
    else if (ours > 1 && ours > theirs)
        say(WinXGHigherthanopp, DrawXGHigherthanopp, DefeatXGHigherthanopp);
    else if (ours < 1)
        say(WinXGLow, DrawXGLow, DefeatXGlow);
}

Aftermath ReactToWin(const AfterMatch& after)
{
    if (after.PlacesBelowThem() > 17)
        Print(Headline::ExceptionalResult, after.opponent._clubID);
    if (IsWeekOfVerdicts())
        DiscussExpectedGoals(after);
    after.club.CheckPlayerRequests(after.match);
    if (!HasHiredManager() || after.PlacesBelowThem() <= 10)
        return Aftermath::GoesOn;
    Say(&ManagerOf(after.club), ManagerLadsPerformedWell);
    const DiaryEntry* tomorrow = User().diary.GetDaysEvent(Today().AddDays(1));
    if (tomorrow && tomorrow->todaysEvent < DiaryEvent::match) // neither a match nor a trip that has been paid for
        User().diary.SetTomorrowsEvent(DiaryEvent::training, static_cast<int>(TrainingIntensity::dayOff));
    return Aftermath::AllSaid;
}

/// The manager and those above him are only named when all has gone wrong.
void PrintBlame(const AfterMatch& after)
{
    using enum NewsPaperHeadline;
    std::vector<Headline> charges = {PlayersLackPassion,
                                     SimplyNotGoodEnough,
                                     ChangesNeededToImprove,
                                     PlayersNotPlayingForTheShirt,
                                     PlayersNotGoodEnough,
                                     FansBlastManagerSelection,
                                     PlayersToBlame,
                                     BlastTeammatesPerformance,
                                     BlameUs,
                                     PlayersLettingTheFansDown,
                                     FansDeserveMore};
    if (PlacesBehind(after.club) > 12 && after.club.GetPointsEarnedInLastXGames(6, false) <= 5)
        charges.insert(charges.end(), {ManagerClueless, ChangesNeededFromTopDown});
    const Headline charge = Random::AnyOf(charges);
    Print(charge, after.opponent._clubID);
    if (charge == BlastTeammatesPerformance)
        AskAtNextMatch(Question::PressConfQ4);
    else if ((charge == PlayersLackPassion || charge == SimplyNotGoodEnough || charge == PlayersNotGoodEnough) &&
             Chance(50))
        AskAtNextMatch(Question::PressConfQ2);
    else if ((charge == ManagerClueless || charge == ChangesNeededFromTopDown) && Chance(50))
        AskAtNextMatch(Question::PressConfQ3);
}

void SlamLackOfEffort(const AfterMatch& after)
{
    if (!HasHiredManager() || !IsFrom(September, April) || DateManager::GetWeek() % 5 != 0 ||
        PlacesBehind(after.club) <= 0)
        return;
    int poor = 0;
    float work = 0;
    for (const Player* player : after.eleven)
    {
        poor += SquadController::GetPlayerMatchPoints(player) < 5.5f;
        work += player->GetWorkRate();
    }
    if (poor <= 5 || work / static_cast<float>(after.eleven.size()) >= 99)
        return;
    Print(Headline::SlamsHisPlayersForLackOfEffort, after.opponent._clubID);
    if (Chance(50))
        AskAtNextMatch(Question::PressConfQ11);
}

/// One of the four best, about the side or about its weakest man.
bool ComplainOfTeamMates(const AfterMatch& after)
{
    constexpr int kBest = 4;
    if (!IsFrom(August, December) || after.eleven.size() <= kBest || !Chance(20))
        return false;
    Players bestFirst = after.eleven;
    std::ranges::stable_sort(bestFirst, std::greater(), &Player::_overall);
    Player* speaker = bestFirst[Random::Below(0, kBest)];
    if (Chance(50))
        Offer(speaker, PlayerComplainsTeam, "ButtonOkay", "Squad");
    else
        Offer(speaker, PlayerMoansAboutPlayer, "ButtonOkay", "Squad", bestFirst.back()->_pID);
    return true;
}

/// The most ruthless of boards, after a clear defeat, without asking the user.
bool SackManager(const AfterMatch& after, Staff& manager)
{
    constexpr int kRuthless = 5;
    Club& club = after.club;
    if (!IsFrom(December, April) || User().userMoraleData.boardConfidenceInManager >= 40 ||
        club._boardStyle != kRuthless || club.GetRankDifference() <= 5 ||
        GoalsOf(after.opponent, after.match) - GoalsOf(club, after.match) < 2 || !Chance(30))
        return false;
    club._staffController->Fire(&manager, {.withSeverance = true, .byBoard = true});
    Say(&club, BoardSacksManagerWithoutTelling, manager._staffID);
    return true;
}

/// One who is too good for the club and for the user, and has had enough.
bool Resigns(const AfterMatch& after, Staff& manager)
{
    Club& club = after.club;
    if (!after.IsHome() || !IsFrom(November, May) || manager._morale >= 30 ||
        User().userMoraleData.boardConfidenceInManager >= 30 ||
        (PlacesBehind(club) <= 5 && PlacesAboveBottom(club) >= 3) || manager.GetRating() <= club.GetClubRating() ||
        User().GetRating() >= static_cast<float>(manager.GetRating()))
        return false;
    Say(&manager, ManagerResignsUnhappy);
    return true;
}

Aftermath HearManagerAfterDefeat(const AfterMatch& after)
{
    Staff& manager = ManagerOf(after.club);
    const bool isReal = StaffController::IsReal(&manager);
    if (isReal && Resigns(after, manager))
        return Aftermath::ManagerGone;
    if (InPost(StaffType::Manager) && manager._morale < 35 && !after.eleven.empty())
    {
        TickerTapeList::NewMessage(OneOf(after.eleven), ManagersMoodNotHelping, "ButtonOkay", "ManagerProfile", 2,
                                   manager._staffID);
        return Aftermath::AllSaid;
    }
    if (isReal && SackManager(after, manager))
        return Aftermath::ManagerGone;
    if (after.opponent._tier != after.club._tier || after.PlacesBelowThem() >= -7)
        return Aftermath::GoesOn;
    if (after.PlacesBelowThem() < -10)
        Say(&manager, ManagerNotHappyWithAttitude);
    else
        Offer(&manager, ManagerNotHappyWithPerformance, "ButtonOkay", "MeetTheManager");
    return Aftermath::AllSaid;
}

/// A style that isn't the club's is forgiven only while it works. One that the user founded has no old ways.
bool PrintForeignStyle(const Club& club)
{
    const auto isLong = [](PlayStyle style) { return style == PlayStyle::Direct || style == PlayStyle::LongBall; };
    const PlayStyle tradition = static_cast<PlayStyle>(club._playingStyle),
                    his = ManagerOf(club).GetPreferredPlaystyle();
    if (club.IsCustomClub() || PlacesBehind(club) <= 4)
        return false;
    if (tradition == PlayStyle::Possession && isLong(his))
        return PrintIfFresh(Headline::PoorStyleNotPassing);
    return isLong(tradition) && his == PlayStyle::Possession && PrintIfFresh(Headline::PoorStyleNotLongBallDirect);
}

void HearFansAfterDefeat(const AfterMatch& after)
{
    if (HasHiredManager() && after.PlacesBelowThem() < -17)
        Print(Headline::PoorResult1, after.opponent._clubID);
    else if (!PrintForeignStyle(after.club) && IsFrom(November, April) && after.IsHome() &&
             User().userMoraleData.fansConfidenceInYou < 25)
        PrintIfFresh(Headline::FansWantYouSacked);
}

Aftermath ReactToDefeat(const AfterMatch& after)
{
    const bool isBlamed = IsWeekOfVerdicts() && PlacesBehind(after.club) > 8;
    if (isBlamed)
        PrintBlame(after);
    if (IsWeekOfVerdicts())
        DiscussExpectedGoals(after);
    SlamLackOfEffort(after);
    if (!isBlamed && UserRunsFootball() && IsFrom(September, April) &&
        after.club.GetPointsEarnedInLastXGames(6, false) <= 8 &&
        Memory().CanAskPreMatchQuestion(Question::PressConfTeamLostLast))
        AskAtNextMatch(Question::PressConfTeamLostLast);
    if (ComplainOfTeamMates(after))
        return Aftermath::AllSaid;

    const Aftermath aftermath = HasHiredManager() ? HearManagerAfterDefeat(after) : Aftermath::GoesOn;
    if (aftermath != Aftermath::AllSaid && HasMatchesLeft(after.club))
        HearFansAfterDefeat(after);
    return aftermath;
}

constexpr DiaryEvent kTreats[] = {DiaryEvent::squadStaffLuxuryBreak, DiaryEvent::squadRecoveryResort,
                                  DiaryEvent::teamNightOut};

bool IsTreat(DiaryEvent event) { return std::ranges::count(kTreats, event) > 0; }

/// From that day to the end of its month.
void GatherTreats(const MonthDiary& month, Date from, std::vector<DiaryEvent>& treats)
{
    for (Date day = from; day.Month() == from.Month() && day.Day() <= static_cast<int>(month.size());
         day = day.AddDays(1))
        for (const DiaryEvent event : DiaryManager::GetPotentialBoostsForDay(month, day))
            if (IsTreat(event) && std::ranges::count(treats, event) == 0)
                treats.push_back(event);
}
}

void club_talk::ReactToResult(const AfterMatch& after, int meddlingCost)
{
    constexpr int kMostRemembered = 12;
    Memory().LastMatchMeddlingCost = HasHiredManager() ? std::min(meddlingCost, kMostRemembered) : 0;
    if (after.result == 0)
        DiscussExpectedGoals(after);
    const Aftermath aftermath = after.result > 0   ? ReactToWin(after)
                                : after.result < 0 ? ReactToDefeat(after)
                                                   : Aftermath::GoesOn;
    if (aftermath != Aftermath::ManagerGone || after.PlacesBelowThem() < 0)
        JudgeAgreements(after);
    if (aftermath != Aftermath::AllSaid)
        FollowUpMatch(after, meddlingCost);
    after.club.CheckForBasicMatchHeadline(after.result, after.match, after.opponent, after.eleven);
}

/// Players who have lately been praised, and win again in the middle of a month, feel that they have earned a treat.
void Club::CheckPlayerRequests(const Fixture& fixture)
{
    const int praised = Memory().ManagerPraisedPerformanceWeek;
    if (!UserRunsFootball() || fixture._fixtureType != FixtureType::League || !IsFrom(September, March) ||
        Today().Day() < 11 || Today().Day() > 19 || praised < 1 || DateManager::GetWeek() > praised + 4)
        return;
    DiaryManager& diary = User().diary;
    for (int days = 1; days <= 7; ++days)
        if (const DiaryEntry* day = diary.GetDaysEvent(Today().AddDays(days)); day && IsTreat(day->todaysEvent))
            return;
    std::vector<DiaryEvent> treats;
    GatherTreats(diary.thisMonthsDiary, Today().AddDays(1), treats);
    GatherTreats(diary.nextMonthsDiary, Today().AddDays(DaysLeftInMonth() + 1), treats);
    if (!treats.empty())
        Offer(_squadController->GetCaptain(), PlayerDemandsTreat, "Decline", "AGREE",
              static_cast<int>(Random::AnyOf(treats)));
}
