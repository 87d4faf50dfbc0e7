#pragma once

#include "competitions/fixtures/fixture_manager.h"
#include "squad/youth/youth_manager.h"
#include "world/small_world.h"

/// The user's club of the third division with a contented squad, on 1 September 2026.
class DiaryWorld : public SmallWorld
{
protected:
    DiaryWorld()
    {
        for (int id = 1; id <= 16; ++id)
        {
            Player& player = AddPlayer(id, &mine);
            player._behaviour = player._personality = 80;
        }
        AddStaff(1, &mine, StaffType::Manager);
        AddStaff(2, &mine, StaffType::HeadCoach);
        GiveUser(mine, UserRole::Manager);
        mine.UpdateClubRating();
        user->trainingIntensity = 1;
        user->U23OpponentClubID = -1;
        DateManager::gameDate = Date(2026, 9, 1);
    }
    Fixture& AddMatch(Date day, Club& home, Club& away, FixtureType type = FixtureType::League)
    {
        auto match = std::make_unique<Fixture>();
        match->_compID = type == FixtureType::Friendly ? CompetitionID::Friendly : CompetitionID::EnglandLeague3;
        match->_fixtureType = type;
        match->_matchDate = day;
        match->SetClubs(&home, &away);
        return *FixtureManager::GetFixture(FixtureManager::AddFixture(std::move(match)));
    }

    Club& mine = AddClub(1, Country::England, 3);
    Club& rival = AddClub(2, Country::England, 3);
    Club& foreigners = AddClub(3, Country::France, 1);
    DiaryManager& diary = user->diary;
};
