#include "squad/development/player_boosts.h"

#include "goals/store_manager.h"
#include "squad/spoken_name.h"
#include "squad/squad_controller.h"
#include "transfers/deals/talks.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace PlayerBoosts
{
namespace
{
using Product = StoreManager::PurchaseID;

/// Nobody is worked on during the holidays, or while he is with his country.
Deed Lift(const Player& player, bool isNeeded, const char* term, Product product)
{
    if (!isNeeded || !PlaysForUser(player) || IsJune() || player._onInternationalDuty)
        return {};
    Deed deed = {term};
    (StoreManager::IsPaidInDP(product) ? deed.directorPoints : deed.coins) = StoreManager::GetBasePrice(product);
    return deed;
}

Deed Duty(const Player& player, const Player* holder, const char* term, int price)
{
    return holder && holder != &player ? Deed{.term = term, .directorPoints = price} : Deed{};
}

bool MayBeGivenDuties(const Player& player) { return PlaysForUser(player) && HasHiredManager(); }

bool Buy(Deed (*offer)(Player&), bool (*purchase)(Player*), Player& player)
{
    const Deed deed = offer(player);
    return deed.IsPossible() && deed.Paid(purchase(&player));
}

Staff* WhoDevelopsPlayers(const Club& club)
{
    if (HasHiredManager())
        return club.GetStaffMember(StaffType::Manager);
    Staff* assistant = club.GetAssistantManager();
    return assistant ? assistant : club.GetStaffMember(StaffType::HeadCoach);
}
}

Deed Captaincy(Player& player)
{
    return MayBeGivenDuties(player) ? Duty(player, MyClub()->_squadController->GetCaptain(), "MakeHimCaptain",
                                           StoreManager::GetSetCaptainCost())
                                    : Deed{};
}

void OnMakeCaptain(Player& player) { Buy(Captaincy, StoreManager::PurchaseSetClubCaptain, player); }

Sentence CaptaincyHint()
{
    const Club& club = *MyClub();
    const Player* captain = club._squadController->GetCaptain();
    return captain && club.GetStaffMember(StaffType::Manager) ? Sentence{"CaptainChangeHint", {SpokenName(*captain)}}
                                                              : Sentence{"CaptainHint"};
}

Deed Penalties(Player& player)
{
    return MayBeGivenDuties(player) ? Duty(player, MyClub()->_squadController->GetPenaltyTaker(), "GiveHimPenalties",
                                           StoreManager::GetSetPenaltyTakerCost())
                                    : Deed{};
}

void OnMakePenaltyTaker(Player& player) { Buy(Penalties, StoreManager::PurchaseSetClubPenaltyTaker, player); }

Deed Fitness(Player& player)
{
    return Lift(player, player._fitness < StoreManager::fitnessRequiredForBoost && !player.IsInjured(), "LiftFitness",
                Product::PlayerFitnessProgram);
}

void OnBoostFitness(Player& player) { Buy(Fitness, StoreManager::PurchasePlayerFitnessProgram, player); }

Deed Sharpness(Player& player)
{
    return Lift(player, player._matchSharpness < StoreManager::sharpnessRequiredForBoost && !player.IsInjured(),
                "LiftSharpness", Product::PlayerSharpnessProgram);
}

void OnBoostSharpness(Player& player) { Buy(Sharpness, StoreManager::PurchasePlayerSharpnessProgram, player); }

Deed Morale(Player& player) { return Lift(player, player._morale < 60, "LiftMorale", Product::PlayerMoraleBoost); }

void OnImproveMorale(Player& player)
{
    if (Buy(Morale, StoreManager::PurchasePlayerMoraleBoost, player))
        TellUser(&player, TickerTapePanelType::PL_MoraleBoost);
}

Deed Psychology(Player& player)
{
    constexpr int kSound = 70;
    const bool isNeeded = std::min(player._behaviour, player._personality) < kSound &&
                          !User().userMessageData.HasPlayerHadPsychologyBoostsThisSeason(player._pID);
    return Lift(player, isNeeded, "LiftBehaviour", Product::PlayerPsychologyBoost);
}

void OnImproveBehaviour(Player& player)
{
    if (Buy(Psychology, StoreManager::PurchasePlayerPsychologyBoost, player))
        TellUser(&player, TickerTapePanelType::ManagerThanksSupport);
}

const char* PsychologyHint(const Player& player)
{
    return std::max(player._behaviour, player._personality) > kBestAfterPsychology ? "LiftWeakerSideHint"
                                                                                   : "LiftBehaviourHint";
}

/// It takes years, so it's wasted on a borrowed player.
Deed Growth(Player& player)
{
    const bool hasRoom = player.GetAge() <= 23 && player._overall < 85 &&
                         (player._cumulativeGrowth < 0.9f || player._overall < 0.9f * player.GetPotential());
    const bool hasHadIt = std::ranges::count(User().userMessageData.playersGivenGrowthBoost, player._pID) > 0;
    return Lift(player, hasRoom && !hasHadIt && !player.IsOnLoan(), "LiftGrowth", Product::PlayerGrowthBoost);
}

void OnBoostGrowth(Player& player)
{
    if (Buy(Growth, StoreManager::PurchasePlayerGrowthBoost, player))
        TellUser(WhoDevelopsPlayers(*MyClub()), TickerTapePanelType::GrowthBoostConfirmed, player._pID);
}

/// Whoever is far behind his age catches up by himself, and faster than that.
const char* GrowthHint(const Player& player)
{
    constexpr float kFarBehind = 1.1f; // as in Player::CatchUpFactor
    const float usual = Player::GetExpectedGrowthPercent(player.GetGrowthMonth(), -1);
    return usual > kFarBehind * player._cumulativeGrowth ? "LiftGrowthNeedlessHint" : "LiftGrowthHint";
}

Deed ShirtNumber(Player& player)
{
    const int month = DateManager::gameDate.Month();
    return PlaysForUser(player) && month >= June && month <= August ? Deed{"ChangeShirtNumber"} : Deed{};
}
}
