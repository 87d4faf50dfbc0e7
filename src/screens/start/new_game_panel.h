#pragma once

#include "ui/panels/refreshing_panel.h"

class NameField;

/// The user says who he is and where he would like to work.
class NewGame_Panel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;
    /// As the first step of a new game it leads back to the title.
    void GoBack() override;
    bool HasUnkeptChanges() const override;
    void NewGame_Pressed();

private:
    bool CanProceed() const;
    void ShowPass();

    NameField *_firstName = nullptr, *_lastName = nullptr, *_nationality = nullptr;
};
