#pragma once

#include "transfers/transfer_market.h"

/// What a club would pay a week to borrow one of the user's players.
struct LoanPricing
{
    int firstOffer = 0;
    int increments = 0; // by so much it lets itself be raised
    int maxOffer = 0;
    int buyNowFee = 0; // his price afterwards; 0 for a plain loan
};

// transfers/loans/loan_market.cpp
/// Whether any club would borrow one of the user's players.
bool HasBorrowers(Player& player);

// transfers/loans/loan_proposals.cpp
LoanPricing GetLoanFeeBaseOffer(Player& player, Club& fromClub, LoanType loanType);
void TellUserOfLoanOffers();
/// He is badly hurt, or the last who asked for him in this window heard no, or nothing. Nobody asks again unless the
/// user looks for a borrower.
bool IsKeptFromLoans(const Player& player);
void KeepFromLoans(Player& player, bool isKept);
/// The user's manager lends the player and says so after `delay` days. False when the squad can't spare him.
bool LetStaffAgreeLoan(Player& player, Club& borrower, int wage, LoanType loanType,
                       TransferMarket::LoanLengthRestriction length, int delay);
