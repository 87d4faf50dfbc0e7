#include "engine/core/numbers.h"
#include "squad/morale/user_morale_data.h"
#include "world/persistence/data_manager.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
constexpr float kDefault = 70;
constexpr float kLost = 40;
constexpr float kFailedBid = -10;
constexpr float kAwfulBid = -40;
constexpr float kDeal = 40;
constexpr float kBribe = 50;

/// The dodgy agent and strangers keep no grudge.
float* ConfidenceOf(int agent)
{
    auto& all = DataManager::UserMoraleData()->agentConfidenceInYou;
    return agent >= 0 && agent < static_cast<int>(all.size()) ? &all[static_cast<std::size_t>(agent)] : nullptr;
}

float* ConfidenceOf(PlayStyle style) { return ConfidenceOf(std::max(static_cast<int>(style) - 1, 0)); }

bool IsLost(const float* confidence) { return confidence && *confidence < kLost; }
}

void Utils::SetAgentConfidenceInYou(PlayStyle p, int confidence)
{
    if (float* entry = ConfidenceOf(p))
        *entry = std::clamp(confidence, 0, 100);
}

int Utils::GetAgentConfidenceInYou(PlayStyle p)
{
    const float* entry = ConfidenceOf(p);
    return engine::Truncate(entry ? *entry : kDefault);
}

void Utils::AdjustAgentConfidenceInYou(int agent, float adjustment)
{
    if (float* entry = ConfidenceOf(agent))
        *entry = std::clamp(*entry + adjustment, 0.0f, 100.0f);
}

bool Utils::HasAgentLostConfidenceInYou(Staff* staff) { return IsLost(ConfidenceOf(GetAgent(staff))); }
bool Utils::HasAgentLostConfidenceInYou(Player* player) { return IsLost(ConfidenceOf(GetAgent(player))); }

void Utils::DropAgentConfidenceOnFailedBid(Player* player) { AdjustAgentConfidenceInYou(GetAgent(player), kFailedBid); }
void Utils::DropAgentConfidenceOnFailedBid(Staff* staff) { AdjustAgentConfidenceInYou(GetAgent(staff), kFailedBid); }
void Utils::DropAgentConfidenceOnAwfulBid(Player* player) { AdjustAgentConfidenceInYou(GetAgent(player), kAwfulBid); }
void Utils::DropAgentConfidenceOnAwfulBid(Staff* staff) { AdjustAgentConfidenceInYou(GetAgent(staff), kAwfulBid); }
void Utils::BoostAgentConfidenceOnSuccessfulDeal(Player* player)
{
    AdjustAgentConfidenceInYou(GetAgent(player), kDeal);
}
void Utils::BoostAgentConfidenceOnSuccessfulDeal(Staff* staff) { AdjustAgentConfidenceInYou(GetAgent(staff), kDeal); }
void Utils::BoostAgentConfidenceOnBribe(int agent) { AdjustAgentConfidenceInYou(agent, kBribe); }

void Utils::ResetAllAgentsConfidenceInYou() { DataManager::UserMoraleData()->agentConfidenceInYou.fill(kDefault); }
/// Agents forget by the next day.
void Utils::UpdateAllAgentsConfidenceInYou() { ResetAllAgentsConfidenceInYou(); }
