#pragma once

class Club;
class Staff;
struct StaffTransferOffer;

/// Another club wants one of the user's staff. Whoever answers it, he or his director, this is what follows.
class StaffApproach
{
public:
    /// He goes when the wage is right for him, and writes when it isn't.
    static void Grant(Staff& staff, const StaffTransferOffer& offer);
    /// The club gets its money back, and looks elsewhere.
    static void Reject(const Staff& staff, const StaffTransferOffer& offer);
    /// Refused by a director, he stays, or wants to be paid for staying, or walks out.
    static void TakeRefusal(Staff& staff, const StaffTransferOffer& offer);
    static void Resign(Staff& staff, const StaffTransferOffer& offer);
    static void AskDirectorForRise(Staff& staff, const StaffTransferOffer& offer);

    static bool IsUnsettledBy(const Staff& staff, Club& bidder);
    static bool WouldWalkOutFor(const Staff& staff, Club& bidder);
    static int DrawWageToStay(const Staff& staff);
};
