#pragma once

#include "screens/business/business_panel.h"

/// The stadium's capacity, and the size and price of its next step.
class StadiumDisplay : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;
};
