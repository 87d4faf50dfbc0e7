#include "screens/business/commercial/matchday_revenue_panel.h"

#include "engine/core/numbers.h"
#include "finance/fans/ticket_office.h"
#include "finance/finance_controller.h"
#include "messages/mail/mail.h"
#include "messages/mail_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/ground/ground_picture.h"
#include "presentation/money/money_views.h"
#include "screens/business/business_views.h"
#include "show/hub.h"
#include "ui/kit/input/stepper.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void MatchdayRevenuePanel::Fill(View screen, Club& club)
{
    using MoneyViews::AverageFact;
    using MoneyViews::MoneyFact;
    const FinanceController& accounts = *club._financeController;
    screen["ground"].Text(club.GetGroundName());
    screen["badge"].As<ClubBadge>().SetBadge(&club);
    screen["picture"].As<GroundPicture>().SetBuilding(club, ConstructionType::stadium);
    screen["price"].Money(BusinessViews::TicketPrice());
    BusinessViews::ShowTickets(screen["tickets"], TicketOffice::Of(club));
    screen["takings"].Facts({AverageFact("MatchDayGate", accounts.GetGateReceiptsPerGame()),
                             AverageFact("MatchDayShop", accounts.GetMerchRevenuePerGame()),
                             MoneyFact("MatchDayCommercial", accounts.GetWeeklyCommercialIncome())});
    screen["facilities"].Term("BuildingLevel", int{club._facilitiesLevel});
    screen["fanbase"].Text(MoneyViews::Grouped(club._fanbase));
    screen["kit"].As<KitColorer>().SetHomeKit(&club);
    BusinessViews::ShowConfidence(screen["confidence"], club, {BusinessViews::Judge::FansOfManager});
    screen["grow"].Show(club.CanIncreaseFanbase());
    BusinessViews::ShowPriceButton(screen["ticketPrice"]);
}

void SetTicketPricePopUp::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Step", [this] { UpdateTicketPriceText(); });
    layout.On("Set", [this] { OnSetTicketPrice(); });
}

void SetTicketPricePopUp::ShowTicketPricePopUp(TicketType forTicketType, Mail* ticketMail)
{
    if (!MyClub())
        return;
    ticketType = forTicketType;
    seasonTicketMail = ticketMail ? ticketMail->weak_from_this() : std::weak_ptr<Mail>();
    const bool isForSeason = ticketType == TicketType::SeasonTicket;
    const View screen = *this;
    screen["popUp"]["title"].Term(isForSeason ? "SeasonTicketPrice" : "Average Ticket Price");
    screen["popUp"]["subtitle"].Text(MyClub()->_clubName);
    screen["badge"].As<ClubBadge>().SetBadge(MyClub());
    screen["price"].Range(TicketOffice::minTicketPrice, TicketOffice::maxTicketPrice).Value(User().GatePrice());
    kit::Stepper& stepper = screen["price"].As<kit::Stepper>();
    stepper.SetSteps([](int, bool) { return TicketOffice::priceIntervals; });
    stepper.SetWords([isForSeason](int setting) {
        return Utils::GetFormattedCurrency(isForSeason
                                               ? MyClub()->_financeController->GetSeasonTicketPrice(setting)
                                               : engine::Truncate(FinanceController::GetActualTicketPrice(setting)));
    });
    UpdateTicketPriceText();
    BringIn();
}

int SetTicketPricePopUp::ChosenPrice() const { return View(*this)["price"].As<kit::Stepper>().Amount(); }

void SetTicketPricePopUp::UpdateTicketPriceText()
{
    const View screen = *this;
    const TicketOffice office = TicketOffice::At(*MyClub(), ChosenPrice());
    screen["crowd"].Term("TicketsOfSeats", office.wanted, office.capacity);
    screen["crowd"]["bar"].Value(office.wanted, office.capacity).Style(office.SpareSeats() < 0 ? "warn" : "");
    const bool isSteep = TicketOffice::WouldAngerFans(ChosenPrice()),
               isForSeason = ticketType == TicketType::SeasonTicket;
    // One setting makes both prices.
    screen["matchDay"]
        .Show(isForSeason)
        .Money(engine::Truncate(FinanceController::GetActualTicketPrice(ChosenPrice())));
    const char* advice = isForSeason ? "TicketsAdviceForSeason" : "TicketsAdvice";
    screen["advice"]
        .Term(isSteep ? "TicketsSteepRise" : advice, MyClub()->_financeController->GetSeasonTicketDemand(office.wanted))
        .Style(isSteep ? "warn" : "");
}

void SetTicketPricePopUp::OnSetTicketPrice()
{
    TicketOffice::SetPrice(ChosenPrice());
    Dismiss();
    if (ticketType != TicketType::SeasonTicket)
        return;
    if (const std::shared_ptr<Mail> mail = seasonTicketMail.lock())
        MailManager::DestroyMail(mail.get());
    Show::HomeScreen();
}
