#pragma once

#include "career/creation/club_creation.h"
#include "career/interview_type.h"
#include "transfers/deals/talks.h"
#include "world/user/user_role.h"

#include <optional>

/// A board tells the user about its club, one matter at a time, and then offers him the job or the club itself.
class Interview : public Talks
{
public:
    enum class InterviewState {
        introPause = 0,
        checkTier = 1,
        intro = 2,
        clubInfo = 3,
        currentManager = 4,
        squadDetails = 5,
        funds = 6,
        summary = 7,
        GameIntro1 = 8,
    };
    static constexpr float timeToNextLetter = 0.008f;

    /// Without a club it is the welcome of a new game. `inJobClubApproach`: he has come with his own board's leave.
    /// `wish`: the club that he buys isn't founded before he has paid, and then takes the place of this one.
    Interview(Club* club, InterviewType jobInterviewType, int termOffered, bool inJobClubApproach,
              const std::optional<ClubCreationData>& wish = {});

    Club* const interviewingForClub;
    const InterviewType interviewType;
    const int term; // years
    const std::optional<ClubCreationData> founding;
    InterviewState currentState = InterviewState::introPause;

    /// The board only tells him which licence he lacks.
    void StartBadgeDialog() { postIntroState = InterviewState::checkTier; }
    void OnAccept();
    void OnDecline();
    void Leave() override { OnDecline(); }

    UserRole GetJobRole() const;
    std::string GetDesiredCoachingBadge() const;
    /// Accepting now takes the job, or the club.
    bool IsDeciding() const;
    /// Of the club, in coins.
    int GetPrice() const;

private:
    void OnTimePassed(float seconds) override;
    void SetState(InterviewState state);
    Sentence GetLine() const;
    void TakeJob(UserRole role);
    void BuyClub();

    InterviewState postIntroState;
    const bool managerInJobClubApproach;
};
