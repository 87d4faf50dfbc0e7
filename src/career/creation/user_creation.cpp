#include "career/creation/user_creation.h"

#include "calendar/game_controller.h"
#include "career/job_manager.h"
#include "engine/core/random.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "match/tactics/tactic_settings.h"
#include "show/career.h"
#include "world/date_manager.h"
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

template <class Value>
using Kept = std::vector<std::pair<const char*, Value>>;

template <class Value, class Read>
Kept<Value> ReadKept(std::initializer_list<const char*> keys, Read read)
{
    Kept<Value> kept;
    for (const char* key : keys)
        if (Settings::Has(key))
            kept.emplace_back(key, read(key, Value{}));
    return kept;
}

/// A balance is only ever raised. Without one to carry over, an empty purse gets what every newcomer gets.
void RestoreCurrencies(RUDUser& user)
{
    user.coinsEarnedViaGamePlay = Settings::GetUInt64("BackedUpCoinsEarnedViaGamePlay");
    user.coinsSpent = Settings::GetUInt64("BackedUpCoinsSpent");
    if (Settings::Has("BackedUpCoins"))
        user.OverrideCoinBalance(Settings::GetInt("BackedUpCoins"));
    else if (user._coins == 0)
        user.AddCoins(RUDUser::GetStartingCoins(user.GetAgent()), RUDUser::CoinsEarnedMethod::InGame, false);

    user.dpEarnedViaGamePlay = Settings::GetUInt64("BackedUpDpEarnedViaGamePlay");
    user.dpSpent = Settings::GetUInt64("BackedUpDpSpent");
    if (Settings::Has("BackedUpDPs"))
        user.OverrideDPBalance(Settings::GetInt("BackedUpDPs"));
    else if (user._directorsPoints == 0)
        user.AddDP(minRestartDPs);

    if (Settings::Has("BackedUpTokens"))
        user.OverrideTokensBalance(Settings::GetInt("BackedUpTokens"));
    else if (user._tokens == 0)
        user.AddTokens(minRestartTokens);
}

/// Nobody starts below a newcomer, whatever became of his last career.
void RestoreStanding(RUDUser& user)
{
    user.InitialiseReputationForNewGame();
    user.managerReputation = std::max(user.managerReputation, Settings::GetReal("BackedUpRepManager"));
    user.dirChairReputation = std::max(user.dirChairReputation, Settings::GetReal("BackedUpRepDirChair"));
    user.userXP = std::max(startingXP, Settings::GetInt("BackedUpXP"));
    user.mediaRating = std::max(startingMediaRating, Settings::GetReal("BackedUpMediaRating"));
    user.UpgradeToLevel(std::max({1, Settings::GetInt("Badge"), Settings::GetInt("BusinessBadge")}));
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
}

/// What was put by before the restart wins over what the restart itself puts by.
void UserCreation::RestartSlotKeepingBackups(int slot)
{
    const auto numbers =
        ReadKept<int>({"BackedUpCoins", "BackedUpDPs", "BackedUpTokens", "BackedUpXP", "Badge"}, Settings::GetInt);
    const auto ratings =
        ReadKept<float>({"BackedUpRepManager", "BackedUpRepDirChair", "BackedUpMediaRating"}, Settings::GetReal);
    const auto ledgers = ReadKept<std::uint64_t>(
        {"BackedUpCoinsEarnedViaGamePlay", "BackedUpCoinsSpent", "BackedUpDpEarnedViaGamePlay", "BackedUpDpSpent"},
        Settings::GetUInt64);
    AchievementManager::StoreAchievementProgressPlayerPrefsLocally();

    DataManager::Instance()->Restart(true, slot);

    for (const auto& [key, number] : numbers)
        if (number >= 0)
            Settings::SetInt(key, number);
    for (const auto& [key, rating] : ratings)
        if (rating >= 0)
            Settings::SetReal(key, rating);
    for (const auto& [key, ledger] : ledgers)
        Settings::SetUInt64(key, ledger);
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
    RestoreCurrencies(user);
    Settings::SetText(save_slot::LogOnKey(data.currentSaveSlot), engine::DateTime::Now().ToText());
    RestoreStanding(user);
    user._currentManagerRecords.emplace();
    user._currentClubRecords.emplace();
    user.ResetForNewJob();
    user.competitionHistoryManager.SetupHistoryForNewGame();
    data.IncorporateHistoryDataIntoClubHistories();
    ChooseFirstSettings(user);
    TacticSettings().StoreAsUsersOwn(); // until he has a squad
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
