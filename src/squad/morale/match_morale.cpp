#include "squad/morale/club_mood.h"
#include "squad/morale/user_morale_data.h"
#include "world/records/fixture.h"

#include <algorithm>

namespace
{
constexpr float winMoraleChange = 4, drawMoraleChange = 1, loseMoraleChange = -4;
constexpr float cleanSheetMoraleChange = 0.5f;
constexpr float inTeamMoraleChange = 3, onBenchMoraleChange = -1, notInSquadMoraleChange = -3;
constexpr float lossMultiplierWhenNotInSquad = 0.5f;
constexpr float yellowCardMoraleChange = -0.5f, redCardMoraleChange = -3;

/// What a result is worth: the more, the stronger the opponent, and, once the table tells, the higher he stands.
float WorthOfResult(const Fixture& fixture, Club& club, Club& opponent)
{
    constexpr int kMatchesUntilTableTells = 11;
    const float strength = std::clamp(opponent.GetClubRating() / 5.0f - club.GetClubRating() / 5.0f, -3.0f, 3.0f);
    const bool tableTells =
        fixture._fixtureType == FixtureType::League && club._leagueInfo.played > kMatchesUntilTableTells;
    const float table = tableTells ? std::clamp(club._leagueRank / 6.0f - opponent._leagueRank / 6.0f, -2.0f, 2.0f) : 0;
    const Club* winner = fixture.GetWinner();
    return table + strength + (!winner ? drawMoraleChange : winner == &club ? winMoraleChange : loseMoraleChange);
}

/// Players want to play, and to play well. The happier one is, the more a result means to him.
float FeelingAfterMatch(const Player& player, const SquadController& squad, float result, float cleanSheet)
{
    constexpr float kOrdinaryMatch = 6.5f, kOrdinaryMorale = 65;
    const PlayerMatchStats& match = player._lastMatchStats;
    const float cards = match._yellowCards * yellowCardMoraleChange + match._redCards * redCardMoraleChange;
    const float form = (SquadController::GetPlayerMatchPoints(&player) - kOrdinaryMatch) * 0.5f;
    const float share = result * player._morale / kOrdinaryMorale;
    if (squad.WasPlayerInLastStartingEleven(&player))
        return cards + cleanSheet + inTeamMoraleChange + form + share;
    if (squad.WasPlayerOnLastSubsBench(&player))
        return cards + cleanSheet + onBenchMoraleChange + (player._lastClubMatchStartTime > 0 ? form : 0) + share;
    const bool canWait = player._squadStatus == SquadStatus::Prospects;
    return notInSquadMoraleChange * (canWait ? lossMultiplierWhenNotInSquad : 1) + share * lossMultiplierWhenNotInSquad;
}

/// Nobody thinks less of the user for a win. Gives the change, for the result screens.
float JudgeUser(const float& confidence, float change, bool hasWon, void (*update)(float))
{
    const float before = confidence;
    if (change == 0 || (hasWon && MoraleManager::GetAdjustedMoraleChange(before, change) < 0))
        return 0;
    update(change);
    return confidence - before;
}
}

void MoraleManager::UpdateMoralePostMatch(Fixture* activeFixture)
{
    Club* club = MyClub();
    if (!club || !activeFixture || !activeFixture->HasClubs())
        return;
    const Fixture& match = *activeFixture;
    const bool isHome = match._homeTeam == club;
    if (!isHome && match._awayTeam != club)
        return;
    const float result = WorthOfResult(match, *club, isHome ? *match._awayTeam : *match._homeTeam);
    const int conceded = isHome ? match._awayScore - match._awayPenalties : match._homeScore - match._homePenalties;
    const float cleanSheet = conceded == 0 ? cleanSheetMoraleChange : 0;

    const ClubMood mood(*club);
    mood.OfManager(result + cleanSheet);
    mood.OfOtherStaff(result + cleanSheet);
    mood.OfPlayers(
        [&](const Player& player) { return FeelingAfterMatch(player, *club->_squadController, result, cleanSheet); });

    // Results are the hired manager's doing; little of them falls on whoever hired him.
    UserMoraleData& trust = User().userMoraleData;
    const bool hasWon = match.GetWinner() == club;
    trust.lastPostMatchFansConfBoost = JudgeUser(trust.fansConfidenceInYou, result * (HasHiredManager() ? 0.25f : 1),
                                                 hasWon, UpdateFansConfidenceInYou);
    trust.lastPostMatchBoardConfBoost = JudgeUser(trust.boardConfidenceInYou, result * (HasHiredManager() ? 0.15f : 1),
                                                  hasWon, UpdateBoardConfidenceInYou);
    if (result != 0)
    {
        UpdateFansConfidenceInManager(result);
        UpdateBoardConfidenceInManager(result);
    }
    CheckBoardsPatienceWithManager(*club);
    PostMoraleUpdateChecks();
}

/// At a computer club only results count, and nobody is ever unhappy.
void MoraleManager::UpdateAIMoralePostMatch(Club* forClub, Fixture* activeFixture)
{
    if (!forClub || !activeFixture)
        return;
    const Club* winner = activeFixture->GetWinner();
    const float change = !winner ? 0.5f : winner == forClub ? 2 : -2;
    ClubMood(*forClub).ForEverybody([change](auto& person) {
        person._morale = std::clamp(person._morale + change, 70.0f, 95.0f);
        person._moraleChange = change;
    });
}
