#pragma once

#include "screens/business/business_panel.h"

/// All the club's buildings at a glance. Each leads to its place at the ground.
class StadiumFacilities_Panel : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;
};
