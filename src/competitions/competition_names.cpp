/*
 * Finds the long and short names of competitions and stores the ones the user chose. A chosen name
 * wins; behind it come the table of fixed names and then the league or cup itself, with the
 * language's terms consulted on the way. Chosen names live in User().competitionNames by index,
 * and that index is the position in NamedCompetitions, which is built anew from the loaded leagues
 * and cups on each lookup. Names and competitions therefore fit together only while that order
 * stays the same.
 */
#include "competitions/competition_manager.h"
#include "competitions/short_names.h"
#include "engine/storage/files.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "world/persistence/data_manager.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <sstream>

namespace
{
using ID = CompetitionID;

/// A name that every language shares, or the term that has it in the user's own.
struct FixedName
{
    ID id;
    // Used only when the language is English and the terms hold no short form.
    const char* shortName;
    // Null when the name is to be taken from the term.
    const char* name = nullptr;
    const char* term = "SuperCup"; // which also stands for the short names of the national ones
};
constexpr FixedName kFixedNames[] = {
    {ID::Friendly, "Friendly", nullptr, "Friendly"},
    {ID::Under23, "Friendly", nullptr, "Friendly"},
    {ID::ArgentinaSuperCup, "SCUP", "Supercopa Argentina"},
    {ID::BrazilSuperCup, "SCUP", "Supercopa do Brasil"},
    {ID::EnglandSuperCup, "SCUP", "Community Shield"},
    {ID::FranceSuperCup, "SCUP", "Trophée des Champions"},
    {ID::GermanySuperCup, "SCUP", "DFL Supercup"},
    {ID::ItalySuperCup, "SCUP", "Supercoppa Italiana"},
    {ID::NetherlandsSuperCup, "SCUP", "Nederlandse Supercup"},
    {ID::PortugalSuperCup, "SCUP", "Supertaça de Portugal"},
    {ID::RussiaSuperCup, "SCUP", "Russian Supercup"},
    {ID::SpainSuperCup, "SCUP", "Supercopa de España"},
    {ID::TurkeySuperCup, "SCUP", "Turkish Super Cup"},
    {ID::RoWSuperCup, "SCUP", "ROW Super Cup"},
    {ID::RoESuperCup, "SCUP", "ROE Super Cup"},
    {ID::ChampionsLeague, "ECL", nullptr, "ChampionsLeague"},
    {ID::EuropaLeague, "EUL", nullptr, "EuropaLeague"},
    {ID::EuropaConference, "CONFL", nullptr, "ConfLeague"},
    {ID::Copa, "ROWCL", nullptr, "CopaLibertadores"},
    {ID::ClubWC, "CLUB WC", nullptr, "ClubWorldCup"},
    {ID::SuperCup, "ISCUP"},
};

const FixedName* FindFixedName(ID id)
{
    const auto found = std::ranges::find(kFixedNames, id, &FixedName::id);
    return found == std::end(kFixedNames) ? nullptr : found;
}

/// A play-off is named like its league.
const Competition* FindDomestic(ID id)
{
    if (const League* league = CompetitionManager::GetLeagueOrPlayoffOwner(id))
        return league;
    return CompetitionManager::GetCupByID(id);
}

/// What the user can rename, in the order in which his save keeps the names: the continents, then each country's
/// leagues and cups.
std::vector<ID> NamedCompetitions()
{
    std::vector<const Competition*> domestic;
    for (const auto& league : CompetitionManager::Leagues)
        domestic.push_back(league.get());
    for (const auto& cup : CompetitionManager::Cups)
        domestic.push_back(cup.get());
    // The sort has to be stable: leagues were added before cups, so within a country they stay in
    // front. Leagues A1, B1, A2 and cups B, A become A1, A2, cup A, B1, cup B.
    std::ranges::stable_sort(domestic, {}, &Competition::_country);

    // These four take indexes 0 to 3 and the first domestic league or cup takes 4. Ids that are
    // not in the list, such as the Club World Cup or a national super cup, have no index and can't
    // be renamed.
    std::vector<ID> ids{ID::ChampionsLeague, ID::EuropaLeague, ID::EuropaConference, ID::Copa};
    std::ranges::transform(domestic, std::back_inserter(ids), &Competition::_compID);
    return ids;
}

std::string* FindUserSetName(ID id)
{
    const int index = CompetitionManager::GetCompetitionIndex(id);
    auto& names = User().competitionNames;
    // Covers the index -1 as well as a list of names shorter than the list of competitions.
    return index >= 0 && index < static_cast<int>(names.size()) ? &names[static_cast<std::size_t>(index)] : nullptr;
}
}

/// A name that only describes, such as "Dutch Cup", may have a label of its own in a language.
static std::string InThisLanguage(const std::string& name)
{
    const std::string* label = engine::Terms::FormOf(name, "label");
    return label ? *label : name;
}

// Gives an empty string for an id that neither the table nor the leagues and cups know.
std::string CompetitionManager::GetCompetitionName(CompetitionID compID)
{
    if (const std::string chosen = GetUserSetCompetitionName(compID); !chosen.empty())
        return chosen;
    if (const FixedName* fixed = FindFixedName(compID))
        return fixed->name ? InThisLanguage(fixed->name) : engine::Terms::Get(fixed->term);
    const Competition* domestic = FindDomestic(compID);
    return domestic ? InThisLanguage(domestic->_displayName) : std::string();
}

/// "Premier League" is "PL"; one word, and what is as short as "Serie A", stays.
static std::string Shortened(const std::string& name)
{
    // Counted in characters, not bytes, so an accented letter doesn't make a name longer. Eight
    // characters still stay whole; "Bundesliga" has ten but no space, so it stays too.
    constexpr std::size_t kShortEnough = 8;
    if (engine::CharacterCount(name) <= kShortEnough || name.find(' ') == name.npos)
        return name;
    std::string initials;
    std::istringstream words(name);
    // Reading word by word skips repeated spaces, which would otherwise yield empty words.
    for (std::string word; words >> word;)
        initials += engine::FirstCharacter(word);
    return initials;
}

// Tries the user's name, cut to initials if long, then the language's own short form, then the
// built-in English one, and at last the full name.
std::string GetShortCompetitionName(CompetitionID compID)
{
    if (const std::string chosen = CompetitionManager::GetUserSetCompetitionName(compID); !chosen.empty())
        return Shortened(chosen);
    const FixedName* fixed = FindFixedName(compID);
    // Looked up only without a fixed name, so past the next check exactly one of the two pointers
    // is set; the choices below rely on that.
    const Competition* domestic = fixed ? nullptr : FindDomestic(compID);
    if (!fixed && !domestic)
        return {};
    if (const std::string* own = engine::Terms::FormOf(fixed ? fixed->term : domestic->_displayName, "short"))
        return *own;
    // Regional forms such as "en-GB" count as English too.
    if (engine::Terms::Language().starts_with("en"))
        return fixed ? fixed->shortName : domestic->_displayNameShort;
    return CompetitionManager::GetCompetitionName(compID); // short enough as it is
}

// Only domestic cups name their rounds here; any other id gives an empty string.
std::string CompetitionManager::GetRoundName(CompetitionID compID, int round)
{
    const CupData* cup = GetCupByID(compID);
    return cup ? cup->GetRoundName(round) : std::string();
}

int CompetitionManager::GetCompetitionIndex(CompetitionID compID)
{
    const League* league = GetLeagueOrPlayoffOwner(compID);
    const std::vector<ID> ids = NamedCompetitions();
    // A play-off id is swapped for its league's, so both share one index and one chosen name.
    const auto found = std::ranges::find(ids, league ? league->_compID : compID);
    return found == ids.end() ? -1 : static_cast<int>(found - ids.begin());
}

std::string CompetitionManager::GetUserSetCompetitionName(CompetitionID compID)
{
    const std::string* name = FindUserSetName(compID);
    return name ? *name : std::string();
}

// An id without an index is ignored. An empty name brings the built-in one back, since
// GetCompetitionName takes empty as not chosen.
void CompetitionManager::SetCompetitionName(CompetitionID compID, const std::string& newName)
{
    if (std::string* name = FindUserSetName(compID))
        *name = newName;
}

Bytes CompetitionManager::SerialiseCompetitionName(CompetitionID compid, int idx)
{
    engine::ByteWriter writer;
    writer.Byte(compid);
    // Throws std::out_of_range when the user holds fewer names than idx asks for.
    writer.Text(User().competitionNames.at(static_cast<std::size_t>(idx)));
    return writer.Take();
}

Bytes CompetitionManager::SerialiseCompetitionNames()
{
    Bytes names;
    int index = 0;
    // Ids and names are paired by counting along, so this must walk the same list that
    // GetCompetitionIndex searches.
    for (const ID id : NamedCompetitions())
        std::ranges::copy(SerialiseCompetitionName(id, index++), std::back_inserter(names));
    return names;
}
