#pragma once

#include "career/creation/kit_design.h"
#include "ui/panels/base_panel.h"

/// A club's home kit, or the away kit of the user's. However it is left without Apply, the club is as it was.
class KitEditor : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void SetEditClub(Club* club, bool isHomeKit);
    bool HasUnkeptChanges() const override { return _design != KitDesign::Of(*editClub, homeKit); }
    void Apply();

private:
    void ShowDesign();

    Club* editClub = nullptr;
    bool homeKit = true;
    KitDesign _design;
};
