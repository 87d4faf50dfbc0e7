#pragma once

#include "engine/core/event.h"
#include "messages/ticker_tape_entry.h"
#include "show/goals.h"

#include <functional>
#include <vector>

struct DialoguePrice
{
    int coins = 0;
    int directorPoints = 0;
};

/// One thing that the user may say.
struct DialogueAnswer
{
    static constexpr int kBack = -1;

    int button = 0;
    std::string caption;
    DialoguePrice price = {};
};

/// What is left for a screen to do when an answer has taken effect.
struct DialogueOutcome
{
    enum class Next { MoveOn, Stay, Close };

    Next next = Next::MoveOn;
    /// What he couldn't pay; nothing has happened then.
    CoinPopUpReason lacking = CoinPopUpReason::None;
    /// Opens the screen to which the answer leads.
    std::function<void()> show = {};
};

/// What the user may answer, and what comes of it. All about one kind is its row in messages/dialogues/kinds/.
class Dialogues
{
public:
    /// For screens that lie behind the dialogue.
    static inline engine::Event<> OnStaffDataChange, OnPlayerDataChange, OnUserDataChange, OnTacticsChanged;
    static inline engine::Event<TickerTapePanelType> Answered;

    static TickerTapeEntry::TickerTapeOverlayType GetTickerTapeOverlayType(TickerTapePanelType panelType);
    /// Above 0 the speaker is glad, below 0 he is cross.
    static int GetTemper(const TickerTapeEntry& entry);
    /// Draws, once, what a new message leaves to chance.
    static void Prepare(TickerTapeEntry& entry);
    /// The back button comes last. None when the matter has passed.
    static std::vector<DialogueAnswer> GetAnswers(const TickerTapeEntry& entry);
    static DialogueOutcome OnAccept(const TickerTapeEntry& entry, int acceptBtnNumber);
    static DialogueOutcome OnDecline(const TickerTapeEntry& entry) { return OnAccept(entry, DialogueAnswer::kBack); }
    /// Gives any answer that the user can afford to the next message that is due. False when there is none.
    static bool AnswerNextByChance();
};
