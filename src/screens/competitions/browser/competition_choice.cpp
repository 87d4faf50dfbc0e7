#include "screens/competitions/browser/competition_choice.h"

#include "competitions/competition_manager.h"
#include "engine/ui/controls/dropdown.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "world/my_club.h"

#include <algorithm>

namespace
{
engine::Dropdown::Option OptionFor(CompetitionID competition)
{
    return {CompetitionChoice::NameOf(competition), CompetitionBadge::ImageOf(competition)};
}

engine::Dropdown::Option OptionFor(const Browsing::Place& place)
{
    if (place.IsYourClub())
        return {engine::Terms::Get("Your Club"), ClubBadge::ImageOf(MyClub())};
    if (place.competition != CompetitionID::None)
        return OptionFor(place.competition);
    return {CompetitionManager::GetCountryName(place.country), Flag::ImageOf(place.country)};
}

/// Gives what is chosen in the end.
template <class Item>
Item Offer(View choice, const std::vector<Item>& items, const Item& wanted)
{
    auto& dropdown = choice.As<engine::Dropdown>();
    dropdown.Clear();
    for (const Item& item : items)
        dropdown.AddOption(OptionFor(item));
    const auto found = std::ranges::find(items, wanted);
    choice.Choose(found == items.end() ? 0 : static_cast<int>(found - items.begin()));
    return items.at(static_cast<std::size_t>(choice.Chosen()));
}
}

std::string CompetitionChoice::NameOf(CompetitionID competition)
{
    return competition == CompetitionID::None ? engine::Terms::Get("Allcomps")
                                              : CompetitionManager::GetCompetitionName(competition);
}

void CompetitionChoice::Show(View screen, std::vector<Browsing::Place> places, const Browsing::Place& place,
                             CompetitionID competition)
{
    _places = std::move(places);
    _place = Offer(screen["place"], _places, place);
    _competition = Offer(screen["competition"], Browsing::CompetitionsOf(_place), competition);
    screen["competition"].Show(_place.competition == CompetitionID::None);
}

void CompetitionChoice::ShowAgain(View screen)
{
    if (!_places.empty())
        Show(screen, _places, _place, _competition);
}

void CompetitionChoice::Read(View screen)
{
    const Browsing::Place place = _places.at(static_cast<std::size_t>(screen["place"].Chosen()));
    const std::size_t chosen = place == _place ? static_cast<std::size_t>(screen["competition"].Chosen()) : 0;
    Show(screen, _places, place, Browsing::CompetitionsOf(place).at(chosen));
}
