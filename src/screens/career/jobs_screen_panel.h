#pragma once

#include "career/interview_type.h"
#include "career/jobs/job_lists.h"
#include "engine/core/date.h"
#include "ui/panels/refreshing_panel.h"

/// Where the user finds a club: a list, and beside it all that he wants to know about the one he has tapped.
class JobsScreen_Panel : public RefreshingPanel
{
public:
    using BasePanel::BringIn;
    enum class GameMode { Career = 0, AnyClub = 1 };

    void Bind(engine::Binder& layout) override;
    void BringIn(bool calledByManager) override;
    void BringInCompleteEvent() override;
    void RefreshPanel() override;

    void OnCareerMode(CareerModeSelection modeSelection);
    void OnChooseAnyClub();
    /// The list that suits the mode in which he plays.
    void Open();
    void SetJustLostJob();
    /// His agent has made room for him there.
    void ApplyAt(Club* club);

    // The details: job_details.cpp
    void SelectClub(Club* club);
    void SeeMore_Pressed();

protected:
    void Created() override;

private:
    void ShowList(GameMode mode, CareerModeSelection selection);
    bool ShowingAllClubs() const;
    void InitialiseCountryAndeageOptions();
    void OfferLeagues(int chosenCountry, int chosenLeague);
    Country GetChosenCountry() const;
    void CountryChanged();
    void CompetitionChanged();
    void PopulateJobsList();
    void CreateJobEntries();
    void UpdateButtons();
    void OnViewAllClubs();
    void OnBuyChoice();
    void OnAdvanceWhileUnemployed();
    void BindDetails(engine::Binder& layout);
    void ShowDetails();
    InterviewType GetInterviewType() const;

    GameMode displayClubOptions = GameMode::Career;
    CareerModeSelection careerModeSelection = CareerModeSelection::Standard;
    bool justLostJob = false;
    std::vector<Country> countryReference;
    std::vector<Club*> _listed;
    Club* _selectedClub = nullptr;
    std::optional<engine::Date> _listedOn;
    engine::Subscriptions _events;
};
