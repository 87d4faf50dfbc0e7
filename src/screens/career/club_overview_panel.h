#pragma once

#include "career/interview_type.h"
#include "ui/panels/refreshing_panel.h"

class Club;
class View;

/// The page of any club. The user's own has the way to its offices, any other the job that he could have there.
class ClubOverviewPanel : public RefreshingPanel
{
public:
    void Bind(engine::Binder& layout) override;
    void RefreshPanel() override;

    /// `goToInterview`: his own board has let him talk to the club, and he goes straight in.
    void ShowClub(Club* shown, bool goToInterview);
    void ShowClubJobID(Club* shown, InterviewType fromInterviewType);
    void ApplyPressed();

protected:
    void Created() override;

private:
    struct Visit
    {
        bool asJob = false, goesToInterview = false;
    };
    void Open(Club* shown, InterviewType type, Visit visit);
    void UpdateJobAndClubObjs();
    /// Pages lie beneath this one, which has to make way for them.
    void BindWaysOut(engine::Binder& layout);

    // What it says about the club: club_facts.cpp
    void UpdateClubInfo();
    void UpdateClubFormation();

    Club* club = nullptr;
    InterviewType interviewType = InterviewType::Standard;
    bool _isShownAsJob = false;
    bool goStraightToManagerApproachedClubInterview = false;
    engine::Subscriptions _events;
};
