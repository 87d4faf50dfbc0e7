#include "competitions/competition_manager.h"
#include "competitions/national_teams/national_players.h"
#include "engine/text/terms.h"
#include "messages/letter.h"
#include "squad/neighbouring_position.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <fmt/ranges.h>

using enum PlayingPosition;
using enum PlayerRole;

namespace
{
using InternationalType = CompetitionManager::InternationalType;
using Players = std::vector<Player*>;

constexpr int kOldest = 34;
constexpr int kFittestNeeded = 60;        // in an ordinary break; to a tournament they take tired men as well
constexpr int kLongestInjury = 13;        // days until he can play again
constexpr int kWeakestYouth = 55;         // of a youth squad
constexpr int kWeakestOfMinorNation = 68; // nations without a league of their own send only men of some standing

/// So many players of a position go to an ordinary break, and so many to a tournament.
struct Places
{
    PlayerRole role;
    PlayingPosition position, orPosition;
    int ordinaryBreak, tournament;
};
constexpr Places kSquad[] = {
    {GoalKeeper, GK, Count, 3, 3},  {Defender, LB, LWB, 2, 2},      {Defender, RB, RWB, 2, 2},
    {Defender, CB, Count, 4, 4},    {Midfielder, CDM, Count, 3, 1}, {Midfielder, CM, Count, 3, 2},
    {Midfielder, CAM, Count, 2, 2}, {Midfielder, LM, Count, 1, 1},  {Midfielder, RM, Count, 1, 1},
    {Forward, LW, Count, 2, 2},     {Forward, RW, Count, 2, 2},     {Forward, CF, Count, 2, 2},
};

bool IsYouth(const Player* player) { return player->_squadStatus == SquadStatus::Prospects; }

bool CanBeCalledUp(const Player* player, bool seniorSquad)
{
    if (player->_clubID < 1 || (player->IsInjured() && player->GetEstimatedDaysLeftUntilRecovery() > kLongestInjury))
        return false;
    return seniorSquad ? !IsYouth(player) : IsYouth(player) && player->GetRoundedOverallRating() >= kWeakestYouth;
}

int RatingToBeat(bool majorNation) { return majorNation ? 0 : kWeakestOfMinorNation - 1; }

std::string NamesOf(const Players& players)
{
    std::vector<std::string> names;
    for (const Player* player : players)
        names.push_back(player->_playerName);
    return engine::Terms::Row(names);
}

/// The user's club hears who of its players is called up.
void SendCallUps(MailType type, const Players& players)
{
    if (!players.empty())
        Letter{.kind = type, .club = MyClub(), .text = NamesOf(players), .expiry = 14}.Send();
}

MailType CallUpMail(InternationalType internationalType)
{
    switch (internationalType)
    {
    case InternationalType::WorldCup:
        return MailType::WorldCup;
    case InternationalType::EuroChamps:
        return MailType::EuropeanChampionships;
    case InternationalType::AfricanCupOfNations:
        return MailType::AfricanCupOfNations;
    case InternationalType::CopaAmerica:
        return MailType::CopaAmerica;
    default:
        return MailType::InternationalCallups;
    }
}
}

void CompetitionManager::SelectInternationalSquad(Country nation, InternationalType internationalType, bool seniorSquad)
{
    SelectInternationalSquad(GetPlayersOf(nation), internationalType, seniorSquad);
}

void CompetitionManager::SelectInternationalSquad(const std::vector<Player*>& compatriots,
                                                  InternationalType internationalType, bool seniorSquad)
{
    Players eligible;
    std::ranges::copy_if(compatriots, std::back_inserter(eligible),
                         [&](const Player* player) { return CanBeCalledUp(player, seniorSquad); });
    if (eligible.empty())
        return;
    const bool majorNation = GetLeagueCountForCountry(eligible.front()->_countryID) > 0;
    for (const PlayerRole role : {GoalKeeper, Defender, Midfielder, Forward})
        SelectInternationalPlayersForPosition(eligible, role, internationalType, majorNation);
    CheckInternationalSquadForOutliers(eligible, internationalType, majorNation);
}

void CompetitionManager::SelectInternationalPlayersForPosition(const std::vector<Player*>& eligiblePlayers,
                                                               PlayerRole role, InternationalType internationalType,
                                                               bool majorNation)
{
    const bool ordinaryBreak = internationalType == InternationalType::Friendly;
    for (const Places& places : kSquad)
    {
        if (places.role != role)
            continue;
        Players best = GetOrderedEligiblePlayersForPosition(eligiblePlayers, places.position, RatingToBeat(majorNation),
                                                            ordinaryBreak, places.orPosition);
        const int wanted = ordinaryBreak ? places.ordinaryBreak : places.tournament;
        best.resize(std::min(best.size(), static_cast<std::size_t>(wanted)));
        for (Player* player : best)
            player->_onInternationalDuty = true;
    }
}

std::vector<Player*> CompetitionManager::GetOrderedEligiblePlayersForPosition(
    const std::vector<Player*>& allEligiblePlayers, PlayingPosition pos, int minRating, bool checkFitness,
    PlayingPosition secondPos)
{
    Players players;
    std::ranges::copy_if(allEligiblePlayers, std::back_inserter(players), [&](const Player* player) {
        const bool plays = player->_position == pos || (secondPos != Count && player->_position == secondPos);
        return plays && player->GetAge() <= kOldest && player->GetRoundedOverallRating() > minRating &&
               (!checkFitness || player->_fitness >= kFittestNeeded);
    });
    std::ranges::stable_sort(players, std::ranges::greater(), &Player::GetRoundedOverallRating);
    return players;
}

/// Who is far below his team makes way for a clearly better man of the neighbouring position.
void CompetitionManager::CheckInternationalSquadForOutliers(const std::vector<Player*>& eligiblePlayers,
                                                            InternationalType internationalType, bool majorNation)
{
    constexpr float kFarBelow = 4;
    constexpr int kClearlyBetter = 3;
    Players squad;
    std::ranges::copy_if(eligiblePlayers, std::back_inserter(squad), &Player::_onInternationalDuty);
    if (squad.empty())
        return;
    int sum = 0;
    for (const Player* player : squad)
        sum += player->GetRoundedOverallRating();
    const float average = static_cast<float>(sum) / static_cast<float>(squad.size());

    for (Player* player : squad)
    {
        const int rating = player->GetRoundedOverallRating();
        const PlayingPosition neighbour = GetNeighbouringPosition(player->_position);
        if (static_cast<float>(rating) >= average - kFarBelow || neighbour == Count)
            continue;
        const Players others =
            GetOrderedEligiblePlayersForPosition(eligiblePlayers, neighbour, RatingToBeat(majorNation),
                                                 internationalType == InternationalType::Friendly, Count);
        const auto best = std::ranges::find(others, false, &Player::_onInternationalDuty);
        if (best == others.end() || (*best)->GetRoundedOverallRating() <= rating + kClearlyBetter)
            continue;
        player->_onInternationalDuty = false;
        (*best)->_onInternationalDuty = true;
    }
}

std::string CompetitionManager::GetSquadStringForPositionFromPlayerList(const std::vector<Player*>& squad,
                                                                        PlayerRole role)
{
    std::vector<std::string> names;
    for (const Player* player : squad)
        if (player->GetRole() == role)
            names.push_back(player->_playerName +
                            (player->_currentClub ? " (" + player->_currentClub->_clubName + ")" : ""));
    return engine::Terms::Row(names);
}

std::string CompetitionManager::GetSquadStringFromPlayerList(const std::vector<Player*>& squad)
{
    std::vector<std::string> lines;
    for (const PlayerRole role : {GoalKeeper, Defender, Midfielder, Forward})
        if (std::string line = GetSquadStringForPositionFromPlayerList(squad, role); !line.empty())
            lines.push_back(std::move(line));
    const std::string newLine = engine::Terms::Get("NewLine");
    return fmt::format("{}", fmt::join(lines, newLine + newLine));
}

/// The squad of the country that the user follows must be read; that of his club's country is for information.
void CompetitionManager::SendSquadEmail(Country nation, InternationalType internationalType)
{
    const bool followed = nation == User()._prefCountry;
    if (!followed && !(MyClub() && MyClub()->GetCountry() == nation))
        return;
    Players squad = GetPlayersOf(nation);
    std::erase_if(squad, [](const Player* player) { return !player->_onInternationalDuty || IsYouth(player); });
    std::ranges::stable_sort(squad, {}, &Player::_position);
    const std::string names = GetSquadStringFromPlayerList(squad);
    if (names.empty())
        return;
    const bool ordinaryBreak = internationalType == InternationalType::Friendly;
    Letter{.kind = ordinaryBreak ? MailType::SquadAnnouncedQ : MailType::SquadAnnounced,
           .values = {static_cast<int>(nation), static_cast<int>(internationalType)},
           .text = names,
           .urgency = followed ? Urgency::MustBeRead : Urgency::None,
           .expiry = followed ? 7 : 14}
        .Send();
}

void CompetitionManager::CheckForInternationalCallUpsForTournament(InternationalType internationalType)
{
    if (!MyClub())
        return;
    Players seniors, youths;
    for (Player* player : MyClub()->_squadController->_allPlayers)
        if (player->_onInternationalDuty && IsYouth(player))
            youths.push_back(player);
        else if (player->_onInternationalDuty && TakesPart(player->_countryID, internationalType))
            seniors.push_back(player);
    SendCallUps(CallUpMail(internationalType), seniors);
    SendCallUps(MailType::InternationalCallupsU21, youths);
}
