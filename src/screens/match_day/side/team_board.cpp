#include "screens/match_day/side/team_board.h"

#include "engine/core/numbers.h"
#include "presentation/people/avatar.h"
#include "show/players.h"
#include "transfers/profile/player_reports.h"
#include "ui/kit/input/drag_and_drop.h"
#include "world/records/player.h"

#include <map>

using Known = PlayerSelectMarker::Known;

/// Large places need room for four abreast.
void TeamBoard::Created()
{
    engine::Rect& others = View(*this)["others"].As<engine::Rect>();
    _resized = others.Resized.Subscribe(
        [&others] { View(others)["places"].Mark("roomy", others.Width() >= 396 && others.Height() >= 168); });
}

void TeamBoard::Show(const TeamSheet& sheet, FormationID formation, const SideRatings& ratings, Use use)
{
    std::map<const Player*, glm::vec2> before;
    for (const Zone& each : std::exchange(_zones, {}))
        if (each.zone && each.zone->GetPlayer() && each.zone->GetPlayer() != _dropped && each.zone->IsActive())
            before[each.zone->GetPlayer()] = each.zone->GetMarker().Position();

    _use = use;
    const View board = *this;
    const Known known = use == Use::InMatch ? Known::InMatch : Known::BeforeMatch;
    board.Mark("strangers", false).Mark("watching", use == Use::Watching);
    board.As<FormationPitch>().ShowEleven(formation, sheet.eleven, known);
    for (int slot = 0; PlayerDropZone * zone : board.As<FormationPitch>().Zones())
        Wire(*zone, {SelectionState::StartingEleven, slot++});
    const auto seat = [&](View list, SelectionState state, int places, int first) {
        list.Repeat(places, [&](View place, int row) {
            const int index = (first + row) % places;
            place.As<PlayerDropZone>().SetMarker(sheet.At({state, index}), state, known);
            Wire(place.As<PlayerDropZone>(), {state, index});
        });
    };
    const bool selects = use == Use::Selecting;
    const int bench = static_cast<int>(sheet.bench.size()), unpicked = static_cast<int>(sheet.unpicked.size());
    seat(board["bench"], SelectionState::Substitute, selects ? TeamSheet::kBenchSeats : bench, 0);
    seat(board["unpicked"], SelectionState::Unpicked, unpicked + selects, unpicked); // the empty place first
    if (selects)
        View(ZoneAt({SelectionState::Unpicked, unpicked}))["wanted"].Term("LeaveOut");
    board["leftOut"].Show(unpicked + selects > 0);
    board["benchEmpty"].Show(bench == 0 && !selects);
    board["units"].Facts({{"UnitOverall", ratings.overall},
                          {"UnitDefence", ratings.defence},
                          {"UnitMidfield", ratings.midfield},
                          {"UnitAttack", ratings.attack},
                          {"Fitness", engine::PerCent(ratings.fitness)}});
    Hold(std::nullopt);

    for (const auto& [player, position] : before)
        if (PlayerSelectMarker* marker = MarkerOf(player))
            marker->GlideFrom(position);
}

void TeamBoard::ShowStrangers(FormationID formation, std::span<Player* const> eleven)
{
    Hold(std::nullopt);
    _zones.clear();
    _use = Use::Watching;
    FormationPitch& pitch = View(*this).Mark("strangers").Mark("watching").As<FormationPitch>();
    pitch.ShowEleven(formation, eleven, Known::AsOpponent);
    for (PlayerDropZone* zone : pitch.Zones())
    {
        View(*zone).OnClick([zone] { zone->GetPlayer() ? Show::PlayerProfile(zone->GetPlayer()) : void(); });
        View(zone->GetMarker()).Drags(0).As<kit::Dragged>().SetEnabled(false);
    }
}

PlayerSelectMarker* TeamBoard::MarkerOf(const Player* player) const
{
    const auto found = std::ranges::find(_zones, player, [](const Zone& each) { return each.zone->GetPlayer(); });
    return player && found != _zones.end() ? &found->zone->GetMarker() : nullptr;
}

PlayerDropZone& TeamBoard::ZoneAt(Place place) const { return *std::ranges::find(_zones, place, &Zone::place)->zone; }

void TeamBoard::Wire(PlayerDropZone& zone, Place place)
{
    View(zone).OnClick([=, this] { Pressed(place); }).OnDrop([=, this](int from) {
        _dropped = _zones.at(from).zone->GetPlayer();
        Move(_zones[from].place, place);
        _dropped = nullptr;
    });
    auto& dragged = View(zone.GetMarker()).Drags(static_cast<int>(_zones.size())).As<kit::Dragged>();
    dragged.SetEnabled(_use != Use::Watching);
    dragged.held = [=, this, &zone](bool isHeld) {
        Hold(isHeld ? std::optional(place) : std::nullopt);
        View(zone).Mark("vacant", isHeld || !zone.GetPlayer()).Mark("chosen", false);
    };
    _zones.push_back({place, &zone});
}

/// The places on the pitch that suit him light up.
void TeamBoard::Hold(std::optional<Place> place)
{
    Player* player = place ? ZoneAt(*place).GetPlayer() : nullptr;
    _held = player ? place : std::nullopt;
    for (const auto& [at, zone] : _zones)
    {
        const bool suits =
            player && _use != Use::Watching && at.IsOnPitch() && at != _held &&
            (zone->GetIdealRole() == player->_position || FitOf(*player, zone->GetIdealRole()) == PositionFit::AtHome);
        View(*zone).Mark("chosen", at == _held).Mark("suited", suits);
    }
    View(*this).Mark("holding", player);
    if (player)
        View(*this).As<PlayerInfoView>().SetPlayer(*player);
}

/// Going from one substitute to the next is only a look at him.
void TeamBoard::Pressed(Place place)
{
    if (place == _held)
        Hold(std::nullopt);
    else if (_held && _use != Use::Watching && (place.IsOnPitch() || place.state != _held->state))
        Move(*_held, place);
    else
        Hold(place);
}

void TeamBoard::Move(Place from, Place to)
{
    Hold(std::nullopt);
    if (from != to && moved)
        moved(from, to);
}

void PlayerInfoView::SetPlayer(Player& player)
{
    const View info = *this;
    const auto whole = [](float value) { return engine::Truncate(value); };
    info["face"].As<Avatar>().SetFromPlayer(&player);
    info["name"].Text(player._playerName);
    const std::optional<double> mark = PlayerReports::RecentMarks(player).front();
    info["caption"].Term("PositionAndLastMark", Player::GetExactRoleString(player._position),
                         mark ? engine::FormatValue(*mark).ToText("0.0") : "–");
    info["overall"].Value(player.GetRoundedOverallRating());
    info["mood"].Value(player._morale);
    info["who"].OnClick([&player] { Show::PlayerProfile(&player); });
    info["skills"].Facts({{"SkillShortKeeping", whole(player.GetGoalkeeping(false))},
                          {"SkillShortDefending", whole(player.GetDefense(false))},
                          {"SkillShortPassing", whole(player.GetPossession(false))},
                          {"SkillShortAttacking", whole(player.GetAttacking(false))},
                          {"SkillShortFinishing", whole(player.GetFinishing(false))},
                          {"Fitness", whole(player._fitness)},
                          {"SkillShortSharpness", whole(player._matchSharpness)}});
}
