#include "competitions/competition_manager.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;
using enum CupData::RoundType;
using enum CupData::RankPref;

struct Day
{
    int week;
    Weekday day;
};

/// Divisions of the cup's country, from the lowest up.
struct Divisions
{
    int lowest;
    int highest;
};

struct Entrants
{
    int tier; // below the lowest league: clubs outside it
    int clubs;
    CupData::RankPref chosen;
};

struct ListedRound
{
    const char* term;
    CupData::RoundType type;
    Day days[2]; // of the second legs, too
    int ties;
    Divisions leagues; // they keep clear of the round's days
    Entrants entrants[4] = {};
};

struct ListedCup
{
    ID id;
    const char* name;
    const char* shortName;
    Country country;
    int tier;
    ListedRound rounds[11];
};

// Each round has two clubs for each of its ties: the winners of the round before and the clubs that join.
constexpr ListedCup kCups[] = {
    // clang-format off
    {ID::ArgentinaCup1, "Copa Argentina", "Copa", Country::Argentina, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}}, 16, {1, 1}, {{1, 30, Top}, {2, 2, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},  8, {1, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},  4, {1, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}},  2, {1, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},  1, {1, 1}},
    }},
    {ID::BrazilCup1, "Copa Do Brazil", "Copa", Country::Brazil, 1, {
        {"RoundOfCup",        OneLeg, {{18, Saturday}},                 32, {3, 1}, {{4, 4, Top}, {3, 20, Top}, {2, 20, Top}, {1, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 16, {3, 1}},
        {"RoundOfCup",        TwoLeg, {{27, Saturday}, {28, Saturday}},  8, {3, 1}},
        {"RoundQuarterFinal", TwoLeg, {{32, Saturday}, {33, Saturday}},  4, {3, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {2, 1}},
    }},
    {ID::EnglandCup1, "FA Cup", "FAC", Country::England, 1, {
        {"RoundQualifying",   ReplayOnDraw, {{4, Saturday}},   8, {8, 8}, {{8, 16, Top}}},
        {"RoundQualifying",   ReplayOnDraw, {{10, Saturday}}, 16, {8, 6}, {{6, 12, Bottom}, {7, 12, Bottom}}},
        {"RoundQualifying",   ReplayOnDraw, {{14, Saturday}}, 32, {8, 5}, {{5, 24, Top}, {6, 12, Top}, {7, 12, Top}}},
        {"RoundOfCup",        OneLeg,       {{18, Saturday}}, 40, {8, 3}, {{3, 24, Top}, {4, 24, Top}}},
        {"RoundOfCup",        OneLeg,       {{22, Saturday}}, 20, {8, 3}},
        {"RoundOfCup",        OneLeg,       {{27, Saturday}}, 32, {5, 1}, {{2, 24, Top}, {1, 20, Top}}},
        {"RoundOfCup",        OneLeg,       {{30, Saturday}}, 16, {5, 1}},
        {"RoundOfCup",        OneLeg,       {{32, Saturday}},  8, {5, 1}},
        {"RoundQuarterFinal", OneLeg,       {{36, Saturday}},  4, {5, 1}},
        {"RoundSemiFinal",    OneLeg,       {{42, Saturday}},  2, {5, 1}},
        {"RoundFinal",        OneLeg,       {{46, Saturday}},  1, {5, 1}},
    }},
    {ID::EnglandCup2, "League Cup", "LgeCup", Country::England, 2, {
        {"RoundOfCup",        OneLeg, {{6, Tuesday}},                  36, {4, 2}, {{4, 24, Top}, {3, 24, Top}, {2, 24, Top}}},
        {"RoundOfCup",        OneLeg, {{8, Tuesday}},                  24, {4, 1}, {{1, 12, Bottom}}},
        {"RoundOfCup",        OneLeg, {{13, Tuesday}},                 16, {4, 1}, {{1, 8, Top}}},
        {"RoundOfCup",        OneLeg, {{16, Tuesday}},                  8, {4, 1}},
        {"RoundQuarterFinal", OneLeg, {{21, Tuesday}},                  4, {4, 1}},
        {"RoundSemiFinal",    TwoLeg, {{27, Tuesday}, {30, Thursday}},  2, {4, 1}},
        {"RoundFinal",        OneLeg, {{34, Sunday}},                   1, {4, 1}},
    }},
    {ID::EnglandCup3, "League Trophy", "LgeT", Country::England, 3, {
        {"RoundOfCup",        OneLeg, {{9, Tuesday}},                  16, {4, 3}, {{3, 8, Bottom}, {4, 24, Top}}},
        {"RoundOfCup",        OneLeg, {{14, Tuesday}},                 16, {4, 3}, {{3, 16, Top}}},
        {"RoundOfCup",        OneLeg, {{20, Tuesday}},                  8, {4, 3}},
        {"RoundQuarterFinal", OneLeg, {{24, Tuesday}},                  4, {4, 3}},
        {"RoundSemiFinal",    TwoLeg, {{29, Tuesday}, {31, Thursday}},  2, {4, 3}},
        {"RoundFinal",        OneLeg, {{39, Sunday}},                   1, {4, 3}},
    }},
    {ID::EnglandCup4, "Non League Trophy", "NLT", Country::England, 4, {
        {"RoundOfCup",        OneLeg, {{6, Tuesday}},                  8, {8, 8}, {{8, 16, Top}}},
        {"RoundOfCup",        OneLeg, {{8, Tuesday}},                 16, {8, 6}, {{7, 12, Bottom}, {6, 12, Bottom}}},
        {"RoundOfCup",        OneLeg, {{12, Tuesday}},                32, {8, 5}, {{7, 12, Top}, {6, 12, Top}, {5, 24, Top}}},
        {"RoundOfCup",        OneLeg, {{16, Tuesday}},                16, {8, 5}},
        {"RoundOfCup",        OneLeg, {{32, Tuesday}},                 8, {8, 5}},
        {"RoundQuarterFinal", OneLeg, {{35, Tuesday}},                 4, {8, 5}},
        {"RoundSemiFinal",    TwoLeg, {{36, Tuesday}, {40, Tuesday}},  2, {8, 5}},
        {"RoundFinal",        OneLeg, {{46, Monday}},                  1, {8, 5}},
    }},
    {ID::FranceCup1, "Coupe De Fra", "Coupe", Country::France, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}}, 32, {3, 1}, {{4, 10, Top}, {3, 18, Top}, {2, 18, Top}, {1, 18, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}}, 16, {3, 1}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},  8, {3, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},  4, {3, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}},  2, {3, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},  1, {3, 1}},
    }},
    {ID::GermanyCup1, "German Cup", "GCup", Country::Germany, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}}, 32, {3, 1}, {{4, 8, Top}, {3, 20, Top}, {2, 18, Top}, {1, 18, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}}, 16, {3, 1}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},  8, {3, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},  4, {3, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}},  2, {3, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},  1, {3, 1}},
    }},
    {ID::ItalyCup1, "Coppa Italia", "Coppa", Country::Italy, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 12, {2, 2}, {{3, 4, Top}, {2, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                 16, {2, 1}, {{1, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},                  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                  4, {2, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {2, 1}},
    }},
    {ID::MexicoCup1, "Copa MX", "Copa MX", Country::Mexico, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 8, {1, 1}, {{2, 6, Top}, {1, 10, Bottom}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                 8, {1, 1}, {{1, 8, Top}}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                 4, {1, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}}, 2, {1, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                 1, {1, 1}},
    }},
    {ID::NetherlandsCup1, "Dutch Cup", "DCup", Country::Netherlands, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},  6, {2, 2}, {{2, 12, Bottom}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}}, 16, {2, 1}, {{2, 8, Top}, {1, 18, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},  4, {2, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},  1, {2, 1}},
    }},
    {ID::PortugalCup1, "Taca de Portugal", "Taca", Country::Portugal, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                  6, {2, 2}, {{3, 2, Random}, {2, 10, Bottom}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                 16, {2, 1}, {{2, 8, Top}, {1, 18, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},                  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                  4, {2, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {2, 1}},
    }},
    {ID::RussiaCup1, "Russian Cup", "RCup", Country::Russia, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 8, {1, 1}, {{1, 8, Bottom}, {2, 8, Top}}},
        {"RoundOfCup",        TwoLeg, {{27, Saturday}, {28, Saturday}}, 8, {1, 1}, {{1, 8, Top}}},
        {"RoundQuarterFinal", TwoLeg, {{32, Saturday}, {33, Saturday}}, 4, {1, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}}, 2, {1, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                 1, {1, 1}},
    }},
    {ID::BelgiumCup1, "Belgium Cup", "BCup", Country::Belgium, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 12, {2, 1}, {{2, 16, Top}, {1, 8, Bottom}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                  6, {2, 1}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},                  8, {2, 1}, {{1, 10, Top}}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                  4, {2, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {2, 1}},
    }},
    {ID::SerbiaCup1, "Serbian Cup", "SCup", Country::Serbia, 1, {
        {"RoundOfCup",        OneLeg, {{27, Saturday}}, 8, {1, 1}, {{1, 16, Top}}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}}, 4, {1, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}}, 2, {1, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}}, 1, {1, 1}},
    }},
    {ID::ScotlandCup1, "Scottish Cup", "SCup", Country::Scotland, 1, {
        {"RoundOfCup",        OneLeg, {{27, Saturday}}, 16, {3, 1}, {{3, 10, Top}, {2, 10, Top}, {1, 12, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},  8, {3, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},  4, {3, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}},  2, {3, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},  1, {3, 1}},
    }},
    {ID::SpainCup1, "Copa Del Rey", "Copa", Country::Spain, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 12, {2, 2}, {{2, 22, Top}, {3, 2, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                 16, {2, 1}, {{1, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},                  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                  4, {2, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {2, 1}},
    }},
    {ID::TurkeyCup1, "Turkish Cup", "Cup", Country::Turkey, 1, {
        {"RoundOfCup",        OneLeg,       {{22, Saturday}},                 10, {2, 2}, {{3, 4, Top}, {2, 16, Bottom}}},
        {"RoundOfCup",        ReplayOnDraw, {{27, Saturday}},                 16, {2, 1}, {{2, 4, Top}, {1, 18, Top}}},
        {"RoundOfCup",        OneLeg,       {{32, Saturday}},                  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg,       {{36, Saturday}},                  4, {2, 1}},
        {"RoundSemiFinal",    TwoLeg,       {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg,       {{46, Saturday}},                  1, {2, 1}},
    }},
    {ID::USACup1, "National Cup", "Cup", Country::US, 1, {
        {"RoundOfCup",        OneLeg, {{27, Saturday}}, 16, {2, 1}, {{2, 16, Top}, {1, 16, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},  4, {2, 1}},
        {"RoundSemiFinal",    OneLeg, {{42, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},  1, {2, 1}},
    }},
    {ID::RoWCup1, "ROW Cup", "RW Cup", Country::RestOfWorld, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 32, {3, 1}, {{3, 22, Top}, {2, 22, Top}, {1, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                 16, {3, 1}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},                  8, {3, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                  4, {3, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {3, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {3, 1}},
    }},
    {ID::RoECup1, "ROE Cup", "RE Cup", Country::RestOfEurope, 1, {
        {"RoundOfCup",        OneLeg, {{22, Saturday}},                 12, {2, 1}, {{1, 4, Bottom}, {2, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{27, Saturday}},                 16, {2, 1}, {{1, 20, Top}}},
        {"RoundOfCup",        OneLeg, {{32, Saturday}},                  8, {2, 1}},
        {"RoundQuarterFinal", OneLeg, {{36, Saturday}},                  4, {2, 1}},
        {"RoundSemiFinal",    TwoLeg, {{42, Saturday}, {43, Saturday}},  2, {2, 1}},
        {"RoundFinal",        OneLeg, {{46, Saturday}},                  1, {2, 1}},
    }},
    // clang-format on
};

void AddRound(CupData& cup, const ListedRound& entry)
{
    const int index = cup.GetRoundCount() + 1;
    std::vector<ID> leagues;
    for (int tier = entry.leagues.lowest; tier >= entry.leagues.highest; --tier)
        leagues.push_back(CompetitionManager::GetLeagueID(cup._country, tier));

    std::vector<TargetDate> dates;
    for (const auto& [week, day] : entry.days)
        if (week > 0)
            dates.push_back({week, day, entry.ties, static_cast<std::uint8_t>(index)});

    std::vector<CupData::Participants> joining;
    for (const auto& [tier, clubs, chosen] : entry.entrants)
        if (clubs > 0)
            joining.push_back({tier, cup._country, clubs, chosen});
    cup.AddRound(index, entry.term, entry.type, std::move(leagues), std::move(dates), std::move(joining));
}
}

void CompetitionManager::InitialiseCups()
{
    for (const ListedCup& entry : kCups)
    {
        auto cup = std::make_unique<CupData>(entry.id, entry.name, entry.shortName, entry.country, entry.tier);
        for (const ListedRound& round : entry.rounds)
            if (round.ties > 0)
                AddRound(*cup, round);
        Cups.push_back(std::move(cup));
    }
}

std::vector<CompetitionID> CompetitionManager::GetAllParticipatingLeagues(CompetitionID cupID)
{
    std::vector<ID> leagues;
    if (const CupData* cup = GetCupByID(cupID))
        for (const CupData::Round& round : cup->_rounds)
            for (const ID league : round._participatingLeagues)
                if (std::ranges::find(leagues, league) == leagues.end())
                    leagues.push_back(league);
    return leagues;
}
