#pragma once

#include <span>
#include <string>
#include <vector>

class Fixture;
class Player;

enum class TreatmentType {
    SportsMassage,
    IceBath,
    InfraredChamber,
    AgilityCenter,
    AquaticTherapy,
    SportsPsychology,
    InfraredSauna,
    OxygenChamber,
    PadelBall,
    CryoChamber,
    SoccerBot,
    AlterGTreadmill,
    Max, // no treatment
};
enum class TreatmentBenefit { Fitness, Sharpness, Morale };

struct Treatment
{
    const char* term;
    int benefit; // points of what is treated
    int cost;    // coins

    static const Treatment& Of(TreatmentType type);
    /// How often it has been given today, to anybody.
    static int GetRunsToday(TreatmentType type);
};

/// One need of one player, and what the user means to do about it.
struct PlayerTreatmentInfo
{
    Player* player;
    TreatmentBenefit treatmentBenefit;
    float treatmentScore;
    float valueBefore;
    /// From none up to the recommended one, beyond which he can't go.
    std::vector<TreatmentType> availableTreatments;
    int step;

    TreatmentType GetTreatment() const { return availableTreatments[step]; }
    bool CanDecrease() const { return step > 0; }
    bool CanIncrease() const { return step + 1 < std::ssize(availableTreatments); }
    void Step(int by);
    float GetValueAfter() const;
};

/// What the medical centre proposes before a match, the greatest need first.
class TreatmentPlan
{
public:
    std::vector<PlayerTreatmentInfo> rows;

    static float GetPlayerTreatmentScore(const Player& forPlayer, TreatmentBenefit forTreatmentBenefit);
    /// Empty without a match or a club.
    static TreatmentPlan GetPlayerTreatmentList(const Fixture* forFixture);

    /// After the players may have changed: needs that are as they were keep what the user chose for them.
    void Reassess(const Fixture* forFixture);
    void OnClearAllTreatments();
    void OnSetRecommendedTreatments();
    bool IsAsRecommended() const;
    int GetCost() const;
    /// A token pays for as much as one costs at most, so that nobody loses by buying some.
    static constexpr int kCoinsAToken = 100;
    /// The same in tokens, rounded up.
    int GetCostInTokens() const;
    /// Paid and delivered at once. False, and nothing happens, when the user can't pay.
    bool OnTreatPlayers(bool isPaidInTokens = false) const;
};

/// The user asks his physiotherapist what a specialist could do for an injured player. False when nobody answers.
/// Away from the medical centre a "no" comes with the way there.
bool AskForSpecialistRehab(const Player& player, bool offersMedicalCentre = false);
