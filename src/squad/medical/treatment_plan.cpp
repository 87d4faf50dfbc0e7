#include "squad/medical/treatment_plan.h"

#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "squad/match_readiness.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>

namespace
{
// clang-format off
// In the order of TreatmentType.
constexpr Treatment kTreatments[] = {
    {"SportsMassage",    10,  150},
    {"IceBath",           8,  100},
    {"InfraredChamber",   25,  750},
    {"AgilityCentre",    15,  750},
    {"AquaticTherapy",    5, 1500},
    {"Sportspsychology", 30, 1500},
    {"InfraredSauna",     15,  250},
    {"OxygenTherapy",     5, 1500},
    {"PadelBall",        20, 1000},
    {"CryoChamber",      20,  600},
    {"SoccerBot360",     25, 1500},
    {"AlterGTreadmill",  10, 2000},
    {"NoTreatment",       0,    0},
};
// clang-format on
static_assert(std::size(kTreatments) == static_cast<std::size_t>(TreatmentType::Max) + 1);

constexpr TreatmentType kFitnessTreatments[] = {TreatmentType::SportsMassage, TreatmentType::IceBath,
                                                TreatmentType::InfraredSauna, TreatmentType::CryoChamber,
                                                TreatmentType::InfraredChamber};
constexpr TreatmentType kSharpnessTreatments[] = {TreatmentType::AgilityCenter, TreatmentType::SoccerBot};
constexpr TreatmentType kMoraleTreatments[] = {TreatmentType::SportsPsychology, TreatmentType::PadelBall};

struct TreatedNeed
{
    float Player::*value;
    void (Player::*raise)(float);
    float most;
    float exponent;      // how fast the need grows as the value falls
    float scorePerPoint; // of the benefit that is recommended
    std::span<const TreatmentType> steps;
};
// In the order of TreatmentBenefit.
constexpr TreatedNeed kTreatedNeeds[] = {
    {&Player::_fitness, &Player::ApplyFitnessChange, 99, 1.3f, 10, kFitnessTreatments},
    {&Player::_matchSharpness, &Player::AdjustMatchSharpness, 99, 1.13f, 5, kSharpnessTreatments},
    {&Player::_morale, &Player::AdjustMorale, 100, 1.05f, 3, kMoraleTreatments},
};
const TreatedNeed& NeedOf(TreatmentBenefit benefit) { return kTreatedNeeds[static_cast<int>(benefit)]; }

bool SpendTokens(int amount)
{
    if (User().GetTokensBalance() < amount)
        return false;
    User().AddTokens(-amount, RUDUser::CoinsEarnedMethod::InGame, false);
    return true;
}

/// The steps end with the treatment whose benefit comes closest to the need.
PlayerTreatmentInfo Recommend(Player& player, TreatmentBenefit benefit, float score)
{
    const TreatedNeed& need = NeedOf(benefit);
    const auto best = std::ranges::min_element(need.steps, {}, [&](TreatmentType type) {
        return std::abs(Treatment::Of(type).benefit - score / need.scorePerPoint);
    });
    std::vector<TreatmentType> steps{TreatmentType::Max};
    std::copy(need.steps.begin(), best + 1, std::back_inserter(steps));
    return {&player, benefit, score, player.*need.value, steps, static_cast<int>(steps.size()) - 1};
}
}

const Treatment& Treatment::Of(TreatmentType type) { return kTreatments[static_cast<int>(type)]; }
int Treatment::GetRunsToday(TreatmentType type)
{
    return type == TreatmentType::Max ? 0 : User().userMessageData.treatmentsRunToday.at(static_cast<int>(type));
}

void PlayerTreatmentInfo::Step(int by) { step = std::clamp<int>(step + by, 0, std::ssize(availableTreatments) - 1); }

float PlayerTreatmentInfo::GetValueAfter() const
{
    return std::min(valueBefore + Treatment::Of(GetTreatment()).benefit, NeedOf(treatmentBenefit).most);
}

/// The same lack weighs more in a man who is likely to play.
float TreatmentPlan::GetPlayerTreatmentScore(const Player& forPlayer, TreatmentBenefit forTreatmentBenefit)
{
    constexpr float kByStatus[] = {0, 0.1f, 0.04f, 0.04f, 0, 0.02f}; // in the order of SquadStatus
    const TreatedNeed& need = NeedOf(forTreatmentBenefit);
    return std::pow(std::max(100 - forPlayer.*need.value, 0.0f),
                    need.exponent + kByStatus[static_cast<int>(forPlayer._squadStatus)]);
}

/// The bigger the match, the smaller the need that is worth treating.
TreatmentPlan TreatmentPlan::GetPlayerTreatmentList(const Fixture* forFixture)
{
    TreatmentPlan plan;
    if (!forFixture || !MyClub())
        return plan;
    const float threshold = 100 + (50 - MyClub()->GetNextMatchImportanceScore()) * 0.5f;
    for (Player* player : MyClub()->_squadController->_allPlayers)
        for (const auto benefit : {TreatmentBenefit::Fitness, TreatmentBenefit::Sharpness, TreatmentBenefit::Morale})
            if (const float score = GetPlayerTreatmentScore(*player, benefit);
                !player->IsInjured() && !player->_onInternationalDuty && score >= threshold)
                plan.rows.push_back(Recommend(*player, benefit, score));
    std::ranges::stable_sort(plan.rows, std::greater(), &PlayerTreatmentInfo::treatmentScore);
    return plan;
}

bool MatchReadiness::DoPlayersNeedPreMatchTreatments(const Fixture* forFixture)
{
    return !TreatmentPlan::GetPlayerTreatmentList(forFixture).rows.empty();
}

void TreatmentPlan::Reassess(const Fixture* forFixture)
{
    const TreatmentPlan before = std::exchange(*this, GetPlayerTreatmentList(forFixture));
    for (PlayerTreatmentInfo& row : rows)
        for (const PlayerTreatmentInfo& old : before.rows)
            if (old.player == row.player && old.treatmentBenefit == row.treatmentBenefit)
                row.step = std::min(row.step, old.step);
}

bool TreatmentPlan::IsAsRecommended() const { return std::ranges::none_of(rows, &PlayerTreatmentInfo::CanIncrease); }

void TreatmentPlan::OnClearAllTreatments()
{
    for (PlayerTreatmentInfo& row : rows)
        row.step = 0;
}

void TreatmentPlan::OnSetRecommendedTreatments()
{
    for (PlayerTreatmentInfo& row : rows)
        row.step = static_cast<int>(row.availableTreatments.size()) - 1;
}

int TreatmentPlan::GetCost() const
{
    int cost = 0;
    for (const PlayerTreatmentInfo& row : rows)
        cost += Treatment::Of(row.GetTreatment()).cost;
    return cost;
}

int TreatmentPlan::GetCostInTokens() const { return (GetCost() + kCoinsAToken - 1) / kCoinsAToken; }

bool TreatmentPlan::OnTreatPlayers(bool isPaidInTokens) const
{
    if (GetCost() > 0 && !(isPaidInTokens ? SpendTokens(GetCostInTokens()) : User().SpendCoins(GetCost())))
        return false;
    User().userMessageData.managerHandledMatchTreatment = true;
    for (const PlayerTreatmentInfo& row : rows)
    {
        const TreatmentType treatment = row.GetTreatment();
        if (treatment == TreatmentType::Max)
            continue;
        std::invoke(NeedOf(row.treatmentBenefit).raise, *row.player,
                    static_cast<float>(Treatment::Of(treatment).benefit));
        std::int8_t& runs = User().userMessageData.treatmentsRunToday.at(static_cast<int>(treatment));
        runs = static_cast<std::int8_t>(std::min(runs + 1, 127));
    }
    return true;
}

/// Only long injuries are worth a specialist, and the best medical centres have halved those already.
bool AskForSpecialistRehab(const Player& player, bool offersMedicalCentre)
{
    Club* club = MyClub();
    if (!club || !player.IsInjured())
        return false;
    const bool isLong = player.GetEstimatedDaysLeftUntilRecovery() >= Player::injuryLengthNeededForSpecialistRehab;
    Staff* physio = club->GetStaffMember(StaffType::Physiotherapist);
    if (isLong && club->_medicalLevel >= Club::medicalLevelForFreeSpecialistRehab)
        TickerTapeList::ShowWarning(club, engine::Terms::Get("MedicalRehabWarning"));
    else if (!physio)
        return false;
    else if (isLong)
        TickerTapeList::NewMessage(physio, TickerTapePanelType::SpecialistRehab, "No Thanks", "PROCEED",
                                   TickerTapeList::kFirst, player._pID);
    else
        TickerTapeList::NewMessage(physio, TickerTapePanelType::SpecialistRehabNo,
                                   offersMedicalCentre ? "ButtonOkay" : "",
                                   offersMedicalCentre ? "MedicalFacilities" : "ButtonOkay", TickerTapeList::kFirst);
    return true;
}
