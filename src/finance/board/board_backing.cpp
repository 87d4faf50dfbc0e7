#include "finance/board/board_backing.h"

#include "finance/club_post.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/morale/user_morale_data.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

constexpr float kBoardDoubtsBelow = 30;

/// Nobody speaks up for a caretaker.
bool BoardBacking::BackManagerAvailable()
{
    return UserRunsBusiness() && MyClub() && !MyClub()->_staffController->IsVacant(StaffType::Manager) &&
           User().userMoraleData.boardConfidenceInManager < kBoardDoubtsBelow &&
           !User().userMessageData.TalkToBoardManagerBacked;
}

bool BoardBacking::BackYourselfAvailable()
{
    const int month = DateManager::gameDate.Month();
    return (month >= September || month <= May) && User().userMoraleData.boardConfidenceInYou < kBoardDoubtsBelow &&
           !User().userMessageData.TalkToBoardDirectorBacked;
}

void BoardBacking::BackManager()
{
    User().userMessageData.TalkToBoardManagerBacked = true;
    MoraleManager::UpdateBoardConfidenceInManager(10);
    TellUser(MyClub(), TickerTapePanelType::MTB_BackManager, TickerTapeList::kFirst);
}

void BoardBacking::WinBoardRound()
{
    User().userMessageData.TalkToBoardDirectorBacked = true;
    MoraleManager::UpdateBoardConfidenceInYou(15);
    User().userMessageData.PendingPhoneCall = PhoneCallType::None; // a board that has just backed him doesn't ring
}

void BoardBacking::BackUser()
{
    WinBoardRound();
    TellUser(MyClub(), TickerTapePanelType::BoardBackMe, TickerTapeList::kFirst);
}
