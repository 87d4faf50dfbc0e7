#include "screens/staff/staff_panel.h"

#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "screens/staff/my_staff_data_card.h"
#include "screens/staff/staff_data_card.h"
#include "show/career.h"
#include "show/hub.h"
#include "show/staff.h"
#include "show/start.h"
#include "staff/desk/own_staff.h"
#include "staff/desk/staff_recruitment.h"
#include "staff/staff_controller.h"
#include "staff/staff_teams.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
struct Department
{
    const char* term;
    std::vector<StaffType> seats;
    std::vector<View::Bar> (*strengths)(StaffController&, float& overall) = nullptr; // what they bring together
};

std::vector<View::Bar> StrengthsOfManagement(StaffController& staff, float& overall)
{
    const ManagementTeam team = GetManagementTeamRating(staff);
    overall = team.overall;
    return {{"StaffReputation", std::trunc(team.reputation)},
            {"StaffTactical", std::trunc(team.tactical)},
            {"StaffDevelopment", std::trunc(team.playerDevelopment)},
            {"StaffCoaching", std::trunc(team.coaching)},
            {"StaffManManagement", std::trunc(team.manManagement)}};
}

std::vector<View::Bar> StrengthsOfCoaching(StaffController& staff, float& overall)
{
    const CoachingTeam team = GetCoachingTeamRating(staff);
    overall = team.overall;
    return {{"StaffGoalkeeping", std::trunc(team.goalkeeping)},
            {"StaffDefence", std::trunc(team.defence)},
            {"StaffMidfield", std::trunc(team.midfield)},
            {"StaffAttack", std::trunc(team.attack)},
            {"StaffSetPieces", std::trunc(team.setPieces)}};
}

std::vector<Department> Departments()
{
    using enum StaffType;
    return {
        {"StaffFirstTeam", {Manager, AssistantManager1, AssistantManager2}, StrengthsOfManagement},
        {"StaffCoaching",
         {HeadCoach, GKCoach, DefensiveCoach, PossessionCoach, AttackingCoach, SetPieceCoach},
         StrengthsOfCoaching},
        {"StaffYouth", {AcademyManager, U23Manager}},
        {"StaffMedical", {Physiotherapist, SportsScientist}},
        {"StaffScouting", {HeadScout, OverseasScout, YouthScout}},
        {"StaffBusiness", {CommercialManager}},
    };
}

void ShowStrengths(View card, const Department& department, Club& club)
{
    float overall = 0;
    card["strengths"].Rows(department.strengths(*club._staffController, overall), [](View part, const View::Bar& bar) {
        part["part"].Term(bar.term);
        part["figure"].Text(static_cast<int>(*bar.value));
        part["bar"].Value(*bar.value);
    });
    card["teamRating"].Text(static_cast<int>(overall));
}

void OpenCard(Staff* member)
{
    if (auto* card = PanelManager::Get<MyStaffDataCard>())
        card->SetStaff(member, true);
}
}

void Staff_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Market", std::cref(Show::StaffMarket));
    layout.On("User", [this] { editorMode ? Show::AvatarEditorForUser() : Show::MyProfile(false); });
    layout.On("UserName", [](int surname) { Show::TextEntryForUser(surname != 0); });
}

void Staff_Panel::Created()
{
    _returnedHome = Show::OnReturnHome.Subscribe([this] { setupForClub = nullptr; });
}

void Staff_Panel::Open(Club* club, bool asEditor)
{
    setupForClub = club;
    editorMode = asEditor;
    View(*this)["departments"].ScrollTo(0);
    RefreshSoon();
    BringIn();
}

void Staff_Panel::BringIn(bool calledByManager)
{
    RefreshingPanel::BringIn(calledByManager);
    if (calledByManager)
        OnReturnToStaffHome.Raise();
}

Club* Staff_Panel::GetSetupForClub() const { return setupForClub ? setupForClub : MyClub(); }

void Staff_Panel::RefreshPanel()
{
    Club* club = GetSetupForClub();
    if (!club)
        return;
    const View screen = *this;
    screen.Mark("editing", editorMode);
    screen["page"]["subtitle"].Text(club->_clubName);
    screen["deeds"].Show(club == MyClub() && !editorMode);
    ShowHead(*club);
    ShowSummary(*club);
    ShowSeats(*club);
    if (screen["user"].Show(club == MyClub() && (editorMode || HasHiredManager())).IsShown())
        ShowUser();
}

/// The user stands for his own club, the manager for any other.
void Staff_Panel::ShowHead(Club& club)
{
    const View stage = View(*this)["stage"];
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const bool isOurs = &club == MyClub();
    stage.Show(!editorMode && (isOurs || StaffController::IsReal(manager))).Tone(Utils::HexToColor(club._color1));
    if (isOurs)
        stage["figure"].As<Avatar3D>().SetFromSeed(User()._avatar, &club);
    else
        StaffViews::ShowFigure(stage["figure"], manager);
}

void Staff_Panel::ShowSummary(Club& club)
{
    const View screen = *this;
    const StaffController& staff = *club._staffController;
    screen["badge"].As<ClubBadge>().SetBadge(&club);
    screen["staffRating"].Value(club.GetStaffRating());
    screen["wages"].Money(staff.GetTotalStaffWage());
    const int usersPay = OwnStaff::UsersPay(club);
    const bool isOwner = User().userRole == UserRole::Chairman; // anybody else earns coins only
    screen["ownPay"].Show(usersPay > 0 && !editorMode).Money(usersPay);
    screen["ownPay"]["label"].Term(isOwner ? "StaffWagesYours" : "StaffWagesOffice");
    screen["mood"].Value(staff.GetAverageMajorStaffMorale());
    for (const char* place : {"expiring", "expiringBelow"})
        screen[place].Rows(OwnStaff::ExpiringContracts(club), [this](View row, Staff* member) {
            row.Text(member->_name).OnClick([this, role = member->_position] { OnClickStaffMember(role); });
            row["caption"].Text(member->GetContractExpiryMonthYearString());
            StaffViews::ShowFace(row["face"], member);
        });
}

void Staff_Panel::ShowUser()
{
    const View card = View(*this)["user"];
    const RUDUser& user = User();
    card["face"].As<Avatar>().SetFromUser();
    card["who"].Text(Utils::GetRoleString(user.userRole));
    card["who"]["caption"].Show(!user.OwnsHisClub()).Term("StaffYouUntil", user.contractExpiry);
    card["rating"].Value(std::trunc(user.GetRating()));
}

/// Nobody can be hired for the specialists' seats, and other clubs keep their backroom to themselves. A manager sees
/// who does the club's business, but doesn't look for him.
bool Staff_Panel::HasSeat(Club& club, StaffType role) const
{
    const bool isOurs = &club == MyClub();
    if (role == StaffType::CommercialManager)
        return isOurs && (HasHiredManager() || !club._staffController->IsVacant(role));
    if (!club._staffController->IsVacant(role))
        return true;
    return !editorMode && (StaffController::IsKeyRole(role) || (isOurs && StaffController::IsSupportRole(role)));
}

void Staff_Panel::ShowSeats(Club& club)
{
    std::vector<Department> departments = Departments();
    for (Department& department : departments)
        std::erase_if(department.seats, [&](StaffType role) { return !HasSeat(club, role); });
    std::erase_if(departments, [](const Department& department) { return department.seats.empty(); });

    View(*this)["cards"].Rows(departments, [this, &club](View card, const Department& department) {
        card.Term(department.term);
        for (const char* id : {"teamRating", "strengths"})
            card[id].Show(department.strengths && !editorMode);
        const bool hiresCoaches = &club == MyClub() && User().userRole != UserRole::Coach && !editorMode;
        card["whatCounts"].Show(department.strengths == StrengthsOfCoaching && hiresCoaches);
        if (department.strengths)
            ShowStrengths(card, department, club);
        card["seats"].Rows(department.seats, [this, &club](View seat, StaffType role) {
            seat.As<StaffDataCard>().UpdateDisplayData(club, role);
            if (editorMode)
                seat["morale"].Show(false);
            seat.OnClick([=, this] { OnClickStaffMember(role); });
            seat["rename"].OnClick([=, this] { OnEditStaffName(role); });
        });
    });
}

void Staff_Panel::OnClickStaffMember(StaffType role)
{
    Staff* holder = GetSetupForClub()->GetStaffMember(role);
    if (!StaffController::IsReal(holder))
    {
        if (!editorMode && MyClub() && StaffRecruitment::CheckFacilities(role))
            Show::StaffMarketForRole(role);
    }
    else if (!editorMode)
        OpenCard(holder);
    else if (holder->_staffID == Staff::kUser)
        Show::AvatarEditorForUser();
    else
        Show::AvatarEditorForStaff(holder);
}

void Staff_Panel::OnEditStaffName(StaffType role)
{
    Staff* holder = GetSetupForClub()->GetStaffMember(role);
    if (StaffController::IsReal(holder))
        holder->_staffID == Staff::kUser ? Show::TextEntryForUser(true) : Show::TextEntryForStaff(holder);
}
