#include "competitions/competition_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "world/small_world.h"
#include "world_maker.h"

#include <algorithm>

/// The whole world's staff through the years, without matches.
class StaffYears : public SmallWorld
{
protected:
    StaffYears()
    {
        MakeWorld(*data, engine::Files::ShippedFolder() / "names", 1);
        ForEachClub([](Club& club) { club.Initialise(true); });
        CompetitionManager::InitialiseLoadedGame(true);
        data->GatherManagers();
    }

    template <class Work>
    void ForEachClub(Work work)
    {
        std::ranges::for_each(data->Clubs, [&](Club* club) { work(*club); });
    }

    void PassDay()
    {
        const Date today = DateManager::gameDate;
        const auto act = [](Club& club) { club._staffController->ProcessStaffActions(false); };
        if (today.Month() == 6 && today.Day() == 9)
            ForEachClub([](Club& club) { club._staffController->RenegotiateContractsAndDetermineRetirees(false); });
        if (today.Month() == 6 && today.Day() == 30)
            ForEachClub([](Club& club) { club._staffController->ForceHireManagerIfPositionVacant(); });
        const bool isBusy = today.Month() == 6 && today.Day() >= 8;
        if (isBusy || DateManager::dayIndex % 3 != 0)
            StaffTransferMarket::ProcessSearches();
        if (isBusy)
        {
            ForEachClub(act);
            StaffTransferMarket::ProcessSearches();
            ForEachClub(act);
        }
        if (isBusy || DateManager::dayIndex % 3 == 0)
            StaffTransferMarket::ProcessOffers();
        if (today.Month() == 1 && today.Day() == 31)
            ForEachClub([](Club& club) { club._staffController->StaffReview(2); });
        ForEachClub(act);
        DateManager::SetDate(today.AddDays(1));
        StaffTransferMarket::DailyUpdate();
    }

    void ChangeSeason()
    {
        StaffTransferMarket::ProcessOffers();
        StaffTransferMarket::ClearSearchRequests();
        ForEachClub([](Club& club) { club._staffController->ClearSearchRequests(false); });
        for (Staff* member : data->Staffs)
            if (member->_clubID == Club::FREE_AGENT && member->RetirementRoll())
                member->Retire();
        data->StaffAndPlayerRecycling();
        ForEachClub([](Club& club) { club._financeController->CalculateBudgets(BudgetsFor::NewSeason); });
    }

    int CountVacancies(StaffType role) const
    {
        return static_cast<int>(std::ranges::count_if(
            data->Clubs, [role](const Club* club) { return club->_staffController->IsVacant(role); }));
    }
};

TEST_F(StaffYears, FindEveryClubAManagerAndKeepThePeopleInTheirBounds)
{
    const std::size_t people = data->Staffs.size();
    const int clubs = static_cast<int>(data->Clubs.size());
    for (int year = 2027; year <= 2028; ++year)
    {
        while (DateManager::gameDate < Date(year, 6, 7))
            PassDay();
        EXPECT_LE(CountVacancies(StaffType::Manager), clubs / 100) << year;
        EXPECT_LE(CountVacancies(StaffType::HeadCoach), clubs / 10) << year;
        EXPECT_LE(CountVacancies(StaffType::AcademyManager), clubs / 10) << year;
        ChangeSeason();
    }

    EXPECT_NEAR(data->Staffs.size(), people, people / 10.0);
    int moved = 0;
    for (Club* club : data->Clubs)
        for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
        {
            const auto role = static_cast<StaffType>(seat);
            if (club->_staffController->IsVacant(role))
                continue;
            const Staff& member = *club->_staffController->_allStaff[seat];
            EXPECT_EQ(member._clubID, club->_clubID) << member._name;
            EXPECT_EQ(member._position, role) << member._name;
            EXPECT_LE(member.GetAge(), 68) << member._name;
            EXPECT_GE(member.Wage(), Staff::minStaffWage) << member._name;
            EXPECT_TRUE(member.GetRating() >= 40 && member.GetRating() <= 95) << member._name;
            if (role == StaffType::Manager)
            {
                EXPECT_NEAR(member.GetRating(), club->GetClubRating(), 15) << club->_clubName;
                moved += member.GetTimeInJob() < 730;
            }
        }
    EXPECT_GT(moved, clubs / 20); // the merry-go-round turns
}
