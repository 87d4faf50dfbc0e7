#include "match/line_up/side_selection.h"

#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "match/line_up/meddling.h"
#include "match/match_engine.h"
#include "squad/eleven.h"
#include "squad/spoken_name.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <bit>

using engine::Terms;

namespace
{
SelectionPreference PolicyOfTheDay(const Club* club, const Fixture& match)
{
    if (const SelectionPreference order = User().userMessageData.OverrideSelectionPref;
        order != SelectionPreference::None)
        return order;
    SelectionPreference home{}, away{};
    MatchEngine::GetSelectionPolicy(&match, home, away);
    return match._homeTeam == club ? home : away;
}

/// Nothing when nobody is.
template <class IsMissing>
std::string SentenceOnAbsent(const std::vector<Player*>& squad, IsMissing isMissing, const char* term)
{
    std::vector<std::string> names;
    for (const Player* player : squad)
        if (isMissing(*player))
            names.push_back(SpokenName(*player));
    return names.empty() ? "" : Utils::StringFormat(Terms::Get(term), Terms::List(names), names.size());
}

/// Where the eleven stand when their formation changes: for each slot, that of the man who moves there. A line that
/// looks the same in both stays as it is; the others move to where they are strongest all together.
std::array<int, MatchSquad::kSlots> NewPlacesOf(const MatchSquad::Players& men, const Eleven& was, const Eleven& now)
{
    const auto staysAsItIs = [&](int slot) {
        const PlayerRole line = Player::GetRole(now[slot]);
        for (int other = 0; other < MatchSquad::kSlots; ++other)
            if (was[other] != now[other] &&
                (Player::GetRole(was[other]) == line || Player::GetRole(now[other]) == line))
                return false;
        return true;
    };
    constexpr float kAtHome = 0.01f; // of two places that suit him alike, he keeps his own
    std::array<std::array<float, MatchSquad::kSlots>, MatchSquad::kSlots> worth{};
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        for (int man = 0; man < MatchSquad::kSlots; ++man)
            worth[slot][man] = (men[man] ? men[man]->GetRatingForPosition(now[slot], {.inTodaysForm = true}) : 0) +
                               (man == slot ? kAtHome : 0);

    // For every group of men that can fill the first slots: how strong they are at best, and who has the last of these.
    constexpr float kImpossible = -1e6f;
    std::array<std::pair<float, int>, 1 << MatchSquad::kSlots> best{};
    for (unsigned group = 1; group < best.size(); ++group)
    {
        const int slot = std::popcount(group) - 1;
        best[group] = {kImpossible, slot};
        for (int man = 0; man < MatchSquad::kSlots; ++man)
            if (group >> man & 1 && (man == slot || !(staysAsItIs(slot) || staysAsItIs(man))))
                best[group] = std::max(best[group], {best[group ^ 1u << man].first + worth[slot][man], man});
    }
    std::array<int, MatchSquad::kSlots> places{};
    unsigned group = best.size() - 1;
    for (int slot = MatchSquad::kSlots - 1; slot >= 0; --slot)
    {
        places[slot] = best[group].second;
        group ^= 1u << places[slot];
    }
    return places;
}

MatchSquad::Players InNewPlaces(const MatchSquad::Players& men, const std::array<int, MatchSquad::kSlots>& places)
{
    MatchSquad::Players moved;
    std::ranges::transform(places, moved.begin(), [&men](int place) { return men[place]; });
    return moved;
}

bool IsFresh(const Player& player) { return player._fitness >= SquadController::minSubFitness; }
}

SideSelection::SideSelection(MatchSquad& side, const Fixture& match) : _side(side), _match(match)
{
    if (HasOwnTactics()) // whatever other formation the squad would suit
        side.ResetFormation();
    SetPolicy(IsUnder23() ? SelectionPreference::Default : PolicyOfTheDay(side._club, match));
    if (!HasOwnTactics())
        return;
    if (!User().userMessageData.usualTacticsAreNewer)
        UseLastMatchTactics();
    RecallOwnStarters();
    ResetStartingSelection();
}

/// In another formation each gets the place that suits him.
void SideSelection::RecallOwnStarters()
{
    const UserMessageData& memory = User().userMessageData;
    if (memory.lineUpWasOwnChoice)
        _ownStarters = OwnStartersOfOldSave();
    else if (memory.ownStarters.size() == MatchSquad::kSlots)
        for (Player* player : Squad().PlayersAndScholars())
            if (const auto his = std::ranges::find(memory.ownStarters, player->_pID); his != memory.ownStarters.end())
                _ownStarters[his - memory.ownStarters.begin()] = player;
    if (_ownStarters == MatchSquad::Players{} && !memory.lineUpWasOwnChoice)
        return;
    if (const FormationID was = User().lastMatchFormation, now = _side.GetFormation(true); was != now)
        _ownStarters = InNewPlaces(_ownStarters, NewPlacesOf(_ownStarters, PositionsOf(was), PositionsOf(now)));
    PickOthers();
}

/// It tells that he had a hand in the last line-up, but not whom he chose: those in whose place his staff would pick a
/// clearly better man while everybody is fresh.
MatchSquad::Players SideSelection::OwnStartersOfOldSave()
{
    const UserMessageData& memory = User().userMessageData;
    MatchSquad::Players own{};
    if (memory.lastMatchLineup.size() != MatchSquad::kSlots)
        return own;
    const std::vector<Player*> available = Sheet().Everybody();
    std::vector<std::pair<float, float>> today;
    for (Player* player : available)
    {
        constexpr float kFresh = 95;
        today.emplace_back(std::exchange(player->_fitness, kFresh), std::exchange(player->_matchSharpness, kFresh));
    }
    Squad().AutoSelectSquad(SelectionPreference::Default, _match._compID, false);
    for (std::size_t i = 0; i < available.size(); ++i)
        std::tie(available[i]->_fitness, available[i]->_matchSharpness) = today[i];
    for (Player* player : available)
    {
        constexpr float kClearly = 1;
        const auto slot = std::ranges::find(memory.lastMatchLineup, player->_pID) - memory.lastMatchLineup.begin();
        if (slot == MatchSquad::kSlots || memory.lastMatchStandIns >> slot & 1 || _side.PlayerIndex(player) >= 0)
            continue;
        const PlayingPosition position = FormationManager::GetRoleForPos(User().lastMatchFormation, slot);
        const Player* picked = _side._activePlayers[slot];
        if (picked && picked->GetRatingForPosition(position) > player->GetRatingForPosition(position) + kClearly)
            own[slot] = player;
    }
    return own;
}

void SideSelection::PickOthers()
{
    MatchSquad::Players settled = _ownStarters;
    for (Player*& starter : settled)
        if (starter && !IsFresh(*starter))
            starter = nullptr;
    Squad().AutoSelectSquad(SelectionPreference::Default, _match._compID, false, settled);
    const MatchSquad::Players best = _side._activePlayers;
    if (selectionPolicy != SelectionPreference::Default)
        Squad().AutoSelectSquad(selectionPolicy, _match._compID, false, settled);
    _pickedForHim = _side._activePlayers;
    _areTheBest = std::ranges::is_permutation(_pickedForHim, best);
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        if (_pickedForHim[slot] == _ownStarters[slot])
            _pickedForHim[slot] = nullptr;
}

void SideSelection::Remember(const MatchSquad& side, std::vector<int> ownStarters)
{
    TacticSettings::Of(side, false).StoreAsLastMatch();
    UserMessageData& memory = User().userMessageData;
    memory.ownStarters = std::move(ownStarters);
    memory.lineUpWasOwnChoice = false;
    memory.lastMatchLineup.clear();
    for (const Player* player : side._activePlayers)
        if (player)
            memory.lastMatchLineup.push_back(player->_pID);
}

SquadController& SideSelection::Squad() const { return *_side._club->_squadController; }

TeamSheet SideSelection::Sheet() const
{
    return {_side._activePlayers, _side._reserves, IsUnder23() ? std::vector<Player*>() : Squad()._backupPlayers};
}

bool SideSelection::Move(TeamSheet::Place from, TeamSheet::Place to)
{
    TeamSheet sheet = Sheet();
    if ((IsUnder23() && to.state == SelectionState::Unpicked) || !sheet.Move(from, to))
        return false;
    sheet.ApplyTo(_side);
    if (!IsUnder23())
        Squad()._backupPlayers = sheet.unpicked;
    for (const TeamSheet::Place place : {from, to})
        if (place.IsOnPitch())
        {
            Player* starter = _side._activePlayers[place.index];
            std::ranges::replace(_ownStarters, starter, nullptr);
            _ownStarters[place.index] = starter == _pickedForHim[place.index] ? nullptr : starter; // second thoughts
        }
    return true;
}

void SideSelection::Autopick()
{
    _ownStarters = {};
    if (IsUnder23())
        Sheet().ApplyTo(_side);
    else
        PickOthers();
}

bool SideSelection::IsOwnChoice(const Player& player) const
{
    const int slot = _side.PlayerIndex(&player);
    return slot >= 0 && _ownStarters[slot] == &player && !IsUnder23();
}

bool SideSelection::IsLineUpOwnChoice() const
{
    return std::ranges::any_of(_side._activePlayers, [this](const Player* one) { return one && IsOwnChoice(*one); });
}

std::vector<int> SideSelection::OwnStarters() const
{
    std::vector<int> ids;
    for (const Player* player : _ownStarters)
        ids.push_back(player ? player->_pID : -1);
    return ids;
}

void SideSelection::SetPolicy(SelectionPreference policy)
{
    selectionPolicy = policy;
    Autopick();
    ResetStartingSelection();
}

void SideSelection::ResetStartingSelection()
{
    _startTactics = TacticSettings::Of(_side);
    _startEleven = _side._activePlayers;
}

void SideSelection::SetFormation(FormationID formation)
{
    const FormationID was = _side.GetFormation(true);
    _side.SetFormationAndUpdateGamePlan(formation, true);
    LineUpAfter(was);
}

void SideSelection::LineUpAfter(FormationID was)
{
    const auto places = NewPlacesOf(_side._activePlayers, PositionsOf(was), PositionsOf(_side.GetFormation(true)));
    const bool staysTogether = IsLineUpOwnChoice() || IsUnder23();
    _ownStarters = InNewPlaces(_ownStarters, places);
    if (!staysTogether)
        return PickOthers();
    _pickedForHim = InNewPlaces(_pickedForHim, places);
    TeamSheet sheet = Sheet();
    sheet.eleven = InNewPlaces(sheet.eleven, places);
    sheet.ApplyTo(_side);
}

/// A manager who is overruled gives up his plan for the match: the side plays what the user saw and chose.
void SideSelection::SetTactics(const TacticSettings& tactics)
{
    const FormationID was = _side.GetFormation(true);
    tactics.ApplyTo(_side, TacticSettings::Of(_side, false), true);
    _side.SetFormationAndUpdateGamePlan(tactics.formation, true);
    LineUpAfter(was);
}

bool SideSelection::CanUseLastMatchTactics() const
{
    const std::optional<TacticSettings> last = TacticSettings::OfLastMatch();
    return HasOwnTactics() && last && *last != TacticSettings::Of(_side);
}

void SideSelection::UseLastMatchTactics()
{
    if (CanUseLastMatchTactics())
        SetTactics(*TacticSettings::OfLastMatch());
}

bool SideSelection::CanSetAsDefaultTactics() const
{
    return HasOwnTactics() && TacticSettings::Of(*User().GetYourselfAsManager(-1, -1)) != TacticSettings::Of(_side);
}

void SideSelection::SetAsDefaultTactics() const
{
    const TacticSettings tactics = TacticSettings::Of(_side);
    tactics.TeachTo(*User().GetYourselfAsManager(-1, -1));
    tactics.StoreAsUsersOwn();
}

SideSelection::Refusal SideSelection::Check() const
{
    const TeamSheet sheet = Sheet();
    if (std::ranges::count(sheet.eleven, nullptr) > 0)
        return Refusal::ElevenIncomplete;
    if (std::ssize(sheet.bench) < kUsualBench && !sheet.unpicked.empty())
        return Refusal::BenchNotFilled;
    return std::ssize(sheet.bench) < kLeastBench ? Refusal::TooFewSubstitutes : Refusal::None;
}

int SideSelection::GetChangesCost() const
{
    const bool isSameTeam = std::ranges::equal(_side._activePlayers, _startEleven,
                                               [](const Player* now, const Player* was) { return !now || now == was; });
    return IsUnder23() ? 0 : Meddling::GetChangesCost(_startTactics, TacticSettings::Of(_side), !isSameTeam);
}

/// He would be better than somebody whom the coach has picked, but is not as fresh: that alone keeps him out.
/// Or the user wants him in the side, and he is worn out.
bool SideSelection::IsRested(const Player& player) const
{
    constexpr float kAtHome = -2, kVisiblyBetter = 1, kClearlyFresher = 5;
    if (_side.PlayerIndex(&player) != -1 || !player.IsAvailableFor(_match._compID))
        return false;
    if (std::ranges::count(_ownStarters, &player) > 0)
        return true;
    if (player._position == PlayingPosition::GK)
        return false;
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        const PlayingPosition role = FormationManager::GetRoleForPos(_side.GetFormation(true), slot);
        const Player* picked = _side._activePlayers[slot];
        const auto rating = [role](const Player& one) {
            return one.GetRatingForPosition(role, {.inTodaysForm = true});
        };
        if (picked && !IsOwnChoice(*picked) && player.PositionalModifier(role) >= kAtHome &&
            rating(player) >= rating(*picked) + kVisiblyBetter && picked->_fitness >= player._fitness + kClearlyFresher)
            return true;
    }
    return false;
}

/// Ahead of somebody who is better in his place, and for this reason.
bool SideSelection::IsAnybodyFavoured(bool (*isReason)(const Player& starter, const Player& better)) const
{
    const std::vector<Player*>& squad = Squad()._allPlayers;
    for (int slot = 1; slot < MatchSquad::kSlots; ++slot)
    {
        const PlayingPosition role = FormationManager::GetRoleForPos(_side.GetFormation(true), slot);
        const Player* starter = _side._activePlayers[slot];
        const auto isPassedOver = [&](const Player* other) {
            const bool isFree =
                other->IsAvailableFor(_match._compID) && std::ranges::count(_side._activePlayers, other) == 0;
            return isFree && isReason(*starter, *other) &&
                   other->GetRatingForPosition(role) > starter->GetRatingForPosition(role);
        };
        if (starter && std::ranges::any_of(squad, isPassedOver))
            return true;
    }
    return false;
}

std::string SideSelection::ManagersRemark() const
{
    if (const int cost = GetChangesCost(); cost > 0 && _side._manager && !_side.IsRunByUser())
        return Terms::Get("ManagerThoughts" +
                          engine::NameOf(Meddling::VerdictOf(_side._manager->_personality, cost, 0)));
    const std::vector<Player*>& squad = Squad()._allPlayers;
    const auto isSuspended = [this](const Player& player) { return player.IsSuspended(_match._compID); };
    const SelectionPreference policy = IsLineUpOwnChoice() || _areTheBest ? SelectionPreference::Default : Policy();
    const bool playsTheRusty = policy == SelectionPreference::RaiseSharpness &&
                               IsAnybodyFavoured([](const Player& starter, const Player& better) {
                                   return starter._matchSharpness < better._matchSharpness;
                               });
    const bool playsTheYoung =
        policy == SelectionPreference::Tinkerer && IsAnybodyFavoured([](const Player& starter, const Player& better) {
            return starter.GetAge() < better.GetAge();
        });
    std::string remark = Terms::Get(playsTheRusty   ? "ManagersThoughtsMinutes"
                                    : playsTheYoung ? "ManagersThoughtsYoung"
                                                    : "ManagersThoughtsStarting");
    const bool mayReplan = !_side.IsRunByUser() && !IsUnder23() && !_side.planAlteredPreMatch;
    for (const std::string& sentence :
         {SentenceOnAbsent(squad, std::mem_fn(&Player::IsInjured), "ManagersThoughtsInjured"),
          SentenceOnAbsent(squad, isSuspended, "ManagersThoughtsSuspended"),
          SentenceOnAbsent(squad, std::bind_front(&SideSelection::IsRested, this), "ManagersThoughtsTired"),
          Utils::StringFormat(
              Terms::Get(mayReplan ? "ManagersThoughtsLikelyFormation" : "ManagersThoughtsStartingFormation"),
              Utils::GetFormationString(_side.GetFormation(true)))})
        remark = Terms::Join(std::move(remark), sentence);
    return remark;
}

std::string SideSelection::ScoutsRemark(const MatchSquad& opponents)
{
    constexpr int kMatches = 6;
    int scored = 0, conceded = 0;
    const bool havePlayed = !opponents._club->GetMatchHistory(kMatches, scored, conceded).empty();
    return Utils::StringFormat(Terms::Get(havePlayed ? "ManagerSpeechRecord" : "ManagerSpeechNoForm"),
                               opponents._club->_clubName, Utils::GetFormationString(opponents.GetFormation(false)),
                               Utils::GetPlayingStyleString(opponents.GetPlayStyle(false)), scored, conceded);
}
