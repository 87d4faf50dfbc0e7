#include "match/line_up/side_selection.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "match/line_up/meddling.h"
#include "match/match_engine.h"
#include "messages/wordings.h"
#include "squad/spoken_name.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>
#include <bit>
#include <ranges>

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
std::string SentenceOnAbsent(const std::vector<Player*>& absent, const char* term)
{
    std::vector<std::string> names;
    for (const Player* player : absent)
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
}

SideSelection::SideSelection(MatchSquad& side, const Fixture& match) : _side(side), _match(match)
{
    if (HasOwnTactics()) // whatever other formation the squad would suit
        side.ResetFormation();
    SetPolicy(IsUnder23() ? SelectionPreference::Default : PolicyOfTheDay(side._club, match));
}

void SideSelection::Remember(const MatchSquad& side)
{
    if (side.IsRunByUser()) // a director's manager chooses his own
        TacticSettings::Of(side, false).StoreAsLastMatch();
    std::vector<int>& lineUp = User().userMessageData.lastMatchLineup;
    lineUp.clear();
    for (const Player* player : side._activePlayers)
        if (player)
            lineUp.push_back(player->_pID);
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
    Apply(sheet);
    return true;
}

void SideSelection::Apply(const TeamSheet& sheet)
{
    sheet.ApplyTo(_side);
    if (!IsUnder23())
        Squad()._backupPlayers = sheet.unpicked;
}

void SideSelection::Autopick()
{
    PickAgain();
    _own = _shown;
}

void SideSelection::PickAgain()
{
    IsUnder23() ? Apply(Sheet()) : Squad().AutoSelectSquad(selectionPolicy, _match._compID, false);
    _shown = {PositionsOf(_side.GetFormation(true)), Sheet(), _side._activePlayers};
}

void SideSelection::SetPolicy(SelectionPreference policy)
{
    selectionPolicy = policy;
    Autopick();
    _start = _side;
}

void SideSelection::SetFormation(FormationID formation)
{
    TacticSettings tactics = TacticSettings::Of(_side);
    tactics.formation = formation;
    SetTactics(tactics);
}

/// The aggression of a director's side is always its manager's.
TacticSettings SideSelection::UsersShareOf(TacticSettings tactics) const
{
    if (!_side.IsRunByUser())
        tactics.aggression = _start.GetAggressionTactic(true);
    return tactics;
}

/// A manager who is overruled gives up his plan for the match: the side plays what the user saw and chose. He keeps it
/// when the user has only looked and is back where he began.
void SideSelection::SetTactics(const TacticSettings& tactics)
{
    const bool staysTogether = IsHandPicked() || IsUnder23();
    if (Sheet() != _shown.sheet)
        _own = {_shown.positions, Sheet(), _shown.pickedForHim};
    _side = _start;
    if (const TacticSettings ordered = UsersShareOf(tactics); ordered != TacticSettings::Of(_start))
    {
        ordered.ApplyTo(_side, TacticSettings::Of(_start, false), true);
        _side.SetFormationAndUpdateGamePlan(tactics.formation, true);
    }
    const Eleven positions = PositionsOf(tactics.formation);
    if (!staysTogether && positions != _own.positions)
        return PickAgain();
    const auto places = NewPlacesOf(_own.sheet.eleven, _own.positions, positions);
    _shown = {positions, _own.sheet, InNewPlaces(_own.pickedForHim, places)};
    _shown.sheet.eleven = InNewPlaces(_own.sheet.eleven, places);
    Apply(_shown.sheet);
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
    const bool isSameTeam = std::ranges::equal(_side._activePlayers, _start._activePlayers,
                                               [](const Player* now, const Player* was) { return !now || now == was; });
    const TacticSettings tactics = UsersShareOf(TacticSettings::Of(_side));
    return IsUnder23() ? 0 : Meddling::GetChangesCost(TacticSettings::Of(_start), tactics, !isSameTeam);
}

/// Who is better than a man whom the coach has picked in his place, for this reason.
std::vector<Player*> SideSelection::PassedOver(bool (*isReason)(const Player& starter, const Player& better)) const
{
    constexpr float kAtHome = -2, kVisiblyBetter = 1;
    const Eleven roles = PositionsOf(_side.GetFormation(true));
    const auto isBehind = [&](const Player& player, int slot) {
        const Player* picked = _side._activePlayers[slot];
        const auto rating = [&](const Player& one) {
            return one.GetRatingForPosition(roles[slot], {.inTodaysForm = true});
        };
        return picked && picked == _shown.pickedForHim[slot] && player.PositionalModifier(roles[slot]) >= kAtHome &&
               rating(player) >= rating(*picked) + kVisiblyBetter && isReason(*picked, player);
    };
    return Those(Squad()._allPlayers, [&](const Player& player) {
        return _side.PlayerIndex(&player) == -1 && player.IsAvailableFor(_match._compID) &&
               player._position != PlayingPosition::GK &&
               std::ranges::any_of(std::views::iota(1, MatchSquad::kSlots),
                                   [&](int slot) { return isBehind(player, slot); });
    });
}

std::string SideSelection::ManagersRemark() const
{
    if (const int cost = GetChangesCost(); cost > 0 && _side._manager && !_side.IsRunByUser())
        return Terms::Get("ManagerThoughts" + engine::NameOf(Meddling::VerdictOf(_side._manager, cost, 0)));
    const std::vector<Player*>& squad = Squad()._allPlayers;
    const auto isOnlySuspended = [this](const Player& player) {
        return player.IsSuspended(_match._compID) && !player.IsInjured();
    };
    const auto isFresher = [](const Player& starter, const Player& better) {
        constexpr float kClearly = 5;
        return starter._fitness >= better._fitness + kClearly;
    };
    const auto isRustier = [](const Player& starter, const Player& better) {
        return starter._matchSharpness < better._matchSharpness;
    };
    const auto isYounger = [](const Player& starter, const Player& better) {
        return starter.GetAge() < better.GetAge();
    };
    const SelectionPreference policy = IsHandPicked() ? SelectionPreference::Default : Policy();
    const bool playsTheRusty = policy == SelectionPreference::RaiseSharpness && !PassedOver(isRustier).empty();
    const bool playsTheYoung = policy == SelectionPreference::Tinkerer && !PassedOver(isYounger).empty();
    // Other words at each match, but not each time that somebody looks at the page.
    const auto played = std::ssize(FixtureManager::GetFixturesForClubFromDate(_side._club, Date(), true));
    const auto inTodaysWords = [played](const char* term) { return Terms::Get(Wordings::Of(term, played)); };
    std::string remark = inTodaysWords(playsTheRusty   ? "ManagersThoughtsMinutes"
                                       : playsTheYoung ? "ManagersThoughtsYoung"
                                                       : "ManagersThoughtsStarting");
    const bool mayReplan = !_side.IsRunByUser() && !IsUnder23() && !_side.planAlteredPreMatch;
    for (const std::string& sentence :
         {SentenceOnAbsent(Those(squad, std::mem_fn(&Player::IsInjured)), "ManagersThoughtsInjured"),
          SentenceOnAbsent(Those(squad, isOnlySuspended), "ManagersThoughtsSuspended"),
          SentenceOnAbsent(PassedOver(isFresher), "ManagersThoughtsTired"),
          Utils::StringFormat(
              inTodaysWords(mayReplan ? "ManagersThoughtsLikelyFormation" : "ManagersThoughtsStartingFormation"),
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
