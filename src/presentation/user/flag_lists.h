#pragma once

#include "ui/kit/view.h"
#include "world/records/country.h"

#include <span>

/// Fills a `<flag-list/>`: a dropdown whose choices have flags.
namespace FlagList
{
/// A country that isn't among them leaves none chosen.
void Countries(View list, std::span<const Country> countries, Country chosen, std::function<void(Country)> choose);
/// Those whose texts are complete; choosing one changes the game's language. False when there is nothing to change to.
bool Languages(View list);
std::string NameOfLanguage(std::string_view code);
}
