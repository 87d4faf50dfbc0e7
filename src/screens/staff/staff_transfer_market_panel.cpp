#include "screens/staff/staff_transfer_market_panel.h"

#include "engine/text/terms.h"
#include "presentation/emblems/club_badge.h"
#include "screens/staff/my_staff_data_card.h"
#include "screens/staff/staff_data_card.h"
#include "screens/staff/staff_panel.h"
#include "show/hub.h"
#include "show/staff.h"
#include "staff/desk/staff_notes.h"
#include "staff/desk/staff_recruitment.h"
#include "ui/panels/panel_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
// In the order of the options in the layout.
constexpr std::pair<int, int> kRatingBands[] = {{0, 100}, {0, 49}, {50, 55}, {56, 65}, {66, 75}, {76, 85}, {85, 100}};
constexpr PlayStyle kPlayStyles[] = {PlayStyle::max, PlayStyle::Possession, PlayStyle::Direct, PlayStyle::LongBall,
                                     PlayStyle::Counter};
constexpr InterestedFilterStatus kInterests[] = {
    InterestedFilterStatus::Interested, InterestedFilterStatus::Persuadable, InterestedFilterStatus::NotInterested};

/// The first option stands in for a value that has none.
int OptionOf(const auto& values, const auto& value)
{
    const auto found = std::ranges::find(values, value);
    return found == std::ranges::end(values) ? 0 : static_cast<int>(found - std::ranges::begin(values));
}

std::vector<StaffType> RoleOptions()
{
    std::vector<StaffType> roles = StaffListing::SearchableRoles();
    roles.insert(roles.begin(), StaffType::Max);
    return roles;
}

void ShowRoleOptions(View dropdown, StaffType chosen)
{
    const std::vector<StaffType> roles = RoleOptions();
    dropdown.Options(roles, [](StaffType role) {
        return role == StaffType::Max ? engine::Terms::Get("StaffAllRoles") : StaffNotes::TitleOf(role, MyClub());
    });
    dropdown.Choose(OptionOf(roles, chosen));
}

void ShowCandidate(View row, Staff* person, StaffType role)
{
    Club* club = person->GetClub();
    const bool hasStyle = StaffNotes::IsFootballMan(*person);
    const std::string wage =
        Utils::GetFormattedCurrency(club ? person->Wage() : StaffRecruitment::WageAsked(*person, role));
    row.OnClick([=] { PanelManager::Get<MyStaffDataCard>("StaffSearchDataCard")->SetStaff(person, false, role); });
    StaffViews::ShowFace(row["face"], person);
    row["name"].Text(person->_name);
    row["about"].Term("CardAgeAndNation", person->GetAge(), Utils::GetNationality(person->_countryID));
    row["badge"].Show(club).As<ClubBadge>().SetBadge(club);
    row["club"].Text(club ? club->_clubName : engine::Terms::Get("StaffFreeAgent"));
    row["post"].Text(Utils::GetRoleString(person, true));
    row["playStyle"].Text(hasStyle ? Utils::GetPlayingStyleString(person->GetPreferredPlaystyle(true)) : "");
    row["formation"].Text(hasStyle ? Utils::GetFormationString(person->_preferredFormation) : "");
    row["wage"].Text(wage);
    const bool signsToday = StaffRecruitment::CanQuickHire(*person);
    row["asks"].Show(!club).Term(signsToday ? "MailApplicantTakes" : "MailApplicantAsks", wage);
    row["ends"].Text(club ? person->GetContractExpiryYearString()
                          : engine::Terms::Get(signsToday ? "StaffWageTaken" : "StaffWageAsked"));
    row["ends"].Style(!club || person->GetContractStatus() == ContractStatus::UnderContract ? "" : "warn");
    row["rating"].Value(person->GetRating());
    for (const char* id : {"interest", "interestBelow"})
        StaffViews::ShowInterest(row[id], *person, role);
    row["briefBadge"].Show(club).As<ClubBadge>().SetBadge(club);
    row["briefClub"].Text(role == StaffType::Max ? Utils::GetRoleString(person, true)
                          : club                 ? club->_clubName
                                                 : engine::Terms::Get("StaffFreeAgent"));
}
}

void StaffTransferMarket_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Role", [this](int option) { ChooseRole(option); });
    layout.On("Filters", [this] { PanelManager::Get<StaffTransferFilter_Panel>()->FilterBringIn(_listing._filter); });
    layout.On("Widen", [this] {
        StaffFilter everybody;
        everybody._staffRole = _listing._filter._staffRole;
        everybody._interested = InterestedFilterStatus::NotInterested;
        everybody.suitability = StaffFilter::MainOrBackupRole;
        RefineSearch(everybody);
    });
}

void StaffTransferMarket_Panel::Created()
{
    _events += Show::OnReturnHome.Subscribe([this] { _listing.Clear(); });
    _events += Staff_Panel::OnReturnToStaffHome.Subscribe([this] { _listing.Clear(); });
}

void StaffTransferMarket_Panel::Open()
{
    PanelManager::DismissOverlays();
    RefreshSoon();
    BringIn();
}

void StaffTransferMarket_Panel::ShowFromTop()
{
    View(*this)["people"].ScrollTo(0);
    Open();
}

void StaffTransferMarket_Panel::SetStartFilter(StaffType role)
{
    _listing.SearchForRole(role);
    ShowFromTop();
}

void StaffTransferMarket_Panel::SetStaffSearchString(const std::string& search)
{
    _listing.SearchForName(search);
    ShowFromTop();
}

void StaffTransferMarket_Panel::RefineSearch(const StaffFilter& filter)
{
    _listing._filter = filter;
    _listing.RefineSearch();
    ShowFromTop();
}

void StaffTransferMarket_Panel::ChooseRole(int option)
{
    StaffFilter filter = _listing._filter;
    filter._staffRole = RoleOptions().at(option);
    RefineSearch(filter);
}

void StaffTransferMarket_Panel::RefreshPanel()
{
    if (!MyClub())
        return;
    const View screen = *this;
    const bool isClosed = DateManager::IsOutOfSeason(), isByName = !_listing.searchString.empty();
    const StaffType role = isByName ? StaffType::Max : _listing._filter._staffRole;
    _listing.RefreshStaff();
    screen["outOfSeasonBlock"].Show(isClosed);
    screen["page"]["subtitle"].Show(!isClosed).Term(isByName ? "StaffFoundByName" : "StaffFound",
                                                    static_cast<int>(_listing._validTargets.size()));
    ShowRoleOptions(screen["role"], role);
    screen["people"].Show(!isClosed).Rows(_listing._validTargets,
                                          [role](View row, Staff* person) { ShowCandidate(row, person, role); });
}

void StaffTransferFilter_Panel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Reset", [this] { SetupOptions({}); });
    layout.On("Search", [this] { UpdateSearch_Pressed(); });
}

void StaffTransferFilter_Panel::FilterBringIn(const StaffFilter& filter)
{
    SetupOptions(filter);
    BringIn();
}

void StaffTransferFilter_Panel::SetupOptions(const StaffFilter& filter)
{
    const View form = *this;
    ShowRoleOptions(form["position"], filter._staffRole);
    form["suitability"].Choose(filter.suitability);
    form["contract"].Choose(static_cast<int>(filter.contractStatus));
    form["band"].Choose(OptionOf(kRatingBands, std::pair(filter._minRating, filter._maxRating)));
    form["interested"].Choose(OptionOf(kInterests, filter._interested));
    form["playStyle"].Choose(OptionOf(kPlayStyles, filter._playStyle));
    form["order"].Choose(filter.sortOrder);
}

void StaffTransferFilter_Panel::UpdateSearch_Pressed()
{
    const auto chosen = [form = View(*this)](const char* id) { return std::max(form[id].Chosen(), 0); };
    StaffFilter filter;
    filter._staffRole = RoleOptions().at(chosen("position"));
    filter.suitability = chosen("suitability");
    filter.contractStatus = static_cast<StaffFilter::Contract>(chosen("contract"));
    std::tie(filter._minRating, filter._maxRating) = kRatingBands[chosen("band")];
    filter._interested = kInterests[chosen("interested")];
    filter._playStyle = kPlayStyles[chosen("playStyle")];
    filter.sortOrder = chosen("order");
    Dismiss();
    PanelManager::Get<StaffTransferMarket_Panel>()->RefineSearch(filter);
}
