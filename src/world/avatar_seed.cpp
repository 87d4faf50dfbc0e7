/*
 * Packs the parts of an avatar into one 32-bit number and back, and picks such numbers for people.
 * A random avatar starts from the country: DrawLook rolls a look by that country's shares, and
 * parts are then drawn from the look's lists according to age. Chairmen and finance officers come
 * from fixed tables by club number instead, and players have a stored seed. A seed is a row of bit
 * fields, so a part number must fit the width that kSeedFields gives it.
 */
#include "world/avatar_seed.h"
#include "engine/core/random.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/user_message_data.h"

#include <algorithm>
#include <vector>

using enum Country;

namespace
{
/// Part numbers to choose from, each as likely as the others.
using Parts = std::vector<int>;

// The end is left out: From(3, 6) gives 3, 4 and 5.
Parts From(int first, int end)
{
    Parts parts;
    for (int part = first; part < end; ++part)
        parts.push_back(part);
    return parts;
}

// The list must not be empty, since the drawn place is used without a check.
int Pick(const Parts& parts) { return parts[engine::Random::Below(0, static_cast<int>(parts.size()))]; }

// Hair styles take six bits of the seed, so the numbers in these lists must stay below 64.
const Parts kYoungHair = {0,  1,  2,  3,  5,  6,  8,  12, 16, 17, 19, 21, 24, 26, 27,
                          28, 29, 34, 37, 38, 39, 40, 41, 43, 44, 45, 46, 48, 59, 61};
const Parts kOldHair = {9, 18, 19, 20, 25, 54, 55, 56, 57, 58, 60, 62, 63};
const Parts kMiddleAgedHair = {0,  1,  2,  6,  7,  9,  11, 13, 15, 16, 17, 18, 19, 21, 22, 27, 28, 29,
                               30, 31, 35, 36, 42, 44, 45, 49, 50, 51, 52, 53, 55, 56, 57, 58, 59};
const Parts kBlackHair = {3,  6,  8,  10, 12, 13, 16, 21, 22, 23, 24, 26, 29, 33,
                          34, 37, 38, 39, 40, 41, 43, 44, 45, 48, 49, 51, 61};
const Parts kAsianHair = {0,  4,  11, 14, 15, 16, 17, 19, 27, 28, 30, 31, 32, 33, 35, 36,
                          39, 40, 43, 44, 45, 46, 47, 49, 50, 52, 53, 58, 59, 60, 61};

// Beards and hair colours take three bits each, so their numbers go up to 7. The list kShaven is
// not the single value AvatarParts::kShaven that young players get.
const Parts kShaven = {6, 7}, kStubble = {2, 3, 5, 6, 7}, kAnyBeard = From(0, 8), kFullBeard = {0, 1, 2, 3};
const Parts kBrightHair = {3, 4, 5, 6, 7}, kFairHair = {2, 3, 4}, kDarkHair = {5, 6, 7}, kBlackHairColour = {6, 7},
            kGreyHair = {0, 1};
const Parts kAnyFace = From(0, 16), kDarkerYoungFace = {0, 4, 5, 8, 10, 11, 12, 13, 14}, kAsianFace = {3, 6, 13},
            kNordicFace = {1, 2, 6, 13, 14};
const Parts kDarkerOldFace = {0, 2, 5, 8, 10, 11, 12, 13, 14};
const Parts kAnyEyes = From(0, 8), kDarkEyes = {0, 1, 4, 5, 6}, kMedEyes = {0, 1, 2, 4, 5, 6, 7},
            kLightEyes = {2, 3, 6, 7, 0};

// DrawLook uses these as indexes into kLooks, so both must keep the same order.
enum Look { White, Black, Med, MiddleEastern, AsianWhite, Asian, EasternEuropean, Nordic };

/// How a look is put together. Men are old from 40; their hair turns grey at `greyFrom`.
struct LookParts
{
    Parts skin, youngHair, oldHair, youngBeard, oldBeard, greyBeard, hairColour;
    int greyFrom;
    Parts youngFace, oldFace, eyes;
};
const LookParts kLooks[] = {
    {From(0, 3), kYoungHair, kOldHair, kShaven, kStubble, kAnyBeard, kBrightHair, 61, kAnyFace, kAnyFace, kAnyEyes},
    {From(6, 8), kBlackHair, kBlackHair, kShaven, kAnyBeard, kAnyBeard, kBlackHairColour, 61, kDarkerYoungFace,
     kDarkerOldFace, kDarkEyes},
    {From(3, 6), kMiddleAgedHair, kMiddleAgedHair, kAnyBeard, kAnyBeard, kAnyBeard, kDarkHair, 61, kDarkerYoungFace,
     kDarkerOldFace, kMedEyes},
    {From(3, 6), kMiddleAgedHair, kOldHair, kFullBeard, kFullBeard, kFullBeard, kDarkHair, 61, kDarkerYoungFace,
     kDarkerOldFace, kDarkEyes},
    {From(0, 3), kAsianHair, kAsianHair, kShaven, kShaven, kShaven, kDarkHair, 65, kAsianFace, kAsianFace, kDarkEyes},
    {From(4, 7), kMiddleAgedHair, kOldHair, kStubble, kStubble, kStubble, kDarkHair, 65, kDarkerYoungFace,
     kDarkerOldFace, kDarkEyes},
    {From(0, 3), kMiddleAgedHair, kOldHair, kShaven, kShaven, kShaven, kBrightHair, 61, kAnyFace, kAnyFace, kLightEyes},
    {From(0, 3), kYoungHair, kOldHair, kStubble, kStubble, kStubble, kFairHair, 61, kNordicFace, kAnyFace, kLightEyes},
};

/// The looks of some countries: each band reaches up to its number out of a hundred.
struct Band
{
    // The ends add up: {70, White}, {75, Black}, {100, Med} means 70, 5 and 25 in a hundred. The
    // last must be 100, or a high roll finds no band.
    int end;
    Look look;
};
struct Population
{
    // Both ends belong to the range. An empty list in only takes in the whole range, so rows that
    // name countries must stand before such a row for the same numbers.
    int first, last; // country numbers
    std::vector<Country> only;
    std::vector<Band> bands;
};
// The first row that holds the country counts.
const Population kPopulations[] = {
    {800, 899, {}, {{90, Black}, {100, Med}}},
    {700, 799, {}, {{90, MiddleEastern}, {100, Med}}},
    {600, 699, {}, {{70, White}, {75, Black}, {100, Med}}},
    {400, 499, {}, {{95, Black}, {100, Med}}},
    {500,
     599,
     {China, EastTimor, Indonesia, Japan, KoreaDPR, KoreaRepublic, NorthKorea, SouthKorea, Thailand, Vietnam},
     {{98, AsianWhite}, {100, Asian}}},
    {500, 599, {}, {{70, Asian}, {85, Med}, {90, Black}, {95, White}, {100, AsianWhite}}},
    {0, 99, {}, {{85, Med}, {90, White}, {100, Black}}},
    {100, 199, {}, {{20, Med}, {75, White}, {100, Black}}},
    {200,
     399,
     {Iceland, Norway, Denmark, Finland, Sweden},
     {{20, White}, {23, Black}, {92, Nordic}, {97, EasternEuropean}, {100, Med}}},
    {200, 399, {Belgium, England}, {{70, White}, {80, Black}, {90, Nordic}, {95, EasternEuropean}, {100, Med}}},
    {200,
     399,
     {Bulgaria, Croatia, Czech_Republic, Estonia, Hungary, Poland, Romania, Serbia, Slovakia, Slovenia},
     {{10, White}, {12, Black}, {95, EasternEuropean}, {100, Med}}},
    {200,
     399,
     {Cyprus, Gibraltar, Greece, Italy, Malta, Mayotte, Portugal, Spain},
     {{20, White}, {30, Black}, {100, Med}}},
    {200, 399, {France, Netherlands}, {{60, White}, {80, Black}, {100, Med}}},
    {200, 399, {FrenchGuiana, Guadeloupe}, {{5, White}, {95, Black}, {100, Med}}},
    {200, 399, {Germany}, {{35, White}, {45, Black}, {75, Nordic}, {90, EasternEuropean}, {100, Med}}},
};
const std::vector<Band> kElsewhere = {{75, White}, {80, Black},      {85, Nordic}, {90, EasternEuropean},
                                      {92, Asian}, {95, AsianWhite}, {100, Med}};

// A country that no row holds, such as one in 200 to 399 that isn't named, is drawn from
// kElsewhere. The roll goes from 0 to 99: for a country in 600 to 699, a 72 passes the band up to
// 70 and stops at the one up to 75, which is Black and so the second row of kLooks.
const LookParts& DrawLook(Country country)
{
    const int number = static_cast<int>(country);
    const auto lives = std::ranges::find_if(kPopulations, [&](const Population& population) {
        return number >= population.first && number <= population.last &&
               (population.only.empty() || std::ranges::count(population.only, country) > 0);
    });
    const std::vector<Band>& bands = lives == std::end(kPopulations) ? kElsewhere : lives->bands;
    const int roll = engine::Random::Below(0, 100);
    return kLooks[std::ranges::find_if(bands, [&](const Band& band) { return roll < band.end; })->look];
}

struct SeedField
{
    int AvatarParts::*part;
    int bits;
};
// The fields are laid from the lowest bit up and fill 32 bits exactly. Another order or width
// would make existing seeds decode to other parts.
constexpr SeedField kSeedFields[] = {
    {&AvatarParts::_genderID, 1},    {&AvatarParts::_ageID, 1},       {&AvatarParts::_faceID, 4},
    {&AvatarParts::_skinColorID, 3}, {&AvatarParts::_hairStyleID, 6}, {&AvatarParts::_facialHairID, 3},
    {&AvatarParts::_hairColorID, 3}, {&AvatarParts::_accessoryID, 3}, {&AvatarParts::_clothesID, 4},
    {&AvatarParts::_eyesID, 3},      {&AvatarParts::_tattoosID, 1},
};

constexpr int kOfficialCount = 15;
// The numbers fill the fields in the order in which AvatarParts declares them, and fields left out
// keep their defaults. A row too few would still compile and leave a default avatar at the end.
constexpr AvatarParts kChairmen[kOfficialCount] = {
    {0, 0, 1, 2, 29, 2, 2, 0, 7, 4}, {0, 0, 0, 0, 59, 0, 0, 7, 6, 6}, {1, 1, 6, 1, 24, 0, 6, 2, 2, 0},
    {0, 0, 4, 5, 11, 7, 5, 0, 8, 0}, {0, 0, 4, 5, 14, 6, 1, 1, 6, 6}, {0, 0, 2, 3, 44, 1, 5, 0, 13, 0},
    {0, 0, 1, 0, 7, 2, 1, 1, 9, 4},  {0, 1, 0, 0, 42, 1, 4, 0, 7, 3}, {0, 0, 1, 2, 15, 1, 6, 6, 6, 0},
    {0, 0, 0, 2, 0, 7, 0, 0, 5, 0},  {0, 1, 5, 3, 0, 2, 6, 7, 7, 4},  {0, 0, 7, 7, 35, 6, 7, 0, 8, 3},
    {1, 0, 6, 1, 0, 6, 3, 5, 8, 0},  {0, 1, 2, 4, 53, 5, 6, 7, 0, 1}, {0, 0, 3, 0, 56, 4, 1, 7, 13, 3},
};
constexpr AvatarParts kFinanceOfficers[kOfficialCount] = {
    {0, 0, 7, 0, 1, 2, 3, 3, 7, 6},   {0, 1, 14, 2, 55, 6, 1, 7, 7, 5}, {1, 0, 12, 3, 10, 6, 1, 5, 15, 5},
    {0, 1, 1, 2, 45, 6, 1, 0, 6, 6},  {0, 1, 7, 0, 30, 4, 3, 4, 13, 5}, {0, 1, 7, 3, 54, 6, 1, 6, 6, 3},
    {0, 1, 13, 4, 48, 0, 7, 1, 6, 2}, {0, 1, 8, 1, 3, 6, 1, 7, 7, 4},   {0, 1, 5, 5, 30, 4, 1, 6, 10, 4},
    {0, 1, 5, 4, 27, 6, 0, 7, 8, 6},  {0, 1, 1, 3, 46, 1, 2, 4, 6, 6},  {0, 1, 7, 2, 45, 1, 0, 7, 0, 3},
    {0, 1, 4, 1, 48, 3, 2, 0, 14, 4}, {0, 1, 13, 3, 39, 7, 6, 0, 7, 6}, {1, 0, 11, 2, 27, 7, 6, 0, 1, 5},
};

int SeedOfOfficial(const AvatarParts (&officials)[kOfficialCount], int number)
{
    // The remainder keeps its sign in C++: 17 gives place 2, while -3 stays -3 and gives the seed
    // -1.
    const int place = number % kOfficialCount;
    return place < 0 ? -1 : officials[place].Seed();
}
}

AvatarParts AvatarParts::FromSeed(int seed)
{
    AvatarParts parts;
    // Unsigned, so that the shifts bring in zeros even for a negative seed.
    auto left = static_cast<unsigned>(seed);
    for (const auto& [part, bits] : kSeedFields)
    {
        // Seed 6 is binary 110: gender takes the 0, age a 1, and the remaining 1 goes to the face.
        parts.*part = static_cast<int>(left & ((1u << bits) - 1));
        left >>= bits;
    }
    return parts;
}

int AvatarParts::Seed() const
{
    unsigned seed = 0;
    int used = 0;
    for (const auto& [part, bits] : kSeedFields)
    {
        // The mask keeps a number that is too large out of its neighbours' bits: face 17 would be
        // stored as 1.
        seed |= (static_cast<unsigned>(this->*part) & ((1u << bits) - 1)) << used;
        used += bits;
    }
    return static_cast<int>(seed);
}

int AvatarSeed::GetSeedForPlayer(const Player& player)
{
    constexpr int kGrowsABeard = 19;
    if (player.GetAge() >= kGrowsABeard)
        return player._avatarID;
    // The player's own seed stays as it is, so the facial hair in it shows once he is 19.
    AvatarParts parts = AvatarParts::FromSeed(player._avatarID);
    parts._facialHairID = AvatarParts::kShaven;
    return parts.Seed();
}

int AvatarSeed::GetSeedForBoard(const Club* club)
{
    // The literal 0 is an int and so chooses the overload for club numbers, not this one again.
    if (!club)
        return GetSeedForBoard(0);
    // A takeover is looked up just for the user's own club and moves it on to the next chairman:
    // club 14 goes from place 14 to 15 % 15 = 0.
    const UserMessageData* memory = club == MyClub() ? DataManager::UserMsgData() : nullptr;
    return GetSeedForBoard(club->_clubID + (memory && memory->BoardTakenOver ? 1 : 0));
}

int AvatarSeed::GetSeedForBoard(int clubID) { return SeedOfOfficial(kChairmen, clubID); }

int AvatarSeed::GetSeedForFinance(const Club* club)
{
    // No club counts as club 0. The shift by 5 sets the two tables apart: club 12 has the chairman
    // at place 12 but the finance officer at 17 % 15 = 2.
    return SeedOfOfficial(kFinanceOfficers, (club ? club->_clubID : 0) + 5);
}

int AvatarSeed::GetRandClothes(StaffType staffType)
{
    using enum StaffType;
    // Clothes take four bits of the seed, so each number here has to stay below 16.
    switch (staffType)
    {
    case Max:
        return 1; // players
    case Manager:
        return Pick(From(4, 14));
    case AssistantManager1:
    case AssistantManager2:
        return Pick({1, 2, 4});
    case Physiotherapist:
    case SportsScientist:
        return Pick({0, 2, 3});
    case AcademyManager:
        return Pick({0, 4, 6});
    case HeadScout:
    case OverseasScout:
    case YouthScout:
        return Pick({0, 4, 5, 10, 11, 12});
    case CommercialManager:
        return Pick(From(6, 11));
    default:
        return Pick(From(1, 5)); // coaches
    }
}

int AvatarSeed::GetRandomSeed(Country country, int age, StaffType staffType)
{
    constexpr int kOldFrom = 40;
    const LookParts& look = DrawLook(country);
    const bool old = age >= kOldFrom, grey = age >= look.greyFrom;
    // Half of the old men draw an accessory; for younger ones the test stops early and uses up no
    // random number.
    const bool wearsSomething = old && engine::Random::Below(0, 2) != 1;

    // Braced initialisers run in written order, and so do the draws. The grey beard goes by age
    // alone: a man of 62 whose look has greyFrom 65 draws from greyBeard but keeps his hairColour.
    // Gender and tattoos aren't set here and keep their defaults.
    const AvatarParts man{
        ._ageID = old,
        ._faceID = Pick(old ? look.oldFace : look.youngFace),
        ._skinColorID = Pick(look.skin),
        ._hairStyleID = Pick(old ? look.oldHair : look.youngHair),
        ._facialHairID = Pick(age > 60 ? look.greyBeard
                              : old    ? look.oldBeard
                                       : look.youngBeard),
        ._hairColorID = Pick(grey ? kGreyHair : look.hairColour),
        ._accessoryID = wearsSomething ? engine::Random::Below(0, 8) : AvatarParts::kNoAccessory,
        ._clothesID = GetRandClothes(staffType),
        ._eyesID = Pick(look.eyes),
    };
    return man.Seed();
}
