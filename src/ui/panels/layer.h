#pragma once

#include <string_view>

class TransitionManager;

/// How far in front a screen stands, from the back.
enum class Layer {
    Main,     // the pages between which the user moves: one at a time, and Back returns to the one before
    Shell,    // the navigation around them; they fill its element with the id "main"
    Overlay,  // a page that hides all below it until it is dismissed
    PopUp,    // dims what is below. Overlays and pop-ups pile up in the order in which they come
    Dialogue, // somebody speaks to the user
    Coins,    // whatever he was doing, he is short of coins
    Notice,
    Toast, // takes neither the back key nor the pointer
    Count
};

struct LayerRules
{
    std::string_view groupID; // where they pile up, each screen is a group of its own, with a number after this
    Layer pile;               // the layer whose pile it joins
    bool pilesUp, isPopUp, dims, locksInput, sounds;

    static const LayerRules& Of(Layer layer);
    static void GiveTransitions(Layer layer, TransitionManager& manager);
};
