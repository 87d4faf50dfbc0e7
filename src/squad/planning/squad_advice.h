#pragma once

#include "squad/eleven.h"

class Club;
class Staff;

/// A manager's view of his squad: who plays, who covers, where it is thin, and who may go.
class SquadAdvice
{
public:
    /// The most urgent comes first.
    enum class AdvicePriority {
        FirstStringHoles,
        ReserveHoles,
        FirstStringUpgrades,
        SecondStringHoles,
        ReserveUpgrades
    };
    enum class ManagerAdvice { Buy, Upgrade, OneToWatch, Sell, Release, Star, None };

    /// A place in the squad and who holds it.
    struct Card
    {
        static constexpr float kNobody = 2;

        Player* _player = nullptr;
        PlayingPosition requiredPos = PlayingPosition::Count;
        SquadStatus status = SquadStatus::None;
        float _upgradePriority = kNobody; // from 0 for a player who will do to 1 for one far below the club
        ManagerAdvice _advice = ManagerAdvice::None;
        FormationID onlyIn = FormationID::Count; // the second formation, when the first has fewer such places
    };

    FormationID showingFormation = FormationID::Count; // the manager's; without a manager everything is empty
    std::array<Card, 11> _eleven;                      // by slot
    std::vector<Card> _reserves;                       // the empty places first, then the weakest
    std::vector<Card> _surplus;                        // everybody else, by advice
    std::vector<AdvicePriority> _priorities;           // the most urgent first
    std::vector<PlayingPosition> _rolesNeedFilling;
    std::vector<PlayingPosition> reserveVacancies;
    std::vector<Player*> _wantedPlayers;              // those of the eleven and the reserves
    std::string managersThoughts1, managersThoughts2; // his verdicts: on the squad, and on those outside it

    /// In the manager's favourite formation, unless another is named.
    explicit SquadAdvice(Club& club, FormationID formation = FormationID::Count);

    /// Up to six positions to buy for: the gaps first, then where the squad is weakest.
    std::vector<PlayingPosition> GetTransferTargets() const;
    int GetElevenRating() const;
    /// What is said of a player whose place in the squad isn't in question.
    static ManagerAdvice StarOrNone(const Player& player, Club& club);
    /// What a player is worth today, in his own position and with his fitness, sharpness and mood.
    static float RatingToday(const Player& player);
    /// How much of his class that leaves him, in percent: what he lacks counts twice, and an injury for 40 points.
    static int GetEffectiveness(const Player& player);

    /// Who speaks to the user about his side: the assistant when he runs it himself, else its manager. None when nobody
    /// is there.
    static const Staff* Adviser(const Club& club);

    // What the user does about it: squad/planning/advice_requests.cpp
    /// Who picks the team himself plays it from now on; to anybody else it is only shown.
    static void TryFormation(FormationID formation);
    /// The manager talks the user through it.
    static void OnManagersReport();
    /// In the summer.
    static bool CanReassignSquadNumbers();

private:
    void AddPriority(AdvicePriority newPrio, PlayingPosition pos);
    void Seat(Card& card, Player* player, float rating);
    /// Each of the three gives the urgency of the most urgent upgrade that it notes.
    float PickEleven(const Eleven& positions);
    float PickReserves(const Eleven& positions);
    float Reconsider(Card& card, AdvicePriority hole, AdvicePriority upgrade);
    void JudgeTheRest(const std::vector<Player*>& neededAnyway);
    void SumUp(float worstOfEleven, float worstOfReserves);

    Club& _club;
    FormationID _secondFormation = FormationID::Count;
    std::vector<Player*> _unplaced;
};
