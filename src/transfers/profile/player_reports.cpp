#include "transfers/profile/player_reports.h"

#include "engine/core/numbers.h"
#include "engine/text/format.h"
#include "goals/store_manager.h"
#include "squad/development/play_styles.h"
#include "squad/spoken_name.h"
#include "staff/staff_controller.h"
#include "transfers/deals/approaches.h"
#include "transfers/deals/talks.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>
#include <fmt/format.h>

namespace PlayerReports
{
namespace
{
using Report = PlayerScoutReportType;

bool IsBeingWritten(const Player& player, Report report)
{
    return TransferMarket::IsScoutReportInProgress(player._pID, report);
}

/// A scholar's are those who will have him when he signs, so that signing doesn't change his prospects.
float RatingOfHisCoaches(const Player& player)
{
    if (PlaysForUser(player) || (player.IsAcademyPlayer() && MyClub()))
        return MyClub()->_staffController->GetStaffDevelopmentRating();
    return (player.GetClub() ? player.GetClub()->GetClubRating() : player.GetPotential()) - 5;
}

/// Whom a scout calls a talent may become world class, or as good a player as he is a scout. Nobody who has stopped
/// growing, or is what he can be, has a future before him.
bool IsTalent(const Player& player)
{
    constexpr float kWorldClass = 85;
    const Staff* scout = MyClub()->_staffController->GetScoutForPlayer(player);
    const float potential = player.GetPotential();
    return PlayerReports::GetGrowth(player) == PlayerReports::Growth::ToCome &&
           engine::Truncate(potential) > player.GetRoundedOverallRating() &&
           (potential > kWorldClass || (scout && potential > scout->GetRating() - 4));
}

constexpr int kStillHelps = 4; // points behind the user's side

int PointsBehindUs(const Player& player) { return MyClub()->GetClubRating() - player.GetRoundedOverallRating(); }

/// What he would bring today. It changes with him and with the squad, never with the reports that the user buys.
const char* QualityOf(const Player& player)
{
    const int behind = PointsBehindUs(player);
    return behind <= 0             ? "ScoutReportAddQuality"
           : behind <= kStillHelps ? "ScoutReportStrengthen"
                                   : "ScoutReportWontImprove";
}

/// Until a youngster's potential is known the scout can only say whether he impressed him.
const char* PromiseOf(const Player& player)
{
    return !IsPotentialOpen(player) ? nullptr : IsTalent(player) ? "ScoutPotText" : "ScoutPotNoText";
}

const char* StatusOf(const Player& player)
{
    constexpr const char* kByStatus[] = {nullptr,
                                         "ScoutReportImportantFirstTeam",
                                         nullptr,
                                         "ScoutReportSquadPlayerFeatures",
                                         "ScoutReportGoodPotential",
                                         "ScoutReportSquadPlayerDoesntFeature"};
    return player.GetClub() ? kByStatus[static_cast<int>(player._squadStatus)] : "ScoutReportPlayerWithoutClub";
}

const char* InterestOf(const Player& player, Player::ClubApproachResponse response)
{
    constexpr const char* kByResponse[] = {"ScoutReportNotInterested", "ScoutReportInterested", "ScoutReportPersuaded"};
    const bool wouldBeBorrowed =
        response == Player::ClubApproachResponse::NotInterested && player.IsPlayerLoanableByClub(MyClub(), true);
    return wouldBeBorrowed ? "ScoutReportLoanOnly" : kByResponse[static_cast<int>(response)];
}

/// Whoever has reported on a player keeps an eye on him, and says so.
template <class Purchase>
bool OrderFrom(const Staff& scout, Player& player, Purchase purchase)
{
    const bool wasListed = TransferMarket::IsShortlisted(&player);
    if (!purchase())
        return false;
    if (!wasListed && TransferMarket::IsShortlisted(&player))
        Announce(scout._name, {"NoticeShortlisted", {SpokenName(player)}});
    return true;
}

struct Quote
{
    int price = 0, days = 0;
};

Quote QuoteForPotential(const Player& player)
{
    Quote quote;
    int priceInAHurry = 0;
    float daysInAHurry = 0;
    MyClub()->_staffController->GetPotentialReportDetails(player, quote.price, quote.days, priceInAHurry, daysInAHurry);
    return quote;
}

Quote QuoteForBoth(const Player& player, Staff& scout)
{
    Quote quote;
    TransferMarket::GetScoutReportAndPotentialCost(&player, scout.GetStaffRole(false), quote.price, quote.days);
    return quote;
}
}

bool IsKnown(const Player& player, Detail detail)
{
    return (MyClub() && MyClub()->_scoutingLevel >= static_cast<int>(detail)) || player.PlayerScouted();
}

std::string IfKnown(const Player& player, Detail detail, std::string words)
{
    return IsKnown(player, detail) ? words : "?";
}

std::array<std::optional<double>, 3> RecentMarks(const Player& player)
{
    constexpr int kUsualMark = 650;
    std::array<std::optional<double>, 3> marks;
    bool hasPlayed = false;
    for (int matchesAgo = 2; matchesAgo >= 0; --matchesAgo)
    {
        const int hundredths = player._matchRating[matchesAgo];
        hasPlayed = hasPlayed || hundredths != kUsualMark || player._seasonStats._matchesPlayed > matchesAgo;
        if (hasPlayed)
            marks[matchesAgo] = hundredths / 100.0;
    }
    return marks;
}

std::optional<double> AverageMark(const Player& player)
{
    double sum = 0;
    int count = 0;
    for (const std::optional<double> mark : RecentMarks(player))
    {
        sum += mark.value_or(0);
        count += mark.has_value();
    }
    return count > 0 ? std::optional(sum / count) : std::nullopt;
}

std::string AverageMarkText(const Player& player)
{
    const std::optional<double> average = AverageMark(player);
    return average ? engine::FormatValue(*average).ToText("0.0") : "–";
}

void AssessOwnYoungster(Player& player)
{
    if (PlaysForUser(player) && !player.IsOnLoan() && player.CanGetPotentialReport())
        player.PotentialScouted();
}

/// Nobody's is below what he is today, and who has stopped growing has reached it.
Potential GetPotentialReport(const Player& player)
{
    constexpr int kBest = 99;
    const int today = player.GetRoundedOverallRating();
    if (GetGrowth(player) != Growth::ToCome)
        return {.overall = today, .lowerBound = today, .upperBound = today};
    const float potential = std::max(player.GetPotential(), player._overall);
    const int overall = engine::Truncate(potential);
    const float coaching = 1 + 0.4f * (RatingOfHisCoaches(player) / std::max(potential - 10, 1.0f) - 1);
    const int lower = std::max(engine::Truncate(overall - coaching * (130 - player._personality) / 15), today);
    const int upper = potential > 93
                          ? overall + 1
                          : engine::Truncate(std::max(coaching * (1 + player._personality / 2000.0f), 1.0f) * overall);
    return {.overall = overall,
            .lowerBound = lower,
            .upperBound = std::max(std::min(upper, kBest), lower),
            .will = std::clamp<int>(player._behaviour, 20, 70) + 20,
            .growth = potential / std::max(player._overall, 1.0f)};
}

std::string LikelyPeak(const Player& player)
{
    const Potential report = GetPotentialReport(player);
    return report.lowerBound == report.upperBound ? std::to_string(report.lowerBound)
                                                  : fmt::format("{}–{}", report.lowerBound, report.upperBound);
}

Growth GetGrowth(const Player& player)
{
    if (player.GetGrowthMonth() >= Player::monthGrowthDeclineStarts)
        return Growth::Decline;
    return player._cumulativeGrowth >= 1 || player.GetAge() > 26 ? Growth::Achieved : Growth::ToCome;
}

bool MayPassPotential(const Player& player)
{
    constexpr int kOldestWhoGainsMore = 24;
    return GetGrowth(player) == Growth::Achieved && player.GetAge() <= kOldestWhoGainsMore &&
           player._cumulativeGrowth < Player::maxAllowedGrowth;
}

bool IsPotentialOpen(const Player& player) { return player.CanGetPotentialReport() && !player.CanSeePotential(); }

Fit GetFit(const Player& player, PlayingPosition position)
{
    if (position == player.GetBestPosition())
        return Fit::Best;
    if (player._position == PlayingPosition::GK || position == PlayingPosition::GK)
        return Fit::None;
    const float rating = player.GetRatingForPosition(position);
    return rating > 0.98f * player._overall ? Fit::Good : rating > 0.96f * player._overall ? Fit::Fair : Fit::None;
}

PlayStyle UsersPlayStyle()
{
    const Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    return manager ? manager->GetPreferredPlaystyle() : static_cast<PlayStyle>(MyClub()->_playingStyle);
}

ScoutsVerdict GetScoutReport(Player& player)
{
    const bool suitsUs = Prefers(player, UsersPlayStyle());
    const bool wontSell = GetClubResponseToApproach(&player, MyClub()) == Player::ClubApproachResponse::NotInterested;
    const Player::ClubApproachResponse response = player.GetApproachResponseForRole(MyClub());
    return {.quality = QualityOf(player),
            .promise = PromiseOf(player),
            .style = suitsUs ? "ScoutReportPlayStyleSame" : "ScoutReportPlayStyleDifferent",
            .status = wontSell ? "ClubWontSell" : StatusOf(player),
            .interest = InterestOf(player, response),
            .wontSell = wontSell,
            .response = response};
}

Staff* GetScoutForReport(const Player& player)
{
    if (!MyClub())
        return nullptr;
    Staff* abroad = MyClub()->GetStaffMember(StaffType::OverseasScout);
    return abroad && TransferMarket::IsOverseasPlayer(&player) ? abroad
                                                               : MyClub()->GetStaffMember(StaffType::HeadScout);
}

std::optional<Date> FreeReportsDue()
{
    constexpr int kNear = 30; // days
    const Date day = TransferMarket::GetSummerWindowStartDate().AddDays(-1);
    const int days = day - DateManager::gameDate;
    const bool isNear = days > 0 && days <= kNear && MyClub() && MyClub()->GetStaffMember(StaffType::HeadScout);
    return isNear ? std::optional(day) : std::nullopt;
}

Deed Scouting(Player& player)
{
    if (!MyClub() || player.IsRetired() || player.PlayerScouted())
        return {};
    if (IsBeingWritten(player, Report::ScoutReport))
        return {.term = "HurryReport", .directorPoints = StoreManager::GetExpediteScoutReportCost(&player)};
    Staff* scout = GetScoutForReport(player);
    if (!scout)
        return {"OrderScoutReport", "NoScoutEmployed"};
    return {.term = "OrderScoutReport",
            .coins = TransferMarket::GetScoutReportCost(&player, scout->GetStaffRole(false))};
}

void OnScoutPlayer(Player& player)
{
    const Deed deed = Scouting(player);
    if (!deed.IsPossible())
        return;
    if (IsBeingWritten(player, Report::ScoutReport))
    {
        deed.Paid(StoreManager::PurchaseExpediteScoutReport(&player));
        return;
    }
    Staff& scout = *GetScoutForReport(player);
    deed.Paid(OrderFrom(scout, player,
                        [&] { return StoreManager::PurchaseScoutReport(&player, scout.GetStaffRole(false)); }));
}

Deed PotentialReport(Player& player)
{
    if (MyClub() && IsBeingWritten(player, Report::PotentialReport))
        return {.term = "HurryReport", .directorPoints = StoreManager::GetExpeditePotentialReportCost(&player)};
    if (!MyClub() || player.IsRetired() || !IsPotentialOpen(player))
        return {};
    if (!MyClub()->_staffController->GetScoutForPlayer(player))
        return {"Get Potential Report", "NoScoutEmployed"};
    return {.term = "Get Potential Report", .directorPoints = QuoteForPotential(player).price};
}

void OnPotentialReport(Player& player)
{
    const Deed deed = PotentialReport(player);
    if (!deed.IsPossible())
        return;
    if (IsBeingWritten(player, Report::PotentialReport))
    {
        deed.Paid(StoreManager::PurchaseExpeditePotentialReport(&player));
        return;
    }
    const Quote quote = QuoteForPotential(player);
    Staff& scout = *MyClub()->_staffController->GetScoutForPlayer(player);
    deed.Paid(OrderFrom(scout, player, [&] {
        return StoreManager::PurchasePotentialReport(&player, quote.price, quote.days, scout.GetStaffRole(false));
    }));
}

Deed BothReports(Player& player)
{
    if (!Scouting(player).IsPossible() || IsBeingWritten(player, Report::ScoutReport) || !IsPotentialOpen(player))
        return {};
    return {.term = "OrderBothReports", .directorPoints = QuoteForBoth(player, *GetScoutForReport(player)).price};
}

void OnScoutPlayerAndPotential(Player& player)
{
    const Deed deed = BothReports(player);
    if (!deed.IsPossible())
        return;
    Staff& scout = *GetScoutForReport(player);
    const Quote quote = QuoteForBoth(player, scout);
    deed.Paid(OrderFrom(scout, player, [&] {
        return StoreManager::PurchaseScoutAndPotentialReport(&player, quote.price, quote.days,
                                                             scout.GetStaffRole(false));
    }));
}
}
