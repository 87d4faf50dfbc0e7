#pragma once

#include "engine/core/color.h"
#include "world/records/country.h"

#include <optional>

/// What there is to choose from for a face, and which drawing a number stands for.
class AvatarManager
{
public:
    static constexpr int kEyesCount = 8;
    static constexpr int kToneCount = 8; // of skin and of hair

    /// The young ones first, then as many old ones.
    static constexpr int GetFaceCount(int gender) { return gender != 0 ? 16 : 32; }
    static constexpr int GetHairCount(int gender) { return gender != 0 ? 32 : 64; }
    static constexpr int GetClothesCount(int /*gender*/) { return 16; }
    /// The last of each is none.
    static constexpr int GetFacialHairCount() { return 8; }
    static constexpr int GetAccessoryCount() { return 8; }

    static std::optional<int> GetFace(int id, int gender, int age);
    static std::optional<int> GetHair(int id, int gender);
    static std::optional<int> GetFacialHair(int id, int gender);
    static std::optional<int> GetAccessory(int id);

    /// As it is drawn. Hair 0 and 1 are white and grey, 2 to 4 fair, the others dark.
    static engine::Color GetSkinColor(int id);
    static engine::Color GetHairColor(int id);
    static engine::Color GetEyeColor(int id);

    /// Grey with white, whatever the club. The number is what Avatar::SetPlayerClothes takes.
    static constexpr int kKeepersKit = 2;
    /// `kitStyle` is what Avatar::SetPlayerClothes takes.
    static void GetInternationalKit(Country country, int& kitStyle, engine::Color& colour1, engine::Color& colour2);
};
