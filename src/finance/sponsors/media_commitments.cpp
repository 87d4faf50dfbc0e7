#include "finance/media_commitments.h"

#include "engine/text/terms.h"
#include "finance/money.h"
#include "squad/morale/morale_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
struct MediaEvent
{
    const char* term;
    int coins;
    float fans, board, media;
};
constexpr MediaEvent kMediaEvents[] = {
    {"MCCharityEvent", 150, 3, 2, 6},
    {"MCMotivationalTalk", 300, 0, 0, 4},
    {"MCFootballDinner", 400, 0, 2, 2},
    {"MCLMAFundraiser", 400, 0, 2, 4},
    {"MCFIFAEvent", 100, 0, 2, 2},
    {"MCCharityWalk", 500, 2, 1, 8},
    {"MCPFAEvent", 500, 0, 2, 4},
    {"MCGrassrootsTeam", 750, 2, 1, 8},
    {"MCRefereesEvent", 1000, 0, 2, 8},
    {"MCSportsDinner", 1000, 1, 2, 10},
    {"MCPressCharity_Match", 1000, 2, 2, 10},
};
static_assert(std::size(kMediaEvents) == static_cast<std::size_t>(MediaCommitmentType::Count));

MediaEvent EventOf(MediaCommitmentType event)
{
    return Money::Step(kMediaEvents, static_cast<int>(event) + 1, MediaEvent{"", 0, 0, 0, 0});
}

void Impress(float fans, float board, float media)
{
    MoraleManager::UpdateFansConfidenceInYou(fans);
    MoraleManager::UpdateBoardConfidenceInYou(board);
    User().AddMediaRating(media);
}
}

std::string MediaCommitments::GetMediaEventString(MediaCommitmentType event)
{
    return engine::Terms::Get(EventOf(event).term);
}

int MediaCommitments::GetMediaEventCost(MediaCommitmentType event) { return EventOf(event).coins; }

bool MediaCommitments::Accept(MediaCommitmentType event)
{
    const MediaEvent invitation = EventOf(event);
    if (!User().SpendCoins(invitation.coins))
        return false;
    Impress(invitation.fans, invitation.board, invitation.media);
    return true;
}

/// The press forgives half.
void MediaCommitments::Decline(MediaCommitmentType event)
{
    const MediaEvent invitation = EventOf(event);
    Impress(-invitation.fans, -invitation.board, -invitation.media / 2);
}
