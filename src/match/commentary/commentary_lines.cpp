#include "match/commentary/commentary_lines.h"

#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
using Line = CommentaryLines::Line;

constexpr float kMostOfTheBall = 53; // percent
constexpr int kMoreTerritory = 2, kFewShots = 7;

std::string LineOf(std::string_view family, int number, const std::string& first = {}, const std::string& second = {})
{
    return Utils::StringFormat(engine::Terms::Get(fmt::format("{}{}", family, number)), first, second);
}

/// A line that names the crosser too, and the one that stands in for it when nobody has crossed.
struct CrossLine
{
    int number, withoutCrosser;
    bool crosserFirst;
};
constexpr CrossLine kCrossLines[] = {{1, 2, false},   {3, 4, true},    {8, 9, false},   {12, 13, true},
                                     {18, 21, false}, {19, 21, false}, {20, 21, false}, {29, 30, true}};

/// Five lines for each plan. A line is about the club (-1) or about its manager; the number then names the line that
/// stands in for it when there is no manager, or is 0 for silence.
struct PlanLines
{
    const char* family;
    int withoutManager[5];
};
constexpr int kOfClub = -1;
constexpr PlanLines kCautiousWhenLevel = {"CD", {kOfClub, kOfClub, 5, 5, kOfClub}};
constexpr PlanLines kPlanLines[] = {{"UD", {kOfClub, 3, kOfClub, 0, 0}},
                                    {"CA", {kOfClub, 3, kOfClub, 0, 0}},
                                    {"NO", {kOfClub, kOfClub, 5, 5, kOfClub}},
                                    {"AT", {2, kOfClub, 5, 5, kOfClub}},
                                    {"AOA", {kOfClub, 5, 5, 5, kOfClub}}};

const char* StyleFamily(PlayStyle style)
{
    return style == PlayStyle::Possession ? "PS_POS_"
           : style == PlayStyle::Direct   ? "PS_DIR_"
           : style == PlayStyle::LongBall ? "PS_LB_"
           : style == PlayStyle::Counter  ? "PS_CO_"
                                          : nullptr;
}

void AddFamily(std::vector<Line>& lines, const MatchEngine& match, int team, const char* family, int count)
{
    for (int number = 1; number <= count; ++number)
        lines.push_back(
            {LineOf(family, number, match.GetTeam(team)->_club->_clubName, match.GetTeam(1 - team)->_club->_clubName),
             team});
}

std::vector<Line> WhoIsOnTop(const MatchEngine& match, const std::array<int, 3>& thirds)
{
    std::vector<Line> lines;
    for (int team = 0; team < 2; ++team)
    {
        const float ours = match.GetTeam(team)->_stats._possession,
                    theirs = match.GetTeam(1 - team)->_stats._possession;
        if (100 * ours > kMostOfTheBall * (ours + theirs))
            AddFamily(lines, match, team, "POS_", 4);
        if (thirds[2 - 2 * team] > thirds[2 * team] + kMoreTerritory)
            AddFamily(lines, match, team, "AREAS_", 4);
    }
    return lines;
}

std::vector<Line> HowItStands(const MatchEngine& match)
{
    const bool isNeutral = !CompetitionManager::GetHost(*match._activeFixture);
    std::vector<Line> lines;
    int shots = 0;
    for (int team = 0; team < 2; ++team)
    {
        const MatchSquad& side = *match.GetTeam(team);
        if (const char* family = StyleFamily(side.GetPlayStyle(true)))
            AddFamily(lines, match, team, family, 2);
        if (match.Lead(team) < 0)
            AddFamily(lines, match, team, "SC_L_", 1);
        if (match.Lead(team) > 0 && !isNeutral)
            AddFamily(lines, match, team, team == 0 ? "SC_HW_" : "SC_AW_", 1);
        if (side._stats._shotsOnTarget == 0)
            AddFamily(lines, match, team, "SH_Low_", 1);
        shots += side._stats._shotsOnTarget + side._stats._shotsOffTarget;
    }
    if (shots <= kFewShots)
        lines.push_back({LineOf("SH_Low_", 2)});
    return lines;
}
}

/// From 1. He doesn't say again what he has only just said.
int CommentaryLines::Pick(const std::string& family, int count)
{
    std::deque<int>& said = _lately[family];
    int number = 0;
    do
        number = _chance.Between(1, count);
    while (std::ranges::count(said, number) > 0);
    said.push_back(number);
    if (std::ssize(said) > count / 2)
        said.pop_front();
    return number;
}

std::string CommentaryLines::AnyOf(const std::string& family, int count, const std::string& name)
{
    return LineOf(family, Pick(family, count), name);
}

std::string CommentaryLines::Shot(const Player& striker, ShotType shotType, const Player* lastCrosser)
{
    const std::string name = striker.GetSurnameOnly();
    switch (shotType)
    {
    case ShotType::ShortShot:
        return AnyOf("SS_", 32, name);
    case ShotType::LongShot: {
        const int number = Pick("LS_", 20);
        return LineOf("LS_", number == 2 ? 3 : number, name);
    }
    case ShotType::Freekick:
        return AnyOf("FKS_", 11, name);
    case ShotType::Penalty:
        return AnyOf("PE_", 3, name);
    case ShotType::Rebound:
        return AnyOf("RS_", 6, name);
    case ShotType::Cross:
    case ShotType::Corner:
        break;
    }
    const int number = Pick("CR_", 31);
    const CrossLine* line = std::ranges::find(kCrossLines, number, &CrossLine::number);
    if (line == std::end(kCrossLines))
        return LineOf("CR_", number, name);
    if (!lastCrosser || lastCrosser == &striker)
        return LineOf("CR_", line->withoutCrosser, name);
    const std::string crosser = lastCrosser->GetSurnameOnly();
    return line->crosserFirst ? LineOf("CR_", number, crosser, name) : LineOf("CR_", number, name, crosser);
}

std::string CommentaryLines::Miss() { return AnyOf("MS_", 20); }
std::string CommentaryLines::Goal(const Player& scorer) { return AnyOf("GS_", 16, scorer.GetSurnameOnly()); }

std::string CommentaryLines::Save(const Player& goalKeeper, bool parry)
{
    return AnyOf(parry ? "SR_" : "KS_", 10, goalKeeper.GetSurnameOnly());
}

std::string CommentaryLines::CornerTaken(const Player& cornerTaker)
{
    return AnyOf("CO_", 7, cornerTaker.GetSurnameOnly());
}

std::string CommentaryLines::CornerCleared(const Player& clearer)
{
    return LineOf("CRFL_", _chance.Between(0, 1) == 0 ? 1 : 3, clearer.GetSurnameOnly());
}

std::string CommentaryLines::CornerCaught(const Player& keeper) { return LineOf("CRFL_", 2, keeper.GetSurnameOnly()); }

std::string CommentaryLines::Foul(bool isPenalty, int card, const Player& challenger, const Player& victim)
{
    if (!isPenalty && card == MatchEngine::NoCard)
        return {};
    const char* family = isPenalty ? "PF_" : card == MatchEngine::Yellow ? "FKY_" : "FKR_";
    const int number = Pick(family, 5);
    const bool victimFirst = isPenalty ? number == 2 || number == 3 : card != MatchEngine::Yellow && number == 5;
    return LineOf(family, number, (victimFirst ? victim : challenger).GetSurnameOnly(),
                  (victimFirst ? challenger : victim).GetSurnameOnly());
}

std::string CommentaryLines::GamePlanChanged(const Club& club, const Staff* manager, GamePlan gamePlan, bool areTied)
{
    const PlanLines& lines =
        gamePlan == GamePlan::Cautious && areTied ? kCautiousWhenLevel : kPlanLines[static_cast<int>(gamePlan)];
    const int number = _chance.Between(1, 5), standIn = lines.withoutManager[number - 1];
    if (standIn == kOfClub)
        return LineOf(lines.family, number, club._clubName);
    if (manager)
        return LineOf(lines.family, number, manager->GetSurnameOnly());
    return standIn > 0 ? LineOf(lines.family, standIn, club._clubName) : "";
}

std::optional<Line> CommentaryLines::QuietRemark(const MatchEngine& match, const std::array<int, 3>& thirds)
{
    std::vector<Line> lines = WhoIsOnTop(match, thirds);
    if (lines.empty())
        lines = HowItStands(match);
    if (lines.empty())
        return std::nullopt;
    return lines[_chance.Below(0, static_cast<int>(lines.size()))];
}
