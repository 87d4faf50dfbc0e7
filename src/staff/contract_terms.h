#pragma once

class Staff;

/// How long contracts run.
class ContractTerms
{
public:
    /// The years that an agent asks for.
    static int GetRandomAgentTerm(int age, int remainingMonths);
    static int GetRandomAgentTerm(const Staff& staff);
};
