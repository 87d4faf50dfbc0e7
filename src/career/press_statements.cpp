#include "career/press_statements.h"

#include "messages/newspaper.h"
#include "squad/morale/morale_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
constexpr float kGoodwillGained = 0.2f; // of what there is

template <class Mark>
void PublishStatement(NewsPaperHeadline headline, Mark UserMessageData::*mark)
{
    User().userMessageData.*mark = static_cast<Mark>(std::is_same_v<Mark, bool> ? 1 : DateManager::GetWeek());
    Newspaper::SetPendingNewspaper(headline, -1, {}, -1, -1, 1);
}
}

void PressStatements::OnTargetsWillBeHit()
{
    const UserMoraleData& trust = User().userMoraleData;
    MoraleManager::UpdateBoardConfidenceInYou(kGoodwillGained * trust.boardConfidenceInYou);
    MoraleManager::UpdateBoardConfidenceInManager(kGoodwillGained * trust.boardConfidenceInManager);
    MoraleManager::UpdateFansConfidenceInYou(kGoodwillGained * trust.fansConfidenceInYou);
    PublishStatement(NewsPaperHeadline::TargetsWillBeHit, &UserMessageData::PressStatementTargetsWillBeHitTriggered);
}

void PressStatements::OnManagerDoingGood()
{
    const UserMoraleData& trust = User().userMoraleData;
    MoraleManager::UpdateBoardConfidenceInManager(kGoodwillGained * trust.boardConfidenceInManager);
    MoraleManager::UpdateFansConfidenceInManager(kGoodwillGained * trust.fansConfidenceInManager);
    PublishStatement(NewsPaperHeadline::ManagerDoingGood, &UserMessageData::PressStatementManagerDoingGoodTriggered);
}

void PressStatements::OnPosNotAcceptable()
{
    MoraleManager::UpdateBoardConfidenceInYou(10);
    MoraleManager::UpdateFansConfidenceInYou(10);
    PublishStatement(NewsPaperHeadline::PosNotAcceptable, &UserMessageData::PressStatementPosNotAcceptableTriggered);
}

void PressStatements::OnStaffStrong()
{
    MoraleManager::AdjustAllStaffMoraleByPercentage(MyClub(), 15);
    PublishStatement(NewsPaperHeadline::StaffStrong, &UserMessageData::PressStatementStaffStrongTriggeredThisSeason);
}

void PressStatements::OnSquadBelief()
{
    MoraleManager::AdjustAllPlayersMoraleByPrecentage(MyClub(), 10);
    MoraleManager::UpdateBoardConfidenceInYou(5);
    PublishStatement(NewsPaperHeadline::SquadBelief, &UserMessageData::PressStatementSquadBeliefTriggered);
}
