#include "messages/club/club_talk.h"

#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "squad/development/play_styles.h"
#include "squad/morale/morale_manager.h"
#include "world/util/utils.h"

using namespace club_talk;

namespace
{
enum class Suspects { Anybody, FirstTeam, Fringe, Dissenters };

struct Incident
{
    Kind kind;
    Suspects suspects;
    int moraleLoss;
};

// The fringe players' nights out also cost them fitness.
constexpr Incident kIncidents[] = {
    {PlayerBehaviour1, Suspects::Anybody, -10},    {PlayerBehaviour2, Suspects::Anybody, -20},
    {PlayerBehaviour3, Suspects::FirstTeam, -20},  {PlayerBehaviour4, Suspects::Fringe, -15},
    {PlayerBehaviour5, Suspects::FirstTeam, -10},  {PlayerBehaviour6, Suspects::Fringe, -15},
    {PlayerBehaviour7, Suspects::Dissenters, -15},
};

Players Gather(const Club& club, Suspects suspects)
{
    const SquadController& squad = *club._squadController;
    if (suspects == Suspects::Anybody)
        return squad.GetPlayers();
    if (suspects == Suspects::Fringe)
        return squad.GetSurplusAndReservePlayers();
    return Those(squad.GetFirstStringPlayers(), [&](const Player* player) {
        return suspects == Suspects::FirstTeam ||
               (HasHiredManager() && !Prefers(*player, ManagerOf(club).GetPreferredPlaystyle()));
    });
}
}

/// The better the squad behaves, the likelier a quiet month.
void club_talk::CheckDiscipline(Club& club)
{
    const auto drawn = static_cast<std::size_t>(Random::Below(0, club.GetBadBehaviourMod()));
    if (drawn >= std::size(kIncidents))
        return;
    const Incident& incident = kIncidents[drawn];
    Player* culprit = Club::GetRandomPoorlyBehavedPlayer(Gather(club, incident.suspects));
    if (!culprit)
        return;
    Staff* speaker = ManagerOr(incident.kind == PlayerBehaviour5 ? club.GetStaffMember(StaffType::HeadCoach)
                                                                 : club.GetAssistantManager());
    if (incident.suspects == Suspects::Dissenters)
        Say(speaker, incident.kind, culprit->_pID, incident.moraleLoss);
    else
        Offer(speaker, incident.kind, "LetHimOff", "FinePlayer", culprit->_pID, incident.moraleLoss);
    if (incident.suspects == Suspects::Fringe && IsFit(culprit))
        culprit->DropFitnessAfterBadBehaviour();
}

/// Bad luck finds a club that has done very well out of transfers. No mishap comes again until all have been had.
void club_talk::CheckFinesAndIncidents(Club& club)
{
    FinanceController& accounts = *club._financeController;
    if ((!IsIn(September) && !IsIn(February)) || accounts.GetTransferProfitLoss() <= 2LL * accounts.GetThreshold())
        return;
    int& had = Memory().FineClubMessagesTriggered;
    std::vector<int> fresh;
    for (int mishap = 0; mishap < static_cast<int>(Club::FineClubMessages::Max); ++mishap)
        if (!(had >> mishap & 1))
            fresh.push_back(mishap);
    if (fresh.size() <= 1)
        had = 0;
    if (fresh.empty())
        return;
    const int mishap = Random::AnyOf(fresh);
    had |= 1 << mishap;

    const int cost = Utils::RoundFigure(static_cast<float>(accounts.GetThreshold()) * Random::Real(0.01f, 0.05f));
    const bool isFine = mishap < static_cast<int>(Club::FineClubMessages::IncAcademy);
    Letter{.kind = isFine ? MailType::FineMsg : MailType::IncidentMsg, .values = {mishap, cost}}.Send();
    accounts.AccrueOperatingCosts(cost);
}

int Club::GetBadBehaviourMod() const
{
    int behaviour = 0;
    for (const Player* player : _squadController->GetPlayers())
        behaviour += player->_behaviour;
    return behaviour / (2 * std::max(_squadController->GetPlayerCount(), 1));
}

/// Each is as likely as the cube of his place, counted from the best behaved.
Player* Club::GetRandomPoorlyBehavedPlayer(std::vector<Player*> players)
{
    std::ranges::stable_sort(players, {},
                             [](const Player* player) { return std::pair(player->_behaviour, -player->_aggression); });
    int place = static_cast<int>(players.size());
    const int sumOfPlaces = place * (place + 1) / 2;
    int drawn = Random::Below(0, sumOfPlaces * sumOfPlaces);
    for (Player* player : players)
    {
        if ((drawn -= place * place * place) < 0)
            return player;
        --place;
    }
    return nullptr;
}

/// Two weeks' wages.
void Club::FinePlayerForBadDiscipline(Player& player)
{
    if (!HasHiredManager())
        return;
    Say(&ManagerOf(*this), ManagerRedCard, player._pID);
    MoraleManager::AdjustStaffMoraleByPercentage(this, StaffType::Manager, -5);
    MoraleManager::AdjustPlayersMorale(&player, -5);
    _financeController->ReceiveFunds(Money::Sum(player.Wage(), player.Wage()));
}
