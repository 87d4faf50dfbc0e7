#include "past_winners.h"

#include "chance.h"
#include "competitions/competition_history_manager.h"
#include "competitions/competition_manager.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

#include <map>
#include <optional>

// Football's past is told backwards, from the divisions of today: each summer undoes a season's promotions, and every
// club's strength wanders off from what it is now. So a champion of the second division did play in the first one the
// year after, great sides win for years, and clubs that are small today were great once.

namespace
{
using ID = CompetitionID;

constexpr int kLastSeason = DateManager::startYear; // a season is called by the year in which it ends
constexpr int kNobody = -1;

struct Book
{
    ID competition;
    int seasons; // how far back it goes
};
constexpr Book kBooks[] = {
    {ID::EnglandLeague1, 80},  {ID::EnglandLeague2, 34},     {ID::EnglandLeague3, 34},
    {ID::EnglandLeague4, 34},  {ID::EnglandLeague5, 24},     {ID::EnglandLeague6, 19},
    {ID::EnglandLeague7, 18},  {ID::EnglandCup1, 133},       {ID::EnglandCup2, 66},
    {ID::EnglandCup3, 43},     {ID::EnglandCup4, 19},        {ID::ScotlandLeague1, 28},
    {ID::ScotlandLeague2, 13}, {ID::ScotlandLeague3, 13},    {ID::ScotlandCup1, 80},
    {ID::SpainLeague1, 85},    {ID::SpainLeague2, 17},       {ID::SpainCup1, 87},
    {ID::FranceLeague1, 78},   {ID::FranceLeague2, 33},      {ID::FranceLeague3, 16},
    {ID::FranceCup1, 25},      {ID::ItalyLeague1, 81},       {ID::ItalyLeague2, 39},
    {ID::ItalyCup1, 67},       {ID::NetherlandsLeague1, 70}, {ID::NetherlandsCup1, 71},
    {ID::PortugalLeague1, 27}, {ID::PortugalLeague2, 10},    {ID::PortugalCup1, 24},
    {ID::TurkeyLeague1, 68},   {ID::TurkeyLeague2, 12},      {ID::TurkeyCup1, 26},
    {ID::RussiaLeague1, 34},   {ID::RussiaCup1, 33},         {ID::ArgentinaLeague1, 8},
    {ID::ArgentinaCup1, 13},   {ID::BrazilLeague1, 55},      {ID::BrazilLeague2, 12},
    {ID::BrazilLeague3, 3},    {ID::BrazilCup1, 37},         {ID::MexicoLeague1, 29},
    {ID::MexicoCup1, 17},      {ID::BelgiumLeague1, 19},     {ID::BelgiumLeague2, 3},
    {ID::BelgiumCup1, 9},      {ID::SerbianLeague1, 20},     {ID::SerbiaCup1, 12},
    {ID::ChampionsLeague, 72}, {ID::EuropaLeague, 55},       {ID::Copa, 21},
    {ID::EuropaConference, 5}, {ID::SuperCup, 26},           {ID::ClubWC, 20},
};

/// Seasons whose winner the game names elsewhere, or which wars and epidemics cut short.
struct Known
{
    ID competition;
    int firstSeason, lastSeason;
    int clubID;
};
constexpr Known kKnown[] = {
    {ID::EnglandLeague1, 1947, 1947, 36},          {ID::EnglandLeague1, 1948, 1948, 26},
    {ID::EnglandLeague1, 1949, 1950, 132},         {ID::EnglandLeague1, 1951, 1951, 80},
    {ID::EnglandLeague1, 1952, 1952, 25},          {ID::EnglandLeague1, 2023, 2024, 90},
    {ID::EnglandLeague1, 2025, 2025, 36},          {ID::ChampionsLeague, 1955, 1959, 24},
    {ID::ChampionsLeague, 2023, 2023, 90},         {ID::ChampionsLeague, 2024, 2024, 24},
    {ID::ChampionsLeague, 2025, 2025, 3},          {ID::EnglandCup1, 1916, 1919, kNobody},
    {ID::EnglandCup1, 1940, 1945, kNobody},        {ID::NetherlandsLeague1, 1964, 1964, kNobody},
    {ID::NetherlandsLeague1, 2020, 2020, kNobody}, {ID::NetherlandsCup1, 2020, 2020, kNobody},
    {ID::EnglandLeague6, 2021, 2021, kNobody},     {ID::EnglandLeague7, 2021, 2021, kNobody},
};

/// A club in the season that is being told.
struct Side
{
    const ClubPlan* plan;
    int tier;
    float form = 0;                        // above or below today's strength
    float place = 0;                       // in the table, as far as promotion and relegation care
    bool wentUp = false, wentDown = false; // after the season
    bool staysUp = false;                  // the game remembers it among the great ones

    float Strength() const { return plan->strength + form; }
    Country League() const { return plan->club->_countryID; }
};
using Sides = std::vector<Side*>;

/// One of them, the strongest most likely. Who is weaker by `reach` never wins.
Side* DrawWinner(const Sides& sides, float reach)
{
    float best = 0;
    for (const Side* side : sides)
        best = std::max(best, side->Strength());
    std::vector<float> chances;
    for (const Side* side : sides)
    {
        const float chance = std::max(0.0f, 1 - (best - side->Strength()) / reach);
        chances.push_back(chance * chance * chance * chance);
    }
    return sides.empty() ? nullptr : sides[PickByWeight(chances)];
}

class Chronicle
{
public:
    explicit Chronicle(const std::vector<ClubPlan>& clubs)
    {
        for (const ClubPlan& plan : clubs)
            _sides.push_back({&plan, plan.club->_tier});
        for (Side& side : _sides)
            for (const KnownClubs& known : ClubsOfHistory())
                side.staysUp |= std::ranges::find(known.ids, side.plan->club->_clubID) != known.ids.end();
    }

    CompetitionHistoryManager Tell()
    {
        const int seasons = std::ranges::max(kBooks, {}, &Book::seasons).seasons;
        for (_season = kLastSeason; _season > kLastSeason - seasons; --_season)
        {
            UndoPromotions();
            for (const Book& book : kBooks)
                if (_season > kLastSeason - book.seasons)
                    _winners[book.competition].push_back(FindWinner(book.competition));
            LetStrengthWander();
        }
        return Publish();
    }

private:
    int FindWinner(ID competition)
    {
        if (const std::optional<int> known = FindKnown(competition))
            return *known;
        const Side* winner = Play(competition);
        return winner ? winner->plan->club->_clubID : kNobody;
    }

    std::optional<int> FindKnown(ID competition) const
    {
        for (const Known& known : kKnown)
            if (known.competition == competition && known.firstSeason <= _season && _season <= known.lastSeason)
                return known.clubID;
        return _season == kLastSeason ? FindHolder(competition) : std::nullopt;
    }

    /// Last season's winners stand in the clubs' own records and in a new user's, but for those who have gone up.
    std::optional<int> FindHolder(ID competition) const
    {
        if (const League* league = CompetitionManager::GetLeagueByID(competition); league && league->_tier == 1)
            for (const Side& side : _sides)
                if (side.League() == league->_country && side.plan->club->_tier == 1 &&
                    side.plan->club->_lastSeasonRank == 1)
                    return side.plan->club->_clubID;
        RUDUser user;
        switch (competition)
        {
        case ID::ChampionsLeague:
            return user.champsWinner;
        case ID::EuropaLeague:
            return user.uefaWinner;
        case ID::EuropaConference:
            return user.europaConfWinner;
        case ID::Copa:
            return user.copaWinner;
        default:
            const int winner = user.GetDomCupWinner(competition);
            return winner == kNobody ? std::nullopt : std::optional(winner);
        }
    }

    Side* Play(ID competition)
    {
        constexpr float kLeague = 13, kCup = 22; // a cup is open to more clubs than a league
        if (const League* league = CompetitionManager::GetLeagueByID(competition))
            return DrawWinner(Select([&](const Side& side) {
                                  return side.League() == league->_country && side.tier == league->_tier &&
                                         (league->_tier == 1 ? !side.wentDown : side.wentUp);
                              }),
                              kLeague);
        if (const CupData* cup = CompetitionManager::GetCupByID(competition))
            return DrawWinner(
                Select([&](const Side& side) { return side.League() == cup->_country && Enters(*cup, side.tier); }),
                kCup);
        switch (competition)
        {
        case ID::ChampionsLeague:
            return DrawWinner(EuropeansBehind(0), kLeague);
        case ID::EuropaLeague:
            return DrawWinner(EuropeansBehind(20), kLeague);
        case ID::EuropaConference:
            return DrawWinner(EuropeansBehind(40), kLeague);
        case ID::Copa:
            return DrawWinner(Select([](const Side& side) { return side.tier == 1 && Region(side) < 2; }), kLeague);
        default:
            return nullptr; // PlayBetweenChampions settles it
        }
    }

    static bool Enters(const CupData& cup, int tier)
    {
        return std::ranges::any_of(cup._rounds, [&](const CupData::Round& round) {
            return std::ranges::any_of(round._addParticipants,
                                       [&](const CupData::Participants& clubs) { return clubs._tier == tier; });
        });
    }

    /// Nations are numbered by region: the Americas below 200, Europe below 400.
    static int Region(const Side& side) { return static_cast<int>(side.plan->home) / 100; }

    /// Europe's first divisions without their strongest clubs, which play for a greater cup.
    Sides EuropeansBehind(int strongest)
    {
        Sides sides =
            Select([](const Side& side) { return side.tier == 1 && (Region(side) == 2 || Region(side) == 3); });
        std::ranges::stable_sort(sides, std::ranges::greater(), &Side::Strength);
        sides.erase(sides.begin(), sides.begin() + strongest);
        return sides;
    }

    template <class Condition>
    Sides Select(const Condition& condition)
    {
        Sides selected;
        for (Side& side : _sides)
            if (condition(side))
                selected.push_back(&side);
        return selected;
    }

    void LetStrengthWander()
    {
        constexpr float kMemory = 0.93f, kChange = 6;
        for (Side& side : _sides)
            side.form = kMemory * side.form + Around(0, kChange);
    }

    /// To the divisions as they were before the summer.
    void UndoPromotions()
    {
        constexpr float kSurprise = 8;
        for (Side& side : _sides)
        {
            side.place = side.Strength() + Around(0, kSurprise);
            side.wentUp = side.wentDown = false;
        }
        for (const Division& division : Divisions())
            if (division.tier > 1)
                UndoPromotion(division.country, TierAbove(division), division.tier);
    }

    static int TierAbove(const Division& division)
    {
        constexpr int kSecondRegion = 7; // England's sixth and seventh division play side by side
        const bool besideAnother = division.country == Country::England && division.tier == kSecondRegion;
        return division.tier - (besideAnother ? 2 : 1);
    }

    /// The weakest of the upper division had just come up, and the strongest of the lower one had just gone down.
    void UndoPromotion(Country country, int upper, int lower)
    {
        const auto table = [&](int tier) {
            Sides sides = Select([&](const Side& side) {
                return side.League() == country && side.tier == tier && !side.wentUp && !side.wentDown && !side.staysUp;
            });
            std::ranges::stable_sort(sides, {}, &Side::place);
            return sides;
        };
        const Sides above = table(upper), below = table(lower);
        const std::size_t places = std::min({std::size_t{3}, (below.size() + 3) / 4, above.size()});
        for (std::size_t i = 0; i < places; ++i)
        {
            above[i]->tier = lower;
            above[i]->wentUp = true;
            below[below.size() - 1 - i]->tier = upper;
            below[below.size() - 1 - i]->wentDown = true;
        }
    }

    /// Two matches between the continents' champions of the season before, and all books from the oldest season on.
    CompetitionHistoryManager Publish()
    {
        PlayBetweenChampions(ID::SuperCup, ID::EuropaLeague);
        PlayBetweenChampions(ID::ClubWC, ID::Copa);
        CompetitionHistoryManager history;
        for (const auto& [competition, winners] : _winners)
            for (auto winner = winners.rbegin(); winner != winners.rend(); ++winner)
                if (CompetitionManager::IsLeagueOrPlayoffID(competition))
                    history.AddLeagueWinner(competition, *winner, false);
                else
                    history.AddCupWinner(competition, *winner, false);
        return history;
    }

    void PlayBetweenChampions(ID match, ID otherCup)
    {
        constexpr float kFavourite = 0.66f; // the winner of the Champions League
        std::vector<int>& winners = _winners[match];
        for (std::size_t i = 0; i < winners.size(); ++i)
            winners[i] = _winners[Chance(kFavourite) ? ID::ChampionsLeague : otherCup].at(i + 1);
    }

    std::vector<Side> _sides;
    std::map<ID, std::vector<int>> _winners; // newest first
    int _season = kLastSeason;
};
}

engine::Bytes WritePastWinners(const std::vector<ClubPlan>& clubs) { return engine::ToBytes(Chronicle(clubs).Tell()); }
