/*
 * Keeps a short queue of newspaper stories for the user and turns the next due one into a front
 * page. Stories enter through SetPendingNewspaper with a delay in days, AdvanceDay runs the delays
 * down, and TakeFrontPage removes the first due story, builds its page and remembers it in
 * onScreen. The queue lives in the user's message data, while headlineNum and onScreen are career
 * values. A story still in onScreen when TakeFrontPage is called with firstHeadline set goes back
 * into the queue.
 */
#include "messages/newspaper.h"

#include "calendar/game_controller.h"
#include "engine/core/random.h"
#include "messages/newspaper_headline.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/persistence/career_file.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

// PendingNewsDayIdx is not among these: a story reaches onScreen only once its delay is below 1.
template <class Archive>
void NewspaperData::JsonFields(Archive& io)
{
    io("kind", PendingNewsPaperHeadline);
    io("param1", PendingNewsIntPaperParam1);
    io("param2", PendingNewsIntPaperParam2);
    io("param3", PendingNewsIntPaperParam3);
    io("stringParam", PendingNewsStringPaperParam1);
    io("competition", compIDParam);
}

int& Newspaper::headlineNum = OfCareer("headlinesToday", 0);
static auto& onScreen = OfCareer<std::optional<NewspaperData>>("headlineOnScreen");

/// Empty while no game is loaded.
static std::vector<NewspaperData>& WaitingHeadlines()
{
    // Callers get a reference, so a vector must exist even without a game. Queue checks
    // UserMsgData() before it pushes, or the story would stay in this static one.
    static std::vector<NewspaperData> none;
    UserMessageData* memory = DataManager::UserMsgData();
    return memory ? memory->newspaperData : none;
}

constexpr std::size_t kMostWaiting = 3;

static bool IsSomebodyElsesTrophy(const NewspaperData& headline)
{
    // For these two stories param1 holds the winning club's ID.
    return (headline.PendingNewsPaperHeadline == NewsPaperHeadline::TeamwinsLeague ||
            headline.PendingNewsPaperHeadline == NewsPaperHeadline::TeamWinsCups) &&
           headline.PendingNewsIntPaperParam1 != User()._club;
}

void Newspaper::Queue(NewspaperData headline)
{
    // With three waiting, a new story is dropped silently. Duplicates are not looked for.
    if (GameController::Instance() && DataManager::UserMsgData() && WaitingHeadlines().size() < kMostWaiting &&
        (MyClub() || CanShowWithNoClub(headline.PendingNewsPaperHeadline)))
        WaitingHeadlines().push_back(std::move(headline));
}

void Newspaper::SetPendingNewspaper(NewsPaperHeadline pendingHeadline, int intparam1, const std::string& stringParam,
                                    int intparam2, int intparam3, int delay)
{
    Queue({pendingHeadline, intparam1, intparam2, intparam3, stringParam, delay, CompetitionID::None});
}

/// Four continental finals are played on one day, and three English divisions end on another. Then the last of the
/// others' trophies makes way for what the user's club has won or lost.
void Newspaper::SetPendingNewspaper(NewsPaperHeadline pendingHeadline, CompetitionID compID, int intparam1, int delay)
{
    const NewspaperData headline{pendingHeadline, intparam1, -1, -1, {}, delay, compID};
    std::vector<NewspaperData>& waiting = WaitingHeadlines();
    // std::next(last).base() points at the same element as last, whereas last.base() would be one
    // past it. If the queue is own, A, B, with A and B won by others, B goes.
    if (waiting.size() >= kMostWaiting && !IsSomebodyElsesTrophy(headline))
        if (const auto last = std::find_if(waiting.rbegin(), waiting.rend(), IsSomebodyElsesTrophy);
            last != waiting.rend())
            waiting.erase(std::next(last).base());
    Queue(headline);
}

// A story queued with a delay of 2 is due after two calls. Resetting headlineNum allows a
// follow-up page again.
void Newspaper::AdvanceDay()
{
    for (NewspaperData& headline : WaitingHeadlines())
        if (headline.PendingNewsDayIdx > 0)
            --headline.PendingNewsDayIdx;
    headlineNum = 0;
}

// A story whose delay is still running doesn't hold up those behind it. The pointer leads into the
// queue itself, so don't keep it across an insert or erase.
const NewspaperData* Newspaper::GetNextNewspaperHeadline()
{
    for (const NewspaperData& headline : WaitingHeadlines())
        if (headline.PendingNewsPaperHeadline != NewsPaperHeadline::None && headline.PendingNewsDayIdx < 1)
            return &headline;
    return nullptr;
}

bool Newspaper::IsPendingNewsPaperHeadline() { return headlineNum < 1 && GetNextNewspaperHeadline(); }

bool Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline headline)
{
    // Stories that are not due yet count too, unlike in IsPendingNewsPaperHeadline.
    return std::ranges::count(WaitingHeadlines(), headline, &NewspaperData::PendingNewsPaperHeadline) > 0;
}

void Newspaper::ClearNewspaperHeadlines()
{
    WaitingHeadlines().clear();
    // Otherwise TakeFrontPage(true) would put this story back into the emptied queue.
    onScreen.reset();
}

void Newspaper::ClearNewspaperHeadline(NewsPaperHeadline headline)
{
    // Only the first match goes; a second copy would stay.
    auto& waiting = WaitingHeadlines();
    if (const auto found = std::ranges::find(waiting, headline, &NewspaperData::PendingNewsPaperHeadline);
        found != waiting.end())
        waiting.erase(found);
}

/// Only a hired manager who is too good for the squad runs it down, and not while it stands in the top three.
bool Newspaper::CanShowHeadlineToday(NewsPaperHeadline headline)
{
    if (headline != NewsPaperHeadline::Squadnotgoodenough)
        return true;
    Club* club = MyClub();
    if (!club || !HasHiredManager())
        return false;
    // With a club rating of 70, a manager rated 75 to 87 qualifies, but not 74 or 88. From June to
    // October the league place is ignored, so second place rules the story out in March but not in
    // August.
    const int rating = club->GetStaffMember(StaffType::Manager)->GetRating(), month = DateManager::gameDate.Month();
    return rating > club->GetClubRating() + 4 && rating <= 87 &&
           (club->_leagueRank > 3 || (month >= June && month <= October));
}

bool Newspaper::CanShowWithNoClub(NewsPaperHeadline headline)
{
    return headline == NewsPaperHeadline::ContractExpired || headline == NewsPaperHeadline::ContactDismissed;
}

// The position to erase is worked out from the address, so headlineData must point into the queue,
// not at a copy. It is no longer valid after the call.
void Newspaper::HeadlineShown(const NewspaperData* headlineData)
{
    auto& waiting = WaitingHeadlines();
    UserMessageData& memory = User().userMessageData;
    memory.HeadlineTriggered(headlineData->PendingNewsPaperHeadline);
    if (headlineData->PendingNewsPaperHeadline == NewsPaperHeadline::ManagerAdmitsRelegationFears &&
        headlineData->PendingNewsIntPaperParam1 == -1)
        memory.RelegationFearsAdmitted = true;
    waiting.erase(waiting.begin() + (headlineData - waiting.data()));
}

std::optional<FrontPage> Newspaper::TakeFrontPage(bool firstHeadline)
{
    if (const auto unread = std::exchange(onScreen, {}); unread && firstHeadline) // the game was closed on it
    {
        // Goes in front of the others, whatever the queue's size. headlineNum must be 0 as well,
        // or the loop below would not start.
        WaitingHeadlines().insert(WaitingHeadlines().begin(), *unread);
        headlineNum = 0;
    }
    while (IsPendingNewsPaperHeadline())
    {
        // Copied first because HeadlineShown erases the original. As the story is already gone,
        // skipping an empty page can't pick it again.
        const NewspaperData headline = *GetNextNewspaperHeadline();
        HeadlineShown(GetNextNewspaperHeadline());
        FrontPage page = FrontPage::Of(headline);
        if (page.headline.empty() && page.subHeading.empty())
            continue;
        // A follow-up page comes from the other paper, as 1 - paperUsed swaps 0 and 1.
        page.paper = paperUsed = firstHeadline ? engine::Random::Below(0, FrontPage::kPapers) : 1 - paperUsed;
        // The first page isn't counted, so one follow-up can still come that day; then headlineNum
        // is 1 and nothing more is pending until AdvanceDay.
        headlineNum += !firstHeadline;
        Printed.Raise(page);
        onScreen = headline;
        return page;
    }
    return std::nullopt;
}
