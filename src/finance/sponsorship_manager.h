#pragma once

#include "finance/sponsorship_offer.h"
#include "goals/rewards_list.h"

#include <span>

class Club;

/// A company that puts its name on football.
struct Sponsor
{
    const char* name;
    const char* agentName;
    int agentAvatar;
};

/// The companies, and the offers that they have made to the user's club. A sponsor is his place in the catalogue.
class SponsorshipManager
{
public:
    static constexpr int stadiumAdvertisers = 8;
    static constexpr int daysToTriggerOfferExpiring = 2;
    static constexpr int kFirstAgent = 100; // among the characters without a club; the others follow him

    // The companies: finance/sponsors/sponsor_catalogue.cpp. Of an unknown one texts are empty and the avatar is 0.
    static const std::span<const Sponsor> sponsors;
    static std::string GetSponsorName(int sponsor);
    static std::string GetSponsorAgentName(int sponsor);
    static int GetSponsorAgentAvatar(int sponsor);
    /// The name of his logo's picture.
    static std::string GetSponsorImage(int sponsor);
    /// These give -1 when every company is taken.
    static int GenerateRandomSponsor(std::span<const int> excludeList);
    static int GenerateRandomSponsor(const Club* club);
    static int GetNextRandomSponsor(const Club* club, int lastSponsor);

    // The kinds of deal, and offers that wait: finance/sponsors/sponsor_offers.cpp
    static std::string GetSponsorShipTypeString(SponsorshipType type);
    static std::string GetSponsorShipTypeString(int type);
    static std::string GetPremiumAdTypeString(PremiumAdvertisingType type);
    static int GetFacilitiesLevelRequired(SponsorshipType type);
    /// The kind of deal that this level of the facilities opens; mostly none, `Max`.
    static SponsorshipType GetTypeUnlockedAtLevel(int faclevel);
    static std::string GetSponsorStringforLevel(int faclevel);
    static bool IsSponsorAvailable(SponsorshipType type);
    static Reward::RewardItemType GetSponsorUserRewardType(SponsorshipType type);
    static void FinaliseSponsorshipOffer(SponsorshipType type, int sponsor, bool renewal);
    /// Signs the deal, turns down its rivals and pays the user his reward. Nothing happens once it has gone.
    static void AcceptOffer(SponsorshipOffer offer);
    static void UpdateSponsorshipOffers();
    static void ClearSponsorshipOffers(SponsorshipType type);
    static int GetNumberPendingSponsorshipOffers();
    static int GetNumberPendingSponsorshipOffers(SponsorshipType type);
    /// From July to September one offer follows the other. At other times whoever turns one down waits for the next.
    static bool AreOthersSilentUntilJuly();
    /// The first and the last day of the summer's offers. On the last the club takes what it can get.
    static std::pair<Date, Date> GetSummerOfOffers();
    /// This summer nobody else will offer himself for it, and in the end the club signs with somebody on its own.
    static bool HasEverybodyCalled(SponsorshipType type);
    /// Those that lapse within two days.
    static int GetNumOffersExpiring();
    /// Good until the offers change; none when there is no such offer.
    static const SponsorshipOffer* GetPendingSponsorshipOffer(SponsorshipType type);
};
