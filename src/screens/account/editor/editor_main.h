#pragma once

#include "ui/kit/view.h"
#include "ui/panels/refreshing_panel.h"

/// Names and looks that were changed live in the world only until somebody saves it. The next return home does.
namespace Edits
{
void Made();
void Save();
/// Not after the last day of a career.
void OfferSave(View screen);
}

/// The editor's first page: every competition that can be renamed, and the ways to the clubs and the packs.
class EditorMain : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    void GoBack() override;

protected:
    void Created() override;

private:
    engine::Subscriptions _edits;
};
