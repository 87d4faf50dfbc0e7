#include "staff/contract_terms.h"

#include "engine/core/random.h"
#include "world/records/staff.h"

using engine::Random;

/// Two or three years; the young sign for one or two.
int ContractTerms::GetRandomAgentTerm(int age, int remainingMonths)
{
    constexpr int kYoung = 22;
    if (age >= kYoung)
        return Random::Between(2, 3);
    const int oneYearChance = remainingMonths <= 12 ? 40 : 60;
    return Random::Below(0, 100) <= oneYearChance ? 1 : 2;
}

int ContractTerms::GetRandomAgentTerm(const Staff& staff)
{
    return GetRandomAgentTerm(staff.GetAge(), staff.GetRemainingContractMonths());
}
