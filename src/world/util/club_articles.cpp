#include "world/util/club_articles.h"

#include "engine/text/bare_letters.h"
#include "engine/text/text_util.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"

#include <unicode/uchar.h>

#include <algorithm>
#include <fmt/core.h>
#include <span>

using engine::EndsInWord;
using engine::FirstLetter;
using engine::Terms;

namespace
{
struct ClubArticle
{
    std::string_view language, article, clubs;
};
/// By a club's first word.
constexpr ClubArticle kClubArticles[] = {
    {"fr-FR", "l’", " AC AFC AJ AO AS Arena Atlético Eintracht Entente IFK Inter OFK Olympique UD Union Unión US "},
    {"fr-FR", "le ",
     " CA CD Club CS Deportivo FC FK GD HNK KFC KV NK Parc Racing RC Real RFC SC SK Sporting Stade SV TSV VC VfB VfL "
     "VfR VV "},
    {"es", "el ",
     " AC AFC AJ Alemannia AO AS Atletico Atlético CA CD CF Club Concordia CP CS Deportivo Desportivo Dinamo Eintracht "
     "Entente Excelsior FC FK Fortuna GD Germania Grêmio Guarani HNK IFK Inter Jong KFC KV Lokomotiv Náutico NK OFK "
     "Olympia Olympique Pro Racing RC Real RFC Rot-Weiß Royal SC SK Sparta Sporting SpVgg Stade SV Torpedo TSV União "
     "Union US VC VfB VfL VfR Viktoria Vitesse VV Wacker "},
    {"es", "la ", " Cultural Polisportiva SD UD Virtus "},
    {"de-DE", "der ",
     " AC AFC BSV BV FC FK FSV FV HSV IFK KFC KSV KV MSV NK RC RFC SC SK SSV SV TSV TuS TV VfB VfL VfR "},
    {"de-DE", "die ", " SG SpVgg TSG "},
    {"it-IT", "l’",
     " AC AFC AJ AS Atletico Atlético Eintracht Excelsior FC FK Inter NK Olympique RC SC SK SV UD US Union Unione "
     "Unión "},
    {"it-IT", "il ", " CA CD Club Deportivo GD KV Racing Real TSV VfB VfL "},
    {"it-IT", "lo ", " Sporting Stade "},
    {"it-IT", "la ", " Polisportiva Pro SS Virtus "},
};
/// Behind the name of a town these make a club masculine to Italians and Spaniards. In Italian the town's sound decides
/// on its article.
constexpr std::string_view kMasculineLastWords = " Academical Albion Athletic Borough Calcio CF City County EC FC FK "
                                                 "Harriers Juniors Rangers Rovers SC SK Thistle Town United "
                                                 "Wanderers ";
constexpr std::string_view kFrenchBeforeArticles[] = {
    "à ",    "À ",      "affronte ", "avant ",     "avec ",      "bat ",     "battre ", "c’est ",
    "chez ", "contre ", "de ",       "entendre ",  "mais ",      "par ",     "pour ",   "quand ",
    "que ",  "quitte ", "quitter ",  "rejoindra ", "rejoindre ", "rejoint ", "sur ",    "vers "};
constexpr std::string_view kItalianBeforeArticles[] = {"a ", "con ", "contro ", "da ", "di ", "il ", "per ", "su "};
/// Spaniards say the article wherever a club stands in a sentence, but for these words before it.
constexpr std::string_view kSpanishWithoutArticles[] = {"al ",   "aúpa ", "club ", "del ",     "el ", "equipo ",
                                                        "este ", "gran ", "la ",   "modesto ", "un ", "vamos "};
/// The word for a club in all its cases, whatever its first letter. It bends in the name's place.
constexpr std::string_view kRussianWordsForClub[] = {"луб ", "луба ", "лубу ", "лубом ", "лубе "};
/// German articles bend with the word before them. Where a word takes either case, texts use it with clubs as here.
constexpr std::string_view kGermanWithNominative[] = {"als ",  "dass ", "denn ", "ob ",
                                                      "seit ", "weil ", "wenn ", "wie "};
constexpr std::string_view kGermanWithDative[] = {"aus ", "bei ", "gegenüber ", "mit ", "von ", "zu "};
constexpr std::string_view kGermanWithAccusative[] = {"an ",  "auf ",   "durch ", "erwarte ",
                                                      "für ", "gegen ", "ohne ",  "über "};

bool EndsInAnyOf(std::string_view text, std::span<const std::string_view> words)
{
    return std::ranges::any_of(words, [&](std::string_view word) { return EndsInWord(text, word); });
}

/// A name alone, in a score or in a heading has no small letters beside it.
bool StandsInSentence(std::string_view text, std::string_view next)
{
    return (text.ends_with(' ') && u_isalpha(engine::LastLetter(text.substr(0, text.size() - 1)))) ||
           (next.starts_with(' ') && u_islower(FirstLetter(next.substr(1))));
}

bool BeginsSentence(std::string_view text)
{
    for (const std::string_view opening : {"¡", "¿", "“"})
        if (text.ends_with(opening))
            text.remove_suffix(opening.size());
    text = text.substr(0, text.find_last_not_of(' ') + 1);
    return text.empty() || text.ends_with("”") || std::string_view(".!?\n").find(text.back()) != text.npos;
}

std::string_view ItalianArticleBySound(std::string_view town)
{
    const std::string letters = engine::BareLetters(engine::Characters(town, 0, 2));
    const auto isOneOf = [](char letter, std::string_view those) { return those.find(letter) != those.npos; };
    if (isOneOf(letters[0], "AEHIOU"))
        return "l’";
    if (letters[0] == 'Z' || (letters[0] == 'S' && !isOneOf(letters[1], "AEIOUY")))
        return "lo ";
    return isOneOf(letters[0], "BCDFGJKLMNPQRSTVW") ? "il " : "";
}

std::string_view ArticleOf(std::string_view club)
{
    const std::string& language = Terms::Language();
    if (language == "de-DE" && club.starts_with("1. "))
        club.remove_prefix(3);
    const std::size_t blank = club.find(' ');
    if (blank == club.npos)
        return {};
    if ((language == "es" || language == "it-IT") && club.starts_with("Real Sociedad"))
        return "la ";
    const std::string kind = " " + std::string(club.substr(0, blank + 1));
    const auto found = std::ranges::find_if(kClubArticles, [&](const ClubArticle& each) {
        return each.language == language && each.clubs.find(kind) != each.clubs.npos;
    });
    if (found != std::end(kClubArticles))
        return found->article;
    const std::string lastWord = std::string(club.substr(club.rfind(' '))) + " ";
    if (kMasculineLastWords.find(lastWord) == kMasculineLastWords.npos)
        return {};
    return language == "it-IT" ? ItalianArticleBySound(club) : language == "es" ? "el " : std::string_view();
}

std::string BentGermanArticle(std::string_view text, std::string_view article)
{
    const bool isFeminine = article == "die ";
    if (EndsInAnyOf(text, kGermanWithDative))
        return isFeminine ? "der " : "dem ";
    if (EndsInAnyOf(text, kGermanWithAccusative))
        return isFeminine ? "die " : "den ";
    return EndsInAnyOf(text, kGermanWithNominative) ? std::string(article) : std::string();
}

bool WantsArticle(std::string_view text, std::string_view next)
{
    if (Terms::Language() == "es")
        return StandsInSentence(text, next) && !EndsInAnyOf(text, kSpanishWithoutArticles);
    if (Terms::Language() == "it-IT") // "Prima di Moss–Abbott" names a match
        return EndsInAnyOf(text, kItalianBeforeArticles) && !next.starts_with("–");
    return EndsInAnyOf(text, kFrenchBeforeArticles);
}

std::string ArticleBetween(std::string_view text, std::string_view name, std::string_view next)
{
    std::string article(ArticleOf(name));
    if (article.empty() && Terms::Language() == "it-IT" && EndsInWord(text, "il "))
        article = ItalianArticleBySound(name); // the text knows that it is a club
    if (!article.empty() && Terms::Language() == "de-DE")
        return BentGermanArticle(text, article);
    if (article.empty() || !WantsArticle(text, next))
        return {};
    if (Terms::Language() == "es" && BeginsSentence(text))
        article[0] ^= 0x20;
    return article;
}

bool WouldBendInRussian(std::string_view text, std::string_view name, std::string_view next)
{
    next.remove_prefix(next.starts_with(':') || next.starts_with(','));
    return FirstLetter(name) >= U'Ё' && FirstLetter(name) <= U'ё' && !name.starts_with("ФК ") &&
           StandsInSentence(text, next) &&
           std::ranges::none_of(kRussianWordsForClub, [&](auto word) { return text.ends_with(word); }) &&
           DataManager::Instance() && std::ranges::count(DataManager::Instance()->Clubs, name, &Club::_clubName) > 0;
}
}

std::string ClubNameBetween(std::string_view text, std::string_view name, std::string_view next)
{
    if (Terms::Language() != "ru" || !WouldBendInRussian(text, name, next))
        return ArticleBetween(text, name, next).append(name);
    const bool isQuoted = text.rfind("«") + 1 > text.rfind("»") + 1;
    return fmt::format("ФК {}{}{}", isQuoted ? "„" : "«", name, isQuoted ? "“" : "»");
}
