#include "calendar/diary/diary_manager.h"
#include "calendar/diary/journeys.h"
#include "calendar/training/training_policy.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/injury_data.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
bool IsAmong(const std::vector<int>& players, const Player& player)
{
    return std::ranges::find(players, player._pID) != players.end();
}

/// Somebody who hasn't played for long gains a little from any training.
void ChangeSharpness(Player& player, float change)
{
    player.AdjustMatchSharpness(player._matchSharpness > 70 ? change : std::max(change, 1.0f));
}

/// A lesson makes a player a little better at one thing, and not again for a month.
void TakeLesson(Player& player, DiarySession lesson)
{
    constexpr std::uint8_t Player::*kAttributes[] = {&Player::m_goalkeeping, &Player::m_defending,
                                                     &Player::m_midfielding, &Player::m_attacking,
                                                     &Player::m_finishing};
    constexpr float kGain = 0.2f;
    player.TrainAttribute(kAttributes[static_cast<int>(lesson) - static_cast<int>(DiarySession::specialistGoalkeeping)],
                          kGain);
    User().userMessageData.PlayerStartsSpecialistManagerTraining(&player);
}

/// What the day's sessions do to a player: those that he can and, where the user chose players, may take part in.
SessionEffect TakeSessions(Player& player, const DiaryEntry& day, bool trainingReplacingDayOff)
{
    SessionEffect sum;
    for (const TrainingSlot& slot : day.GetSlots())
    {
        if (!slot.Involves(player))
            continue;
        sum += DiaryManager::GetSessionEffect(slot.session, trainingReplacingDayOff);
        if (DiaryManager::IsSpecialistTraining(slot.session))
            TakeLesson(player, slot.session);
    }
    return sum;
}

/// Hard days injure tired players, least those of strong character. In July everybody is watched more closely.
void RiskInjury(Player& player, float intensity)
{
    constexpr float kHardDay = 3, kSpent = 30, kGreatestRisk = 8;
    constexpr int kMostInjured = 4;
    if (intensity <= kHardDay || !MyClub() || MyClub()->_squadController->GetNumInjuredPlayers() > kMostInjured)
        return;
    const float reserves = player.Condition() - kSpent;
    const float risk = reserves > 0 ? std::min(intensity * 60 / reserves, kGreatestRisk) : kGreatestRisk;
    const int luck = DateManager::gameDate.Month() == July ? engine::Random::Below(2, 350 + player._personality)
                                                           : engine::Random::Below(1, 200 + player._personality);
    if (risk <= luck)
        return;

    player.InjurePlayer(InjuryData::GetRandomInjury(true));
    const Club* club = player._currentClub;
    Staff* physio = club ? club->GetStaffMember(StaffType::Physiotherapist) : nullptr;
    if (physio && player._squadStatus == SquadStatus::FirstString)
        TickerTapeList::NewMessage(physio, TickerTapePanelType::PlayerInjuredTraining, "", "ButtonOkay", 0,
                                   player._pID);
}

/// What a quiet day gives back; the young recover faster.
float RecoveryAt(int age) { return 100 / (static_cast<float>(age) * 0.5f + 6); }

/// A long journey in the cheap seats costs more than the day gives.
float ShareLeftByJourney(DiarySession travel)
{
    switch (travel)
    {
    case DiarySession::travelStandardNational:
        return -0.4f;
    case DiarySession::travelFirstClassNational:
        return 0.6f;
    case DiarySession::travelStandardInternational:
        return -0.8f;
    case DiarySession::travelFirstClassInternational:
        return 1.2f;
    default:
        return 1;
    }
}

/// How much of a day's recovery a training day leaves.
float RecoveryShare(const DiaryEntry& day)
{
    switch (static_cast<TrainingIntensity>(day.eventParam))
    {
    case TrainingIntensity::dayOff:
        return 3;
    case TrainingIntensity::gamePrepHome:
    case TrainingIntensity::low:
        return 1.5f;
    case TrainingIntensity::gamePrepAwayNational:
    case TrainingIntensity::gamePrepAwayInternational:
        break;
    default:
        return 1;
    }
    return ShareLeftByJourney(day.todaysSessions[0]);
}

/// Now and then the head coach asks what to work on next week, once he has introduced himself.
void AskForTheme()
{
    const Club* club = MyClub();
    if (!club || !IsFootballRole(User().userRole) || DateManager::gameDate.Month() == May ||
        engine::Random::Below(0, 10) != 0 || TickerTapeList::IsTickerTapePending(TickerTapePanelType::CoachIntro) ||
        TrainingPolicy::FocusCountsFrom() > DateManager::gameDate.AddDays(2)) // pre-season has a plan of its own
        return;
    if (Staff* coach = club->GetStaffMember(StaffType::HeadCoach))
        TickerTapeList::NewMessage(coach, TickerTapePanelType::CoachThemeRequest, "ButtonOkay", "Training Schedule");
}
}

float FitnessFromJourney(DiarySession travel)
{
    constexpr int kUsualAge = 25;
    return ShareLeftByJourney(travel) * RecoveryAt(kUsualAge);
}

/// The day that is ending. The calendar still shows it.
void DiaryManager::Advance(int dayOfMonth, bool lastDayOfMonth)
{
    bool& alreadyTrained = User().userMessageData.managerTookTodaysTraining;
    if (dayOfMonth <= static_cast<int>(thisMonthsDiary.size()))
        if (DiaryEntry& day = thisMonthsDiary[dayOfMonth - 1]; !alreadyTrained || day.IsPaidEvent())
            RunActivity(day); // an event may have been bought after the training
    alreadyTrained = false;

    const Date today = DateManager::gameDate;
    const int weekday = today.Weekday();
    const bool isTraining = IsTrainingAvailable(today);
    if (isTraining && weekday == Saturday)
        AskForTheme();
    if (weekday == Sunday && (isTraining || IsTrainingAvailable(today.AddDays(7))))
        PlanWeekAhead(today);
    if (isTraining && weekday == Monday)
        ApplyWeeklyTacticalEffectAndPlaystyleFatigue();
    squadRehabCooldownDaysRemaining = std::max(squadRehabCooldownDaysRemaining - 1, 0);

    if (lastDayOfMonth) // last, because the days above are found by today's month
        StartNewMonth(today.AddDays(1));
}

void DiaryManager::RunActivity(DiaryEntry& activity, TrainingTerms terms)
{
    Club* club = MyClub();
    if (!club)
        return;
    club->_financeController->AccrueOperatingCosts(GetActivityCostToClub(activity.todaysEvent, activity.eventParam));
    switch (activity.todaysEvent)
    {
    case DiaryEvent::recovery:
        for (Player* player : SquadAndAcademy(*club))
            ApplyRecoveryDay(player, &activity);
        break;
    case DiaryEvent::training:
        for (Player* player : terms.ledByManager ? GetPlayersEligibleActivity(activity.todaysSessions[0],
                                                                              YouthSelection::YouthNeededToFillSquad, 0)
                                                 : SquadAndAcademy(*club))
            ApplyTrainingDay(activity, player, RecoveryShare(activity), terms.replacesDayOff);
        ApplyTacticalEffectAndPlaystyle(activity, terms.ledByManager);
        break;
    default:
        RunEvent(activity.todaysEvent);
    }
}

std::vector<Player*> DiaryManager::SquadAndAcademy(const Club& club)
{
    std::vector<Player*> players = club._squadController->_allPlayers;
    players.insert(players.end(), YouthManager::youthPlayers.begin(), YouthManager::youthPlayers.end());
    return players;
}

/// The injured and those with their national teams are away; on Fridays also those lent to the under-23s.
bool DiaryManager::IsPlayerAvailableForTodaysActivity(const Player* player)
{
    if (player->IsInjured() || player->_onInternationalDuty)
        return false;
    const RUDUser& user = User();
    return DateManager::gameDate.Weekday() != Friday || user.U23OpponentClubID == -1 ||
           !IsAmong(user.userMessageData.PlayersApprovedForNextU23Match, *player);
}

float DiaryManager::GetDailyFitnessChange(const Player* player) { return RecoveryAt(player->GetAge()); }

void DiaryManager::ApplyRecoveryDay(Player* forPlayer, const DiaryEntry* activity)
{
    Player& player = *forPlayer;
    if (!IsPlayerAvailableForTodaysActivity(&player))
        return;
    const SessionEffect effect = activity ? TakeSessions(player, *activity, false) : SessionEffect();
    player.AdjustMorale(effect.morale);
    const float care = player.GetSportsScientistScalar() * player.GetWorkRateModifier();
    const float sharpness = effect.sharpness >= 0 ? effect.sharpness * care : effect.sharpness / care;
    player.ApplyFitnessChange(care * (GetDailyFitnessChange(&player) - effect.intensity) * 3.5f);
    if (sharpness < 0 || player._matchSharpness <= care * 82)
        ChangeSharpness(player, sharpness);
}

/// Happy players get more out of a day's training. Above a certain sharpness only matches help.
void DiaryManager::ApplyTrainingDay(const DiaryEntry& activity, Player* forPlayer, float fitnessMultiplier,
                                    bool trainingReplacingDayOff)
{
    Player& player = *forPlayer;
    if (!IsPlayerAvailableForTodaysActivity(&player))
        return;
    const SessionEffect effect = TakeSessions(player, activity, trainingReplacingDayOff);
    const float mood = 1 + (player._morale - 70) * 0.002f;
    player.AdjustMorale(effect.morale);
    const float rest = GetDailyFitnessChange(&player);
    const float change = fitnessMultiplier < 0 ? rest * fitnessMultiplier - effect.intensity // work costs on top
                                               : (rest - effect.intensity) * fitnessMultiplier;
    player.ApplyFitnessChange(mood * change);
    RiskInjury(player, effect.intensity);

    const float care = player.GetSportsScientistScalar() * player.GetWorkRateModifier();
    const float sharpness =
        effect.sharpness >= 0 ? effect.sharpness * care * mood * mood : effect.sharpness / care / mood / mood;
    if (sharpness >= 0 && player._matchSharpness > care * 50 + 33)
        player.AdjustMatchSharpness(-0.5f);
    else
        ChangeSharpness(player, sharpness);
}
