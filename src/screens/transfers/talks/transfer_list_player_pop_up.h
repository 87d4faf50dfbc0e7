#pragma once

#include "transfers/deals/transfer_listing.h"
#include "ui/panels/base_panel.h"

#include <optional>

/// The user names a price for one of his players.
class TransferListPlayerPopUp : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void SetPlayer(Player* newplayer);

private:
    void Forward(void (TransferListing::*button)());
    void ShowPrice();

    std::optional<TransferListing> _listing;
};
