#include "ui/panels/catalogue.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "finance/sponsorship_manager.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "screens/business/commercial/commercial_sponsorship_panel.h"
#include "screens/business/commercial/fanbase_homepage_panel.h"
#include "screens/business/commercial/matchday_revenue_panel.h"
#include "show/business.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

/// The shirt is free again, and two companies want it.
static void CourtTheClub(const std::string&)
{
    MyClub()->_financeController->_sponsorshipIds[0] = FinanceController::kNoSponsor;
    MyClub()->_financeController->_sponsorshipRevenueWeekly[0] = 0;
    for (int offer = 0; offer < 2; ++offer)
        SponsorshipManager::FinaliseSponsorshipOffer(SponsorshipType::Shirt,
                                                     SponsorshipManager::GenerateRandomSponsor(MyClub()), true);
}

static void ListCommercial(Catalogue& area)
{
    using enum SetTicketPricePopUp::TicketType;
    const auto offering = [](SponsorshipType type) {
        return [type](SponsorshipOfferPopUp& popUp) { popUp.ShowPanel({type, 4, 2, 2, 31'500, 4}); };
    };
    // clang-format off
    area.Screen<CommercialSponsorshipPanel>(Layer::Main, SceneID::Hub).From("chairman")
        .Variant("offers").Before([] { CourtTheClub({}); });
    area.Screen<SponsorshipOfferPopUp>(Layer::PopUp, SceneID::Hub).SetUp(offering(SponsorshipType::Shirt))
        .Variant("partner").SetUp(offering(SponsorshipType::MajorGlobalSponsor));
    area.Screen<MatchdayRevenuePanel>(Layer::Main, SceneID::Hub).From("chairman");
    area.Screen<SetTicketPricePopUp>(Layer::PopUp, SceneID::Hub).From("chairman")
        .SetUp([](auto& popUp) { popUp.ShowTicketPricePopUp(SeasonTicket, nullptr); })
        .Variant("steep").SetUp([](auto& popUp) { popUp.ShowTicketPricePopUp(StandardTicket, nullptr); })
            .Then("tap #stepper.more").Then("tap #stepper.more");
    area.Screen<FanbaseHomepagePanel>(Layer::Main, SceneID::Hub)
        .Variant("campaigns").From("chairman")
            .Before([] { User().campaignController.StartCampaign(FanbaseCampaignController::CampaignType::Community); })
        .Variant("coach").From("coach");
    // clang-format on
    area.Answer<CommercialSponsorshipPanel>(Show::CommercialOverview);
    area.Answer<MatchdayRevenuePanel>(Show::MatchdayRevenue);
    area.Answer<FanbaseHomepagePanel>(Show::FanbaseHomepage);
    area.Answer<SetTicketPricePopUp>(Show::MatchDayTicketPrice,
                                     [](auto& popUp) { popUp.ShowTicketPricePopUp(StandardTicket, nullptr); });
    area.Answer<SetTicketPricePopUp>(Show::SeasonTicketPrice,
                                     [](auto& popUp, Mail* mail) { popUp.ShowTicketPricePopUp(SeasonTicket, mail); });
    area.Step("sponsors-call", CourtTheClub);
    area.Step("season-ticket-mail", [](const std::string&) {
        Letter{.kind = MailType::SetSeasonTicketPrice, .urgency = Urgency::MustBeAnswered}.Send();
    });
}
static const Catalogue::Entry kCommercial("business/commercial", ListCommercial);
