#pragma once

#include "squad/eleven.h"

class Club;
class SquadController;
enum class TransferPrio;

/// One look that a club takes at its squad during a transfer window: who has a place, who may go, who is missing.
class WindowPlan
{
public:
    /// Gives everybody his status: squad/planning/window_planning.cpp
    WindowPlan(SquadController& squad, std::vector<Player*> candidates);
    /// squad/planning/window_sales.cpp
    void PutPlayersUpForSale();
    /// squad/planning/window_searches.cpp
    void FileSearch();

private:
    struct Place
    {
        PlayingPosition position;
        Player* player = nullptr;
    };
    using Places = std::vector<Place>;
    /// Why a player is to go. The dialogue that tells the user has these numbers.
    enum class Reason { NotInPlans, Advice, SquadSize, OverBudget };

    static int CountEmpty(const Places& places);
    int CountEmpty() const { return CountEmpty(_firstTeam) + CountEmpty(_reserves); }
    int CountPlacesFor(PlayingPosition position) const;
    bool IsGoodEnoughToday(const Player& player) const;
    void PickFirstTeam();
    void PickReserves();
    void PickSecondString(FormationID secondFormation);
    void SortOutTheRest();

    template <class Decide>
    void SellFrom(std::vector<Player*>& players, std::size_t keep, Decide sell);
    bool MayList(const Player& player) const;
    void ListAtLowestFee(Player& player) const;
    void ListSurplus(Player& player, Reason reason);
    void TellUser(Player& player, Reason reason);
    void NameThoseToGo() const;
    bool IsShortOfMoney() const;

    std::vector<PlayingPosition> NeedsByUrgency() const;
    void FillGaps();
    bool FindWagesForOneMore();
    void Strengthen();
    void Request(PlayingPosition position, PlayingPosition backup, TransferPrio priority, int least, int target) const;

    SquadController& _squad;
    Club& _club;
    int _clubRating;
    bool _isEarly; // in the first days of a window a club still hopes for better than it has
    std::vector<Player*> _candidates;
    Places _firstTeam, _reserves;
    std::vector<PlayingPosition> _secondStringGaps;
    std::vector<Player*> _surplus, _prospects;         // the best last
    int _expectedSize = 0;                             // with all gaps filled and all sales made
    int _wageRoom = 0;                                 // a week, with all sales made
    std::array<std::vector<const Player*>, 4> _toName; // whom the user is to hear of, by reason
};
