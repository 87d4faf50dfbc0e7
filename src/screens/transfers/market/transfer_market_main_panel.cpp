#include "screens/transfers/market/transfer_market_main_panel.h"

#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/players/spending_power.h"
#include "screens/transfers/market/market_views.h"
#include "show/players.h"
#include "show/transfers.h"
#include "transfers/browsing/transfer_activity.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
struct DealLook
{
    int code;
    const char *term, *style;
};
constexpr DealLook kDealsWithoutFee[] = {
    {TransferHistory::Loan, "MarketLoan", "warn"},
    {TransferHistory::PreContract, "MarketPreContract", "good"},
    {TransferHistory::ObligationToBuy, "obligationtobuy", "neutral"},
    {TransferHistory::OptionToBuy, "Option to Buy", "neutral"},
    {TransferHistory::FeeAgreed, "TalksAgreedFee", "warn"},
    {TransferHistory::TermsOffered, "MarketTermsOffered", "neutral"},
};

void ShowFeeAndDate(View row, const TransferHistory& deal)
{
    const DealLook* look = std::ranges::find(kDealsWithoutFee, deal.fee, &DealLook::code);
    const bool isTransfer = look == std::end(kDealsWithoutFee);
    if (row["kind"].Show(!isTransfer).IsShown())
        row["kind"].Term(look->term).Style(look->style);
    const std::optional<int> fee = isTransfer ? deal.fee : TransferActivity::AgreedFee(deal);
    row["fee"].Show(fee.has_value());
    fee == 0 ? row["fee"].Term("MarketNoFee") : row["fee"].Money(fee.value_or(0));
    if (isTransfer || deal.fee == TransferHistory::Loan)
        row["date"].Text(Utils::ToDateString(deal.timeStamp, "d MMM yyyy"));
    else if (deal.fee == TransferHistory::FeeAgreed)
        row["date"].Term("MarketTermsBy", Utils::ToDateString(deal.timeStamp, "d MMM"));
    else
        row["date"].Term(deal.fee == TransferHistory::TermsOffered ? "MarketAwaitsAnswer" : "MarketInTheSummer");
}

/// One of the two clubs is always the user's, so the row names the other, and which way he went.
void ShowOtherSide(View row, const TransferHistory& deal)
{
    const bool isArrival = deal.to == MyClub();
    const Club* other = isArrival ? deal.from : deal.to;
    row["way"].Icon(isArrival ? "arrow-down" : "arrow-up").Style(isArrival ? "good" : "bad");
    row["badge"].Show(other).As<ClubBadge>().SetBadge(other);
    const bool isScholar = deal.fromClubID <= Player::kSecondYearScholar ||
                           (deal.player && deal.player->_lastClubID <= Player::kSecondYearScholar); // from an old save
    if (other)
        row["club"].Term(isArrival ? "MarketFromClub" : "MarketToClub", other->_clubName);
    else if (isArrival && deal.player && deal.player->IsOnLoanFromUser()) // whose last club is the user's by now
        row["club"].Text("");
    else
        row["club"].Term(!isArrival ? "MarketReleased" : isScholar ? "CardScholar" : "FreeAgent");
}

void SetHistory(View row, const TransferHistory& deal)
{
    Player* player = deal.player && !deal.player->IsRetired() ? deal.player : nullptr;
    row["face"].As<Avatar>().SetFromSeed(player ? player->_avatarID : deal.playerAvatar, deal.to);
    row["name"].Text(player ? player->_playerName : deal._playerName);
    row["position"].Show(player);
    row["rating"].Show(player);
    row.OnClick([player] {
        if (player)
            Show::PlayerProfile(player);
    });
    ShowOtherSide(row, deal);
    ShowFeeAndDate(row, deal);
    if (!player)
    {
        row["about"].Text(deal.playerRole);
        return;
    }
    row["about"].Term("MarketAgeAndNation", player->GetAge(), Utils::GetNationality(player->_countryID));
    MarketViews::ShowPosition(row["position"], player->_position);
    row["rating"].Value(player->GetRoundedOverallRating());
}

void ShowWindow(View card)
{
    const bool isOpen = TransferMarket::IsOpen();
    const int daysLeft = TransferMarket::GetDaysLeftOfTransferWindow();
    card["state"].Term(isOpen ? "MarketWindowOpen" : "MarketWindowShut").Style(isOpen ? "good" : "muted");
    card["state"].Icon(isOpen ? "unlock" : "lock");
    if (isOpen)
        card["when"].Term(daysLeft > 1 ? "MarketDaysLeft" : "MarketLastDays", daysLeft);
    else
        card["when"].Term(TransferMarket::GetNextWindowStartDate().Month() == July ? "MarketOpensInSummer"
                                                                                   : "MarketOpensInWinter");
}
}

void TransferMarketMain_Panel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("View", [this] { PopulateTransfers(); });
    layout.On("FindPlayers", std::cref(Show::PlayerMarket));
    layout.On("Shortlist", std::cref(Show::Shortlist));
    layout.On("Scouting", std::cref(Show::ScoutHub));
    layout.On("LoanOffers", std::cref(Show::LoanOffers));
    layout.On("Loans", std::cref(Show::LoanWatch));
    layout.On("Requirements", std::cref(Show::ClubRequirements));
    layout.On("NameSearch", std::cref(Show::NameSearch));
}

void TransferMarketMain_Panel::BringIn(bool calledByManager)
{
    if (calledByManager)
        View(*this)["view"].Choose(static_cast<int>(TransferActivity::CurrentView::all));
    RefreshingPanel::BringIn(calledByManager);
}

void TransferMarketMain_Panel::RefreshPanel()
{
    const View screen = *this;
    ShowWindow(screen["window"]);
    ShowSpendingPower(screen["budgets"], SpendingOn::Player);
    screen["budgetsMeaning"].Show(MyClub()).Term(User().userRole == UserRole::Chairman ? "BudgetsChairmanHint"
                                                                                       : "MarketOneBudget");
    for (const char* count : {"offers", "offersListed"})
        screen[count].Value(static_cast<double>(LoanDesk::OpenOffers().size()));
    PopulateTransfers();
}

void TransferMarketMain_Panel::PopulateTransfers()
{
    const View screen = *this;
    const auto view = static_cast<TransferActivity::CurrentView>(screen["view"].Chosen());
    const TransferActivity activity(view);
    const std::int64_t profit = activity.Profit();
    screen["totals"].Facts({{"MarketFeesPaid", Utils::GetFormattedCurrency(activity.feesPaid)},
                            {"MarketFeesReceived", Utils::GetFormattedCurrency(activity.feesReceived)},
                            {"MarketProfit", Utils::GetFormattedCurrency(profit),
                             profit < 0   ? "bad"
                             : profit > 0 ? "good"
                                          : ""}});
    screen["deals"].Rows(activity.deals, SetHistory);
    const bool isPending = view == TransferActivity::CurrentView::pending;
    screen["noDeals"].Term(isPending ? "MarketNothingPending" : "MarketNoDeals");
    screen["noDeals"]["hint"].Term(isPending ? "MarketNothingPendingHint" : "MarketNoDealsHint");
}
