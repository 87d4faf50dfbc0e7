#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "messages/ticker_tape_list.h"
#include "transfers/transfer_market.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"

#include <algorithm>

// A scout's first attribute is his eye for players at home, the second for those abroad, the third for the young.

namespace
{
constexpr StaffType kScouts[] = {StaffType::HeadScout, StaffType::OverseasScout, StaffType::YouthScout};

TransferMarket::ScoutSearch* SlotOf(StaffType scoutRole)
{
    switch (scoutRole)
    {
    case StaffType::HeadScout:
        return &TransferMarket::headScoutSearch;
    case StaffType::OverseasScout:
        return &TransferMarket::overseasScoutSearch;
    case StaffType::YouthScout:
        return &TransferMarket::youthScoutSearch;
    default:
        return nullptr;
    }
}

const Staff* ScoutAt(const Club* club, StaffType scoutRole) { return club ? club->GetStaffMember(scoutRole) : nullptr; }

/// Whose field a search is, and the eye that it needs.
std::pair<StaffType, float Staff::*> SpecialistFor(const UserPlayerSearchRequest& request, const Club& club)
{
    if (request._age == UserPlayerSearchRequest::Age::Young)
        return {StaffType::YouthScout, &Staff::_attribute3};
    if (request._country == club._countryID)
        return {StaffType::HeadScout, &Staff::_attribute1};
    return {StaffType::OverseasScout, &Staff::_attribute2};
}
}

void TransferMarket::AddScoutSearch(Staff* scout, const UserPlayerSearchRequest& request)
{
    ScoutSearch* slot = scout ? SlotOf(scout->GetStaffRole(true)) : nullptr;
    if (!slot)
        return;
    if (slot->has_value())
        return TickerTapeList::ShowWarning(scout, engine::Terms::Get("AlreadySearchingForPlayersChangeCriteria"));
    *slot = request;
    if (slot == &headScoutSearch)
        TickerTapeList::RemoveEntriesOfType(TickerTapePanelType::ScoutIntroduction); // he has met the user by now
    OnScoutSearchCreated.Raise();
}

void TransferMarket::CancelScoutSearch(StaffType scoutRole)
{
    if (ScoutSearch* slot = SlotOf(scoutRole))
        slot->reset();
}

void TransferMarket::ClearScoutSearches() { std::ranges::for_each(kScouts, CancelScoutSearch); }

UserPlayerSearchRequest* TransferMarket::GetScoutSearch(StaffType scoutRole)
{
    ScoutSearch* slot = SlotOf(scoutRole);
    return slot && *slot ? &**slot : nullptr;
}

int TransferMarket::GetActiveScoutSearchCount(const Staff* scout)
{
    return scout && DoesScoutSearchAlreadyExist(scout->GetStaffRole(true)) ? 1 : 0;
}

void TransferMarket::UpdateScoutSearches()
{
    for (const StaffType role : kScouts)
    {
        const auto takeStep = role == StaffType::YouthScout ? UpdateYouthScoutSearch : UpdateScoutSearch;
        if (UserPlayerSearchRequest* request = GetScoutSearch(role); request && takeStep(*request, role, MyClub()))
            CancelScoutSearch(role);
    }
}

/// Steps: a scout who is better than his club is quicker.
int TransferMarket::GetSearchDuration(StaffType scoutRole, Club* club)
{
    const Staff* scout = ScoutAt(club, scoutRole);
    return scout ? engine::Truncate(std::clamp((club->GetClubRating() - scout->_attribute1) * 0.5f + 4, 2.0f, 7.0f))
                 : 0;
}

/// Names at a time: by the facilities and his eye, and fewer outside his own field.
int TransferMarket::GetNumScoutSearchResults(const UserPlayerSearchRequest& request, StaffType scoutRole, Club* club)
{
    const Staff* scout = ScoutAt(club, scoutRole);
    if (!scout)
        return 0;
    const auto [specialist, eye] = SpecialistFor(request, *club);
    const float names =
        club->_scoutingLevel + 4 + (scout->*eye - club->GetClubRating()) - (scoutRole == specialist ? 0 : 2);
    return engine::Truncate(std::clamp(names, 2.0f, 10.0f));
}

/// The highest rating that he looks at; among the young, the highest potential.
int TransferMarket::GetScoutSearchRange(const UserPlayerSearchRequest& request, StaffType scoutRole, Club* club)
{
    const Staff* scout = ScoutAt(club, scoutRole);
    if (!scout)
        return 0;
    if (request._age == UserPlayerSearchRequest::Age::Young)
        return engine::Truncate(scout->_attribute3 * (club->GetClubRating() + 10) / club->GetClubRating());
    return engine::Truncate(club->GetClubAttractiveness() + 1.5f + (scout->_attribute1 + scout->_attribute2) / 100);
}

/// The least potential of the exceptional youngster whom he comes across this time; -1 for none.
int TransferMarket::GetScoutWonderkidSearchMin(StaffType scoutRole, Club* club)
{
    constexpr struct
    {
        int drawBelow, potential;
    } kFinds[] = {{2, 94}, {4, 85}, {7, 82}, {10, 78}};
    const Staff* scout = ScoutAt(club, scoutRole);
    if (!scout)
        return -1;
    const int draw = engine::Random::Below(0, engine::Truncate((club->GetClubRating() - scout->_attribute3) * 2 + 30));
    for (const auto& find : kFinds)
        if (draw < find.drawBelow)
            return find.potential;
    return -1;
}
