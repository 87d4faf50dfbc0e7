#include "screens/start/looks/club_creation_panel.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "engine/ui/controls/dropdown.h"
#include "engine/ui/controls/toggle.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/user/flag_lists.h"
#include "presentation/user/name_field.h"
#include "screens/start/looks/kit_designer.h"
#include "show/career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

/// In the order of the layout. A director would be made manager of such a club, so he isn't offered: who came to run
/// the business is shown the chairman's way first.
static constexpr struct
{
    UserRole role;
    const char *meaning, *deed;
} kFounders[] = {{UserRole::Manager, "FoundAsManager", "FoundClub"},
                 {UserRole::Coach, "FoundAsCoach", "FoundClub"},
                 {UserRole::Chairman, "FoundAsChairman", "FoundAndBuy"}};

void ClubCreation_Panel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.Get("clubName", _clubName);
    layout.Get("groundName", _groundName);
    layout.On("Identity", [this] { ShowIdentity(); });
    layout.On("Apply", [this] { Apply(); });
}

void ClubCreation_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const View screen = *this;
    club = {};
    club.country = User()._prefCountry;
    _model = engine::Random::AnyOf(DataManager::Instance()->Players)->_avatarID;
    _clubName->Propose(club.clubName);
    _groundName->Propose(club.groundName);
    screen["northSouth"].Value(club.countryNS);
    screen["role"].Choose(User().userRole == UserRole::Director ? 2 : 0);
    screen["tabs"].Choose(0);
    FlagList::Countries(screen["country"], ClubCreation::Countries(), club.country, [this](Country country) {
        club.country = country;
        ShowIdentity();
    });
    _countriesOpened = screen["country"].As<engine::Dropdown>().Opened.Subscribe([this] { DimCountriesOutOfReach(); });
    ShowLooks();
    ShowPage(1);
}

void ClubCreation_Panel::ShowPage(int page)
{
    _currentPage = page;
    const View screen = *this;
    screen["page"].Mode(page == 1 ? "identity" : "looks");
    screen["page"]["subtitle"].Term(page == 1 ? "FoundIdentity" : "FoundLooks");
    screen["studio"]["body"].ScrollTo(0);
    ShowIdentity();
}

bool ClubCreation_Panel::IsIdentityFit() const
{
    return _clubName->Name().IsFit() && _groundName->Name().IsFit() && ClubCreation::GetClubToReplace(club.country) &&
           User().CanAfford(LeastPriceIn(club.country));
}

/// Only a chairman has to pay.
int ClubCreation_Panel::LeastPriceIn(Country country) const
{
    const bool buys = kFounders[View(*this)["role"].Chosen()].role == UserRole::Chairman;
    return buys ? ClubCreation::GetTakeoverCost({.country = country, .kit = {}, .lot = 0}) : 0;
}

/// He sees them all, so that he knows what more coins would open.
void ClubCreation_Panel::DimCountriesOutOfReach() const
{
    const auto& countries = ClubCreation::Countries();
    const std::vector<engine::Toggle*> rows = View(*this)["country"].As<engine::Dropdown>().Rows();
    for (std::size_t i = 0; i < countries.size() && i + 1 < rows.size(); ++i) // the first is their pattern
        rows[i + 1]->SetUsable(ClubCreation::GetClubToReplace(countries[i]) &&
                               User().CanAfford(LeastPriceIn(countries[i])));
}

void ClubCreation_Panel::ShowIdentity()
{
    const View screen = *this;
    const auto& founder = kFounders[screen["role"].Chosen()];
    club.clubName = _clubName->Name().Text();
    club.groundName = _groundName->Name().Text();
    screen["shownName"].Text(club.clubName);
    screen["shownGround"].Text(club.groundName);
    screen["northSouthField"].Show(club.country == Country::England);
    const bool canPay = User().CanAfford(LeastPriceIn(club.country));
    std::vector<std::string> affordable;
    for (const Country country : ClubCreation::Countries())
        if (!canPay && ClubCreation::GetClubToReplace(country) && User().CanAfford(LeastPriceIn(country)))
            affordable.push_back(Utils::GetCountryString(country));
    screen["roleMeaning"]
        .Style(canPay ? "" : "warn")
        .Term(canPay               ? founder.meaning
              : affordable.empty() ? "FoundTooDear"
                                   : "FoundTooDearHere",
              LeastPriceIn(club.country), User()._coins, engine::Terms::Row(affordable));
    if (const Club* replaced = ClubCreation::GetClubToReplace(club.country))
        screen["place"].Style("").Text(CompetitionManager::GetCompetitionName(replaced->GetCurrentLeague()->_compID));
    else
        screen["place"].Style("bad").Term("FoundNoPlace");
    screen["apply"].Term(_currentPage == 1 ? "FoundChooseKit" : founder.deed).Usable(IsIdentityFit());
}

void ClubCreation_Panel::ShowLooks()
{
    const View screen = *this;
    const auto& [shirt, pattern, shorts] = club.kit.colors;
    screen["stage"].Tone(shirt);
    screen["badge"].As<ClubBadge>().SetBadge(club.badge, shirt, pattern);
    Avatar3D& figure = screen["figure"].As<Avatar3D>();
    figure.SetFromSeed(_model);
    figure.WearKit(club.kit.kitStyle + 1, shirt, pattern, shorts);
    ShowKitDesigner(screen, club.kit, [this] { ShowLooks(); });
    screen["badges"].Repeat(ClubBadge::kDesignsOnOffer, [this](View tile, int index) {
        tile["design"].As<ClubBadge>().SetBadge(index, club.kit.colors[0], club.kit.colors[1]);
        tile.Mark("chosen", index == club.badge).OnClick([this, index] {
            club.badge = index;
            ShowLooks();
        });
    });
}

void ClubCreation_Panel::GoBack() { _currentPage == 2 ? ShowPage(1) : BasePanel::GoBack(); }

/// From the second page he only goes back to the first.
bool ClubCreation_Panel::HasUnkeptChanges() const
{
    const bool isDesigned = club.badge != 0 || club.kit != KitDesign();
    return _currentPage == 1 && (isDesigned || _clubName->IsTyped() || _groundName->IsTyped());
}

void ClubCreation_Panel::Apply()
{
    if (!IsIdentityFit() || _currentPage > 2)
        return;
    _currentPage == 1 ? ShowPage(2) : Found();
}

void ClubCreation_Panel::Found()
{
    const View screen = *this;
    const UserRole role = kFounders[screen["role"].Chosen()].role;
    club.countryNS = static_cast<int>(screen["northSouth"].GetValue());
    if (role == UserRole::Chairman)
        return Show::FoundingOfClub(club);
    Club* founded = ClubCreation::Create(club);
    if (!founded)
        return;
    _currentPage = 3;
    User().userRole = role;
    ClubCreation::RunClub(*founded);
}
