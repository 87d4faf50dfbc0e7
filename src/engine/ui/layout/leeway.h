#pragma once

#include "engine/scene/node.h"

namespace engine
{
/// may="cut overlap": what would be a flaw elsewhere is meant on this element and on all inside it.
class Leeway : public Component
{
public:
    std::string words;
};
}
