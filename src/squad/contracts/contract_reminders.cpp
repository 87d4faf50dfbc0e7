#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "transfers/profile/player_contracts.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/player/renewal_mood.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <ranges>

using engine::Random;

// What the user hears about his players' contracts. All of it concerns his own club.

namespace
{
constexpr int daysBetweenContractMessages = 4;
constexpr int kDaysToSettleIn = 60;

void MailFromAgent(MailType mail, Urgency urgency, Player* player, Club* club = nullptr, int value1 = 0, int value2 = 0)
{
    Letter{.kind = mail,
           .sender = Utils::GetAgentName(player, false),
           .player = player,
           .club = club,
           .values = {value1, value2},
           .urgency = urgency}
        .Send();
}

void MailFromClub(MailType mail, const std::string& players)
{
    if (!players.empty())
        Letter{.kind = mail, .text = players}.Send();
}

void RefuseNewContract(Player& player, MailType reason)
{
    MailFromAgent(reason, Urgency::None, &player);
    player.SetWontRenewContract();
}

/// A month before his deadline a player makes up his mind: who isn't used goes.
void MakeUpMind(Player& player)
{
    constexpr float kTooLittleFootball = 0.4f;
    const bool hasPatience = player.GetAge() <= 21 &&
                             (player._position != PlayingPosition::GK || player._squadStatus == SquadStatus::Prospects);
    if (!player.IsPlayerAttractedToNewContract())
        RefuseNewContract(player, MailType::PlayerDoesntWantDeal);
    else if (ShareOfMatches(player) < kTooLittleFootball && !hasPatience)
        RefuseNewContract(player, MailType::PlayerNoDealGameTime);
}

void WarnAbout(Player& player, const Staff& adviser, float neededRating)
{
    const int deadline = player.GetDaysToContractDeadline(), remaining = player.GetRemainingContractDays();
    if (deadline >= 1 && remaining == deadline - 1 && player.IsPlayerAttractedToNewContract())
    {
        MailFromAgent(MailType::PlayerUnhappyNoDeal, Urgency::None, &player);
        MoraleManager::UpdatePlayerMoraleAfterRefusedTransferOrContract(&player);
        player.SetWontRenewContract();
    }
    else if (deadline >= 1 ? remaining == deadline + 30 : remaining == 14)
        MakeUpMind(player);
    else if (remaining == deadline + 35 && !IsFootballRole(User().userRole) && !player.GetWontRenewContract() &&
             player._squadStatus != SquadStatus::Surplus && player.GetRoundedOverallRating() >= neededRating - 1)
        Letter{.kind = MailType::ManagerNewPlayerDealRequest,
               .sender = adviser._name,
               .player = &player,
               .urgency = Urgency::None}
            .Send();
}

/// One player's agent writes about him; several players with one agent share a letter.
void AskForDeals(const std::vector<Player*>& players)
{
    if (players.size() == 1)
    {
        MailFromAgent(MailType::PlayerWantsDeal, Urgency::None, players.front());
        return;
    }
    for (int agent = 0; agent < static_cast<int>(PlayStyle::max) - 1; ++agent)
    {
        std::vector<Player*> clients;
        std::ranges::copy_if(players, std::back_inserter(clients),
                             [agent](Player* player) { return Utils::GetAgent(player) == agent; });
        const auto style = static_cast<PlayStyle>(agent + 1);
        if (!clients.empty())
            Letter{.kind = MailType::MultiplePlayersWantsDealFromAgent,
                   .sender = Utils::GetAgentName(style, false),
                   .values = {agent + 1},
                   .text = SquadController::GetPlayersStringFromPlayerList(clients)}
                .Send();
    }
}

/// A young regular on a small wage.
bool HasOutgrownWage(const Player& player, int averageWage)
{
    constexpr int kRegular = 17, kYoung = 23, kMonths = 24;
    const bool isInTeam =
        player._squadStatus == SquadStatus::FirstString || player._squadStatus == SquadStatus::Reserves;
    return !player.IsOnLoan() && !player.GetWontRenewContract() && isInTeam &&
           player._seasonStats._matchesPlayed >= kRegular && player.GetAge() <= kYoung && player.Wage() < averageWage &&
           player.GetRemainingContractMonths() >= kMonths;
}
}

std::string SquadController::GetPlayersStringFromPlayerList(const std::vector<Player*>& playerList)
{
    std::string ids;
    for (const Player* player : playerList)
        ids += (ids.empty() ? "" : ",") + std::to_string(player ? player->_pID : -1);
    return ids;
}

std::vector<Player*> SquadController::GetPlayersUnderContract() const
{
    std::vector<Player*> players = _allPlayers;
    std::erase_if(players, std::mem_fn(&Player::IsOnLoan));
    players.insert(players.end(), _loanedOut.begin(), _loanedOut.end());
    return players;
}

void SquadController::CheckForAndWarnAboutEndingContracts()
{
    const Staff* manager = _club->GetStaffMember(StaffType::Manager);
    const Staff* adviser = IsFootballRole(User().userRole) ? _club->GetAssistantManager() : manager;
    if (!manager || !adviser)
        return;
    const float neededRating = static_cast<float>(manager->GetRating() + GetClubRating()) * 0.5f;
    std::vector<Player*> players = GetPlayersUnderContract();
    std::erase_if(players, [](Player* player) { return !PlayerContracts::Renewal(*player).IsPossible(); });
    for (Player* player : players)
        WarnAbout(*player, *adviser, neededRating);
    if (DateManager::dayIndex % daysBetweenContractMessages != 0)
        return;
    std::erase_if(players,
                  [this](const Player* player) { return !CheckForAndWarnAboutEndingContractsDelayed(player); });
    if (!players.empty())
        AskForDeals(players);
}

/// Whether he asks for a new contract now: he feels needed, is still learning, or guards the goal. Who has until the
/// end asks in the middle of June: in its first days the offices close, and the new season changes minds.
bool SquadController::CheckForAndWarnAboutEndingContractsDelayed(const Player* player) const
{
    const int deadline = player->GetDaysToContractDeadline(), remaining = player->GetRemainingContractDays();
    const bool isTime =
        deadline <= 3 ? remaining >= 11 && remaining <= 14 : remaining > deadline + 26 && remaining <= deadline + 30;
    if (!isTime || !player->IsPlayerAttractedToNewContract() || PlayerContracts::NoLongerWaits(*player))
        return false;
    const PlayerSeasonStats& season = player->_seasonStats;
    return season._matchesPlayed > 7 || season._matchesAvailableForSelection < 25 ||
           player->GetRoundedOverallRatingWithPotential() < _club->GetClubRating() - 4 || player->GetAge() < 21 ||
           player->_position == PlayingPosition::GK;
}

void SquadController::MidSeasonContractReminder()
{
    std::vector<Player*> ending = GetPlayersUnderContract();
    std::erase_if(ending, [](const Player* player) {
        return player->GetContractExpiryYear() > DateManager::gameDate.Year() + 1;
    });
    MailFromClub(MailType::ContractsExpiringEndSeason, GetPlayersStringFromPlayerList(ending));
}

void SquadController::FinalPlayerContractsExpiringReminder()
{
    std::vector<std::string> names;
    for (const Player* player : GetPlayersUnderContract() | std::views::reverse)
        if (player->GetContractExpiryYear() <= DateManager::gameDate.Year())
            names.push_back(player->_playerName);
    MailFromClub(MailType::BoardContractsExpiring, engine::Terms::Row(names));
}

/// Young regulars who earn less than the others ask for more: those born in odd months in March, the others in April.
void SquadController::CheckOnYouthContracts(int month)
{
    constexpr float kRises[] = {1.1f, 1.2f, 1.3f};
    const int averageWage = GetAverageWage();
    for (Player* player : _allPlayers)
    {
        const bool isHisMonth = (player->_dob.Month() + month) % 2 == 0;
        if (!isHisMonth || !HasOutgrownWage(*player, averageWage))
            continue;
        int agentDemands = 0, ownDemand = 0;
        player->GetNewMinimumAndAgentDemands(_club, agentDemands, ownDemand);
        const int worth = Utils::RoundFigure(player->GetWageEstimateForClub(_club, false));
        const float rise = kRises[Random::Below(0, static_cast<int>(std::size(kRises)))];
        const int demand =
            std::max(Utils::RoundFigure(rise * std::min(worth, ownDemand)), Utils::RoundFigure(1.2f * player->Wage()));
        if (player->Wage() >= demand)
            continue;
        TickerTapeList::NewMessage(player, TickerTapePanelType::PlayerWantHigherWage, "", "ButtonOkay");
        MailFromAgent(MailType::PlayerWantsImprovedContract, Urgency::MustBeAnswered, player, _club, demand, 1);
    }
}

/// In July those who earn far less than the club would pay for them today ask for a better contract.
void SquadController::CheckPlayerWages()
{
    const int clubRating = _club->GetClubRating();
    for (Player* player : _allPlayers)
    {
        const int age = player->GetAge();
        if (player->IsOnLoan() || player->GetWontRenewContract() || player->GetRemainingContractMonths() <= 12 ||
            player->GetTimeInJob() <= kDaysToSettleIn || age < 20 || age > 32 ||
            player->GetRoundedOverallRating() <= clubRating - 4)
            continue;
        const int worth = player->GetWageEstimateForClub(_club, false);
        if (player->Wage() * 1.4f < worth)
            MailFromAgent(MailType::PlayerWantsImprovedDeal, Urgency::MustBeAnswered, player, _club,
                          Utils::RoundFigure(worth));
    }
}

void SquadController::SeeIfAnyPlayersWantToSignForLife()
{
    const int clubRating = _club->GetClubRating();
    for (Player* player : GetPlayersUnderContract())
    {
        const int age = player->GetAge(), months = player->GetRemainingContractMonths();
        if (age >= 27 && age <= 30 && player->GetRoundedOverallRating() > clubRating && player->GetTimeInJob() > 90 &&
            months >= 2 && months <= 24 && !player->GetWontRenewContract() && Random::Below(0, 100) > 50)
            MailFromAgent(MailType::PlayerWantsToEndCareerWithClub, Urgency::MustBeRead, player);
    }
}
