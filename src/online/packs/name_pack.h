#pragma once

#include "world/records/competition_id.h"
#include "world/records/record.h"

/// Names, faces, grounds and kits that travel from one game to another. docs/packs.md describes the file.
struct NamePack
{
    static constexpr std::size_t kMostBytes = 4 << 20;

    struct Person
    {
        static constexpr std::size_t kMost = 32768;
        int id = 0;
        std::string name;
        int avatarID = 0;
    };
    struct Team
    {
        static constexpr std::size_t kMost = 5000;
        int id = 0;
        std::string name, ground;
        int kitStyle = 0;
        std::string color1, color2, color3;
    };
    struct Contest
    {
        static constexpr std::size_t kMost = 256;
        CompetitionID id{};
        std::string name;
    };

    std::string description;
    std::vector<Person> players, staff;
    std::vector<Team> clubs;
    std::vector<Contest> competitions;

    /// The file of the loaded world: all players, clubs and competitions, and the staff in key roles.
    static Bytes OfWorld(const std::string& description);
    /// One made of the files of names that may lie beside the saves; empty when there are none.
    static Bytes BesideSaves(const std::string& description);
    /// None when the file is damaged anywhere: half a pack would leave a world of two kinds of names.
    static std::optional<NamePack> Read(const Bytes& file);

    /// Empty when the description can't be shown.
    std::string Title() const;
    /// Takes over what is sound. Whoever isn't in this world is skipped, and so is a club that the user has created.
    void Import() const;
};
