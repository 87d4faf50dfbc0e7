#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/records/json_archive.h"

template <class Archive>
void PreContractAgreement::Fields(Archive& io)
{
    io.Int16(playerID);
    io.Int16(fromClubID);
    io.Int16(toClubID);
    io.Int32(wage);
    io.SignedByte(term);
    io.Int32(signingFee);
}
USER_FIELDS(PreContractAgreement);

template <class Archive>
void PreContractManager::Fields(Archive& io)
{
    io.Int16List(preContractAgreements, [&](PreContractAgreement& agreement) { agreement.Fields(io); });
}
USER_FIELDS(PreContractManager);

template <class Archive>
void LoanAgreement::Fields(Archive& io)
{
    io.Int16(playerID);
    io.Int16(fromClubID);
    io.Int16(toClubID);
    io.Int32(fee);
    io.Int32(wage);
    io.SignedByte(term);
    io.Int32(signingFee);
    io.Byte(loanType);
    io.Bool(agreementAccepted);
}
USER_FIELDS(LoanAgreement);

template <class Archive>
void LoanAgreementManager::Fields(Archive& io)
{
    io.Int16List(loanAgreements, [&](LoanAgreement& agreement) { agreement.Fields(io); });
}
USER_FIELDS(LoanAgreementManager);
