#include "competitions/fixtures/fixture_manager.h"
#include "messages/press/own_interview.h"
#include "squad/morale/user_morale_data.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace
{
struct FollowUpQuestion
{
    bool suggestsItself;
    const char* question;
    std::array<const char*, 3> answers;
    const Player* about = nullptr; // {0} in the question and its answers
    const char* inOtherWords = nullptr;
};

// clang-format off
std::vector<FollowUpQuestion> FollowUpsToAWin(const SideOfMatch& side)
{
    const auto [best, mark] = Statements::BestPlayerOf(side);
    const int saved = side.Ours()._shotsOnTarget - side.Ours()._goals;
    return {
        {side.Shots() > 8, "PostMatchIntroGoodChances", {"MatchStatsText14", "MatchStatsText26", "PressYes"}},
        {saved <= 2, "PostMatchIntroChancesTook", {"MatchStatsText20", "MatchStatsText17", "PressYes"}},
        {side.Possession() > 55, "PostMatchIntroDomPossession", {"MatchStatsText4", "MatchStatsText45", "PressYes"}},
        {side.Opponents().Possession() > 55, "PostMatchIntroOppMorePoss", {"MatchStatsText2", "MatchStatsText35", "PressNone"}},
        {best && mark > 9, "PostMatchGoodPlayerPerformance", {"MatchStatsTextStarPlayer2", "MatchStatsTextStarPlayer3", "PressNo"}, best},
        {true, "PostMatchIntroEnjoyWin", {"MatchStatsText48", "MatchStatsText38", "PressYes"}},
        {true, "PostMatchIntroSquadMood", {"MatchStatsText40", "MatchStatsText49", "MoodGood"}},
        {true, "PostMatchIntroFansMessage", {"MatchStatsText43", "MatchStatsText44", "PressNone"}},
    };
}

std::vector<FollowUpQuestion> FollowUpsToASetback(const SideOfMatch& side)
{
    const MatchStats& ours = side.Ours();
    const SquadController& squad = *side.Us()._squadController;
    const auto [worst, mark] = Statements::WorstPlayerOf(side);
    const float board = User().userMoraleData.boardConfidenceInYou, media = User().mediaRating;
    const bool fallsShort = side.Us().GetExpectedFinishLowerBound() < side.Us()._leagueRank;
    const bool goesOn = FixtureManager::AnyRemainingSeasonFixturesForClub(side.Us()._clubID);
    const bool isInTrouble = fallsShort && side.GetResult() < 0;
    return {
        {ours._goals == 0 && ours._shotsOnTarget <= 2, "PostMatchIntroAttthreat", {"MatchStatsText21", "MatchStatsText24", "PressNo"}},
        {ours._goals <= 1 && ours._shotsOnTarget > 5, "PostMatchIntroImproveGoal", {"MatchStatsText13", "MatchStatsText18", "PressYes"}},
        {ours.GetPassAccuracy() < 75, "PostMatchIntroNoQualityPoss", {"MatchStatsText1", "MatchStatsText32", "PressYes"}},
        {side.Theirs()._goals > 2, "PostMatchIntroDefenseCosting", {"MatchStatsText99", "MatchStatsText61", "PressYes"}},
        {side.Possession() > 55, "PostMatchIntroDomPossession", {"MatchStatsText4", "MatchStatsText30", "PressYes"}},
        {side.Opponents().Possession() > 55, "PostMatchIntroLackPoss", {"MatchStatsText3", "MatchStatsText12", "PressNo"}},
        {squad.GetNumFirstStringInjuredPlayers() > 2, "PostMatchIntroInjuries", {"MatchStatsText100", "MatchStatsText52", "PressNo"}},
        {side.Lead() <= -2, "PostMatchIntroFansMessage", {"MatchStatsText56", "MatchStatsText53", "PressNone"}},
        {worst && mark < 5.5f, "PostMatchPoorPlayerPerformance", {"MatchStatsTextWorstPlayer2", "MatchStatsText33", "PressNo"}, worst},
        {isInTrouble && squad.GetDressingRoomRating() < 50 && board < 45, "PostMatchIntroLostDressingRoom",
            {"PressConfManagerNoConfidence1Neg", "PressConfManagerNoConfidence2Neg", "PressConfNeutral"}, nullptr, "PressConfLowPlayerMorale2Qtn"},
        {isInTrouble && board < 60 && media >= 35 && media <= 50, "PostMatchIntroResponsibility",
            {"PressConfBoardConfPos", "PressYes", "PressNo"}, nullptr, "PostMatchIntroResponsibility2"},
        {goesOn && isInTrouble && board < 50 && media < 35, "PostMatchIntrolowMediaRat",
            {"PressConfBoardConfPos", "PressYes", "PressNo"}, nullptr, "PostMatchIntrolowMediaRat2"},
        {fallsShort && media < 60 && squad.GetAverageSquadMorale() < 50, "PressConfLowPlayerMorale1Qtn",
            {"PressConfLowPlayerMorale1Pos", "PressConfLowPlayerMorale1Neg", "PressConfNeutral"}},
        {goesOn, "PostMatchIntroChangeThings", {"MatchStatsText48", "MatchStatsText38", "PressYes"}},
        {true, "PostMatchIntroSquadMood", {"MatchStatsText55", "MatchStatsText52", "MoodGood"}},
    };
}
// clang-format on
}

std::optional<PressQuestion> OwnInterview::AskFollowUpQuestion() const
{
    if (Random::Real(0, 150) >= User().mediaRating)
        return std::nullopt;
    std::vector<FollowUpQuestion> candidates =
        _side.GetResult() > 0 ? FollowUpsToAWin(_side) : FollowUpsToASetback(_side);
    std::erase_if(candidates, [](const FollowUpQuestion& candidate) { return !candidate.suggestsItself; });
    const FollowUpQuestion chosen = Random::AnyOf(candidates);

    const std::string name = chosen.about ? SpokenName(*chosen.about) : "";
    const bool isReworded = chosen.inOtherWords && Random::Between(0, 99) >= 50;
    Lines answers;
    for (const char* answer : chosen.answers)
        answers.Add(answer, name);
    return PressQuestion{{Lines::AnyWording(isReworded ? chosen.inOtherWords : chosen.question, name)}, answers};
}

void OwnInterview::HandleResponseResultToFollowUpQuestion(int answerIdx)
{
    constexpr int kCurt = 2;
    User().AddMediaRating(answerIdx == kCurt ? Random::Real(-1.5f, -0.5f) : Random::Real(0, 1.5f));
}
