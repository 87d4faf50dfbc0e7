#include "screens/start/select_data_set_panel.h"

#include "career/creation/user_creation.h"
#include "engine/text/terms.h"
#include "screens/start/load_progress.h"
#include "show/start.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "world/persistence/save_slots.h"
#include "world/util/utils.h"

static std::string WhatIsLost(int slot)
{
    const std::optional<save_slot::Summary> career = save_slot::Summarise(slot);
    if (!career)
        return {};
    return Utils::StringFormat(engine::Terms::Get(career->clubName.empty() ? "StartLosesCareer" : "StartLosesCareerAt"),
                               slot, career->clubName);
}

void SelectDataSetPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Start", [this] { OnStartNewGame(View(*this)["worlds"].Chosen() + 1); });
}

void SelectDataSetPanel::ShowFor(int slot)
{
    SetSaveSlot(slot);
    const View screen = *this;
    const std::string loss = WhatIsLost(slot);
    screen["page"]["subtitle"].Term("StartSlot", slot);
    screen["worlds"].Choose(0);
    screen["loss"].Text(loss).Show(!loss.empty());
    screen["start"]
        .Term(loss.empty() ? "StartCareer" : "StartDeleteAndBegin")
        .Style(loss.empty() ? "primary" : "danger");
    BringIn();
}

void SelectDataSetPanel::OnStartNewGame(int dataSet)
{
    LoadProgress::Run("StartBuildingWorld", [&] { UserCreation::StartNewGame(saveSlot, dataSet); });
}

void StartNewGameWarning::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Start", [this] { OnStartNewGame(); });
    layout.On("ChooseWorld", [this] {
        Dismiss();
        Show::DataSetSelection(saveSlot);
    });
}

void StartNewGameWarning::ShowFor(int slot)
{
    saveSlot = slot;
    View(*this)["loss"].Text(WhatIsLost(slot));
    View(*this)["world"]["caption"].Term(slot == 1 ? "StartWorld1" : "StartWorld2");
    BringIn();
}

void StartNewGameWarning::OnStartNewGame()
{
    Dismiss();
    SelectDataSetPanel& worlds = *PanelManager::Get<SelectDataSetPanel>();
    worlds.SetSaveSlot(saveSlot);
    worlds.OnStartNewGame(saveSlot);
}
