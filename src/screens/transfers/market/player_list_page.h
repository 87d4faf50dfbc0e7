#pragma once

#include "transfers/transfer_records.h"
#include "ui/panels/refreshing_panel.h"

/// Players and the filter that chooses them: beside the list on a large screen, in a pop-up on any other.
class PlayerListPage : public RefreshingPanel
{
public:
    PlayerFilter _filter;

    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    virtual std::vector<Player*> Players() const = 0;
    void FilterChanged();
    void ResetFilter();
    void BringInFilters();

protected:
    void Created() override;
    virtual PlayerFilter UsualFilter() const = 0;
    virtual void ClearOnReturnHome() {}

    engine::Subscriptions _events;

private:
    bool _startsAtTop = false;
};

class TransferFilter_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void Open(PlayerListPage& list);
    void RefreshPanel() override;

private:
    engine::Ref<PlayerListPage> _list;
};
