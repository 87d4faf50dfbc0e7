#include "screens/match_day/tactics/custom_formation_panel.h"

#include "career/creation/typed_name.h"
#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "match/custom_formation_manager.h"
#include "match/formation_manager.h"
#include "screens/match_day/tactics/tactic_sketches.h"
#include "show/notices.h"
#include "ui/kit/pages/confirmation.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

/// The cells are spread over seven lines of five, so that a thumb can tell them apart.
static glm::vec2 SpotOfCell(PitchCoord cell)
{
    constexpr int kLastRowOfLine[] = {8, 11, 13, 16, 19, 20, 22};
    const auto line = std::ranges::lower_bound(kLastRowOfLine, cell.y) - kLastRowOfLine;
    const int column = (cell.x + 2) / 5;
    return {std::lerp(0.16f, 0.95f, static_cast<float>(line) / 6), std::lerp(0.08f, 0.92f, column / 4.0f)};
}

void CustomFormationPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Slot", [this](int slot) { OnSelectCustomSlot(slot); });
    layout.On("Save", [this] { OnSaveFormation(); });
    layout.On("Reset", [this] { ResetFormation(); });
    View(*this)["cells"].Draw(TacticSketch::Goalkeeper);
    View(*this)["name"].OnTyped([this](const std::string&) { Changed(); });
}

void CustomFormationPanel::Edit(Closed closed)
{
    _closed = std::move(closed);
    BringIn();
}

void CustomFormationPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        OnSelectCustomSlot(0);
}

void CustomFormationPanel::OnSelectCustomSlot(int slotNumber)
{
    currentSlotNumber = slotNumber;
    _draft.emplace(slotNumber);
    _isChanged = false;
    const View screen = *this;
    const std::string name = User().customFormationManager.GetFormationName(slotNumber);
    screen["slots"]
        .Options(std::views::iota(0, CustomFormationManager::customFormationSlots),
                 CustomFormationManager::GetDisplayFormationName)
        .Choose(slotNumber);
    screen["name"].Text(name);
    Refresh();
}

void CustomFormationPanel::Changed()
{
    _isChanged = true;
    Refresh();
}

void CustomFormationPanel::Refresh()
{
    const View screen = *this;
    screen["cells"].Rows(FormationDraft::Cells(), [this](View marker, PitchCoord cell) {
        const glm::vec2 spot = SpotOfCell(cell);
        marker.At(spot.x, spot.y).Text(Player::GetExactRoleString(FormationManager::GetPosForPitchCoord(cell)));
        marker.Show(_draft->IsOffered(cell)).Mark("chosen", _draft->IsOn(cell)).OnClick([=, this] {
            _draft->Toggle(cell);
            Changed();
        });
    });
    screen["page"]["subtitle"].Term("OutfieldPlayersPlaced", _draft->Count());
    const FormationNotValidReason reason = _draft->Check();
    const bool isValid = reason == FormationNotValidReason::None;
    if (const TypedName name(screen["name"].Typed(), true); !name.IsFit())
        screen["finished"].OffUnless(false, name.Refusal());
    else
        screen["finished"].OffUnless(isValid && _isChanged,
                                     engine::Terms::Get(isValid ? "FormationUnchanged" : engine::NameOf(reason)));
}

void CustomFormationPanel::OnSaveFormation()
{
    if (!IsShown() || !_draft->Save(View(*this)["name"].Typed()))
        return;
    Close(static_cast<FormationID>(static_cast<int>(FormationID::Custom1) + currentSlotNumber));
    Show::NotifiedSave();
}

void CustomFormationPanel::ResetFormation()
{
    const auto reset = [this] {
        FormationDraft::Reset(currentSlotNumber);
        OnSelectCustomSlot(currentSlotNumber);
    };
    const std::string stored = User().customFormationManager.GetFormationName(currentSlotNumber);
    if (stored.empty())
        return reset();
    Confirmation::Ask("FormationDeleteTitle", Utils::StringFormat(engine::Terms::Get("FormationDeleteText"), stored),
                      "Delete", reset);
}

void CustomFormationPanel::Close(std::optional<FormationID> saved)
{
    Dismiss();
    if (const Closed closed = std::exchange(_closed, {}))
        closed(saved);
}
