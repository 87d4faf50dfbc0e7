#pragma once

#include "calendar/diary/diary_manager.h"

#include <array>
#include <optional>
#include <string>

class MatchEngine;
class MatchSquad;
class Player;

/// The user's words at half-time. The better they suit the half, the fresher his players come out; and what he dwells
/// on they do a little better. Nobody's morale changes.
class TeamTalk
{
public:
    enum class ToneOptions { positive = 0, realistic = 1, honest = 2, critical = 3 };
    enum class PlayerFocusOptions { praise = 0, encourage = 1, criticise = 2 };
    struct Focus
    {
        DiarySession session;
        const char *name, *speech;
    };
    using Options = std::array<Focus, 5>;
    static const Options attackingOptions, defendingOptions;

    /// It proposes to be realistic, to encourage, and to dwell on what has been drilled least.
    explicit TeamTalk(MatchEngine& match);

    ToneOptions selectedTone;
    int selectedAttack = 0, selectedDefence = 0; // among the options
    PlayerFocusOptions selectedPlayerFocus = PlayerFocusOptions::encourage;
    /// Whom he would praise, encourage and criticise.
    std::array<Player*, 3> individualPlayerQuestions{};
    /// How the two dressing rooms have taken their talks, 3 to 15.
    float openingResponseImpact = 0, openingResponseAiMatchRating = 0;

    std::string GetIntroSpeechAndAddEffect();
    std::string GetAttackDefenceSpeechAndAddEffect();
    std::string GetIndividualSpeech() const;
    static std::string GetClosingSpeech();

    /// Those on the pitch, then the bench.
    std::vector<Player*> Listeners() const;
    /// What one listener shows after the opening words, if anything: above 7 he is fired up, up to 5 put out.
    std::optional<float> DrawReaction() const;
    Player& Addressed() const { return *individualPlayerQuestions[static_cast<std::size_t>(selectedPlayerFocus)]; }
    float ReactionOfAddressed() const;

    /// Only the first of these two counts.
    void ApplyTeamTalkChanges();
    void Skip();

private:
    void ChoosePlayersToAddress();

    MatchEngine& _match;
    MatchSquad &_ours, &_theirs;
    bool _isOver = false;
};
