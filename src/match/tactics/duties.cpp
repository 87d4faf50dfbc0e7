#include "match/tactics/duties.h"

#include "world/my_club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

constexpr int UserMessageData::*kDutyHolders[] = {
    &UserMessageData::UserSetClubCornerLeftTaker, &UserMessageData::UserSetClubCornerRightTaker,
    &UserMessageData::UserSetClubFreeKickTaker, &UserMessageData::UserSetClubPenaltyTaker,
    &UserMessageData::UserSetClubCaptain};

float Duties::Skill(PlayerSelectionOptions duty, const Player& player)
{
    if (duty == PlayerSelectionOptions::Captain)
        return static_cast<float>(player.GetRoundedOverallRating());
    return duty <= PlayerSelectionOptions::CornerRightTaker ? player.GetMidfielding() : player.GetFinishing(false);
}

std::vector<Player*> Duties::Candidates(PlayerSelectionOptions duty, std::span<Player* const> players)
{
    std::vector<Player*> candidates(players.begin(), players.end());
    std::erase_if(candidates, [duty](const Player* player) {
        return !player || (duty == PlayerSelectionOptions::Captain && player->IsAcademyPlayer());
    });
    std::ranges::stable_sort(candidates, std::greater(), [duty](const Player* player) { return Skill(duty, *player); });
    return candidates;
}

int& Duties::Holder(PlayerSelectionOptions duty)
{
    return User().userMessageData.*kDutyHolders[static_cast<int>(duty)];
}

std::vector<int> Duties::Holders()
{
    std::vector<int> holders;
    for (const auto holder : kDutyHolders)
        holders.push_back(User().userMessageData.*holder);
    return holders;
}
