#include "transfers/deals/talks.h"

#include "engine/core/numbers.h"
#include "engine/text/text_util.h"
#include "finance/accounts/available_funds.h"
#include "finance/finance_controller.h"
#include "messages/ticker_tape_list.h"
#include "show/notices.h"
#include "show/transfers.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

std::string Sentence::Text() const
{
    return term.empty() ? "" : Utils::FormatSafely(engine::Terms::Get(term), arguments);
}
std::string Cash(std::int64_t amount) { return Utils::GetFormattedCurrency(amount); }

Sentence YearsText(int term)
{
    return {term == 0 ? "TalksSixMonths" : term == 1 ? "TalksOneYear" : "ContractYears", {term}};
}

void Announce(const std::string& sender, const Sentence& news, bool isGood)
{
    Show::DealNews(sender + "\n" + news.Text(), isGood);
}

Stepper::Stepper(std::int64_t start, std::int64_t least, std::int64_t most)
    : lowest(Held(std::min(least, most))), highest(Held(most))
{
    amount = std::clamp(Held(start), lowest, highest);
}

int Stepper::Held(std::int64_t amount) { return static_cast<int>(std::clamp<std::int64_t>(amount, 0, kMost)); }

void Stepper::Increase()
{
    const int step = stepUp ? stepUp : engine::Truncate(Utils::GetSignificantFigureInterval(amount, true));
    if (CanIncrease())
        amount = std::min(amount + step, highest);
}

void Stepper::Decrease()
{
    const int step = stepDown ? stepDown : engine::Truncate(Utils::GetSignificantFigureInterval(amount, false));
    if (CanDecrease())
        amount = std::max(amount - step, lowest);
}

Speaker Speaker::For(Club& club)
{
    Staff* manager = club.GetStaffMember(StaffType::Manager);
    return {manager ? manager->_name : "", &club, manager};
}

Speaker Speaker::Agent(int agent)
{
    return {.name = Utils::GetAgentName(static_cast<PlayStyle>(agent + 1), false), .agent = agent};
}

Talks::Talks(float timeToNextLetter) : _myClub(MyClub()), _timeToNextLetter(timeToNextLetter) {}

void Talks::Update(float seconds)
{
    if (IsOver())
        return;
    timeOnScreen += seconds;
    OnTimePassed(seconds);
}

int Talks::VisibleCharacters() const
{
    return std::min(engine::Truncate(timeOnScreen / _timeToNextLetter), _characters);
}
void Talks::FinishSpeaking() { timeOnScreen = std::max(timeOnScreen, (_characters + 1) * _timeToNextLetter); }
bool Talks::HasBeenSilentFor(float seconds) const { return timeOnScreen > _characters * _timeToNextLetter + seconds; }

void Talks::Say(std::vector<Sentence> sentences)
{
    line = std::move(sentences);
    displayText.clear();
    for (const Sentence& sentence : line)
        displayText += (displayText.empty() ? "" : " ") + engine::GreatInitial(sentence.Text());
    _characters = static_cast<int>(engine::CharacterCount(displayText));
    timeOnScreen = 0;
}

void Talks::Offer(std::string back, std::string accept, bool adjustable)
{
    backButton = std::move(back);
    acceptButton = std::move(accept);
    isAdjustable = adjustable;
}

void Talks::End(Ending how)
{
    if (!IsOver())
        ending = how;
    Offer("", "");
}

bool Talks::Refuse(Sentence reason)
{
    refusal = std::move(reason);
    End(Ending::Back);
    if (MyClub())
        TickerTapeList::ShowWarning(MyClub(), refusal.Text());
    else
        Show::Notification(refusal.Text(), "", true);
    return true;
}

bool Talks::HasLostHisJob() { return (!_myClub || _myClub != MyClub()) && Refuse({"DealOffNoJob"}); }

int Talks::AvailableFunds() { return MyClub() ? FundsAvailableAt(*MyClub()) : 0; }

/// In summer, when the seats must be filled, the board lets the user overspend on new staff.
static int WageHeadroom(bool forNewStaff)
{
    const int month = DateManager::gameDate.Month();
    const float allowance = !forNewStaff ? 1 : month == June ? 1.3f : month == July ? 1.1f : 1;
    return MyClub()->_financeController->GetProjectedSurplusDeficitWithThreshold(
        allowance, MyClub()->GetBudgetMargin() + allowance);
}

int Talks::AvailableWages()
{
    if (!MyClub())
        return 0;
    return User().userRole == UserRole::Chairman ? Money::Less(WeeklyWageBudgetAt(*MyClub()), WeeklyWagesAt(*MyClub()))
                                                 : WeeklyWagesFrom(*MyClub(), std::max(AvailableFunds(), 0));
}

int Talks::BoardsWageLimit(bool forNewStaff)
{
    const bool hasBoard = MyClub() && User().userRole != UserRole::Chairman;
    if (!hasBoard)
        return AvailableWages();
    return std::max(WageHeadroom(forNewStaff), 0) / std::max(DateManager::GetWeeksUntilEndOfSeason(), 1);
}

std::int64_t Talks::WagesSetAside(int weekly)
{
    const int weeks = DateManager::GetWeeksUntilEndOfSeason();
    if (User().userRole == UserRole::Chairman || weeks == 0)
        return 0;
    const float bonus = std::max(User().hittingTargetBonus, 0.0f) * Money::kWeeks * static_cast<float>(weekly);
    return std::int64_t{weekly} * weeks + engine::Truncate(bonus);
}

bool Talks::CanAffordFee(int fee)
{
    const int surplus = MyClub()->_financeController->GetProjectedSurplusDeficitWithThreshold(1, 1);
    return User().userRole == UserRole::Chairman || fee <= engine::Truncate(surplus + MyClub()->GetBudgetMargin());
}

/// The budgets must carry them until the season ends.
bool Talks::CanAffordWages(int rise, bool forNewStaff)
{
    return User().userRole == UserRole::Chairman ||
           std::int64_t{rise} * DateManager::GetWeeksUntilEndOfSeason() <= WageHeadroom(forNewStaff);
}
