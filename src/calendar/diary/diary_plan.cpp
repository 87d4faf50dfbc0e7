#include "calendar/diary/diary_plan.h"

#include "calendar/diary/coins_paid.h"
#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

bool AreAlike(const DiaryEntry& one, const DiaryEntry& other)
{
    const auto parts = [](const DiaryEntry& day) {
        const auto sessions = day.IsTravelDay() ? DiaryEntry::Sessions{day.GetTravel()} : day.todaysSessions;
        return std::tuple(day.todaysEvent, day.eventParam, sessions, day.playersInvolved);
    };
    return parts(one) == parts(other);
}

/// Nobody pays again for a first-class journey that was chosen before, nor gets the fare back.
static bool IsFarePaid(const DiaryEntry& before, const DiaryEntry& now)
{
    return DiaryManager::IsTravelSession(before.todaysSessions[0]) && before.TravelsFirstClass() &&
           now.TravelsFirstClass();
}

static FriendlyOpponents::Offer OfferOf(const Fixture& friendlyMatch)
{
    const bool atHome = friendlyMatch._homeTeam == MyClub();
    return {atHome ? friendlyMatch._awayTeam : friendlyMatch._homeTeam, atHome};
}

DiaryPlan::DiaryPlan()
    : _first(Date(DateManager::gameDate.Year(), DateManager::gameDate.Month(), 1).AddMonths(1)),
      _days(User().diary.nextMonthsDiary)
{
    _days.resize(static_cast<std::size_t>(_first.AddMonths(1) - _first));
    DiaryManager& diary = User().diary;
    diary.CheckMonthForNewFixtures(diary.thisMonthsDiary, _days, MyClub(), _first, false, &diary);
    _start = _days;
}

std::vector<Date> DiaryPlan::Days() const
{
    std::vector<Date> days;
    for (Date day = _first; day.Month() == _first.Month(); day = day.AddDays(1))
        days.push_back(day);
    return days;
}

const Fixture* DiaryPlan::MatchOn(Date day) const
{
    const auto planned = _friendlies.find(day);
    return planned != _friendlies.end() ? &planned->second : FixtureManager::GetFixtureForClubOnDate(MyClub(), day);
}

bool DiaryPlan::IsFriendlyFixed(Date day) const
{
    const Fixture* match = FixtureManager::GetFixtureForClubOnDate(MyClub(), day);
    return match && match->_fixtureType == FixtureType::Friendly;
}

std::vector<DiaryEvent> DiaryPlan::GetPotentialEvents(Date day) const
{
    return DiaryManager::GetPotentialEventsForDay(_days, day);
}

bool DiaryPlan::Fits(Date day, DiaryEvent event) const
{
    return std::ranges::count(GetPotentialEvents(day), event) > 0;
}

std::vector<FriendlyOpponents::Offer> DiaryPlan::GetFriendlyOffers(Date day) const
{
    std::vector<Club*> invited;
    for (const auto& [date, match] : _friendlies)
        invited.push_back(OfferOf(match).club);
    std::vector<FriendlyOpponents::Offer> offers;
    for (Club* club : FriendlyOpponents::GetPotentialFriendlyOpponentsForDate(MyClub(), day, invited))
        offers.push_back({club, engine::Random::Below(0, 2) == 0});
    return offers;
}

int DiaryPlan::GetFee(Date day, const FriendlyOpponents::Offer& offer) const
{
    return FriendlyOpponents::GetFriendlyOpponentFee(MyClub(), offer.club, offer.atHome, IsFriendlyFixed(day));
}

void DiaryPlan::OnSetEvent(Date day, DiaryEvent event)
{
    if (event == DiaryEvent::friendly || !Fits(day, event))
        return;
    const DiaryEntry& booked = _start[static_cast<std::size_t>(day - _first)];
    Entry(day).Replan(event, booked.todaysEvent == event ? booked.eventParam : -1); // second thoughts cost nothing
    DiaryManager::RemoveTrainingDaysForScheduledEvents(User().diary.thisMonthsDiary, _days);
}

void DiaryPlan::OnSelectTeam(Date day, const FriendlyOpponents::Offer& offer)
{
    if (On(day).todaysEvent != DiaryEvent::friendly && !Fits(day, DiaryEvent::friendly))
        return;
    const Fixture* before = MatchOn(day);
    Fixture match = before ? *before : *FixtureManager::NewFriendly(day, nullptr, nullptr);
    offer.atHome ? match.SetClubs(MyClub(), offer.club) : match.SetClubs(offer.club, MyClub());
    _friendlies.insert_or_assign(day, match);
    Replan();
}

/// An event takes its later days with it; a friendly the training that led up to it, and the day of recovery. One that
/// was fixed before has its old opponent back.
void DiaryPlan::OnClearEvent(Date day)
{
    if (IsFriendlyFixed(day) && _friendlies.erase(day) > 0)
        return Replan();
    const DiaryEvent event = On(day).todaysEvent;
    const bool isNewFriendly = event == DiaryEvent::friendly && !IsFriendlyFixed(day);
    if (!isNewFriendly && !On(day).IsPaidEvent())
        return;

    const auto clearWhile = [&](int step, auto belongsToIt) {
        for (Date date = day.AddDays(step); date.Month() == day.Month() && belongsToIt(On(date));
             date = date.AddDays(step))
            Entry(date).Replan(DiaryEvent::none, -1);
    };
    if (isNewFriendly)
    {
        _friendlies.erase(day);
        clearWhile(-1, [](const DiaryEntry& entry) { return entry.todaysEvent == DiaryEvent::training; });
        clearWhile(1, [](const DiaryEntry& entry) { return entry.todaysEvent == DiaryEvent::recovery; });
    }
    else
        clearWhile(1, [=](const DiaryEntry& entry) { return !entry.IsPaidEvent() && entry.RunningEvent() == event; });
    Entry(day).Replan(DiaryEvent::none, -1);
    Replan();
}

void DiaryPlan::SetTravel(Date day, bool firstClass)
{
    if (DiaryEntry& entry = Entry(day); entry.IsTravelDay())
        entry.todaysSessions = {entry.GetTravel(firstClass)};
}

void DiaryPlan::OnClearAll()
{
    for (const Date day : Days())
        OnClearEvent(day);
    for (const Date day : Days())
        SetTravel(day, false);
}

void DiaryPlan::Replan()
{
    FixtureManager::Fixtures matches = FixtureManager::GetAllFixturesForClubBetweenDates(
        MyClub()->_clubID, _first.AddDays(-1), Days().back().AddDays(DiaryManager::preMatchTrainingDays));
    std::erase_if(matches, [this](const Fixture* match) { return _friendlies.contains(match->GetMatchDate()); });
    for (auto& [day, match] : _friendlies)
        matches.push_back(&match);
    std::ranges::stable_sort(matches, {}, &Fixture::GetMatchDate);
    User().diary.PlanAround(matches, _days, _first);
    if (_friendlies.empty())
        RestoreFreeDays();
}

/// With the matches as they were, a day that nothing takes any more is what the user and his coaches had planned.
void DiaryPlan::RestoreFreeDays()
{
    const auto isFree = [](const DiaryEntry& day) {
        return day.todaysEvent <= DiaryEvent::training && day.RunningEvent() == DiaryEvent::none;
    };
    for (std::size_t i = 0; i < _days.size(); ++i)
        if (isFree(_days[i]) && isFree(_start[i]) && !(_days[i].IsTravelDay() && _start[i].IsTravelDay()))
            _days[i] = _start[i];
}

int DiaryPlan::GetCoinCost(Date day) const
{
    const DiaryEntry& entry = On(day);
    if (const auto planned = _friendlies.find(day); planned != _friendlies.end())
        return GetFee(day, OfferOf(planned->second));
    if (entry.TravelsFirstClass())
        return DiaryManager::GetUpgradeTravelCost(entry.GetTravel(false));
    return entry.IsPaidEvent() && entry.eventParam >= 0
               ? entry.eventParam
               : DiaryManager::GetActivityIAPCost(entry.todaysEvent, entry.eventParam, true);
}

int DiaryPlan::GetCoinCost() const
{
    int coins = 0;
    for (const Date day : Days())
        if (!IsFarePaid(_start[day.Day() - 1], On(day)))
            coins += GetCoinCost(day);
    for (const DiaryEntry& stored : User().diary.nextMonthsDiary)
        coins -= GetCoinsPaid(stored.todaysEvent, stored.eventParam);
    return coins;
}

int DiaryPlan::GetCostToClub() const
{
    int money = 0;
    for (const DiaryEntry& entry : _days)
        money += DiaryManager::GetActivityCostToClub(entry.todaysEvent, entry.eventParam);
    return money;
}

/// Friendlies fit into July alone.
bool DiaryPlan::CanPlayerProceed() const
{
    return std::ranges::count(_days, DiaryEvent::friendly, &DiaryEntry::todaysEvent) >= kPreSeasonFriendlies ||
           std::ranges::none_of(Days(), [this](Date day) { return Fits(day, DiaryEvent::friendly); });
}

void DiaryPlan::ArrangeFriendlies()
{
    for (const auto& [day, planned] : std::exchange(_friendlies, {}))
    {
        FriendlyOpponents::CheckForAndSwapOutOpponentFromFixture(*OfferOf(planned).club, day);
        if (IsFriendlyFixed(day))
            FixtureManager::GetFixture(planned._gameID)->SetClubs(planned._homeTeam, planned._awayTeam);
        else
            Entry(day).eventParam = FixtureManager::AddFixture(std::make_unique<Fixture>(planned));
    }
}

bool DiaryPlan::OnConfirm()
{
    const int price = GetCoinCost();
    if (!CanPlayerProceed() || (price > 0 && !User().SpendCoins(price)))
        return false;
    if (price < 0)
        User().AddCoins(-price);
    ArrangeFriendlies();
    for (const Date day : Days())
        SetTravel(day, On(day).TravelsFirstClass());
    User().diary.ConfirmNextMonth(_days);
    User().diary.UpdateForNewFixtures();
    return true;
}
