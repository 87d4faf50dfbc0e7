#include "match/line_up/team_sheet.h"

#include "engine/core/numbers.h"
#include "match/formation_manager.h"
#include "world/records/player.h"

using engine::Truncate;

Player* TeamSheet::At(Place place) const
{
    if (place.IsOnPitch())
        return eleven.at(place.index);
    const std::vector<Player*>& list = place.state == SelectionState::Substitute ? bench : unpicked;
    return place.index < std::ssize(list) ? list[place.index] : nullptr;
}

Player*& TeamSheet::Seat(Place place)
{
    if (place.IsOnPitch())
        return eleven.at(place.index);
    std::vector<Player*>& list = place.state == SelectionState::Substitute ? bench : unpicked;
    return place.index < std::ssize(list) ? list[place.index] : list.emplace_back();
}

bool TeamSheet::Move(Place from, Place to)
{
    if (!At(from) || from == to || (to.state == SelectionState::Substitute && to.index >= kBenchSeats))
        return false;
    Player* displaced = std::exchange(Seat(to), At(from));
    Seat(from) = displaced;
    std::erase(bench, nullptr);
    std::erase(unpicked, nullptr);
    return true;
}

void TeamSheet::ApplyTo(MatchSquad& side) const
{
    side._activePlayers = {};
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
        if (eleven[slot])
            side.Place(slot, *eleven[slot]);
    side._reserves = bench;
    side.ClearCachedRatings();
}

PositionFit FitOf(const Player& player, PlayingPosition position)
{
    const float best = player.GetRatingForPosition(player.GetBestPosition());
    const float here = player.GetRatingForPosition(position);
    return here >= best         ? PositionFit::AtHome
           : here > 0.9f * best ? PositionFit::Makeshift
                                : PositionFit::OutOfPosition;
}

SideRatings SideRatings::Of(MatchSquad& side, bool emptySlotsCount)
{
    float sum = 0;
    int counted = 0;
    for (int slot = 0; slot < MatchSquad::kSlots; ++slot)
    {
        const Player* player = side._activePlayers[slot];
        counted += player || emptySlotsCount;
        if (!player)
            continue;
        const float rating = player->GetRatingForPosition(
            FormationManager::GetRoleForPos(side.GetFormation(true), slot), {.inTodaysForm = true});
        sum += emptySlotsCount ? rating : std::trunc(rating);
    }
    return {counted > 0 ? Truncate(sum) / counted : 0, Truncate(side.GetDefensiveRating()),
            Truncate(side.GetMidRating()), Truncate(side.GetAttackRating()), side.GetFitnessRating()};
}
