#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/board_mood.h"
#include "squad/morale/club_mood.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"

#include <algorithm>
#include <numeric>

namespace
{
/// How far a board has gone with its hired manager. Each step takes a week of its own.
enum Patience : std::int8_t { kNothingSaid, kWarnedOnce, kWarnedTwice, kSacked };

/// The trust in the manager below which a board warns him, and warns him again; by its style, from 1 to 5.
struct WarningLevels
{
    float first, second;
};
constexpr WarningLevels emailLevels[] = {{20, 17}, {23, 19}, {25, 21}, {29, 24}, {32, 27}};

WarningLevels WarningLevelsOf(const Club& club) { return emailLevels[std::clamp<int>(club._boardStyle, 1, 5) - 1]; }

/// The board's mood goes with its trust, and remembers which way it went last.
void AddConfidence(UserMoraleData& trust, float UserMoraleData::*whose, float amount)
{
    const float before = MoodOfBoard(trust);
    trust.*whose = std::clamp(trust.*whose + amount, 0.0f, 99.0f);
    trust.boardMorale = MoodOfBoard(trust);
    if (trust.boardMorale != before)
        trust.BoardMoraleChange = trust.boardMorale - before;
}

struct Swing
{
    float before, after;
    bool FellBelow(float level) const { return before >= level && after < level; }
};

Swing Move(float UserMoraleData::*whose, float change)
{
    UserMoraleData& mood = User().userMoraleData;
    const float before = mood.*whose;
    AddConfidence(mood, whose, MoraleManager::GetAdjustedMoraleChange(before, change));
    return {before, mood.*whose};
}

bool HasBoardActedThisWeek() { return User().userMessageData.LastBoardActionOnManager == DateManager::GetWeek(); }

void BoardActs(Patience step, MailType mail, Staff& manager)
{
    Letter{.kind = mail, .sender = engine::Terms::Get("The Board"), .staff = &manager, .urgency = Urgency::None}.Send();
    User().userMessageData.ConfidenceInManagerQuestioned = step;
    User().userMessageData.LastBoardActionOnManager = static_cast<std::int8_t>(DateManager::GetWeek());
}

void WarnManager(const Club& club, Staff& manager, float confidence)
{
    UserMessageData& memory = User().userMessageData;
    const WarningLevels levels = WarningLevelsOf(club);
    if (memory.ConfidenceInManagerQuestioned == kNothingSaid && confidence < levels.first)
    {
        BoardActs(kWarnedOnce, MailType::BoardConfInManager1, manager);
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::ManagerNoConfidence1, -1);
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::ManagerSackingRumour, -1, {}, -1, -1, 1);
    }
    else if (memory.ConfidenceInManagerQuestioned == kWarnedOnce && confidence < levels.second &&
             !HasBoardActedThisWeek())
    {
        BoardActs(kWarnedTwice, MailType::BoardConfInManager2, manager);
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::ManagerNoConfidence2, -1);
        if (!std::exchange(memory.ManagerRequestedSupport, true))
            TickerTapeList::NewMessage(&manager, TickerTapePanelType::ManagerRequestsSupport, "NotNow",
                                       "SupportManager", 1);
    }
}

/// The trust below which the user's job is in danger. A strict board wants more; a director and a friend of the press
/// get away with less.
int SackingLevel(const Club& club)
{
    const RUDUser& user = User();
    const int standing = user.userRole == UserRole::Director ? 20 : user.userRole == UserRole::Manager ? 10 : 6;
    return 26 + 3 * club._boardStyle - standing - engine::Truncate(user.GetMediaRating()) / 10;
}

/// Nobody is sacked by his own club, in his first four months, in summer, or while the team is on course.
bool CanBeSacked(const Club& club)
{
    const int month = DateManager::gameDate.Month();
    return !club.IsCustomClub() && User().GetTimeInCurrentJob() > 120 && (month >= October || month <= May) &&
           club._leagueRank > club._expectedRank + 1;
}

void Celebrate(float forManager, float forUser)
{
    MoraleManager::UpdateBoardConfidenceInManager(forManager);
    MoraleManager::UpdateFansConfidenceInManager(forManager);
    MoraleManager::UpdateBoardConfidenceInYou(forUser);
    MoraleManager::UpdateFansConfidenceInYou(forUser);
}
}

void UserMoraleData::ResetConfidenceForNewJob()
{
    constexpr int kWelcome = 75;
    fansConfidenceInYou = fansConfidenceInManager = kWelcome;
    boardConfidenceInYou = boardConfidenceInFinances = boardConfidenceInManager = boardMorale = kWelcome;
    BoardMoraleChange = 0;
    BoardConfidenceInStaff = ManagerConfidenceInYou = ManagerConfidenceInTransfers = kWelcome;
    ManagerConfidenceInSquad = ManagerConfidenceInStaff = ManagerConfidenceInTrainingFacilities = 0;
}

void UserMoraleData::AdjustFansConfidenceInYou(float amount)
{
    AddConfidence(*this, &UserMoraleData::fansConfidenceInYou, amount);
}
void UserMoraleData::AdjustBoardConfidenceInYou(float amount)
{
    AddConfidence(*this, &UserMoraleData::boardConfidenceInYou, amount);
}
void UserMoraleData::AdjustBoardConfidenceInManager(float amount)
{
    AddConfidence(*this, &UserMoraleData::boardConfidenceInManager, amount);
}

float MoodOfBoard(const UserMoraleData& trust)
{
    return User().userRole == UserRole::Chairman
               ? std::midpoint(trust.boardConfidenceInManager, trust.boardConfidenceInFinances)
               : trust.boardConfidenceInYou;
}

void MoraleManager::UpdateFansConfidenceInYou(float confidenceChange)
{
    if (MyClub())
        Move(&UserMoraleData::fansConfidenceInYou, confidenceChange);
}

/// Fans who lose their last faith at a match let the manager hear it, if there is one.
void MoraleManager::UpdateFansConfidenceInManager(float confidenceChange)
{
    constexpr float kBoos = 24;
    if (MyClub() && Move(&UserMoraleData::fansConfidenceInManager, confidenceChange).FellBelow(kBoos) &&
        User().userMessageData.CanTriggerHeadline(NewsPaperHeadline::FansBooManager) &&
        FixtureManager::AnyRemainingSeasonFixtures() &&
        FixtureManager::MatchPlayedInLastXDaysForClub(2, MyClub()->_clubID) &&
        !(HasHiredManager() && MyClub()->_staffController->IsVacant(StaffType::Manager)))
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::FansBooManager, -1, {}, -1, -1, 1);
}

/// A chairman is the board. Anybody else is warned three points before the telephone rings, and nobody loses his job
/// over what has pleased the board.
void MoraleManager::UpdateBoardConfidenceInYou(float confidenceChange)
{
    Club* club = MyClub();
    if (!club || User().userRole == UserRole::Chairman)
        return;
    const Swing trust = Move(&UserMoraleData::boardConfidenceInYou, confidenceChange);
    if (DateManager::IsFinalSeasonOfCareerMode())
        return;
    const auto level = static_cast<float>(SackingLevel(*club));
    if (trust.FellBelow(level + 3) && TickerTapeList::CanShowMessage(TickerTapePanelType::BoardConfidenceInYou))
        TickerTapeList::NewMessage(club, TickerTapePanelType::BoardConfidenceInYou, "", "ButtonOkay");
    if (confidenceChange < 0 && trust.after < level && CanBeSacked(*club))
        User().userMessageData.PendingPhoneCall = PhoneCallType::SackedByBoard;
}

/// Only a director's board speaks about the manager, and not in the season in which he came to the rescue.
void MoraleManager::UpdateBoardConfidenceInManager(float confidenceChange)
{
    Club* club = MyClub();
    if (!club)
        return;
    const bool falls = GetAdjustedMoraleChange(User().userMoraleData.boardConfidenceInManager, confidenceChange) < 0;
    const Swing trust = Move(&UserMoraleData::boardConfidenceInManager, confidenceChange);
    Staff* manager = club->GetStaffMember(StaffType::Manager);
    if (falls && User().userRole == UserRole::Director && StaffController::IsReal(manager) &&
        !User().userMessageData.ManagerHiredMidSeason)
        WarnManager(*club, *manager, trust.after);
}

/// After two warnings any match can be the manager's last while the team is well behind its target.
void MoraleManager::CheckBoardsPatienceWithManager(Club& club)
{
    const RUDUser& user = User();
    const float trust = user.userMoraleData.boardConfidenceInManager;
    Staff* manager = club.GetStaffMember(StaffType::Manager);
    if (user.userRole != UserRole::Director || user.userMessageData.ConfidenceInManagerQuestioned != kWarnedTwice ||
        HasBoardActedThisWeek() || trust >= WarningLevelsOf(club).first || club._leagueRank <= club._expectedRank + 2 ||
        !StaffController::IsReal(manager) || engine::Random::Real(0, 100) >= 2 * trust)
        return;
    BoardActs(kSacked, MailType::BoardSacksManager, *manager);
    club._staffController->Fire(manager, {.withSeverance = true, .byBoard = true});
}

void MoraleManager::UpdateBoardConfidenceInFinances(float confidenceChange)
{
    if (MyClub())
        Move(&UserMoraleData::boardConfidenceInFinances, confidenceChange);
}

void MoraleManager::UpdateConfidenceImmediatelyAfterPromotion() { Celebrate(50, HasHiredManager() ? 25 : 50); }
void MoraleManager::UpdateConfidenceImmediatelyAfterWinningCompetition() { Celebrate(20, 20); }

/// The richer the investor, the more the board is impressed; the fans always a little less.
void MoraleManager::IncreaseMoraleAfterInvestment(FinanceController::InvestmentType type)
{
    using enum FinanceController::InvestmentType;
    if (type < Billionaire || type > MultiMillionaire)
        return;
    const float board = type == Billionaire ? 25 : type == MultiMillionaire ? 20 : 15;
    UpdateBoardConfidenceInYou(board);
    UpdateFansConfidenceInYou(board - 5);
}
