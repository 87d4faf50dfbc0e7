#pragma once

#include "messages/ticker_tape_panel_type.h"
#include "world/records/football.h"

#include <string>

class Club;
class EndSeasonUserRewardsPanel;
class FinancialBreakdown_Panel;
class JobsScreen_Panel;
class MonthlyAwardsPanel;
class Player;
class Staff;

/// The door between the rules and the screens: rules ask for panels and dialogues here, and go on when there are none.
class PanelManager
{
public:
    /// Queues a dialogue. `delay` is in days; -1 puts it first. Buttons are keys of terms, empty for a missing one.
    static void ShowTickerTapeMessage(Staff* speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                                      const std::string& advanceBtnText, int delay = 0, int param1 = -1,
                                      int param2 = -1, int param3 = -1, const std::string& stringParam = {});
    static void ShowTickerTapeMessage(Player* speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                                      const std::string& advanceBtnText, int delay = 0, int param1 = -1,
                                      int param2 = -1, int param3 = -1, const std::string& stringParam = {});
    static void ShowTickerTapeMessage(Club* speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                                      const std::string& advanceBtnText, int delay = 0, int param1 = -1,
                                      int param2 = -1, int param3 = -1, const std::string& stringParam = {});
    static void ShowTickerTapeMessage(int agent, TickerTapePanelType panelType, const std::string& backBtnText,
                                      const std::string& advanceBtnText, int delay = 0, int param1 = -1,
                                      int param2 = -1, int param3 = -1, const std::string& stringParam = {});

    // Before a game is loaded. False when there is no such screen.
    static bool ShowCorruptDataPopup();
    static bool ShowDataSetSelection(int saveSlot);
    /// A short notice that the user closes.
    static void ShowNotice(const std::string& title, const std::string& message);
    /// Has the awards panel show a team of the week or of the season. Players are ids joined by commas, the eleven
    /// first.
    static void ShowTeamOfTheWeek(const std::string& players, FormationID formation, int managerID);
    static void ShowTeamOfTheSeason(const std::string& players, FormationID formation, int managerID);
    /// After the loss of his job the user finds himself among the vacancies.
    static void ShowJobsAfterDismissal();

    static void EnableNavButtons(bool enable);
    static void DoNotifiedSave();
    static bool WaitingForNotifiedSave();
    static void ShowAwardsPanel(bool immediate);
    static void ShowMyProfilePanel(bool showEndCareerProfile);
    static FinancialBreakdown_Panel* GetFinancialBreakdownPanel();
    static MonthlyAwardsPanel* GetMonthlyAwardsPanel();
    static JobsScreen_Panel* GetJobScreenPanel();
};
