#include "engine/text/terms.h"

#include "engine/core/guard.h"
#include "engine/core/log.h"
#include "engine/storage/files.h"

#include <algorithm>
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
constexpr std::string_view kExamples = "Kit"; // the made-up content of the widgets' sheets is never translated
constexpr std::string_view kLanguages[] = {kFallback, "en-US", "fr-FR", "de-DE", "it-IT", "es",
                                           "pt",      "nl",    "tr",    "ru",    "zh-CN", "ko"};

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

/// Languages stay loaded, so that a text once handed out stays where it is.
const Texts& Load(std::string_view language)
{
    static std::map<std::string_view, Texts> loaded;
    const auto known = loaded.find(language);
    return known != loaded.end() ? known->second : loaded.emplace(language, Read(language)).first->second;
}

const std::string* Find(std::string_view key)
{
    for (const std::string_view language : {std::string_view(Current()), kFallback})
    {
        const Texts& texts = Load(*std::ranges::find(kLanguages, language));
        if (const auto found = texts.find(key); found != texts.end())
            return &found->second;
    }
    return nullptr;
}

std::set<std::string, std::less<>>& MissingKeys()
{
    static std::set<std::string, std::less<>> missing;
    return missing;
}

bool s_isLong = false;

/// Small vowels are repeated, so words grow and stay readable. Places for values and colour marks stay as they are.
const std::string& DrawnOut(const std::string& text)
{
    static Texts drawnOut;
    const auto [entry, isNew] = drawnOut.try_emplace(text, text);
    if (!isNew)
        return entry->second;
    std::vector<std::size_t> vowels;
    std::size_t letters = 0;
    for (std::size_t at = 0; at < text.size(); ++at)
        if (text[at] == '{' || text[at] == '<')
            at = std::min(text.find_first_of("}>", at), text.size());
        else if (++letters; std::string_view("aeiouy").find(text[at]) != std::string_view::npos)
            vowels.push_back(at);
    const std::size_t more = (letters * 4 + 5) / 10;
    for (std::size_t i = vowels.size(); i-- > 0;)
        entry->second.insert(vowels[i], more * (i + 1) / vowels.size() - more * i / vowels.size(), text[vowels[i]]);
    return entry->second;
}
}

Event<> Terms::LanguageChanged;

std::span<const std::string_view> Terms::Languages() { return kLanguages; }
const std::string& Terms::Language() { return Current(); }
bool Terms::Has(std::string_view key) { return Find(key) != nullptr; }

bool Terms::IsComplete(std::string_view code)
{
    const auto* language = std::ranges::find(kLanguages, code);
    return language != std::end(kLanguages) && std::ranges::all_of(Load(kFallback), [&](const auto& text) {
               return text.first.starts_with(kExamples) || Load(*language).contains(text.first);
           });
}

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
const std::set<std::string, std::less<>>& Terms::Missing() { return MissingKeys(); }

const std::string& Terms::Get(std::string_view key)
{
    if (const std::string* text = Find(key))
        return s_isLong ? DrawnOut(*text) : *text;
    const auto known = MissingKeys().find(key);
    return known != MissingKeys().end() ? *known : *MissingKeys().emplace(key).first;
}
}
