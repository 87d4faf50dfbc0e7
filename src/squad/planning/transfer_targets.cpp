/*
 * Looks through the whole player table for men a club might sign, and reports them by letter.
 * There are two ways in: the scouting report when a window opens, and the agent's offers in
 * certain months. Both start from the positions that a fresh SquadAdvice names, and both end in
 * Shortlist, which puts the men on the shortlist and also yields the text of the letter. The
 * scouting report runs one TargetSearch for all positions, so each is judged against the same club
 * figures; the agent's round filters the table directly and draws lots. When nobody is found, no
 * letter goes out.
 */
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/development/play_styles.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <deque>

namespace
{
using Response = Player::ClubApproachResponse;

/// In the order of the team sheet.
std::vector<PlayingPosition> NeededPositions(Club& club)
{
    // GetTransferTargets gives the most urgent first; sorting by enum value gives that order up.
    std::vector<PlayingPosition> needs = SquadAdvice(club).GetTransferTargets();
    std::ranges::sort(needs);
    return needs;
}

/// Neither retired nor the club's own, at home, on loan or in the academy.
bool IsOutsider(const Player& player, const Club& club)
{
    // A free agent has a null _currentClub and so passes the second test. The loan test is needed
    // besides, because a man lent out may have another club as his current one.
    return player._clubID > 0 && player._currentClub != &club &&
           !club._squadController->IsLoanedOutFromThisClub(&player);
}

bool IsAllowedIn(Club& club, Player& player)
{
    return club.CanClubSignPlayer(player) == ForeignPlayerPolicy::NoRestriction;
}

/// What the head scout knows of a player. Asking for a value may change statuses, so it is asked once, beforehand.
struct Dossier
{
    // Only these first two are given in the braces; the rest are worked out from player by their
    // initialisers, in order of declaration, so player has to stay first.
    Player* player;
    // False for a player who is open to an approach without being plainly interested.
    bool isKeen;
    int rating = player->GetRoundedOverallRating();
    int age = player->GetAge();
    int value = player->GetGenericPlayerValuation();
    int contractDays = player->GetRemainingContractDays();
};

/// The head scout's summer: seven kinds of player who would suit the club, of which he names one after the other.
class TargetSearch
{
public:
    explicit TargetSearch(Club& club) : _club(club) {}

    std::vector<Player*> Find(PlayingPosition position, std::size_t count) const
    {
        // Fills one queue for each kind of player, then draws from the queues in turn until count
        // names are found or all are empty. It may return fewer than count.
        std::vector<Dossier> dossiers = DossiersFor(position);
        std::ranges::stable_sort(dossiers, std::greater(), &Dossier::rating);
        std::vector<Dossier> endingFirst = dossiers;
        // The copy is taken after the sort by rating and the sort is stable, so of two contracts
        // with equally many days left the better player comes first.
        std::ranges::stable_sort(endingFirst, {}, &Dossier::contractDays);

        // The order of the queues is the order of drawing. With count 4 and enough men in the
        // first four, no free agent is named; with 8 and enough in all seven, the eighth name is a
        // second marquee signing. One man may stand in several queues.
        std::deque<Player*> lists[] = {
            Select(dossiers, &TargetSearch::IsMarqueeSigning),  Select(dossiers, &TargetSearch::IsBestAffordable),
            Select(endingFirst, &TargetSearch::IsImprovement),  Select(endingFirst, &TargetSearch::IsGoodCharacter),
            Select(dossiers, &TargetSearch::IsGoodFreeAgent),   Select(dossiers, &TargetSearch::IsFreeTalent),
            Select(dossiers, &TargetSearch::IsUsefulFreeAgent),
        };
        std::vector<Player*> picks;
        while (picks.size() < count && !std::ranges::all_of(lists, &std::deque<Player*>::empty))
            for (const std::deque<Player*>& list : lists)
            {
                // The outer condition is tested only once a round, so the limit has to be checked
                // here too.
                if (list.empty() || picks.size() == count)
                    continue;
                picks.push_back(list.front());
                // This removes the pick from its own queue as well, which is what moves the
                // drawing on, and keeps him from being named twice. The value comes from picks
                // because erasing would invalidate a reference to the front of the queue.
                for (std::deque<Player*>& any : lists)
                    std::erase(any, picks.back());
            }
        return picks;
    }

private:
    std::vector<Dossier> DossiersFor(PlayingPosition position) const
    {
        std::vector<Dossier> dossiers;
        for (Player* player : DataManager::Instance()->Players)
        {
            if (player->_position != position || !IsOutsider(*player, _club) || !IsAllowedIn(_club, *player))
                continue;
            // Asked last, only of those who passed the other tests. Every answer but a refusal
            // gets a man in.
            if (const Response answer = player->GetApproachResponseForRole(&_club); answer != Response::NotInterested)
                dossiers.push_back({player, answer == Response::Interested});
        }
        return dossiers;
    }

    // Keeps the order of the dossiers, so the sorting in Find decides who is drawn first.
    std::deque<Player*> Select(const std::vector<Dossier>& dossiers,
                               bool (TargetSearch::*suits)(const Dossier&) const) const
    {
        std::deque<Player*> players;
        for (const Dossier& dossier : dossiers)
            if ((this->*suits)(dossier))
                players.push_back(dossier.player);
        return players;
    }

    // Both limits are strict. With a budget of 2,000,000, a top wage of 10,000 and 1.5 for both
    // factors, he must be worth less than 3,000,000 and earn less than 15,000. With no budget
    // left, not even a man valued at 0 passes.
    bool Costs(const Dossier& man, float timesBudget, float timesTopWage) const
    {
        return static_cast<float>(man.value) < timesBudget * _budget &&
               static_cast<float>(man.player->Wage()) < timesTopWage * _topWage;
    }
    // Without a manager every style will do.
    bool PlaysManagersStyle(const Player& player) const
    {
        return !_manager || Prefers(player, _manager->GetPreferredPlaystyle());
    }
    /// Below the second tier a club looks only in its own country.
    bool WouldFitIn(const Dossier& man, int leastCharacter, int oldest) const
    {
        const Player& player = *man.player;
        // For a man without a club, his nationality stands in for the country he plays in.
        const Country livesIn = player._currentClub ? player._currentClub->_countryID : player._countryID;
        return player._personality > leastCharacter && man.age <= oldest && !player._retiring &&
               PlaysManagersStyle(player) && (_tier <= 2 || livesIn == _club._countryID);
    }
    bool IsFreeCompatriot(const Dossier& man) const
    {
        const Player& player = *man.player;
        return man.isKeen && !player._currentClub && player._countryID == _club._countryID &&
               PlaysManagersStyle(player);
    }

    // Keenness, character and style don't count here. At a club rated 70 he may be rated up to 76;
    // there is no lower limit, but the best are drawn first.
    bool IsMarqueeSigning(const Dossier& man) const
    {
        return _health <= 2 && Costs(man, 2, 2) && man.rating <= _rating + 6 && man.age < 32;
    }
    bool IsBestAffordable(const Dossier& man) const
    {
        // A lower number means better finances: 3 is enough only in the top two tiers.
        const bool canSpend = _health <= 2 || (_health == 3 && _tier <= 2);
        return canSpend && _manager && man.isKeen && Costs(man, 1.5f, 1.5f) && WouldFitIn(man, 50, 31);
    }
    // For a club rated 70 this means 71 to 75. He needn't be keen, and financial health isn't
    // asked about, only the price and the wage.
    bool IsImprovement(const Dossier& man) const
    {
        return man.rating > _rating && man.rating <= _rating + 5 && Costs(man, 2, 1.5f) && WouldFitIn(man, 50, 32);
    }
    // Gives way a little on rating, 68 or more at a club rated 70, in return for a personality
    // above 60 and a keen player.
    bool IsGoodCharacter(const Dossier& man) const
    {
        return man.isKeen && man.rating > _rating - 3 && Costs(man, 1.5f, 1.5f) && WouldFitIn(man, 60, 32);
    }
    // The country test in WouldFitIn holds for any free compatriot, so what it adds is character,
    // age and retirement.
    bool IsGoodFreeAgent(const Dossier& man) const
    {
        return IsFreeCompatriot(man) && man.rating > _rating - 2 && WouldFitIn(man, 40, 32);
    }
    // Goes by potential, not by present rating: 69 is enough at a club rated 70.
    bool IsFreeTalent(const Dossier& man) const
    {
        return _tier > 1 && IsFreeCompatriot(man) && man.age < 21 &&
               man.player->GetPotential() >= static_cast<float>(_rating - 1);
    }
    // Leaves out WouldFitIn and with it any demand on character, so retirement has to be tested
    // here.
    bool IsUsefulFreeAgent(const Dossier& man) const
    {
        return _tier > 1 && IsFreeCompatriot(man) && man.rating > _rating - 4 && man.age <= 33 &&
               !man.player->_retiring;
    }

    // Has to be declared first, since the members below are initialised from it. They are read
    // once, when the search is made, and don't follow later changes at the club.
    Club& _club;
    const Staff* _manager = _club.GetStaffMember(StaffType::Manager);
    int _rating = _club.GetClubRating();
    int _tier = _club.GetTier(true);
    int _health = _club._financeController->_financialHealth;
    float _budget = static_cast<float>(_club._financeController->GetRemainingTransferBudget(true));
    float _topWage = static_cast<float>(_club._squadController->GetHighestWage());
};

bool IsWithoutClub(const Player& player) { return !player._currentClub; }

bool IsRunningDownContract(const Player& player)
{
    return player._currentClub && !player.IsOnLoan() &&
           (player.GetContractExpiryYear() == DateManager::gameDate.Year() || player.GetWontRenewContract());
}

bool IsUnhappyOnTheBench(const Player& player)
{
    // The half is rounded down: after 15 matches of the club it is 7, so a man with 6 qualifies
    // and one with 7 doesn't. Before the club's second match nobody does.
    return player._currentClub && player._morale < 50 &&
           player._seasonStats._matchesPlayed < player._currentClub->_seasonStats.played / 2;
}

/// Whom the user's agent offers at the end of a month.
struct AgentsRound
{
    int month;
    bool (*isAvailable)(const Player&);
    MailType mail;
    std::size_t most;
};
constexpr AgentsRound kAgentsRounds[] = {
    {4, IsRunningDownContract, MailType::AgentplayersExpiring, 8},
    {6, IsWithoutClub, MailType::AgentPlayerOffers, 8},
    {12, IsUnhappyOnTheBench, MailType::AgentplayersUnhappy, 6},
};

// Below the top tier nationality decides, wherever the man plays, unlike in TargetSearch.
bool CouldJoin(Player& player, Club& club)
{
    return player.GetRoundedOverallRating() > club.GetClubRating() - 4 &&
           (club.GetTier(true) == 1 || player._countryID == club._countryID) && IsOutsider(player, club) &&
           player.GetApproachResponseForRole(&club) == Response::Interested && IsAllowedIn(club, player);
}

/// Returns their ids, for the mail that recommends them.
std::string Shortlist(const std::vector<Player*>& players)
{
    for (Player* player : players)
        TransferMarket::AddShortlistedPlayer(player, StaffType::Manager);
    return SquadController::GetPlayersStringFromPlayerList(players);
}
}

/// The better the head scout, the more names he has for each position: four to eight.
void Club::TransferWindowOpenCheckManagersThoughts()
{
    const std::vector<PlayingPosition> needs = NeededPositions(*this);
    const Staff* scout = GetStaffMember(StaffType::HeadScout);
    // A user in a football role hears from the scout himself, any other from the manager. Without
    // a scout there is no report, whoever would send it.
    const Staff* sender = IsFootballRole(User().userRole) ? scout : GetStaffMember(StaffType::Manager);
    if (!scout || !sender)
        return;
    const TargetSearch search(*this);
    // At a club rated 70, a scout rated 70 gives 6 names, one rated 72 or more gives 8, and one
    // rated 68 or less gives 4.
    const int names = std::clamp(scout->GetRating() - GetClubRating() + 6, 4, 8);
    std::vector<Player*> targets;
    int positionBits = 0;
    for (const PlayingPosition position : needs)
    {
        std::ranges::copy(search.Find(position, static_cast<std::size_t>(names)), std::back_inserter(targets));
        // One bit for each needed position, set even when the search found nobody for it.
        positionBits |= 1 << static_cast<int>(position);
    }
    if (targets.empty())
        return;
    for (const Player* target : targets)
        TransferMarket::AddScoutReport(target->_pID, PlayerScoutReportType::ScoutReport, StaffType::HeadScout, 0);
    Letter{.kind = MailType::TransferTargets,
           .sender = sender->_name,
           .club = this,
           .values = {positionBits},
           .text = Shortlist(targets),
           .expiry = 60}
        .Send();
}

void Club::CheckAgentRecommendations(Date today)
{
    const int agent = User().GetAgent();
    // Only the month counts; in a month without a round nothing happens.
    const auto round = std::ranges::find(kAgentsRounds, today.Month(), &AgentsRound::month);
    if (agent == -1 || round == std::end(kAgentsRounds))
        return;
    const std::vector<PlayingPosition> needs = NeededPositions(*this);
    std::vector<Player*> clients;
    std::ranges::copy_if(DataManager::Instance()->Players, std::back_inserter(clients), [&](Player* player) {
        return std::ranges::count(needs, player->_position) > 0 && round->isAvailable(*player) &&
               CouldJoin(*player, *this);
    });
    if (clients.empty())
        return;
    // Shuffled before the cut, so that the names kept are a random choice and not the first in the
    // table.
    Utils::Shuffle(clients);
    // Without the minimum, a short list would be padded with null pointers.
    clients.resize(std::min(clients.size(), round->most));
    Letter{.kind = round->mail,
           .sender = Utils::GetAgentName(agent),
           .club = this,
           .values = {agent},
           .text = Shortlist(clients)}
        .Send();
}
