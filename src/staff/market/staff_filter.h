#pragma once

#include "transfers/transfer_records.h"

class Staff;

/// What the list of the staff market shows.
struct StaffFilter
{
    enum class Contract { All, Undercontract, FreeAgent };
    /// How well the role must suit him.
    enum Suitability { HisMainRole = 0, MainOrBackupRole = 1, AnyOfHisRoles = 2 };

    std::string _name;
    InterestedFilterStatus _interested = InterestedFilterStatus::Interested;
    int _minRating = 0;
    int _maxRating = 100;
    int _minWage = 0;
    int _maxWage = 1'000'000;
    StaffType _staffRole = StaffType::Max;
    Contract contractStatus = Contract::All;
    PlayStyle _playStyle = PlayStyle::max;
    int suitability = HisMainRole;
    int sortOrder = 0;

    /// What somebody is asked about while no role is named.
    static StaffType UsualRoleOf(const Staff& person);
};
