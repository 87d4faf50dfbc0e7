#pragma once

#include "career/creation/kit_design.h"
#include "ui/kit/view.h"

/// Lets the user change a design with a screen's `<kit-styles id="styles"/>` and `<kit-colours id="colours"/>`, and
/// shows it on its `<kit id="kit"/>`. `changed` follows every change, and must show the design again.
void ShowKitDesigner(View screen, KitDesign& design, const std::function<void()>& changed);
