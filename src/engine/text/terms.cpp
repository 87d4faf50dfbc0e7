#include "engine/text/terms.h"

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/storage/files.h"
#include "engine/text/message.h"
#include "engine/text/pseudo_language.h"
#include "engine/text/term_as_said_to.h"
#include "engine/text/text_util.h"

#include <algorithm>
#include <fmt/core.h>
#include <functional>
#include <map>
#include <nlohmann/json.hpp>
#include <set>

namespace engine
{
namespace
{
using Texts = std::map<std::string, std::string, std::less<>>;

constexpr std::string_view kFallback = "en-GB";
constexpr std::string_view kLanguages[] = {kFallback, "en-US", "fr-FR", "de-DE", "it-IT", "es",
                                           "pt",      "nl",    "tr",    "ru",    "zh-CN", "ko"};

bool s_isLong = false, s_readerIsWoman = false;

std::string& Current()
{
    static std::string language(kFallback);
    return language;
}

/// One file for each area of the game. A file that is missing or damaged costs its texts, not the game.
Texts Read(std::string_view language)
{
    Texts texts;
    const auto readFile = [&](const Files::Path& file) {
        try
        {
            Texts area = nlohmann::json::parse(Files::ReadText(file)).get<Texts>();
            texts.merge(area);
            for (const auto& [key, text] : area)
                Log::Error("The term \"{}\" in {} is defined in another file already", key, file.string());
        }
        catch (const std::exception& error)
        {
            Log::Error("The texts in {} cannot be read: {}", file.string(), error.what());
        }
    };
    Guard(std::source_location::current(),
          [&] { std::ranges::for_each(Files::List(Files::ShippedFolder() / "terms" / language), readFile); });
    return texts;
}

struct Language
{
    Texts texts;
    Texts toAWoman = {}; // only those that differ
    bool hasForms = false;
};

/// Texts without places are shown as they are, so whom they speak to is settled here.
Language SettleReader(Texts texts)
{
    Language language{std::move(texts)};
    for (auto& [key, text] : language.texts)
    {
        language.hasForms |= key.find('@') != key.npos;
        if (text.find("{you") != text.npos)
            Guard(std::source_location::current(), [&] {
                if (const Message message(text); message.Places().empty())
                {
                    language.toAWoman.emplace(key, message.With({}, true));
                    text = message.With({}, false);
                }
            });
    }
    return language;
}

/// Languages stay loaded, so that a text once handed out stays where it is.
const Language& Load(std::string_view code)
{
    static std::map<std::string, Language, std::less<>> loaded;
    const auto known = loaded.find(code);
    return known != loaded.end() ? known->second : loaded.emplace(code, SettleReader(Read(code))).first->second;
}

const std::string* Find(std::string_view key, std::string_view code, bool toAWoman = s_readerIsWoman)
{
    const Language& language = Load(code);
    if (toAWoman)
        if (const auto found = language.toAWoman.find(key); found != language.toAWoman.end())
            return &found->second;
    const auto found = language.texts.find(key);
    return found != language.texts.end() ? &found->second : nullptr;
}

const std::string* Find(std::string_view key, bool toAWoman = s_readerIsWoman)
{
    const std::string* text = Find(key, Current(), toAWoman);
    return text || Current() == kFallback ? text : Find(key, kFallback, toAWoman);
}

std::set<std::string, std::less<>>& MissingKeys()
{
    static std::set<std::string, std::less<>> missing;
    return missing;
}

const std::string& Longer(const std::string& text)
{
    static Texts known;
    const auto found = known.find(text);
    return found != known.end() ? found->second : known.emplace(text, PseudoLanguage::Translate(text)).first->second;
}
}

Event<> Terms::LanguageChanged;

std::span<const std::string_view> Terms::Languages() { return kLanguages; }
const std::string& Terms::Language() { return Current(); }
bool Terms::Has(std::string_view key) { return Find(key) != nullptr; }

bool Terms::SetLanguage(std::string_view code)
{
    if (std::ranges::find(kLanguages, code) == std::end(kLanguages))
        return false;
    if (code == Current())
        return true;
    Current() = code;
    LanguageChanged.Raise();
    return true;
}

void Terms::SetLong(bool isLong)
{
    if (std::exchange(s_isLong, isLong) != isLong)
        LanguageChanged.Raise();
}

bool Terms::IsLong() { return s_isLong; }

void Terms::SetReader(bool isWoman)
{
    if (std::exchange(s_readerIsWoman, isWoman) != isWoman)
        LanguageChanged.Raise();
}

bool Terms::IsReaderWoman() { return s_readerIsWoman; }
const std::set<std::string, std::less<>>& Terms::Missing() { return MissingKeys(); }

const std::string* Terms::FormOf(std::string_view name, std::string_view form)
{
    if (s_isLong)
        return PseudoLanguage::FormOf(name, form);
    if (!Load(Current()).hasForms)
        return nullptr;
    const std::string key = fmt::format("{}@{}", name, form);
    if (const std::string* found = Find(key, Current()))
        return found;
    const std::string initial = FirstCharacter(name); // it may stand small in a sentence
    return Find(UpperCase(initial) + key.substr(initial.size()), Current());
}

std::string Terms::Variant(std::string key, std::string_view kind)
{
    const std::string own = fmt::format("{}@{}", key, kind);
    return Has(own) ? own : std::move(key);
}

const std::string& Terms::Get(std::string_view key) { return TermAsSaidTo(s_readerIsWoman, key); }

const std::string& TermAsSaidTo(bool aWoman, std::string_view key)
{
    if (const std::string* text = Find(key, aWoman))
        return s_isLong ? Longer(*text) : *text;
    const auto known = MissingKeys().find(key);
    return known != MissingKeys().end() ? *known : *MissingKeys().emplace(key).first;
}
}
