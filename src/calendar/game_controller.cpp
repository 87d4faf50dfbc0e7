#include "calendar/game_controller.h"

#include "engine/scene/stage.h"
#include "engine/storage/settings.h"
#include "show/career.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

using engine::Settings;

namespace
{
constexpr float kReputationBelowClub = 8;
constexpr const char* kReputationRepaired = "RepFixed"; // once for each installation
constexpr double kPauseAfterDay = 0.1;

engine::Ref<GameController> s_instance;

const WhenCareerGoes kNobodyPlays([] {
    if (!s_instance)
        return;
    s_instance->currentUser = nullptr;
    s_instance->_todaysFixture = nullptr;
});

/// A user can't be known for much less than the club that he runs.
void RepairReputation(Club* club, RUDUser* user)
{
    if (Settings::GetInt(kReputationRepaired) == 0 && club && user)
    {
        const float lowest = static_cast<float>(club->GetClubRating()) - kReputationBelowClub;
        if (user->Reputation() < lowest)
        {
            user->SetReputation(lowest);
            RUDUser::ReputationChanged.Raise();
        }
    }
    Settings::SetInt(kReputationRepaired, 1);
}
}

GameController* GameController::Instance() { return s_instance; }

void GameController::Create()
{
    if (!s_instance)
        engine::Stage::Survivors().AddChild("Game Manager").Add<GameController>().Initialise();
}

void GameController::Created()
{
    if (s_instance)
        Destroy();
    else
        s_instance = this;
}

void GameController::Initialise()
{
    if (s_instance != this)
        return;
    GetNode().SetTag("DestroyOnRestart");
    const DataManager* data = DataManager::Instance();
    currentUser = data->CurrentUser;
    SetMyClub(data->FindClub(currentUser->_club));
    RepairReputation(MyClub(), currentUser);
    LookForTodaysMatch();
}

void GameController::Destroyed()
{
    if (s_instance != this)
        return;
    s_instance = nullptr;
    SetMyClub(nullptr);
    AdvanceFinished.Clear();
}

void GameController::Advance()
{
    if (advancing || GetMailHoldingUpAdvance())
        return;
    if (careerEnded)
        Show::MyProfile(true);
    else if (matchDay)
        PlayTodaysMatch();
    else
        StartRoutine(AdvancementProcess());
}

void GameController::HaltAdvance()
{
    if (advancing)
        haltAdvancement = true;
}

void GameController::StartAdvance() { advancing = true; }

void GameController::StopAdvance()
{
    advancing = false;
    if (TransferMarket::IsOpen())
        TransferMarket::ExpediteSearches();
    AdvanceFinished.Raise();
}

engine::Routine GameController::AdvanceDate()
{
    DateManager::AdvanceDate();
    pauseAdvance = MyClub() != nullptr;
    while (pauseAdvance && engine::Stage::ActiveScene() != "Loading")
        co_await engine::NextFrame();
    pauseAdvance = false;
    co_await engine::Seconds(kPauseAfterDay);
}
