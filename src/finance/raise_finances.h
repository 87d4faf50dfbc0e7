#pragma once

class Club;

/// On an instalment, pence dropped, as the instalment is rounded up.
int InterestOnLoan(int instalment, int percent);

/// On whatever the club owes on a Friday, with or without an agreed overdraft.
inline constexpr float kWeeklyOverdraftInterest = 0.0026f;

/// What a bank asks for a loan.
struct LoanTerms
{
    int amount = 0;
    int interest = 0;
    int interestPercentage = 0;
    int fee = 0;  // in the user's coins
    int term = 0; // in months

    int TotalRepayable() const;
    /// Rounded up, so that nothing is left when the term is over.
    int MonthlyRepayment() const;
    /// The same with its interest.
    int MonthlyPayment() const;
};

/// The ways in which the user may bring money into his club today. finance/chairman/raise_finances.cpp
class RaiseFinances
{
public:
    /// Their numbers among the characters without a club. The second one grants the long loans.
    static constexpr int kBankManager = 10, kSecondBankManager = 11;

    static LoanTerms GetShortLoanDetails(const Club* forClub);
    static LoanTerms GetLongLoanDetails(const Club* forClub);
    /// False when the user lacks the fee; nothing happens then.
    static bool TakeLoan(const LoanTerms& loan);

    /// What is left of the loan that runs, interest included.
    struct RunningLoan
    {
        int balance = 0, months = 0, monthlyPayment = 0;
    };
    static RunningLoan GetRunningLoan();

    // For a chairman.
    static bool CanApplyForOverdraft();
    static bool CanApplyForLoan();
    static bool IsFundraiserOffered();
    static bool IsCashInjectionOffered();
    static bool IsBillionaireOffered();
    /// Each opens the talk in which it is agreed and paid for, if it is on offer.
    static void AskForOverdraft();
    static void AskForLoan(bool isLong);
    static void AskForFundraiser();
    static void AskForCashInjection();
    static void AskForBillionaire();

    // Investors, for everybody else.
    static bool IsTooLateForInvestments();
    static bool AreInvestmentsOpen();
    /// Once the winter window has shut, this season's budgets buy nobody any more.
    static bool IsTooLateToBuyWithIt();
    /// Nobody hands a fortune to a club that sits on one.
    static bool WouldBillionaireInvest(const Club& club);
};
