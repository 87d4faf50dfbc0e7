#include "colours.h"

#include "chance.h"
#include "world/records/club.h"

namespace
{
struct Colours
{
    const char *shirt, *second, *shorts;
    float share;
};
constexpr const char *kWhite = "FFFFFF", *kBlack = "111111", *kRed = "C8102E", *kDarkRed = "8A1538", *kBlue = "0B4EA2",
                     *kNavy = "14213D", *kSky = "6CACE4", *kGreen = "00753B", *kYellow = "FFD100", *kOrange = "F36C21",
                     *kPurple = "5B2C83", *kGold = "C9A227", *kPink = "F2A7C3", *kMaroon = "5C1A2E";

constexpr Colours kColours[] = {
    {kRed, kWhite, kWhite, 9},     {kRed, kWhite, kRed, 5},       {kRed, kBlack, kBlack, 6},
    {kRed, kYellow, kRed, 3},      {kRed, kBlue, kBlue, 4},       {kRed, kNavy, kNavy, 3},
    {kBlue, kWhite, kWhite, 8},    {kBlue, kWhite, kBlue, 7},     {kBlue, kYellow, kBlue, 3},
    {kBlue, kRed, kWhite, 2},      {kBlue, kBlack, kBlack, 3},    {kNavy, kWhite, kWhite, 3},
    {kNavy, kYellow, kNavy, 2},    {kSky, kWhite, kWhite, 4},     {kSky, kMaroon, kWhite, 2},
    {kWhite, kBlack, kBlack, 6},   {kWhite, kNavy, kNavy, 4},     {kWhite, kRed, kWhite, 4},
    {kWhite, kBlue, kBlue, 4},     {kWhite, kGreen, kGreen, 2},   {kBlack, kWhite, kBlack, 4},
    {kBlack, kYellow, kBlack, 2},  {kBlack, kGold, kBlack, 1},    {kGreen, kWhite, kWhite, 5},
    {kGreen, kWhite, kGreen, 3},   {kGreen, kBlack, kBlack, 1},   {kGreen, kYellow, kGreen, 2},
    {kYellow, kBlue, kBlue, 4},    {kYellow, kBlack, kBlack, 4},  {kYellow, kGreen, kGreen, 2},
    {kYellow, kRed, kRed, 1},      {kOrange, kBlack, kBlack, 3},  {kOrange, kWhite, kWhite, 2},
    {kDarkRed, kSky, kWhite, 3},   {kDarkRed, kWhite, kWhite, 3}, {kDarkRed, kGold, kDarkRed, 1},
    {kMaroon, kWhite, kMaroon, 2}, {kPurple, kWhite, kWhite, 2},  {kPurple, kYellow, kPurple, 1},
    {kPink, kBlack, kBlack, 1},
};

// Half of all shirts are plain (1); the others have a pattern, stripes (2) the most.
constexpr float kKitStyles[] = {0, 10, 4, 2, 1.5f, 2, 1};
}

void Wardrobe::Dress(Club& club, const std::string& town)
{
    std::set<std::string>& worn = _wornInTown[town];
    std::vector<float> shares;
    for (const Colours& colours : kColours)
        shares.push_back(worn.contains(colours.shirt) ? 0 : colours.share);
    const Colours& colours = kColours[PickByWeight(shares)];
    worn.insert(colours.shirt);
    club._color1 = colours.shirt;
    club._color2 = colours.second;
    club._color3 = colours.shorts;
    club._kitStyle = static_cast<std::int8_t>(PickByWeight(kKitStyles));
}
