#pragma once

#include "engine/scene/node.h"

/// Whether the interface of the scene is seen, and whether it hears the pointer.
class UIManager : public engine::Component
{
public:
    static UIManager* Instance();

    /// For figures that stand behind all panels, or in front of them.
    engine::Ref<engine::Node> _backgroundContainer, _foregroundContainer;

    /// Locks are counted: the pointer is heard again when each has been undone.
    void LockInput();
    void UnlockInput();
    void UnlockInput(float delay);
    bool InputLocked() const { return m_inputLockCount > 0; }

    void Hide();
    void Show();

protected:
    void Created() override;
    void Destroyed() override;

private:
    int m_inputLockCount = 0;
};
