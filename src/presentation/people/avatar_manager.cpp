#include "presentation/people/avatar_manager.h"

#include "world/records/record.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr int kTones = 9;
constexpr const char* kSkinTones[kTones] = {"F8D8C0", "F2C8A2", "EFC3A9", "E8B68A", "DAA273",
                                            "C28856", "9F6A42", "7B4F33", "57361F"};
constexpr const char* kHairTones[kTones] = {"E9E9EC", "A9A9AF", "E2BE72", "B48A4A", "9A522E",
                                            "553622", "36251D", "201A1E", "0B0802"};
constexpr const char* kIrises[AvatarManager::kEyesCount] = {"5B3A22", "33211A", "4F8CC9", "6F93A3",
                                                            "3F2819", "6E3F1F", "6B522A", "4F8A5B"};

Color ToneOf(const char* const (&tones)[kTones], int id)
{
    return Utils::HexToColor(id % kTones < 0 ? "0000FF" : tones[id % kTones]);
}

std::optional<int> AmongFirst(int count, int id) { return id >= 0 && id < count ? std::optional(id) : std::nullopt; }

struct NationalKit
{
    Country country;
    int style;
    const char *first, *second;
};
constexpr NationalKit kNationalKits[] = {
    {Country::Argentina, 3, "ffffff", "6ea7d5"}, {Country::Brazil, 2, "f3ce38", "1a8a41"},
    {Country::Mexico, 2, "1e592c", "e9e9eb"},    {Country::US, 2, "f3f5f5", "282e56"},
    {Country::Russia, 2, "dd010f", "fffdfd"},    {Country::Turkey, 2, "f6f6f6", "be0029"},
    {Country::Belgium, 2, "7c1c14", "d8cd60"},   {Country::England, 2, "ffffff", "252b3b"},
    {Country::France, 4, "4c4d75", "3058ab"},    {Country::Germany, 2, "f2f2f2", "000000"},
    {Country::Italy, 2, "034a8f", "ffffff"},     {Country::Netherlands, 2, "ff6d3c", "000b02"},
    {Country::Portugal, 2, "bf011d", "009461"},  {Country::Scotland, 2, "273c57", "ffffff"},
    {Country::Serbia, 2, "de3418", "3200ed"},    {Country::Spain, 2, "e12e3b", "e3ad17"},
};
constexpr NationalKit kOtherNationsKit = {Country::Count, 2, "ffffff", "000000"};
}

std::optional<int> AvatarManager::GetFace(int id, int gender, int age)
{
    const int young = GetFaceCount(gender) / 2;
    return AmongFirst(GetFaceCount(gender), (gender != 0 ? id % young : id) + (age == 1 ? young : 0));
}

std::optional<int> AvatarManager::GetHair(int id, int gender)
{
    return AmongFirst(GetHairCount(gender), gender != 0 ? id % GetHairCount(gender) : id);
}

std::optional<int> AvatarManager::GetFacialHair(int id, int gender)
{
    return AmongFirst(gender != 0 ? 0 : GetFacialHairCount() - 1, id);
}

std::optional<int> AvatarManager::GetAccessory(int id) { return AmongFirst(GetAccessoryCount() - 1, id); }
Color AvatarManager::GetSkinColor(int id) { return ToneOf(kSkinTones, id); }
Color AvatarManager::GetHairColor(int id) { return ToneOf(kHairTones, id); }
Color AvatarManager::GetEyeColor(int id) { return Utils::HexToColor(kIrises[id % kEyesCount]); }

void AvatarManager::GetInternationalKit(Country country, int& kitStyle, Color& colour1, Color& colour2)
{
    const auto own = std::ranges::find(kNationalKits, country, &NationalKit::country);
    const NationalKit& kit = own == std::end(kNationalKits) ? kOtherNationsKit : *own;
    kitStyle = kit.style;
    colour1 = Utils::HexToColor(kit.first);
    colour2 = Utils::HexToColor(kit.second);
}
