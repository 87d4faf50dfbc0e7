#pragma once

#include "ui/panels/refreshing_panel.h"

class Staff;

/// The roles that the user can offer somebody, each with how good he would be in it.
class StaffRolePicker : public RefreshingPanel
{
public:
    void Offer(Staff* to);
    void RefreshPanel() override;

private:
    Staff* _person = nullptr;
};

/// A director's or chairman's word with his manager.
class ManagerInteraction : public RefreshingPanel
{
public:
    void Meet(Staff& manager);
    void RefreshPanel() override;

private:
    Staff* _manager = nullptr;
};
