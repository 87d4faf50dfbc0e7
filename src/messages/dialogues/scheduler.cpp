#include "messages/ticker_tape_list.h"

#include "calendar/game_controller.h"
#include "engine/core/enum_names.h"
#include "engine/core/guard.h"
#include "goals/rewards/season_rewards.h"
#include "goals/rewards_list.h"
#include "messages/newspaper.h"
#include "show/dialogues.h"
#include "world/persistence/data_manager.h"

#include <algorithm>

namespace
{
/// What comes before any dialogue, the most urgent first.
constexpr const Show::Turn* kBeforeDialogues[] = {
    &Show::TurnOfSeasonRewards, &Show::TurnOfNewSigning,   &Show::TurnOfTvTransition, &Show::TurnOfDailyReward,
    &Show::TurnOfTeamAward,     &Show::TurnOfPhoneCall,    &Show::TurnOfRatingPrompt, &Show::TurnOfHeadline,
    &Show::TurnOfReward,        &Show::TurnOfSeasonAwards,
};

/// One whose words can't be put together must not hold up all behind it.
bool HasSomethingToSay(const TickerTapeEntry& entry)
{
    try
    {
        return TickerTapeEntry::GetMessage(entry).has_value();
    }
    catch (const std::exception& error)
    {
        engine::Log::Error("{} failed with exception {}", engine::NameOf(entry.panelType), error.what());
        return false;
    }
}

template <class Wanted>
TickerTapeEntry* FirstDue(Wanted isWanted)
{
    auto& queue = TickerTapeList::tickerMessages;
    if (TickerTapeList::onScreen && !TickerTapeList::IsShowingMsg()) // the scene changed under it
        queue.insert(queue.begin(), *std::exchange(TickerTapeList::onScreen, std::nullopt));
    std::erase_if(queue, [](const TickerTapeEntry& entry) { return entry.IsDue() && !HasSomethingToSay(entry); });
    const auto found = std::ranges::find_if(queue, [&](const auto& entry) { return entry.IsDue() && isWanted(entry); });
    return found == queue.end() ? nullptr : &*found;
}
}

TickerTapeEntry* TickerTapeList::GetNextEntry()
{
    return FirstDue([](const TickerTapeEntry&) { return true; });
}

TickerTapeEntry* TickerTapeList::GetNextEntryOfType(TickerTapePanelType tickerTapeMessage)
{
    return FirstDue([&](const TickerTapeEntry& entry) { return entry.panelType == tickerTapeMessage; });
}

/// While the user plans his training, only the coach may interrupt him.
TickerTapeEntry* TickerTapeList::GetNextEntryToShow()
{
    if (!Show::IsSchedulingTraining())
        return GetNextEntry();
    TickerTapeEntry* objection = GetNextEntryOfType(TickerTapePanelType::CoachTrainingAmend);
    return objection ? objection : GetNextEntryOfType(TickerTapePanelType::CoachCancelDayOff);
}

int TickerTapeList::GetAvailableEntries()
{
    return static_cast<int>(std::ranges::count_if(tickerMessages, &TickerTapeEntry::IsDue));
}

TickerTapeEntry TickerTapeList::Take(const TickerTapeEntry& entry)
{
    TickerTapeEntry taken = entry;
    RemoveEntry(&entry);
    return taken;
}

void TickerTapeList::AdvanceDay()
{
    Newspaper::AdvanceDay();
    inTalks.reset(); // no talks last overnight
    for (TickerTapeEntry& entry : tickerMessages)
        if (entry.delay > 0)
            --entry.delay;
    // How somebody is treated was queued as he went down, before the news of his injury.
    std::ranges::stable_partition(tickerMessages, [](const TickerTapeEntry& entry) {
        return entry.panelType != TickerTapePanelType::PhysioSendPlayerRehab;
    });
    const bool needsUser = GetAvailableEntries() > 0 || Newspaper::IsPendingNewsPaperHeadline() ||
                           RewardsList::IsPendingReward() || SeasonRewards::IsPending();
    if (GameController* game = GameController::Instance(); game && needsUser)
        game->HaltAdvance();
}

bool TickerTapeList::IsShowingMsg() { return Show::DialogueState() == DialoguePopUpState::Showing; }

void TickerTapeList::ShowNextMessage()
{
    const DataManager* data = DataManager::Instance();
    if (!data || !data->CurrentUser || GameController::pauseMessagesWhileNewClubSetUp || Show::IsCalendarActive() ||
        IsShowingMsg())
        return;
    if (std::ranges::any_of(kBeforeDialogues, [](const Show::Turn* turn) { return (*turn)(); }))
        return;
    if (Show::DialogueState() == DialoguePopUpState::Absent)
        return;
    while (const TickerTapeEntry* next = GetNextEntryToShow())
        if (Show::Dialogue(Take(*next)))
            return;
}
