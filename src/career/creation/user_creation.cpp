#include "career/creation/user_creation.h"

#include "calendar/game_controller.h"
#include "career/job_manager.h"
#include "competitions/competition_history_manager.h"
#include "engine/core/random.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "goals/achievement_manager.h"
#include "match/tactics/tactic_settings.h"
#include "show/career.h"
#include "world/date_manager.h"
#include "world/persistence/carry_over.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/save_slots.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Random;
using engine::Settings;

namespace
{
constexpr int minRestartDPs = 10, minRestartTokens = 10, startingXP = 100;
constexpr float startingMediaRating = 75;
constexpr const char* kUsualNationality = "StartUsualNationality";

/// A balance is only ever raised. Without one to carry over, an empty purse gets what every newcomer gets.
void RestoreCurrencies(RUDUser& user, const CarryOver& kept)
{
    user.coinsEarnedViaGamePlay = kept.coinsEarned.value_or(0);
    user.coinsSpent = kept.coinsSpent.value_or(0);
    if (kept.coins)
        user.OverrideCoinBalance(*kept.coins);
    else if (user._coins == 0)
        user.AddCoins(RUDUser::GetStartingCoins(user.GetAgent()), RUDUser::CoinsEarnedMethod::InGame, false);

    user.dpEarnedViaGamePlay = kept.directorPointsEarned.value_or(0);
    user.dpSpent = kept.directorPointsSpent.value_or(0);
    if (kept.directorPoints)
        user.OverrideDPBalance(*kept.directorPoints);
    else if (user._directorsPoints == 0)
        user.AddDP(minRestartDPs);

    if (kept.tokens)
        user.OverrideTokensBalance(*kept.tokens);
    else if (user._tokens == 0)
        user.AddTokens(minRestartTokens);
}

/// Nobody starts below a newcomer, whatever became of his last career.
void RestoreStanding(RUDUser& user, const CarryOver& kept)
{
    user.InitialiseReputationForNewGame();
    user.managerReputation = std::max(user.managerReputation, kept.managerReputation.value_or(0));
    user.dirChairReputation = std::max(user.dirChairReputation, kept.dirChairReputation.value_or(0));
    user.userXP = std::max(startingXP, kept.xp.value_or(0));
    user.mediaRating = std::max(startingMediaRating, kept.mediaRating.value_or(0));
    user.UpgradeToLevel(std::max({1, kept.badge.value_or(0), Settings::GetInt("BusinessBadge")}));
}

void ChooseFirstSettings(RUDUser& user)
{
    user._club = RUDUser::kNoClub;
    user.currentAgent = -1;
    user.receivePlayerRecommendations = user.handleTransferListings = user.watchU23Matches = true;
    user.leaveAddBoardsToStaff = user.leaveLoaningOutPlayersToStaff = false;
    user.contractExpiry = DateManager::startYear;
    user.transferOfferCutOffVal = 0.6f;
    user.matchSpeed = MatchSpeed::Fast;
    user.highlightMode = RUDUser::HighlightMode::On;
}

template <class Choice>
Choice AnyOf(Choice first, Choice last)
{
    return static_cast<Choice>(Random::Between(static_cast<int>(first), static_cast<int>(last)));
}

TacticSettings DrawTactics()
{
    return {.formation = AnyOf(FormationID::Preset_433, FormationID::Preset_4222),
            .playStyle = AnyOf(PlayStyle::Possession, PlayStyle::Counter),
            .mentality = AnyOf(Mentality::Cautious, Mentality::Attacking),
            .defensiveTactic = AnyOf(DefensiveTactic::DropOff, DefensiveTactic::HighPressing),
            .aggression = AnyOf(AggressionTactic::LessAggressive, AggressionTactic::MoreAggressive),
            .shooting = AnyOf(ShootingTactic::Patient, ShootingTactic::ShootEarly),
            .final3rd = AnyOf(Final3rdTactic::Patient, Final3rdTactic::CrossEarly),
            .build = AnyOf(BuildTactic::BuildPlay, BuildTactic::PlayInBehind),
            .create = AnyOf(CreateTactic::KeepBall, CreateTactic::PlayItOver)};
}
}

/// What was put by before the restart wins over what the restart itself puts by.
void UserCreation::RestartSlotKeepingBackups(int slot)
{
    const CarryOver kept = CarryOver::Waiting();
    AchievementManager::StoreAchievementProgressPlayerPrefsLocally();

    DataManager::Instance()->Restart(true, slot);

    kept.Keep();
    AchievementManager::RestoreAchievementProgressPlayerPrefsFromLocal();
    if (DataManager::languageOfThisRun.empty())
        DataManager::ChooseLanguage(engine::Terms::Language());
    Settings::Save();
}

void UserCreation::StartNewGame(int slot, int dataSet)
{
    RestartSlotKeepingBackups(slot);
    Settings::SetInt("Binaryfilescopied", 0);
    DataManager::Instance()->PostLogin(true, DataManager::GetSaveVersion(slot), slot, dataSet);
}

bool UserCreation::IsUserCreated() { return !User()._gameDate.empty(); }

const std::string& UserCreation::GetNationality()
{
    return User()._nationality.empty() ? engine::Terms::Get(kUsualNationality) : User()._nationality;
}

void UserCreation::CreateUser(const std::string& firstName, const std::string& lastName, Country prefCountry,
                              const std::string& nationality)
{
    DataManager& data = *DataManager::Instance();
    RUDUser& user = User();
    user._firstName = firstName;
    user._lastName = lastName;
    user._nationality = nationality == engine::Terms::Get(kUsualNationality) ? "" : nationality;
    user._prefCountry = prefCountry;
    Show::OnYourNameChanged.Raise();
    if (IsUserCreated())
        return;

    user._gameDate = DateManager::gameDate.ToText();
    const CarryOver kept = CarryOver::Waiting();
    RestoreCurrencies(user, kept);
    Settings::SetText(save_slot::LogOnKey(data.currentSaveSlot), engine::DateTime::Now().ToText());
    RestoreStanding(user, kept);
    user._currentManagerRecords.emplace();
    user._currentClubRecords.emplace();
    user.ResetForNewJob();
    user.competitionHistoryManager.SetupHistoryForNewGame();
    data.IncorporateHistoryDataIntoClubHistories();
    ChooseFirstSettings(user);
    DrawTactics().StoreAsUsersOwn(); // until he has a squad
    user.SetFirstDomCupWinners();
    AchievementManager::MovePlayerPrefsBackToAchievements();
    JobManager::GenerateVacancies();
    Settings::SetInt("RepFixed", 1);
    GameController::Create();
}

int UserCreation::GetRandomDefaultSeed()
{
    constexpr int kSeeds[] = {351749134, 384251914, 369043338};
    return kSeeds[Random::Between(0, 2)];
}
