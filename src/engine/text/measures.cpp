#include "engine/text/measures.h"

#include "engine/text/icu.h"

#include <unicode/numberformatter.h>

namespace engine
{
static std::string InAmerican(int amount, const icu::MeasureUnit& unit, const char* usage, UNumberUnitWidth width)
{
    UErrorCode status = U_ZERO_ERROR;
    const std::string text = FromIcu(icu::number::NumberFormatter::withLocale(icu::Locale::getUS())
                                         .unit(unit)
                                         .usage(usage)
                                         .unitWidth(width)
                                         .precision(icu::number::Precision::integer())
                                         .formatInt(amount, status)
                                         .toString(status));
    CheckIcu(status, "measures");
    return text;
}

std::string InFeet(int centimetres)
{
    return InAmerican(centimetres, icu::MeasureUnit::getCentimeter(), "person-height", UNUM_UNIT_WIDTH_NARROW);
}

std::string InPounds(int kilograms)
{
    return InAmerican(kilograms, icu::MeasureUnit::getKilogram(), "person", UNUM_UNIT_WIDTH_SHORT);
}
}
