/*
 * Moves a player's match rating as events happen, adds a finished match to his season and career
 * totals, invents a past for him in a new game and passes his bans to his club. UpdateSeasonStats
 * and UpdateLoanPlayerStats both read _lastMatchStats and _lastClubMatchStartTime, so they have to
 * run before ClearLastMatchStats wipes these. Suspensions are not held here: adding, counting down
 * and checking all go through HomeClub(), and a player without one has no bans.
 */
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/format.h"
#include "messages/letter.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Truncate;

namespace
{
/// What a deed does to the match rating, in hundredths: for goalkeepers, defenders, midfielders and forwards.
constexpr std::int16_t kRatingPoints[][4] = {
    {5, 2, 2, 2},             // SuccessfulPass
    {-5, -2, -2, -2},         // FailedPass
    {40, 75, 50, 50},         // Assist
    {200, 100, 100, 100},     // Goal
    {-80, 0, 0, 0},           // Conceded
    {0, 25, 20, 20},          // OnTargetShot
    {0, -10, -10, -15},       // MissedShot
    {0, 5, 5, 5},             // Tackle: a defender wins a dozen balls in a match
    {40, 0, 0, 0},            // Save
    {-200, -200, -200, -200}, // RedCard
    {35, 25, 30, 35},         // TeamGoal
    {0, -35, -30, -25},       // TeamConceded
    {0, 10, 10, 10},          // Clearance
    {0, 25, 20, 20},          // CrossSuccess
    {-15, -15, -15, -10},     // CrossUnsuccessful
    {-15, -20, -15, -15},     // UnSuccessfulDribble
    {15, 15, 15, 20},         // SuccessfulDribble
    {-100, -20, -25, -10},    // Foul
};
// Ratings are kept as whole hundredths, so a match starts at 6.5.
constexpr int kUsualRating = 650;

/// About how many matches a good player of a position needs for a goal (a goalkeeper for a clean sheet) and an assist.
struct MatchesFor
{
    float goal, assist;
};
// Indexed by PlayingPosition, so the rows must keep the order of that enum.
constexpr MatchesFor kMatchesFor[] = {
    {8, 0},    // GK
    {12, 20},  // CB
    {14, 10},  // LB
    {14, 10},  // RB
    {14, 10},  // LWB
    {14, 10},  // RWB
    {14, 10},  // CDM
    {6, 8},    // CM
    {6, 8},    // LM
    {6, 8},    // RM
    {3, 6},    // CAM
    {3, 6},    // LW
    {3, 6},    // RW
    {1.8f, 7}, // CF
};
}

// The newest mark comes first; the two before it move back one place and the oldest drops out.
void Player::NewMatchRating() { _matchRating = {kUsualRating, _matchRating[0], _matchRating[1]}; }

/// Beyond 9 a good deed counts half, so that the best mark is for a match to remember.
void Player::AdjustMatchRating(MatchRatingEvent source)
{
    constexpr int kOutstanding = 900, kWorst = 400, kBest = 950;
    // The role picks the column of kRatingPoints, and from None on there is no column to read.
    if (_lastActiveRole >= PlayerRole::None)
        return;
    // A mark already beyond 9 halves only what is gained from where it stands. A forward on 880
    // who scores reaches 980, which becomes (980 + 900) / 2 = 940; losses count in full.
    const int before = _matchRating[0], threshold = std::max(before, kOutstanding);
    int rating = before + kRatingPoints[static_cast<int>(source)][static_cast<int>(_lastActiveRole)];
    if (rating > threshold)
        rating = (rating + threshold) / 2;
    _matchRating[0] = static_cast<std::int16_t>(std::clamp(rating, kWorst, kBest));
}

// Takes hundredths and bypasses both the halving and the limits of AdjustMatchRating.
void Player::ForceSetMatchRating(int amount) { _matchRating[0] = static_cast<std::int16_t>(amount); }

float Player::GetAverageMatchRating() const
{
    // The division by 3 is in whole numbers, so fractions of a hundredth are lost: 650, 655 and
    // 700 give 668, or 6.68.
    return (_matchRating[0] + _matchRating[1] + _matchRating[2]) / 3 / 100.0f;
}

std::string Player::GetAverageMatchRatingString() const
{
    return engine::FormatValue(GetAverageMatchRating()).ToText("0.0");
}

void Player::ClearLastMatchStats()
{
    _lastMatchStats = {};
    // -1 stands for not having played, since 0 is a start from kick-off and anything above it an
    // entry as substitute.
    _lastClubMatchStartTime = -1;
    cachedDefending = cachedAttacking = -1;
}

// Nothing marks the match as counted, so a second call before the stats are cleared would add it
// again.
void Player::UpdateSeasonStats(bool wasLeague, bool, int)
{
    const PlayerMatchStats& match = _lastMatchStats;
    if (_lastClubMatchStartTime >= 0)
    {
        ++_seasonStats._matchesPlayed;
        ++_careerStats._matchesPlayed;
        // Matches on loan count for his season and career but not for his club.
        _totalMatchesPlayedForClub += !IsOnLoan();
        _seasonStats._subbedOn += _lastClubMatchStartTime > 0;
    }

    _seasonStats._shots += match._shots;
    _seasonStats._assists += match._assists;
    _seasonStats._successfulPasses += match._successfulPasses;
    _seasonStats._failedPasses += match._failedPasses;
    _seasonStats._yellowCards += match._yellowCards;
    _seasonStats._redCards += match._redCards;
    (wasLeague ? _seasonStats._leagueGoals : _seasonStats._nlGoals) += match._goals;
    if (_position != PlayingPosition::GK) // his clean sheets are counted there
        _seasonStats._fouls += match._fouls;

    _careerStats._assists += match._assists;
    _careerStats._goals += match._goals;
    _careerStats._redCards += match._redCards;
}

/// The user is told how his loaned players do elsewhere. Times are match seconds.
void Player::UpdateLoanPlayerStats(bool wasStarPlayer, int matchDuration)
{
    if (!IsOnLoan() || !IsOnLoanFromUser())
        return;
    int minutes = 0;
    if (_lastClubMatchStartTime >= 0)
    {
        // An end time of -1 means he was still on at the end. Coming on at 3600 in a match of 5400
        // gives 1800 / 60 + 1 = 31 minutes; the extra one keeps a late substitute from showing as
        // unused.
        const int end = _lastMatchStats._endTime == -1 ? matchDuration : _lastMatchStats._endTime;
        minutes = std::max((end - _lastClubMatchStartTime) / 60, 0) + 1;
    }
    User().AddLoanedPlayerMatchData(this, minutes, _lastMatchStats._goals, _lastMatchStats._assists, wasStarPlayer,
                                    _matchRating[0] / 100.0f);
}

void Player::UpdateAvailabilityStat(CompetitionID compID)
{
    // Counts the matches he could have been picked for, whether he played or not.
    if (IsAvailableFor(compID))
        ++_seasonStats._matchesAvailableForSelection;
}

void Player::IncrementStarPlayerStat()
{
    ++_seasonStats._starPlayer;
    ++_careerStats._starPlayer;
}

void Player::IncrementCleanSheetsStat()
{
    if (_position != PlayingPosition::GK)
        return;
    // For a goalkeeper the season's _fouls and the career's _goals hold clean sheets, so whoever
    // reads these fields must look at the position first.
    ++_seasonStats._fouls;
    ++_careerStats._goals;
}

void Player::ResetSeasonStats() { _seasonStats = {}; }

void Player::NewSeason()
{
    // The history has to be taken before the reset empties the season.
    _seasonStatsHistorical.InitialiseFromSeasonStats(_seasonStats, _position);
    ResetSeasonStats();
    if (!IsInjured())
    {
        _fitness = 65;
        _matchSharpness = 50;
    }
}

/// A new game gives everybody a past that fits his age, position and character.
void Player::ResetCareerStats()
{
    using engine::Random;
    _careerStats.Reset();
    const int years = GetAge() - 17;
    if (years < 1 || _position >= PlayingPosition::Count)
        return;

    // At 25 he has 8 years behind him, 5 of them as a regular and 3 with fewer matches. With a
    // personality of 80 that makes roughly 216 to 316 matches.
    const int regularYears = std::max(GetAge() - 20, 0);
    const float character = _personality / 100.0f;
    const int asRegular = Truncate(Random::Real(45, 58) * character * regularYears);
    const int matches = Truncate((years - regularYears) * Random::Real(15, 35) * character + asRegular);

    const bool keeper = _position == PlayingPosition::GK;
    // Whole decades only: from 27 on, each goal and assist takes one match more, from 37 on two.
    const int decades = years / 10;
    const MatchesFor& usual = kMatchesFor[static_cast<int>(_position)];
    const float forAssist = usual.assist + decades;
    // A goalkeeper's assist figure can be 0 here, so he must not reach the division.
    const int assists = keeper ? 0 : Truncate(matches / Random::Real(0.9f * forAssist, forAssist));
    // A forward with 80 for both finishing and personality needs 1.8 + 0.6 = 2.4 matches a goal.
    // For a goalkeeper the result is clean sheets, as in IncrementCleanSheetsStat.
    const float forGoal = usual.goal + (220 - (GetFinishing() + _personality)) / 100 + decades;
    const int goals = Truncate(matches / Random::Real(0.9f * forGoal, forGoal));
    // Aggression 70 and behaviour 60 give 60, which over 300 matches means about 4 to 6 red cards;
    // a calm man gets none.
    const float temper = std::max(_aggression + 50 - _behaviour, 0);
    const int redCards = Truncate(temper / Random::Below(3000, 4000) * matches);
    const int awards = Truncate(Random::Real(assists / 8, (assists + goals) / 4.0f));

    _careerStats._matchesPlayed = Truncate<std::uint16_t>(matches);
    _careerStats._assists = Truncate<std::uint16_t>(assists);
    _careerStats._goals = Truncate<std::uint16_t>(goals);
    _careerStats._redCards = Truncate<std::uint8_t>(redCards);
    _careerStats._starPlayer = Truncate<std::uint8_t>(awards);

    // Last season is its share of the career: larger for those who stand out at their club, small without one.
    const float standing = _currentClub
                               ? std::clamp((_overall - _currentClub->GetClubRating()) * 0.08f + 0.9f, 0.1f, 1.8f)
                               : Random::Real(0.2f, 0.4f);
    // The number of seasons to share the career among, so a higher standing makes last season
    // bigger. With 8 years, 5 as a regular and a standing of 0.9 it is 8 / 1.15 / 0.9 = 7.7, and
    // 240 matches leave 31 for last season.
    const float seasons = years / std::min(regularYears * 0.05f + 0.9f, 1.25f) / standing;
    _seasonStatsHistorical.Reset();
    _seasonStatsHistorical._matchesPlayed = Truncate<std::uint8_t>(matches / seasons);
    _seasonStatsHistorical._assists = Truncate<std::uint16_t>(Random::Real(1, 1.4f) * assists / seasons);
    _seasonStatsHistorical._goals = Truncate<std::uint16_t>(Random::Real(1, 1.4f) * goals / seasons);
    _seasonStatsHistorical._redCards = Truncate<std::uint8_t>(redCards / seasons);
    _seasonStatsHistorical._starPlayer = Truncate<std::uint8_t>(awards / seasons);
}

/// Friendlies and under-23 matches have no bans. The user hears of matches that his player will miss.
void Player::SuspendPlayer(int matchCount, CompetitionID comp, bool includesCurrentMatch, int dueToNumYellowCards)
{
    Club* club = HomeClub();
    if (!club || comp == CompetitionID::Friendly || comp == CompetitionID::Under23)
        return;

    // A ban of 3 that includes the current match leaves 2 for the letter, and a ban of 1 leaves
    // none and sends no letter. The club still records the full count.
    const int toMiss = matchCount - includesCurrentMatch;
    if (club == MyClub() && toMiss > 0)
        Letter{.kind = includesCurrentMatch ? MailType::PlayerSuspended : MailType::PlayerSuspendedManyYellows,
               .player = this,
               .competition = comp,
               .values = {toMiss, includesCurrentMatch ? 0 : dueToNumYellowCards},
               .expiry = 3}
            .Send();
    club->AddSuspension(_pID, comp, matchCount);
}

void Player::DecrementSuspension(CompetitionID comp)
{
    if (Club* club = HomeClub())
        club->DecrementSuspension(_pID, comp);
}

bool Player::IsSuspended(CompetitionID compID) const
{
    const Club* club = HomeClub();
    return club && club->CheckForSuspension(_pID, compID);
}

bool Player::IsAvailableFor(CompetitionID compID) const
{
    return !IsInjured() && !_onInternationalDuty && !IsSuspended(compID);
}

int Player::MatchesToMiss() const
{
    const Club* club = HomeClub();
    return club ? club->MatchesToMiss(_pID) : 0;
}

int Player::GetBanDuration(CompetitionID compID) const
{
    const Club* club = HomeClub();
    return club ? club->GetSuspensionDuration(_pID, compID) : 0;
}

std::vector<MatchBan> Player::GetActiveSuspensions() const
{
    const Club* club = HomeClub();
    return club ? club->GetActiveSuspensions(_pID) : std::vector<MatchBan>();
}
