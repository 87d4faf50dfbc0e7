#pragma once

#include "world/records/football.h"

#include <initializer_list>
#include <span>
#include <string>
#include <vector>

/// Each but the first is also the term of its warning.
enum class FormationNotValidReason {
    None,
    NotEnoughPlayers,
    NotEnoughDefenders,
    NotEnoughWideLeftPlayers,
    NotEnoughWideRightPlayers,
    NotEnoughCentralMidPlayers,
    NotEnoughAttackers,
    TooManyPlayers,
    TooManyDefenders,
    TooManyWideLeftPlayers,
    TooManyWideRightPlayers,
    TooManyCentralMidPlayers,
    TooManyAttackers,
    LeftBackSelectedWithoutCorrespondingRightBack,
    RightBackSelectedWithoutCorrespondingLeftBack,
};

/// A formation that the user is drawing: ten outfield players on a grid of the places where one may stand.
class FormationDraft
{
public:
    static constexpr int kOutfield = 10;

    /// In the order of the positions, which is that of the slots in the end.
    static std::span<const PitchCoord> Cells();
    /// Begins with what is stored in one of the user's slots.
    explicit FormationDraft(int slot);

    bool IsOn(PitchCoord cell) const;
    /// It is taken, or could be added to the others.
    bool IsOffered(PitchCoord cell) const;
    /// Centre-backs and holding midfielders off the middle come and go in pairs.
    void Toggle(PitchCoord cell);
    int Count() const { return static_cast<int>(_taken.size()); }
    /// The first rule that it breaks.
    FormationNotValidReason Check() const;

    /// Into its slot, unless it breaks a rule or its name is unfit. Without a name it gets one.
    bool Save(const std::string& typed) const;
    /// The slot holds its first shape again.
    static void Reset(int slot);

private:
    int Count(std::initializer_list<PlayingPosition> positions) const;
    bool IsCrowdedOut(PitchCoord cell) const;
    bool IsFull(PlayingPosition position) const;

    int _slot;
    std::vector<PitchCoord> _taken;
};
