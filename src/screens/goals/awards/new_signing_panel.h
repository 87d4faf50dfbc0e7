#pragma once

#include "goals/awards/honours.h"
#include "ui/panels/base_panel.h"

/// A new player or manager before the sponsors' wall.
class NewSigningPanel : public BasePanel
{
public:
    /// Its turn among the hub's pop-ups: true while it is up.
    bool TakeTurn();
    void DismissCompleteEvent() override;

private:
    void Present(const NewSigning& signing);
    void SetUpBackground(const Club& club);
};
