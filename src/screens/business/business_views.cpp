#include "screens/business/business_views.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "finance/club_post.h"
#include "finance/fans/ticket_office.h"
#include "finance/finance_controller.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar.h"
#include "squad/morale/trust_points.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>
#include <numeric>
#include <string_view>

/// Nobody has an opinion of a caretaker, nor he one that counts.
static std::vector<BusinessViews::Judge> WhoJudges(const Club& club, const std::vector<BusinessViews::Judge>& wanted)
{
    using enum BusinessViews::Judge;
    const bool isVacant = club._staffController->IsVacant(StaffType::Manager);
    std::vector<BusinessViews::Judge> judges;
    for (BusinessViews::Judge judge : wanted)
    {
        if (judge == FansOfManager && (isVacant || !UserRunsBusiness()))
            judge = FansOfUser; // he may be the manager himself
        const bool isOfManager = judge == BoardOfManager || judge == ManagerOfUser;
        if (!(isVacant && isOfManager) && std::ranges::count(judges, judge) == 0)
            judges.push_back(judge);
    }
    return judges;
}

void BusinessViews::ShowConfidence(View rows, Club& club, const std::vector<Judge>& judges)
{
    const UserMoraleData& mood = User().userMoraleData;
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const bool isChairman = User().userRole == UserRole::Chairman;
    const std::pair<const char*, float> verdicts[] = {
        {"TrustBoardInYou", mood.boardConfidenceInYou},
        {"TrustBoardInManager", mood.boardConfidenceInManager},
        {isChairman ? "TrustBoardInAccounts" : "TrustBoardInFinances",
         isChairman ? mood.boardConfidenceInFinances : club._financeController->GetFinancialConfidence()},
        {"TrustFansInYou", mood.fansConfidenceInYou},
        {"TrustFansInManager", mood.fansConfidenceInManager},
        {"TrustManagersMorale", manager ? manager->_morale : 0},
    };
    rows.Rows(WhoJudges(club, judges), [&](View row, Judge judge) {
        const auto [term, confidence] = verdicts[static_cast<int>(judge)];
        row["name"].Term(term);
        row["bar"].Value(confidence);
        row["rating"].Value(engine::Truncate(confidence));
        Avatar& face = row["face"].As<Avatar>();
        if (judge == Judge::BoardOfUser)
            face.SetFromBoard(&club);
        else if (judge == Judge::FansOfUser)
            face.SetFromFans(&club);
        else if (judge == Judge::BoardOfFinances)
            face.SetFromSeed(AvatarSeed::GetSeedForFinance(&club), &club);
        else
            face.SetFromStaff(manager);
    });
}

/// Who meets his target may still be behind the place that they hope for, and who misses it ahead of the one they
/// feared.
static std::string ReasonOf(const TrustPoint& point, const Club& club)
{
    const bool isInFavour = point.confidence > 0;
    if (point.name == std::string_view("BoardWageBudget") && !isInFavour)
        return engine::Terms::Get("BoardWageBudgetLarge");
    if (point.name != std::string_view("BoardLeaguePosition") || (isInFavour && club.GetRankDifference() <= 0))
        return engine::Terms::Get(point.name);
    return Utils::StringFormat(
        engine::Terms::Get(isInFavour ? "BoardLeaguePositionFeared" : "BoardLeaguePositionHoped"), club._expectedRank);
}

void BusinessViews::ShowReasons(View card, const Club& club, const std::vector<TrustPoint>& points)
{
    constexpr float kCounts = 0.1f;
    std::vector<std::string> against, inFavour;
    for (const TrustPoint& point : points)
        if (std::abs(point.confidence) >= kCounts)
            (point.confidence < 0 ? against : inFavour).push_back(engine::SmallInitial(ReasonOf(point, club)));
    card["against"].Show(!against.empty()).Term("BoardTrustCosts", engine::Terms::Row(against));
    card["inFavour"].Show(!inFavour.empty()).Term("BoardTrustEarns", engine::Terms::Row(inFavour));
}

void BusinessViews::ShowTickets(View widget, TicketOffice office)
{
    using MoneyViews::Grouped;
    if (TicketOffice::AreSeasonTicketsDue())
        office.seasonTickets = 0;
    const int spare = office.SpareSeats();
    widget["crowd"].Term("TicketsOfSeats", std::max(office.wanted, office.seasonTickets), office.capacity);
    widget["crowd"]["bar"]
        .Value(std::max(office.wanted, office.seasonTickets), office.capacity)
        .Style(spare < 0 ? "warn" : "");
    widget["facts"].Facts(
        {{"TicketsSeason", Grouped(office.seasonTickets)},
         {"TicketsMatchDayDemand", Grouped(std::max(office.MatchDayDemand(), 0))},
         {spare < 0 ? "TicketsTurnedAway" : "TicketsSpare", Grouped(std::abs(spare)), spare < 0 ? "warn" : ""}});
}

void BusinessViews::ShowPriceButton(View button)
{
    button.OffUnless(TicketOffice::IsPriceUnderReview(),
                     engine::Terms::Get(UserRunsBusiness() ? "TicketsNotUnderReview" : "TicketsPricedByBoard"));
}

int BusinessViews::TicketPrice()
{
    return engine::Truncate(FinanceController::GetActualTicketPrice(User().GatePrice()));
}
