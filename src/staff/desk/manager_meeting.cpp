/*
 * Decides what the user can take up with his manager and carries it out. Agenda weighs results,
 * the calendar, the board's confidence and the selection policy, and Raise builds that agenda
 * afresh before it acts, so a topic that has lapsed in the meantime changes nothing. Talks about
 * results and discipline leave their week in userMessageData, where Agenda reads it to keep them
 * apart. Selection orders go out through SelectionOrders, whose override PolicyInForce puts before
 * the manager's own habit.
 */
#include "staff/desk/manager_meeting.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "goals/store_manager.h"
#include "messages/dialogues/manager_talks.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "show/goals.h"
#include "show/match_day.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/squad_talks.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/desk/desk_words.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/selection_orders.h"
#include "world/date_manager.h"
#include "world/records/player.h"

#include <algorithm>

namespace
{
using ManagerMeeting::Topic;

constexpr int fixturesToCheck = 4;
// Out of four matches: one win and three draws give 3 + 3 = 6 and earn praise, one win and two
// draws give 5 and don't.
constexpr int kPointsWorthPraise = 6;
constexpr int kWeeksBetweenTalks = 2, kWeeksBetweenTactics = 6;
constexpr float kBoardHasDoubts = 25;

// Zero stands for a talk that hasn't been held. After one in week 10 the next is due from week 12.
bool IsTalkDue(int lastWeek) { return lastWeek == 0 || DateManager::GetWeek() >= lastWeek + kWeeksBetweenTalks; }
std::int8_t ThisWeek() { return static_cast<std::int8_t>(DateManager::GetWeek()); }

/// Five bookings in the last match, or a man sent off.
bool WasDisciplinePoor(const Club& club)
{
    // Without a match played there are no last line-ups worth reading.
    if (FixtureManager::GetLastXFixturesForClub(club._clubID, 1, false).empty())
        return false;
    int yellow = 0, red = 0;
    for (const auto* side : {&club._squadController->_lastStartingEleven, &club._squadController->_lastStartingSubs})
        for (const Player* player : *side)
            if (player)
            {
                yellow += player->_lastMatchStats._yellowCards;
                red += player->_lastMatchStats._redCards;
            }
    // Four bookings pass, the fifth doesn't. A single red card is enough by itself.
    return yellow > 4 || red > 0;
}

bool IsSquadOnHoliday()
{
    const Date today = DateManager::gameDate;
    // Both ends count, so 26 May and 30 June are holidays. The year comes from today's date, which
    // makes the span recur each summer.
    return today >= Date(today.Year(), 5, 26) && today <= Date(today.Year(), 6, 30);
}

// None marks a topic that is no selection order. Cost relies on that to tell orders from the rest,
// so a new order must be added here as well as to the switch in Raise.
SelectionPreference PolicyOf(Topic topic)
{
    return topic == Topic::PlayStrongestTeam  ? SelectionPreference::Default
           : topic == Topic::PlayYoungPlayers ? SelectionPreference::RaiseSharpness
           : topic == Topic::RestKeyPlayers   ? SelectionPreference::RestPlayers
                                              : SelectionPreference::None;
}

SelectionPreference OwnPolicy(const Staff& manager) { return static_cast<SelectionPreference>(manager._selection); }

/// The board and the manager take heart; the fans have heard it before.
void OnVoteOfConfidence(Staff& manager)
{
    // This takes the vote off the agenda for as long as the flag stands, even if the board's
    // confidence is still below the threshold after the five points added next.
    User().userMessageData.VoteOfConfidenceInManagerThisSeason = true;
    User().userMoraleData.AdjustBoardConfidenceInManager(5);
    User().userMoraleData.AdjustFansConfidenceInYou(-5);
    MoraleManager::AdjustStaffMorale(&manager, 10);
    Desk::Replies(manager, TickerTapePanelType::ManagerThanksSupport);
    Newspaper::SetPendingNewspaper(NewsPaperHeadline::VoteConfidence, manager._staffID, {}, -1, -1, 1);
}

/// An easy-going manager does as he is told, a firm one resents it, and a controlling one refuses.
bool OnChangeSelectionPolicy(Staff& manager, SelectionPreference newPolicy)
{
    using enum TickerTapePanelType;
    constexpr int kControlling = 5;
    if (newPolicy == OwnPolicy(manager))
    {
        // What he would do anyway needs no order: clearing the override brings his own habit back.
        // This comes before the test of his personality and the payment, so even a controlling
        // manager goes along, and it is free.
        SelectionOrders::Give(SelectionPreference::None);
        return true;
    }
    if (manager._personality == kControlling)
    {
        // He refuses before any points are spent, so the user pays in the manager's morale alone.
        // The result is still true, since false is kept for a user who can't pay.
        MoraleManager::AdjustStaffMoraleByPercentage(MyClub(), StaffType::Manager, -15);
        Desk::Replies(manager, SelectionChangeNo);
        return true;
    }
    // The points must be taken before the order is given; if they can't be, the old policy and his
    // morale stay as they were.
    if (!User().SpendDP(StoreManager::GetStandardDirectorsActionCost()))
    {
        Show::BuyCoins(CoinPopUpReason::NotEnoughDP);
        return false;
    }
    SelectionOrders::Give(newPolicy);
    // The fifth value of personality has been dealt with above, so of the values up to 5 those
    // that resent it are 3 and 4, while 0 to 2 comply gladly.
    const bool resentsIt = !ManagerMeeting::TakesOrdersGladly(manager);
    if (resentsIt)
        MoraleManager::AdjustStaffMoraleByPercentage(MyClub(), StaffType::Manager, -5);
    Desk::Replies(manager, resentsIt ? SelectionChangeNotHappy : SelectionChangeOkay);
    return true;
}
}

bool ManagerMeeting::TakesOrdersGladly(const Staff& manager)
{
    constexpr int kFlexible = 3;
    return manager._personality < kFlexible;
}

SelectionPreference ManagerMeeting::PolicyInForce(const Staff& manager)
{
    // The order of the two matters: the user's override is looked at first and wins unless it is
    // None. If the manager has no habit either, the side is picked by Default.
    for (const SelectionPreference policy : {User().userMessageData.OverrideSelectionPref, OwnPolicy(manager)})
        if (policy != SelectionPreference::None)
            return policy;
    return SelectionPreference::Default;
}

std::vector<Topic> ManagerMeeting::Agenda(const Staff& manager)
{
    using enum Topic;
    std::vector<Topic> agenda;
    // A caretaker passes this test, as he belongs to the club; the topics that need an employee
    // check for that themselves.
    if (!OwnStaff::IsOwn(manager))
        return agenda;
    const auto offer = [&](Topic topic, bool isTime) {
        if (isTime)
            agenda.push_back(topic);
    };
    const RUDUser& user = User();
    const UserMessageData& story = user.userMessageData;
    const int played = MyClub()->_leagueInfo.played;

    const bool isGoingWell = story.GetPointsFromLastFewFixtures(fixturesToCheck) >= kPointsWorthPraise;
    // Praise and demands are two sides of one talk. They share a week, so having held either keeps
    // both away for two weeks, and neither is offered before four league matches have been played.
    offer(isGoingWell ? PraisePerformance : DemandImprovements,
          played >= fixturesToCheck && IsTalkDue(story.ManagerDemandImprovementWeek));
    offer(PoorDiscipline, IsTalkDue(story.ManagerQuestionDisciplineWeek) && WasDisciplinePoor(*MyClub()));
    // Here -1 stands for not yet used, unlike the zero of the talks above. Used in week 10, it
    // comes back in week 16.
    offer(SuggestTactics, story.WeekSuggestTacticsUsed == -1 ||
                              DateManager::GetWeek() >= story.WeekSuggestTacticsUsed + kWeeksBetweenTactics);
    offer(SetTarget, SquadTalks::IsOffered(SquadTalk::SetTargets));
    offer(VoteOfConfidence,
          !story.VoteOfConfidenceInManagerThisSeason && user.userMoraleData.boardConfidenceInManager < kBoardHasDoubts);
    offer(ChangePhilosophy,
          OwnStaff::IsEmployee(manager) && user._managerHireConditions > RUDUser::ManagerControl::Philosophy);
    const bool hasMatchesLeft = FixtureManager::AnyRemainingSeasonFixturesForClub(MyClub()->_clubID);
    // The policy in force is left out, since ordering it again would change nothing. If the user
    // has overridden the manager's habit, that habit is on offer as the way back.
    for (const Topic order : {PlayStrongestTeam, PlayYoungPlayers, RestKeyPlayers})
        offer(order, hasMatchesLeft && PolicyOf(order) != PolicyInForce(manager));
    offer(RestSquad, !IsSquadOnHoliday() && DiaryManager::CanAddSquadDayOffToday(user.diary.thisMonthsDiary));
    return agenda;
}

/// It costs nothing to let him pick the side in his own way again.
int ManagerMeeting::Cost(Topic topic, const Staff& manager)
{
    // A manager who rests players by habit but has been told to play the strongest team can be
    // sent back to resting them for nothing; the young players would cost the standard price. This
    // mirrors the free path in OnChangeSelectionPolicy.
    const bool isOrder = PolicyOf(topic) != SelectionPreference::None && PolicyOf(topic) != OwnPolicy(manager);
    return isOrder || topic == Topic::SetTarget ? StoreManager::GetStandardDirectorsActionCost() : 0;
}

bool ManagerMeeting::Raise(Topic topic, Staff& manager)
{
    // The agenda may have changed since the caller read it, for instance because the same talk has
    // just been held. That counts as done, not as a failure to pay.
    if (std::ranges::count(Agenda(manager), topic) == 0)
        return true;
    UserMessageData& story = User().userMessageData;
    switch (topic)
    {
    case Topic::DemandImprovements:
        // The week is written down before the talk opens, so the topic is already off the agenda
        // while it runs.
        story.ManagerDemandImprovementWeek = ThisWeek();
        ManagerTalks::DoDemandImprovement(manager);
        break;
    case Topic::PraisePerformance:
        story.ManagerDemandImprovementWeek = ThisWeek();
        ManagerTalks::DoPraisePerformance(manager);
        break;
    case Topic::PoorDiscipline:
        story.ManagerQuestionDisciplineWeek = ThisWeek();
        Desk::Replies(manager, TickerTapePanelType::TalkToManagerDiscipline);
        break;
    case Topic::SuggestTactics:
        Show::ForceTactics(&manager);
        break;
    case Topic::SetTarget:
        Desk::Replies(manager, TickerTapePanelType::SixGameTargetSet);
        break;
    case Topic::VoteOfConfidence:
        OnVoteOfConfidence(manager);
        break;
    case Topic::ChangePhilosophy:
        ManagerTalks::AskForUsersStyle(manager);
        break;
    case Topic::PlayStrongestTeam:
    case Topic::PlayYoungPlayers:
    case Topic::RestKeyPlayers:
        // The one case that can return false, when the director points don't suffice.
        return OnChangeSelectionPolicy(manager, PolicyOf(topic));
    case Topic::RestSquad:
        User().diary.GiveSquadDayOff();
        break;
    }
    return true;
}
