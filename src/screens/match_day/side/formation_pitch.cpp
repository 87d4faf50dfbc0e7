#include "screens/match_day/side/formation_pitch.h"

#include "engine/ui/rect.h"
#include "match/formation_manager.h"
#include "ui/kit/view.h"

glm::vec2 FormationPitch::SpotOf(PitchCoord cell)
{
    constexpr float kKeeper = 0.04f, kBackLine = 0.22f, kFrontLine = 0.93f, kFlank = 0.04f;
    constexpr float kBackRow = 6, kFrontRow = 22;
    return {cell.y == 0 ? kKeeper : std::lerp(kBackLine, kFrontLine, (cell.y - kBackRow) / (kFrontRow - kBackRow)),
            std::lerp(kFlank, 1 - kFlank, cell.x / 20.0f)};
}

void FormationPitch::ShowEleven(FormationID formation, std::span<Player* const> eleven, PlayerSelectMarker::Known known)
{
    View(*this).Rows(eleven, [=](View place, Player* player, int slot) {
        const glm::vec2 spot = SpotOf(FormationManager::GetPositionOrigin(formation, slot));
        PlayerDropZone& zone = place.At(spot.x, spot.y).As<PlayerDropZone>();
        zone.SetIdealRole(FormationManager::GetRoleForPos(formation, slot));
        zone.SetMarker(player, SelectionState::StartingEleven, known);
    });
}

void FormationPitch::Created()
{
    _resized = Get<engine::Rect>()->Resized.Subscribe([this] { FitIn(); });
}

/// Large places need room for six lines of five.
void FormationPitch::FitIn()
{
    const glm::vec2 size = Get<engine::Rect>()->Size();
    const glm::vec2 needed = size.x < size.y ? glm::vec2(520, 540) : glm::vec2(620, 440);
    View(*this).Mark("roomy", size.x >= needed.x && size.y >= needed.y);
}
