/*
 * Fills and settles the play-offs that follow a league season. Fixtures are kept under the
 * play-off ID of one league; where two divisions share a play-off, the other one asks its
 * neighbour for the outcome. After the last league match FillPlayoffs puts clubs into the dated
 * fixtures, PlayoffMatchPlayed carries winners forward, and GetPlayoffOutcome reads from the
 * results who goes up and who goes down. Places come from the order of _teams, so the table must
 * be sorted before anything is filled.
 */
#include "competitions/competition_manager.h"
#include "competitions/cups/two_legged_tie.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "world/persistence/data_manager.h"

#include <algorithm>
#include <stdexcept>

namespace
{
using Fixtures = FixtureManager::Fixtures;

using Dates = std::vector<TargetDate>;

// Week, day, one match, round.
// clang-format off
const Dates kTwoLegs{{46, Tuesday, 1, 1}, {46, Thursday, 1, 1}};
const Dates kKnockout{{46, Tuesday, 1, 1}, {46, Tuesday, 1, 2}, {47, Wednesday, 1, 3}};
const Dates kSixTeams{
    {45, Thursday, 1, 1}, {45, Thursday, 1, 2}, {45, Sunday, 1, 3}, {45, Sunday, 1, 4}, {47, Wednesday, 1, 5}};
const Dates kSixTeamsOfLowerLeagues{
    {44, Wednesday, 1, 1}, {44, Wednesday, 1, 2}, {44, Sunday, 1, 3}, {44, Sunday, 1, 4}, {45, Sunday, 1, 5}};

/// Two first legs, two second legs and the final. The upper divisions play on evenings of their own.
Dates StandardDates(int tier)
{
    switch (tier)
    {
    case 2:
        return {{45, Friday, 1, 1}, {45, Saturday, 1, 1}, {45, Monday, 1, 1}, {46, Tuesday, 1, 1}, {47, Wednesday, 1, 2}};
    case 3:
        return {{45, Saturday, 1, 1}, {45, Sunday, 1, 1}, {46, Thursday, 1, 1}, {46, Friday, 1, 1}, {47, Wednesday, 1, 2}};
    case 4:
        return {{45, Thursday, 1, 1}, {45, Saturday, 1, 1}, {45, Sunday, 1, 1}, {46, Wednesday, 1, 1}, {47, Wednesday, 1, 2}};
    default:
        return {{44, Wednesday, 1, 1}, {44, Wednesday, 1, 1}, {44, Sunday, 1, 1}, {44, Sunday, 1, 1}, {45, Sunday, 1, 2}};
    }
}
// clang-format on

Fixtures ByDate(CompetitionID playoff)
{
    Fixtures fixtures = FixtureManager::GetAllFixturesForCompetition(playoff);
    // All four legs of a standard play-off carry round 1, so only the date tells first legs (index
    // 0 and 1) from second legs (2 and 3). In the lower divisions two legs share a day; the stable
    // sort keeps those in the order the manager gave them.
    std::ranges::stable_sort(fixtures, {}, [](const Fixture* match) -> const Date& { return match->_matchDate; });
    return fixtures;
}

Fixtures ByRound(CompetitionID playoff)
{
    Fixtures fixtures = FixtureManager::GetAllFixturesForCompetition(playoff);
    std::ranges::stable_sort(fixtures, {}, &Fixture::_round);
    return fixtures;
}

Fixture* FirstOfRound(CompetitionID playoff, int round)
{
    const Fixtures fixtures = FixtureManager::GetAllFixturesForCompetition(playoff);
    const auto found = std::ranges::find(fixtures, round, &Fixture::_round);
    return found == fixtures.end() ? nullptr : *found;
}

// True for the upper league of such a tie, which owns its fixtures. OneUpOneDown is left out: that
// league only sends a club into the tie of the league above.
bool IsTwoLegged(League::PlayoffType playoffs)
{
    return playoffs == League::PlayoffType::OneDownOneUp || playoffs == League::PlayoffType::OneUpAndOneDown;
}
}

std::vector<TargetDate> League::GetPlayoffDates() const
{
    switch (_playoffs)
    {
    case PlayoffType::Standard:
        return StandardDates(_tier);
    case PlayoffType::SixTeam:
        return _tier < 5 ? kSixTeams : kSixTeamsOfLowerLeagues;
    case PlayoffType::OneDownOneUp:
    case PlayoffType::OneUpAndOneDown:
        return kTwoLegs;
    case PlayoffType::ThreeFromThisOneFromAbove:
    case PlayoffType::ThreeFromBelowOneFromThisAndThreeFromThisOneFromAbove:
        return kKnockout;
    default:
        return {};
    }
}

int League::PromotionPlayoffCount() const
{
    switch (_playoffs)
    {
    case PlayoffType::Standard:
        return 4;
    case PlayoffType::OneUpOneDown:
    case PlayoffType::OneUpAndOneDown:
        return 1;
    case PlayoffType::SixTeam:
        return 6;
    case PlayoffType::ThreeFromThisOneFromAbove:
    case PlayoffType::ThreeFromBelowOneFromThisAndThreeFromThisOneFromAbove:
        return 3;
    default:
        return 0;
    }
}

bool League::HasRelegationPlayoff() const { return IsTwoLegged(_playoffs) || HasKnockoutWithLeagueBelow(); }

int League::RelegationPlayoffCount() const { return HasRelegationPlayoff() ? 1 : 0; }

int League::GetPromotionCount(bool automaticOnly) const
{
    // However many clubs take part, the play-off adds one place at most: two automatic places and
    // a four-club play-off make 3, not 6.
    return _automaticPromotion + (!automaticOnly && PromotionPlayoffCount() > 0 ? 1 : 0);
}

int League::GetRelegationCount(bool automaticOnly) const
{
    return _automaticRelegation + (automaticOnly ? 0 : RelegationPlayoffCount());
}

bool League::HasKnockoutWithLeagueAbove() const
{
    return _playoffs == PlayoffType::ThreeFromThisOneFromAbove ||
           _playoffs == PlayoffType::ThreeFromBelowOneFromThisAndThreeFromThisOneFromAbove;
}

bool League::HasKnockoutWithLeagueBelow() const
{
    return _playoffs == PlayoffType::ThreeFromBelowOneFromThis ||
           _playoffs == PlayoffType::ThreeFromBelowOneFromThisAndThreeFromThisOneFromAbove;
}

bool League::WaitsForPlayoff(const Club& club) const
{
    const League* above = LeagueAbove();
    // Holds only while this league is over and the one above is not, so the opponent is still
    // open. With two automatic places and three for the play-off it covers ranks 3 to 5.
    return above && above->HasRelegationPlayoff() && AllPlayed() && !above->AllPlayed() &&
           club._leagueRank > _automaticPromotion && club._leagueRank <= _automaticPromotion + PromotionPlayoffCount();
}

League* League::LeagueAbove() const { return CompetitionManager::GetLeague(_country, _tier - 1); }
League* League::LeagueBelow() const { return CompetitionManager::GetLeague(_country, _tier + 1); }
// Positions count from 1 and mean the table only while _teams is sorted; at() throws for a place
// outside the list.
Club* League::AtPosition(int position) const { return _teams.at(static_cast<std::size_t>(position - 1)); }
// The last place above automatic relegation: with 24 clubs and 3 going down directly, position 21.
Club* League::AtPlayoffPlace() const { return AtPosition(_teamCount - _automaticRelegation); }

Club* League::RandomClubFromOutside() const
{
    const int outside = CompetitionManager::GetLeagueCountForCountry(_country) + 1;
    std::vector<Club*> clubs;
    for (Club* club : DataManager::Instance()->Clubs)
        if (club->_countryID == _country && club->_tier == outside)
            clubs.push_back(club);
    if (clubs.empty())
        throw std::runtime_error("No dummy teams found for promotion into bottom league " + engine::NameOf(_country) +
                                 " " + std::to_string(_tier));
    return engine::Random::AnyOf(clubs);
}

void League::FillPlayoffs()
{
    League* above = LeagueAbove();
    League* below = LeagueBelow();
    // A shared play-off needs both final tables. The league that ends first finds its neighbour
    // unfinished and leaves the fixtures empty; the later one fills them, even where they belong
    // to the neighbour.
    const bool aboveIsOver = above && above->AllPlayed(), belowIsOver = below && below->AllPlayed();
    switch (_playoffs)
    {
    case PlayoffType::Standard:
        FillStandardPlayoff();
        break;
    case PlayoffType::SixTeam:
        FillSixTeamPlayoff();
        break;
    case PlayoffType::OneUpOneDown:
    case PlayoffType::OneDownOneUp:
    case PlayoffType::OneUpAndOneDown:
        if (aboveIsOver && _playoffs != PlayoffType::OneDownOneUp)
            above->FillTieWithLeagueBelow();
        if ((belowIsOver || _bottomLeague) && _playoffs != PlayoffType::OneUpOneDown)
            FillTieWithLeagueBelow();
        break;
    default:
        // The knockout's fixtures belong to the lower league, so the filling runs on `below` in
        // the first case and on this league in the second. A league in the middle can do both.
        if (HasKnockoutWithLeagueBelow() && belowIsOver)
            below->FillKnockoutWithLeagueAbove();
        if (HasKnockoutWithLeagueAbove() && aboveIsOver)
            FillKnockoutWithLeagueAbove();
        break;
    }
}

/// The lower club is at home first.
void League::FillStandardPlayoff()
{
    const Fixtures matches = ByDate(_playoffID);
    // With two automatic places first is 3: 6th meets 3rd in matches 0 and 2, 5th meets 4th in
    // matches 1 and 3.
    const int first = _automaticPromotion + 1;
    DrawTie(*matches.at(0), *matches.at(2), AtPosition(first + 3), AtPosition(first));
    DrawTie(*matches.at(1), *matches.at(3), AtPosition(first + 2), AtPosition(first + 1));
}

/// The best two wait for the winners of the other four.
void League::FillSixTeamPlayoff()
{
    const Fixtures matches = ByRound(_playoffID);
    // With one automatic place first is 2: 4th plays 7th and 5th plays 6th, while 2nd and 3rd
    // stand as home clubs with the away side open.
    const int first = _automaticPromotion + 1;
    matches.at(0)->SetClubs(AtPosition(first + 2), AtPosition(first + 5));
    matches.at(1)->SetClubs(AtPosition(first + 3), AtPosition(first + 4));
    matches.at(2)->SetClubs(AtPosition(first), nullptr);
    matches.at(3)->SetClubs(AtPosition(first + 1), nullptr);
}

void League::FillTieWithLeagueBelow()
{
    const Fixtures matches = ByDate(_playoffID);
    const League* below = LeagueBelow();
    Club* challenger = below ? below->AtPosition(below->_automaticPromotion + 1) : RandomClubFromOutside();
    DrawTie(*matches.at(0), *matches.at(1), challenger, AtPlayoffPlace());
}

void League::FillKnockoutWithLeagueAbove()
{
    const Fixtures matches = ByRound(_playoffID);
    // Runs on the lower league. The upper club has to be the home side of round 1, because
    // GetPlayoffOutcome looks for it there.
    const int first = _automaticPromotion + 1;
    matches.at(0)->SetClubs(LeagueAbove()->AtPlayoffPlace(), AtPosition(first + 2));
    matches.at(1)->SetClubs(AtPosition(first), AtPosition(first + 1));
}

/// Winners move on.
void League::PlayoffMatchPlayed(const Fixture& fixture)
{
    if (_playoffs == PlayoffType::Standard)
    {
        Fixtures firstLegs = ByDate(_playoffID);
        // Leaves the first legs in date order. Both ties are worked out again after each match of
        // round 1 and the final is set from both, so it does not matter which is settled first.
        std::erase_if(firstLegs, [](const Fixture* match) { return match->_round != 1 || match->_replay >= 0; });
        Club *home = DecideTie(*firstLegs.at(0)).winner, *away = DecideTie(*firstLegs.at(1)).winner;
        if (fixture._round == 1)
            GetPlayoffFinal()->SetClubs(home, away);
        return;
    }

    const Fixtures matches = ByRound(_playoffID);
    Club* winner = fixture.GetWinner();
    if (_playoffs == PlayoffType::SixTeam && fixture._round <= 2)
    {
        // Round 1 leads to index 2, which is round 3, and round 2 to index 3, which is round 4.
        // The home club waiting there is kept.
        Fixture& next = *matches.at(fixture._round + 1u);
        next.SetClubs(next._homeTeam, winner);
    }
    else if (fixture._round < FinalRound() && (_playoffs == PlayoffType::SixTeam || HasKnockoutWithLeagueAbove()))
    {
        Fixture& final = *GetPlayoffFinal();
        // The two matches before the final fill one side each and leave the other as it is. With
        // the final in round 5, round 3 gives the home club and round 4 the away club; with the
        // final in round 3, rounds 1 and 2 do so.
        const bool isHome = fixture._round == FinalRound() - 2;
        final.SetClubs(isHome ? winner : final._homeTeam, isHome ? final._awayTeam : winner);
    }
}

int League::FinalRound() const
{
    if (_playoffs == PlayoffType::SixTeam)
        return 5;
    // Two-legged ties get 2 as well, a round none of their dates has: GetPlayoffFinal finds no
    // match for them, and GetRevenueType treats both legs as home matches.
    return HasKnockoutWithLeagueAbove() ? 3 : 2;
}

Fixture* League::GetPlayoffFinal() const { return FirstOfRound(_playoffID, FinalRound()); }

bool League::GoToExtraTime(const Fixture& fixture)
{
    if (fixture._fixtureType != FixtureType::Playoffs)
        return false;
    const bool isTie = IsTwoLegged(_playoffs) || (_playoffs == PlayoffType::Standard && fixture._round == 1);
    return isTie ? IsLevelAfterBothLegs(fixture) : fixture._homeScore == fixture._awayScore;
}

RevenueType League::GetRevenueType(const Fixture& fixture)
{
    const bool isFinal = fixture._fixtureType == FixtureType::Playoffs && fixture._round == FinalRound();
    return isFinal ? RevenueType::Neutral : RevenueType::Home;
}

League::PlayoffOutcome League::GetPlayoffOutcome() const
{
    if (IsTwoLegged(_playoffs))
    {
        const Fixture* match = FirstOfRound(_playoffID, 1);
        const TieResult tie = match ? DecideTie(*match) : TieResult();
        // Tier numbers grow downwards, so the lower club has the greater one. If the upper club
        // wins, or loses but is kept in the leagues, both fields stay null and nobody moves.
        const bool lowerClubWon = tie.winner && tie.winner->GetTier(true) > tie.loser->GetTier(true);
        if (!lowerClubWon || CompetitionManager::IsKeptInTheLeagues(tie.loser))
            return {};
        return {tie.winner, tie.loser};
    }

    const Fixture* final = GetPlayoffFinal();
    Club* winner = final ? final->GetWinner() : nullptr;
    if (!HasKnockoutWithLeagueAbove() || !final)
        return {winner, nullptr};
    const Fixture& opener = *FirstOfRound(_playoffID, 1);
    Club* upperClub = opener._homeTeam; // its first defeat costs it its place, whoever takes that later
    // The upper club is down once it has lost round 1, even before the final is played, or once
    // another club has won the final. If it wins the final itself, the empty outcome leaves both
    // divisions as they are.
    const bool isDown = opener.GetLoser() == upperClub || (winner && winner != upperClub);
    return isDown ? PlayoffOutcome{winner, upperClub} : PlayoffOutcome{};
}

Club* League::BeatenFinalist(const Fixture& match) const
{
    if (IsTwoLegged(_playoffs))
        return DecideTie(match).loser;
    return match._round == FinalRound() ? match.GetLoser() : nullptr;
}

Club* League::PromotionPlayoffWinner() const
{
    // The challenger from this league plays in a tie owned by the league above. Under
    // OneUpAndOneDown this league's own tie would name a club coming up from below instead.
    const bool playsInTieAbove = _playoffs == PlayoffType::OneUpOneDown || _playoffs == PlayoffType::OneUpAndOneDown;
    if (playsInTieAbove)
        return LeagueAbove() ? LeagueAbove()->GetPlayoffOutcome().up : nullptr;
    return PromotionPlayoffCount() > 0 ? GetPlayoffOutcome().up : nullptr;
}

Club* League::RelegationPlayoffLoser() const
{
    if (IsTwoLegged(_playoffs))
        return GetPlayoffOutcome().down;
    return HasKnockoutWithLeagueBelow() && LeagueBelow() ? LeagueBelow()->GetPlayoffOutcome().down : nullptr;
}
