#include "calendar/day_part.h"
#include "calendar/diary/diary_manager.h"
#include "calendar/game_controller.h"
#include "career/job_manager.h"
#include "career/season_books.h"
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/accounts/tv_money.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::NextFrame;
using engine::Random;

namespace
{
using Achievement = AchievementManager::Achievement;

constexpr std::size_t kClubsEachFrame = 30;
constexpr int kCrowdedWorld = 25000; // players who haven't retired, above which more free agents give up
constexpr int kSmallSquad = 18;

void UnlockLongCareers()
{
    const int year = DateManager::gameDate.Year();
    if (year == DateManager::startYear + 10)
        AchievementManager::UnlockAchievement(Achievement::Play10Seasons);
    if (year == DateManager::startYear + 20)
        AchievementManager::UnlockAchievement(Achievement::Play20Seasons);
}

// The new season, in its nine stages.

void MakeFixtures()
{
    if (User().HasPartInSeason())
        MoraleManager::UpdateMoraleAfterSeasonFinish();
    SeasonBooks::Close();
    FixtureManager::GenerateFixtures(false); // clubs go up and down here
    CompetitionManager::Copa->Initialise();
    CompetitionManager::ChampsLeague->InitialiseQualifiers();
    CompetitionManager::EuroLeague->InitialiseQualifiers();
}

void StartSeasonsBooks(Club* usersClub)
{
    LoanAgreementManager::CheckOptionsToBuyUsingSeasonStats();
    ForEachClub([](Club& club) {
        club.ResetSeasonStats();
        club._financeController->CalculateBudgets(BudgetsFor::NewSeason);
    });
    if (usersClub)
        SendTVMoneyEmail(*usersClub);

    RUDUser& user = User();
    user.TeamMeddlingCostToDate = 0;
    user.U23OpponentClubID = -1;
    user.competitionHistoryManager.StartNewSeason();
    user.userMessageData.PrepareNewSeason();
    user.ClearMonthlyAwards();
    user.diary.InitialiseDiary();
    user.upgradesThisSeason = {};
    Utils::ResetAllAgentsConfidenceInYou();
}

template <class Person>
std::vector<Person*> FreeAgents(const std::vector<Person*>& people)
{
    std::vector<Person*> free;
    std::ranges::copy_if(people, std::back_inserter(free),
                         [](const Person* person) { return person->_clubID == Club::FREE_AGENT; });
    return free;
}

void RetireFreePlayers(const std::vector<Player*>& freePlayers)
{
    const auto active = std::ranges::count_if(DataManager::Instance()->Players,
                                              [](const Player* player) { return player->_clubID > 0; });
    for (Player* player : freePlayers)
        player->FreeAgentRetirementCheck(active > kCrowdedWorld);
}

void RetireFreeStaff(const std::vector<Staff*>& freeStaff)
{
    for (Staff* member : freeStaff)
        if (member->RetirementRoll())
            member->Retire();
}

void StartPlayersSeason()
{
    const std::vector<Player*> players = DataManager::Instance()->Players;
    for (Player* player : players)
        player->NewSeason();
    YouthManager::ReleaseAllYouth(2, true);
    TransferMarket::ClearTransferHistory();
}

void AskToKeepAssistantAsManager(Club& club)
{
    const RUDUser& user = User();
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    if (!IsFootballRole(user.userRole) && user.userMessageData.PromotedAssistantManagerToManager && manager &&
        manager->_staffID != Staff::kCaretaker)
        TickerTapeList::NewMessage(&club, TickerTapePanelType::MakeAssistantManagerPromotionPermanent, "Decline",
                                   "AGREE", 1);
}

void StartUsersSeason(Club& club)
{
    club._financeController->StartSeasonSponsorship();
    User().targets.SetupSeasonTargets();
    AskToKeepAssistantAsManager(club);

    UserMessageData& memory = User().userMessageData;
    if (memory.PointsDeductionPending)
    {
        if (club._currentLeague)
        {
            club._currentLeague->DeductPoints(club, League::kPointsForAdministration);
            TickerTapeList::NewMessage(&club, TickerTapePanelType::AdminPointsDeducted, "", "ButtonOkay");
        }
        memory.PointsDeductionPending = false;
    }
    if (memory.OverdraftDefaultStatus == 1 || memory.OverdraftDefaultStatus == 2)
        --memory.OverdraftDefaultStatus;
}

bool IsReadyForFirstTeam(const Player& scholar, int clubRating)
{
    return scholar.GetRoundedOverallRating() > clubRating - 6;
}

bool IsPromising(const Player& scholar, int clubRating)
{
    return scholar.GetPotential() > static_cast<float>(clubRating);
}
}

/// Closes the season's books for every club and takes the date to 7 June. Of the days between, only the date step runs.
engine::Routine GameController::EndOfSeason()
{
    RunPart([&] {
        UnlockLongCareers();
        CompetitionManager::UpdateClubRanks();
        StaffTransferMarket::ProcessOffers();
        StaffTransferMarket::ClearSearchRequests();
        User().campaignController.EndOfSeason(MyClub());
    });
    co_await NextFrame();

    const std::vector<Club*>& clubs = DataManager::Instance()->Clubs;
    for (std::size_t i = 0; i < clubs.size(); ++i)
    {
        RunPart([&] {
            clubs[i]->FinalWeeklyUpdate();
            clubs[i]->EndOfYearUpdate();
        });
        if (i % kClubsEachFrame == 0)
            co_await NextFrame();
    }
    do
        co_await AdvanceDate();
    while (DateManager::gameDate.Day() < 7);
}

engine::Routine GameController::PrepareNewSeason()
{
    co_await NextFrame();
    RunPart(MakeFixtures);
    ProcessingStageChanged.Raise(1);
    co_await NextFrame();
    RunPart([&] { StartSeasonsBooks(MyClub()); });
    co_await NextFrame();
    ProcessingStageChanged.Raise(2);
    co_await NextFrame();

    const std::vector<Player*> freePlayers = FreeAgents(DataManager::Instance()->Players);
    const std::vector<Staff*> freeStaff = FreeAgents(DataManager::Instance()->Staffs);
    ForEachClub([](Club& club) { club.StartOfSeasonUpdate(); });
    ProcessingStageChanged.Raise(3);
    RunPart([&] { RetireFreePlayers(freePlayers); });
    co_await NextFrame();
    RunPart([&] { RetireFreeStaff(freeStaff); });
    co_await NextFrame();
    RunPart([] { DataManager::Instance()->StaffAndPlayerRecycling(); });
    co_await NextFrame();
    RunPart([] { DataManager::Instance()->EnsureSquadSizesOnSeasonStart(false); });
    co_await NextFrame();
    ProcessingStageChanged.Raise(4);
    RunPart(StartPlayersSeason);
    co_await NextFrame();
    RunPart([&] {
        JobManager::GenerateVacancies();
        CheckForAgentJobOffers();
        if (MyClub())
            StartUsersSeason(*MyClub());
    });
    ProcessingStageChanged.Raise(5);
    co_await NextFrame();
}

void GameController::SeasonContractUpdates()
{
    ForEachClub([](Club& club) { club._squadController->ResolveRemainingContracts(); });
    if (MyClub() && DateManager::gameDate.Year() > DateManager::startYear)
        MyClub()->_squadController->SeeIfAnyPlayersWantToSignForLife();
    PreContractManager::TransferPlayersUsingPreContractAgreements();
    LoanAgreementManager::TransferPlayersUsingLoanOptionAgreements();
    ForEachClub([&](Club& club) {
        if (&club != MyClub())
            club._staffController->ForceHireManagerIfPositionVacant();
    });
}

/// The academy manager speaks up when the first team is short of players or a scholar is good enough for it, or may be
/// one day.
void GameController::CheckAcademyForFirstTeamPlayers()
{
    Staff* academyManager = MyClub() ? MyClub()->GetStaffMember(StaffType::AcademyManager) : nullptr;
    if (!academyManager)
        return;
    const int rating = MyClub()->GetClubRating();
    std::vector<const Player*> ready, promising;
    for (const auto& year : {YouthManager::GetFirstYearScholars(), YouthManager::GetSecondYearScholars()})
        for (const Player* scholar : year)
            if (IsReadyForFirstTeam(*scholar, rating))
                ready.push_back(scholar);
            else if (IsPromising(*scholar, rating))
                promising.push_back(scholar);
    const std::vector<const Player*>& named = ready.empty() ? promising : ready;
    std::vector<std::string> names;
    for (const Player* scholar : named)
        names.push_back(SpokenName(*scholar));
    if (MyClub()->_squadController->GetPlayerCount() < kSmallSquad || !named.empty())
        TickerTapeList::NewMessage(academyManager, TickerTapePanelType::YouthPlayersForFirstTeam, "ButtonOkay",
                                   "Youth Academy", 0, !ready.empty(), named.empty() ? -1 : named.front()->_pID, -1,
                                   engine::Terms::List(names));
}

/// Where a club that is kept in the leagues would drop out of them, those just above it lose points.
void GameController::PreventRelegationFromBottomLeague()
{
    if (!CompetitionManager::IsKeptInTheLeagues(MyClub()) || !MyClub()->CheckForRelegation())
        return;
    League& league = *MyClub()->_currentLeague;
    const std::vector<Club*> table = league.GetLeagueTable();
    const int rank = MyClub()->_leagueRank, points = MyClub()->_leagueInfo.points;
    const int lastSafePlace = league.GetTeamCount() - league.GetRelegationCount(true);
    for (int place = std::max(lastSafePlace, 1); place < rank; ++place)
        table[place - 1]->SetPoints(Random::Between(points - 5, points - 2));
    league.SetClubRanks();
    TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ClubsPointsDeducted, "", "ButtonOkay");
}
