#include "calendar/training/user_training.h"

#include "engine/core/random.h"
#include "squad/morale/morale_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

bool UserTraining::IsPossible()
{
    const DiaryEntry* today = MyClub() ? User().diary.GetScheduleForToday() : nullptr;
    return today && !User().userMessageData.managerTookTodaysTraining && today->todaysEvent == DiaryEvent::training;
}

float UserTraining::GetMinPlayerFitnessForManagerTakingSession()
{
    const Date today = DateManager::gameDate;
    const bool isPreSeason = today >= Date(today.Year(), 6, 1) && today <= Date(today.Year(), 8, 3);
    return isPreSeason ? 10 : 70;
}

int UserTraining::GetSessionCost(DiarySession session, int players)
{
    int baseCost = 0, perPlayerCost = 0;
    DiaryManager::GetDiarySessionCosts(session, baseCost, perPlayerCost);
    return baseCost + perPlayerCost * players;
}

UserTraining UserTraining::OfToday()
{
    UserTraining day;
    if (!IsPossible())
        return day;
    const DiaryEntry& planned = *User().diary.GetScheduleForToday();
    day.trainingReplacingDayOff = planned.todaysSessions[0] == DiarySession::dayOff || planned.IsDayOff();
    day.slots.resize(DiaryManager::GetMaxAvailableSessions() + 1);
    if (day.trainingReplacingDayOff)
        day.slots[0].session = engine::Random::AnyOf(day.CreateSessionOptions(0));
    else
        for (int slot = 0; slot < std::min(day.SpecialistSlot(), DiaryEntry::dailySessions); ++slot)
            day.slots[slot].session = planned.todaysSessions[slot];
    return day;
}

std::vector<DiarySession> UserTraining::CreateSessionOptions(int slot) const
{
    if (slot == SpecialistSlot())
        return DiaryManager::GetAllAvailableSpecialistSessionsForTrainingDay();
    std::vector<DiarySession> chosen;
    std::ranges::transform(slots, std::back_inserter(chosen), &TrainingSlot::session);
    return DiaryManager::GetAllAvailableSessionsForTrainingDay(chosen, slot);
}

/// A new lesson gets its pupils at once; where nobody is of its trade, the lot decides.
void UserTraining::OnChangeSession(int slot, DiarySession newSession)
{
    TrainingSlot& changed = slots.at(slot);
    const bool isNew = std::exchange(changed.session, newSession) != newSession;
    if (slot != SpecialistSlot() || (!isNew && !changed.players.empty()))
        return;
    changed.players.clear();
    if (newSession == DiarySession::none)
        return;
    const std::vector<Player*> eligible = GetPick(slot).GetPlayers();
    std::vector<Player*> pupils = SessionPick::GetDefaultSelectedPlayersForSpecialistSession(newSession, eligible);
    if (pupils.empty())
        pupils = Utils::GetRandomElements(eligible, eligible.size() >= 3 ? 2 : 1);
    for (const Player* pupil : pupils)
        changed.players.push_back(pupil->_pID);
}

SessionPick UserTraining::GetPick(int slot) const
{
    using Youth = DiaryManager::YouthSelection;
    return {slots.at(slot), slot == SpecialistSlot() ? Youth::NoYouth : Youth::YouthNeededToFillSquad,
            GetMinPlayerFitnessForManagerTakingSession()};
}

int UserTraining::GetCost() const
{
    int cost = 0;
    for (const TrainingSlot& slot : slots)
        cost += GetSessionCost(slot.session, static_cast<int>(slot.players.size()));
    return cost;
}

bool UserTraining::CanStart() const { return IsPossible() && !slots.empty() && slots[0].session != DiarySession::none; }

/// Everybody likes to see the boss on the grass.
bool UserTraining::OnStartTraining()
{
    constexpr float kLift = 0.25f;
    if (!CanStart() || (GetCost() > 0 && !User().SpendDP(GetCost())))
        return false;
    WriteReport();
    DiaryEntry& today = *User().diary.GetScheduleForToday();
    today.SetEvent(DiaryEvent::training, static_cast<int>(TrainingIntensity::medium));
    today.SetSlots(slots);
    const auto learnt = [](const Drill& drill) { return User().diary.GetTacticalEffectivenessForEvent(drill.session); };
    for (Drill& drill : drills)
        drill.gain = -learnt(drill);
    User().diary.RunActivity(today, {.replacesDayOff = trainingReplacingDayOff, .ledByManager = true});
    for (Drill& drill : drills)
        drill.gain += learnt(drill);
    for (Work& his : work)
        if (his.player->_matchSharpness < his.sharpnessBefore) // only matches help the sharpest
            his.effect.sharpness = his.player->_matchSharpness - his.sharpnessBefore;
    RunTrainingForPlayersOmittedFromManagerSessions();
    for (Player* player : DiaryManager::SquadAndAcademy(*MyClub()))
        if (DiaryManager::IsPlayerAvailableForTodaysActivity(player))
            MoraleManager::AdjustPlayersMorale(player, kLift);
    User().userMessageData.managerTookTodaysTraining = true;
    DiaryManager::DiaryChanged.Raise();
    return true;
}

/// Beforehand, since the day itself tires players and uses up their lesson.
void UserTraining::WriteReport()
{
    for (const TrainingSlot& slot : slots)
        if (DiaryManager::AreaOf(slot.session))
            drills.push_back({slot.session, 0});
    for (Player* player : DiaryManager::GetPlayersEligibleActivity(
             slots[0].session, DiaryManager::YouthSelection::YouthNeededToFillSquad, 0))
    {
        work.push_back({player, {}, player->_matchSharpness});
        for (const TrainingSlot& slot : slots)
            if (slot.Involves(*player))
                work.back().effect += DiaryManager::GetSessionEffect(slot.session, trainingReplacingDayOff);
    }
    std::ranges::stable_sort(work, std::greater(),
                             [](const Work& his) { return his.player->GetRoundedOverallRating(); });
}

/// Whoever was left out rests and rusts a little. A slot that is open to all ends the count.
void UserTraining::RunTrainingForPlayersOmittedFromManagerSessions() const
{
    std::vector<Player*> omitted = DiaryManager::SquadAndAcademy(*MyClub());
    for (const TrainingSlot& slot : std::span(slots).first(SpecialistSlot()))
    {
        std::erase_if(omitted, [&](Player* player) { return std::ranges::count(slot.players, player->_pID) > 0; });
        if (!slot.players.empty())
            continue;
        for (Player* player : DiaryManager::GetPlayersEligibleActivity(
                 slot.session, DiaryManager::YouthSelection::YouthNeededToFillSquad, 0))
            std::erase(omitted, player);
        break;
    }
    for (Player* player : omitted)
        if (DiaryManager::IsPlayerAvailableForTodaysActivity(player))
        {
            player->AdjustMatchSharpness(-1);
            player->ApplyFitnessChange(1);
        }
}
