#pragma once

#include "transfers/deals/shortcuts.h"
#include "transfers/deals/talks.h"
#include "transfers/profile/deed.h"

/// The user wants somebody else's player, or a free agent. Whoever stands in the way tells him so; else the talks that
/// are due begin.
namespace PlayerApproach
{
/// What an approach amounts to today: a bid, his terms, a pre-contract, or only a word of interest.
Deed Approach(Player& player);
void OnClickMakeApproach(Player& player);
/// Goes on where a refusal had stopped him, if the user has just paid to be heard about this player.
void ResumePaidApproach(Player& player);
bool HasPaidToApproach(const Player& player);
/// His club won't hear of a bid unless it is done a favour. Once a fee is agreed, nobody asks it any more.
bool IsKeptByHisClub(Player& player);
/// Whether this window still leaves the user a way to somebody else's player, or he is on it already.
bool CanStillBeSigned(const Player& player);
/// How far the user has come with him: without a term, nowhere yet.
Sentence Standing(Player& player);
/// How often his club would still hear a bid in this window; without a term, never again.
Sentence TalksLeft(const Player& player);
/// What it takes to bring a doubtful player to the table; without a term for all others.
Sentence Persuasion(Player& player);

Deed Shortlisting(Player& player);
void OnShortlist(Player& player);

/// On the terms that the user was shown.
void OnBuyNow(Player& player, const SigningTerms& terms);
/// False when the offer no longer stands.
bool OnQuickBuyNow(Player& player, const SigningTerms& terms);

/// True, once the user has been told, when the bank or the board lets him spend nothing.
bool IsSpendingRefused();
/// The same, and also when the squad is full or the league wouldn't register the player.
bool IsNewcomerRefused(Player& player);
}
