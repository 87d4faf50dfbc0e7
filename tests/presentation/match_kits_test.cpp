#include "calendar/shipped_game.h"
#include "competitions/leagues/league.h"
#include "engine/drawing/drawn_pictures.h"
#include "match/match_kit.h"
#include "presentation/emblems/kit_colorer.h"

#include <numeric>

namespace
{
/// From the stands one sees how much of each colour there is, and not where: all spots of a shirt, the dark ones first.
const std::vector<glm::vec3>& SpotsOf(const MatchKit& kit)
{
    static std::map<std::string, std::vector<glm::vec3>> known;
    const std::string shirt = fmt::format("kit:0 {:d} -1 {} {} {}", kit.kitStyle, WordFor(kit.color1),
                                          WordFor(kit.color2), WordFor(kit.color3));
    std::vector<glm::vec3>& spots = known[shirt];
    if (spots.empty())
    {
        const engine::Easel::Pixels pixels = engine::DrawnPictures::Draw(shirt, 20, 20);
        for (std::size_t at = 0; at < pixels.size(); at += 4)
            spots.push_back(glm::vec3(pixels[at], pixels[at + 1], pixels[at + 2]) / 255.0f);
        std::ranges::sort(spots, {}, [](glm::vec3 spot) { return Lightness({spot.r, spot.g, spot.b}); });
    }
    return spots;
}

float DifferenceFromTheStands(const MatchKit& one, const MatchKit& other)
{
    const auto &spots = SpotsOf(one), &others = SpotsOf(other);
    return std::transform_reduce(spots.begin(), spots.end(), others.begin(), 0.0f, std::plus(),
                                 [](glm::vec3 spot, glm::vec3 its) { return glm::distance(spot, its); }) /
           static_cast<float>(spots.size());
}

/// Across the pitch they run together.
float DifferenceFromAfar(const MatchKit& one, const MatchKit& other)
{
    const auto mean = [](const std::vector<glm::vec3>& spots) {
        return std::accumulate(spots.begin(), spots.end(), glm::vec3(0)) / static_cast<float>(spots.size());
    };
    return glm::distance(mean(SpotsOf(one)), mean(SpotsOf(other)));
}
}

using MatchKits = ShippedGame;

TEST_F(MatchKits, NeverLookAlikeInAnyLeagueOfTheWorld)
{
    KitColorer::Register();
    for (const Club* home : DataManager::Instance()->Clubs)
        for (const Club* away : home->_currentLeague ? home->_currentLeague->_teams : std::vector<Club*>())
        {
            const auto [hosts, visitors] = MatchKit::ForMatch(*home, *away);
            const std::string match = home->_clubName + " against " + away->_clubName;
            EXPECT_GT(DifferenceFromTheStands(hosts, visitors), 0.15f) << match;
            const auto [one, other] = MatchKit::MainColours(hosts, visitors);
            EXPECT_GT(glm::distance(glm::vec3(one.r, one.g, one.b), glm::vec3(other.r, other.g, other.b)), 0.2f)
                << match << " on a map";
            if (constexpr int kPlain = 1; hosts.kitStyle == kPlain || visitors.kitStyle == kPlain)
            {
                EXPECT_GT(DifferenceFromAfar(hosts, visitors), 0.07f) << match;
            }
        }
}
