#pragma once

#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// Below it a manager's mood is talked about. Bad news doesn't push an injured player below it either.
constexpr float kGloomy = 40;

/// Moves the mood of a club's people, group by group. A change is a number, or a function of the person.
class ClubMood
{
public:
    explicit ClubMood(Club& club) : _club(club), _manager(club.GetStaffMember(StaffType::Manager)) {}

    template <class Change>
    void OfManager(Change change) const
    {
        if (_manager)
            MoraleManager::UpdateStaffMorale(_manager, _manager, For(*_manager, change));
    }

    template <class Change>
    void OfOtherStaff(Change change) const
    {
        for (Staff* member : _club._staffController->_allStaff)
            if (member && member != _manager)
                MoraleManager::UpdateStaffMorale(member, _manager, For(*member, change));
    }

    template <class Change>
    void OfPlayers(Change change, const Player* except = nullptr) const
    {
        for (Player* player : _club._squadController->_allPlayers)
            if (player != except)
                MoraleManager::UpdatePlayersMorale(player, _manager, For(*player, change));
    }

    /// The manager first, because his mood limits the others'.
    template <class Change>
    void OfEverybody(Change change, const Player* except = nullptr) const
    {
        OfManager(change);
        OfOtherStaff(change);
        OfPlayers(change, except);
    }

    /// For what sets a mood outright.
    template <class Action>
    void ForEverybody(Action action) const
    {
        for (Staff* member : _club._staffController->_allStaff)
            if (member)
                action(*member);
        for (Player* player : _club._squadController->_allPlayers)
            action(*player);
    }

private:
    template <class Person, class Change>
    static float For(const Person& person, Change change)
    {
        if constexpr (std::is_arithmetic_v<Change>)
            return static_cast<float>(change);
        else
            return change(person);
    }

    Club& _club;
    Staff* _manager;
};

/// Board or fans would think much less of the user for paying him off today.
bool WouldSackingCostTrust(const Staff& manager);
/// Words for whoever sells a man who may become better than the club; none for others.
std::string WarningOfLoss(const Player& leaver);
/// A few days away together do everybody good.
void SendStaffAndPlayersOnMoraleCamp();
