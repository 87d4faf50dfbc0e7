#pragma once

class Player;

/// What keeps one of the user's players from listening to a new offer at all.
enum class AgainstRenewal { Nothing, HasDecidedToLeave, NoManager, Unhappy, TooGoodForTheClub };
AgainstRenewal WhatKeepsFromRenewing(const Player& player);

/// Until September the matches of last season count, then those of this one.
bool DoesLastSeasonCount();
/// The share of the matches open to him in which he was used.
float ShareOfMatches(const Player& player);
