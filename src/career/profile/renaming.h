#pragma once

#include "career/creation/typed_name.h"
#include "world/records/competition_id.h"

class Club;
class Player;
class Staff;

/// A name that the user changes. One target is set at most; with none it is his own.
struct Renaming
{
    Club* editClub = nullptr;
    Player* editPlayer = nullptr;
    Staff* editStaff = nullptr;
    CompetitionID competitionID = CompetitionID::None;
    bool editMainName = true; // the club's and not its ground's; the user's surname and not his first name

    /// Players and staff go by an initial and a surname.
    bool HasInitial() const { return editPlayer || editStaff; }
    std::string Initial() const;
    std::string Name() const;

    /// Whatever the world has named may keep its length. Only the user's own name is as short as in a new game.
    std::size_t MostCharacters() const
    {
        const bool isOfWorld = editClub || HasInitial() || competitionID != CompetitionID::None;
        return isOfWorld ? TypedName::kLongestInWorld : TypedName::kMostCharacters;
    }
    /// A competition without a name takes its own again.
    TypedName Read(std::string_view typed) const
    {
        return TypedName(typed, competitionID != CompetitionID::None, MostCharacters());
    }
    /// False, and nothing has changed, when either is unfit.
    bool Store(std::string_view typedName, std::string_view typedInitial = {}) const;
};
