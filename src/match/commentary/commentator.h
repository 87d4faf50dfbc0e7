#pragma once

#include "match/commentary/commentary_lines.h"

class MatchStory;

/// Follows a live match and says one line at a time: chances, corners, cards and changes of plan as they come, and five
/// times in a match a word on how it is going.
class Commentator
{
public:
    using Line = CommentaryLines::Line;
    static constexpr float minMessageTime = 0.75f;

    /// A new line; an empty one when he falls silent.
    Event<Line> Spoke;

    Commentator(MatchEngine& match, const MatchStory& story);
    Commentator(const Commentator&) = delete;
    void Step(float seconds);

private:
    struct UpcomingCommentary
    {
        float delay;
        Line line;
    };

    void ShowCommentary(Line line);
    void AddCommentary(std::string text, const Player* about, float delay = 0);
    void ShowGamePlanCommentaryIfPossible();
    void FallSilent();
    bool IsSilenced() const { return skipMatch || doingSpeedBoost; }

    void ListenToPlay();
    void ListenToPeriods();
    void ShotMade(Player* striker, bool onTarget, ShotType shotType);
    void FoulEvent(bool isPenalty, int card, Player* challenger, Player* victim);
    void SetupAdditionalCommentary(int matchTicks);

    MatchEngine& _match;
    const MatchStory& _story;
    CommentaryLines _lines;
    std::vector<UpcomingCommentary> upcomingCommentary;
    std::array<std::string, 2> gamePlanCommentary; // waits until nothing else is being said
    bool _isSpeaking = false;
    float timeSinceLastCommentary = 0, shotResultDelay = 0;
    const Player* lastCrosser = nullptr;
    std::size_t nextQuietCommentaryIdx = 0;
    bool skipMatch = false, doingSpeedBoost = false;
    engine::Subscriptions _listening;
};
