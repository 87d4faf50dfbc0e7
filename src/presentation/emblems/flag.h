#pragma once

#include "presentation/drawn_element.h"
#include "world/records/country.h"

/// `<flag/>`: of a country or a language. data/drawings/flags.txt says how each looks; the others show a globe.
class Flag : public DrawnElement
{
public:
    Flag() : DrawnElement(24, 1.5f) {}
    static void Register();

    void SetCountry(Country country) { SetImage(ImageOf(country)); }
    /// "en-GB", "pt" ...
    void SetLanguage(std::string_view code) { SetImage(ImageOfLanguage(code)); }

    static std::string ImageOf(Country country);
    static std::string ImageOfLanguage(std::string_view code);
};
