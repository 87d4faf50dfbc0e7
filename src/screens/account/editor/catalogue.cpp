#include "ui/panels/catalogue.h"

#include "engine/storage/files.h"
#include "messages/ticker_tape_list.h"
#include "screens/account/editor/club_editor_panels.h"
#include "screens/account/editor/editor_main.h"
#include "screens/account/editor/pack_panels.h"
#include "show/account.h"
#include "ui/panels/samples.h"
#include "world/records/club.h"

/// One pack of this very world, and one that was cut off.
static void ReceivePacks(const std::string& = {})
{
    Bytes file = NamePack::OfWorld("Sunday League Legends");
    engine::Files::CreateFolder(PackShelf::Folder());
    engine::Files::Replace(PackShelf::FileFor("From a friend"), file);
    file.resize(file.size() / 2);
    engine::Files::Replace(PackShelf::FileFor("Half a download"), file);
}

static void ListEditor(Catalogue& area)
{
    constexpr SceneID kEditor = SceneID::EditorAndComps;
    // clang-format off
    area.Screen<EditorMain>(Layer::Main, kEditor).First()
        .Variant("jobless").From("jobless");
    area.Widget<ClubNameInput>();
    area.Screen<CompetitionDisplayEditor_Panel>(Layer::Main, kEditor)
        .SetUp([](auto& page) { page.ShowLeague(CompetitionID::EnglandLeague2); });
    area.Screen<ClubOverviewEditorPanel>(Layer::Main, kEditor)
        .SetUp([](auto& page) { page.SetupEditClub(&Sample::OwnClub()); })
        .Variant("other").SetUp([](auto& page) { page.SetupEditClub(&Sample::OtherClub()); });
    area.Screen<EditorImport>(Layer::Overlay, {kEditor, SceneID::UserCreation})
        .Variant("packs").Before([] { ReceivePacks(); });
    area.Screen<EditorExport>(Layer::PopUp, kEditor);
    // clang-format on
    Show::Editor.Answer([] { PanelManager::Visit(SceneID::EditorAndComps); });
    area.Answer(Show::ClubOverviewEditor, &ClubOverviewEditorPanel::SetupEditClub);
    area.Answer<EditorImport>(Show::EditorImport);
    area.Step("receive-packs", ReceivePacks);
    area.Step("hear-of-the-editor", [](const std::string&) {
        TickerTapeList::NewMessage(&Sample::OwnClub(), TickerTapePanelType::DatapackMessage, "", "ButtonOkay");
    });
}

static const Catalogue::Entry kEditorArea("account/editor", ListEditor);
