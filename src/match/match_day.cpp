#include "match/match_day.h"

#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "engine/storage/settings.h"
#include "match/match_engine.h"
#include "show/match_day.h"
#include "show/notices.h"
#include "squad/squad_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

using engine::Settings;

namespace
{
std::string ForcedLossKey() { return save_slot::ForcedLossKey(DataManager::Instance()->currentSaveSlot); }

/// Tells it from the matches of a career that has been copied into the slot since.
std::string TodaysMatchOfUser() { return fmt::format("{} {}", DateManager::gameDate.ToText(), User()._club); }

void PickSide(Club& club, Club& opponent, bool atHome, SelectionPreference preference, CompetitionID competition)
{
    MatchSquad& side = *club._squadController->_matchSquad;
    side._club = &club;
    side.ResetGamePlan();
    if (!side.IsRunByUser())
        side.PrepareGamePlan(club.GetClubRating(), opponent.GetClubRating(), atHome);
    club._squadController->AutoSelectSquad(preference, competition, true);
}

/// The live match, skipped from its first second.
void PlayUnseen(Fixture& fixture)
{
    MatchDay::PickSides(fixture);
    MatchEngine match;
    match.PrepFixture(&fixture);
    match.StartMatch();
    match.SkipToEnd();
    if (fixture._fixtureType != FixtureType::U23)
        GameController::MatchPlayed.Raise(&fixture, true);
    MatchDay::Close();
    Show::Notification(CompetitionManager::GetCompetitionName(fixture._compID),
                       fmt::format("{} {} : {} {}", fixture._homeTeam->_clubName, fixture._homeScore,
                                   fixture._awayScore, fixture._awayTeam->_clubName),
                       true);
}
}

void MatchDay::Open(Fixture& fixture)
{
    if (!Show::MatchDay.IsAnswered())
        return PlayUnseen(fixture);
    if (savesAfterMatches) // who leaves during the match may lose it, and nothing else
        engine::Guard(std::source_location::current(), [] { DataManager::Instance()->SaveGame(); });
    Show::MatchDay(&fixture);
}

void MatchDay::PickSides(const Fixture& fixture)
{
    Club &home = *fixture._homeTeam, &away = *fixture._awayTeam;
    if (fixture._fixtureType == FixtureType::U23)
    {
        std::vector<int> freeAgentsUsed;
        home._squadController->GetU23MatchDaySquad(true, &freeAgentsUsed);
        away._squadController->GetU23MatchDaySquad(true, &freeAgentsUsed);
        return;
    }
    SelectionPreference homePreference{}, awayPreference{};
    MatchEngine::GetSelectionPolicy(&fixture, homePreference, awayPreference);
    PickSide(home, away, true, homePreference, fixture._compID);
    PickSide(away, home, false, awayPreference, fixture._compID);
}

void MatchDay::Close()
{
    SetForcedLoss(false);
    if (savesAfterMatches)
        DataManager::Instance()->SaveGame();
}

bool MatchDay::IsLossForced() { return Settings::GetText(ForcedLossKey()) == TodaysMatchOfUser(); }

void MatchDay::SetForcedLoss(bool isForced)
{
    const std::string match = isForced ? TodaysMatchOfUser() : "";
    if (Settings::GetText(ForcedLossKey()) == match)
        return;
    Settings::SetText(ForcedLossKey(), match);
    Settings::Save();
}
