#include "ui/panels/catalogue.h"

#include "engine/text/text_util.h"
#include "screens/notices/advancing_pop_up.h"
#include "screens/notices/corrupt_data.h"
#include "screens/notices/loading_screen_message.h"
#include "screens/notices/notification_pop_up.h"
#include "screens/notices/processing_panel.h"
#include "show/notices.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/panels/samples.h"
#include "ui/scenes/loading_scene.h"
#include "world/persistence/data_manager.h"
#include "world/persistence/restart.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using engine::Terms;

static std::string PatienceNote() { return Terms::Get("Please note Loading times can take longer on older devices"); }

static void AnswerNotices(Catalogue& area)
{
    using Notice = NotificationPopUp;
    area.Answer(Show::Notification, &Notice::ShowNotification);
    area.Answer(Show::NotifiedSave, &Notice::DoNotificationSave);
    area.Answer(Show::WaitingForNotifiedSave, &Notice::IsAwaitingSave);
    area.Answer(Show::NoProcessingMessage, &Notice::DismissProcessingMessage);
    area.Answer<Notice>(Show::ProcessingMessage,
                        [](Notice& notice) { notice.ShowProcessing(Terms::Get("LoadingGame"), PatienceNote()); });
    area.Answer<Notice>(Show::ImportingMessage,
                        [](Notice& notice) { notice.ShowProcessing(Terms::Get("Import"), PatienceNote()); });
    Show::ExportingMessage.Answer([] { Show::Notification(Terms::Get("Export"), PatienceNote(), false); });
    Show::AchievementMessage.Answer([](const std::string& achievement) {
        if (!PanelManager::IsPopUpActive())
            Show::Notification(Terms::Get("Achievement"), achievement, false);
    });
    Show::LoanedOutMessage.Answer([](const Player* player, const Club* club) {
        Show::Notification(
            Utils::StringFormat(Terms::Get("EH_{0}Loanto{1}finalised"), player->_playerName, club->_clubName), "",
            false);
    });
    Show::QuickHireMessage.Answer([](const Staff* staff) {
        const std::string post = engine::SmallInitial(Utils::GetRoleString(staff->GetStaffRole(true)));
        Show::Notification(engine::GreatInitial(Utils::StringFormat(Terms::Get("EH_{0}Hired"), post)),
                           Utils::StringFormat(Terms::Get("EH_{0}Joinsas{1}"), staff->_name, post), false);
    });
}

static void ListNotices(Catalogue& area)
{
    area.Screen<NotificationPopUp>(Layer::Notice, kEveryScene.And(SceneID::Loading))
        .SetUp([](auto&) { Show::LoanedOutMessage(&Sample::OwnPlayer(), &Sample::OtherClub()); })
        .Variant("waiting")
        .SetUp([](auto&) { Show::Notification(Terms::Get("GameNotSaved"), Terms::Get("SaveFailedOldSaveKept"), true); })
        .Variant("working")
        .SetUp([](auto&) { Show::ProcessingMessage(); });
    AnswerNotices(area);

    area.Screen<ProcessingPanel>(Layer::Dialogue, SceneID::Hub).BuiltAtStart();
    area.Screen<AdvancingPopUp>(Layer::Dialogue, SceneID::Hub).BuiltAtStart();

    area.Screen<Confirmation>(Layer::PopUp, kEveryScene).SetUp([](auto&) {
        Confirmation::Ask("ProfileRestartTitle", Terms::Get("ProfileRestartText"), "StartDeleteAndBegin", [] {});
    });

    area.Screen<CorruptData>(Layer::PopUp, SceneID::Startup).SetUp([](auto&) {
        DataManager::Instance()->notice = Terms::Get("SaveDamaged");
    });
    area.Answer<CorruptData>(Show::CorruptData, [](CorruptData& popUp) {
        popUp.BringIn();
        return true;
    });

    area.Screen<LoadingScreenMessage>(Layer::Main, SceneID::Loading).First().Before([] {
        LoadingScene::s_nextScene = SceneID::PostLogin;
    });
    area.Answer(Show::LoadingMessage, &LoadingScreenMessage::SetupLoadingMessage);
    area.Answer<LoadingScreenMessage>(Show::IsLoadingMessageUnread,
                                      std::not_fn(&LoadingScreenMessage::ReadyForTransition));

    area.Step("save", [](const std::string&) { Show::NotifiedSave(); });
    area.Step("load", [](const std::string&) {
        DataManager& data = *DataManager::Instance();
        data.PostLogin(true, DataManager::GetSaveVersion(data.currentSaveSlot), data.currentSaveSlot, data._dataSet);
    });
    area.Step("write-user", [](const std::string&) { User().SaveClassObject(); });
    area.Step("read-user", [](const std::string&) {
        auto user = RUDUser::LoadUser();
        if (!user)
            throw std::runtime_error("There is no User.txt beside this save");
        DataManager& data = *DataManager::Instance();
        user->youAsManager = std::move(User().youAsManager); // his club holds on to him until it is loaded
        data.SetUser(std::move(user));
        data.SaveGame();
        Catalogue::Do("load");
    });
    area.Step("quit-to-title", [](const std::string&) { Restart::QuitToTitle(); });
}

static const Catalogue::Entry kNotices("notices", ListNotices);
