#include "screens/start/role_selection_panel.h"

#include "career/jobs/job_lists.h"
#include "engine/core/numbers.h"
#include "engine/device/device.h"
#include "messages/ticker_tape_list.h"
#include "online/support.h"
#include "screens/start/new_game_panel.h"
#include "show/career.h"
#include "show/dialogues.h"
#include "show/start.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/persistence/restart.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

/// An agent explains a manager's career, and then leads him to his first offers.
static void BeginManagersCareer()
{
    if (Show::DialogueState() == DialoguePopUpState::Absent)
        return Show::CareerJobs();
    const int agent = std::max(User().GetAgent(), Utils::GetDefaultAgent());
    TickerTapeList::NewMessage(agent, TickerTapePanelType::CareerToolTip, "", "ButtonOkay");
}

void CareerOptionsPanel::Created()
{
    _badgeChanged = RUDUser::BadgeChanged.Subscribe([this] { OnBadgeChanged(); });
}

void CareerOptionsPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    OnBadgeChanged();
}

void CareerOptionsPanel::OnBadgeChanged()
{
    View(*this)["licence"].Text(User().GetCurrentBadgeString());
    View(*this)["rating"].Value(engine::Truncate(User().GetRating()));
}

void CareerOptionsPanel::GoBack() { PanelManager::Open<LeaveSetUpWarning>(); }

void RoleSelectionPanel::Bind(engine::Binder& layout)
{
    CareerOptionsPanel::Bind(layout);
    layout.On("Edit", [] { PanelManager::Open<NewGame_Panel>(); });
    layout.On("Way", [this] { ShowWay(); });
    layout.On("Begin", [this] { Begin(); });
    layout.On("StorePage", [] { Support::Open(Support::Address::StorePage); });
    layout.On("SiblingStorePage", [] { Support::Open(Support::Address::SiblingStorePage); });
}

void RoleSelectionPanel::BringIn(bool calledByManager)
{
    CareerOptionsPanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    if (User().userRole == UserRole::Chairman)
        User().userRole = UserRole::Director;
    const View screen = *this;
    for (const View choice : {screen["role"], screen["way"]})
        choice.Choose(std::max(choice.Chosen(), 0));
    screen["way"].Option(static_cast<int>(Way::Career))["caption"].Term(
        JobLists::IsLicenceEnoughIn(User()._prefCountry) ? "StartWayCareerHint" : "StartWayCareerAbroadHint");
    screen["storePage"].Show(Support::Has(Support::Address::StorePage));
    screen["siblingStorePage"].Show(Support::Has(Support::Address::SiblingStorePage));
    ShowWay();
}

RoleSelectionPanel::Way RoleSelectionPanel::ChosenWay() const { return static_cast<Way>(View(*this)["way"].Chosen()); }

void RoleSelectionPanel::ShowWay()
{
    constexpr const char* kDeeds[] = {"StartSeeJobs", "StartSeeClubs", "StartFoundClub"};
    View(*this)["begin"].Term(kDeeds[static_cast<int>(ChosenWay())]);
}

void RoleSelectionPanel::Begin()
{
    const bool isManager = View(*this)["role"].Chosen() == 0;
    User().userRole = isManager ? UserRole::Manager : UserRole::Director;
    User().playingAnyClubMode = ChosenWay() == Way::AnyClub;
    if (ChosenWay() == Way::OwnClub)
        Show::ClubCreation();
    else if (ChosenWay() == Way::AnyClub)
        Show::AnyClubJobs();
    else if (isManager)
        BeginManagersCareer();
    else
        Show::CareerJobs();
}

void LeaveSetUpWarning::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Title", [] { Restart::QuitToTitle(); });
    layout.On("Quit", [] {
        engine::Log::Info("Quit App");
        engine::Device::Quit();
    });
}
