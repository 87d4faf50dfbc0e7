#include "calendar/diary/diary_manager.h"
#include "goals/store_manager.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <initializer_list>

namespace
{
constexpr std::initializer_list<StaffType> kTrainingGroundStaff = {
    StaffType::SportsScientist, StaffType::HeadCoach,      StaffType::GKCoach,       StaffType::DefensiveCoach,
    StaffType::PossessionCoach, StaffType::AttackingCoach, StaffType::SetPieceCoach,
};

/// A day away for the user's club. The order of its steps matters: no player grows much happier than the manager is.
class Outing
{
public:
    explicit Outing(DiaryEvent event) : morale(static_cast<float>(DiaryManager::GetMoraleChange(event))), _event(event)
    {
    }

    void CheerPlayers(float by) const { MoraleManager::AdjustAllPlayersMoraleByPercentage(MyClub(), by); }
    void CheerAllStaff(float by) const { MoraleManager::AdjustAllStaffMoraleByPercentage(MyClub(), by); }
    void Cheer(std::initializer_list<StaffType> roles, float by) const
    {
        for (const StaffType role : roles)
            MoraleManager::AdjustStaffMoraleByPercentage(MyClub(), role, by);
    }
    void ChangeFitness() const { Squad().BoostSquadFitnessByAmount(DiaryManager::GetFitnessChange(_event)); }
    void ChangeSharpness() const { Squad().BoostSquadSharpnessByAmount(DiaryManager::GetSharpnessChange(_event)); }
    void ChangeBehaviour() const { Squad().BoostSquadBehaviourByAmount(DiaryManager::GetBehaviourChange(_event)); }
    void ChangeCondition() const
    {
        ChangeFitness();
        ChangeSharpness();
        ChangeBehaviour();
    }

    const float morale; // as the diary promises it

private:
    static SquadController& Squad() { return *MyClub()->_squadController; }

    DiaryEvent _event;
};

bool StaysBehind(StaffType role)
{
    return role == StaffType::HeadScout || role == StaffType::CommercialManager || role == StaffType::OverseasScout ||
           role == StaffType::YouthScout;
}
}

void StoreManager::DoLuxuryRetreat()
{
    const Outing retreat(DiaryEvent::squadStaffLuxuryBreak);
    retreat.CheerAllStaff(retreat.morale);
    retreat.CheerPlayers(retreat.morale);
    retreat.ChangeCondition();
    ++User().userMessageData.LuxuryRetreatsThisSeason;
}

void StoreManager::DoMoraleCamp()
{
    const Outing camp(DiaryEvent::squadMoraleCamp);
    camp.CheerAllStaff(25);
    camp.CheerPlayers(camp.morale);
    camp.ChangeBehaviour();
    camp.ChangeSharpness();
    ++User().userMessageData.SquadMoraleCampsThisSeason;
}

void StoreManager::DoManagerAwayTrip()
{
    MoraleManager::SendManagerAway();
    ++User().userMessageData.ManagerAwayTripsThisSeason;
}

bool StoreManager::DoSquadRehab()
{
    for (Player* player : MyClub()->_squadController->_allPlayers)
        if (player->IsInjured() && player->_fitness < 60)
            player->HalfDaysToRecovery();
    Outing(DiaryEvent::squadRehab).ChangeFitness();
    ++User().userMessageData.SquadRehabilitationsThisSeason;
    return true;
}

void StoreManager::DoRecoveryResort()
{
    const Outing resort(DiaryEvent::squadRecoveryResort);
    resort.CheerPlayers(5);
    resort.Cheer(kTrainingGroundStaff, resort.morale);
    resort.Cheer({StaffType::Manager}, 5);
    resort.ChangeFitness();
    resort.ChangeSharpness();
}

void StoreManager::DoTeamBuildingBreak()
{
    const Outing trip(DiaryEvent::teamBuildingBreak);
    trip.Cheer({StaffType::Manager}, 15);
    trip.CheerPlayers(40);
    trip.Cheer(kTrainingGroundStaff, trip.morale);
    trip.Cheer({StaffType::Physiotherapist}, trip.morale);
    trip.ChangeCondition();
}

void StoreManager::DoStaffBreak()
{
    const Outing rest(DiaryEvent::staffBreak);
    rest.CheerAllStaff(rest.morale);
}

void StoreManager::DoTeamNightOut()
{
    const Outing night(DiaryEvent::teamNightOut);
    night.Cheer({StaffType::Manager}, 5);
    night.CheerPlayers(night.morale);
    night.ChangeCondition();
}

void StoreManager::DoTrainingCamp()
{
    const Outing camp(DiaryEvent::trainingCamp);
    camp.CheerPlayers(20);
    for (int i = 0; i < static_cast<int>(StaffType::Max); ++i)
        if (const auto role = static_cast<StaffType>(i); !StaysBehind(role))
            camp.Cheer({role}, camp.morale);
    camp.ChangeCondition();
}

void StoreManager::DoSpaDay()
{
    const Outing spa(DiaryEvent::spaDay);
    spa.CheerPlayers(spa.morale);
    spa.ChangeFitness();
    spa.ChangeSharpness();
}
