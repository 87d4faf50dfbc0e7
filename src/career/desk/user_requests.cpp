#include "career/desk/user_requests.h"

#include "messages/ticker_tape_list.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

void UserRequests::ChangePhilosophy()
{
    Club* club = MyClub();
    if (!club)
        return;
    for (const auto question :
         {TickerTapePanelType::BoardSetPhilosophy, TickerTapePanelType::BoardSetPhilosophyForCustom})
        TickerTapeList::RemoveEntriesOfType(question); // a new job's is answered here
    TickerTapeList::NewMessage(club, TickerTapePanelType::BoardSetPhilosophy, "KeepPlayingStyle", "ButtonOkay",
                               TickerTapeList::kFirst, club->_playingStyle);
}

bool UserRequests::MayResign() { return MyClub() && User().userRole != UserRole::Chairman; }

void UserRequests::Resign()
{
    if (!MayResign())
        return;
    if (User().CanResignFromJob())
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ResignationRequestAccept, "Back", "BtnYes",
                                   TickerTapeList::kFirst);
    else
        TickerTapeList::NewMessage(MyClub(), TickerTapePanelType::ResignationRequestReject, "", "ButtonOkay",
                                   TickerTapeList::kFirst);
}

void UserRequests::RestartGame()
{
    const DialogueSpeaker speaker = MyClub() ? DialogueSpeaker(MyClub()) : DialogueSpeaker(Utils::GetRandomAgent());
    TickerTapeList::NewMessage(speaker, TickerTapePanelType::Restart, "No_Thanks", "WillBeFilledInThroughTickerTape",
                               TickerTapeList::kFirst);
}
