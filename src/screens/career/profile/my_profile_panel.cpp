#include "screens/career/profile/my_profile_panel.h"

#include "calendar/game_controller.h"
#include "career/creation/user_creation.h"
#include "career/desk/user_requests.h"
#include "career/profile/duties.h"
#include "engine/core/numbers.h"
#include "goals/store/coaching_badge.h"
#include "goals/targets_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "screens/career/profile/career_stats_panel.h"
#include "show/career.h"
#include "show/goals.h"
#include "show/start.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/kit/view.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;
using engine::Truncate;
using PurchaseID = StoreManager::PurchaseID;

namespace
{
constexpr int kTodayTab = 0, kCareerTab = 1, kDutiesTab = 2;
}

void MyProfilePanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("EditAvatar", std::cref(Show::AvatarEditorForUser));
    layout.On("EditFirstName", [] { Show::TextEntryForUser(false); });
    layout.On("EditSurname", [] { Show::TextEntryForUser(true); });
    layout.On("Club", [] { Show::ClubOverview(MyClub()); });
    layout.On("Jobs", std::cref(Show::JobScreen));
    layout.On("Leaderboard", std::cref(Show::Leaderboard));
    layout.On("Records", [] { Show::Records(nullptr); });
    layout.On("BoostClub", [] { Show::Purchase(PurchaseID::ClubRepBoost); });
    layout.On("BoostTickets", [] { Show::Purchase(PurchaseID::TicketSalesBoost); });
    layout.On("Resign", [] { UserRequests::Resign(); });
    layout.On("Courses", [] { Show::BuyCoins(CoinPopUpReason::UpgradeBadge); });
    layout.On("Expedite", [this] { OnExpediteTraining(); });
    layout.On("SaveAndQuit", [] { Restart::SaveAndQuitApplication(); });
    layout.On("Restart", [] {
        Confirmation::Ask("ProfileRestartTitle", Terms::Get("ProfileRestartText"), "StartDeleteAndBegin",
                          [] { Restart::Career(true); });
    });
}

void MyProfilePanel::SetupPanel(bool showEndCareerProfile)
{
    showEndCareerProfile |= GameController::HasCareerEnded(); // he has no job to give up, and no courses to take
    const View screen = *this;
    screen["page"].Mode(showEndCareerProfile ? "over" : "going-on");
    screen["page"]["title"].Term(showEndCareerProfile ? "ProfileCareerOver" : "ProfileTitle");
    screen["tabs"].Choose(showEndCareerProfile ? kCareerTab : kTodayTab);
    screen["tabs"].Option(kDutiesTab).Show(!showEndCareerProfile);
    BringIn();
}

void MyProfilePanel::OpenDuties()
{
    SetupPanel(false);
    View(*this)["tabs"].Choose(kDutiesTab);
}

void MyProfilePanel::RefreshPanel()
{
    UpdateYourProfile();
    UpdateJob();
    UpdateInteractionsBtns();
    UpdateAgentDetails();
    BadgeChanged();
    UpdateDuties();
    View(*this)["saveAndQuit"].Show(DataManager::Instance()->CanBeSaved());
    CareerStatsPanel::Populate(*this);
}

void MyProfilePanel::UpdateYourProfile()
{
    const RUDUser& user = User();
    const View screen = *this;
    screen["stage"].Tone(MyClub() ? Utils::HexToColor(MyClub()->_color1) : Color{0.25f, 0.45f, 0.82f});
    screen["role"].Text(MyClub() ? Utils::GetRoleString(user.userRole) : Terms::Get("StartOutOfWork"));
    screen["nationality"].Text(UserCreation::GetNationality());
    screen["rating"].Value(Truncate(user.GetRating()));

    const float reputation = user.GetReputation(true), boost = reputation - user.GetReputation(false);
    screen["reputation"].Text(Truncate(reputation)).Value(reputation, 100);
    screen["boost"].Term("ProfileReputationBoost", boost).Show(boost > 0);
    screen["experience"].Term("ProfileLevel", user.GetXPLevel()).Value(user.GetProgressTowardsNextXPLevel(), 100);
    screen["standing"].Facts({{"ProfileMedia", user.GetMediaRatingString()},
                              {"ProfilePhilosophy", Utils::GetPlayingStyleString(user.PreferredPlaystyle)}});
}

void MyProfilePanel::UpdateJob()
{
    RUDUser& user = User();
    const Club* club = MyClub();
    const View job = View(*this)["job"].Mode(club ? "employed" : "jobless");
    job["resign"].Show(UserRequests::MayResign());
    if (!club)
        return;
    job["badge"].As<ClubBadge>().SetBadge(club);
    job["employer"].Text(club->_clubName)["caption"].Text(club->_ground);
    job["expiry"].Show(!user.OwnsHisClub());
    job["expiry"].Text(Utils::ToDateString(Date(user.contractExpiry, 6, 30), "d MMMM yyyy"));
    const int forTargets = user.targets.AreTargetsSet() ? user.targets.GetRewardOfAll() : user.GetHitTargetBonus();
    const std::pair<const char*, int> pay[] = {{"ProfileWage", user.GetMonthlyWage()},
                                               {"ProfileWinBonus", user.GetWinBonus()},
                                               {"ProfileTargetBonus", forTargets}};
    job["pay"].Rows(pay, [](View row, const auto& sum) {
        row["label"].Term(sum.first);
        row["coins"].Text(engine::FormatValue(sum.second).ToText("#,##0"));
    });
}

/// Those who run the business may buy each boost again when it has run out.
void MyProfilePanel::UpdateInteractionsBtns()
{
    const UserMessageData& boosts = User().userMessageData;
    const bool mayBoost = MyClub() && !IsFootballRole(User().userRole);
    View(*this)["boostClub"].Show(mayBoost && boosts.clubRepBoostDaysRemaining == 0);
    View(*this)["boostTickets"].Show(mayBoost && boosts.ticketDemandBoostDaysRemaining == 0);
}

void MyProfilePanel::UpdateAgentDetails()
{
    const View row = View(*this)["agent"];
    Avatar& face = row["agentFace"].As<Avatar>();
    if (const int agent = User().GetAgent(); agent >= 0)
    {
        face.SetFromSeed(Utils::GetAgentAvatar(agent));
        row.Text(Utils::GetAgentName(agent))["caption"].Term(
            "ProfileAgentUntil", Utils::ToDateString(DateManager::GetEndOfSeasonDate(), "d MMMM yyyy"));
        return;
    }
    face.SetNullAvatar();
    row.Term("ProfileNoAgent")["caption"].Term("ProfileNoAgentHint");
}

void MyProfilePanel::BadgeChanged()
{
    const RUDUser& user = User();
    const View screen = *this;
    screen["licence"].Text(user.GetCurrentBadgeString());
    screen["licence"]["caption"].Term("ProfileBadgeOf", user.currentBadge + 0, RUDUser::kBestBadge);
    screen["courses"].Show(!CoachingBadge::IsStudying() && CoachingBadge::Next() != 0);
    if (!screen["study"].Show(CoachingBadge::IsStudying()).IsShown())
        return;
    screen["course"].Text(Staff::GetCoachingStringForLevel(user.currentBadge + 1));
    screen["courseDays"].Term("NumDays", user.userMessageData.daysRemainingUntilBadgeUpgrade + 0);
    screen["expedite"].DirectorPoints(CoachingBadge::GetExpediteBadgeCost(user.currentBadge + 1));
}

void MyProfilePanel::OnExpediteTraining()
{
    if (CoachingBadge::IsStudying() && !CoachingBadge::FinishCourse())
        Show::BuyCoins(CoinPopUpReason::NotEnoughDP);
    BadgeChanged();
}

void MyProfilePanel::UpdateDuties()
{
    View(*this)["duties"].Rows(Duties::OfUser(), [this](View row, Duty duty) {
        const bool canChange = Duties::CanChange(duty);
        row.Text(Duties::NameOf(duty))["caption"].Text(Duties::NoteOn(duty));
        row["agreed"].Text(Duties::SettingOf(duty)).Show(!canChange);
        row["change"].Text(Duties::SettingOf(duty)).Show(canChange).OnClick([this, duty] {
            Duties::Change(duty);
            UpdateDuties();
        });
    });
}
