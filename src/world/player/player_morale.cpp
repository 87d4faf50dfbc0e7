#include "engine/core/numbers.h"
#include "engine/text/text_util.h"
#include "messages/ticker_tape_list.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>
#include <cmath>

/// A very unhappy player refuses to renew his contract. Good news changes his mind while there is time left.
void Player::AdjustMorale(float moraleChange)
{
    if (std::isnan(moraleChange))
        return;
    _morale = std::clamp(_morale + moraleChange, 0.0f, 100.0f);
    _moraleChange = moraleChange;

    constexpr float kContent = 61, kVeryUnhappy = 20;
    if (_wontRenew)
    {
        if (moraleChange > 0 && _morale > kContent && GetRemainingContractDays() >= GetDaysToContractDeadline())
            _wontRenew = false;
    }
    else if (_morale < kVeryUnhappy && _squadStatus != SquadStatus::Prospects)
    {
        TickerTapeList::NewMessage(this, TickerTapePanelType::PlayerVeryUnhappy, "", "ButtonOkay");
        SetWontRenewContract();
    }
}

void Player::AdjustBehaviourByAmount(float amount) { AdjustBehaviourByAmountWithMinClamp(amount, 1); }

void Player::AdjustBehaviourByAmountWithMinClamp(float amount, int minClamp)
{
    constexpr float kBest = 95;
    const float lowest = std::min(static_cast<float>(minClamp), kBest);
    _behaviour = engine::Truncate<std::uint8_t>(std::clamp(_behaviour + amount, lowest, kBest));
}

float Player::GetWorkRate() const { return _behaviour / 50.0f + 97.5f + _aggression / 60.0f + _personality / 120.0f; }
float Player::GetWorkRateModifier() const { return GetWorkRate() / 100; }

std::string Player::GetConditionStr() const
{
    using engine::Terms;
    if (IsInjured())
        return Utils::StringFormat(Terms::Get("Injured"),
                                   engine::SmallInitial(GetEstimatedDaysLeftUntilRecoveryString()));
    if (_fitness >= 90)
        return Terms::Get("TopCond");
    if (_fitness >= 80)
        return Terms::Get("GoodCond");
    return Terms::Get(_fitness >= 70 ? "AveCond" : "PoorCond");
}

std::string Player::GetEstimatedDaysLeftUntilRecoveryString() const
{
    using engine::Terms;
    const int days = GetEstimatedDaysLeftUntilRecovery();
    if (days <= 3)
        return Terms::Get("afewdays");
    if (days <= 7)
        return Terms::Get("Up_to_1_week");
    if (days <= 90)
        return Utils::StringFormat(Terms::Get("Approx_0_weeks"), (days + 6) / 7);
    return Utils::StringFormat(Terms::Get("Approx_0_months"), days / 30);
}

std::string Player::GetPersonalityString() const { return Utils::GetPlayerPersonalityString(_personality); }
std::string Player::GetBehaviourString() const { return Utils::GetBehaviourString(_behaviour); }
std::string Player::GetAggressionString() const { return Utils::GetAggressionString(_aggression); }
std::string Player::GetWorkRateString() const { return Utils::GetWorkRateString(GetWorkRate()); }
