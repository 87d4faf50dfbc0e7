#pragma once

#include "messages/press_question.h"
#include "messages/ticker_tape_panel_type.h"
#include "world/records/record.h"

class Club;
class Player;
class Staff;

/// Characters who wait to speak to the user.
class TickerTapeList
{
public:
    static inline bool loadComplete = false;
    /// The week in which each of the 30 kinds that must not repeat too soon was last heard, -1 for never.
    static inline std::array<std::int8_t, 30> lastRestrictedWeekShown;

    /// Queues a dialogue. `delay` is in days; -1 puts it first. Buttons are keys of terms, empty for a missing one.
    static void NewMessage(Staff* speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                           const std::string& advanceBtnText, int delay = 0, int param1 = -1, int param2 = -1,
                           int param3 = -1, const std::string& stringParam = {});
    static void NewMessage(Player* speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                           const std::string& advanceBtnText, int delay = 0, int param1 = -1, int param2 = -1,
                           int param3 = -1, const std::string& stringParam = {});
    static void NewMessage(Club* speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                           const std::string& advanceBtnText, int delay = 0, int param1 = -1, int param2 = -1,
                           int param3 = -1, const std::string& stringParam = {});
    static void NewMessage(int agent, TickerTapePanelType panelType, const std::string& backBtnText,
                           const std::string& advanceBtnText, int delay = 0, int param1 = -1, int param2 = -1,
                           int param3 = -1, const std::string& stringParam = {});

    // Words of warning, which come before all that waits. Where they are about somebody, he may be persuaded.
    // messages/warnings.cpp
    static void ShowWarning(Club* fromClub, const std::string& message);
    static void ShowWarning(Staff* fromStaff, const std::string& message);
    static void ShowWarning(Player* fromPlayer, const std::string& message);
    static void ShowWarning(int fromAgent, const std::string& message);
    static void ShowWarning(Club* fromClub, const std::string& message, Player* paramPlayer);
    static void ShowWarning(int fromAgent, const std::string& message, Player* paramPlayer);
    static void ShowWarning(Staff* fromStaff, const std::string& message, Staff* paramStaff, bool offeringNewRole);
    static void ShowWarning(int fromAgent, const std::string& message, Staff* paramStaff, bool offeringNewRole);

    static void StartNewJob();
    static void AdvanceDay();
    static void Load(bool loadLocal);
    static bool Save();
    static void HardReset();
    static void RemoveEntriesOfType(TickerTapePanelType msgType, int param1, int param2, int param3);
    static void RemoveEntriesFromStaff(Staff* oldStaff);
    static void RemoveEntriesFromPlayer(Player* oldPlayer);
    static bool CanShowMessage(TickerTapePanelType message);
    static bool IsTickerTapePending(TickerTapePanelType panelType);
    static bool IsTickerTapePendingWithParams(TickerTapePanelType panelType, int param1,
                                              const std::string& stringParam);
    static void ClearPendingTickerTapeWithParam(TickerTapePanelType panelType, int param1);
    static void ClearRestrictedMessages();
};

class MatchDayPrePressConference
{
public:
    static void SetPendingPreMatchQuestion(PreConferenceType question, int param);
};
