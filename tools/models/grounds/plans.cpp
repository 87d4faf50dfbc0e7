/*
 * A table lists the stands and the kind of floodlights for each level of each stadium, in one run
 * from the smallest ground to the last bowl. Small constexpr helpers make the kinds of stand, so
 * that a row of the table reads like a drawing of the ground. PlanOf finds the row for a scene by
 * stepping over the levels of the stadiums before it. The rows therefore stand in the order of the
 * stadiums, and the number of rows for each has to agree with
 * GroundScene::maxLevelsPerStadiumFoVisual.
 */
#include "tools/models/grounds/plans.h"

namespace grounds
{
namespace
{
using Rows = std::array<int, 3>;
// As wide as the place allows: Frontage::Along cuts 12 down to the 8 bays of an end, and
// BuildStands gives a corner its own bays whatever the number. With one number everywhere, stands
// of one design compare equal on a side, an end and a corner, and no wall is built between them.
constexpr int kAll = 12;

constexpr Stand kNo; // along a side, people lean on the railing instead
// Only the first tier gets a number; the other two stay 0, and the first 0 ends the list in
// TiersOf.
constexpr Stand Steps(int bays, int rows) { return {bays, {rows}, Roof::None, false}; }
constexpr Stand Kop(int bays, int rows) { return {bays, {rows}, Roof::Shed, false}; }
constexpr Stand Shed(int bays, int rows) { return {bays, {rows}, Roof::Shed}; }
constexpr Stand Open(Rows rows) { return {kAll, rows}; }
constexpr Stand Hung(Rows rows) { return {kAll, rows, Roof::Cantilever}; }
constexpr Stand Vault(Rows rows) { return {kAll, rows, Roof::Canopy}; }
// Equal stands are what Plan::IsBowl looks for, and BuildStands then draws them as one closed
// ring.
constexpr Plan Bowl(Stand all) { return {all, all, all, all, all, all, Lights::OnRoofs}; }

// Each row keeps all that the row above it has, and builds something more.
// clang-format off
constexpr Plan kPlans[] = {
    // main           opposite         north           south           far corners    near corners
    {Shed(2, 4),      kNo,             kNo,            kNo,            kNo,           kNo,           Lights::Poles},
    {Shed(2, 4),      Kop(4, 4),       kNo,            kNo,            kNo,           kNo,           Lights::Poles},
    {Shed(4, 5),      Kop(4, 4),       Steps(4, 4),    kNo,            kNo,           kNo,           Lights::Poles},
    {Shed(4, 5),      Kop(8, 4),       Kop(4, 4),      Steps(4, 4),    kNo,           kNo,           Lights::Poles},
    {Shed(6, 6),      Shed(8, 5),      Kop(6, 4),      Kop(4, 4),      kNo,           kNo,           Lights::Poles},

    {Shed(8, 8),      Shed(10, 6),     Kop(8, 4),      Steps(8, 5),    kNo,           kNo,           Lights::Pylons},
    {Shed(8, 8),      Shed(12, 8),     Steps(8, 9),    Steps(8, 5),    kNo,           kNo,           Lights::Pylons},
    {Shed(12, 9),     Shed(12, 8),     Kop(8, 9),      Steps(8, 8),    kNo,           kNo,           Lights::Pylons},
    {Hung({12}),      Shed(12, 10),    Kop(8, 9),      Kop(8, 8),      kNo,           kNo,           Lights::Pylons},
    {Hung({12}),      Shed(12, 10),    Shed(8, 11),    Shed(8, 9),     Steps(12, 5),  kNo,           Lights::Pylons},

    {Hung({14}),      Hung({12}),      Shed(8, 11),    Shed(8, 11),    Steps(12, 5),  kNo,           Lights::Pylons},
    {Hung({14}),      Hung({14}),      Hung({16}),     Shed(8, 11),    Steps(12, 5),  kNo,           Lights::Pylons},
    {Hung({10, 8}),   Hung({14}),      Hung({16}),     Hung({12}),     Steps(12, 5),  kNo,           Lights::Pylons},
    {Hung({10, 8}),   Hung({17}),      Hung({16}),     Hung({16}),     Open({8}),     kNo,           Lights::Pylons},
    {Hung({10, 10}),  Hung({17}),      Hung({16}),     Hung({16}),     Open({10}),    Open({8}),     Lights::Pylons},

    {Hung({12, 10}),  Hung({12, 8}),   Hung({16}),     Hung({16}),     Open({10}),    Open({10}),    Lights::Pylons},
    {Hung({12, 10}),  Hung({12, 8}),   Hung({12, 8}),  Hung({16}),     Open({12}),    Open({10}),    Lights::Pylons},
    {Hung({12, 14}),  Hung({12, 8}),   Hung({12, 8}),  Hung({12, 8}),  Open({12}),    Open({12}),    Lights::Pylons},
    {Hung({12, 14}),  Hung({12, 12}),  Hung({12, 8}),  Hung({12, 8}),  Hung({12}),    Open({12}),    Lights::Pylons},
    {Hung({12, 14}),  Hung({12, 12}),  Hung({12, 11}), Hung({12, 11}), Hung({12}),    Hung({12}),    Lights::Pylons},

    {Vault({13, 16}),    Vault({13, 13}),    Hung({13, 11}),  Hung({13, 11}),  Hung({13}),      Hung({13}),      Lights::OnRoofs},
    {Vault({13, 16}),    Vault({13, 13}),    Vault({13, 13}), Hung({13, 11}),  Vault({13, 13}), Hung({13}),      Lights::OnRoofs},
    {Vault({13, 16}),    Vault({13, 13}),    Vault({13, 13}), Vault({13, 13}), Vault({13, 13}), Vault({13, 13}), Lights::OnRoofs},
    {Vault({13, 7, 13}), Vault({13, 13}),    Vault({13, 13}), Vault({13, 13}), Vault({13, 13}), Vault({13, 13}), Lights::OnRoofs},
    {Vault({13, 7, 13}), Vault({13, 7, 13}), Vault({13, 13}), Vault({13, 13}), Vault({13, 13}), Vault({13, 13}), Lights::OnRoofs},

    Bowl(Hung({13, 7, 13})),
    Bowl(Vault({15, 9, 17})),
};
// clang-format on
}

const Plan& PlanOf(GroundScene scene)
{
    int row = scene.level;
    // A maximum of 4 means five levels, 0 to 4, hence the + 1: after one such stadium, level 0 of
    // the next is row 5. The caller has to keep the level within its stadium's maximum, or it gets
    // a row of the next one.
    for (int stadium = 0; stadium < scene.stadium; ++stadium)
        row += GroundScene::maxLevelsPerStadiumFoVisual[stadium] + 1;
    // The table lives as long as the program, so a Site can hold on to this reference.
    return kPlans[row];
}
}
