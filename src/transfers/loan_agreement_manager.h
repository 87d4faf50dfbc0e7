#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

class Player;

/// A loan that may or must end in a transfer.
struct LoanAgreement
{
    std::int16_t playerID = -1;
    std::int16_t fromClubID = -1;
    std::int16_t toClubID = -1;
    int fee = 0;
    int wage = 0;
    std::int8_t term = 0;
    int signingFee = 0;
    LoanType loanType{};
    bool agreementAccepted = false;

    template <class Archive>
    void Fields(Archive& io);
};

class LoanAgreementManager
{
public:
    std::vector<LoanAgreement> loanAgreements;

    template <class Archive>
    void Fields(Archive& io);
    /// Club -1 stands for any club.
    static bool DoesClubHaveOptionToBuyPlayer(int clubID, int playerID);
    static const LoanAgreement* GetClubsOptionToBuyPlayer(int clubID, int playerID);
    void AddLoanAgreement(const LoanAgreement& agreement) { loanAgreements.push_back(agreement); }
    void ClearLoanAgreementsForPlayer(const Player& player);
    static void CheckOptionsToBuyUsingSeasonStats();
    static void TransferPlayersUsingLoanOptionAgreements();
    static void ClearUnusedLoanAgreements();
};
