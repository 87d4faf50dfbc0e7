#include "screens/transfers/market/loan_panels.h"

#include "engine/ui/pointer.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "presentation/players/care_widgets.h"
#include "screens/transfers/market/market_views.h"
#include "show/players.h"
#include "show/transfers.h"
#include "squad/squad_controller.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/transfer_records.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/player/loan_term.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;

namespace
{
std::vector<View::Fact> TermsOfLoan(const LoanOffer& offer, const Player& player)
{
    const bool isScholar = player.IsAcademyPlayer();
    const int paid = LoanDesk::WageTheyPay(offer); // what goes beyond his wage is his
    std::vector<View::Fact> facts = {
        {"Wage_PW", isScholar ? Terms::Get("Youth Wage") : Utils::GetFormattedCurrency(player.Wage())},
        {"LoanTheyPay",
         isScholar || paid < player.Wage() ? Utils::GetFormattedCurrency(paid) : Terms::Get("LoanWholeWage")},
        {"LoanLength", Utils::ToDateString(LastDayOfLoan(offer.expiryMonth), "d MMM")},
        {"LoanAnswerBy", Utils::ToDateString(LoanDesk::LastDayToAnswer(offer), "d MMM")}};
    if (!isScholar)
        facts.push_back({"LoanContractEnds", player.GetContractExpiryYearString()});
    if (offer.loanType != LoanType::standard)
    {
        facts.push_back({"MarketValue", Utils::GetFormattedCurrency(player.GetGenericPlayerValuation())});
        facts.push_back({offer.loanType == LoanType::optionToBuy ? "Option to Buy" : "obligationtobuy",
                         Utils::GetFormattedCurrency(offer.buyNowFee), "neutral"});
    }
    return facts;
}

/// What a purchase would bring isn't all for the budgets. An owner's board keeps nothing. It is paid on 30 June.
std::string SharesOfPurchase(const LoanOffer& offer, Player& player)
{
    if (offer.loanType == LoanType::standard)
        return "";
    const std::string agents =
        Utils::GetFormattedCurrency(FinanceController::GetAgentFee(offer.buyNowFee, Utils::GetAgent(&player)));
    if (User().userRole == UserRole::Chairman)
        return Utils::StringFormat(Terms::Get("LoanAgentOnPurchase"), agents);
    const int boards = offer.buyNowFee - ReinvestedPartNextSeason(*MyClub(), offer.buyNowFee);
    return Utils::StringFormat(Terms::Get("LoanSharesOfPurchase"), Utils::GetFormattedCurrency(boards), agents);
}

template <class Item, class Fill>
void ShowLoanCards(View screen, const std::vector<Item>& items, Fill fill)
{
    screen["page"]["subtitle"].Text(MyClub() ? MyClub()->_clubName : "");
    screen["cards"].Show(!items.empty()).Rows(items, fill);
    screen["nobody"].Show(items.empty());
}
}

void LoanOffersPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Squad", std::cref(Show::Squad));
}

void LoanOffersPanel::RefreshPanel()
{
    ShowLoanCards(*this, LoanDesk::OpenOffers(), std::bind_front(&LoanOffersPanel::SetLoanOffer, this));
}

void LoanOffersPanel::SetLoanOffer(View card, const LoanOffer& offer)
{
    Player* player = DataManager::Instance()->FindPlayer(offer.playerID);
    Club* borrower = DataManager::Instance()->FindClub(offer.clubID);
    MarketViews::ShowOwnPlayer(card["player"], player);
    MarketViews::ShowOtherClub(card["club"], borrower);
    card["club"]["caption"].Term(LoanDesk::IsUpToTheirLevel(*player, *borrower) ? "LoanAtTheirLevel"
                                                                                : "LoanBelowTheirLevel");
    card["terms"].Facts(TermsOfLoan(offer, *player));
    const bool isForSeason =
        offer.expiryMonth == kToEndOfSeason || offer.expiryMonth == DateManager::GetEndOfSeasonDate().Month();
    card["clause"].Show(offer.loanType != LoanType::standard || !isForSeason);
    const char* clause = offer.loanType == LoanType::optionToBuy       ? "LoanTheyMayBuy"
                         : offer.loanType == LoanType::ObligationToBuy ? "LoanTheyMustBuy"
                                                                       : "LoanWageReturns";
    card["clause"].Text(Terms::Join(Terms::Get(clause), SharesOfPurchase(offer, *player)));
    card["tooFew"].Show(LoanDesk::WouldLeaveTooFew(offer));
    const bool hasCaller = borrower->GetStaffMember(StaffType::Manager);
    card["byPhone"].Show(hasCaller).Term(offer.loanType == LoanType::standard ? "LoanByPhone" : "LoanByPhoneNoClause");
    card["negotiate"].Show(hasCaller);

    // The next offer takes this one's place, buttons and all.
    const auto answer = [&](const char* button, auto deed) {
        card[button].OnClick([this, deed, offer] {
            deed(offer);
            engine::Pointer::IgnoreClickFromBefore();
            RefreshSoon();
        });
    };
    answer("reject", LoanDesk::Reject);
    answer("negotiate", LoanDesk::Negotiate);
    answer("accept", LoanDesk::Accept);
}

void LoanWatchPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("LoanOffers", std::cref(Show::LoanOffers));
}

void LoanWatchPanel::RefreshPanel()
{
    ShowLoanCards(*this, LoanDesk::PlayersOutOnLoan(), std::bind_front(&LoanWatchPanel::SetLoanInfo, this));
}

void LoanWatchPanel::SetLoanInfo(View card, const LoanRecord& record)
{
    Player* player = record.player;
    MarketViews::ShowOwnPlayer(card["player"], player);
    MarketViews::ShowOtherClub(card["club"], player->GetClub());
    const bool isRunningOut = player->GetRemainingContractMonths() <= PlayerFilter::kMonthsOfExpiringContract;
    card["contract"].Term(isRunningOut ? "MarketExpires" : "MarketUntil", player->GetContractExpiryYearString());
    card["contract"].Style(isRunningOut ? "warn" : "muted");
    card["club"]["caption"].Term("LoanUntil", Utils::ToDateString(player->GetLoanExpiryDate(), "d MMM yyyy"));

    card["minutes"]["label"].Term(record.games == 0   ? "LoanNoGames"
                                  : record.games == 1 ? "LoanLastGame"
                                                      : "LastXGames",
                                  record.games);
    const int minutes = std::min(record.minutes, record.PossibleMinutes()); // matches abroad are a minute longer
    card["minutes"].Term("LoanMinutesOf", minutes, record.PossibleMinutes())["text"].Show(record.games > 0);
    card["minutes"].Value(minutes, std::max(record.PossibleMinutes(), 1));
    card["goals"].Text(record.goals);
    card["assists"].Text(record.assists);
    card["awards"].Text(record.starPlayerAwards);
    const auto average = record.minutes > 0 ? std::optional<double>(record.averageRating) : std::nullopt;
    card["average"].Value(average).Style("").Tone(ColourOfAverage(average));

    card["recall"].OffUnless(LoanDesk::CanRecall(*player), Terms::Get("LoanCannotRecall")).OnClick([this, player] {
        LoanDesk::Recall(*player);
        IgnoreDoubleTap();
        RefreshSoon();
    });
}
