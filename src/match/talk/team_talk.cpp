#include "match/talk/team_talk.h"

#include "match/match_engine.h"
#include "match/talk/half_time_remarks.h"
#include "match/talk/lines.h"
#include "squad/eleven.h"
#include "squad/spoken_name.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

using engine::Random;

const TeamTalk::Options TeamTalk::attackingOptions = {{
    {DiarySession::shootingFinishing, "TalkFinishing", "TTInPoss_Finishing"},
    {DiarySession::attackingCrosses, "TalkCrosses", "TTInPoss_AtkCross"},
    {DiarySession::attackingWideAreas, "TalkWings", "TTInPoss_AtkWide"},
    {DiarySession::attackingCentrally, "TalkMiddle", "TTInPoss_AtkCentral"},
    {DiarySession::attackingSetPlays, "TalkSetPieces", "TTInPoss_AtkSetPlays"},
}};
const TeamTalk::Options TeamTalk::defendingOptions = {{
    {DiarySession::defendingTheBox, "TalkBox", "TTOutPoss_DefBox"},
    {DiarySession::defendingCrosses, "TalkCrosses", "TTOutPoss_DefCross"},
    {DiarySession::defendingWideAreas, "TalkWings", "TTOutPoss_DefWide"},
    {DiarySession::defendingCentrally, "TalkMiddle", "TTOutPoss_DefMiddle"},
    {DiarySession::defendingSetPlays, "TalkSetPieces", "TTOutPoss_DefSetPlays"},
}};

namespace
{
constexpr float kEvenHalf = 8;

constexpr struct
{
    float warmth;
    const char *opening, *ahead, *level, *behind;
} kTones[] = {
    {14, "TTPosGeneric", "TTWin_PosPos", "TTDraw_PosPos", "TTLose_PosPos"},
    {12, "TTPosGeneric", "TTWin_Pos", "TTDraw_Pos", "TTLose_Pos"},
    {8, "TTNegGeneric", "TTWin_Neg", "TTDraw_Neg", "TTLose_Neg"},
    {6, "TTNegGeneric", "TTWin_NegNeg", "TTDraw_NegNeg", "TTLose_NegNeg"},
};

constexpr struct
{
    const char* speech;
    int lift;
} kWordsForOne[] = {{"TTInd_Pos", 1}, {"TTInd_Symp", 3}, {"TTInd_Neg", -2}};
constexpr int kPlaysWell = 650;

std::vector<Player*> OnThePitch(const MatchSquad& side)
{
    std::vector<Player*> players(side._activePlayers.begin(), side._activePlayers.end());
    std::erase(players, nullptr);
    return players;
}

int MarkOf(const Player* player) { return player->_matchRating[0]; }

float PerformanceOf(const MatchSquad& side, const MatchSquad& opponents)
{
    const std::vector<Player*> players = OnThePitch(side);
    float marks = 0;
    for (const Player* player : players)
        marks += MarkOf(player) / 100.0f;
    const MatchStats& stats = side._stats;
    const float ball =
        stats._possession > 0 ? stats._possession / (stats._possession + opponents._stats._possession) : 0;
    return marks / players.size() + stats._goals + 0.5f * stats._shotsOnTarget + 0.25f * stats._shotsOffTarget +
           5 * ball + 0.25f * stats._corners;
}

/// Players respond best to a little more warmth than they have earned.
float ResponseTo(float warmthBeyondMerit)
{
    const float gap = warmthBeyondMerit;
    return gap >= 5 ? 0.6f : gap > 3 ? 1.1f : gap > 0 ? 1.5f : gap > -3 ? 1.2f : gap > -5 ? 0.8f : 0.5f;
}

int LeastDrilled(const TeamTalk::Options& options)
{
    const auto drill = [](const TeamTalk::Focus& focus) {
        return User().diary.GetTacticalEffectivenessForEvent(focus.session);
    };
    return static_cast<int>(std::ranges::min_element(options, {}, drill) - options.begin());
}
}

TeamTalk::TeamTalk(MatchEngine& match)
    : selectedTone(ToneOptions::realistic), selectedAttack(LeastDrilled(attackingOptions)),
      selectedDefence(LeastDrilled(defendingOptions)), _match(match), _ours(*match.GetTeam(match.UsersSide())),
      _theirs(*match.GetTeam(1 - match.UsersSide()))
{
    ChoosePlayersToAddress();
}

/// The best, the worst, and for encouragement one of the five ablest others who is below his level, or else the second
/// worst. One who is only just coming on has done nothing yet that could be judged.
void TeamTalk::ChoosePlayersToAddress()
{
    constexpr int kAblest = 5;
    std::vector<Player*> players = OnThePitch(_ours);
    const std::vector<Player*> judged = Those(
        players, [now = _match.GetMatchTime()](const Player& player) { return player._lastClubMatchStartTime < now; });
    if (judged.size() >= individualPlayerQuestions.size())
        players = judged;
    std::ranges::stable_sort(players, std::greater(), MarkOf);
    Player *best = players.front(), *worst = players.back();
    std::erase_if(players, [&](const Player* player) { return player == best || player == worst; });
    Player* secondWorst = players.empty() ? worst : players.back();

    std::ranges::stable_sort(players, std::greater(), &Player::GetRoundedOverallRating);
    players.resize(kAblest);
    Player* belowHisLevel = HighestScoring(
        players, [](const Player& player) { return -MarkOf(&player); },
        [](const Player& player) {
            return player.GetRole() != PlayerRole::GoalKeeper && MarkOf(&player) < kPlaysWell;
        });
    individualPlayerQuestions = {best, belowHisLevel ? belowHisLevel : secondWorst, worst};
}

std::string TeamTalk::GetIntroSpeechAndAddEffect()
{
    const auto& tone = kTones[static_cast<int>(selectedTone)];
    const int lead = _ours._stats._goals - _theirs._stats._goals;
    const float edge = PerformanceOf(_ours, _theirs) - PerformanceOf(_theirs, _ours);
    const float merit = kEvenHalf + edge;
    openingResponseImpact = std::clamp(ResponseTo(tone.warmth - merit) * (merit + 4 + 2 * lead), 6.0f, 15.0f);
    openingResponseAiMatchRating = std::clamp(kEvenHalf - edge + 4 - 2 * lead, 6.0f, 15.0f);

    Lines openings;
    openings.AddRun(tone.opening, 1, 4);
    if (!HalfTimeRemark::OnTie(_ours, _theirs, *_match._activeFixture)) // else the day's score isn't what counts
        openings.Add(lead > 0 ? tone.ahead : lead == 0 ? tone.level : tone.behind);
    return openings.Any();
}

std::string TeamTalk::GetAttackDefenceSpeechAndAddEffect()
{
    const Focus &attack = attackingOptions.at(selectedAttack), &defence = defendingOptions.at(selectedDefence);
    _match.SetHalfTimeTeamTalkAttackingBoost(attack.session);
    _match.SetHalfTimeTeamTalkDefendingBoost(defence.session);
    return Lines::Of(attack.speech) + "\n\n" + Lines::Of(defence.speech);
}

/// Whoever needs no comfort is spurred on.
std::string TeamTalk::GetIndividualSpeech() const
{
    const bool isSpurredOn = selectedPlayerFocus == PlayerFocusOptions::encourage && MarkOf(&Addressed()) >= kPlaysWell;
    const char* speech = isSpurredOn ? "TTInd_SympWell" : kWordsForOne[static_cast<int>(selectedPlayerFocus)].speech;
    return Lines::AnyWording(speech, SpokenName(Addressed()));
}

std::string TeamTalk::GetClosingSpeech() { return Lines::AnyWording("TTClose"); }

std::vector<Player*> TeamTalk::Listeners() const
{
    std::vector<Player*> players = OnThePitch(_ours);
    std::ranges::copy_if(_ours._reserves, std::back_inserter(players), std::identity());
    return players;
}

std::optional<float> TeamTalk::DrawReaction() const
{
    if (openingResponseImpact <= Random::Below(0, 30))
        return std::nullopt;
    return Random::Real(openingResponseImpact - 6, openingResponseImpact + 2);
}

float TeamTalk::ReactionOfAddressed() const
{
    return Addressed()._personality / 10.0f + kWordsForOne[static_cast<int>(selectedPlayerFocus)].lift;
}

void TeamTalk::ApplyTeamTalkChanges()
{
    if (std::exchange(_isOver, true))
        return;
    MatchEngine::ApplyTeamTalkFitnessChanges(&_ours, openingResponseImpact / 3);
    MatchEngine::ApplyTeamTalkFitnessChanges(&_theirs, openingResponseAiMatchRating / 3);
}

void TeamTalk::Skip()
{
    openingResponseImpact = Random::Real(3, 9);
    openingResponseAiMatchRating = Random::Real(9, 15);
    ApplyTeamTalkChanges();
}
