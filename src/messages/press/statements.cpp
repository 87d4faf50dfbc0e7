#include "messages/press/statements.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/numbers.h"
#include "match/talk/round_at_stake.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/eleven.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace
{
/// When he goes on to speak of the match's figures.
enum class Figures { Never, AfterDefeat, Always };

/// The stems of the terms for getting through a round and for going out, and how many there are of each.
struct RoundTerms
{
    const char *through, *out;
    int count;
    Figures figures = Figures::Never;
};
constexpr RoundTerms kKnockOut{"PostMatchWinKOCup", "PostMatchLossKOCup", 3};
constexpr RoundTerms kSecondLeg{"PostMatchSecondLegThrough", "PostMatchSecondLegOut", 2};
constexpr RoundTerms kSemiFinal{"PostMatchWinSemi", "PostMatchLossSemi", 3};
constexpr RoundTerms kPlayOffFinal{"PostMatchWinPlayOffFinal", "PostMatchLossPlayOffFinal", 2};
constexpr RoundTerms kCupFinal{"PostMatchWinCupFinal", "PostMatchLossCupFinal", 2, Figures::Always};
constexpr RoundTerms kEuropaFinal{"PostMatchWinEurFinal", "PostMatchLossEurFinal", 2, Figures::Always};
constexpr RoundTerms kChampsFinal{"PostMatchWinCLFinal", "PostMatchLossCLFinal", 2, Figures::AfterDefeat};

const RoundTerms& TermsOf(const RoundAtStake& round, FixtureType type)
{
    using enum RoundAtStake::Stage;
    if (round.stage == Final)
        return type == FixtureType::Playoffs ? kPlayOffFinal
               : type == FixtureType::Europa ? kEuropaFinal
               : type == FixtureType::Champs ? kChampsFinal
                                             : kCupFinal;
    return round.stage == SemiFinal ? kSemiFinal : round.hasTwoLegs ? kSecondLeg : kKnockOut;
}

/// Up to so many match points, the numbers of the six things that a manager may say. The last band has no limit.
struct VerdictBand
{
    int upTo;
    std::array<int, 6> texts;
};
constexpr int kAnyPoints = std::numeric_limits<int>::max();
// clang-format off
constexpr VerdictBand kAfterDefeat[] = {
    {-10, { 1,  2,  3,  4, 88, 88}}, {-8, { 5,  6,  7,  8, 88, 88}}, {-5, { 9, 10, 11, 12, 82, 88}},
    { -3, {13, 14, 15, 16, 83, 89}}, {-1, {17, 18, 19, 20, 84, 89}}, { 1, {21, 22, 23, 24, 85, 88}},
    {  3, {25, 26, 27, 28, 86, 89}}, { 5, {29, 30, 31, 32, 87, 90}}, { 8, {33, 34, 35, 36, 90, 90}},
    {kAnyPoints, {37, 38, 39, 40, 90, 90}},
};
constexpr VerdictBand kAfterDraw[] = {
    { -8, { 1,  2,  3, 84,  4,  4}}, {-6, { 5,  6,  7, 84,  8,  8}}, {-4, { 9, 10, 11, 12, 84, 76}},
    { -2, {13, 14, 15, 16, 84, 77}}, { 0, {17, 18, 19, 20, 83, 78}}, { 2, {21, 22, 23, 24, 83, 79}},
    {  4, {25, 26, 27, 28, 83, 80}}, { 6, {29, 30, 31, 32, 83, 81}},
    {kAnyPoints, {33, 34, 35, 36, 36, 36}},
};
constexpr VerdictBand kAfterWin[] = {
    { -7, { 1,  2,  3, 78,  4,  4}}, {-6, { 5,  6,  7, 78,  8,  8}}, {-4, { 9, 10, 11, 12, 78, 70}},
    { -2, {13, 14, 15, 71, 77, 16}}, { 0, {17, 18, 19, 20, 77, 72}}, { 2, {21, 22, 23, 24, 77, 73}},
    {  5, {25, 26, 27, 28, 76, 74}}, { 7, {29, 30, 31, 32, 76, 76}}, { 9, {33, 34, 35, 75, 36, 36}},
    {kAnyPoints, {37, 38, 39, 76, 40, 40}},
};
// clang-format on

/// Nobody speaks of a rout after a win by one goal, nor of an even match after a clear result: a winner had his
/// troubles then, or a loser the better chances. So the goals of a clear result count away, too.
int PointsForVerdict(const SideOfMatch& side)
{
    constexpr int kWonUnderPressure = -4, kLostOnTop = 3, kMostForOneGoal = 7;
    const int points = engine::Truncate(side.IsClear() ? 2 * side.Lead() + side.Edge() : side.GetMatchPoints());
    if (!side.IsClear())
        return side.Lead() > 0 ? std::min(points, kMostForOneGoal) : points;
    if (side.Lead() > 0)
        return points <= 2 ? std::min(points, kWonUnderPressure) : points;
    return points >= -2 ? std::max(points, kLostOnTop) : points;
}

std::string VerdictFrom(const char* stem, std::span<const VerdictBand> bands, int matchPoints)
{
    Lines verdicts;
    for (const int text : std::ranges::lower_bound(bands, matchPoints, {}, &VerdictBand::upTo)->texts)
        verdicts.Add(Lines::Numbered(stem, text));
    return verdicts.Any();
}

/// A beaten manager may vent his unhappiness; or, while signings are on everybody's mind, ask for players who are as
/// good as he is.
std::string Grievance(Club& club, const Staff& manager)
{
    const int month = DateManager::gameDate.Month();
    const bool isUnhappy = HasHiredManager() && manager._morale < 40;
    const bool wantsSignings =
        manager.GetRating() > club.GetClubRating() && (month == August || month == December || month == January);
    if (!isUnhappy && !wantsSignings)
        return {};
    if (Random::Between(0, 99) > (isUnhappy ? 30 : 50))
        return {};
    return Lines::OneOf(isUnhappy ? "PostMatchLoseManUnhappy" : "PostMatchLoseTextSquadPoor", 3);
}

/// He tries three times to think of something that the figures bear out.
std::string GetMatchStatsText(const SideOfMatch& side)
{
    const auto [onFigures, general] = Statements::GetPotentialMatchStatsStrings(side);
    const auto apt = std::ssize(onFigures.All()), all = apt + std::ssize(general.All());
    for (int tries = 0; tries < 3; ++tries)
        if (Random::Below(0, static_cast<int>(all)) < apt)
            return onFigures.Any();
    return general.Any();
}

/// It takes the place of a plain report of the result, but not of other news.
void CheckMatchPointsForHeadline(const SideOfMatch& side)
{
    using enum NewsPaperHeadline;
    constexpr NewsPaperHeadline kReports[] = {Win,          Draw,           Loss,         WinvBigTeam,   WinvSmallTeam,
                                              DrawvBigTeam, DrawvSmallTeam, LosevBigTeam, LosevSmallTeam};
    constexpr float kClearly = 4;
    const bool shone = side.Lead() > 0 && side.GetMatchPoints() > kClearly;
    const bool flopped = side.Lead() < 0 && side.GetMatchPoints() < -kClearly;
    const Player* named = (shone ? Statements::BestPlayerOf(side) : Statements::WorstPlayerOf(side)).first;
    if (&side.Us() != MyClub() || !(shone || flopped) || !named ||
        (Newspaper::IsPendingNewsPaperHeadline() &&
         std::ranges::none_of(kReports, Newspaper::IsNewspaperHeadlinePending)))
        return;
    Newspaper::SetPendingNewspaper(shone ? NewsHeadlineScoreWin : NewsHeadlineScoreLose, side.fixture._gameID, {},
                                   named->_pID, -1, 1);
    std::ranges::for_each(kReports, Newspaper::ClearNewspaperHeadline);
}
}

PressSpeech Statements::OfManager(const SideOfMatch& side, const Staff& manager)
{
    bool showSecondaryStats = true;
    PressSpeech speech{GetMatchSpecificText(side, showSecondaryStats)};
    if (speech.first.empty())
        speech.first = GetMatchPointsText(side, manager);
    if (showSecondaryStats && side.LeadOnPenalties() == 0)
    {
        speech.second = GetMatchStatsText(side);
        CheckMatchPointsForHeadline(side);
    }
    return speech;
}

std::string Statements::GetMatchSpecificText(const SideOfMatch& side, bool& showSecondaryStats)
{
    const RoundAtStake round = RoundAtStake::Of(side.fixture);
    const Club* winner = RoundAtStake::Winner(side.fixture);
    if (!winner && round.hasTwoLegs)
        return Lines::OneOf(side.Lead() > 0    ? "PostMatchWinFirstLeg"
                            : side.Lead() == 0 ? "PostMatchDrawFirstLeg"
                                               : "PostMatchLossFirstLeg",
                            2);
    if (!winner)
        return {};
    const RoundTerms& terms = TermsOf(round, side.fixture._fixtureType);
    const bool isThrough = winner == &side.Us();
    showSecondaryStats = terms.figures == Figures::Always || (terms.figures == Figures::AfterDefeat && !isThrough);
    return Lines::OneOf(isThrough ? terms.through : terms.out, terms.count, side.Them()._clubName);
}

std::string Statements::GetMatchPointsText(const SideOfMatch& side, const Staff& manager)
{
    const int matchPoints = PointsForVerdict(side);
    if (side.LeadOnPenalties() != 0)
        return Lines::OneOf(side.LeadOnPenalties() > 0 ? "PostMatchWinPens" : "PostMatchLosePens", 2);
    if (side.Lead() > 0)
        return VerdictFrom("PostMatchWinText", kAfterWin, matchPoints);
    if (side.Lead() == 0)
        return VerdictFrom("PostMatchDrawText", kAfterDraw, matchPoints);
    const std::string grievance = Grievance(side.Us(), manager);
    return grievance.empty() ? VerdictFrom("PostMatchLoseText", kAfterDefeat, matchPoints) : grievance;
}

Statements::StatsRemarks Statements::GetPotentialMatchStatsStrings(const SideOfMatch& side)
{
    constexpr int kOfNextMatch[] = {37, 50, 58};
    constexpr int kNothing = 0;
    const MatchStats &ours = side.Ours(), &theirs = side.Theirs();
    const bool won = side.Lead() > 0, lost = side.Lead() < 0;
    const float goalsPerShot = side.Shots() > 0 ? static_cast<float>(ours._goals) / side.Shots() : 0;
    const struct
    {
        bool holds;
        int afterDraw, afterWin, afterDefeat;
    } remarks[] = {
        {side.Possession() < 46, 1, 2, 3},
        {side.Possession() > 54, 4, 5, 6},
        {ours.GetPassAccuracy() > 74, 7, 8, 9},
        {ours.GetPassAccuracy() < 70, 10, 11, 12},
        {ours._shotsOnTarget >= 8, 13, 14, 15},
        {ours._shotsOnTarget >= 4 && ours._shotsOnTarget <= 7, 16, 17, 18},
        {ours._shotsOnTarget <= 2, 19, 20, 21},
        {ours._shotsOffTarget >= 15, 22, 23, 24},
        {side.Shots() <= 5, 25, 26, 27},
        {ours._redCards < theirs._redCards, kNothing, 28, kNothing},
        {ours._redCards > theirs._redCards, kNothing, kNothing, 29},
        {goalsPerShot > 0 && goalsPerShot < 0.4f, 60, 79, 98},
        {theirs._goals >= 2, 61, 80, 99},
        {theirs._goals == 0, 62, 81, kNothing},
        {side.Us()._squadController->GetNumInjuredPlayers() >= 4, 63, 82, 100},
    };
    Lines onFigures, general;
    for (const auto& remark : remarks)
        if (const int text = won    ? remark.afterWin
                             : lost ? remark.afterDefeat
                                    : remark.afterDraw;
            remark.holds && text != kNothing)
            onFigures.Add(Lines::Numbered("MatchStatsText", text));
    if (const auto [best, mark] = BestPlayerOf(side); won && best && mark > 9)
        onFigures.AddRun("MatchStatsTextStarPlayer", 1, 3, SpokenName(*best));
    if (const auto [worst, mark] = WorstPlayerOf(side); lost && worst && mark < 5)
        onFigures.AddRun("MatchStatsTextWorstPlayer", 1, 3);

    const int first = won ? 40 : lost ? 50 : 30;
    const bool goesOn = FixtureManager::AnyRemainingSeasonFixturesForClub(side.Us()._clubID);
    for (int text = first; text < first + 10; ++text)
        if (goesOn || std::ranges::count(kOfNextMatch, text) == 0)
            general.Add(Lines::Numbered("MatchStatsText", text));
    return {onFigures, general};
}

Statements::OfPlayer Statements::GetRandomWinningPlayerText(const SideOfMatch& side)
{
    const SquadController& squad = *side.Us()._squadController;
    const auto goals = [](const Player& player) { return player._lastMatchStats._goals; };
    std::vector<Player*> scorers;
    for (Player* player : squad._lastStartingEleven)
        if (player && goals(*player) > 0)
            scorers.push_back(player);
    for (Player* player : squad._lastStartingSubs)
        if (player && player->_lastClubMatchStartTime >= 0 && goals(*player) > 0)
            scorers.push_back(player);

    if (const Player* top = HighestScoring(scorers, goals); top && Random::Between(0, 99) >= 40)
    {
        if (goals(*top) >= 2)
            return {top, Lines::OneOf("PostMatch2GoalsorMore", 3)};
        if (scorers.size() == 1)
            return {top, Lines::OneOf("PostMatchWinningGoal", 3)};
    }
    return {BestPlayerOf(side).first, Lines::OneOf("PostMatchStarPlayer", 3)};
}

std::pair<Player*, float> Statements::BestPlayerOf(const SideOfMatch& side)
{
    Player* best = nullptr;
    const float mark = side.Us()._squadController->GetLastMatchStarPlayer(side.fixture, nullptr, best);
    return {best, mark};
}

std::pair<Player*, float> Statements::WorstPlayerOf(const SideOfMatch& side)
{
    Player* worst = nullptr;
    const float mark = side.Us()._squadController->GetLastMatchWorstPlayer(nullptr, worst);
    return {worst, mark};
}
