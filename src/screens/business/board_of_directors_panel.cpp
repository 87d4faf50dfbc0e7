#include "screens/business/board_of_directors_panel.h"

#include "engine/core/numbers.h"
#include "engine/text/terms.h"
#include "finance/board/board_backing.h"
#include "finance/board/board_expectations.h"
#include "finance/board/board_requests.h"
#include "finance/board/season_review.h"
#include "finance/club_post.h"
#include "presentation/money/money_views.h"
#include "presentation/people/avatar_3d.h"
#include "screens/business/business_views.h"
#include "screens/goals/records/targets_expectations_panel.h"
#include "show/staff.h"
#include "squad/morale/board_mood.h"
#include "squad/morale/trust_points.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/avatar_seed.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
void ShowBoardroom(View screen, Club& club)
{
    const RUDUser& user = User();
    const float mood = MoodOfBoard(user.userMoraleData);
    Avatar3D& figure = screen["figure"].As<Avatar3D>();
    figure.SetFromSeed(user.userRole == UserRole::Chairman ? user._avatar : AvatarSeed::GetSeedForBoard(&club), &club);
    figure.SetMood(Avatar3D::MoodAt(mood));
    screen["moodText"].Term("MoodWMorale", Utils::GetMoraleString(mood));
    screen["mood"].Value(mood);
    screen["moodChange"].Value(user.userMoraleData.BoardMoraleChange);
    screen["ways"].Facts({{"JobsBoardStyle", club.GetBoardStyleString()},
                          {"JobsBoardType", club.GetBoardTypeString()},
                          {"JobsPlayingStyle", Utils::GetPlayingStyleString(club._playingStyle)}});
    MoneyViews::ShowHealth(screen["health"], club);
    screen["reputation"].Value(engine::Truncate(club.GetClubAttractiveness()));
}

void ShowExpectation(View screen, Club& club)
{
    const bool isUnderWay = IsTargetUnderWay(club), isBehind = !HasReachedTarget(club);
    screen["aims"].Term(User().userRole == UserRole::Chairman ? "HubOwnTarget" : "BoardExpects");
    screen["expected"].Text(WithWorstPlace(club.GetExpectedFinishAsString(), club.GetExpectedFinish(), club));
    screen["position"].Show(isUnderWay).Text(club.GetCurrentPositionString());
    screen["course"].Value(-club.GetRankDifference());
    screen["verdict"]
        .Show(isUnderWay)
        .Term(isBehind ? "JobsBelowTarget" : "JobsOnTarget")
        .Style(isBehind ? "warn" : "good");
    screen["atRisk"].Show(IsUsersJobAtRisk(club));
    screen["targets"].As<TargetsExpectationsPanel>().UpdatePanel();
}

std::vector<BusinessViews::Judge> JudgesOf(UserRole role)
{
    using enum BusinessViews::Judge;
    if (role == UserRole::Chairman)
        return {FansOfUser, BoardOfFinances, BoardOfManager, ManagerOfUser};
    if (role == UserRole::Director)
        return {BoardOfUser, BoardOfManager, BoardOfFinances};
    return {BoardOfUser, BoardOfFinances};
}
}

void BoardOfDirectorsPanel::Bind(engine::Binder& layout)
{
    BusinessPanel::Bind(layout);
    layout.On("MeetTheBoard", BoardRequests::MeetTheBoard);
    layout.On("ChangeRole", BoardRequests::AskToChangeRole);
    layout.On("BackManager", [this] { Settle(BoardRequests::BuyBackingForManager(), CoinPopUpReason::NotEnoughDP); });
    layout.On("BackMe", [this] { Settle(BoardRequests::BuyBackingForUser(), CoinPopUpReason::NotEnoughDP); });
    layout.On("Manager", std::cref(Show::OwnManager));
}

void BoardOfDirectorsPanel::Fill(View screen, Club& club)
{
    using enum ConstructionType;
    const UserRole role = User().userRole;
    ShowBoardroom(screen, club);
    ShowExpectation(screen, club);
    BusinessViews::ShowConfidence(screen["confidence"], club, JudgesOf(role));
    const bool isJudged = User().userRole != UserRole::Chairman;
    screen["noSay"].Show(!User().userMessageData.WillClubLetPlayerManagerHandleTransaction());
    BusinessViews::ShowReasons(screen, club, isJudged ? WhatBoardWeighs(club) : std::vector<TrustPoint>());

    screen["backManager"]
        .Show(BoardBacking::BackManagerAvailable())
        .DirectorPoints(StoreManager::GetStandardDirectorsActionCost());
    screen["backMe"]
        .Show(role != UserRole::Chairman && BoardBacking::BackYourselfAvailable())
        .DirectorPoints(StoreManager::GetBoardBackMeDPCost());
    screen["backMeOnce"].Show(screen["backMe"].IsShown());
    screen["manager"].Show(UserRunsBusiness());
    screen["manager"].Term(club._staffController->IsVacant(StaffType::Manager) ? "HubFindManager" : "HubYourManager");
    screen["changeRole"].Show(role == UserRole::Coach);
    screen["meet"].Show(role != UserRole::Chairman);

    std::vector wishes = {trainingGround, academy, fitness, medical, scouting};
    std::erase_if(wishes, std::not_fn(BoardRequests::CanAskFor));
    screen["requests"].Show(!UserRunsBusiness());
    screen["wishes"].Rows(wishes, [&club](View row, ConstructionType building) {
        row.Text(Utils::GetFacilityTypeString(building)).OnClick([building] { BoardRequests::AskFor(building); });
        row["caption"].Term("BoardAskForLevel", club.GetFacilityLevel(building) + 1);
    });
}
