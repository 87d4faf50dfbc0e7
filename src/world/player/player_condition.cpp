#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "messages/social_media_news.h"
#include "messages/ticker_tape_list.h"
#include "squad/injury_data.h"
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
constexpr float kFullFitness = 99;
constexpr float kInjuredFitness = 10, kFitToReturn = 60;
constexpr float kLeastSharp = 50, kSharpest = 99;
}

/// Before a match: older legs tire faster, and other clubs' players catch up on the training since their last match.
void Player::UpdateMatchModifiers(bool ourPlayer)
{
    _fitnessDecrement = -(GetAge() / 2 + 14) / 100.0f;
    if (!ourPlayer)
        UpdateFitnessLevelAndSharpness();
    _statModifier = GetNewStatModifier();
}

Player::Form Player::GetForm() const
{
    return {(_matchSharpness - 95) * 0.002f + 1, _morale * 0.0005f + 0.96f,
            std::clamp(GetWorkRateModifier(), 0.98f, 1.02f)};
}

/// Training since the last update: fitness returns, younger players first; sharpness rises, and whoever has much of it
/// loses a little. A season's training starts on its 26th day.
void Player::UpdateFitnessLevelAndSharpness()
{
    if (IsInjured())
        return;

    const int today = DateManager::GetDayIndex();
    const int lastUpdate = _lastFitnessUpdate > today ? 0 : _lastFitnessUpdate; // else it was last season
    const int days = std::max(today - std::max(lastUpdate, firstTrainingDay), 0);
    const float training = GetSportsScientistScalar() * days;
    _lastFitnessUpdate = today;

    _fitness = std::min(_fitness + training * 100 / (GetAge() / 2.0f + 8), kFullFitness);
    constexpr float kSharp = 87;
    if (_matchSharpness <= kSharp)
        AdjustMatchSharpness(training);
    else
        AdjustMatchSharpness(-std::min(training, _matchSharpness > 96 ? 3.0f : 2.0f));
}

/// What the club's fitness rooms are worth; at the user's club the sports scientist matters too.
float Player::GetSportsScientistScalar() const
{
    if (!_currentClub)
        return 1;
    const float rooms = 0.88f + 0.04f * _currentClub->_fitnessLevel;
    if (_currentClub != MyClub())
        return rooms;

    constexpr float kMost = 0.06f;
    Staff* scientist = _currentClub->GetStaffMember(StaffType::SportsScientist);
    if (!scientist)
        return rooms - kMost;
    return rooms + std::clamp((scientist->GetRating() - _currentClub->GetClubRating()) * 0.01f, -kMost, kMost);
}

/// Fitness that an injured player wins back in a day.
float Player::GetDailyFitnessIncrease() const
{
    const float healing = _currentClub ? _currentClub->GetHealingModifier() : 1;
    return healing * InjuryData::GetInjuryHealRate(_injuryIndex);
}

void Player::ApplyFitnessChange(float change)
{
    _fitness = std::clamp(_fitness + change, 0.0f, kFullFitness);
    CheckForReturnFromInjury();
    _statModifier = GetNewStatModifier();
}

void Player::DecrementFitness(int matchEvents) { ApplyFitnessChange(_fitnessDecrement * matchEvents); }

void Player::AdjustMatchSharpness(float amount)
{
    _matchSharpness = std::clamp(_matchSharpness + amount, kLeastSharp, kSharpest);
}

void Player::DropFitnessAfterBadBehaviour()
{
    if (!IsInjured())
        _matchSharpness = std::min(_matchSharpness, 80.0f);
}

void Player::InjurePlayer(int injury)
{
    _injuryIndex = static_cast<std::int8_t>(injury);
    _fitness = kInjuredFitness;
    AdjustMatchSharpness(-10);

    const int days = GetEstimatedDaysLeftUntilRecovery();
    constexpr int kNews = 30; // days
    if (days >= kNews && _squadStatus == SquadStatus::FirstString && _currentClub != MyClub() &&
        SocialMediaNews::IsOfInterest(_currentClub))
        SocialMediaNews::NewMessage(SocialMediaEntryType::NewsBarInjury, _currentClub, nullptr, this, nullptr);
    constexpr float kLowestFromInjury = 30;
    const float before = _morale;
    if (_morale > kLowestFromInjury)
        _morale = std::max(_morale - (std::min(days / 2, 40) + 10), kLowestFromInjury);
    else
        _morale = std::max(_morale - 1, 0.0f);
    _moraleChange = _morale - before;

    // A good medical centre sends him to specialists at once.
    if (_currentClub && _currentClub->_medicalLevel >= Club::medicalLevelForFreeSpecialistRehab &&
        days >= injuryLengthNeededForSpecialistRehab)
    {
        HalfDaysToRecovery();
        Staff* physio = _currentClub->GetStaffMember(StaffType::Physiotherapist);
        if (_currentClub == MyClub() && physio)
            TickerTapeList::NewMessage(physio, TickerTapePanelType::PhysioSendPlayerRehab, "", "ButtonOkay", 1, _pID);
    }

    // The worst injuries may leave something behind, least in those who look after themselves.
    if (InjuryData::ThreatensCareer(injury) && _behaviour < engine::Random::Below(0, 85))
        AlterPotential(engine::Random::Real(0.95f, 0.99f));
}

int Player::GetEstimatedDaysLeftUntilRecovery() const
{
    if (!IsInjured() || _fitness >= kFitToReturn)
        return 0;
    return engine::Truncate(engine::Rounded((kFitToReturn - _fitness) / GetDailyFitnessIncrease()));
}

/// Specialist rehabilitation.
void Player::HalfDaysToRecovery()
{
    TickerTapeList::RemoveEntriesOfType(TickerTapePanelType::ManagerRequestPlayerRehab, _pID, -1, -1);
    if (IsInjured() && _fitness < kFitToReturn)
        _fitness += (kFitToReturn - _fitness) / 2;
}

/// A day of an injured player.
void Player::UpdateRecovery()
{
    _fitness += GetDailyFitnessIncrease();
    AdjustMatchSharpness(-3);
    CheckForReturnFromInjury();
}

void Player::CheckForReturnFromInjury()
{
    if (!IsInjured() || _fitness < kFitToReturn)
        return;
    _fitness = kFitToReturn;
    _injuryIndex = -1;
    _moraleChange = (90 - _morale) / 2;
    _morale += _moraleChange;

    if (!_currentClub || _currentClub != MyClub() || !IsFootballRole(User().userRole))
        return;
    Staff* physio = _currentClub->GetStaffMember(StaffType::Physiotherapist);
    if (!physio)
        return;
    if (physio->_staffID == -1)
        TickerTapeList::NewMessage(physio, TickerTapePanelType::PhysioPlayerReturn, "", "ButtonOkay", 0, _pID);
    else
        TickerTapeList::NewMessage(physio, TickerTapePanelType::PhysioPlayerReturn, "ButtonOkay", "ViewInjuredPlayers",
                                   0, _pID);
}

/// Asked daily: whether a broken leg or torn ligament ends the career, decided once, when some 150 days are left.
/// One chance in ten at 27, certain from 36.
bool Player::CheckForInjuryRetirement()
{
    constexpr int kLegFracture = 1, kLigamentTear = 3, kDecisionDays = 150;
    if (GetAge() < 27 || IsOnLoan() || (_injuryIndex != kLegFracture && _injuryIndex != kLigamentTear))
        return false;
    const float daily = GetDailyFitnessIncrease();
    const auto isFarOff = [&](float fitness) { return (kFitToReturn - fitness) / daily >= kDecisionDays; };
    return isFarOff(_fitness) && !isFarOff(_fitness + daily) && engine::Random::Below(0, 100) < 10 * GetAge() - 260;
}
