#include "world/player/origin.h"

#include "engine/core/random.h"
#include "engine/storage/files.h"
#include "engine/text/text_util.h"
#include "world/records/player.h"

#include <algorithm>

using engine::Files;
using engine::Random;

namespace
{
std::vector<Origin> ReadFirstPlayers()
{
    const Files::Path path = Files::Shipped("DataSet1/PlayerBinary.rud");
    const Bytes file = Files::Read(path);
    std::vector<Origin> players;
    for (engine::ByteReader reader(path.string(), file); !reader.AtEnd();)
    {
        Player player;
        player.Fields(reader);
        players.push_back({player._countryID, engine::Characters(player._playerName, 1)});
    }
    std::ranges::stable_sort(players, {}, &Origin::nation);
    return players;
}

const std::vector<Origin>& FirstPlayers()
{
    static const std::vector<Origin> s_players = ReadFirstPlayers();
    return s_players;
}

auto FirstPlayersFrom(Country nation) { return std::ranges::equal_range(FirstPlayers(), nation, {}, &Origin::nation); }
}

Origin Origin::Of(Country nation, const std::string& surname)
{
    const auto countrymen = FirstPlayersFrom(nation);
    const auto namesake = std::ranges::find(countrymen, surname, &Origin::surname);
    if (namesake != countrymen.end())
        return *namesake;
    return countrymen.empty() ? Random::AnyOf(FirstPlayers()) : Random::AnyOf(countrymen);
}

std::string Origin::NewName() const { return static_cast<char>('A' + Random::Below(0, 26)) + surname; }
