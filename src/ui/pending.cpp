// What this folder still owes: each of these answers neutrally until its rule is written, and then goes.

#include "engine/core/pending.h"
#include "engine/core/log.h"
#include "ui/panel_manager.h"

[[gnu::weak]] void PanelManager::ShowTickerTapeMessage(Staff*, TickerTapePanelType, const std::string&,
                                                       const std::string&, int, int, int, int, const std::string&)
{
    PENDING("PanelManager::ShowTickerTapeMessage");
}
[[gnu::weak]] void PanelManager::ShowTickerTapeMessage(Player*, TickerTapePanelType, const std::string&,
                                                       const std::string&, int, int, int, int, const std::string&)
{
    PENDING("PanelManager::ShowTickerTapeMessage");
}
[[gnu::weak]] void PanelManager::ShowTickerTapeMessage(Club*, TickerTapePanelType, const std::string&,
                                                       const std::string&, int, int, int, int, const std::string&)
{
    PENDING("PanelManager::ShowTickerTapeMessage");
}
[[gnu::weak]] void PanelManager::ShowTickerTapeMessage(int, TickerTapePanelType, const std::string&, const std::string&,
                                                       int, int, int, int, const std::string&)
{
    PENDING("PanelManager::ShowTickerTapeMessage");
}
[[gnu::weak]] bool PanelManager::ShowCorruptDataPopup()
{
    PENDING("PanelManager::ShowCorruptDataPopup");
    return {};
}
[[gnu::weak]] bool PanelManager::ShowDataSetSelection(int)
{
    PENDING("PanelManager::ShowDataSetSelection");
    return {};
}
[[gnu::weak]] void PanelManager::ShowNotice(const std::string& title, const std::string& message)
{
    PENDING("PanelManager::ShowNotice");
    engine::Log::Info("{}: {}", title, message);
}
[[gnu::weak]] void PanelManager::ShowTeamOfTheWeek(const std::string&, FormationID, int)
{
    PENDING("PanelManager::ShowTeamOfTheWeek");
}
[[gnu::weak]] void PanelManager::ShowTeamOfTheSeason(const std::string&, FormationID, int)
{
    PENDING("PanelManager::ShowTeamOfTheSeason");
}
[[gnu::weak]] void PanelManager::ShowJobsAfterDismissal() { PENDING("PanelManager::ShowJobsAfterDismissal"); }
[[gnu::weak]] void PanelManager::EnableNavButtons(bool) { PENDING("PanelManager::EnableNavButtons"); }
[[gnu::weak]] void PanelManager::DoNotifiedSave() { PENDING("PanelManager::DoNotifiedSave"); }
[[gnu::weak]] bool PanelManager::WaitingForNotifiedSave()
{
    PENDING("PanelManager::WaitingForNotifiedSave");
    return {};
}
[[gnu::weak]] void PanelManager::ShowAwardsPanel(bool) { PENDING("PanelManager::ShowAwardsPanel"); }
[[gnu::weak]] void PanelManager::ShowMyProfilePanel(bool) { PENDING("PanelManager::ShowMyProfilePanel"); }
[[gnu::weak]] FinancialBreakdown_Panel* PanelManager::GetFinancialBreakdownPanel()
{
    PENDING("PanelManager::GetFinancialBreakdownPanel");
    return {};
}
[[gnu::weak]] MonthlyAwardsPanel* PanelManager::GetMonthlyAwardsPanel()
{
    PENDING("PanelManager::GetMonthlyAwardsPanel");
    return {};
}
[[gnu::weak]] JobsScreen_Panel* PanelManager::GetJobScreenPanel()
{
    PENDING("PanelManager::GetJobScreenPanel");
    return {};
}
