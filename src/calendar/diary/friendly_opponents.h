#pragma once

#include "world/records/country.h"
#include "world/records/record.h"

class Club;

/// Who would play a friendly that the user arranges himself, and for how much.
namespace FriendlyOpponents
{
constexpr int maxClubs = 24;

struct Offer
{
    Club* club = nullptr;
    bool atHome = false; // at the user's ground
};

/// In coins. A friendly that the club had arranged by itself is free, whoever plays it.
int GetFriendlyOpponentFee(const Club* myClub, const Club* opponent, bool atHome, bool isFixedFriendly);
bool CanPlayClubsFromRegion(Country ourRegion, Country theirRegion);
/// Drawn anew each time, the biggest club first.
std::vector<Club*> GetPotentialFriendlyOpponentsForDate(const Club* forClub, Date date,
                                                        const std::vector<Club*>& alreadyInvited = {});
/// Another club takes its place in the friendlies that it has around that day.
void CheckForAndSwapOutOpponentFromFixture(const Club& opponent, Date date);
}
