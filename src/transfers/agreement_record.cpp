/*
 * Names the fields of pre-contracts and loan agreements that pass through an archive, with the
 * width of each, in one template per type that serves whichever archive it is given.
 */
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/records/json_archive.h"

template <class Archive>
void PreContractAgreement::Fields(Archive& io)
{
    FIELD(Int16, playerID);
    FIELD(Int16, fromClubID);
    FIELD(Int16, toClubID);
    FIELD(Int32, wage);
    // A signed byte ends at 127, which bounds the term.
    FIELD(SignedByte, term);
    FIELD(Int32, signingFee);
}
USER_FIELDS(PreContractAgreement);

template <class Archive>
void PreContractManager::Fields(Archive& io)
{
    // Hands each entry to its own Fields, so a field added there needs no change here.
    FIELD(Int16List, preContractAgreements, [&](PreContractAgreement& agreement) { agreement.Fields(io); });
}
USER_FIELDS(PreContractManager);

template <class Archive>
void LoanAgreement::Fields(Archive& io)
{
    FIELD(Int16, playerID);
    FIELD(Int16, fromClubID);
    FIELD(Int16, toClubID);
    FIELD(Int32, fee);
    FIELD(Int32, wage);
    FIELD(SignedByte, term);
    FIELD(Int32, signingFee);
    FIELD(Byte, loanType);
    FIELD(Bool, agreementAccepted);
}
USER_FIELDS(LoanAgreement);

template <class Archive>
void LoanAgreementManager::Fields(Archive& io)
{
    FIELD(Int16List, loanAgreements, [&](LoanAgreement& agreement) { agreement.Fields(io); });
}
USER_FIELDS(LoanAgreementManager);
