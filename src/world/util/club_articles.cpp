#include "world/util/club_articles.h"

#include "engine/text/bare_letters.h"
#include "engine/text/joints.h"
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
/// By a club's first word. All others are masculine to Spaniards, Italians and Brazilians, and stand bare in French and
/// German. Who calls his club "Les Violets" has said its article himself.
constexpr ClubArticle kClubArticles[] = {
    {"fr-FR", "l’",
     " Académico Alemannia América Athletic Atletico Atlético Eintracht Entente Étoile Excelsior "
     "Independiente Inter Olympia Olympic Olympique União Union Unión Unione "},
    {"fr-FR", "la ", " Jeunesse Polisportiva SD Sociedad SpVgg SS SSC Virtus "},
    {"fr-FR", "le ",
     " Blau-Weiß Club Deportivo Desportivo Dinamo Dynamo Fortuna Germania Grêmio Guarani "
     "Lokomotiv Náutico Racing Real Rot-Weiß Royal Sparta Spartak Sporting Sportivo Stade Standard Torpedo VfB VfL "
     "VfR Viktoria Vitesse Wacker "},
    {"fr-FR", "", " El La Las Le Les Los "},
    {"de-DE", "der ",
     " AC AFC AK ASV BFC BSC BSV BV DSC ESV FC FK FSV FV HSV IFK KFC KSV KV MSV NK RC RFC SC SK SSV SV "
     "TSV TuS TV VfB VfL VfR "},
    {"de-DE", "die ", " BSG DJK SG SpVg SpVgg TSG "},
    {"es", "la ",
     " AD Agrupación Asociación Associação Cultural Ferroviária Gimnástica Peña Polisportiva SD Sociedad SS UD UE "
     "Universidad Virtus "},
    {"es", "", " El La Las Los "},
    {"it-IT", "la ", // some as packs bring them, or texts would say "il Juventus"
     " Dinamo Ferroviária Fiorentina Jeunesse Juventud Juventude Juventus Lazio Lokomotiv Polisportiva Pro Roma "
     "Sampdoria SD Sociedad SpVgg SS SSC Torpedo Virtus "},
    {"it-IT", "", " Gli I Il La Le Lo "},
    {"pt", "a ", " Associação Ferroviária Polisportiva Portuguesa Sociedad Sociedade SS Universidad Virtus "},
};
/// Frenchmen and Spaniards say the article wherever a club stands in a sentence, but for these words before it.
constexpr std::string_view kFrenchWithoutArticles[] = {"allez ", "club ", "famille ", "le ", "merci "};
constexpr std::string_view kSpanishWithoutArticles[] = {"al ",   "aúpa ", "club ", "del ",     "el ", "equipo ",
                                                        "este ", "gran ", "la ",   "modesto ", "un ", "vamos "};
constexpr std::string_view kItalianBeforeArticles[] = {"a ", "con ", "contro ", "da ", "di ", "il ", "per ", "su "};
/// Brazilians say one with every club, so their texts have it already.
constexpr std::string_view kPortugueseArticles[] = {"ao ", "do ", "no ", "o ", "pelo ", "pro "};
/// German articles bend with the word before them. Where a word takes either case, texts use it with clubs as here.
constexpr std::string_view kGermanWithNominative[] = {"als ",  "dass ", "denn ", "ob ",
                                                      "seit ", "weil ", "wenn ", "wie "};
constexpr std::string_view kGermanWithDative[] = {"aus ", "bei ", "gegenüber ", "mit ", "von ", "zu "};
constexpr std::string_view kGermanWithAccusative[] = {"an ",  "auf ",   "durch ", "erwarte ",
                                                      "für ", "gegen ", "ohne ",  "über "};
/// The word for a club in all its cases, whatever its first letter. It bends in the name's place.
constexpr std::string_view kRussianWordsForClub[] = {"луб ", "луба ", "лубу ", "лубом ", "лубе "};

bool EndsInAnyOf(std::string_view text, std::span<const std::string_view> words)
{
    return std::ranges::any_of(words, [&](std::string_view word) { return EndsInWord(text, word); });
}

const Club* ClubCalled(std::string_view name)
{
    if (!DataManager::Instance())
        return nullptr;
    const std::vector<Club*>& clubs = DataManager::Instance()->Clubs;
    const auto found = std::ranges::find(clubs, name, &Club::_clubName);
    return found != clubs.end() ? *found : nullptr;
}

/// "Les Violets" or "Le Aquile". Monsieur Le Gall is no club, and a French "Le" no plural to Italians.
bool IsClubWithOwnArticle(std::string_view name)
{
    const Club* club = ClubCalled(name);
    return club && (Terms::Language() != "it-IT" || !name.starts_with("Le ") || club->GetCountry() != Country::France);
}

/// A name alone, in a score or in a heading has no small letters beside it.
bool StandsInSentence(std::string_view text, std::string_view next)
{
    return (text.ends_with(' ') && u_isalpha(engine::LastLetter(text.substr(0, text.size() - 1)))) ||
           (next.starts_with(' ') && u_islower(FirstLetter(next.substr(1))));
}

bool BeginsSentence(std::string_view text)
{
    for (const std::string_view opening : {"¡", "¿", "“", "„", "«\u202f"})
        if (text.ends_with(opening))
            text.remove_suffix(opening.size());
    text = text.substr(0, text.find_last_not_of(' ') + 1);
    const std::string_view stops = Terms::Language() == "de-DE" ? ".!?:\n" : ".!?\n";
    return text.empty() || text.ends_with("”") || stops.find(text.back()) != text.npos;
}

/// "SC", "PSG"
bool IsInitials(std::string_view word)
{
    return word.size() > 1 && word.size() < 5 &&
           std::ranges::all_of(word, [](char letter) { return letter >= 'A' && letter <= 'Z'; });
}

/// A town with initials is a club, as in "le Moss SC" or "l’OGC Moss".
std::string_view FrenchArticleBySound(std::string_view name)
{
    const std::string_view firstWord = name.substr(0, name.find(' ')), lastWord = name.substr(name.rfind(' ') + 1);
    if (!IsInitials(firstWord) && !IsInitials(lastWord))
        return {};
    const std::string letters = engine::BareLetters(engine::Characters(name, 0, 1));
    return letters.find_first_of("AEIOU") == 0 ? "l’" : "le ";
}

/// "la Vallorana", "la Monterobiese 1908"
bool IsFeminineInItalian(std::string_view name)
{
    const std::string_view firstWord = name.substr(0, name.find(' '));
    const Club* club = firstWord.ends_with("ana") || firstWord.ends_with("ese") ? ClubCalled(name) : nullptr;
    return club && club->GetCountry() == Country::Italy;
}

std::string_view ItalianArticleBySound(std::string_view name)
{
    if (name.starts_with("L'") || name.starts_with("L’"))
        return {};
    const std::string letters = engine::BareLetters(engine::Characters(name, 0, 2));
    const auto isOneOf = [](char letter, std::string_view those) { return those.find(letter) != those.npos; };
    const bool isSpelt = name.size() > 1 && isOneOf(name[1], "BCDFGHKLMNPRSTV"); // "l’SC …", as it begins with "esse"
    if (isOneOf(letters[0], isSpelt ? "AEFHILMNORSUX" : "AEHIOU8") || letters == "11")
        return "l’";
    if (IsFeminineInItalian(name))
        return "la ";
    if (isOneOf(letters[0], "XYZ") || (letters[0] == 'S' && !isOneOf(letters[1], "AEIOUY")))
        return "lo ";
    return isOneOf(letters[0], "BCDFGJKLMNPQRSTVW") ? "il " : "";
}

const ClubArticle* ArticleByWord(std::string_view word)
{
    const std::string wanted = fmt::format(" {} ", word);
    const auto found = std::ranges::find_if(kClubArticles, [&](const ClubArticle& each) {
        return each.language == Terms::Language() && each.clubs.find(wanted) != each.clubs.npos;
    });
    return found != std::end(kClubArticles) ? found : nullptr;
}

/// "Halcones de …" would be "los Halcones", but wins in the singular, so papers leave the article out.
std::string_view SpanishArticle(std::string_view club)
{
    if (club.starts_with("Unión Deportiva"))
        return "la ";
    const bool isPlural = club.substr(0, club.find(' ')).ends_with('s') && club.find(" de ") != club.npos;
    return isPlural ? "" : "el ";
}

std::string_view ArticleOf(std::string_view club)
{
    if (club.starts_with("1. "))
        club.remove_prefix(3);
    if (club.starts_with("Real Sociedad"))
        club.remove_prefix(5);
    const std::string_view firstWord = club.substr(0, club.find(' '));
    if (const ClubArticle* known = ArticleByWord(firstWord))
        return known->article;
    const std::string& language = Terms::Language();
    if (language == "de-DE" && firstWord.ends_with("er") && firstWord != club) // "der Lindenloher SV 1910"
        return ArticleOf(club.substr(firstWord.size() + 1));
    if (language == "fr-FR")
        return FrenchArticleBySound(club);
    return language == "it-IT" ? ItalianArticleBySound(club) : language == "es" ? SpanishArticle(club) : "";
}

/// None for what isn't a club of this game. Of an Italian club of one word, Spaniards say "el" or "la".
bool BringsArticle(std::string_view name)
{
    const Club* club = ClubCalled(name);
    return club && (Terms::Language() != "es" || name.find(' ') != name.npos || club->GetCountry() != Country::Italy);
}

bool WantsArticle(std::string_view text, std::string_view next)
{
    const std::string& language = Terms::Language();
    if (language == "fr-FR")
        return StandsInSentence(text, next) && !EndsInAnyOf(text, kFrenchWithoutArticles) && !next.starts_with(" –");
    if (language == "es")
        return StandsInSentence(text, next) && !EndsInAnyOf(text, kSpanishWithoutArticles);
    if (language == "it-IT") // "Prima di Moss–Abbott" names a match
        return EndsInAnyOf(text, kItalianBeforeArticles) && !next.starts_with("–");
    return language == "de-DE" || (language == "pt" && EndsInAnyOf(text, kPortugueseArticles));
}

/// Whoever does something stands first or behind a comma, with small words after him.
bool IsGermanSubject(std::string_view text, std::string_view next)
{
    return next.starts_with(' ') && u_islower(FirstLetter(next.substr(1))) &&
           (BeginsSentence(text) || text.ends_with(", "));
}

std::string_view BentGermanArticle(std::string_view article, std::string_view text, std::string_view next,
                                   bool inSentences)
{
    const bool isFeminine = article == "die ";
    if (EndsInWord(text, "des ")) // "die Fans von Eintracht …"
        return article.empty() ? "von " : isFeminine ? "der " : "des ";
    if (article.empty())
        return {};
    if (EndsInAnyOf(text, kGermanWithDative))
        return isFeminine ? "der " : "dem ";
    if (EndsInAnyOf(text, kGermanWithAccusative))
        return isFeminine ? "die " : "den ";
    const bool isSubject = inSentences && IsGermanSubject(text, next); // a headline does without: "SV … steigt auf"
    return isSubject || EndsInAnyOf(text, kGermanWithNominative) ? article : std::string_view();
}

std::string ArticleBetween(std::string_view text, std::string_view name, std::string_view next, bool inSentences)
{
    if (!WantsArticle(text, next))
        return {};
    std::string article(ArticleOf(name));
    if (Terms::Language() == "de-DE")
        article = BentGermanArticle(article, text, next, inSentences);
    const bool isSaid = Terms::Language() == "it-IT" && EndsInWord(text, "il "); // also with dates and the like
    if (article.empty() || (!isSaid && !BringsArticle(name)))
        return {};
    if (BeginsSentence(text))
        article[0] ^= 0x20;
    return article;
}

/// "Заря", but neither "ЦСКА" nor "ФК Заря", which never bend.
bool BendsInRussian(std::string_view name)
{
    const std::u32string word = engine::ToCharacters(name.substr(0, name.find(' ')));
    constexpr std::u32string_view kConsonants = U"БВГДЖЗКЛМНПРСТФХЦЧШЩ";
    const bool isAbbreviation = word.size() > 1 && word.size() < 5 && kConsonants.find(word[1]) != word.npos;
    return !word.empty() && word[0] >= U'Ё' && word[0] <= U'ё' && !isAbbreviation;
}

/// "Соперник — «Заря».", "«Заря» — чемпион": no word beside the name could bend it, but this is no score or list.
bool IsNamedInRussian(std::string_view text, std::string_view next)
{
    constexpr std::string_view kIs = "\u00a0— ";
    if (next.starts_with(kIs))
        return u_islower(FirstLetter(next.substr(kIs.size())));
    const bool endsScore = text.ends_with(' ') && u_isdigit(engine::LastLetter(text.substr(0, text.size() - 1)));
    return next.find_first_of(".!:") == 0 && !endsScore;
}

std::string RussianNameBetween(std::string_view text, std::string_view name, std::string_view next)
{
    const bool hasStop = next.starts_with(':') || next.starts_with(',');
    const bool wouldBend = StandsInSentence(text, next.substr(hasStop));
    if (!wouldBend && !IsNamedInRussian(text, next))
        return std::string(name);
    const bool isCalledClub =
        std::ranges::any_of(kRussianWordsForClub, [&](auto word) { return text.ends_with(word); });
    const bool isQuoted = text.rfind("«") + 1 > text.rfind("»") + 1;
    return fmt::format("{}{}{}{}", wouldBend && !isCalledClub ? "ФК " : "", isQuoted ? "„" : "«", name,
                       isQuoted ? "“" : "»");
}
}

std::string ClubNameBetween(std::string_view text, std::string_view name, std::string_view next, bool inSentences)
{
    if (Terms::Language() == "ru" && BendsInRussian(name) && ClubCalled(name))
        return RussianNameBetween(text, name, next);
    std::string small(name);
    if (!small.empty())
        small[0] |= 0x20;
    if (small.starts_with("l'")) // as keyboards write it
        small.replace(1, 1, "’");
    // "Les Violets" play "aux Violets", but a German "Der Club" doesn't bend
    if (Terms::Language() != "de-DE" && engine::Melts(text, small) && IsClubWithOwnArticle(name))
        return small;
    return ArticleBetween(text, name, next, inSentences).append(name);
}
