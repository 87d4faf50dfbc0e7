#pragma once

#include "finance/facility_upgrade.h"
#include "finance/sale.h"

class Club;

/// One building of the user's club as he finds it today: whether it can grow, and the ordering of the work.
struct BuildingSite
{
    enum class State { Open, BeingBuilt, Complete, NeedsAcademy, NeedsTrainingGround, NeedsStadium };
    enum class Block { None, OutOfSeason, BankLock, NoFunds };
    enum class Payment { Cash, Coins };

    Club& club;
    ConstructionType type;

    int Level() const;
    int HighestLevel() const;
    State GetState() const;
    /// None while nothing is built. The seats count a new stadium as their own work. Good until a job begins or ends.
    ConstructionJob* Job() const;
    /// The stadium and what is in it are not a manager's or a coach's to build.
    bool CanUserHandleUpgrade() const;

    /// As everywhere: a chairman counts on the overdraft that he has agreed, not on one that he could ask for.
    int FundsOnShow() const;
    FacilityUpgrade Plan(int toLevel) const;
    int DaysToBuild(int toLevel) const;
    /// What stops all spending here when the work takes so much cash at least, that is beside the user's coins.
    Block BlockOn(int cost) const;
    Sale Order(int toLevel, Payment payment) const;
    /// For director points.
    Sale Expedite() const;

    /// Of so many.
    static int SeatsDuringWork(int seats);
};
