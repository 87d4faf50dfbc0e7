#pragma once

#include "screens/hub/hub_page.h"

class Club;

/// The home of a user without a club: who he is, who is hiring, and the button that lets the days pass.
class UnemploymentHub : public HubPage
{
public:
    using BasePanel::BringIn;
    void BringIn(bool calledByManager) override;
    void SelectClub(Club* club);

protected:
    void Created() override;
    void ShowWorld() override;

private:
    std::vector<Club*> _others; // drawn anew each time he comes here
};

/// What a man wants to know of a club before he looks into a job there.
class JobPreview : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void ShowClub(Club* club);

private:
    void SeeMore_Pressed();

    Club* _selectedClub = nullptr;
};
