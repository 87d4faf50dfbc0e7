#include "driven_test.h"

#include "career/desk/daily_login.h"
#include "engine/storage/settings.h"
#include "online/cloud_data_manager.h"
#include "online/connection/service_connection.h"
#include "world/persistence/save_slots.h"

using GoalsWithTheService = DrivenTest;

TEST_F(GoalsWithTheService, ANewDayBringsItsGiftAndAWeekOfWorkAPlaceOnTheBoard)
{
    script.LoadCareer("manager");
    engine::Settings::SetText(save_slot::LogOnKey(1), engine::DateTime{Date::Today().AddDays(-1)}.ToText());
    DailyLogin::loginMsgsMsgChecked = false;
    ServiceConnection service("", ServiceConnection::Pace::NextFrame);
    OnlineService::Use(&service);
    service.LoginWithDevice(OnlineService::DeviceID(), {});
    CloudDataManager::PerformInternetCheck();
    service.WaitForAnswers();

    ChangeScene::GoToScene(SceneID::Hub);
    engine::Stage::Frame(0);
    Play(R"(push #answers/button until @DailyRewardPopUp
            push #primary #answers/button until #advance
            skip 7
            push #primary #answers/button until #advance
            tap #more
            tap #Leaderboard
            tap #picker.next
            see R.Ashgrove)");
    CloudDataManager::internetAvailable = false;
}
