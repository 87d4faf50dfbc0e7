#include "screens/notices/notification_pop_up.h"

#include "engine/scene/stage.h"
#include "engine/text/terms.h"
#include "ui/kit/view.h"
#include "world/persistence/data_manager.h"

using engine::Terms;

void NotificationPopUp::ShowNotification(const std::string& titleTxt, const std::string& msgTxt, bool doWaitForDismiss)
{
    Announce({titleTxt, msgTxt, doWaitForDismiss ? Kind::WaitsForUser : Kind::Passes});
}

void NotificationPopUp::ShowProcessing(const std::string& titleTxt, const std::string& msgTxt)
{
    Announce({titleTxt, msgTxt, Kind::WaitsForWork});
}

// Nothing pushes a save aside, or a notice that the user has not yet answered.
void NotificationPopUp::Announce(const Notice& notice)
{
    if (saveOnNotification || IsUnanswered() || !_waiting.empty())
        _waiting.push_back(notice);
    else
        Present(notice);
}

void NotificationPopUp::Present(const Notice& notice)
{
    _shown = notice;
    const View screen = *this;
    screen["passing"].Show(notice.kind == Kind::Passes);
    screen["staying"].Show(notice.kind != Kind::Passes);
    screen["okay"].Show(notice.kind == Kind::WaitsForUser);
    SetMessageText(notice.title, notice.message);
    waitForDismiss = notice.kind != Kind::Passes;
    timeOnScreen = 0;
    BringIn();
}

void NotificationPopUp::SetMessageText(const std::string& newtitleText, const std::string& newMessageText)
{
    const View screen = *this;
    screen["toast"].Text(newMessageText.empty() ? newtitleText : newtitleText + "\n" + newMessageText);
    screen["notice"]["title"].Text(newtitleText);
    screen["message"].Text(newMessageText);
}

/// Where nothing can be saved any more, the user has been told why.
void NotificationPopUp::DoNotificationSave()
{
    if (!DataManager::Instance()->CanBeSaved())
        return;
    if (IsUnanswered())
        _waiting.push_front(_shown);
    Present({Terms::Get("SavingGame"), "", Kind::WaitsForWork});
    saveOnNotification = true;
}

void NotificationPopUp::DismissProcessingMessage()
{
    std::erase_if(_waiting, [](const Notice& notice) { return notice.kind == Kind::WaitsForWork; });
    if (!IsUnanswered())
        Dismiss();
}

// The day waits for the save, and the save for this notice: nothing may send it away before.
void NotificationPopUp::Dismiss()
{
    if (saveOnNotification)
        return;
    if (_waiting.empty())
        return BasePanel::Dismiss();
    Present(_waiting.front());
    _waiting.pop_front();
}

void NotificationPopUp::ActivePanelUpdate()
{
    constexpr float kSecondsBeforeSave = 0.5f, kSecondsToRead = 1.5f;
    timeOnScreen += static_cast<float>(engine::Time::FrameSeconds());
    if (saveOnNotification && timeOnScreen > kSecondsBeforeSave && !DataManager::savingInProgress)
        Save();
    else if (!waitForDismiss && timeOnScreen > kSecondsToRead && !IsTransitioning())
        Dismiss();
}

void NotificationPopUp::Save()
{
    saveOnNotification = false;
    DataManager& data = *DataManager::Instance();
    try
    {
        data.SaveGame();
    }
    catch (const std::exception&) // it is in the log
    {
        return Present({Terms::Get("GameNotSaved"), data.notice, Kind::WaitsForUser});
    }
    Present({Terms::Get("GameSaved"), "", Kind::Passes});
}
