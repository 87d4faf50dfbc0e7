#include "competitions/competition_manager.h"
#include "competitions/cups/knockout_round.h"
#include "engine/core/numbers.h"
#include "messages/letter.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;

constexpr int kWon = 1, kDrawn = 0, kLost = -1;

/// The entry for so many rounds before the final; the last entry holds for all earlier rounds.
template <std::size_t Size>
int AtDistance(const int (&amounts)[Size], int roundsToFinal)
{
    return amounts[std::clamp(roundsToFinal, 0, static_cast<int>(Size) - 1)];
}

// Broadcasts, by rounds before the final.
constexpr int kCupBroadcast[] = {2000000, 1000000, 400000, 250000, 200000, 150000, 100000, 80000, 75000, 0};
constexpr int kThirdCupFinalBroadcast = 150000, kFourthCupFinalBroadcast = 100000;
constexpr int kSuperCupBroadcast = 1000000;
constexpr int kPlayoffBroadcast = 2000000, kSecondPlayoffRoundBroadcast = 1000000;
constexpr Country kBigMarkets[] = {Country::Argentina, Country::Brazil,  Country::US,    Country::England,
                                   Country::France,    Country::Germany, Country::Italy, Country::Spain};

constexpr std::size_t kTiesOnTelevision = 4, kReturnMatchesOnTelevision = 2; // in each early round

/// The fewer rounds to the final, the more; a cup of lower rank pays less.
struct CupPrizes
{
    int won[8];
    int lost[8];
};
constexpr CupPrizes kCupPrizes[] = {
    {{1800000, 900000, 360000, 180000, 90000, 67500, 27000, 18000}, {900000, 450000}},
    {{100000, 25000, 15000, 10000, 7000, 5000, 5000, 5000}, {50000}},
    {{50000, 16000, 8000, 7000, 6000, 5000, 5000, 5000}, {25000}},
    {{25000, 10000, 5000, 3000, 1000, 1000, 1000, 1000}, {12500}},
};

struct RoundPrize
{
    int won = 0;
    int drawn = 0;
    int lost = 0;
};

/// The round before the league phase pays for taking part. Whoever wins a semi-final is paid after the final.
struct ContinentalPrizes
{
    ID competition;
    int leaguePhase; // its round
    int topEight;    // who also get the play-off's prize, without playing it
    int playoffPlace;
    int eachPlace; // for the last place and each one above it
    RoundPrize rounds[9];
};
constexpr int kPlacesPaid = 36;
constexpr ContinentalPrizes kContinentalPrizes[] = {
    // clang-format off
    {ID::ChampionsLeague,  3, 1700000, 900000, 230000,
     {{}, {380000}, {15700000, 0, 480000}, {1800000, 590000}, {9300000}, {10600000}, {12700000}, {}, {21100000, 0, 15600000}}},
    {ID::EuropaLeague,     2,  600000, 300000,  75000,
     {{}, {4000000, 4000000, 4000000}, {450000, 150000}, {1750000}, {2500000}, {4200000}, {}, {13000000, 0, 7000000}}},
    {ID::EuropaConference, 1,  400000, 200000,  30000,
     {{3000000, 3000000, 3000000}, {400000, 120000}, {800000}, {1300000}, {2500000}, {}, {7000000, 0, 4000000}}},
    {ID::Copa,             1, 1000000, 500000, 120000,
     {{4000000, 4000000, 4000000}, {1000000, 350000}, {5000000}, {7000000}, {9000000}, {}, {15000000, 0, 8000000}}},
    // clang-format on
};

int ForResult(const RoundPrize& prize, int result)
{
    if (result == kWon)
        return prize.won;
    return result == kDrawn ? prize.drawn : result == kLost ? prize.lost : 0;
}

/// Viewers like an underdog: the most uneven ties of the round are shown. A replay takes no first match's place.
bool IsAmongMostUneven(const Fixture& fixture)
{
    const bool isReturnMatch = fixture._replay >= 0;
    FixtureManager::Fixtures ties = GetRound(fixture._compID, fixture._round);
    std::erase_if(ties, [&](const Fixture* tie) {
        const bool isOfOtherKind = isReturnMatch ? tie->_replay < 0 : tie->_replay >= 0 && !tie->IsSecondLegMatch();
        return !tie->HasClubs() || isOfOtherKind;
    });
    std::ranges::sort(ties, {}, [](const Fixture* tie) {
        const int gap = std::abs(tie->_homeTeam->GetClubRating() - tie->_awayTeam->GetClubRating());
        return std::pair(-gap, tie->_gameID); // the list has another order once a game has been loaded
    });
    ties.resize(std::min(ties.size(), isReturnMatch ? kReturnMatchesOnTelevision : kTiesOnTelevision));
    return std::ranges::find(ties, &fixture) != ties.end();
}

enum class Coverage { None, Chosen, Always };

Coverage GetCoverage(const Fixture& fixture)
{
    if (fixture._fixtureType == FixtureType::Playoffs || fixture._fixtureType == FixtureType::SuperCup)
        return Coverage::Always;
    const CupData* cup =
        fixture._fixtureType == FixtureType::DomCup ? CompetitionManager::GetCupByID(fixture._compID) : nullptr;
    if (!cup)
        return Coverage::None;
    const int roundsToFinal = cup->GetRoundCount() - fixture._round;
    if (roundsToFinal <= (cup->_tier <= 2 ? 1 : 0))
        return Coverage::Always;
    const bool isOffered = cup->_tier <= 2 && CompetitionManager::GetBroadcastMatchTVMoney(fixture) > 0;
    return isOffered && IsAmongMostUneven(fixture) ? Coverage::Chosen : Coverage::None;
}

int GetCupBroadcastMoney(const Fixture& fixture)
{
    const CupData* cup = CompetitionManager::GetCupByID(fixture._compID);
    if (!cup)
        return 0;
    const int roundsToFinal = cup->GetRoundCount() - fixture._round;
    if (cup->_tier <= 2)
        return AtDistance(kCupBroadcast, roundsToFinal) / (fixture._replay >= 0 ? 2 : 1);
    if (roundsToFinal > 0)
        return 0;
    return cup->_tier == 3 ? kThirdCupFinalBroadcast : kFourthCupFinalBroadcast;
}

int GetPlayoffBroadcastMoney(const Fixture& fixture)
{
    const int fee = fixture._round == 2 ? kSecondPlayoffRoundBroadcast : kPlayoffBroadcast;
    const int tier = fixture._homeTeam ? fixture._homeTeam->GetTier(true) : 1;
    return tier > 2 ? engine::Truncate<int>(Utils::RoundToSignificantFigure(static_cast<float>(fee / (tier - 1))))
                    : fee;
}
}

bool CompetitionManager::WillFixtureBeTelevised(const Fixture& fixture, Club* sendEmailToClub)
{
    const Coverage coverage = GetCoverage(fixture);
    if (coverage == Coverage::None)
        return false;
    if (const Staff* sender = sendEmailToClub ? sendEmailToClub->GetStaffMember(StaffType::CommercialManager) : nullptr)
        Letter{.kind = coverage == Coverage::Always ? MailType::CupGameAutoTV : MailType::CupGameTV,
               .sender = sender->_name,
               .club = sendEmailToClub,
               .values = {fixture._gameID}}
            .Send();
    return true;
}

int CompetitionManager::GetBroadcastMatchTVMoney(const Fixture& fixture)
{
    int fee = 0;
    switch (fixture._fixtureType)
    {
    case FixtureType::SuperCup:
        return kSuperCupBroadcast;
    case FixtureType::DomCup:
        fee = GetCupBroadcastMoney(fixture);
        break;
    case FixtureType::Playoffs:
        fee = GetPlayoffBroadcastMoney(fixture);
        break;
    default:
        return 0;
    }
    const bool isBigMarket =
        fixture._homeTeam && std::ranges::find(kBigMarkets, fixture._homeTeam->_countryID) != std::end(kBigMarkets);
    return isBigMarket ? fee : fee / 2;
}

int CompetitionManager::GetDomesticCupAwardMoney(int cupTier, int round, int totalRounds, int result)
{
    const CupPrizes& prizes = kCupPrizes[cupTier >= 1 && cupTier <= 3 ? cupTier - 1 : 3];
    if (result == kDrawn)
        return 0;
    return AtDistance(result == kWon ? prizes.won : prizes.lost, totalRounds - round);
}

int CompetitionManager::GetInternationalCupAwardMoney(CompetitionID compID, int round, int result)
{
    const auto prizes = std::ranges::find(kContinentalPrizes, compID, &ContinentalPrizes::competition);
    if (prizes == std::end(kContinentalPrizes) || round < 0 || round >= static_cast<int>(std::size(prizes->rounds)))
        return 0;
    if (round == prizes->leaguePhase)
    {
        if (result == groupStageTop)
            return prizes->topEight + prizes->rounds[round + 1].won;
        if (result == groupStageMid)
            return prizes->playoffPlace;
        if (result > leaguePositionStart)
            return (kPlacesPaid + 1 - (result - leaguePositionStart)) * prizes->eachPlace;
    }
    return ForResult(prizes->rounds[round], result);
}
