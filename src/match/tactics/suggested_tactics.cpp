#include "match/tactics/suggested_tactics.h"

#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <tuple>

namespace
{
constexpr FormationID kUsualFormations[] = {
    FormationID::Preset_442,  FormationID::Preset_433, FormationID::Preset_4231, FormationID::Preset_4411,
    FormationID::Preset_4141, FormationID::Preset_352, FormationID::Preset_532,  FormationID::Preset_343};

/// What the best eleven are worth in their places, whoever is hurt today.
float RateIn(FormationID formation, std::vector<Player*> players)
{
    float sum = 0;
    for (const PlayingPosition role : PositionsOf(formation))
    {
        const auto rating = [role](const Player& player) { return player.GetRatingForPosition(role); };
        if (const Player* best = HighestScoring(players, rating, [](const Player&) { return true; }))
        {
            sum += rating(*best);
            std::erase(players, best);
        }
    }
    return sum;
}
}

TacticSettings SuggestTacticsFor(const Club& club)
{
    const std::vector<Player*>& squad = club._squadController->_allPlayers;
    const FormationID formation =
        *std::ranges::max_element(kUsualFormations, {}, [&](FormationID each) { return RateIn(each, squad); });
    const PlayStyle style = club._squadController->GetSquadsPreferredPlayStyle();
    TacticSettings tactics{.formation = formation};
    if (style >= PlayStyle::Possession && style < PlayStyle::max)
        tactics.playStyle = style;
    std::tie(tactics.build, tactics.create) = CraftOf(style);
    return tactics;
}

std::pair<BuildTactic, CreateTactic> CraftOf(PlayStyle style)
{
    if (style == PlayStyle::LongBall) // or else he would be told to keep the ball as well
        return {BuildTactic::PlayInBehind, CreateTactic::PlayItOver};
    return {TacticSettings().build, TacticSettings().create};
}

void ChangeUsersStyle(Staff& you, PlayStyle style)
{
    RUDUser& user = User();
    if (std::pair(user.userBuildTactic, user.userCreateTactic) == CraftOf(you.GetPreferredPlaystyle(true)))
        std::tie(user.userBuildTactic, user.userCreateTactic) = CraftOf(style);
    you.SetPreferredPlaystyle(style);
}
