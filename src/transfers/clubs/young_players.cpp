#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"
#include "world/youth_pool.h"

namespace
{
/// Countries whose clubs watch each other's academies share a number.
constexpr std::pair<Country, int> kAcademyCircles[] = {
    {Country::Argentina, 1},   {Country::Brazil, 1},  {Country::Mexico, 1},   {Country::US, 1},
    {Country::Russia, 2},      {Country::Turkey, 2},  {Country::Serbia, 2},   {Country::Belgium, 3},
    {Country::Netherlands, 3}, {Country::England, 4}, {Country::Scotland, 4}, {Country::Portugal, 5},
    {Country::Spain, 5},
};

bool WatchesAcademiesIn(Country watcher, Country there)
{
    const auto circleOf = [](Country country) {
        const auto row = std::ranges::find(kAcademyCircles, country, &std::pair<Country, int>::first);
        return row == std::end(kAcademyCircles) ? 0 : row->second;
    };
    return watcher == there || (circleOf(there) != 0 && circleOf(watcher) == circleOf(there));
}

/// A real talent draws only clubs with a good academy, no lower than the user's, whom he would one day improve.
std::vector<Club*> SuitorsFor(const Player& scholar, const Club& home)
{
    const float potential = scholar.GetPotential();
    std::vector<Club*> suitors = DataManager::Instance()->Clubs;
    std::erase_if(suitors, [&](Club* club) {
        if (club == &home || !WatchesAcademiesIn(club->_countryID, home._countryID))
            return true;
        if (potential <= 70)
            return false;
        const int tier = club->GetTier(true);
        return club->_youthLevel <= 2 || tier < 1 || tier > std::min(4, home.GetTier(true)) ||
               club->GetClubRating() >= (potential > 86 ? potential : potential - 4);
    });
    return suitors;
}

bool HasRoomForYoungsters(const Club& club)
{
    constexpr std::size_t kEnoughProspects = 8;
    return &club != MyClub() && club.GetStaffMember(StaffType::U23Manager) &&
           club._squadController->GetProspectPlayers().size() < kEnoughProspects &&
           club._financeController->GetRemainingWageBudget(true) > 0;
}
}

/// One scholar at most, and the likelier the more he promises: never at 60, always at 100.
void TransferMarket::CheckForAndProcessAcademyPlayerApproaches()
{
    if (!MyClub())
        return;
    std::vector<std::pair<Player*, Club*>> watched;
    for (Player* scholar : YouthManager::GetAllScholars())
        if (const std::vector<Club*> suitors = SuitorsFor(*scholar, *MyClub()); !suitors.empty())
            watched.emplace_back(scholar, engine::Random::AnyOf(suitors));
    if (watched.empty())
        return;
    const auto [scholar, suitor] = engine::Random::AnyOf(watched);
    if ((scholar->GetPotential() - 60) * 5 > engine::Random::Below(0, 200))
        MakeApproachForAcademyPlayer(scholar, suitor);
}

void TransferMarket::MakeApproachForAcademyPlayer(Player* player, Club* interestedClub)
{
    const Staff* manager = interestedClub->GetStaffMember(StaffType::Manager);
    if (const Staff* sender = manager ? manager : interestedClub->GetAssistantManager())
        Letter{.kind = MailType::AcadPlayerApproach,
               .sender = sender->_name,
               .player = player,
               .club = interestedClub,
               .values = {Utils::RoundFigure(player->GetMinFeeThatTheClubWillAccept(true))},
               .urgency = Urgency::MustBeAnswered,
               .delay = engine::Random::Between(0, 5)}
            .Send();
}

/// A top-division club takes from any lower division, and from its own when its academy is the better one.
bool TransferMarket::DoEPRRulesApply(const Club* academyPlayersClub, const Club* biddingClub)
{
    return academyPlayersClub && biddingClub && biddingClub->GetTier(true) == 1 &&
           (academyPlayersClub->GetTier(true) != 1 || academyPlayersClub->_youthLevel < biddingClub->_youthLevel);
}

/// Clubs with an under-23 side take turns until their wages or their squads are full. The user signs his own.
void TransferMarket::DistributeFreeYouth()
{
    constexpr int kOldest = 22, kFullSquad = 37;
    const std::vector<Player*> youngsters = PlayersWho([](const Player& player) {
        return player._clubID == kYouthPoolID && player.GetAge() <= kOldest && !player.IsOnLoan() &&
               !openPlayerBids.Contains(player._pID);
    });
    if (youngsters.empty())
        return;
    std::vector<Club*> clubs = DataManager::Instance()->Clubs;
    std::erase_if(clubs, [](const Club* club) { return !HasRoomForYoungsters(*club); });
    Utils::Shuffle(clubs);

    auto turn = clubs.begin();
    for (Player* youngster : youngsters)
    {
        if (clubs.empty())
            return;
        if (turn == clubs.end())
            turn = clubs.begin();
        Club& club = **turn;
        club._squadController->Hire(youngster, youngster->GetWageEstimateForClub(&club, false), 0, -1, -1);
        const bool isFull = club._financeController->GetRemainingWageBudget(true) < 0 ||
                            club._squadController->GetPlayerCount() >= kFullSquad;
        turn = isFull ? clubs.erase(turn) : turn + 1;
    }
}
