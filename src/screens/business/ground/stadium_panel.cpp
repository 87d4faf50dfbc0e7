#include "screens/business/ground/stadium_panel.h"

#include "engine/text/terms.h"
#include "finance/board/board_requests.h"
#include "finance/club_post.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "finance/ground/building_site.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/ground/grounds_view.h"
#include "presentation/money/money_views.h"
#include "presentation/sound/sound_manager.h"
#include "screens/business/ground/building_views.h"
#include "screens/business/ground/facilities_upgrade_pop_up.h"
#include "show/notices.h"
#include "ui/panels/panel_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using SiteState = BuildingSite::State;

std::vector<View::Fact> GainsOfFacilities(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const auto gain = [](std::string_view term, double percent) {
        return View::Fact{term, "+" + engine::PerCent(percent, "0.##"), "good"};
    };
    const auto growth = [](float to, float from) { return from > 0 ? (to / from - 1) * 100.0 : 0; };
    return {gain("GroundMatchDaySpend",
                 growth(accounts.GetUpgradedMatchDayMerchRevenuePerFan(), accounts.GetMatchDayMerchRevenuePerFan())),
            gain("GroundShopSpend",
                 growth(accounts.GetUpgradedFanbaseMerchRevenuePerFan(), accounts.GetFanbaseMerchRevenuePerFan())),
            gain("JobsFanbase", FacilityUpgrade::GetFacilitiesFanbaseIncrease(club._facilitiesLevel + 1))};
}

void PlayBuildingNoise(bool isHeard)
{
    SoundManager& sounds = SoundManager::Get();
    if (!isHeard)
        sounds.StopSoundEffect(SFX::constructionambient);
    else if (!sounds.IsSoundEffectPlaying(SFX::constructionambient))
        sounds.PlaySoundEffect(SFX::constructionambient, {.loops = true});
}
}

void Stadium_Panel::Visit(ConstructionType building)
{
    _firstTarget = building;
    PanelManager::Visit(SceneID::Stadium);
}

void Stadium_Panel::Bind(engine::Binder& layout)
{
    BusinessPanel::Bind(layout);
    layout.On("Target", [this](int index) { SetActiveDisplay(BuildingViews::kTour[index]); });
    layout.On("Seats", [this](int tier) {
        _potentialTier = tier;
        _previewActive = true;
        RefreshPanel();
    });
    layout.On("Preview", [this] {
        _previewActive = !_previewActive;
        RefreshPanel();
    });
    layout.On("Camera", [this] { OnToggleCamera(); });
    layout.On("Recentre", [this] { Grounds().Camera().ResetFocus(); });
    layout.On("Upgrade", [this] {
        PanelManager::Get<FacilitiesUpgradePopUp>()->SetUpgradeDetails(_activeTarget,
                                                                       PotentialLevel({*MyClub(), _activeTarget}));
    });
    layout.On("Expedite", [this] { PanelManager::Get<FacilitiesUpgradePopUp>()->SetExpediteDetails(_activeTarget); });
    layout.On("NewStadium", [] { PanelManager::Open<StadiumUpgrade_Popup>(); });
    layout.On("Request", [this] { OnRequestUpgrade(); });
}

void Stadium_Panel::Created()
{
    _activeTarget = std::exchange(_firstTarget, ConstructionType::seating);
    SoundManager::Get().PlaySoundEffect(SFX::stadambient, {.loops = true});
}

void Stadium_Panel::GoBack() { PanelManager::EndVisit(); }

void Stadium_Panel::SetActiveDisplay(ConstructionType building)
{
    _activeTarget = building;
    _potentialTier = 0;
    _previewActive = false;
    RefreshPanel();
}

GroundsView& Stadium_Panel::Grounds() { return View(*this)["picture"].As<GroundsView>(); }

// A driver refuses only when it is first asked to draw.
void Stadium_Panel::ActivePanelUpdate()
{
    BusinessPanel::ActivePanelUpdate();
    View(*this)["cameras"].Show(Grounds().CanFly());
}

void Stadium_Panel::OnToggleCamera()
{
    Grounds().ToggleCamera();
    RefreshPanel();
}

int Stadium_Panel::PotentialLevel(const BuildingSite& site) const
{
    return site.GetState() == SiteState::Open ? std::max(site.Level() + 1, _potentialTier) : site.Level();
}

void Stadium_Panel::Fill(View screen, Club& club)
{
    const BuildingSite site{club, _activeTarget};
    const ConstructionJob* job = site.Job();
    const bool isStadium = _activeTarget == ConstructionType::seating;
    screen["page"]["title"].Text(club.GetGroundName());
    screen["page"]["subtitle"].Term("CapacityAmount", MoneyViews::Grouped(club.GetCapacity(true)));
    screen["badge"].As<ClubBadge>().SetBadge(&club);
    screen["funds"].Term("AvailableFundsAmount", Utils::GetFormattedCurrency(site.FundsOnShow()));
    ShowTour(screen, club);

    _previewActive &= site.GetState() == SiteState::Open;
    GroundsView& grounds = Grounds();
    grounds.SetBuilding(club, _activeTarget, _previewActive ? std::optional(PotentialLevel(site)) : std::nullopt);
    const bool isOnFoot = grounds.Camera().cameraGrounded;
    screen["camera"].Icon(isOnFoot ? "plane" : "person").Term(isOnFoot ? "GroundFromTheAir" : "GroundOnFoot");
    screen["smallCamera"].Icon(isOnFoot ? "plane" : "person");
    screen["preview"].Show(site.GetState() == SiteState::Open).Term(_previewActive ? "HIDEPREVIEW" : "PREVIEW UPGRADE");
    BuildingViews::ShowLevel(screen["level"], site, PotentialLevel(site));
    screen["about"].Term(BuildingLook::Of(_activeTarget).about, Club::ScoutingLevelRequiredForYouthScout,
                         Club::ScoutingLevelRequiredForOverseasScout); // only the scouts' page has places for them
    screen["freeRehab"].Show(_activeTarget == ConstructionType::medical && UserRunsBusiness() &&
                             site.Level() >= Club::medicalLevelForFreeSpecialistRehab);
    screen["crowd"].Show(isStadium).Facts({{"JobsCapacity", MoneyViews::Grouped(club.GetCapacity(true))},
                                           {"GroundDemand", MoneyViews::Grouped(club.GetTicketDemand())}});
    screen["newStadium"].Show(isStadium && site.CanUserHandleUpgrade() &&
                              BuildingSite{club, ConstructionType::stadium}.GetState() == SiteState::Open);
    ShowNextLevel(screen, site);
    ShowRequest(screen, site);
    const bool isOpen = site.GetState() == SiteState::Open;
    BuildingViews::ShowBlock(screen["block"],
                             site.BlockOn(isOpen ? site.Plan(PotentialLevel(site)).discountedCost : 0));

    screen["works"].Show(job);
    BuildingViews::ShowJob(screen["job"], job);
    screen["expedite"].Show(job && !job->_expedited);
    if (job)
    {
        screen["plan"].Text(FacilitiesUpgradePopUp::GetUpgradeLine(club, job->_jobType, job->_newLevel));
        BuildingViews::ShowHaste(screen["expedite"], *job);
    }
    PlayBuildingNoise(job);
}

void Stadium_Panel::ShowTour(View screen, Club& club)
{
    using BuildingViews::kTour;
    screen["picker"]
        .Options(kTour, [](ConstructionType building) { return engine::Terms::Get(BuildingLook::Of(building).name); })
        .Choose(static_cast<int>(std::ranges::find(kTour, _activeTarget) - kTour));
    screen["tour"].Rows(kTour, [&](View row, ConstructionType building) {
        const BuildingSite site{club, building};
        const BuildingLook& look = BuildingLook::Of(building);
        row.Term(look.name).Icon(site.Job() ? "build" : look.icon).Mark("chosen", building == _activeTarget);
        row["caption"].Text(BuildingViews::GetLevelText(site));
        row.OnClick([this, building] { SetActiveDisplay(building); });
    });
}

void Stadium_Panel::ShowNextLevel(View screen, const BuildingSite& site) const
{
    const Club& club = site.club;
    const SiteState state = site.GetState();
    const bool isHis = site.CanUserHandleUpgrade(), isOpen = isHis && state == SiteState::Open;
    const bool isSeating = site.type == ConstructionType::seating;
    const bool showsGains =
        isHis && site.type == ConstructionType::facilities && (isOpen || state == SiteState::NeedsStadium);
    screen["obstacle"]
        .Show(state != SiteState::Open && state != SiteState::BeingBuilt)
        .Text(BuildingViews::ObstacleAt(site));
    screen["upgrade"].Show(isOpen).Term(isSeating ? "GroundBuildStand" : "UpgradeToLevel", site.Level() + 1);
    if (!screen["next"].Show(isOpen || showsGains).IsShown())
        return;

    const int level = std::max(PotentialLevel(site), site.Level() + 1);
    const FacilityUpgrade plan = site.Plan(level);
    std::vector facts = showsGains ? GainsOfFacilities(club) : std::vector<View::Fact>();
    if (screen["seats"].Show(isSeating).IsShown())
    {
        screen["seats"].Range(site.Level() + 1, site.HighestLevel()).Value(level);
        facts.push_back(
            {"GroundNewCapacity", MoneyViews::Grouped(Club::GetCapacity(club.GetStadiumTier(), level)), "good"});
    }
    std::ranges::copy(BuildingViews::Consequences(site, level), std::back_inserter(facts));
    facts.push_back({"GroundBuildingTime", Utils::StringFormat(engine::Terms::Get("ConstructionDurationAmountWeeks"),
                                                               site.DaysToBuild(level) / 7)});
    if (plan.HasCashPrice())
        facts.push_back(MoneyViews::MoneyFact("GroundFromClub", plan.cost));
    else if (plan.discountedCost > 0)
        facts.push_back(MoneyViews::MoneyFact("GroundClubPays", plan.discountedCost));
    screen["gains"].Facts(facts);
    screen["brings"].Text(showsGains ? Utils::GetFacilityString(level) : "");
    screen["inCoins"]["label"].Term(plan.HasCashPrice() ? "GroundFromUser" : "GroundCost");
    if (screen["coinTerms"].Show(plan.HasCashPrice()).IsShown())
        FacilitiesUpgradePopUp::ShowCoinTerms(screen["coinTerms"], plan);
    screen["coins"].Coins(plan._coinCost).Style(User().CanAfford(plan._coinCost) ? "" : "bad");
}

void Stadium_Panel::ShowRequest(View screen, const BuildingSite& site) const
{
    const ConstructionType pending = BoardRequests::Application();
    const bool isBoards = !site.CanUserHandleUpgrade(), isWaiting = pending != ConstructionType::max;
    screen["boardsMatter"].Show(isBoards).Term(isWaiting ? "GroundRequestWaits" : "GroundBoardDecides");
    screen["request"]
        .Show(isBoards && (isWaiting || BoardRequests::CanApplyFor(site.type)))
        .Style(isWaiting ? "danger" : "primary");
    if (isWaiting)
        screen["request"].Term("CancelUpgradeReq", Utils::GetFacilityTypeString(pending));
    else
        screen["request"].Term("RequestUpgrade");
}

void Stadium_Panel::OnRequestUpgrade()
{
    IgnoreDoubleTap(); // the same button takes it back
    if (BoardRequests::CanApplyFor(_activeTarget))
    {
        BoardRequests::ApplyFor(_activeTarget);
        Show::Notification(engine::Terms::Get("RequestReceived"), "", false);
    }
    else
        BoardRequests::WithdrawApplication();
    RefreshPanel();
}
