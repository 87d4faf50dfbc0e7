#pragma once

#include "world/of_career.h"
#include "world/records/player.h"

/// Whether the player's club would talk about selling him to that club. It is never only persuadable.
Player::ClubApproachResponse GetClubResponseToApproach(Player* player, Club* interestedClub);
/// Others have bid, and his club will take the highest fee. Of a listed player they all pay the same.
bool IsFeeContested(const Player& player);

/// The user has just paid to be heard. The profile of the player or member of staff takes the approach up again, and
/// clears these.
struct PaidApproach
{
    static inline bool &SetupPaidForBid = OfCareer(false), &SetupPaidForNewRole = OfCareer(false);
    static inline StaffType& SetupPaidForBidRole = OfCareer(StaffType::Max);
};
