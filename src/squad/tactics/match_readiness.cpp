#include "squad/match_readiness.h"

#include "calendar/diary/diary_manager.h"
#include "squad/eleven.h"
#include "squad/match_practice.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

namespace Readiness
{
namespace
{
using State = MatchReadiness::MatchPrepItemState;
using Action = MatchReadiness::MatchPrepActionType;
using Players = std::vector<Player*>;
using Area = DiaryManager::TacticalArea;

struct Verdict
{
    State state = State::Okay;
    float score = 0;
};

Players KeyPlayers() { return MyClub()->_squadController->GetFirstStringPlayers(); }
Players Backups()
{
    return Those(MyClub()->_squadController->GetPlayers(), [](const Player& player) {
        return player._squadStatus == SquadStatus::SecondString || player._squadStatus == SquadStatus::Reserves;
    });
}
Players Fit(const Players& players) { return Those(players, std::not_fn(&Player::IsInjured)); }

/// A mean earns `weight` points for each that it lies above `par`, within the limits, and passes from `enough` on.
struct Scale
{
    float par = 0, weight = 0, least = 0, most = 0, enough = 0;
    State passed = State::Okay;
};
Verdict OnAverage(const Players& players, float Player::*value, const Scale& scale)
{
    if (players.empty())
        return {State::Bad};
    float sum = 0;
    for (const Player* player : players)
        sum += player->*value;
    const float mean = sum / static_cast<float>(players.size());
    return {mean >= scale.enough ? scale.passed : State::Bad,
            std::clamp((mean - scale.par) * scale.weight, scale.least, scale.most)};
}

Verdict OnInjuries(const Players& players, float best, float each, float least, State passed)
{
    const auto injured = static_cast<float>(std::ranges::count_if(players, &Player::IsInjured));
    return {injured == 0 ? passed : State::Bad, std::max(best - each * injured, least)};
}

Verdict OnDressingRoom()
{
    const float rating = MyClub()->_squadController->GetDressingRoomRating();
    return {rating >= 55 ? State::Okay : State::Bad, rating / 10};
}

float Drilled(Area area) { return User().diary.tacticalEffectiveness[area]; }

Verdict OnDrill(float drilled, float weight, State best = State::Good)
{
    return {drilled < 1 ? State::Bad : drilled > 1.04f ? best : State::Okay, (drilled - 1) * weight};
}

/// No match asks for this drill: knowing it by heart is worth a word, lacking it no worry.
Verdict OnPlayStyle()
{
    const Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    const Verdict verdict = OnDrill(manager ? Drilled(DiaryManager::AreaOf(manager->GetPreferredPlaystyle())) : 0, 100);
    return verdict.state == State::Good ? verdict : Verdict();
}

/// Without a manager nothing has been drilled at all.
Verdict OnWayOfAttack()
{
    const Staff* manager = MyClub()->GetStaffMember(StaffType::Manager);
    const float wide = (Drilled(Area::AttackingWideAreas) + Drilled(Area::AttackingCrosses)) / 2;
    const float central = Drilled(Area::AttackingCentrally);
    const float drilled = !manager                                              ? 0
                          : manager->_exploitTactic == ExploitTactic::Centrally ? central
                          : manager->_exploitTactic == ExploitTactic::Balanced  ? (wide + central) / 2
                                                                                : wide;
    return OnDrill(drilled, 100, State::Okay);
}

Verdict OnDuty(int UserMessageData::*duty)
{
    const auto isHurt = [id = User().userMessageData.*duty](const Player* player) {
        return player->_pID == id && player->IsInjured();
    };
    return {std::ranges::any_of(MyClub()->_squadController->GetPlayers(), isHurt) ? State::Bad : State::Okay};
}

struct Check
{
    Action action;
    const char *whenBad, *whenGood;
    Verdict (*judge)();
};
// In the order of MatchPrepItem.
// clang-format off
constexpr Check kChecks[] = {
    {Action::treatment, "MPKeyPlayersCondition",    "MPKeyPlayersConditionGOOD",
        [] { return OnAverage(Fit(KeyPlayers()), &Player::_fitness, {70, 1, 0, 20, 80, State::Good}); }},
    {Action::treatment, "MPbackupPlayersCondition", nullptr,
        [] { return OnAverage(Fit(Backups()), &Player::_fitness, {70, 0.5f, 0, 15, 90}); }},
    {Action::training,  "MPKeyPlayersSharp",        nullptr,
        [] { return OnAverage(KeyPlayers(), &Player::_matchSharpness, {90, 1, -10, 10, 90}); }},
    {Action::training,  "MPbackupPlayersSharp",     nullptr,
        [] { return OnAverage(Backups(), &Player::_matchSharpness, {90, 0.5f, -10, 10, 80}); }},
    {Action::treatment, "MPKeyPlayersMorale",       nullptr,
        [] { return OnAverage(KeyPlayers(), &Player::_morale, {70, 1, 0, 20, 70}); }},
    {Action::treatment, "MPbackupPlayersMorale",    nullptr,
        [] { return OnAverage(Backups(), &Player::_morale, {60, 0.5f, 0, 15, 60}); }},
    {Action::none,      "DressingRoomText",    nullptr,               OnDressingRoom},
    {Action::treatment, "MPKeyPlayersInjuries", "MPKeyPlayersInjuriesGOOD",
        [] { return OnInjuries(KeyPlayers(), 10, 5, -5, State::Good); }},
    {Action::treatment, "MPSquadPlInjuries",   nullptr,               [] { return OnInjuries(Backups(), 5, 2, -3, State::Okay); }},
    {Action::training,  "MPAttackSetPlay",     "MPAttackSetPlayGOOD", [] { return OnDrill(Drilled(Area::AttackingSetPlays), 50); }},
    {Action::training,  "MPDefSetPlay",        "MPDefSetPlayGOOD",    [] { return OnDrill(Drilled(Area::DefendingSetPlays), 50); }},
    {Action::none,      nullptr,               "MPPlaystyleTEGOOD",   OnPlayStyle},
    {Action::training,  "MPExploitTE",         nullptr,               OnWayOfAttack},
    {Action::training,  "MPDefBoxTE",          "MPDefBoxTEGOOD",      [] { return OnDrill(Drilled(Area::DefendingTheBox), 50); }},
    {Action::training,  "MPShootFnTE",         "MPShootFnTEGOOD",     [] { return OnDrill(Drilled(Area::ShootingFinishing), 50); }},
    {Action::none,      "MPTransition",        nullptr,               [] { return Verdict(); }},
    {Action::treatment, "MPFKTakerInj",        nullptr,               [] { return OnDuty(&UserMessageData::UserSetClubFreeKickTaker); }},
    {Action::treatment, "MPCornerLTakerInj",   nullptr,               [] { return OnDuty(&UserMessageData::UserSetClubCornerLeftTaker); }},
    {Action::treatment, "MPCornerRTakerInj",   nullptr,               [] { return OnDuty(&UserMessageData::UserSetClubCornerRightTaker); }},
    {Action::treatment, "MPPenTakerInj",       nullptr,               [] { return OnDuty(&UserMessageData::UserSetClubPenaltyTaker); }},
    {Action::treatment, "MPCaptainInj",        nullptr,               [] { return OnDuty(&UserMessageData::UserSetClubCaptain); }},
};
// clang-format on
static_assert(std::size(kChecks) == static_cast<std::size_t>(MatchReadiness::MatchPrepItem::count));

const Check& CheckOf(MatchReadiness::MatchPrepItem item) { return kChecks[static_cast<int>(item)]; }

/// The match asks for more sharpness than training can give.
bool OnlyMatchesHelp(MatchReadiness::MatchPrepItem item)
{
    return item == MatchReadiness::MatchPrepItem::keyPlayersSharpness && MyClub() &&
           OnAverage(KeyPlayers(), &Player::_matchSharpness, {.enough = kMatchSharp}).state != State::Bad;
}
}
}

MatchReadiness::MatchPrepItemState MatchReadiness::GetMatchPrepStatus(MatchPrepItem matchPrepItem,
                                                                      float& matchPrepScore)
{
    const auto verdict =
        MyClub() ? Readiness::CheckOf(matchPrepItem).judge() : Readiness::Verdict{MatchPrepItemState::Bad};
    matchPrepScore = verdict.score;
    return verdict.state;
}

std::vector<MatchReadiness::MatchPrepItemState> MatchReadiness::GetGoodMatchPrepItemsWithTotalScore(
    float& matchPrepScore)
{
    std::vector<MatchPrepItemState> states;
    matchPrepScore = 0;
    for (int item = 0; item < static_cast<int>(MatchPrepItem::count); ++item)
    {
        float score = 0;
        states.push_back(GetMatchPrepStatus(static_cast<MatchPrepItem>(item), score));
        matchPrepScore += score;
    }
    return states;
}

std::string MatchReadiness::GetMatchPrepStatusString(float statusScore)
{
    return engine::Terms::Get(statusScore >= kVeryGoodFrom ? "HealthVerygood"
                              : statusScore >= kGoodFrom   ? "HealthGood"
                              : statusScore >= kOkayFrom   ? "HealthOkay"
                                                           : "Poor");
}

MatchReadiness::MatchPrepActionType MatchReadiness::GetMatchPrepActionType(MatchPrepItem matchPrepItem)
{
    return Readiness::OnlyMatchesHelp(matchPrepItem) ? MatchPrepActionType::none
                                                     : Readiness::CheckOf(matchPrepItem).action;
}

std::string MatchReadiness::GetMatchPrepMessageString(MatchPrepItem matchPrepItem, MatchPrepItemState itemState)
{
    const auto& check = Readiness::CheckOf(matchPrepItem);
    if (itemState == MatchPrepItemState::Bad && Readiness::OnlyMatchesHelp(matchPrepItem))
        return engine::Terms::Get("MPKeyPlayersNeedMatches");
    const char* term = itemState == MatchPrepItemState::Bad    ? check.whenBad
                       : itemState == MatchPrepItemState::Good ? check.whenGood
                                                               : nullptr;
    if (!term || !MyClub())
        return {};
    return Utils::StringFormat(engine::Terms::Get(term), MyClub()->_squadController->GetDressingRoomRatingString());
}
