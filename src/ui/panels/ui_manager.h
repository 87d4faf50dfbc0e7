#pragma once

#include "engine/scene/node.h"

/// The interface of the scene as a whole: whether it is seen, and whether it hears the pointer.
class UIManager : public engine::Component
{
public:
    static UIManager* Instance();

    /// Locks are counted: the pointer is heard again when each has been undone.
    void LockInput();
    void UnlockInput();
    void UnlockInput(float delay);
    /// The whole interface at once.
    void Hide();
    void Show();
    bool InputLocked() const { return m_inputLockCount > 0; }

protected:
    void Created() override;
    void Destroyed() override;

private:
    int m_inputLockCount = 0;
};
