#include "screens/account/editor/pack_panels.h"

#include "engine/scene/stage.h"
#include "online/cloud_data_manager.h"
#include "presentation/user/name_field.h"
#include "screens/account/editor/editor_main.h"
#include "show/career.h"
#include "show/notices.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/kit/pages/toast.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

using engine::Terms;

static bool IsForNewCareer() { return engine::Stage::ActiveScene() == kUserCreationScene; }

static std::string TitleOf(const NamePack& pack)
{
    return pack.Title().empty() ? Terms::Get("PackWithoutTitle") : pack.Title();
}

void EditorImport::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("OwnNames", [this] { GoBack(); });
}

/// Who comes online while he looks sees the published packs, too.
void EditorImport::Created()
{
    _connected = CloudDataManager::internetConnectionEstablished.Subscribe([this] {
        if (IsShown() && _shelf && !_shelf->searching)
            _shelf = PackShelf::Search();
    });
}

void EditorImport::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    _shelf = PackShelf::Search();
    ShowShelf();
}

void EditorImport::ActivePanelUpdate()
{
    if (_shelf && _shown != std::pair(_shelf->entries.size(), _shelf->searching))
        ShowShelf();
}

void EditorImport::ShowShelf()
{
    const View screen = *this;
    _shown = {_shelf->entries.size(), _shelf->searching};
    screen.Mark("new", IsForNewCareer());
    screen["packs"].Rows(_shelf->entries, [this](View row, const PackShelf::Entry& entry) { ShowEntry(row, entry); });
    screen["none"].Term(_shelf->searching ? "PackSearching" : "PackNone");
    screen["folder"].Term("PackFolder", PackShelf::Folder().string());
    screen["failure"].Show(!_shelf->failure.empty() || !CloudDataManager::IsSignedIn());
    screen["failure"].Term(_shelf->failure.empty() ? "PackLogInToSee" : "PackSearchFailed", _shelf->failure);
}

void EditorImport::ShowEntry(View row, const PackShelf::Entry& entry)
{
    const std::shared_ptr<const NamePack> pack = entry.pack;
    row.Icon(!pack ? "alert" : entry.fileName.empty() ? "cloud" : "report");
    row["import"].Show(pack != nullptr).OnClick([this, pack] { OnImport(pack); });
    if (pack)
    {
        row.Text(TitleOf(*pack));
        row["caption"].Term("PackHolds", std::ssize(pack->clubs), std::ssize(pack->players) + std::ssize(pack->staff));
        return;
    }
    row.Text(entry.fileName.empty() ? Terms::Get("PackWithoutTitle") : TypedName(entry.fileName).Text());
    row["caption"].Term("PackDamaged");
}

void EditorImport::OnImport(std::shared_ptr<const NamePack> pack)
{
    const auto start = [this, pack] {
        if (!_import.IsRunning())
            _import = StartRoutine(Import(pack));
    };
    if (IsForNewCareer())
        return start();
    Confirmation::Ask("PackReplaceTitle", Utils::StringFormat(Terms::Get("PackReplaceText"), TitleOf(*pack)),
                      "PackReplaceNames", start);
}

engine::Routine EditorImport::Import(std::shared_ptr<const NamePack> pack)
{
    Show::ImportingMessage();
    co_await engine::Seconds(0.5);
    Show::NoProcessingMessage();
    pack->Import();
    Edits::Made();
    ColourTitleBar();
    Toast::Show(Utils::StringFormat(Terms::Get("PackImported"), TitleOf(*pack)));
    OnImportCompleted();
}

void EditorImport::GoBack()
{
    if (!_import.IsRunning())
        OnImportCompleted();
}

void EditorImport::OnImportCompleted()
{
    _shelf.reset();
    Dismiss();
    if (!IsForNewCareer())
        return;
    Show::RoleSelection();
    Show::GameIntroduction();
}

void EditorExport::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Typed", [this] { OnTextEntryChanged(); });
    layout.On("Export", [this] { OnExport(); });
}

void EditorExport::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const std::string address = OnlineService::Get().Address();
    View(*this)["where"].Term(address.empty() ? "PackKeptHere" : "PackKeptAt", address);
    OnTextEntryChanged();
    View(*this).As<NameField>().Input().Select();
}

void EditorExport::OnTextEntryChanged()
{
    const View screen = *this;
    screen["loggedOut"].Show(!CloudDataManager::IsSignedIn());
    screen["export"].Usable(CloudDataManager::IsSignedIn() && screen.As<NameField>().Name().IsFit());
}

void EditorExport::OnExport()
{
    const TypedName title = View(*this).As<NameField>().Name();
    if (!CloudDataManager::IsSignedIn() || !title.IsFit() || !IsShown())
        return;
    Dismiss();
    Show::ExportingMessage();
    const std::string file = PackShelf::FileFor(title.Text()).string();
    CloudDataManager::ExportNames(
        title.Text(),
        [file] {
            Show::Notification(Terms::Get("PackExported"), Utils::StringFormat(Terms::Get("PackExportedTo"), file),
                               true);
        },
        [](const std::string& why) { Show::Notification(Terms::Get("PackNotExported"), why, true); });
}
