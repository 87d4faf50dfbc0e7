#pragma once

#include "screens/business/business_panel.h"

struct AdvertisingSpace;

/// The boards round the pitch, the two partners and the stadium's name: who has them, and a push for those that are
/// free.
class StadiumAdvertisingPanel : public BusinessPanel
{
protected:
    void Fill(View screen, Club& club) override;

private:
    /// Gives their income.
    int ShowSpaces(View card, const std::vector<AdvertisingSpace>& spaces, Sale (*push)(Club&, int slot));
};
