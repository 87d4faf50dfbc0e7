#pragma once

#include "competitions/leagues/league.h"
#include "engine/core/log.h"
#include "transfers/transfer_market.h"
#include "world/small_world.h"

#include <gmock/gmock.h>

/// A few solvent clubs on 20 July, when the summer window is no longer young. Their squads are all midfielders, so that
/// the forwards of a test are the only ones in the world.
class MarketWorld : public SmallWorld
{
protected:
    static constexpr int kPlentyOfMoney = 50'000'000;

    MarketWorld() { DateManager::SetDate(Date(2026, 7, 20)); }
    ~MarketWorld() override { EXPECT_EQ(engine::Log::ErrorCount(), errors); }

    Club& AddTeam(float rating = 70, Country country = Country::England, int tier = 1, int players = 24)
    {
        const int id = static_cast<int>(data->Clubs.size()) + 1;
        Club& club = AddClub(id, country, tier);
        club._currentLeague = &LeagueOfItsOwn(club);
        club._expectedRank = 9;
        FinanceController& accounts = *club._financeController;
        accounts._financialHealth = 3;
        accounts._wageBudget = 20'000'000;
        accounts._balance = accounts._transferBudget = kPlentyOfMoney;
        AddStaff(id, &club, StaffType::Manager)._preferredFormation = FormationID::Preset_442;
        for (int i = 0; i < players; ++i)
            AddMan(&club, PlayingPosition::CM, rating, 25, rating);
        return club;
    }

    /// His potential is about his rating unless told otherwise.
    Player& AddForward(Club* club, float rating, int age = 25, float potential = 0)
    {
        return AddMan(club, PlayingPosition::CF, rating, age, std::max(rating, potential));
    }

    Player& AddListedForward(Club& club, float rating, int price)
    {
        Player& player = AddForward(&club, rating);
        player.TransferListPlayer(price);
        return player;
    }

    static PlayerSearch Need(Club& club, int least, int target, int money = kPlentyOfMoney,
                             PlayingPosition position = PlayingPosition::CF,
                             PlayingPosition backup = PlayingPosition::CF)
    {
        const auto search = std::make_shared<PlayerSearchRequest>(&club, position, backup, TransferPrio::FirstString,
                                                                  least, target, money);
        club._squadController->SetActiveSearch(search);
        TransferMarket::AddSearchRequest(search);
        return search;
    }

    std::int64_t errors = engine::Log::ErrorCount(); // as many as the log may hold in the end

private:
    /// Twenty places, of which three go down. It is founded where no club plays, so that it gathers none.
    League& LeagueOfItsOwn(Club& club)
    {
        League& league = *_leagues.emplace_back(
            std::make_unique<League>(CompetitionID::None, "League", "L", Country::Cuba, club._tier, 0, 3, 0,
                                     CompetitionID::None, League::PlayoffType{}, false, false));
        league._country = club._countryID;
        league._teams.assign(20, &club);
        return league;
    }

    Player& AddMan(Club* club, PlayingPosition position, float rating, int age, float potential)
    {
        Player& player = AddPlayer(++_lastPlayer, club, position, rating, age);
        player.m_goalkeeping = 0;
        player.m_defending = player.m_midfielding = player.m_attacking = player.m_finishing = player.m_pace =
            Player::CodeForAttribute(potential);
        if (!club)
            return player;
        player._squadStatus = age <= 21 ? SquadStatus::Prospects : SquadStatus::Reserves;
        player._listedValue = 1'000'000;
        player.SetWage(6'000);
        return player;
    }

    std::vector<std::unique_ptr<League>> _leagues;
    int _lastPlayer = 1000;
};
