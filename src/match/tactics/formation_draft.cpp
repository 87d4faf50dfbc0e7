#include "match/tactics/formation_draft.h"

#include "career/creation/typed_name.h"
#include "match/custom_formation_manager.h"
#include "match/formation_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using enum PlayingPosition;
using Reason = FormationNotValidReason;
using Positions = std::initializer_list<PlayingPosition>;

// clang-format off
constexpr PitchCoord kCells[] = {
    {10, 6}, {4, 7}, {16, 7},             // CB
    {1, 8}, {1, 9}, {19, 8}, {19, 9},     // LB, RB
    {1, 12}, {19, 12},                    // LWB, RWB
    {10, 11}, {5, 13}, {15, 13},          // CDM
    {5, 14}, {10, 15}, {15, 14},          // CM
    {1, 15}, {19, 15},                    // LM, RM
    {10, 17}, {5, 18}, {15, 18},          // CAM
    {1, 19}, {19, 19},                    // LW, RW
    {5, 20}, {10, 20}, {15, 20}, {10, 22} // CF
};
// clang-format on

/// A part of the side, and how many it takes.
struct Department
{
    Positions positions;
    int least, most;
    Reason tooFew, tooMany;
};
const Department kDepartments[] = {
    {{CB, LB, RB, LWB, RWB}, 3, 5, Reason::NotEnoughDefenders, Reason::TooManyDefenders},
    {{LB, LWB, LM, LW}, 1, 2, Reason::NotEnoughWideLeftPlayers, Reason::TooManyWideLeftPlayers},
    {{RB, RWB, RM, RW}, 1, 2, Reason::NotEnoughWideRightPlayers, Reason::TooManyWideRightPlayers},
    {{CDM, CM, CAM}, 2, 5, Reason::NotEnoughCentralMidPlayers, Reason::TooManyCentralMidPlayers},
    {{LW, RW, CF}, 1, 4, Reason::NotEnoughAttackers, Reason::TooManyAttackers},
};

/// So many in one position leave no room in these.
struct Exclusion
{
    PlayingPosition position;
    int count;
    Positions closed;
};
const Exclusion kExclusions[] = {
    {CB, 3, {CB}},   {LB, 1, {LB, LWB, RWB}}, {RB, 1, {RB, LWB, RWB}}, {LWB, 1, {LB, LWB, RB}}, {RWB, 1, {LB, RWB, RB}},
    {CDM, 3, {CDM}}, {LM, 1, {LM, LW}},       {LW, 1, {LM, LW}},       {RM, 1, {RM, RW}},       {RW, 1, {RM, RW}},
};

// Two centre-backs stand closer together than the outer two of three, on whose cells they are drawn.
constexpr int kOuterCentreBack = 6, kPairedCentreBack = 3; // columns from the middle

PlayingPosition PositionAt(PitchCoord cell) { return FormationManager::GetPosForPitchCoord(cell); }

bool IsAmong(PlayingPosition position, Positions positions) { return std::ranges::count(positions, position) > 0; }

/// The cell itself when it has none.
PitchCoord PartnerOf(PitchCoord cell)
{
    return IsAmong(PositionAt(cell), {CB, CDM}) ? Cell(20 - cell.x, cell.y) : cell;
}

/// Central midfielders and forwards of one column, with no cell between them.
bool AreNeighbours(PitchCoord one, PitchCoord other)
{
    const auto isInColumn = [&](PitchCoord cell) {
        return cell.x == one.x && IsAmong(PositionAt(cell), {CDM, CM, CAM, CF});
    };
    return isInColumn(one) && isInColumn(other) && std::ranges::none_of(kCells, [&](PitchCoord cell) {
               return isInColumn(cell) && cell.y > std::min(one.y, other.y) && cell.y < std::max(one.y, other.y);
           });
}

void MovePairOfCentreBacks(std::vector<PitchCoord>& shape, int from, int to)
{
    if (std::ranges::count(shape, CB, PositionAt) != 2)
        return;
    for (PitchCoord& cell : shape)
        if (PositionAt(cell) == CB && std::abs(cell.x - 10) == from)
            cell = Cell(cell.x < 10 ? 10 - to : 10 + to, cell.y);
}
}

std::span<const PitchCoord> FormationDraft::Cells() { return kCells; }

FormationDraft::FormationDraft(int slot) : _slot(slot)
{
    std::vector<PitchCoord> stored;
    for (int posNum = 1; posNum <= kOutfield; ++posNum)
        stored.push_back(User().customFormationManager.GetPositionOrigin(slot, posNum));
    MovePairOfCentreBacks(stored, kPairedCentreBack, kOuterCentreBack);
    std::ranges::copy_if(kCells, std::back_inserter(_taken),
                         [&](PitchCoord cell) { return std::ranges::count(stored, cell) > 0; });
}

bool FormationDraft::IsOn(PitchCoord cell) const { return std::ranges::count(_taken, cell) > 0; }

int FormationDraft::Count(Positions positions) const
{
    return static_cast<int>(
        std::ranges::count_if(_taken, [&](PitchCoord cell) { return IsAmong(PositionAt(cell), positions); }));
}

bool FormationDraft::IsCrowdedOut(PitchCoord cell) const
{
    return std::ranges::any_of(
        _taken, [&](PitchCoord taken) { return AreNeighbours(taken, cell) || AreNeighbours(taken, PartnerOf(cell)); });
}

bool FormationDraft::IsFull(PlayingPosition position) const
{
    const auto isManned = [&](const Department& part) {
        return IsAmong(position, part.positions) && Count(part.positions) >= part.most;
    };
    const auto closes = [&](const Exclusion& rule) {
        return IsAmong(position, rule.closed) && Count({rule.position}) >= rule.count;
    };
    return std::ranges::any_of(kDepartments, isManned) || std::ranges::any_of(kExclusions, closes);
}

bool FormationDraft::IsOffered(PitchCoord cell) const
{
    return IsOn(cell) || (Count() < kOutfield && !IsCrowdedOut(cell) && !IsFull(PositionAt(cell)));
}

void FormationDraft::Toggle(PitchCoord cell)
{
    if (!IsOffered(cell))
        return;
    const bool turnOn = !IsOn(cell);
    std::vector<PitchCoord> taken;
    std::ranges::copy_if(kCells, std::back_inserter(taken), [&](PitchCoord each) {
        return each == cell || each == PartnerOf(cell) ? turnOn : IsOn(each);
    });
    _taken = std::move(taken);
}

FormationNotValidReason FormationDraft::Check() const
{
    for (const Department& part : kDepartments)
        if (const int count = Count(part.positions); count < part.least || count > part.most)
            return count < part.least ? part.tooFew : part.tooMany;
    if (Count() != kOutfield)
        return Count() < kOutfield ? Reason::NotEnoughPlayers : Reason::TooManyPlayers;
    if (Count({LB}) > Count({RB}) || Count({LWB}) > Count({RWB}))
        return Reason::LeftBackSelectedWithoutCorrespondingRightBack;
    if (Count({LB, LWB}) < Count({RB, RWB}))
        return Reason::RightBackSelectedWithoutCorrespondingLeftBack;
    return Reason::None;
}

bool FormationDraft::Save(const std::string& typed) const
{
    const TypedName name(typed, true);
    if (Check() != Reason::None || !name.IsFit())
        return false;
    CustomFormationManager& own = User().customFormationManager;
    own.SetFormationName(_slot, name.Text().empty() ? fmt::format("CF-{}", _slot + 1) : name.Text());
    std::vector<PitchCoord> shape = _taken;
    MovePairOfCentreBacks(shape, kOuterCentreBack, kPairedCentreBack);
    for (int posNum = 1; posNum <= kOutfield; ++posNum)
        own.SetPositionOrigin(_slot, posNum, shape[posNum - 1]);
    return true;
}

void FormationDraft::Reset(int slot) { User().customFormationManager.SetFormationName(slot, ""); }
