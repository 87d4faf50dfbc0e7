#pragma once

#include "ui/panels/base_panel.h"

/// Stands before everything else while a world is loaded, and shows how far that is.
class LoadProgress : public BasePanel
{
public:
    /// Nothing is started while another load runs.
    static void Run(std::string_view title, const std::function<void()>& load);
    void GoBack() override {}

protected:
    void Created() override;

private:
    engine::Subscriptions _loader;
    int _steps = 0;
};
