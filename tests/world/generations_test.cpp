#include "calendar/shipped_game.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "staff/staff_controller.h"
#include "world/records/staff.h"

#include <set>

/// The people of the shipped world give way to others, without a match.
class Generations : public ShippedGame
{
protected:
    Generations()
    {
        ForEachPerson([this](const auto& person) { _firstNames.emplace(person._countryID, person.GetSurnameOnly()); });
    }

    template <class Look>
    static void ForEachPerson(Look look)
    {
        const auto each = [&](const auto& people) {
            for (const auto* person : people)
                look(*person);
        };
        each(DataManager::Instance()->Players);
        each(DataManager::Instance()->Staffs);
    }

    static void Change()
    {
        DataManager& data = *DataManager::Instance();
        for (Player* player : std::vector(data.Players))
            if (player->_clubID > 0 && engine::Random::Below(0, 2) == 0)
            {
                if (player->_currentClub)
                    player->_currentClub->_squadController->ReleasePlayer(player, false, nullptr, 0);
                if (!player->IsRetired())
                    player->Retire();
            }
        for (Staff* member : std::vector(data.Staffs))
            if (member->_clubID == Club::FREE_AGENT)
                member->Retire();
        data.StaffAndPlayerRecycling();
        data.EnsureSquadSizesOnSeasonStart(false);
        for (Club* club : data.Clubs)
            club->_staffController->CreateSupportStaff(*club, StaffType::HeadScout);
    }

    std::set<std::pair<Country, std::string>> _firstNames;
};

TEST_F(Generations, AreNamedLikeTheirNations)
{
    for (int generation = 0; generation < 3; ++generation)
        Change();

    int strange = 0;
    ForEachPerson([&](const auto& person) {
        strange += person._clubID > 0 && !_firstNames.contains({person._countryID, person.GetSurnameOnly()});
    });
    EXPECT_EQ(strange, 0);
}

TEST_F(Generations, BringEachCareerItsOwnAcademy)
{
    const auto academy = [] {
        UnattendedPlay::TakeJob(UserRole::Manager);
        std::set<std::string> surnames;
        for (const Player* scholar : YouthManager::youthPlayers)
            surnames.insert(scholar->GetSurnameOnly());
        return surnames;
    };
    const std::set<std::string> first = academy();
    StartAfresh(2);
    EXPECT_NE(academy(), first);
}
