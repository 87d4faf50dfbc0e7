#pragma once

#include "finance/sponsorship_manager.h"
#include "presentation/drawn_element.h"

/// `<sponsor-logo/>`: a sponsor's board; the game's own while the place is free.
class SponsorLogo : public DrawnElement
{
public:
    SponsorLogo() : DrawnElement(100, 2.5f) {}

    void SetSponsor(int sponsor) { SetImage(ImageOf(sponsor)); }
    static std::string ImageOf(int sponsor)
    {
        const std::string own = SponsorshipManager::GetSponsorImage(sponsor);
        return own.empty() ? "sponsors/default" : own;
    }

protected:
    void Created() override
    {
        if (Image().empty())
            SetSponsor(-1);
    }
};
