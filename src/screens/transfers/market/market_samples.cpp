#include "screens/transfers/market/market_samples.h"

#include "competitions/leagues/league.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/scouting/scout_briefing.h"
#include "transfers/transfer_market.h"
#include "ui/panels/samples.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
std::vector<Club*> SampleRivals()
{
    std::vector<Club*> rivals = Sample::OwnClub()._currentLeague->_teams;
    std::erase(rivals, &Sample::OwnClub());
    return rivals;
}

Player* PlayerOfRival(std::size_t n) { return SampleRivals().at(n)->_squadController->_allPlayers.at(n); }
}

void MarketSamples::FillShortlist()
{
    using enum StaffType;
    for (std::size_t n = 0; const StaffType finder : {Max, HeadScout, Manager, Max, HeadScout, HeadScout, Max})
    {
        Player* player = PlayerOfRival(n++);
        TransferMarket::AddShortlistedPlayer(player, finder);
        if (finder == HeadScout)
            TransferMarket::AddScoutReport(player->_pID, PlayerScoutReportType::ScoutReport, finder, 0);
    }
}

void MarketSamples::DoBusiness()
{
    Club *ours = &Sample::OwnClub(), *theirs = &Sample::OtherClub();
    const auto note = [](Player& player, Club* from, Club* to, int fee) {
        TransferMarket::AddToTransferHistory(&player, DateManager::gameDate, from, to, fee);
    };
    note(Sample::OwnPlayer(), theirs, ours, 4'250'000);
    note(Sample::OtherPlayer(), ours, theirs, 12'500'000);
    note(Sample::OwnPlayer(PlayingPosition::GK), nullptr, ours, 0);
    note(Sample::OwnPlayer(PlayingPosition::CM), theirs, ours, TransferHistory::Loan);
    User().preContractManager.AddPreContractAgreement(Sample::OtherPlayer(PlayingPosition::CB), theirs, *ours, 9'000, 3,
                                                      0);
    User().loanAgreementManager.AddLoanAgreement(
        {Sample::OwnPlayer(PlayingPosition::CM), theirs, *ours, -1, 9'000, 3, 1'750'000, LoanType::ObligationToBuy});
    ReceiveLoanOffers();
}

Staff& MarketSamples::Scout(StaffType role)
{
    Club& club = Sample::OwnClub();
    if (!club.GetStaffMember(role))
    {
        const auto& everybody = DataManager::Instance()->Staffs;
        const auto free = std::ranges::find_if(everybody, [](const Staff* staff) {
            return staff->_clubID == Club::FREE_AGENT && Staff::GetRoleType(staff->_position) == StaffType::HeadScout;
        });
        if (free == everybody.end())
            throw std::runtime_error("No scout is out of work");
        club._staffController->Hire(**free, 1'000, 0, 2, -1, role);
    }
    return *club.GetStaffMember(role);
}

void MarketSamples::SendScouts()
{
    using Search = UserPlayerSearchRequest;
    TransferMarket::AddScoutSearch(&Scout(StaffType::HeadScout),
                                   {._positions = {PlayingPosition::CF, PlayingPosition::LW, PlayingPosition::CAM},
                                    ._country = Country::Spain,
                                    .tier = 2,
                                    ._transferNotLoan = true,
                                    ._contractStatus = Search::Contract::Expiring,
                                    ._age = Search::Age::Prime,
                                    ._mentalityAttributes = Search::Character::HardWorker,
                                    ._maxPrice = 4'500'000,
                                    ._maxWage = 20'000,
                                    .playStyle = PlayStyle::Counter,
                                    ._searchDuration = 3,
                                    .playersFound = {}});
    TransferMarket::AddScoutSearch(
        &Scout(StaffType::OverseasScout),
        {._positions = {PlayingPosition::GK}, ._country = Country::Count, .tier = 3, .playersFound = {}});
    TransferMarket::AddScoutReport(PlayerOfRival(1)->_pID, PlayerScoutReportType::ScoutReport, StaffType::HeadScout, 1);
    TransferMarket::AddScoutReport(PlayerOfRival(2)->_pID, PlayerScoutReportType::PotentialReport, StaffType::HeadScout,
                                   6);
}

void MarketSamples::FillSquad()
{
    constexpr int kEnough = 23;
    SquadController& squad = *Sample::OwnClub()._squadController;
    for (Player* player : TransferMarket::GetAvailablePlayers(nullptr))
        if (!player->GetClub() && squad.GetPlayerCount() < kEnough)
            squad.Hire(player, Player::minPlayerWage, 0, 1, -1);
}

void MarketSamples::ReceiveLoanOffers()
{
    std::vector<Player*> squad = Sample::OwnClub()._squadController->_allPlayers;
    std::erase_if(squad, std::mem_fn(&Player::IsOnLoan));
    std::ranges::stable_sort(squad, {}, &Player::GetAge);
    for (std::size_t n = 0;
         const LoanType type : {LoanType::standard, LoanType::optionToBuy, LoanType::ObligationToBuy})
    {
        User().AddLoanOffer(squad.at(n), SampleRivals().at(n), June, 0, 0, 0, type, 0);
        ++n;
    }
}

void MarketSamples::LendPlayers()
{
    ReceiveLoanOffers();
    const std::vector<LoanOffer> offers = LoanDesk::OpenOffers();
    for (const LoanOffer& offer : offers)
    {
        Player* player = DataManager::Instance()->FindPlayer(offer.playerID);
        DataManager::Instance()
            ->FindClub(offer.clubID)
            ->_squadController->Loan(player, offer.baseWage, offer.loanType == LoanType::standard, offer.loanType,
                                     offer.expiryMonth, nullptr);
    }
    User().loanedPlayerData.front().matchStats = {{90, 1, 0, true, 8.1f}, {0, 0, 0, false, 0}, {64, 0, 1, false, 6.7f}};
}

void MarketSamples::FileSearches()
{
    const std::vector<Player*>& squad = Sample::OwnClub()._squadController->_allPlayers;
    for (std::size_t n = 0; Club * rival : SampleRivals())
    {
        const PlayingPosition position = squad.at(n++ % squad.size())->_position;
        const auto search = std::make_shared<PlayerSearchRequest>(rival, position, position, TransferPrio::FirstString,
                                                                  rival->GetClubRating() - 8, 99, 3'500'000);
        rival->_squadController->SetActiveSearch(search);
        TransferMarket::AddSearchRequest(search);
    }
}
