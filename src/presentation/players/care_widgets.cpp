#include "presentation/players/care_widgets.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "engine/ui/layout/theme.h"
#include "presentation/inks.h"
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

static const char* TermOfSharpness(float sharpness)
{
    return sharpness >= 93 ? "PeakSharp" : sharpness >= 88 ? "GoodSharp" : sharpness >= 75 ? "LacksSharp" : "NotSharp";
}

void ShowFitness(View row, const Player& player)
{
    row["fitness"].Value(engine::Truncate(player._fitness));
    row["fitnessWord"].Text(player.IsInjured() ? engine::Terms::Get("SquadInjured") : player.GetConditionStr());
    row["sharpness"].Value(engine::Truncate(player._matchSharpness));
    row["sharpnessWord"].Term(TermOfSharpness(player._matchSharpness));
}

engine::Color ColourOfAverage(std::optional<double> mark)
{
    if (!mark)
        return engine::Theme::Get("muted");
    const float share = static_cast<float>(*mark) / 10;
    const Ink pure = {std::clamp(2.25f - 2 * share, 0.0f, 1.0f), std::clamp((share - 0.3f) / 0.7f, 0.0f, 1.0f), 0, 1};
    return Blend(pure, kPaper, 0.3f); // or dark red would be lost on a card
}

void InjuredPlayerBtn::SetPlayer(Player* player, bool offersMedicalCentre)
{
    const View row = *this;
    ShowPlayerInRow(row, *player);
    row["injury"].Text(InjuryData::GetInjuryName(player->_injuryIndex));
    row["out"].Text(player->GetEstimatedDaysLeftUntilRecoveryString());
    row["who"].OnClick([player] { Show::PlayerProfile(player); });
    row["ask"].OnClick([=] {
        if (!AskForSpecialistRehab(*player, offersMedicalCentre))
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
