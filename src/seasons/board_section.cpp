#include "seasons/report_section.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

namespace
{
/// An empty seat is a caretaker's: he is made when somebody asks for him.
int ManagerOf(const Club& club)
{
    const Staff* manager = club._staffController->_allStaff[static_cast<std::size_t>(StaffType::Manager)];
    return manager ? manager->_staffID : Staff::kCaretaker;
}

/// What boards hoped for in August, and what they did with their managers until the season was over.
class BoardSection : public ReportSection
{
public:
    BoardSection()
    {
        for (const Club* club : DataManager::Instance()->Clubs)
            _managers[club->_clubID] = ManagerOf(*club);
        _listening += DateManager::DateChanged.Subscribe([this] {
            if (DateManager::gameDate.Month() == August && DateManager::gameDate.Day() == 1)
                _expectFirst = std::ranges::count_if(DataManager::Instance()->Clubs, [](const Club* club) {
                    return club->_currentLeague && club->_expectedRank == 1;
                });
        });
    }

    void AddToSeason(Json& season) override
    {
        int changed = 0, caretakers = 0;
        for (const Club* club : DataManager::Instance()->Clubs)
        {
            const int manager = ManagerOf(*club);
            changed += std::exchange(_managers[club->_clubID], manager) != manager;
            caretakers += manager == Staff::kCaretaker;
        }
        season["managersChanged"] = changed;
        season["caretakers"] = caretakers;
        season["expectFirst"] = _expectFirst;
    }

private:
    std::map<int, int> _managers; // by club, when the last season ended
    std::ptrdiff_t _expectFirst = 0;
};

const InReport<BoardSection> kBoardSection("boards");
}
