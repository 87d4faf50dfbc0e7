#pragma once

#include "career/profile/renaming.h"
#include "ui/panels/base_panel.h"

class NameField;

/// Where a club, a ground, a person or a competition is given another name.
class TextEntryPopUp : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void Edit(Renaming target);
    /// It stays open while a name won't do.
    void OnEndEdit();

private:
    void ShowWhetherFit();

    Renaming _target;
    NameField *inputField = nullptr, *inputFieldInitial = nullptr;
};
