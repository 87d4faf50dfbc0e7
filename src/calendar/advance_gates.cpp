#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "messages/mail_manager.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static bool IsSummerBreak() { return DateManager::gameDate.Month() == June; }

Mail* GameController::GetMailHoldingUpAdvance()
{
    const std::vector<Mail*> inbox = MailManager::GetMail(false);
    const auto first = std::ranges::find_if(inbox, &Mail::HoldsUpAdvance);
    return first == inbox.end() ? nullptr : *first;
}

GameController::NextStep GameController::GetNextStep() const
{
    if (GetMailHoldingUpAdvance())
        return NextStep::Mail;
    if (careerEnded)
        return NextStep::EndOfCareer;
    return matchDay ? NextStep::Match : NextStep::Days;
}

/// A club that has dropped out of the leagues is no place to stay.
GameController::NextStep GameController::PassAdvanceGates()
{
    if (careerEnded || !MyClub())
        return GetNextStep();
    if (!MyClub()->_currentLeague)
    {
        LeaveClub();
        return NextStep::LeftClub;
    }
    PerformEssentialStaffCheck();
    return GetNextStep();
}

/// No club goes on with one of these seats empty: people apply for it, unless their letters are there already.
void GameController::PerformEssentialStaffCheck()
{
    using enum StaffType;
    constexpr int kApplicants = 6;
    for (const StaffType role : {Physiotherapist, HeadScout, CommercialManager, SportsScientist, GKCoach})
        if (MyClub() && !MyClub()->GetStaffMember(role) &&
            !MailManager::DoesMailWithArgExist(MailType::MultipleStaffJobApply, static_cast<int>(role)))
            MyClub()->_staffController->GenerateApplicantsForSupportStaffRole(role, true, kApplicants);
}

int GameController::GetDaysToNextMatch()
{
    const Fixture* next = MyClub() ? FixtureManager::GetNextFixtureForClub(MyClub()) : nullptr;
    return next ? next->GetMatchDate() - DateManager::gameDate : -1;
}

bool GameController::IsEveOfMatch() const { return !matchDay && !IsSummerBreak() && GetDaysToNextMatch() == 1; }

bool GameController::IsPreparingForMatch()
{
    constexpr int kDaysOfPreparation = 4;
    const int days = GetDaysToNextMatch();
    return !IsSummerBreak() && days >= 0 && days <= kDaysOfPreparation;
}
