#pragma once

#include "engine/text/terms.h"
#include "transfers/deals/talks.h"
#include "transfers/market_world.h"
#include "world/util/utils.h"

/// The user directs one of two like clubs, and sits down to talk.
class TalksWorld : public MarketWorld
{
protected:
    TalksWorld() : mine(AddTeam()), theirs(AddTeam())
    {
        GiveUser(mine, UserRole::Director);
        Utils::ResetAllAgentsConfidenceInYou();
    }

    /// Lets the other side have its say; all of it must be words that a user can read.
    static void Listen(Talks& talks)
    {
        for (int second = 0; second < 15 && talks.acceptButton.empty(); ++second)
        {
            ExpectWords(talks);
            talks.Update(1);
        }
        ExpectWords(talks);
    }

    static void ExpectWords(const Talks& talks)
    {
        for (const Sentence& sentence : talks.line)
            EXPECT_TRUE(engine::Terms::Has(sentence.term)) << sentence.term;
        for (const std::string& term : {talks.backButton, talks.acceptButton, talks.refusal.term})
            EXPECT_TRUE(term.empty() || engine::Terms::Has(term)) << term;
    }

    /// What the budgets leave is this, to within the rounding of large sums.
    void LeaveFunds(int funds)
    {
        FinanceController& accounts = *mine._financeController;
        accounts._transferBudget += funds - accounts.GetProjectedSurplusDeficit();
    }

    int OffersToday() const { return user->userMessageData.TransferOffersMadeToday; }

    Club& mine;
    Club& theirs;
};
