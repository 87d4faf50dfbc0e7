#pragma once

#include "screens/transfers/market/player_list_page.h"

#include <optional>

/// The players of the world, by filter or by name.
class TransferMarket_Panel : public PlayerListPage
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    std::vector<Player*> Players() const override;

    void SetStartFilter(PlayingPosition role);
    void SetPlayerSearchString(const std::string& search);
    void ClearSearchString();

protected:
    PlayerFilter UsualFilter() const override;
    void ClearOnReturnHome() override;

private:
    std::optional<std::string> searchString;
};
