#include "career/desk/club_health.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/leagues/league.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "squad/eleven.h"
#include "squad/match_practice.h"
#include "squad/overview/squad_summary.h"
#include "squad/squad_controller.h"
#include "staff/staff_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using Health = ClubHealth::Health;
using HintType = ClubHealth::HintType;

Health Verdict(bool isGood, bool isOkay) { return isGood ? Health::Good : isOkay ? Health::Okay : Health::Poor; }

/// Good and okay when it lies more than so much above the rating of the club's squad.
Health AgainstSquad(Club& club, float rating, int good, int okay)
{
    const int squad = club.GetClubRating();
    return Verdict(rating > static_cast<float>(squad + good), rating > static_cast<float>(squad + okay));
}

/// A caretaker is none.
const Staff* AppointedManager(const Club& club)
{
    return club._staffController->IsVacant(StaffType::Manager) ? nullptr : club.GetStaffMember(StaffType::Manager);
}

Health OfManagerRating(Club& club)
{
    const Staff* manager = AppointedManager(club);
    return manager ? AgainstSquad(club, static_cast<float>(manager->GetRating()), 3, -2) : Health::Okay;
}

Health OfManagerMorale(Club& club)
{
    const Staff* manager = AppointedManager(club);
    return manager ? Verdict(manager->_morale > 75, manager->_morale > 55) : Health::Okay;
}

Health OfStaffRating(Club& club) { return AgainstSquad(club, static_cast<float>(club.GetStaffRating()), 3, -1); }
Health OfAttractiveness(Club& club) { return AgainstSquad(club, club.GetClubAttractiveness(), 6, 2); }
Health OfYourRating(Club& club) { return AgainstSquad(club, std::trunc(User().GetRating()), 3, -2); }

Health OfSquadRating(Club& club)
{
    if (!club._currentLeague)
        return Health::Okay;
    const int lead = club.GetClubRating() - club._currentLeague->GetAverageSquadRating();
    return Verdict(lead > 4, lead > -2);
}

Health OfSquadMorale(Club& club)
{
    const float morale = MeanOf(club._squadController->_allPlayers, &Player::_morale);
    return Verdict(morale > 80, morale >= 65);
}

Health OfSquadFitness(Club& club)
{
    std::vector<Player*> healthy = club._squadController->_allPlayers;
    std::erase_if(healthy, std::mem_fn(&Player::IsInjured));
    const float fitness = MeanOf(healthy, &Player::_fitness);
    return Verdict(fitness > 90, fitness >= 80);
}

Health OfInjuries(Club& club)
{
    const auto injured = std::ranges::count_if(club._squadController->_allPlayers, &Player::IsInjured);
    return Verdict(injured == 0, injured <= 3);
}

Health OfAverageAge(Club& club)
{
    std::vector<Player*> players = club._squadController->GetFirstStringPlayers();
    if (players.empty())
        players = club._squadController->_allPlayers;
    int years = 0;
    for (const Player* player : players)
        years += player->GetAge();
    const int age = years / std::max(static_cast<int>(players.size()), 1);
    return Verdict(age <= 23, age <= 28);
}

Health OfPlaystyle(Club& club)
{
    const float fit = club._squadController->GetStyleRating();
    return Verdict(fit > 2, fit >= 0);
}

/// The year's result for each supporter. The top division is allowed greater swings.
Health OfProfitLoss(Club& club)
{
    const int perFan = club._fanbase == 0 ? 0 : club._financeController->GetAnnualNet() / club._fanbase;
    return club.GetTier(true) == 1 ? Verdict(perFan > 10, perFan >= -8) : Verdict(perFan > 2, perFan >= -2);
}

Health OfDressingRoom(Club& club)
{
    const float rating = club._squadController->GetDressingRoomRating();
    return Verdict(rating >= 65, rating >= 50);
}

Health OfSharpness(Club& club)
{
    const float sharpness = SharpnessOfFringe(club);
    return Verdict(sharpness > 90, sharpness >= kMatchSharp);
}

Health OfSquadDepth(Club& club)
{
    float bestEleven = 0;
    const float depth = club._squadController->GetSquadDepthRating(bestEleven);
    return Verdict(depth >= 0.96f * bestEleven, depth >= 0.92f * bestEleven);
}

Health OfDrills(Club&)
{
    const auto& drills = User().diary.tacticalEffectiveness;
    const float mean = std::accumulate(drills.begin(), drills.end(), 0.0f) / drills.size();
    return Verdict(mean >= 1.05f, mean >= 0.99f);
}

std::string AdviceOnDressingRoom()
{
    constexpr std::pair<float, const char*> kBands[] = {{65, "HintsDynamicPositive"},
                                                        {55, "HintsDynamicSupportive"},
                                                        {45, "HintsDynamicDivided"},
                                                        {35, "HintsDynamicNegative"}};
    const float rating = MyClub()->_squadController->GetDressingRoomRating();
    for (const auto& [from, term] : kBands)
        if (rating >= from)
            return engine::Terms::Get(term);
    return engine::Terms::Get("HintsDynamicDisruptive");
}

struct HintRow
{
    HintType type;
    Health (*judge)(Club&);
    const char* title;
    std::array<const char*, 3> advice; // poor, okay, good
};

// clang-format off
constexpr HintRow kHints[] = {
    {HintType::ManagerRating,   OfManagerRating,  "HintManagerRating",  {"TipsManagerRatingPoor", "TipsManagerRatingOkay", "TipsManagerRatingGood"}},
    {HintType::ManagerMorale,   OfManagerMorale,  "HintManagerMorale",  {"TipsManagerMoralePoor", "TipsManagerMoraleOkay", "TipsManagerMoraleGood"}},
    {HintType::StaffRating,     OfStaffRating,    "HintStaffRating",    {"TipsStaffRatingPoor", "TipsStaffRatingOkay", "TipsStaffRatingGood"}},
    {HintType::SquadRating,     OfSquadRating,    "HintSquadRating",    {"TipsSquadRatingPoor", "TipsSquadRatingOkay", "TipsSquadRatingGood"}},
    {HintType::SquadMorale,     OfSquadMorale,    "HintSquadMorale",    {"TipsSquadMoralePoor", "TipsSquadMoraleOkay", "TipsSquadMoraleGood"}},
    {HintType::SquadFitness,    OfSquadFitness,   "HubFitness",         {"TipsSquadFitnessPoor", "TipsSquadFitnessOkay", "TipsSquadFitnessGood"}},
    {HintType::Injuries,        OfInjuries,       "HintInjuries",       {"TipsInjuriesPoor", "TipsInjuriesOkay", "TipsInjuriesGood"}},
    {HintType::AverageAge,      OfAverageAge,     "HintAverageAge",     {"TipsAverageAgePoor", "TipsAverageAgeOkay", "TipsAverageAgeGood"}},
    {HintType::Playstyle,       OfPlaystyle,      "Playing Style",      {"TipsPlaystylePoor", "TipsPlaystyleOkay", "TipsPlaystyleGood"}},
    {HintType::Attractiveness,  OfAttractiveness, "HubAppeal",          {"TipsAttractivenessPoor", "TipsAttractivenessOkay", "TipsAttractivenessGood"}},
    {HintType::ProfitLoss,      OfProfitLoss,     "HubProfitLoss",      {"TipsProfitLossPoor", "TipsProfitLossOkay", "TipsProfitLossGood"}},
    {HintType::SquadDynamic,    OfDressingRoom,   "HubDressingRoom",    {}},
    {HintType::YourRating,      OfYourRating,     "HintYourRating",     {"TipsYourRatingPoor", "TipsYourRatingOkay", "TipsYourRatingGood"}},
    {HintType::PlayerSharpness, OfSharpness,      "HubSharpness",       {"SquadSharpImp", "SquadSharpGood", "SquadSharpExc"}},
    {HintType::SquadDepth,      OfSquadDepth,     "HintSquadDepth",     {"SquadDepth", "SquadDepthAverage", "SquadDepthGood"}},
    {HintType::TacticalEffectiveness, OfDrills,   "HintTactics",        {"TactEffectPoor", "TactEffectAve", "TactEffectGood"}},
};
// clang-format on

const HintRow* RowOf(HintType type)
{
    const HintRow* row = std::ranges::find(kHints, type, &HintRow::type);
    return row == std::end(kHints) ? nullptr : row;
}

/// What the holidays take and pre-season brings back: the advice of the season would be none. None for other sides.
const char* AdviceInSummer(HintType type)
{
    if (type == HintType::PlayerSharpness && IsSharpnessGoneInSummer())
        return "SquadSharpnessInSummer";
    return type == HintType::SquadFitness && ArePlayersOnHoliday() ? "SquadFitnessInSummer" : nullptr;
}
}

std::vector<HintType> ClubHealth::GetHintTypes()
{
    using enum HintType;
    const bool runsTeam = IsFootballRole(User().userRole);
    return {runsTeam ? PlayerSharpness : ManagerRating,
            runsTeam ? SquadDepth : ManagerMorale,
            StaffRating,
            SquadRating,
            SquadMorale,
            SquadFitness,
            Injuries,
            AverageAge,
            Playstyle,
            Attractiveness,
            runsTeam ? TacticalEffectiveness : ProfitLoss,
            SquadDynamic,
            YourRating};
}

/// What pre-season will bring back alarms nobody.
Health ClubHealth::GetHealth(HintType hintType)
{
    const HintRow* row = RowOf(hintType);
    const Health health = row && MyClub() ? row->judge(*MyClub()) : Health::Okay;
    return health == Health::Poor && AdviceInSummer(hintType) ? Health::Okay : health;
}

std::string ClubHealth::GetTitle(HintType hintType)
{
    const HintRow* row = RowOf(hintType);
    return row ? engine::Terms::Get(row->title) : "";
}

std::string ClubHealth::GetHealthText(HintType hintType, Health health)
{
    if (!MyClub())
        return {};
    if (hintType == HintType::SquadDynamic)
        return AdviceOnDressingRoom();
    if (const char* advice = AdviceInSummer(hintType); advice && health != Health::Good)
        return engine::Terms::Get(advice);
    if ((hintType == HintType::ManagerRating || hintType == HintType::ManagerMorale) && !AppointedManager(*MyClub()))
        return engine::Terms::Get("TipsNoManager");
    const HintRow* row = RowOf(hintType);
    if (!row)
        return "";
    const char* advice = row->advice[static_cast<int>(health)];
    return hintType == HintType::SquadDepth ? WordsOnDepth(*MyClub(), advice) : engine::Terms::Get(advice);
}

Health ClubHealth::OfConfidence(int confidence) { return Verdict(confidence >= 71, confidence >= 46); }

std::optional<HintType> ClubHealth::GetRandomTip()
{
    std::vector<HintType> weak = GetHintTypes();
    std::erase_if(weak, [](HintType type) { return GetHealth(type) == Health::Good; });
    if (weak.empty())
        return std::nullopt;
    return weak[engine::Random::Below(0, static_cast<int>(weak.size()))];
}
