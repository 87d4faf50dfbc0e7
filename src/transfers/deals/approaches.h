#pragma once

#include "world/records/player.h"

/// Whether the player's club would talk about selling him to that club. It is never only persuadable.
Player::ClubApproachResponse GetClubResponseToApproach(Player* player, Club* interestedClub);
