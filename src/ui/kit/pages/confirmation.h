#pragma once

#include "ui/panels/base_panel.h"

/// Asks once more before something is lost for good. Title and deed are terms.
class Confirmation : public BasePanel
{
public:
    static void Ask(std::string_view title, const std::string& text, std::string_view deed, std::function<void()> doIt);
    void Bind(engine::Binder& layout) override;

private:
    std::function<void()> _doIt;
};
