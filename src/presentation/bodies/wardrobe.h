#pragma once
// Who wears what, and in which colours. Tops are those of the portraits; what a portrait doesn't show is decided here.

#include "presentation/people/head.h"

#include <vector>

/// A likeness, and what only shows on a whole figure in a kit.
struct Attire
{
    Likeness likeness;
    std::optional<Ink> shorts = {}; // without them, the kit's second colour
    std::optional<int> number = {};
    bool isKeeper = false; // long sleeves and gloves
    bool holdsMicrophone = false;

    /// Women keep their own clothes.
    bool IsKit() const { return likeness.kit != Likeness::kOwnClothes && !likeness.parts.IsWoman(); }
};

class Wardrobe
{
public:
    /// Far is for the pitch; near has fingers, buttons and hems, and ten times the vertices.
    using Detail = Head::Detail;
    enum class TrouserType { Tight, Suit, Tracksuit, Shorts };
    /// By role, never by a garment's place in a list: "skin", "suit", "shirt", "tie", "trousers" ...
    using Colours = Likeness::Colours;

    /// The names of the models that make him up, from the neck down.
    static std::vector<std::string> GarmentsOf(const Attire& attire);
    /// The names of the parts of the model "Numbers".
    static std::vector<std::string> DigitsOf(int number);
    static Colours ColoursOf(const Attire& attire);
    /// The drawn picture that holds his kit's pattern, its digits, and tattoos. A whole side shares one.
    static std::string ClothOf(const Attire& attire);
    /// Makes that kind of picture known.
    static void Register();

    static TrouserType BottomsFromClothes(int clothes, int facialHairID);
    static Ink GetTrouserColor(TrouserType trousers, int variable);
    /// Shoe types: trainers, brogues, loafers.
    static Ink GetShoePrimaryColor(int shoeType, int variable);
    static Ink GetShoeSecondaryColor(int shoeType, int variable);
    static Ink GetShoeTertiaryColor(int shoeType, int variable);
    /// White as long as that can be read from the stands, else black.
    static Ink NumberColourOn(Ink shirt);
};
