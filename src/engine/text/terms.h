#pragma once

#include "engine/core/event.h"

#include <set>
#include <span>
#include <string>
#include <string_view>

namespace engine
{
/// The game's fixed texts, looked up by key in the player's language at the moment of the call.
class Terms
{
public:
    /// en-GB, en-US, fr-FR, de-DE, it-IT, es, pt, nl, tr, ru, zh-CN, ko.
    static std::span<const std::string_view> Languages();
    static const std::string& Language();
    /// An unknown code is refused with false and changes nothing.
    static bool SetLanguage(std::string_view code);
    /// Also when the texts begin to speak to somebody else.
    static Event<> LanguageChanged;
    /// Whom the texts call "you".
    static void SetReader(bool isWoman);
    static bool IsReaderWoman();
    /// Every text is drawn out by 40 %, as German or Russian would: for trying layouts.
    static void SetLong(bool isLong);
    static bool IsLong();

    /// The text, or the key itself when neither the language nor British English has it.
    static const std::string& Get(std::string_view key);
    static bool Has(std::string_view key);
    /// A language may word a text differently by who speaks, or to whom: the key with that added, "Dear@polite", where it
    /// has such a text, or else the key.
    static std::string Variant(std::string key, std::string_view kind);
    /// What the language makes of a name inside a sentence, by the name that is shown: the term "FA Cup@in" is "im FA
    /// Cup". None for most names.
    static const std::string* FormOf(std::string_view name, std::string_view form);

    /// "A, B and C".
    static std::string List(std::span<const std::string> parts);
    /// "A, B, C", as behind a colon.
    static std::string Row(std::span<const std::string> parts);
    /// One sentence after the other.
    static std::string Join(std::string first, std::string_view second);

    /// The keys that were asked for in vain.
    static const std::set<std::string, std::less<>>& Missing();
};
}
