/*
 * Builds the table of formations at compile time and turns the one chosen into positions for each
 * zone of the pitch. A few base shapes serve all the presets: a preset borrows its places from one
 * shape and may take its roles or its remap from elsewhere. Choosing a preset loads the zones
 * stored under the name of its places, and these are then spread over a finer grid by averaging
 * neighbours. The tables hand out pointers to the shapes, which therefore have to live as long as
 * the program.
 */
#include "pitch/team/formations.h"

namespace HVQEngine
{
namespace Shapes
{
using enum FormPlayer::EROLE;
using enum FormPlayer::ESIDE;
using enum FormPlayer::FPOS;

constexpr FormPlayer kGK{GK, CENTER, DB_FPOS_GK};
constexpr FormPlayer kDM{MID, CENTER, DB_FPOS_DM}, kCM{MID, CENTER, DB_FPOS_CM}, kAM{MID, CENTER, DB_FPOS_AM};
constexpr FormPlayer kLW{ATT, LEFT, DB_FPOS_LW}, kRW{ATT, RIGHT, DB_FPOS_RW};
constexpr FormPlayer kSS{ATT, CENTER, DB_FPOS_SS}, kST{ATT, CENTER, DB_FPOS_ST};
constexpr FormPlayer LB(int cover) { return {DEF, LEFT, DB_FPOS_LB, cover}; }
constexpr FormPlayer CB(int cover) { return {DEF, CENTER, DB_FPOS_CB, cover}; }
constexpr FormPlayer RB(int cover) { return {DEF, RIGHT, DB_FPOS_RB, cover}; }
// The position can differ from the line he plays in: in 4231 the wide men count as midfielders but
// stand as LW and RW.
constexpr FormPlayer LM(int cover, FormPlayer::FPOS pos = DB_FPOS_LM) { return {MID, LEFT, pos, cover}; }
constexpr FormPlayer RM(int cover, FormPlayer::FPOS pos = DB_FPOS_RM) { return {MID, RIGHT, pos, cover}; }

/// `lines` counts the players of the five lines, from the back.
constexpr TDBFormInfo Shape(const char* name, std::array<FormPlayer, kPlayersPerTeam> slots, TDBFormInfo::Remap remap,
                            std::array<int, 5> lines)
{
    TFormUnitInfo info;
    // Slot 0 is the goalkeeper, so the lines start at 1 and their counts must add up to 10. For
    // 442, {4, 0, 4, 0, 2} gives slots 1 to 4, 5 to 8 and 9 to 10; an empty line keeps its default
    // unit.
    for (int line = 0, first = 1; line < 5; first += lines[line++])
        if (lines[line] > 0)
            info.units[line] = {first, first + lines[line] - 1, lines[line]};
    // The three middle lines together are the midfield, so 4231 counts as 4, 5 and 1.
    return {name, slots, remap, info, lines[0], lines[1] + lines[2] + lines[3], lines[4]};
}

// clang-format off
constexpr TDBFormInfo
    pfi442  = Shape("442",  {kGK, LB(2), CB(3), CB(2), RB(3), LM(1), kCM, kCM, RM(4), kST, kST},
                    {0, 2, 3, 1, 4, 6, 7, 5, 8, 9, 10}, {4, 0, 4, 0, 2}),
    pfi442D = Shape("442D", {kGK, LB(2), CB(3), CB(2), RB(3), kDM, kCM, kCM, kAM, kST, kST},
                    {0, 2, 3, 1, 4, 5, 6, 7, 8, 9, 10}, {4, 1, 2, 1, 2}),
    pfi4141 = Shape("4141", {kGK, LB(2), CB(3), CB(2), RB(3), kDM, LM(0, DB_FPOS_RM), kCM, kCM, RM(0), kST},
                    {0, 2, 3, 1, 4, 5, 7, 8, 6, 9, 10}, {4, 1, 4, 0, 1}),
    pfi352  = Shape("352",  {kGK, CB(3), CB(2), CB(2), LM(0), kCM, kCM, kCM, RM(0), kST, kST},
                    {0, 2, 1, 3, 5, 7, 4, 8, 6, 9, 10}, {3, 0, 5, 0, 2}),
    pfi532  = Shape("532",  {kGK, LB(0), CB(3), CB(2), CB(2), RB(0), kCM, kCM, kCM, kST, kST},
                    {0, 3, 2, 4, 1, 5, 7, 6, 8, 9, 10}, {5, 0, 3, 0, 2}),
    pfi433  = Shape("433",  {kGK, LB(2), CB(3), CB(2), RB(3), LM(1), kCM, RM(4), kLW, kST, kRW},
                    {0, 2, 3, 1, 4, 6, 5, 7, 8, 10, 9}, {4, 0, 3, 0, 3}),
    pfi343  = Shape("343",  {kGK, CB(3), CB(2), CB(3), LM(1), kCM, kCM, RM(4), kLW, kST, kRW},
                    {0, 2, 1, 3, 5, 6, 4, 7, 8, 10, 9}, {3, 0, 4, 0, 3}),
    pfi4231 = Shape("4231", {kGK, LB(2), CB(3), CB(2), RB(3), kDM, kDM, LM(1, DB_FPOS_LW), kAM, RM(4, DB_FPOS_RW), kST},
                    {0, 2, 3, 1, 4, 5, 6, 8, 7, 9, 10}, {4, 2, 0, 3, 1}),
    pfi4411 = Shape("4411", {kGK, LB(2), CB(3), CB(2), RB(3), LM(1), kCM, kCM, RM(4), kSS, kST},
                    {0, 2, 3, 1, 4, 6, 7, 5, 8, 9, 10}, {4, 0, 4, 0, 2});
// clang-format on
constexpr TDBFormInfo::Remap MEtoFormID_4213_433 = {0, 2, 3, 1, 4, 5, 7, 6, 8, 10, 9},
                             MEtoFormID_541_343 = {0, 2, 1, 3, 4, 7, 5, 6, 8, 10, 9};

struct Preset
{
    // Has to stay the first member, as the defaults of the other two are read from it.
    const TDBFormInfo& places;
    const TDBFormInfo& roles = places;
    TDBFormInfo::Remap remap = places.engineRemap;
};
// The row is the number by which a formation is chosen, so the order matters. Row 12, 4-3-2-1,
// stands in the places of 433 with the roles of 4141.
constexpr Preset kPresets[TDBFormInfo::kPresets] = {
    {pfi352},                              // 3-5-2
    {pfi343},                              // 3-4-3
    {pfi352},                              // 3-3-4
    {pfi352, pfi343},                      // 3-4-1-2
    {pfi343},                              // 3-4-2-1
    {pfi343},                              // 3-4-3 diamond
    {pfi4141},                             // 4-5-1
    {pfi442},                              // 4-4-2
    {pfi442D},                             // 4-4-2 diamond
    {pfi442},                              // 4-2-4
    {pfi433},                              // 4-3-3
    {pfi4231},                             // 4-2-3-1
    {pfi433, pfi4141},                     // 4-3-2-1
    {pfi4411},                             // 4-4-1-1
    {pfi4141},                             // 4-1-4-1
    {pfi442, pfi442D},                     // 4-1-3-2
    {pfi442},                              // 4-2-2-2
    {pfi433},                              // 4-3-3 flat
    {pfi433, pfi433, MEtoFormID_4213_433}, // 4-2-1-3
    {pfi532},                              // 5-3-2
    {pfi343, pfi343, MEtoFormID_541_343},  // 5-4-1
};

// Makes one column of the table into an array of its own, in the same order, so that one index
// fits them all.
template <class Column>
constexpr auto OfEachPreset(Column column)
{
    std::array<decltype(column(kPresets[0])), TDBFormInfo::kPresets> values{};
    std::ranges::transform(kPresets, values.begin(), column);
    return values;
}
}

const std::array<TDBFormInfo::FormRemap, TDBFormInfo::kPresets> TDBFormInfo::data =
    Shapes::OfEachPreset([](const Shapes::Preset& preset) {
        return FormRemap{&preset.places, preset.remap};
    });
const std::array<const TDBFormInfo*, TDBFormInfo::kPresets> TDBFormInfo::tFormPlayerData =
    Shapes::OfEachPreset([](const Shapes::Preset& preset) { return &preset.roles; });
// Each shape once, in an order of its own: index 2 is 4141 here, but 352 in the presets.
const std::array<const TDBFormInfo*, 9> TDBFormInfo::kBaseFormations = {
    &Shapes::pfi352, &Shapes::pfi343,  &Shapes::pfi4141, &Shapes::pfi442, &Shapes::pfi442D,
    &Shapes::pfi433, &Shapes::pfi4231, &Shapes::pfi4411, &Shapes::pfi532,
};

void Tactics::SetTacticsAttFormation(int iF)
{
    // A number out of range takes the nearest end: -1 becomes 0, the 3-5-2.
    iAttForm = std::clamp(iF, 0, TDBFormInfo::kPresets - 1);
    // Presets with the same places load the same zones, as 3-5-2 and 3-3-4 both do with "352".
    formData.Load(TDBFormInfo::data[iAttForm].info->fname);
}

void FormationData::Load(const std::string& name)
{
    Resources::Read(FileOf(name), *this);
    // The finer grid is worked out from what was just read, so this has to come second.
    ExpandToNew();
}

// Puts the stored zones on every other row and column of the finer grid, then fills the gaps.
void FormationData::ExpandToNew()
{
    constexpr int kAcross = 2 * kColumns - 1;
    // Both neighbours must be filled already; a step of 1 takes those beside the zone, a step of
    // kAcross those in the rows before and after.
    const auto between = [this](int zone, int step) {
        for (int i = 0; i < kPlayerCount; ++i)
            zonesNew[zone].vPos[i] = (zonesNew[zone - step].vPos[i] + zonesNew[zone + step].vPos[i]) / 2.0f;
    };
    zonesNew[kKickOffZone] = zones.back();
    // Set after the copy, which would otherwise overwrite it.
    zonesNew[kKickOffZone].vPos[9] = {YARDS(-11), YARDS(-1)};
    // With 5 columns, say, kAcross is 9, and zone 7 (row 1, column 2) goes to 1 * 2 * 9 + 2 * 2 =
    // 22.
    for (int zone = 0; zone < kRows * kColumns; ++zone)
        zonesNew[zone / kColumns * 2 * kAcross + zone % kColumns * 2] = zones[zone];
    // First the gaps within the rows that hold stored zones.
    for (int zone = 0; zone < kKickOffZone; ++zone)
        if (zone / kAcross % 2 == 0 && zone % kAcross % 2 == 1)
            between(zone, 1);
    // Then the whole rows between them. This relies on the pass before: a zone in an odd row and
    // an odd column becomes the mean of four stored ones.
    for (int zone = 0; zone < kKickOffZone; ++zone)
        if (zone / kAcross % 2 == 1)
            between(zone, kAcross);
}
}
