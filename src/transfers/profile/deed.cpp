#include "transfers/profile/deed.h"

#include "engine/text/terms.h"
#include "messages/wordings.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

bool Deed::Paid(bool paid) const
{
    if (!paid)
        Show::BuyCoins(coins > 0 ? CoinPopUpReason::NotEnoughCoins : CoinPopUpReason::NotEnoughDP);
    return paid;
}

bool BelongsToUser(const Player& player)
{
    return MyClub() && (player.HomeClub() == MyClub() || player.IsOnLoanFromUser());
}

bool PlaysForUser(const Player& player) { return MyClub() && player.GetClub() == MyClub(); }

bool IsJune() { return DateManager::gameDate.Month() == June; }

void AskUser(DialogueSpeaker speaker, TickerTapePanelType kind, const char* back, const char* advance, int param1,
             int param2, int param3, const std::string& stringParam)
{
    TickerTapeList::NewMessage(speaker, kind, back, advance, TickerTapeList::kFirst, param1, param2, param3,
                               stringParam);
}

void TellUser(DialogueSpeaker speaker, TickerTapePanelType kind, int param1)
{
    AskUser(speaker, kind, "", "ButtonOkay", param1);
}

void BoardSays(const char* term) { TickerTapeList::ShowWarning(MyClub(), engine::Terms::Get(term)); }

void AgentSays(Player& player, const char* term, bool mayPersuade)
{
    const std::string words = engine::Terms::Get(Wordings::Next(term));
    if (mayPersuade)
        TickerTapeList::ShowWarning(Utils::GetAgent(&player), words, &player);
    else
        TickerTapeList::ShowWarning(Utils::GetAgent(&player), words);
}
