// What a club's page says about it, card by card.

#include "screens/career/club_overview_panel.h"

#include "competitions/overview/standings.h"
#include "engine/text/terms.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "finance/ground/building_ratings.h"
#include "finance/season_projection.h"
#include "match/formation_manager.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar.h"
#include "screens/career/job_views.h"
#include "show/players.h"
#include "squad/overview/squad_summary.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using MoneyViews::Grouped;
using MoneyViews::MoneyFact;

namespace
{
void ShowIdentity(View screen, Club& club)
{
    screen["page"]["title"].Text(club._clubName);
    screen["stage"].Tone(Utils::HexToColor(club._color1));
    screen["clubBadge"].As<ClubBadge>().SetBadge(&club);
    screen["standing"].Text(JobViews::GetStanding(club));
    screen["flag"].As<Flag>().SetCountry(club._countryID);
    screen["country"].Text(Utils::GetCountryString(club._countryID));
    screen["homeKit"].As<KitColorer>().SetHomeKit(&club);
    screen["awayKit"].As<KitColorer>().SetAwayKit(&club);
}

void ShowHistory(View screen, const ClubHistoryStats& history)
{
    struct Record
    {
        const char* term;
        std::string holder, figure;
    };
    std::vector<Record> records;
    if (history._topScorerInASeasonGoals > 0)
        records.push_back(
            {"ClubTopScorer", history._topScorerInASeasonName, Grouped(history._topScorerInASeasonGoals)});
    if (history._recordTransferInFee > 0)
        records.push_back({"ClubRecordSigning", history._recordTransferInName,
                           Utils::GetFormattedCurrency(history._recordTransferInFee)});
    if (history._recordTransferOutFee > 0)
        records.push_back({"ClubRecordSale", history._recordTransferOutName,
                           Utils::GetFormattedCurrency(history._recordTransferOutFee)});
    if (const Club* visitor = DataManager::Instance()->FindClub(history._highestAttendanceOpponent);
        visitor && history._highestAttendance > 0)
        records.push_back({"ClubRecordCrowd",
                           Utils::StringFormat(engine::Terms::Get("ClubAgainst"), visitor->_clubName),
                           Grouped(history._highestAttendance)});

    screen["honours"].Facts({{"ClubLeaguesWon", int{history._leaguesWon}}, {"ClubCupsWon", int{history._cupsWon}}});
    screen["records"].Rows(records, [](View row, const Record& record) {
        row.Term(record.term)["caption"].Text(record.holder);
        row["figure"].Text(record.figure);
    });
}

void ShowSquadFigures(View screen, Club& club)
{
    constexpr int kLastMonthsOfContract = 11;
    const std::vector<Player*>& players = club._squadController->_allPlayers;
    const FinanceController& accounts = *club._financeController;
    const auto expiring = std::ranges::count_if(
        players, [](const Player* player) { return player->GetRemainingContractMonths() <= kLastMonthsOfContract; });
    screen["squadFigures"].Facts({{"ClubPlayers", std::ssize(players)},
                                  {"ClubUnder23s", std::ssize(club._squadController->GetU23Squad())},
                                  {"ClubExpiring", expiring},
                                  MoneyFact("ClubPlayersWages", accounts.GetTotalPlayerWageBill(true)),
                                  MoneyFact("ClubAverageWage", SquadSummary(club, SquadList::All).averageWage)});

    const View row = screen["topEarner"].Show(!players.empty());
    if (players.empty())
        return;
    Player* best = std::ranges::max(players, {}, &Player::Wage);
    row.Text(best->_playerName)["wage"].Money(best->Wage());
    row["face"].As<Avatar>().SetFromPlayer(best);
    row.OnClick([best] { Show::PlayerProfile(best); });
}

void ShowFacilities(View screen, const Club& club)
{
    struct Facility
    {
        const char* term;
        int level, most;
        std::string verdict = {};
    };
    const auto show = [](View row, const Facility& facility) {
        row["name"].Term(facility.term);
        row["word"].Text(facility.verdict);
        row["level"].Term("ClubLevelOf", facility.level, facility.most);
        row["bar"].Value(facility.level, facility.most);
    };
    const int most = Club::GetMaxFacilityTier();
    screen["ground"].Text(club.GetGroundName());
    screen["capacity"].Text(Grouped(club.GetCapacity(true)));
    screen["fans"].Text(Grouped(club._fanbase));
    screen["fansFace"].As<Avatar>().SetFromFans(&club);
    screen["stadium"].Rows(
        std::vector<Facility>{{"ClubStadium", club.GetStadiumTier(), Club::GetMaxStadiumTier()},
                              {"ClubFacilities", club._facilitiesLevel, Club::GetMaxClubFacilitiesLevel(),
                               GetStadiumFacilitiesRatingString(club)}},
        show);
    screen["campus"].Rows(
        std::vector<Facility>{{"ClubTrainingGround", club._trainingLevel, most, GetTrainingGroundRatingString(club)},
                              {"ClubAcademy", club._youthLevel, most, GetAcademyRatingString(club)},
                              {"ClubMedical", club._medicalLevel, most, GetMedicalFacilitiesRatingString()},
                              {"ClubFitness", club._fitnessLevel, most, GetFitnessFacilitiesRatingString()},
                              {"ClubScouting", club._scoutingLevel, most}},
        show);
}

void ShowFinances(View screen, const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const int wages = WeeklyWagesAt(club), budget = WeeklyWageBudgetAt(club);
    MoneyViews::ShowHealth(screen["health"], club);
    std::vector facts = {MoneyFact("JobsBankBalance", accounts._balance),
                         MoneyFact("ClubAnnualNet", accounts.GetAnnualNet())};
    if (&club == MyClub()) // a club may be rated sound and still lose money
        facts.push_back(MoneyViews::ProfitFact("AccountsProjectedProfit", SeasonProjection::Of(club).Profit()));
    const bool mayBuy = User().userRole == UserRole::Chairman && &club != MyClub(); // or work for its owner
    if (mayBuy)
        facts.push_back(MoneyFact("ClubFundsOfOwner", FundsAvailableAt(club)));
    facts.push_back(MoneyFact("JobsFundsAvailable", mayBuy ? FundsOfPostAt(club) : FundsAvailableAt(club)));
    facts.push_back(MoneyFact("JobsAnnualBudget", Money::Sum(accounts.GetTotalWageBudget(), accounts._transferBudget)));
    screen["money"].Facts(facts);
    screen["wages"].Facts({MoneyFact("JobsWageBill", wages), MoneyFact("BudgetsWeeklyBudget", budget)});
    screen["wageShare"].Value(wages, std::max(budget, 1)).Style(wages > budget ? "bad" : "good");
}
}

void ClubOverviewPanel::UpdateClubInfo()
{
    using enum StaffType;
    const View screen = *this;
    ShowIdentity(screen, *club);
    JobViews::ShowStrength(screen["strength"], *club);
    JobViews::ShowBoard(screen["board"], *club);
    ShowHistory(screen, club->_clubHistoryStats);
    ShowSquadFigures(screen, *club);
    UpdateClubFormation();
    JobViews::ShowStaff(screen["people"], *club, JobProspects::At(*club, _isShownAsJob),
                        {Manager, AssistantManager1, AssistantManager2, HeadCoach, AcademyManager, U23Manager});
    ShowFacilities(screen, *club);
    ShowFinances(screen, *club);
}

static void ShowMatchFigures(View figures, const Club& club)
{
    if (!figures.Show(club._leagueInfo.played > 0).IsShown())
        return;
    const Standings::ClubFigures season(club);
    const auto average = [](float value) { return engine::FormatValue(value).ToText("0.00"); };
    figures.Facts({{"ClubGoalsAMatch", average(season.goals)}, {"ClubExpectedAgainst", average(season.xGAgainst)}});
}

void ClubOverviewPanel::UpdateClubFormation()
{
    constexpr int kEleven = 11;
    constexpr Color kKeeperGrey{0.5f, 0.5f, 0.5f, 1};
    const View screen = *this;
    ShowMatchFigures(screen["matchFigures"], *club);
    const Staff* manager = club->GetStaffMember(StaffType::Manager);
    screen["formation"].Text(manager ? Utils::GetFormationString(manager->_preferredFormation) : "");
    screen["pitch"].Repeat(manager ? kEleven : 0, [&](View marker, int place) {
        const FormationManager::Vector spot = FormationManager::GetScreenPosFromPitchCoord(
            FormationManager::GetPositionOrigin(manager->_preferredFormation, place));
        marker.At(0.5f + spot.x, 0.5f - spot.y);
        KitColorer& shirt = marker.As<KitColorer>();
        place == 0 ? shirt.SetKit(1, kKeeperGrey, kKeeperGrey) : shirt.SetHomeKit(club);
    });
}
