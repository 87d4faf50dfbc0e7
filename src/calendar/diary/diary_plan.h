#pragma once

#include "calendar/diary/diary_manager.h"
#include "calendar/diary/friendly_opponents.h"
#include "world/records/fixture.h"

#include <algorithm>
#include <map>

/// The squad would spend both days in the same way.
bool AreAlike(const DiaryEntry& one, const DiaryEntry& other);

/// Next month as the user is planning it. Nothing in the world changes until he confirms, his friendlies included: a
/// plan that is dropped leaves no trace. The user must have a club.
class DiaryPlan
{
public:
    static constexpr int kPreSeasonFriendlies = 3;

    DiaryPlan();

    Date FirstDay() const { return _first; }
    const MonthDiary& GetDiaryWithChanges() const { return _days; }
    bool HasChanges() const { return !std::ranges::equal(_days, _start, AreAlike) || !_friendlies.empty(); }
    const DiaryEntry& On(Date day) const { return _days.at(static_cast<std::size_t>(day - _first)); }
    const Fixture* MatchOn(Date day) const;
    /// One that was there before: it is free and can't be called off, but its opponent may change.
    bool IsFriendlyFixed(Date day) const;
    /// The paid events and the friendly that fit.
    std::vector<DiaryEvent> GetPotentialEvents(Date day) const;
    /// Drawn anew each time.
    std::vector<FriendlyOpponents::Offer> GetFriendlyOffers(Date day) const;
    int GetFee(Date day, const FriendlyOpponents::Offer& offer) const;

    // What doesn't fit the day is ignored.
    void OnSetEvent(Date day, DiaryEvent event);
    void OnSelectTeam(Date day, const FriendlyOpponents::Offer& offer);
    void OnClearEvent(Date day);
    void SetTravel(Date day, bool firstClass);
    void OnClearAll();

    /// In coins: an event at the price for planning ahead, the fee of a new friendly, or first-class travel.
    int GetCoinCost(Date day) const;
    /// Less what the user has paid for this month already.
    int GetCoinCost() const;
    int GetCostToClub() const;
    /// A pre-season needs its friendlies, as long as there is room for them.
    bool CanPlayerProceed() const;
    /// Pays, and makes it the club's diary. False, and nothing happens, when he can't pay or may not proceed.
    bool OnConfirm();

private:
    DiaryEntry& Entry(Date day) { return _days.at(static_cast<std::size_t>(day - _first)); }
    std::vector<Date> Days() const;
    bool Fits(Date day, DiaryEvent event) const;
    void Replan();
    void RestoreFreeDays();
    void ArrangeFriendlies();

    Date _first;
    MonthDiary _days, _start;
    std::map<Date, Fixture> _friendlies; // new ones, which have no id yet, and fixed ones with another opponent
};
