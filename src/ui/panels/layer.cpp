#include "ui/panels/layer.h"

#include "ui/panels/transition.h"

// clang-format off
static constexpr LayerRules kLayers[] = {
    // group         pile             piles  pop-up dims   locks  sounds
    {"Main",         Layer::Main,     false, false, false, true,  false},
    {"MainNavPanel", Layer::Shell,    false, false, false, true,  false},
    {"Overlay",      Layer::Overlay,  true,  true,  false, true,  true},
    {"PopUp",        Layer::Overlay,  true,  true,  true,  true,  true},
    {"Dialogue",     Layer::Dialogue, true,  true,  true,  true,  true},
    {"IAP",          Layer::Coins,    true,  true,  true,  true,  true},
    {"Notice",       Layer::Notice,   true,  true,  false, false, false},
    {"Toast",        Layer::Toast,    true,  false, false, false, false},
};
// clang-format on
static_assert(std::size(kLayers) == static_cast<std::size_t>(Layer::Count));

const LayerRules& LayerRules::Of(Layer layer) { return kLayers[static_cast<int>(layer)]; }

// Pages come from the side; pop-ups come from below and grow a little. Leaving is quicker than coming.
void LayerRules::GiveTransitions(Layer layer, TransitionManager& manager)
{
    constexpr float kSecondsIn = 0.2f, kSecondsOut = 0.15f;
    const bool isPage = layer == Layer::Main || layer == Layer::Overlay, isPopUp = Of(layer).dims;
    const glm::vec2 from = isPage ? glm::vec2(16, 0) : isPopUp ? glm::vec2(0, -24) : glm::vec2(0, 0);
    auto& [in, out] = manager.m_transitions;
    in.transitions = {Transition::Fade(0, 1, kSecondsIn), Transition::Translate(from, {0, 0}, kSecondsIn)};
    if (isPopUp)
        in.transitions.push_back(Transition::Scale(0.96f, 1, kSecondsIn));
    out.transitions = {Transition::Fade(1, 0, kSecondsOut)};
}
