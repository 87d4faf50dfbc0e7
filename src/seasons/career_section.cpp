#include "calendar/game_controller.h"
#include "seasons/report_section.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"

namespace
{
/// For how many days the user was in work, how many jobs he had, and where his clubs finished.
class CareerSection : public ReportSection
{
public:
    CareerSection()
    {
        _listening += DateManager::DateChanged.Subscribe([this] { _daysEmployed += MyClub() != nullptr; });
        _listening += GameController::ClubChanged.Subscribe(
            [this] { _clubs += std::exchange(_club, MyClub()) != MyClub() && MyClub(); });
    }

private:
    void AddToSeason(Json& season) override
    {
        if (const Club* club = MyClub())
            season["user"] = {
                {"club", club->_clubName}, {"expectedRank", club->_expectedRank}, {"rank", club->_leagueRank}};
    }

    void AddToTop(Json& report) override
    {
        report["user"]["daysEmployed"] = _daysEmployed;
        report["user"]["clubs"] = _clubs;
    }

    const Club* _club = nullptr;
    int _daysEmployed = 0, _clubs = 0;
};

const InReport<CareerSection> kCareerSection("career");
}
