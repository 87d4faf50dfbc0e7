/*
 * Supplies invented footballers, clubs and faces from fixed tables, so the same number gives the
 * same person or club on each call. Club numbers index kSides directly and must stay from 0 to 4.
 * Faces come from SeedOf, which turns a number into avatar parts and packs them into a seed; the
 * Show functions then set a portrait or figure from it.
 */
#include "screens/kit/made_up.h"

#include "presentation/emblems/club_badge.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "world/util/utils.h"

namespace MadeUp
{
namespace
{
constexpr Footballer kFootballers[] = {
    {"T. Marlune", "CF", 26, 94, 88, 90, 86, 0},  {"J. Velstrom", "CM", 29, 88, 81, 78, 82, 0},
    {"K. Odanne", "CB", 27, 41, 52, 60, 79, 0},   {"M. Torvane", "GK", 31, 97, 79, 80, 77, 0},
    {"L. Nakasumi", "LW", 22, 83, 76, 75, 75, 0}, {"R. Quillane", "RB", 24, 90, 68, 45, 73, 0},
    {"A. Kessoro", "CDM", 30, 66, 74, 55, 72, 0}, {"E. Dravick", "LB", 20, 92, 61, 82, 68, 0},
    {"D. Ferrowe", "RW", 19, 95, 58, 88, 66, 0},  {"H. Brackwell", "CB", 33, 72, 70, 30, 61, 0},
    {"N. Solvari", "CAM", 18, 99, 45, 74, 57, 0}, {"O. Pellagrin", "GK", 17, 100, 30, 70, 48, 0},
};

struct Side
{
    const char *name, *first, *second;
    int badge, points;
};
constexpr Side kSides[] = {
    {"Harrowmere", "2F80E0", "FFFFFF", 1, 19},      {"Dunmarrow", "D03848", "FFD070", 14, 22},
    {"Eskwick Rovers", "14886A", "FFFFFF", 27, 16}, {"Tarnbridge", "F08828", "202838", 8, 20},
    {"Oxmoor Vale", "7A50D0", "FFFFFF", 33, 17},
};

// Multiplying and taking remainders keeps each part in its range while neighbouring numbers get
// different faces. Official 2 gets _ageID 1, face 10 % 8 = 2, hair style 18 + 2 = 20 and hair
// colour 0.
int SeedOf(int who, bool isOfficial)
{
    AvatarParts parts = AvatarParts::FromSeed(0);
    parts._genderID = isOfficial && who % 3 == 0;
    parts._ageID = isOfficial && who % 3 != 0;
    parts._faceID = who * 5 % 8;
    parts._eyesID = who % 8;
    parts._skinColorID = (who * 5 + 3) % 7;
    parts._hairStyleID = parts._ageID ? 18 + who % 3 : (who * 7 + 1) % 17;
    parts._hairColorID = parts._ageID ? who % 2 : parts._skinColorID > 4 ? 7 : 2 + who * 3 % 5;
    parts._facialHairID = !parts._genderID && who % 4 == 2 ? who % 7 : 7;
    parts._accessoryID = isOfficial && who % 2 == 0 ? who % 7 : 7;
    parts._clothesID = who % 12;
    return parts.Seed();
}
}

std::vector<Footballer> Footballers(int count)
{
    std::vector<Footballer> footballers;
    // The table is reused after twelve entries, but the face follows i: the thirteenth footballer
    // repeats the first one's name and figures with face 12.
    for (int i = 0; i < count; ++i)
        footballers.emplace_back(kFootballers[i % std::size(kFootballers)]).face = i;
    return footballers;
}

engine::Color PositionColour(const Footballer& player)
{
    // The last letter tells the lines apart: K for GK, B for CB, LB and RB, M for CM, CDM and CAM.
    // The others, such as CF and LW, take the last colour.
    const char line = std::string_view(player.position).back();
    return engine::Color::FromHex(line == 'K' ? "75D930" : line == 'B' ? "5AD3FF" : line == 'M' ? "F0DC30" : "FF9A4D");
}

void ShowFootballer(View portrait, int who, int club)
{
    Avatar& avatar = portrait.As<Avatar>();
    avatar.SetFromSeed(SeedOf(who, false));
    // The seed carries clothes of its own, so the club's shirt has to go on after it.
    avatar.SetPlayerClothes(2, Utils::HexToColor(kSides[club].first), Utils::HexToColor(kSides[club].second));
}

void ShowOfficial(View portraitOrFigure, int who)
{
    if (auto* figure = portraitOrFigure.GetNode().Get<Avatar3D>())
        figure->SetFromSeed(SeedOf(who, true));
    else
        portraitOrFigure.As<Avatar>().SetFromSeed(SeedOf(who, true));
}

const char* ClubName(int club) { return kSides[club].name; }

engine::Color ClubColour(int club) { return engine::Color::FromHex(kSides[club].first); }

void ShowBadge(View badge, int club)
{
    const Side& side = kSides[club];
    badge.As<ClubBadge>().SetBadge(side.badge, Utils::HexToColor(side.first), Utils::HexToColor(side.second));
}

void ShowLeague(View table, int clubs)
{
    // Club numbers by falling points: 22, 20, 19, 17, 16. Places start at 2, so club 0 is marked
    // in place 4. There are five entries, so clubs may be 5 at most.
    constexpr int kOrder[] = {1, 3, 0, 4, 2};
    table.Rows(std::span(kOrder, clubs), [](View row, int club, int index) {
        row.Mark("chosen", club == 0);
        row["place"].Text(index + 2);
        row["club"].Text(ClubName(club));
        row["played"].Text(10);
        row["points"].Text(kSides[club].points);
        ShowBadge(row["badge"], club);
    });
}
}
