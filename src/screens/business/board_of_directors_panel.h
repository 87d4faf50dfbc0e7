#pragma once

#include "screens/business/business_panel.h"

/// Who the board are, what they expect, what they think of the user, and what he may ask of them.
class BoardOfDirectorsPanel : public BusinessPanel
{
public:
    void Bind(engine::Binder& layout) override;

protected:
    void Fill(View screen, Club& club) override;
};
