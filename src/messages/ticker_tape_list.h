#pragma once

#include "messages/ticker_tape_entry.h"
#include "world/of_career.h"
#include "world/records/record.h"

#include <variant>

/// A member of staff, a player, a club's board, or the number of an agent, a banker or a sponsor.
using DialogueSpeaker = std::variant<Staff*, Player*, Club*, int>;

/// Characters who wait to speak to the user, and the order in which they and the hub's other pop-ups come.
class TickerTapeList
{
public:
    static constexpr const char* kFileName = "TickerMessage.txt";
    static constexpr int kFirst = -1; // the delay of a message that goes before all that wait

    /// A pointer to one of them holds until the queue changes.
    static inline auto& tickerMessages = OfCareer<std::vector<TickerTapeEntry>>();
    /// Shown, and not yet answered: neither a save nor a change of scene loses it.
    static inline auto& onScreen = OfCareer<std::optional<TickerTapeEntry>>();
    /// Answered, but what it led to is still being talked over, and no save has the outcome.
    static inline auto& inTalks = OfCareer<std::optional<TickerTapeEntry>>();
    /// The week in which each of the 30 kinds that must not repeat too soon was last queued, -1 for never.
    static inline std::array<std::int8_t, 30> lastRestrictedWeekShown;

    // The queue and its file: messages/dialogues/queue.cpp
    /// Nothing without a speaker. `delay` is in days. Buttons are keys of terms, empty for a missing one.
    static void NewMessage(DialogueSpeaker speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                           const std::string& advanceBtnText, int delay = 0, int param1 = -1, int param2 = -1,
                           int param3 = -1, const std::string& stringParam = {});
    /// False while a kind that would nag waits, or was heard too lately.
    static bool CanShowMessage(TickerTapePanelType message);
    static int GetDelayBetweenRepeatedMessages(TickerTapePanelType message);
    static bool IsTickerTapePending(TickerTapePanelType panelType);
    static bool IsTickerTapePendingWithParams(TickerTapePanelType panelType, int param1,
                                              const std::string& stringParam);
    static bool IsStaffTrainingInProgress(const Staff* staff);
    static void RemoveEntry(const TickerTapeEntry* entry);
    /// A parameter of -1 fits every value.
    static void RemoveEntriesOfType(TickerTapePanelType msgType, int param1 = -1, int param2 = -1, int param3 = -1);
    static void RemoveEntriesFromStaff(const Staff* oldStaff);
    static void RemoveEntriesFromPlayer(const Player* oldPlayer);
    static void ClearPendingTickerTapeWithParam(TickerTapePanelType panelType, int param1);
    static void ClearAllMessages();
    static void ClearRestrictedMessages();
    static void StartNewJob();
    static bool Save();
    /// Without a file nobody waits; a damaged one throws.
    static void Load(const std::optional<std::string>& file);

    // Whose turn it is: messages/dialogues/scheduler.cpp
    /// Counts the delays down, and halts the days while anything needs the user.
    static void AdvanceDay();
    /// Starts the one pop-up whose turn it is. Each of them calls this again when it has gone.
    static void ShowNextMessage();
    /// A dialogue is on the screen.
    static bool IsShowingMsg();
    /// The first that is due, or none. Those that have nothing to say any more are dropped.
    static TickerTapeEntry* GetNextEntry();
    static TickerTapeEntry* GetNextEntryOfType(TickerTapePanelType tickerTapeMessage);
    static TickerTapeEntry* GetNextEntryToShow();
    static int GetAvailableEntries();
    /// Out of the queue, to be shown or answered.
    static TickerTapeEntry Take(const TickerTapeEntry& entry);

    // Words of warning, which come before all that waits. Where they are about somebody, he may be persuaded.
    // messages/dialogues/warnings.cpp
    static void ShowWarning(Club* fromClub, const std::string& message);
    static void ShowWarning(Staff* fromStaff, const std::string& message);
    static void ShowWarning(Player* fromPlayer, const std::string& message);
    static void ShowWarning(int fromAgent, const std::string& message);
    static void ShowWarning(Club* fromClub, const std::string& message, Player* paramPlayer);
    static void ShowWarning(int fromAgent, const std::string& message, Player* paramPlayer);
    static void ShowWarning(Staff* fromStaff, const std::string& message, Staff* paramStaff, bool offeringNewRole);
    static void ShowWarning(int fromAgent, const std::string& message, Staff* paramStaff, bool offeringNewRole);

private:
    static void NewMessageGeneric(TickerTapePanelType panelType, int delay);
    static void MessageTriggered(TickerTapePanelType message);
};
