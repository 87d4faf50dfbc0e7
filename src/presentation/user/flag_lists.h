#pragma once

#include "ui/kit/view.h"
#include "world/records/country.h"

#include <span>

/// Fills a `<flag-list/>`: a dropdown whose choices have flags.
namespace FlagList
{
/// A country that isn't among them leaves none chosen.
void Countries(View list, std::span<const Country> countries, Country chosen, std::function<void(Country)> choose);
/// Choosing one changes the game's language.
void Languages(View list);
std::string NameOfLanguage(std::string_view code);
}
