#pragma once

#include "calendar/game_controller.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "finance/finance_controller.h"
#include "match/match_day.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <gtest/gtest.h>

/// A world in memory for tests: a user, the controllers, and as many clubs, players and staff as a test asks for.
/// It is 23 June 2026, and chance starts from the same seed for every test.
class SmallWorld : public testing::Test
{
protected:
    SmallWorld()
    {
        MatchDay::savesAfterMatches = false;
        engine::Random::Seed(1);
        data = &engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
        data->SetUser(std::make_unique<RUDUser>());
        user = data->CurrentUser;
        user->_club = RUDUser::kNoClub;
        DateManager::SetDate(DateManager::GetGameStartDate());
        controller = &engine::Stage::Survivors().AddChild("Game Manager").Add<GameController>();
        controller->currentUser = user;
    }
    ~SmallWorld() override
    {
        data->ResetDataForRestart(); // markets, mail and the like outlive the world otherwise
        engine::Stage::Clear();
    }

    Club& AddClub(int id, Country country = Country::England, int tier = 1)
    {
        auto club = std::make_unique<Club>();
        club->_clubID = static_cast<std::int16_t>(id);
        club->_clubName = "Club " + std::to_string(id);
        club->_countryID = country;
        club->_tier = club->_lastTier = static_cast<std::int8_t>(tier);
        club->_fanbase = 500000;
        club->_boardStyle = club->_boardType = 3;
        club->_playingStyle = 1;
        club->_stadiumLevel = 10;
        club->_facilitiesLevel = 5;
        club->_trainingLevel = club->_youthLevel = club->_fitnessLevel = club->_medicalLevel = club->_scoutingLevel = 3;
        Club& added = data->AddClub(std::move(club));
        added._squadController->_club = added._staffController->_club = added._financeController->_parentClub = &added;
        return added;
    }

    Player& AddPlayer(int id, Club* club, PlayingPosition position = PlayingPosition::CM, float overall = 70,
                      int age = 25)
    {
        auto player = std::make_unique<Player>();
        player->_pID = static_cast<std::int16_t>(id);
        player->_playerName = "A.Player" + std::to_string(id);
        player->_countryID = Country::England;
        player->_position = position;
        player->_secondaryPosition = PlayingPosition::Count;
        player->_preferredPlaystyle = 1;
        player->_overall = overall;
        player->_cumulativeGrowth = 1;
        player->m_goalkeeping = player->m_defending = player->m_midfielding = 180;
        player->m_attacking = player->m_finishing = player->m_pace = 180;
        player->_crossing = 60;
        player->_morale = 70;
        player->_fitness = 90;
        player->_weight = 78;
        player->_height = 182;
        player->_dob = Date(DateManager::gameDate.Year() - age, 1, 1);
        player->_clubID = club ? club->_clubID : Club::FREE_AGENT;
        player->_contractEnd = 2028;
        player->_contractStartDate = Date(2025, 7, 1);
        player->_contractEndDate = Date(2028, 6, 30);
        Player& added = data->AddPlayer(std::move(player));
        added._currentClub = club;
        if (club)
            club->_squadController->_allPlayers.push_back(&added);
        return added;
    }

    Staff& AddStaff(int id, Club* club, StaffType role, int rating = 70)
    {
        auto staff = std::make_unique<Staff>();
        staff->_staffID = static_cast<std::int16_t>(id);
        staff->_name = "B.Staff" + std::to_string(id);
        staff->_countryID = Country::England;
        staff->_position = role;
        staff->_rating = static_cast<std::int8_t>(rating);
        staff->_attribute1 = staff->_attribute2 = staff->_attribute3 = static_cast<float>(rating);
        staff->_attribute4 = staff->_attribute5 = static_cast<float>(rating);
        staff->SetPreferredPlaystyle(PlayStyle::Possession);
        staff->_morale = 70;
        staff->_selection = 1;
        staff->_dob = Date(1976, 1, 1);
        staff->_clubID = club ? club->_clubID : Club::FREE_AGENT;
        staff->_contractEnd = 2028;
        staff->_contractStart = "7/1/2025";
        staff->_contractStartDate = Date(2025, 7, 1);
        staff->_contractEndDate = Date(2028, 6, 30);
        Staff& added = data->AddStaff(std::move(staff));
        added._currentClub = club;
        if (club)
            club->_staffController->_allStaff[static_cast<int>(role)] = &added;
        return added;
    }

    void GiveUser(Club& club, UserRole role)
    {
        user->_club = club._clubID;
        user->userRole = role;
        user->ResetManagerHireConditionsOnHire();
        SetMyClub(&club);
    }

    DataManager* data;
    RUDUser* user;
    GameController* controller;
};
