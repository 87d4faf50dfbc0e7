/*
 * Turns raw morale changes into real ones and sends the messages that follow from high or low
 * spirits. A change for a player or a member of staff is first limited by how far he may rise
 * above his manager, then damped by GetAdjustedMoraleChange near the ends of the scale, and then
 * applied to him. The adjusters for a whole group hand their work to ClubMood.
 * PostMoraleUpdateChecks belongs after a batch of changes, since it reads the moods that result
 * and notes in the user's message data when the squad's mood was last reported.
 */
#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "goals/store_manager.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/club_mood.h"
#include "squad/morale/user_morale_data.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"

#include <algorithm>

namespace
{
constexpr float scaleAppliedToLowHighMorale = 5;
constexpr float maxPlayerMoraleRelativeToManager = 15;
constexpr float maxPlayerMoraleRelativeToUserManager = 25;

/// How much happier somebody can still become: not far beyond his manager, or beyond the board's trust in the user
/// where he picks the side himself.
float RoomAbove(float morale, const Staff& manager)
{
    // With a hired manager at 60 the cap is 75, so somebody at 70 has room for 5; without one,
    // board confidence of 60 puts the cap at 85. The result is negative for somebody already above
    // the cap: callers then refuse him gains but don't pull him down.
    const float cap = HasHiredManager()
                          ? manager._morale + maxPlayerMoraleRelativeToManager
                          : User().userMoraleData.boardConfidenceInYou + maxPlayerMoraleRelativeToUserManager;
    return std::min(cap, 100.0f) - morale;
}

/// The press asks about a hired manager whose spirits have just sunk.
void UpdateManagersMorale(Staff& manager, float change)
{
    // Taken before the change, so that only a fall across kGloomy raises the question. A manager
    // who was gloomy already and sinks further doesn't raise it again.
    const bool wasContent = manager._morale >= kGloomy;
    MoraleManager::AdjustStaffMorale(&manager, change);
    if (wasContent && manager._morale < kGloomy && HasHiredManager() &&
        User().userMessageData.CanAskPreMatchQuestion(PreConferenceType::ManagerMorale))
        MatchDayPrePressConference::SetPendingPreMatchQuestion(PreConferenceType::ManagerMorale, -1);
}

bool IsPlayingItsSeason(const Club& club)
{
    const int month = DateManager::gameDate.Month();
    // The second test keeps the season open for a week after the last match, when no fixtures
    // remain.
    return month != June && month != July &&
           (FixtureManager::AnyRemainingSeasonFixturesForClub(club._clubID) ||
            FixtureManager::MatchPlayedInLastXDaysForClub(7, club._clubID));
}

/// He speaks up tomorrow, and the treat would begin at once.
bool HasRoomFor(DiaryEvent treat) { return User().diary.HasRoomFor(treat, DateManager::gameDate.AddDays(1)); }

/// Not once the last match has been played: the holidays are near.
bool IsCampWorthwhile(const Club& club)
{
    return FixtureManager::AnyRemainingSeasonFixturesForClub(club._clubID) && HasRoomFor(DiaryEvent::squadMoraleCamp);
}

void SuggestTreat(Staff* speaker, TickerTapePanelType words, StoreManager::PurchaseID treat)
{
    // With nobody to speak the suggestion is dropped.
    if (speaker)
        TickerTapeList::NewMessage(speaker, words, "BtnNo", "BtnYes", 1, StoreManager::GetBasePrice(treat));
}
}

/// Outside the bounds any change, however small, first draws a mood most of the way back to them.
float MoraleManager::GetAdjustedMoraleChange(float currentMorale, float moraleChange)
{
    if (moraleChange == 0) // nothing has happened that could sober him up
        return 0;
    const float wanted = currentMorale + moraleChange;
    // Goes the whole way to the bound and a fifth of the way beyond it. From 3 above kLowMood a
    // change of -8 becomes -3 - 1 = -4. From 10 below it a change of +2 becomes 10 - 8 / 5 = 8.4.
    const auto dampedBeyond = [&](float bound) {
        return (bound - currentMorale) + (wanted - bound) / scaleAppliedToLowHighMorale;
    };
    // Has to come before dampedBeyond, which would turn this loss into a gain: 10 below the bound,
    // a change of -2 would give 10 - 12 / 5 = 7.6.
    if (currentMorale < kLowMood && moraleChange < 0)
        return moraleChange / scaleAppliedToLowHighMorale;
    if (wanted < kLowMood)
        return dampedBeyond(kLowMood);
    // The same order at the top, as a gain beyond kHighMood would otherwise come out as a loss.
    if (currentMorale > kHighMood && moraleChange > 0)
        return moraleChange / scaleAppliedToLowHighMorale;
    return wanted > kHighMood ? dampedBeyond(kHighMood) : moraleChange;
}

/// An injured player is spared the worst.
void MoraleManager::UpdatePlayersMorale(Player* player, Staff* manager, float moraleChange)
{
    if (!player || !manager)
        return;
    const float morale = player->_morale, room = RoomAbove(morale, *manager);
    // A gain larger than the room is cut to the room before it is damped, and dropped when there
    // is no room.
    if (moraleChange > 0 && moraleChange > room)
    {
        if (room > 0)
            player->AdjustMorale(GetAdjustedMoraleChange(morale, room));
        return;
    }
    const float change = GetAdjustedMoraleChange(morale, moraleChange);
    // An injured player's fall stops at kGloomy. One who is there already, or lower, isn't moved
    // at all, not even up to it.
    if (change >= 0 || !player->IsInjured() || morale + change >= kGloomy)
        player->AdjustMorale(change);
    else if (morale > kGloomy)
        player->AdjustMorale(kGloomy - morale);
}

void MoraleManager::UpdateStaffMorale(Staff* staffMember, Staff* manager, float moraleChange)
{
    if (!staffMember || !manager)
        return;
    const float room = RoomAbove(staffMember->_morale, *manager);
    // The manager sets the cap for the others and isn't held to it himself.
    if (staffMember == manager)
        UpdateManagersMorale(*manager, moraleChange);
    else if (moraleChange <= 0)
        AdjustStaffMorale(staffMember, moraleChange);
    else if (room > 0)
        AdjustStaffMorale(staffMember, std::min(moraleChange, room));
}

void MoraleManager::AdjustStaffMorale(Staff* staffMember, float moraleChange)
{
    if (staffMember)
        staffMember->AdjustMorale(GetAdjustedMoraleChange(staffMember->_morale, moraleChange));
}

// A forecast with the same damping as AdjustStaffMorale that changes nobody. The cap set by the
// manager is left out, and a null staff member gives 0.
float MoraleManager::GetNewMoraleAfterMoraleChange(const Staff* staffMember, float moraleChange)
{
    return staffMember ? staffMember->_morale + GetAdjustedMoraleChange(staffMember->_morale, moraleChange) : 0;
}

void MoraleManager::AdjustStaffMoraleByPercentage(Club* club, StaffType staffType, float percentage)
{
    // The figure is passed on as points, not as a share of the current morale: 4 asks for 4 points
    // before cap and damping.
    if (club)
        UpdateStaffMorale(club->GetStaffMember(staffType), club->GetStaffMember(StaffType::Manager), percentage);
}

void MoraleManager::AdjustAllStaffMoraleByPercentage(Club* club, float percentage)
{
    if (!club)
        return;
    const ClubMood mood(*club);
    mood.OfManager(percentage);
    // Here it is a real percentage of the member's own morale, 4 giving 2.4 points at 60, while
    // the manager above is handed the bare number.
    mood.OfOtherStaff([percentage](const Staff& member) { return percentage / 100 * member._morale; });
}

void MoraleManager::AdjustAllPlayersMoraleByPercentage(Club* club, float percentage)
{
    if (club)
        ClubMood(*club).OfPlayers(percentage);
}

void MoraleManager::AdjustPlayersMorale(Player* player, float amount)
{
    // The manager of the player's present club sets the cap; a player without a club keeps his
    // morale.
    if (player && player->_currentClub)
        UpdatePlayersMorale(player, player->_currentClub->GetStaffMember(StaffType::Manager), amount);
}

void MoraleManager::ResetAllPlayersMorale(Club* club)
{
    if (!club)
        return;
    // Written straight into the field, so neither cap nor damping applies and _moraleChange stays
    // as it was.
    for (Player* player : club->_squadController->_allPlayers)
        player->_morale = engine::Random::Real(70, 80);
}

void MoraleManager::PostMoraleUpdateChecks()
{
    CheckAverageSquadMorale(MyClub());
    CheckManagerMorale(MyClub());
}

/// At most every twelve weeks of a season the user hears that his squad is in high spirits, or needs cheering up.
void MoraleManager::CheckAverageSquadMorale(Club* club)
{
    constexpr int kWeeksBetween = 12;
    if (!club || club->_squadController->GetPlayerCount() == 0 || !IsPlayingItsSeason(*club))
        return;
    std::int8_t& lastWeek = User().userMessageData.LastSquadMoraleMessage;
    const int week = DateManager::GetWeek();
    const float morale = club->_squadController->GetSquadMorale();
    // A message in week 10 holds the next one back until week 22; 0 means there has been none yet.
    // From 50 to 80, both included, there is nothing to report. A low mood for which no camp can
    // be held returns here too, without using up the twelve weeks.
    if ((lastWeek > 0 && week < lastWeek + kWeeksBetween) || (morale >= 50 && morale <= 80) ||
        (morale < 50 && !IsCampWorthwhile(*club)))
        return;

    lastWeek = static_cast<std::int8_t>(week);
    Staff* assistant = club->GetAssistantManager();
    if (morale < 50)
        SuggestTreat(HasHiredManager() ? club->GetStaffMember(StaffType::Manager) : assistant,
                     TickerTapePanelType::ManagerRequestMoraleCamp, StoreManager::PurchaseID::MoraleCamp);
    else if (assistant)
        TickerTapeList::NewMessage(assistant, TickerTapePanelType::SquadMoraleHigh, "ButtonOkay", "View Squad", 1);
}

void MoraleManager::CheckManagerMorale(Club* club)
{
    constexpr int kWeeksToSettleIn = 8;
    // Week 9 is the first in which the assistant may speak up.
    if (!club || !HasHiredManager() || DateManager::GetWeek() <= kWeeksToSettleIn)
        return;
    const Staff* manager = club->GetStaffMember(StaffType::Manager);
    if (StaffController::IsReal(manager) && manager->_morale < kGloomy && HasRoomFor(DiaryEvent::managerAwayTrip) &&
        TickerTapeList::CanShowMessage(TickerTapePanelType::ManagerMoraleLow))
        SuggestTreat(club->GetAssistantManager(), TickerTapePanelType::ManagerMoraleLow,
                     StoreManager::PurchaseID::ManagerAwayTrip);
}
