#include "competitions/leagues/league.h"
#include "engine/core/log.h"
#include "engine/core/numbers.h"
#include "match/match_squad.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
constexpr std::size_t kFullMatchSquad = 20, kFullBench = 9;
constexpr int kEmergencyAge = 17;

int InHundredths(float rating) { return Truncate(rating * 100); }

/// Ability decides who keeps goal; fitness and the need for a match only part two who are close.
int KeeperScore(const Player& keeper, SelectionPreference preference)
{
    const float fitness = preference == SelectionPreference::RestPlayers ? 1.5f : 0.5f;
    const float sharpness = preference == SelectionPreference::RaiseSharpness ? 1.5f : 0.5f;
    return InHundredths(keeper.GetGoalkeeping(true)) + Truncate(keeper._fitness * fitness) -
           Truncate(keeper._matchSharpness * sharpness);
}

/// In earnest whoever still goes to school has to beat the man who would play without him.
std::vector<Player*> FirstChoices(const std::vector<Player*>& available, CompetitionID competition)
{
    constexpr std::size_t kEnough = 14; // for ten places, with some to choose from
    const std::vector<Player*> men = Those(available, std::not_fn(std::mem_fn(&Player::IsAcademyPlayer)));
    return competition == CompetitionID::Friendly || men.size() < kEnough ? available : men;
}

/// The more a club has lost to injuries already, the fewer it can suffer in this match.
int InjuryHeadStart(const SquadController& squad)
{
    const int injured = squad.GetNumInjuredPlayers();
    return squad.GetPlayerCount() - injured < 18 ? 6 : std::max(injured, 4);
}

/// Fills the outfield slots of one formation from the players who are available.
class ElevenPicker
{
public:
    MatchSquad::Players eleven{};

    ElevenPicker(const std::vector<Player*>& available, FormationID formation, SelectionPreference preference)
        : _available(&available), _formation(formation), _preference(preference)
    {
    }

    /// Every slot gets the best of those who were born for it. Tells how many stay empty.
    int PlaceNaturals(bool formCounts)
    {
        int unfilled = 0;
        for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        {
            const PlayingPosition position = FormationManager::GetRoleForPos(_formation, slot);
            eleven[slot] = HighestScoring(
                *_available,
                [&](const Player& player) {
                    return Score(player, slot) + (formCounts ? player._matchRating[0] / 4 : 0);
                },
                [&](const Player& player) { return player._position == position && IsFree(player); });
            unfilled += !eleven[slot];
        }
        return unfilled;
    }

    /// A goalkeeper helps out only when nobody else is left.
    void FillGaps()
    {
        for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        {
            if (!eleven[slot])
                eleven[slot] = HighestScoring(
                    *_available,
                    [&](const Player& player) {
                        return std::pair(player._position != PlayingPosition::GK, Score(player, slot));
                    },
                    [&](const Player& player) { return IsFree(player); });
            if (!eleven[slot])
                engine::Log::Warning("Not enough players to fill squad, do something about it!");
        }
    }

    /// Slot by slot, a better player takes a place that is not too far from his own.
    void Improve(const std::vector<Player*>& rivals)
    {
        constexpr float kStillAtHome = -2;
        for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
        {
            const PlayingPosition position = FormationManager::GetRoleForPos(_formation, slot);
            Player* rival = HighestScoring(
                rivals, [slot, this](const Player& player) { return Score(player, slot); },
                [&](const Player& player) {
                    return IsFree(player) && player._position != PlayingPosition::GK &&
                           player.PositionalModifier(position) >= kStillAtHome;
                });
            if (rival && (!eleven[slot] || Score(*rival, slot) > Score(*eleven[slot], slot)))
                eleven[slot] = rival;
        }
    }

    bool IsFree(const Player& player) const { return std::ranges::find(eleven, &player) == eleven.end(); }

private:
    int Score(const Player& player, int slot) const
    {
        return player.GetSelectionRating(FormationManager::GetPositionOrigin(_formation, slot), _preference);
    }

    const std::vector<Player*>* _available;
    FormationID _formation;
    SelectionPreference _preference;
};

/// A manager who lacks natural players for three places of his formation tries his other one, and keeps the better fit.
ElevenPicker PickNaturals(MatchSquad& side, const std::vector<Player*>& available, SelectionPreference preference,
                          bool mayChangeFormation)
{
    ElevenPicker preferred(available, side.GetFormation(true), preference);
    const int unfilled = preferred.PlaceNaturals(true);
    if (unfilled < 3 || !mayChangeFormation || side._manager->GetSecondaryFormation() == FormationID::Count)
        return preferred;

    side.SetFormation(side._manager->GetSecondaryFormation());
    ElevenPicker secondary(available, side.GetFormation(true), preference);
    if (secondary.PlaceNaturals(false) < unfilled)
        return secondary;
    side.ResetFormation();
    preferred.eleven = {};
    preferred.PlaceNaturals(false);
    return preferred;
}

/// A second goalkeeper, two fit players for each line, and then the best of the rest.
void PickBench(MatchSquad& side, std::vector<Player*>& available)
{
    side._reserves.clear();
    const auto seat = [&](Player* player) {
        if (!player)
            return;
        side._reserves.push_back(player);
        std::erase(available, player);
    };
    const auto isFit = [](const Player& player) { return player._fitness >= SquadController::minSubFitness; };
    const auto seatTwo = [&](PlayerRole role, auto skill) {
        for (int i = 0; i < 2; ++i)
            seat(HighestScoring(
                available, [&](const Player& player) { return InHundredths(skill(player)); },
                [&](const Player& player) { return player.GetRole() == role && isFit(player); }));
    };

    seat(HighestScoring(available, [](const Player& player) { return InHundredths(player.GetGoalkeeping(true)); }));
    seatTwo(PlayerRole::Defender, [](const Player& player) { return player.GetDefense(true); });
    seatTwo(PlayerRole::Midfielder, [](const Player& player) { return player.GetPossession(true); });
    seatTwo(PlayerRole::Forward,
            [](const Player& player) { return player.GetAttacking(true) + player.GetFinishing(true); });
    while (side._reserves.size() < kFullBench && !available.empty())
        seat(HighestScoring(
            available, [&](const Player& player) { return std::pair(isFit(player), InHundredths(player._overall)); }));
    if (side._reserves.size() <= 2)
        engine::Log::Warning("Lack of subs");
}

/// A user who runs the side himself keeps the three settings that he has chosen.
void SetTactics(MatchSquad& side)
{
    side.SetDefensiveFormation(side._club->GetDefensiveFormation());
    side.AdoptTacticsOf(*side._manager);
    if (!side.IsRunByUser())
        return;
    const RUDUser& user = User();
    if (user.userAggTactic != AggressionTactic::Count)
        side.SetAggressionTactic(user.userAggTactic);
    if (user.userBuildTactic != BuildTactic::Count)
        side.SetBuildTactic(user.userBuildTactic);
    if (user.userCreateTactic != CreateTactic::Count)
        side.SetCreateTactic(user.userCreateTactic);
}

/// What players do when nobody tells them anything.
void PlayWithoutManager(MatchSquad& side)
{
    Staff nobody;
    nobody.SetPreferredPlaystyle(PlayStyle::Direct);
    nobody._mentality = Mentality::Balanced;
    nobody._tactic = DefensiveTactic::Balanced;
    nobody._shootingTactic = ShootingTactic::Balanced;
    nobody._final3rdTactic = Final3rdTactic::Balanced;
    side._formation = side._defensiveFormation = FormationID::Preset_442;
    side.AdoptTacticsOf(nobody);
}

void FillDugout(MatchSquad& side, Club& club)
{
    side._club = &club;
    side._manager = club.GetStaffMember(StaffType::Manager);
    side._assManager = club.GetAssistantManager();
    side._assManager2 = club.GetStaffMember(StaffType::AssistantManager2);
    side._coach = club.GetStaffMember(StaffType::HeadCoach);
}
}

/// Nobody's condition changes: catching up on training in several steps would cost the sharp more than at once.
void SquadController::AutoSelectSquad(SelectionPreference pref)
{
    const League* league = _club->GetCurrentLeague();
    if (!league)
        return;
    const auto condition = [](Player& player) {
        return std::tie(player._fitness, player._matchSharpness, player._lastFitnessUpdate);
    };
    std::vector<std::pair<Player*, std::tuple<float, float, int>>> before;
    for (Player* player : _allPlayers)
        before.emplace_back(player, condition(*player));
    AutoSelectSquad(pref, league->_compID, true, false);
    for (const auto& [player, was] : before)
        condition(*player) = was;
}

void SquadController::AutoSelectSquad(SelectionPreference method, CompetitionID compID, bool resetPrefs, bool forMatch)
{
    const auto withoutNumber = std::ranges::count(_allPlayers, 0, &Player::_shirtNumber);
    if (withoutNumber >= 2 || std::ranges::count(_allPlayers, SquadStatus::None, &Player::_squadStatus) > 0)
        UpdateSquadStatuses(withoutNumber > 0);

    MatchSquad& side = *_matchSquad;
    std::vector<Player*> available = GatherAvailablePlayers(compID, forMatch);
    const bool isUsers = _club == MyClub();
    for (Player* player : available)
    {
        player->_squadRef = &side;
        player->UpdateMatchModifiers(isUsers);
    }
    Player* keeper = HighestScoring(
        available, [method](const Player& player) { return KeeperScore(player, method); },
        [](const Player& player) { return player._position == PlayingPosition::GK; });
    std::erase(available, keeper);
    const std::vector<Player*> firstChoices = FirstChoices(available, compID);

    side._injuries = InjuryHeadStart(*this);
    FillDugout(side, *_club);
    if (resetPrefs && !side._manager)
        PlayWithoutManager(side);
    const bool followsManager = resetPrefs && side._manager;
    if (followsManager)
        side.ResetFormation();

    ElevenPicker picker = PickNaturals(side, firstChoices, method, followsManager);
    picker.eleven[0] = keeper;
    picker.FillGaps();
    // A manager who likes to give the young a game would start four boys for their age alone.
    picker.Improve(method == SelectionPreference::Tinkerer ? firstChoices : available);
    side._activePlayers = {};
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        if (picker.eleven[slot])
            side.Place(slot, *picker.eleven[slot]);
    std::erase_if(available, [&](const Player* player) { return !picker.IsFree(*player); });
    PickBench(side, available);
    if (followsManager)
        SetTactics(side);

    _backupPlayers = std::move(available);
    side.ClearCachedRatings();
    side._staffMod = 0;
    side._initialised = true;
}

/// For a match twenty players and a goalkeeper among them, whatever it takes.
std::vector<Player*> SquadController::GatherAvailablePlayers(CompetitionID compID, bool forMatch)
{
    const auto available = [&] {
        if (_club == MyClub() && !YouthManager::youthPlayers.empty())
            YouthManager::AssignTemporarySquadNumbersToAcademyPlayers();
        return Those(PlayersAndScholars(), [compID](const Player& player) { return player.IsAvailableFor(compID); });
    };
    const auto welcome = [&](Player* player) {
        if (player->_shirtNumber == 0)
            player->_shirtNumber = static_cast<std::int8_t>(GetNewShirtNumber(player));
        SendYouthPlayerPromotedMail(player);
    };

    std::vector<Player*> players = available();
    if (!forMatch)
        return players;
    if (players.size() < kFullMatchSquad)
    {
        for (std::size_t count = players.size(); count < kFullMatchSquad; ++count)
            welcome(CallUpEmergencyPlayer());
        players = available();
    }
    if (std::ranges::count(players, PlayingPosition::GK, &Player::_position) == 0)
    {
        players.push_back(PromoteYouthPlayer(PlayingPosition::GK, true, kEmergencyAge));
        welcome(players.back());
    }
    return players;
}

/// The user's academy helps out while it has room; otherwise a free agent who is a little below the club's standard.
Player* SquadController::CallUpEmergencyPlayer()
{
    if (int scholarYear = 0; _club != MyClub() || !YouthManager::CanGenerateYouthPlayer(scholarYear))
    {
        const int rating = _club->GetClubRating();
        const std::vector<Player*>& world = DataManager::Instance()->Players;
        const auto found = std::ranges::find_if(world, [rating](const Player* player) {
            return player->_clubID == Club::FREE_AGENT && player->_position != PlayingPosition::GK &&
                   player->_overall > rating - 10 && player->_overall < rating;
        });
        if (found != world.end())
        {
            Player* freeAgent = *found;
            Hire(freeAgent, freeAgent->GetWageEstimateForClub(_club, false), 0, -1, -1);
            return freeAgent;
        }
    }
    return PromoteYouthPlayer(PlayingPosition::Count, true, kEmergencyAge);
}

/// What an outsider expects: the best natural player for each place, whatever his form and fitness.
std::array<Player*, 11> SquadController::GetPredictedLineup(CompetitionID compID, FormationID formation)
{
    const std::vector<Player*> available =
        Those(_allPlayers, [compID](const Player& player) { return player.IsAvailableFor(compID); });
    ElevenPicker picker(available, formation, SelectionPreference::Predictive);
    const Eleven positions = PositionsOf(formation);
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        picker.eleven[slot] = HighestScoring(
            available, [](const Player& player) { return engine::Rounded(player._overall * 100); },
            [&](const Player& player) { return player._position == positions[slot] && picker.IsFree(player); });
    picker.FillGaps();
    return picker.eleven;
}
