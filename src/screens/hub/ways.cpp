#include "screens/hub/ways.h"

#include "show/account.h"
#include "show/business.h"
#include "show/career.h"
#include "show/competitions.h"
#include "show/goals.h"
#include "show/hub.h"
#include "show/inbox.h"
#include "show/match_day.h"
#include "show/players.h"
#include "show/staff.h"
#include "show/training.h"
#include "show/transfers.h"
#include "ui/panels/base_panel.h"
#include "world/my_club.h"
#include "world/records/club.h"

// clang-format off
static constexpr std::pair<const char*, const Cue<void()>*> kWays[] = {
    {"Home",           &Show::HomeScreen},          {"Inbox",          &Show::Mailbox},
    {"Squad",          &Show::Squad},               {"SquadAdvice",    &Show::SquadAdvice},
    {"Training",       &Show::TrainingSchedule},    {"TakeTraining",   &Show::TakeTraining},
    {"Tactics",        &Show::TacticalEffectiveness}, {"Preparation",  &Show::MatchPreparation},
    {"Medical",        &Show::MedicalCentre},       {"Treatments",     &Show::TreatmentCentre},
    {"Academy",        &Show::YouthAcademy},        {"ScoutReport",    &Show::OpponentScoutReport},
    {"Transfers",      &Show::Transfers},           {"Shortlist",      &Show::Shortlist},
    {"Scouting",       &Show::ScoutHub},            {"Loans",          &Show::LoanWatch},
    {"LoanOffers",     &Show::LoanOffers},          {"Staff",          &Show::StaffOverview},
    {"StaffMarket",    &Show::StaffMarket},         {"Board",          &Show::Board},
    {"Finances",       &Show::Finances},            {"Budgets",        &Show::Budgets},
    {"Sponsors",       &Show::CommercialOverview},  {"Fans",           &Show::FanbaseHomepage},
    {"Facilities",     &Show::Facilities},          {"Stadium",        &Show::Stadium},
    {"Competitions",   &Show::Competitions},        {"Fixtures",       &Show::Fixtures},
    {"Diary",          &Show::Diary},               {"Boosts",         &Show::TodaysBoosts},
    {"News",           &Show::LeagueNews},          {"Statistics",     &Show::LeaguePlayerStats},
    {"NationalSquads", &Show::NationalSquads},      {"Awards",         &Show::MonthlyAwards},
    {"Jobs",           &Show::JobScreen},           {"Challenges",     &Show::Challenges},
    {"Achievements",   &Show::Achievements},        {"Leaderboard",    &Show::Leaderboard},
    {"Upgrades",       &Show::Upgrades},            {"Hints",          &Show::HintsAndTips},
    {"Settings",       &Show::GameSettings},        {"Options",        &Show::Options},
    {"Display",        &Show::GraphicsSettings},    {"Help",           &Show::Help},
    {"TrophyCabinet",  &Show::TrophyCabinet},       {"Editor",         &Show::Editor},
};
// clang-format on

static bool ShowOwnStaff(StaffType role)
{
    Staff* member = MyClub() ? MyClub()->GetStaffMember(role) : nullptr;
    if (member)
        Show::StaffProfile(member);
    return member;
}

void BindWays(engine::Binder& layout)
{
    for (const auto& [action, cue] : kWays)
        layout.On(action, [cue] { BasePanel::LeavePageFor(std::cref(*cue)); });
    layout.On("Share", [] {
        Show::HomeScreen(); // nobody wants a picture of the menu
        Show::ShareScreenshot();
    });
    layout.On("Club", [] { BasePanel::LeavePageFor([] { Show::ClubOverview(MyClub()); }); });
    layout.On("Profile", [] { Show::MyProfile(false); });
    layout.On("Records", [] { Show::Records(nullptr); });
    layout.On("Manager", std::cref(Show::OwnManager));
    layout.On("Injured", [] {
        if (!ShowOwnStaff(StaffType::Physiotherapist))
            Show::MedicalCentre();
    });
}
