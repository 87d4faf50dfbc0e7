#include "finance/finance_controller.h"
#include "seasons/report_section.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

#include <algorithm>

namespace
{
/// Who begins a season with dearer people than the board has money for, and who doesn't get out of debt.
class PovertySection : public ReportSection
{
public:
    PovertySection()
    {
        _listening += DateManager::DateChanged.Subscribe([this] {
            if (DateManager::gameDate.Month() == July && DateManager::gameDate.Day() == 2)
                _overWageBudget = std::ranges::count_if(DataManager::Instance()->Clubs, [](const Club* club) {
                    return club->_financeController->GetRemainingWageBudget(true) < 0;
                });
        });
    }

    void AddToSeason(Json& season) override
    {
        constexpr int kVeryPoor = 5, kLong = 5;
        int longPoor = 0;
        for (const Club* club : DataManager::Instance()->Clubs)
        {
            int& years = _poorYears[club->_clubID];
            years = club->_financeController->_financialHealth == kVeryPoor ? years + 1 : 0;
            longPoor += years >= kLong;
        }
        season["overWageBudget"] = _overWageBudget;
        season["longPoor"] = longPoor;
    }

private:
    std::map<int, int> _poorYears; // by club, to the present day
    std::ptrdiff_t _overWageBudget = 0;
};

const InReport<PovertySection> kPovertySection("poverty");
}
