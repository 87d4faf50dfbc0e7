#include "ui/panels/ui_manager.h"

#include "engine/ui/group.h"
#include "engine/ui/pointer.h"

static engine::Ref<UIManager> s_uiManager;

UIManager* UIManager::Instance() { return s_uiManager; }

void UIManager::Created() { s_uiManager = this; }

// A scene may end in the middle of a transition: its locks end with it.
void UIManager::Destroyed()
{
    if (s_uiManager == this)
        engine::Pointer::SetOn(true);
}

void UIManager::LockInput()
{
    ++m_inputLockCount;
    engine::Pointer::SetOn(false);
}

void UIManager::UnlockInput()
{
    m_inputLockCount = std::max(m_inputLockCount - 1, 0);
    engine::Pointer::SetOn(!InputLocked());
}

void UIManager::Hide() { Get<engine::Group>()->SetAlpha(0); }
void UIManager::Show() { Get<engine::Group>()->SetAlpha(1); }

void UIManager::UnlockInput(float delay)
{
    StartRoutine([this, delay]() -> engine::Routine {
        co_await engine::Seconds(delay);
        UnlockInput();
    });
}
