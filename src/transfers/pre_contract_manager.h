#pragma once

#include "world/records/record.h"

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

class PreContractManager
{
public:
    std::vector<PreContractAgreement> preContractAgreements;

    template <class Archive>
    void Fields(Archive& io);
    static bool DoesPlayerHavePreeContractAgreement(int playerID);
    static void TransferPlayersUsingPreContractAgreements();
};
