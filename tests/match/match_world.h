#pragma once

#include "calendar/diary/diary_manager.h"
#include "competitions/league_world.h"
#include "engine/storage/settings.h"
#include "match/match_day.h"
#include "match/match_engine.h"
#include "squad/eleven.h"

#include <deque>

/// Two equal clubs of England's top division that play 4-4-2, each with two players for every place.
class MatchWorld : public LeagueWorld
{
protected:
    MatchWorld()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        const std::vector<Club*> clubs = CompetitionManager::GetLeague(Country::England, 1)->GetLeagueTable();
        DateManager::SetDate(Date(2026, 8, 8));
        home = &Equip(*clubs[0]);
        away = &Equip(*clubs[1]);
        user->diary.InitialiseDiary();
        user->userMessageData.NewClub(false);
    }
    ~MatchWorld() override { engine::Settings::DeleteAll(); }

    /// A super cup needs a winner; a friendly can be played any number of times.
    Fixture& NewMatch(FixtureType type = FixtureType::League)
    {
        Fixture& match = _matches.emplace_back();
        match._fixtureType = type;
        match._compID = type == FixtureType::League     ? home->_currentLeague->_compID
                        : type == FixtureType::Friendly ? CompetitionID::Friendly
                        : type == FixtureType::U23      ? CompetitionID::Under23
                                                        : CompetitionID::SuperCup;
        match._matchDate = DateManager::gameDate;
        match.SetClubs(home, away);
        return match;
    }

    /// Ready for the first tick, at one tick a step.
    static void Start(MatchEngine& engine, Fixture& match)
    {
        MatchDay::PickSides(match);
        engine.PrepFixture(&match);
        engine.SetSpeed(MatchSpeed::Ultra);
        engine.StartMatch();
    }
    template <class Condition>
    static void StepUntil(MatchEngine& engine, Condition isThere)
    {
        for (int frame = 0; frame < 5000 && engine.IsActive() && !isThere(); ++frame)
            engine.Step(1 / 60.0f);
    }

    static std::vector<Player*>& PlayersOf(const Club* club) { return club->_squadController->_allPlayers; }
    static MatchSquad& SideOf(const Club* club) { return *club->_squadController->_matchSquad; }

    static void Restore(Club* club, float fitness = 95, float sharpness = 90, float morale = 75)
    {
        club->_suspensions.clear();
        for (Player* player : PlayersOf(club))
        {
            player->_injuryIndex = -1;
            player->_fitness = fitness;
            player->_matchSharpness = sharpness;
            player->_morale = morale;
            player->_matchRating.fill(650);
            player->_lastFitnessUpdate = DateManager::GetDayIndex();
        }
    }

    Player& AddFootballer(Club* club, PlayingPosition position, float skill = 70)
    {
        Player& player = AddPlayer(++_lastPerson, club, position);
        const auto inRole = [&](PlayerRole role) { return player.GetRole() == role ? skill : 0.7f * skill; };
        player.SetGoalkeeping(position == PlayingPosition::GK ? skill : 10);
        player.SetDefending(inRole(PlayerRole::Defender));
        player.SetMidfielding(inRole(PlayerRole::Midfielder));
        player.SetAttacking(inRole(PlayerRole::Forward));
        player.SetFinishing(inRole(PlayerRole::Forward));
        player.UpdateOverallRating();
        player._personality = player._behaviour = player._aggression = 55;
        return player;
    }

    Club *home, *away;

private:
    Club& Equip(Club& club)
    {
        for (const float skill : {70.0f, 66.0f})
            for (const PlayingPosition position : PositionsOf(FormationID::Preset_442))
                AddFootballer(&club, position, skill);
        for (const StaffType role : {StaffType::Manager, StaffType::AssistantManager1, StaffType::HeadCoach})
        {
            Staff& staff = AddStaff(++_lastPerson, &club, role);
            staff._preferredFormation = FormationID::Preset_442;
            staff._mentality = Mentality::Balanced;
            staff._tactic = DefensiveTactic::Balanced;
            staff._shootingTactic = ShootingTactic::Balanced;
            staff._final3rdTactic = Final3rdTactic::Balanced;
        }
        club._clubRating = -1;
        Restore(&club);
        return club;
    }

    std::deque<Fixture> _matches;
    int _lastPerson = 0;
};
