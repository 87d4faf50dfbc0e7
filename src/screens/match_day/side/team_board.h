#pragma once

#include "screens/match_day/side/formation_pitch.h"
#include "ui/kit/view.h"

/// `<team-board>`: the pitch, the bench and those who are left out. A player is dragged to another place, or one is
/// tapped and then the other; whether the move is allowed is for the screen's rules to say.
class TeamBoard : public engine::Component
{
public:
    using Place = TeamSheet::Place;
    enum class Use {
        Watching,  // nobody can be moved
        Selecting, // with empty seats, and a place for those who are left out
        Swapping,
        InMatch,
    };

    /// The screen answers by showing the sheet anew.
    std::function<void(Place from, Place to)> moved;

    /// Whoever now stands elsewhere glides there.
    void Show(const TeamSheet& sheet, FormationID formation, const SideRatings& ratings, Use use);
    /// Only on the pitch, and only to be looked at.
    void ShowStrangers(FormationID formation, std::span<Player* const> eleven);
    /// None when he isn't shown.
    PlayerSelectMarker* MarkerOf(const Player* player) const;

protected:
    void Created() override;

private:
    void Wire(PlayerDropZone& zone, Place place);
    void Hold(std::optional<Place> place);
    void Pressed(Place place);
    void Move(Place from, Place to);
    PlayerDropZone& ZoneAt(Place place) const;

    struct Zone
    {
        Place place;
        engine::Ref<PlayerDropZone> zone;
    };
    std::vector<Zone> _zones;
    Use _use = Use::Watching;
    std::optional<Place> _held;
    const Player* _dropped = nullptr; // he is where he belongs already
    engine::Subscription _resized;
};

/// `<player-info/>`: what his place has no room for.
class PlayerInfoView : public engine::Component
{
public:
    void SetPlayer(Player& player);
};
