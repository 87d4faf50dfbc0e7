#include "presentation/players/care_widgets.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "presentation/people/avatar.h"
#include "show/players.h"
#include "squad/injury_data.h"
#include "squad/medical/treatment_plan.h"
#include "ui/kit/pages/toast.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void ShowPlayerInRow(View row, const Player& player)
{
    row["face"].As<Avatar>().SetFromPlayer(&player);
    row["name"].Text(player._playerName);
    row["position"].Text(Player::GetExactRoleString(player._position)).Tone(Utils::GetRoleColour(player._position));
    row["rating"].Value(player.GetRoundedOverallRating());
}

void InjuredPlayerBtn::SetPlayer(Player* player)
{
    const View row = *this;
    ShowPlayerInRow(row, *player);
    row["injury"].Text(InjuryData::GetInjuryName(player->_injuryIndex));
    row["out"].Text(player->GetEstimatedDaysLeftUntilRecoveryString());
    row["who"].OnClick([player] { Show::PlayerProfile(player); });
    row["ask"].OnClick([player] {
        if (!AskForSpecialistRehab(*player))
            Toast::Warn(engine::Terms::Get("MedicalNoPhysio"));
    });
}

void AcademyManager_Panel::SetUp()
{
    constexpr int kFormations = static_cast<int>(FormationID::Count);
    const View field = *this;
    const FormationID chosen = User().youthGenerationFormation;
    field["development"].Term("AcademyDev", Utils::GetFormationString(chosen));
    field["formation"]
        .Options(std::views::iota(0, kFormations),
                 [](int formation) { return Utils::GetFormationString(static_cast<FormationID>(formation)); })
        .Choose(chosen < FormationID::Count ? static_cast<int>(chosen) : -1)
        .OnChange([field](int index) {
            User().youthGenerationFormation = static_cast<FormationID>(index);
            field["development"].Term("AcademyDev", Utils::GetFormationString(User().youthGenerationFormation));
        });
}
