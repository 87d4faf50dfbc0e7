#include "world/player/origin.h"

#include "engine/core/random.h"
#include "engine/storage/files.h"
#include "engine/text/text_util.h"
#include "world/records/player.h"

#include <algorithm>

using engine::Files;
using engine::Random;

/// By nation.
static std::vector<Origin> ReadFirstPlayers()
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

Origin Origin::Of(Country nation, const std::string& surname)
{
    static const std::vector<Origin> s_players = ReadFirstPlayers();
    const auto countrymen = std::ranges::equal_range(s_players, nation, {}, &Origin::nation);
    if (std::ranges::find(countrymen, surname, &Origin::surname) != countrymen.end())
        return {nation, surname};
    return countrymen.empty() ? Random::AnyOf(s_players) : Random::AnyOf(countrymen);
}
