#include "match/commentary/commentator.h"

#include "engine/text/terms.h"
#include "match/day/match_story.h"

namespace
{
constexpr float kSecondsOfALine = 1, kSecondsToGoalLine = 1.5f;
constexpr int quietCommentaryTimes[] = {100, 250, 400, 500, 650}; // ticks
constexpr int kQuietMomentLasts = 50;

std::uint64_t SeedFor(const Fixture& match)
{
    return static_cast<std::uint64_t>(match.GetMatchDate().DayNumber()) * 10'000 + match._homeTeamID;
}
}

Commentator::Commentator(MatchEngine& match, const MatchStory& story)
    : _match(match), _story(story), _lines(SeedFor(*match._activeFixture))
{
    ListenToPlay();
    ListenToPeriods();
}

void Commentator::ListenToPlay()
{
    _listening += _match.ShotMade_Event.Subscribe(
        [this](Player* striker, bool onTarget, ShotType shotType) { ShotMade(striker, onTarget, shotType); });
    _listening += _match.GoalScored_Event.Subscribe([this](Player* scorer, ShotType shotType) {
        ShotMade(scorer, true, shotType);
        AddCommentary(_lines.Goal(*scorer), scorer, kSecondsToGoalLine);
    });
    _listening += _match.KeeperSave_Event.Subscribe([this](Player* keeper, bool parry) {
        if (keeper)
            AddCommentary(_lines.Save(*keeper, parry), keeper, shotResultDelay);
    });
    _listening += _match.FoulEvent.Subscribe(std::bind_front(&Commentator::FoulEvent, this));
    _listening += _match.Cross_Event.Subscribe([this](Player* crosser) { lastCrosser = crosser; });
    _listening += _match.CornerTaken_Event.Subscribe([this](Player* taker) {
        lastCrosser = taker;
        AddCommentary(_lines.CornerTaken(*taker), taker);
    });
    _listening += _match.CornerCleared_Event.Subscribe([this](Player* clearer) {
        if (clearer)
            AddCommentary(_lines.CornerCleared(*clearer), clearer, minMessageTime);
    });
    _listening += _match.CornerInterceptedByKeeper_Event.Subscribe(
        [this](Player* keeper) { AddCommentary(_lines.CornerCaught(*keeper), keeper, minMessageTime); });
    _listening += _match.GamePlan_Event.Subscribe([this](Club* club, Staff* manager, GamePlan plan, bool areTied) {
        gamePlanCommentary[club == _match.GetTeam(0)->_club ? 0 : 1] =
            _lines.GamePlanChanged(*club, manager, plan, areTied);
        ShowGamePlanCommentaryIfPossible();
    });
    _listening += _match.QuietCommentaryEvent.Subscribe(
        [this](Fixture*, MatchSquad*, MatchSquad*, int matchTicks) { SetupAdditionalCommentary(matchTicks); });
}

void Commentator::ListenToPeriods()
{
    _listening += _match.Kickoff_Event.Subscribe([this] {
        nextQuietCommentaryIdx = 0;
        ShowCommentary({});
    });
    _listening += _match.EndOfHalf_Event.Subscribe([this](int) { ShowCommentary({}); });
    _listening += _match.EndOfMatch_Event.Subscribe([this] { ShowCommentary({engine::Terms::Get("C_Fulltime")}); });
    _listening += _match.SkipMatch_Event.Subscribe([this] {
        FallSilent();
        skipMatch = true;
    });
    _listening += _match.MatchSpeedBoostStart_Event.Subscribe([this] {
        FallSilent();
        doingSpeedBoost = true;
    });
    _listening += _match.MatchSpeedBoostEnd_Event.Subscribe([this] { doingSpeedBoost = false; });
}

void Commentator::ShowCommentary(Line line)
{
    if (IsSilenced())
        return;
    _isSpeaking = !line.text.empty();
    timeSinceLastCommentary = 0;
    Spoke.Raise(line);
}

void Commentator::AddCommentary(std::string text, const Player* about, float delay)
{
    Line line{std::move(text), about->_squadRef == _match.GetTeam(0) ? 0 : 1};
    if (delay <= 0)
        ShowCommentary(std::move(line));
    else if (!IsSilenced())
        upcomingCommentary.push_back({delay, std::move(line)});
}

void Commentator::FallSilent()
{
    upcomingCommentary.clear();
    ShowCommentary({});
}

/// Of lines that fall due together, the one that has waited longest stays.
void Commentator::Step(float seconds)
{
    timeSinceLastCommentary += seconds;
    if (_isSpeaking && timeSinceLastCommentary >= kSecondsOfALine)
        ShowCommentary({});
    for (UpcomingCommentary& upcoming : upcomingCommentary | std::views::reverse)
        if ((upcoming.delay -= seconds) <= 0)
            ShowCommentary(upcoming.line);
    std::erase_if(upcomingCommentary, [](const UpcomingCommentary& upcoming) { return upcoming.delay <= 0; });
    ShowGamePlanCommentaryIfPossible();
}

void Commentator::ShowGamePlanCommentaryIfPossible()
{
    for (int team = 0; team < 2; ++team)
        if (!gamePlanCommentary[team].empty() && !_isSpeaking && upcomingCommentary.empty() && _match.IsActive())
            ShowCommentary({std::exchange(gamePlanCommentary[team], {}), team});
}

/// The header from a corner waits until the corner has been announced.
void Commentator::ShotMade(Player* striker, bool onTarget, ShotType shotType)
{
    const bool isCorner = shotType == ShotType::Corner;
    shotResultDelay = isCorner ? 1.5f : shotType == ShotType::Penalty ? 1 : 0.8f;
    AddCommentary(_lines.Shot(*striker, shotType, lastCrosser), striker, isCorner ? minMessageTime : 0);
    if (!onTarget)
        AddCommentary(_lines.Miss(), striker, shotResultDelay);
}

void Commentator::FoulEvent(bool isPenalty, int card, Player* challenger, Player* victim)
{
    if (std::string line = _lines.Foul(isPenalty, card, *challenger, *victim); !line.empty())
        AddCommentary(std::move(line), challenger);
    if (isPenalty)
        AddCommentary(engine::Terms::Get("PEN_1"), victim, kSecondsOfALine);
}

/// Each quiet moment gives one remark at most, when he has been silent for a second.
void Commentator::SetupAdditionalCommentary(int matchTicks)
{
    const auto isLeft = [this] { return nextQuietCommentaryIdx < std::size(quietCommentaryTimes); };
    while (isLeft() && quietCommentaryTimes[nextQuietCommentaryIdx] + kQuietMomentLasts < matchTicks)
        ++nextQuietCommentaryIdx;
    if (!isLeft() || matchTicks < quietCommentaryTimes[nextQuietCommentaryIdx] ||
        timeSinceLastCommentary < kSecondsOfALine)
        return;
    ++nextQuietCommentaryIdx;
    if (const std::optional<Line> remark = _lines.QuietRemark(_match, _story.GetThirdsPossessions()))
        ShowCommentary(*remark);
}
