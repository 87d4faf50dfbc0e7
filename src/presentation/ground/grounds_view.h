#pragma once

#include "engine/ui/pointer.h"
#include "presentation/ground/ground_picture.h"

/// `<grounds-view/>`: the whole of a club's grounds to fly around. SetBuilding flies there. A drag or the arrow keys
/// turn it; a pinch, the wheel or W and S zoom.
class GroundsView : public GroundPicture, public engine::TakesDrag, public engine::TakesWheel
{
public:
    void SetBuilding(const Club& club, ConstructionType building, std::optional<int> level = {}) override;
    /// False while it has only the flat picture to show.
    bool CanFly() const { return _canFly && space::Driver::Works(); }
    /// From the air to the ground, and back.
    void ToggleCamera();
    CameraController& Camera() { return _camCont; }

    bool StopsPointer() const override { return CanFly(); }
    void DragStarted(const engine::PointerEvent&) override { ++_drags; }
    void DragMoved(const engine::PointerEvent& event) override;
    void DragEnded(const engine::PointerEvent&) override { --_drags; }
    void WheelTurned(float lines) override;

protected:
    void LateStep() override;
    bool Compose(space::Shot& shot, float ratio) const override;

private:
    void FollowPinch();
    void FollowKeys(float seconds);

    CameraController _camCont;
    bool _canFly = false;
    int _drags = 0;
};
