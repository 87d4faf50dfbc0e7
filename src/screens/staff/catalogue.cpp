#include "ui/panels/catalogue.h"

#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "screens/staff/my_staff_data_card.h"
#include "screens/staff/staff_data_card.h"
#include "screens/staff/staff_panel.h"
#include "screens/staff/staff_pop_ups.h"
#include "screens/staff/staff_transfer_market_panel.h"
#include "show/account.h"
#include "show/staff.h"
#include "squad/squad_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "ui/panels/samples.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

namespace
{
Staff* OurHolderOf(StaffType role) { return Sample::OwnClub().GetStaffMember(role); }

void Vacate(StaffType role)
{
    if (StaffController::IsReal(OurHolderOf(role)))
        Sample::OwnClub()._staffController->Fire(OurHolderOf(role));
}

void TireTheSquad()
{
    for (Player* player : Sample::OwnClub()._squadController->_allPlayers)
        player->_fitness = player->_matchSharpness = 40;
}

Staff* BestCandidate(StaffType role)
{
    StaffListing listing;
    listing._filter.contractStatus = StaffFilter::Contract::FreeAgent;
    listing.SearchForRole(role);
    return listing._validTargets.at(0);
}

/// Whatever the season has done so far, the club has an assistant and can pay people off.
void PutHouseInOrder()
{
    Club& club = Sample::OwnClub();
    if (club._staffController->IsVacant(StaffType::AssistantManager1))
        club._staffController->Hire(*BestCandidate(StaffType::AssistantManager1), 1000, 0, 3, -1,
                                    StaffType::AssistantManager1);
    club._financeController->_transferBudget +=
        5'000'000 - std::min(club._financeController->GetProjectedSurplusDeficit(), 0);
    TickerTapeList::ClearAllMessages();
}

void ListClubStaff(Catalogue& area)
{
    area.Widget<StaffDataCard>();
    // clang-format off
    area.Screen<Staff_Panel>(Layer::Main, {SceneID::Hub, SceneID::EditorAndComps}).From("director")
        .Variant("manager").From("manager").Before([] { Vacate(StaffType::HeadCoach); })
        .Variant("other").SetUp([](Staff_Panel& page) { page.SetUpForClub(&Sample::OtherClub()); })
        .Variant("editor").SetUp([](Staff_Panel& page) { page.SetUpStaffEditor(&Sample::OwnClub()); });
    // clang-format on
    const auto open = [](Staff_Panel& page, Club* club = nullptr) {
        PanelManager::DismissOverlays();
        page.SetUpForClub(club);
    };
    area.Answer<Staff_Panel>(Show::StaffOverview, open);
    area.Answer<Staff_Panel>(Show::StaffOfClub, open);
    area.Answer(Show::StaffEditor, &Staff_Panel::SetUpStaffEditor);
}

void ListStaffCard(Catalogue& area)
{
    using enum StaffType;
    using Card = MyStaffDataCard;
    const auto own = [](StaffType role) { return [role](Card& card) { card.SetStaff(OurHolderOf(role), true); }; };
    const auto free = [](StaffType role) { return [role](Card& card) { card.SetStaff(BestCandidate(role), false); }; };
    const auto without = [](StaffType role) { return [role] { Vacate(role); }; };
    const auto rival = [](Card& card) { card.SetStaff(Sample::OtherClub().GetStaffMember(Manager), false); };
    const auto refused = [rival](Card& card) {
        for (int bids = 0; bids < 3; ++bids)
            StaffTransferMarket::PlayerBidMade(*Sample::OtherClub().GetStaffMember(Manager), 1'000, false);
        rival(card);
    };
    // clang-format off
    area.Screen<Card>(Layer::Overlay, {SceneID::Hub, SceneID::MatchDay, SceneID::Stadium, SceneID::UserCreation})
        .From("director").SetUp(own(Manager))
        .Variant("contract").SetUp([own](Card& card) { own(AssistantManager1)(card); View(card)["tabs"].Choose(2); })
        .Variant("coach").SetUp(own(HeadCoach))
        .Variant("refused").SetUp(refused)
        .Variant("physio").SetUp(own(Physiotherapist))
        .Variant("scientist").SetUp(own(SportsScientist))
        .Variant("tired").Before(TireTheSquad).SetUp(own(SportsScientist))
        .Variant("scout").SetUp(own(HeadScout))
        .Variant("academy").SetUp(own(AcademyManager))
        .Variant("commercial").SetUp(own(CommercialManager))
        .Variant("caretaker").Before(without(Manager))
        .Variant("rival").SetUp(rival)
        .Variant("onlooker").From("jobless")
            .SetUp([](Card& card) { card.SetStaff(Sample::OtherClub().GetStaffMember(HeadCoach), false); })
        .Variant("applicant").Before(without(Physiotherapist)).SetUp(free(Physiotherapist));
    area.Screen<Card>("StaffSearchDataCard", Layer::Overlay, SceneID::Hub)
        .From("director").SetUp(free(HeadCoach));
    area.Screen<StaffRolePicker>(Layer::PopUp, SceneID::Hub).From("director").Before(without(HeadCoach))
        .SetUp([](StaffRolePicker& popUp) { popUp.Offer(BestCandidate(HeadCoach)); });
    area.Screen<ManagerInteraction>(Layer::PopUp, SceneID::Hub).From("director")
        .SetUp([](ManagerInteraction& popUp) { popUp.Meet(*OurHolderOf(Manager)); });
    // clang-format on
    area.Answer<Card>(Show::StaffProfile, [](Card& card, Staff* person) { card.SetStaff(person, false); });
    area.Answer(Show::StaffRoles, &StaffRolePicker::Offer);
    Show::OwnManager.Answer([] {
        if (MyClub() && MyClub()->_staffController->IsVacant(Manager))
            Show::StaffMarketForRole(Manager);
        else if (MyClub())
            Show::StaffProfile(MyClub()->GetStaffMember(Manager));
    });
    Show::StaffTerms.Answer([](Staff* candidate, StaffType role, int conditions) {
        StaffRecruitment::OnDoGoToTerms(*candidate, role, static_cast<RUDUser::ManagerControl>(conditions));
    });
}

void ListStaffMarket(Catalogue& area)
{
    using Market = StaffTransferMarket_Panel;
    // clang-format off
    area.Screen<Market>(Layer::Main, SceneID::Hub).From("director")
        .Variant("coaches").SetUp([](Market& market) { market.SetStartFilter(StaffType::HeadCoach); })
        .Variant("nobody").SetUp([](Market& market) { market.SetStaffSearchString("."); });
    area.Screen<StaffTransferFilter_Panel>(Layer::PopUp, SceneID::Hub)
        .SetUp([](StaffTransferFilter_Panel& form) { form.FilterBringIn({}); });
    // clang-format on
    area.Answer(Show::StaffMarket, &Market::Open);
    area.Answer(Show::StaffMarketForRole, &Market::SetStartFilter);
    area.Answer(Show::StaffNamed, &Market::SetStaffSearchString);
}

void ListStaff(Catalogue& area)
{
    ListClubStaff(area);
    ListStaffCard(area);
    ListStaffMarket(area);
    area.Step("house-in-order", [](const std::string&) { PutHouseInOrder(); });
    area.Step("lose-physio", [](const std::string&) { Vacate(StaffType::Physiotherapist); });
}

const Catalogue::Entry kStaff("staff", ListStaff);
}
