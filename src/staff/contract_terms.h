#pragma once

#include "engine/core/date.h"
#include "world/records/football.h"

class Player;
class Staff;
struct SigningCost;

/// How long contracts run, and what a renewal does.
class ContractTerms
{
public:
    /// The years for which somebody signs; 0 stands for the rest of the season.
    struct Range
    {
        int minimum = 1;
        int maximum = 5;

        bool operator==(const Range&) const = default;
    };

    // Terms: staff/contract_terms.cpp
    /// The last day of a contract signed today. Everybody's ends on 30 June.
    static engine::Date EndAfter(int years);
    /// The years that an agent asks for.
    static int GetRandomAgentTerm(int age, int remainingMonths);
    static int GetRandomAgentTerm(const Staff& staff);
    static int GetRandomAgentTerm(const Player& player);
    /// At the user's club.
    static Range GetDesiredStaffTerms(const Staff& staff, StaffType role);
    static Range GetDesiredPlayerTerms(const Player& player);
    /// Where a club signs him without talks.
    static Range GetClubsPlayerTerms(const Player& player);
    /// The agent asks for no more and no less than his client wants.
    static int GetAskedPlayerTerm(const Player& player);
    /// A player's: a tenth of what the contract's wages come to.
    static int GetUsualSigningOnFee(float wages);
    /// In January somebody without a club may be signed just to see the season out.
    static bool IsStopgapSeason();

    // Renewals at the user's club; a signing-on fee of -1 is the usual one: staff/talks/renewals.cpp
    static void AcceptContractOffer(Player& player, int wage, int term, int signingOnFee);
    static void AcceptContractOffer(Staff& staff, int wage, int term, int signingOnFee, StaffType role);
    /// What the board would pay one of the club's own players to stay.
    static int GetBoardRenewalWage(Player& player);
    static void ExtendPlayerContractAsDirectorForCoach(Player& player, int term, bool keyPlayer);
    /// The most that this can take from the club's funds.
    static SigningCost DearestRenewalForCoach(Player& player, int term);
};
