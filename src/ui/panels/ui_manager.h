#pragma once

#include "engine/scene/node.h"

/// Whether the interface of the scene hears the pointer.
class UIManager : public engine::Component
{
public:
    static UIManager* Instance();

    /// Locks are counted: the pointer is heard again when each has been undone.
    void LockInput();
    void UnlockInput();
    void UnlockInput(float delay);
    bool InputLocked() const { return m_inputLockCount > 0; }

protected:
    void Created() override;
    void Destroyed() override;

private:
    int m_inputLockCount = 0;
};
