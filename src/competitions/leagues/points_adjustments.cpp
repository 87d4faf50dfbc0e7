/*
 * Stores point changes by club ID with the career, so that Reapply can add them to rebuilt tables.
 */
#include "competitions/leagues/points_adjustments.h"

#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

namespace
{
struct Adjustment
{
    static constexpr const char* kJsonType = "PointsAdjustment";
    int clubID = 0;
    int points = 0;

    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("clubID", clubID);
        io("points", points);
    }
};

std::vector<Adjustment>& s_adjustments = OfCareer<std::vector<Adjustment>>("PointsAdjustments");
}

void PointsAdjustments::Add(const Club& club, int points) { s_adjustments.push_back({club._clubID, points}); }

void Club::SetPoints(int newPoints)
{
    // The difference is stored, not the total, and must be taken before the old value is
    // overwritten: from 40 to 30 stores -10.
    PointsAdjustments::Add(*this, newPoints - _leagueInfo.points);
    _leagueInfo.points = newPoints;
}

void PointsAdjustments::Reapply()
{
    // Adds directly, since SetPoints would append to the list being walked through.
    for (const Adjustment& adjustment : s_adjustments)
        if (Club* club = DataManager::Instance()->FindClub(adjustment.clubID))
            club->_leagueInfo.points += adjustment.points;
}

void PointsAdjustments::Forget() { s_adjustments.clear(); }
