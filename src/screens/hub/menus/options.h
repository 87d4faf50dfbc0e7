#pragma once

#include "engine/scene/screen.h"
#include "screens/hub/live_page.h"

/// Saving, leaving and starting again.
class OptionsPanel : public RefreshingPanel
{
public:
    static std::string LastSaveInWords();
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
};

class GraphicsSettingsPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    /// Those of the display that are large enough, and the present one, which a window may have of its own.
    static std::vector<engine::Screen::Mode> AvailableResolutions();
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void ShowScreen();

    std::vector<engine::Screen::Mode> _modes;
    engine::Subscription _resized;
};

/// How the game is played, and the ways to its makers and its other players.
class HelpPanel : public LivePage
{
public:
    void RefreshPanel() override;
};

/// Takes the code with which support frees a stuck inbox.
class DebugPanel : public BasePanel
{
public:
    using BasePanel::BringIn;
    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;

private:
    void OnActivateCode();
};
