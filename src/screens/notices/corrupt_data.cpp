#include "screens/notices/corrupt_data.h"

#include "ui/kit/view.h"
#include "world/persistence/data_manager.h"

void CorruptData::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Restart", [this] { RestartPressed(); });
}

void CorruptData::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        View(*this)["reason"].Text(DataManager::Instance()->notice);
}

void CorruptData::RestartPressed()
{
    DataManager::Instance()->RestartLoadProcess();
    Dismiss();
}
