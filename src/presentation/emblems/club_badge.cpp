#include "presentation/emblems/club_badge.h"

#include "engine/drawing/drawn_pictures.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <fmt/format.h>

namespace
{
// Where a field leaves room for the emblem. On a busy field it needs a plate behind it.
struct BadgeField
{
    float level, size;
    bool isBusy;
};
constexpr BadgeField kBadgeFields[] = {
    {48, 1.25f, false}, {50, 0.95f, true}, {58, 0.98f, false}, {50, 0.95f, true},
    {39, 0.95f, false}, {50, 0.95f, true}, {50, 0.95f, true},  {49, 1.02f, false},
    {50, 0.95f, true},  {42, 1, false},    {50, 0.95f, true},
};
// No two of the counts share a divisor, so neighbouring numbers differ in shape, field and emblem alike.
constexpr int kBadgeShapes = 9, kBadgeEmblems = 25;
static_assert(kBadgeShapes * std::size(kBadgeFields) * kBadgeEmblems == ClubBadge::kDesignCount + 1);

void DrawClubBadge(engine::Easel& easel, std::istream& words)
{
    using engine::Placing;
    const int design = std::abs(ReadWhole(words) % (ClubBadge::kDesignCount + 1));
    const Ink first = ReadInk(words), second = SeenOn(first, ReadInk(words), 0.03f);
    const engine::Sheet& sheet = engine::Sheet::Get("badges");
    const auto shape = [&](float size, Ink ink) {
        easel.SetColor("shape", ink);
        easel.Draw(sheet, fmt::format("shape-{}", design % kBadgeShapes), Placing::Scaled({size, size}, {50, 51}));
    };
    easel.LookAt({{0, 0}, {100, 100}});
    easel.SetColor("first", first);
    easel.SetColor("second", second);

    // The rim is light, or a dark badge would be lost on the dark screens.
    shape(1, Lightness(second) > 0.55f ? second : kPaper);
    if (Lightness(first) > 0.8f)
        shape(0.95f, second);
    const std::size_t number = design % std::size(kBadgeFields);
    shape(0.88f, first);
    easel.Within([&] { shape(0.81f, first); }, [&] { easel.Draw(sheet, fmt::format("field-{}", number)); });

    const BadgeField& field = kBadgeFields[number];
    // Some shields make do with their pattern, but only the first time that shape and field meet.
    const bool isShield = design % kBadgeShapes % 2 == 0, isFirst = design < kBadgeShapes * std::ssize(kBadgeFields);
    if (design == 0 || (field.isBusy && isShield && isFirst && design % 3 == 0))
        return;
    if (field.isBusy)
        easel.Draw(sheet, "plate");
    easel.SetColor("second", SeenOn(first, second, 0.17f));
    easel.Draw(sheet, fmt::format("emblem-{}", design % kBadgeEmblems), Placing::At(50, field.level, field.size));
}
}

void ClubBadge::Register() { engine::DrawnPictures::AddKind("badge", DrawClubBadge); }

void ClubBadge::Created()
{
    if (Image().empty())
        SetBadge(nullptr);
}

std::string ClubBadge::ImageOf(const Club* club)
{
    if (!club)
        return ImageOf(kNoClub, kPlainGrey, kPlainWhite);
    return ImageOf(club->_clubID == User().clubWithHisBadge ? User()._clubBadge : club->_clubID,
                   Utils::HexToColor(club->_color1), Utils::HexToColor(club->_color2));
}

std::string ClubBadge::ImageOf(int index, Ink color1, Ink color2)
{
    const int design = index == kNoClub ? 0 : std::abs(index % kDesignCount) + 1;
    return fmt::format("badge:{} {} {}", design, WordFor(color1), WordFor(color2));
}
