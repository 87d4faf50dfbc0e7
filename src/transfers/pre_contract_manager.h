#pragma once

#include "world/records/record.h"

class Club;
class Player;
struct TransferHistory;

/// A player whose contract ends has agreed to join another club.
struct PreContractAgreement
{
    std::int16_t playerID = -1;
    std::int16_t fromClubID = -1;
    std::int16_t toClubID = -1;
    int wage = 0;
    std::int8_t term = 0;
    int signingFee = 0;

    template <class Archive>
    void Fields(Archive& io);
};

/// The user's book of pre-contracts: transfers/pre_contracts.cpp
class PreContractManager
{
public:
    static constexpr int maxPreContractAgreementsPerClub = 3; // whoever offers one sees to that

    std::vector<PreContractAgreement> preContractAgreements;

    template <class Archive>
    void Fields(Archive& io);
    static bool DoesPlayerHavePreContractAgreement(int playerID);
    static bool CanMakePreContractAgreementToday();
    void AddPreContractAgreement(const Player& player, const Club* fromClub, const Club& toClub, int wage, int term,
                                 int signingFee);
    /// He has signed elsewhere, or given up the game. The user hears of it when he was to join his club.
    void ClearAgreementsForPlayer(Player& player);
    int GetNumberOfPreContractAgreementsForClub(int clubID) const;
    std::vector<TransferHistory> GetPreContractListAsTransferHistory() const;
    /// 30 June.
    static void TransferPlayersUsingPreContractAgreements();
};
