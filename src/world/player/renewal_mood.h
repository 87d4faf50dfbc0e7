#pragma once

class Player;

/// What keeps one of the user's players from listening to a new offer at all.
enum class AgainstRenewal { Nothing, HasDecidedToLeave, NoManager, Unhappy, TooGoodForTheClub };
AgainstRenewal WhatKeepsFromRenewing(const Player& player);

/// The share of the matches open to him in which he was used. In the summer last season counts.
float ShareOfMatches(const Player& player);
