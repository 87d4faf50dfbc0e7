#include "career/press_statements.h"

#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr float kGoodwillGained = 0.2f; // of what there is

template <class Week>
void Publish(NewsPaperHeadline headline, Week& lastMade)
{
    lastMade = static_cast<Week>(DateManager::GetWeek());
    Newspaper::SetPendingNewspaper(headline, -1, {}, -1, -1, 1);
}
}

void PressStatements::OnTargetsWillBeHit()
{
    const UserMoraleData& trust = User().userMoraleData;
    MoraleManager::UpdateBoardConfidenceInYou(kGoodwillGained * trust.boardConfidenceInYou);
    MoraleManager::UpdateBoardConfidenceInManager(kGoodwillGained * trust.boardConfidenceInManager);
    MoraleManager::UpdateFansConfidenceInYou(kGoodwillGained * trust.fansConfidenceInYou);
    Publish(NewsPaperHeadline::TargetsWillBeHit, User().userMessageData.PressStatementTargetsWillBeHitTriggered);
}

void PressStatements::OnManagerDoingGood()
{
    const UserMoraleData& trust = User().userMoraleData;
    MoraleManager::UpdateBoardConfidenceInManager(kGoodwillGained * trust.boardConfidenceInManager);
    MoraleManager::UpdateFansConfidenceInManager(kGoodwillGained * trust.fansConfidenceInManager);
    Publish(NewsPaperHeadline::ManagerDoingGood, User().userMessageData.PressStatementManagerDoingGoodTriggered);
}

void PressStatements::OnPosNotAcceptable()
{
    MoraleManager::UpdateBoardConfidenceInYou(10);
    MoraleManager::UpdateFansConfidenceInYou(10);
    Publish(NewsPaperHeadline::PosNotAcceptable, User().userMessageData.PressStatementPosNotAcceptableTriggered);
}

void PressStatements::OnStaffStrong()
{
    MoraleManager::AdjustAllStaffMoraleByPercentage(MyClub(), 15);
    Publish(NewsPaperHeadline::StaffStrong, User().userMessageData.PressStatementStaffStrongTriggeredThisSeason);
}

void PressStatements::OnSquadBelief()
{
    MoraleManager::AdjustAllPlayersMoraleByPercentage(MyClub(), 10);
    MoraleManager::UpdateBoardConfidenceInYou(5);
    Publish(NewsPaperHeadline::SquadBelief, User().userMessageData.PressStatementSquadBeliefTriggered);
}
