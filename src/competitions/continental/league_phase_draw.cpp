#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "world/util/utils.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace
{
using Pots = std::array<std::vector<Club*>, 4>;

struct Pairing
{
    Club* home;
    Club* away;
};

/// Two places in a draw.
struct Slots
{
    int home;
    int away;
};

// Eight match days for 36 clubs. Slots 0 to 8 are the first pot, 9 to 17 the second and so on: everybody meets two
// clubs of each pot, and nobody twice, and is at home four times; only slot 27 is five times, and slot 35 three.
constexpr Slots kMatchDays[8][18] = {
    // clang-format off
    {{0, 1}, {2, 3}, {4, 5}, {6, 7}, {9, 10}, {11, 12}, {13, 14}, {15, 16}, {18, 19},
     {20, 21}, {22, 23}, {24, 25}, {27, 28}, {29, 30}, {31, 32}, {33, 34}, {8, 17}, {26, 35}},
    {{1, 2}, {3, 4}, {5, 6}, {7, 8}, {10, 11}, {12, 13}, {14, 15}, {16, 17}, {19, 20},
     {21, 22}, {23, 24}, {25, 26}, {28, 29}, {30, 31}, {32, 33}, {34, 35}, {0, 9}, {18, 27}},
    {{1, 10}, {2, 11}, {3, 12}, {4, 13}, {5, 14}, {6, 15}, {7, 16}, {8, 0}, {17, 9},
     {19, 28}, {20, 29}, {21, 30}, {22, 31}, {23, 32}, {24, 33}, {25, 34}, {26, 18}, {27, 35}},
    {{9, 4}, {10, 5}, {11, 6}, {12, 7}, {13, 8}, {14, 0}, {15, 1}, {16, 2}, {17, 3},
     {27, 23}, {28, 24}, {29, 25}, {30, 26}, {31, 18}, {32, 19}, {33, 20}, {34, 21}, {35, 22}},
    {{0, 19}, {1, 20}, {2, 21}, {3, 22}, {4, 23}, {5, 24}, {6, 25}, {7, 26}, {8, 18},
     {9, 29}, {10, 30}, {11, 31}, {12, 32}, {13, 33}, {14, 34}, {15, 35}, {16, 27}, {17, 28}},
    {{18, 2}, {19, 3}, {20, 4}, {21, 5}, {22, 6}, {23, 7}, {24, 8}, {25, 0}, {26, 1},
     {27, 14}, {28, 15}, {29, 16}, {30, 17}, {31, 9}, {32, 10}, {33, 11}, {34, 12}, {35, 13}},
    {{0, 27}, {1, 28}, {2, 29}, {3, 30}, {4, 31}, {5, 32}, {6, 33}, {7, 34}, {8, 35},
     {9, 21}, {10, 22}, {11, 23}, {12, 24}, {13, 25}, {14, 26}, {15, 18}, {16, 19}, {17, 20}},
    {{27, 5}, {28, 6}, {29, 7}, {30, 8}, {31, 0}, {32, 1}, {33, 2}, {34, 3}, {35, 4},
     {18, 17}, {19, 9}, {20, 10}, {21, 11}, {22, 12}, {23, 13}, {24, 14}, {25, 15}, {26, 16}},
    // clang-format on
};

// The two match days inside each pot of eight clubs.
constexpr Slots kDaysInPot[][4] = {{{0, 4}, {1, 5}, {2, 6}, {3, 7}}, {{1, 0}, {3, 2}, {4, 5}, {6, 7}}};

/// One pot at home against another: the first club meets the one that stands `shift` places further on, and so on.
struct PotMeeting
{
    int home;
    int away;
    int shift;
};
// Pairs of match days: the second one is the return.
constexpr PotMeeting kPotMeetings[][2] = {
    {{0, 1, 0}, {2, 3, 0}}, {{1, 0, 4}, {3, 2, 4}}, //
    {{0, 2, 0}, {1, 3, 0}}, {{2, 0, 0}, {3, 1, 4}}, //
    {{0, 3, 0}, {1, 2, 4}}, {{3, 0, 0}, {2, 1, 4}},
};

void ShuffleAll(Pots& pots)
{
    for (auto& pot : pots)
        Utils::Shuffle(pot);
}

/// By strength: the best clubs are in the first pot.
Pots DealIntoPots(std::vector<Club*> clubs)
{
    std::ranges::stable_sort(clubs, std::greater(), [](Club* club) { return club->GetClubRating(); });
    const auto size = static_cast<std::ptrdiff_t>(clubs.size() / 4);
    Pots pots;
    for (auto first = clubs.begin(); auto& pot : pots)
    {
        pot.assign(first, first + size);
        first += size;
    }
    ShuffleAll(pots);
    return pots;
}

std::vector<Pairing> Draw36(const Pots& pots)
{
    std::vector<Club*> slots;
    for (const auto& pot : pots)
        slots.insert(slots.end(), pot.begin(), pot.end());
    std::vector<std::size_t> days(std::size(kMatchDays));
    std::iota(days.begin(), days.end(), 0);
    Utils::Shuffle(days);

    std::vector<Pairing> matches;
    for (const std::size_t day : days)
        for (const auto& [home, away] : kMatchDays[day])
            matches.push_back({slots[static_cast<std::size_t>(home)], slots[static_cast<std::size_t>(away)]});
    return matches;
}

/// Some opponents are met twice, at home and away. Inside its pot a club is at home twice, once or never.
std::vector<Pairing> Draw32(Pots pots)
{
    std::vector<Pairing> matches;
    for (const auto& day : kDaysInPot)
        for (const auto& pot : pots)
            for (const auto& [home, away] : day)
                matches.push_back({pot[static_cast<std::size_t>(home)], pot[static_cast<std::size_t>(away)]});

    for (std::size_t day = 0; day < std::size(kPotMeetings); ++day)
    {
        if (day % 2 == 0)
            ShuffleAll(pots);
        for (std::size_t i = 0; i < 8; ++i)
            for (const auto& [home, away, shift] : kPotMeetings[day])
                matches.push_back({pots[static_cast<std::size_t>(home)][i],
                                   pots[static_cast<std::size_t>(away)][(i + static_cast<std::size_t>(shift)) % 8]});
    }
    return matches;
}
}

void ContinentalCompetition::DrawLeaguePhase(std::vector<Club*> clubs)
{
    const FixtureManager::Fixtures matches = GetRound(_format.id, _format.leaguePhase);
    std::vector<Club*> different = clubs;
    std::ranges::sort(different);
    const auto repeated = std::ranges::unique(different);
    different.erase(repeated.begin(), repeated.end());
    if (static_cast<int>(different.size()) != _format.clubs || clubs.size() != different.size() ||
        matches.size() != 4 * clubs.size())
        throw std::runtime_error("Incorrect number of participants for the league phase of " +
                                 engine::NameOf(_format.id) + ": " + std::to_string(different.size()) +
                                 " different clubs in " + std::to_string(matches.size()) + " matches");

    const Pots pots = DealIntoPots(std::move(clubs));
    const std::vector<Pairing> pairings = _format.clubs == 36 ? Draw36(pots) : Draw32(pots);
    for (std::size_t i = 0; i < matches.size(); ++i)
        matches[i]->SetClubs(pairings[i].home, pairings[i].away);
    MakeRoomFor(matches);

    constexpr int kTookPart = 1;
    Load();
    for (const CupEntry& row : _leagueData)
        Pay(*row._club, _format.leaguePhase - 1, kTookPart);
}
