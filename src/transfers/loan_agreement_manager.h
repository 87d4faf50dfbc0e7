#pragma once

#include "world/records/football.h"
#include "world/records/record.h"

class Club;
class Player;
struct TransferHistory;

/// A loan that may or must end in a transfer, and the terms of that transfer.
struct LoanAgreement
{
    std::int16_t playerID = -1;
    std::int16_t fromClubID = -1;
    std::int16_t toClubID = -1;
    int fee = 0; // the agent's; -1 is worked out on the day
    int wage = 0;
    std::int8_t term = 0;
    int signingFee = 0; // the price of the player
    LoanType loanType{};
    bool agreementAccepted = false; // the option is taken, or the obligation confirmed

    LoanAgreement() = default;
    LoanAgreement(const Player& player, const Club* fromClub, const Club& toClub, int fee, int wage, int term,
                  int signingFee, LoanType loanType);
    void AcceptedAgreement() { agreementAccepted = true; }
    bool operator==(const LoanAgreement&) const = default;
    template <class Archive>
    void Fields(Archive& io);
};

/// The user's book of loan agreements: transfers/loans/loan_agreements.cpp
class LoanAgreementManager
{
public:
    static constexpr int kAnyClub = -1;

    std::vector<LoanAgreement> loanAgreements;

    template <class Archive>
    void Fields(Archive& io);
    static bool DoesClubHaveOptionToBuyPlayer(int clubID, int playerID);
    /// By the club that has borrowed him, on 30 June.
    static bool WillBeBought(int playerID);
    static LoanAgreement* GetClubsOptionToBuyPlayer(int clubID, int playerID);
    std::vector<TransferHistory> GetLoanAgreementsListAsTransferHistory() const;
    void AddLoanAgreement(const LoanAgreement& agreement) { loanAgreements.push_back(agreement); }
    void RemoveLoanAgreement(const LoanAgreement& agreement);
    void ClearLoanAgreementsForPlayer(const Player& player);
    /// The user doesn't buy him.
    static void LetOptionLapse(Player& player);

    /// After the season, while its statistics stand: the computer clubs make up their minds.
    static void CheckOptionsToBuyUsingSeasonStats();
    /// 30 June.
    static void TransferPlayersUsingLoanOptionAgreements();
    /// When the summer window closes.
    static void ClearUnusedLoanAgreements();
};
