#include "engine/text/icu.h"
#include "engine/text/joints.h"
#include "engine/text/terms.h"

#include <fmt/ranges.h>
#include <map>
#include <unicode/listformatter.h>

namespace engine
{
std::string Terms::List(std::span<const std::string> parts)
{
    if (Language() == "ko")
        return Row(parts);                         // ICU's "and" is a lawyer's
    if (Language() == "zh-CN" && parts.size() > 1) // ICU knows nothing of the blanks beside Latin names
        return Join(Join(Row(parts.first(parts.size() - 1)), "和"), parts.back());
    thread_local std::map<std::string, std::unique_ptr<icu::ListFormatter>> writers;
    std::unique_ptr<icu::ListFormatter>& writer = writers[Language()];
    UErrorCode status = U_ZERO_ERROR;
    if (!writer)
        writer.reset(
            icu::ListFormatter::createInstance(LocaleOf(Language()), ULISTFMT_TYPE_AND, ULISTFMT_WIDTH_WIDE, status));
    CheckIcu(status, "lists");
    std::vector<icu::UnicodeString> items;
    for (const std::string& part : parts)
        items.push_back(ToIcu(part));
    icu::UnicodeString text;
    writer->format(items.data(), static_cast<int>(items.size()), text, status);
    CheckIcu(status, "a list");
    return FromIcu(text);
}

std::string Terms::Row(std::span<const std::string> parts)
{
    const std::string comma = Language() == "zh-CN" ? "、" : ", ";
    return fmt::format("{}", fmt::join(parts, comma));
}

std::string Terms::Join(std::string first, std::string_view second)
{
    if (!first.empty() && !second.empty())
        first += ' ';
    JoinWords(first, second);
    return first;
}
}
