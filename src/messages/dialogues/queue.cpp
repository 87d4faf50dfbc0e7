#include "messages/ticker_tape_list.h"

#include "engine/core/enum_names.h"
#include "engine/core/json.h"
#include "messages/dialogues/dialogues.h"
#include "messages/dialogues/table/talk.h"
#include "messages/wordings.h"
#include "show/dialogues.h"
#include "world/date_manager.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/player.h"
#include "world/util/debug_manager.h"

#include <algorithm>
#include <sstream>

namespace
{
struct Restriction
{
    TickerTapePanelType kind;
    int weeks;
};

// Kinds that would nag, and the weeks between two of them. Saves keep their last weeks in this order.
constexpr Restriction kRestrictedTickerTapes[] = {
    {TickerTapePanelType::ManagerUpgradeRequest, 13},
    {TickerTapePanelType::ManagerMoraleLow, 9},
    {TickerTapePanelType::AcademyFacilitiesPoor, 13},
    {TickerTapePanelType::PlayersWantStyleChange, 13},
    {TickerTapePanelType::CoachDoesntSuitManager, 9},
    {TickerTapePanelType::PlayerDislikesManager, 7},
    {TickerTapePanelType::PlayerLikesManager, 7},
    {TickerTapePanelType::PlayerDislikesCoach, 7},
    {TickerTapePanelType::PlayerLikesCoach, 7},
    {TickerTapePanelType::PlayerDoesntLikeTrainingGround, 4},
    {TickerTapePanelType::PlayerLikesManagerStyle, 9},
    {TickerTapePanelType::PlayerSquadNotStrongEnough, 9},
    {TickerTapePanelType::ManagerRequestFitnessCamp, 6},
    {TickerTapePanelType::PlayerINeedToPlayMore, 3},
    {TickerTapePanelType::ScoutPotentialReport, 100}, // once a season
    {TickerTapePanelType::UpgradeCoachingBadge, 9},
    {TickerTapePanelType::BoardBuyCoins, 9},
    {TickerTapePanelType::FanBoostRequest, 13},
    {TickerTapePanelType::UpgradeFacReq, 13},
    {TickerTapePanelType::ManagerConcernsSportsS, 3},
    {TickerTapePanelType::ScoutReqHire, 9},
    {TickerTapePanelType::U23Needplayers, 4},
    {TickerTapePanelType::U23Loanplayers, 4},
    {TickerTapePanelType::ManagerUnhappyAtYou, 4},
    {TickerTapePanelType::PlayersMoansAboutTrainingToRelaxed, 4},
    {TickerTapePanelType::SportsScientistTrainingAdvice, 4},
    {TickerTapePanelType::PlayersAskforChange, 13},
    {TickerTapePanelType::Physiorequestupgrade, 11},
    {TickerTapePanelType::SportsSrequestsUpgrade, 11},
    {TickerTapePanelType::BoardConfidenceInYou, 6},
};
static_assert(std::size(kRestrictedTickerTapes) == TickerTapeList::lastRestrictedWeekShown.size());

constexpr std::int8_t kNotThisSeason = -1;

std::optional<std::size_t> RestrictionOf(TickerTapePanelType kind)
{
    using enum TickerTapePanelType;
    if (kind == SSSquadAdvice || kind == SStreatmentplan) // the sports scientist gives one piece of advice at a time
        kind = SportsScientistTrainingAdvice;
    const auto found = std::ranges::find(kRestrictedTickerTapes, kind, &Restriction::kind);
    if (found == std::end(kRestrictedTickerTapes))
        return std::nullopt;
    return static_cast<std::size_t>(found - kRestrictedTickerTapes);
}
}

template <class Archive>
void TickerTapeEntry::JsonFields(Archive& io)
{
    io("staffID", staffID);
    io("playerID", playerID);
    io("clubID", clubID);
    io("agent", agent);
    io("panelType", panelType);
    io("backBtnText", backBtnText);
    io("advanceBtnText", advanceBtnText);
    io("delay", delay);
    io("param1", param1);
    io("param2", param2);
    io("param3", param3);
    io("stringParam", stringParam);
    io("wording", wording);
}

void TickerTapeList::NewMessage(DialogueSpeaker speaker, TickerTapePanelType panelType, const std::string& backBtnText,
                                const std::string& advanceBtnText, int delay, int param1, int param2, int param3,
                                const std::string& stringParam)
{
    if (!DebugManager::CanReceiveMessages)
        return;
    TickerTapeEntry entry = {.panelType = panelType,
                             .backBtnText = backBtnText,
                             .advanceBtnText = advanceBtnText,
                             .delay = delay,
                             .param1 = param1,
                             .param2 = param2,
                             .param3 = param3,
                             .stringParam = stringParam,
                             .wording = Wordings::Turn(engine::NameOf(panelType))};
    if (Staff** staff = std::get_if<Staff*>(&speaker))
        entry.SetMsgStaff(*staff);
    else if (Player** player = std::get_if<Player*>(&speaker))
        entry.SetMsgPlayer(*player);
    else if (Club** club = std::get_if<Club*>(&speaker))
        entry.SetMsgClub(*club);
    else
        entry.agent = std::get<int>(speaker);
    if (entry.HasSameSpeakerAs(TickerTapeEntry()))
        return;

    Dialogues::Prepare(entry);
    tickerMessages.insert(delay == kFirst ? tickerMessages.begin() : tickerMessages.end(), std::move(entry));
    NewMessageGeneric(panelType, delay);
}

void TickerTapeList::NewMessageGeneric(TickerTapePanelType panelType, int delay)
{
    MessageTriggered(panelType);
    if (delay < 1 && Show::DialogueState() == DialoguePopUpState::Closed)
        ShowNextMessage();
}

void TickerTapeList::MessageTriggered(TickerTapePanelType message)
{
    if (const auto place = RestrictionOf(message))
        lastRestrictedWeekShown[*place] = static_cast<std::int8_t>(DateManager::GetWeek());
}

int TickerTapeList::GetDelayBetweenRepeatedMessages(TickerTapePanelType message)
{
    const auto place = RestrictionOf(message);
    return place ? kRestrictedTickerTapes[*place].weeks : -1;
}

bool TickerTapeList::CanShowMessage(TickerTapePanelType message)
{
    const auto place = RestrictionOf(message);
    if (!place)
        return true;
    if (IsTickerTapePending(message))
        return false;
    const int lastWeek = lastRestrictedWeekShown[*place];
    return lastWeek == kNotThisSeason || DateManager::GetWeek() >= lastWeek + GetDelayBetweenRepeatedMessages(message);
}

bool TickerTapeList::IsTickerTapePending(TickerTapePanelType panelType)
{
    return std::ranges::count(tickerMessages, panelType, &TickerTapeEntry::panelType) > 0;
}

bool TickerTapeList::IsTickerTapePendingWithParams(TickerTapePanelType panelType, int param1,
                                                   const std::string& stringParam)
{
    return std::ranges::any_of(tickerMessages, [&](const TickerTapeEntry& entry) {
        return entry.panelType == panelType && entry.param1 == param1 && entry.stringParam == stringParam;
    });
}

bool TickerTapeList::IsStaffTrainingInProgress(const Staff* staff)
{
    return staff && std::ranges::any_of(tickerMessages, [&](const TickerTapeEntry& entry) {
               return entry.panelType == TickerTapePanelType::StaffTrainingComplete && entry.IsSaidBy(*staff);
           });
}

/// One talk with the manager does for all who asked for it.
void TickerTapeList::RemoveEntry(const TickerTapeEntry* entry)
{
    const auto found = std::ranges::find_if(tickerMessages, [&](const auto& queued) { return &queued == entry; });
    if (found == tickerMessages.end())
        return;
    if (entry->panelType == TickerTapePanelType::TalkToManagerIntro)
        RemoveEntriesOfType(TickerTapePanelType::TalkToManagerIntro);
    else
        tickerMessages.erase(found);
}

void TickerTapeList::RemoveEntriesFromStaff(const Staff* oldStaff)
{
    if (oldStaff)
        std::erase_if(tickerMessages, [&](const TickerTapeEntry& entry) { return entry.IsSaidBy(*oldStaff); });
}

void TickerTapeList::RemoveEntriesFromPlayer(const Player* oldPlayer)
{
    if (oldPlayer)
        std::erase_if(tickerMessages, [&](const TickerTapeEntry& entry) { return entry.playerID == oldPlayer->_pID; });
}

void TickerTapeList::RemoveEntriesOfType(TickerTapePanelType msgType, int param1, int param2, int param3)
{
    const auto fits = [](int wanted, int value) { return wanted == TickerTapeEntry::kNone || wanted == value; };
    std::erase_if(tickerMessages, [&](const TickerTapeEntry& entry) {
        return entry.panelType == msgType && fits(param1, entry.param1) && fits(param2, entry.param2) &&
               fits(param3, entry.param3);
    });
}

void TickerTapeList::ClearPendingTickerTapeWithParam(TickerTapePanelType panelType, int param1)
{
    std::erase_if(tickerMessages,
                  [&](const TickerTapeEntry& entry) { return entry.panelType == panelType && entry.param1 == param1; });
}

void TickerTapeList::ClearAllMessages()
{
    tickerMessages.clear();
    onScreen.reset();
    inTalks.reset();
}

void TickerTapeList::ClearRestrictedMessages() { lastRestrictedWeekShown.fill(kNotThisSeason); }
static const WhenCareerGoes kNothingWasHeard(TickerTapeList::ClearRestrictedMessages);

/// Who buys the club that he works for still has his people on their courses.
void TickerTapeList::StartNewJob()
{
    ClearRestrictedMessages();
    onScreen.reset();
    inTalks.reset();
    std::erase_if(tickerMessages, [](const TickerTapeEntry& entry) {
        const Staff* speaker = entry.GetMsgStaff();
        return entry.panelType != TickerTapePanelType::StaffTrainingComplete || !speaker || !dialogue::IsOurs(*speaker);
    });
}

bool TickerTapeList::Save()
{
    std::vector<TickerTapeEntry> unanswered = tickerMessages;
    for (const auto& open : {onScreen, inTalks})
        if (open)
            unanswered.insert(unanswered.begin(), *open);
    return DataManager::Instance()->WriteDataFile(kFileName, engine::ToJson(unanswered));
}

/// Older games told in one message of all who were hurt or tired, by their numbers.
static void AddOneByOne(TickerTapeEntry report, std::vector<TickerTapeEntry>& queue)
{
    std::istringstream players(std::exchange(report.stringParam, {}));
    for (char comma = 0; players >> report.param1 >> comma; ++report.wording)
        queue.push_back(report);
}

void TickerTapeList::Load(const std::optional<std::string>& file)
{
    using enum TickerTapePanelType;
    constexpr std::array kOfOnePlayer = {PlayerInjured1, InjuredOnDuty, SportsScientistPlayerFitnessLow};
    std::vector<TickerTapeEntry> saved, queue;
    if (file)
        engine::FromJson(*file, saved);
    for (const TickerTapeEntry& entry : saved)
        if (!engine::IsMember(entry.panelType))
            throw std::runtime_error(
                fmt::format("{} holds a message of the unknown kind {}", kFileName, engine::NameOf(entry.panelType)));
        else if (!entry.stringParam.empty() && std::ranges::count(kOfOnePlayer, entry.panelType) > 0)
            AddOneByOne(entry, queue);
        else
            queue.push_back(entry);
    ClearAllMessages();
    tickerMessages = std::move(queue);
}
