#include "screens/match_day/side/player_place.h"

#include "engine/core/numbers.h"
#include "engine/scene/stage.h"
#include "engine/ui/rect.h"
#include "match/day/match_day_controller.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "screens/match_day/match_look.h"
#include "transfers/profile/player_reports.h"
#include "ui/kit/view.h"

namespace
{
constexpr float kGlideSeconds = 0.2f;
constexpr int kGoodMatch = 695, kPoorMatch = 595; // as the mark is written, to one decimal

void Dress(View marker, const Player& player, SelectionState state)
{
    const bool isMatchDay = MatchDay_Controller::Instance();
    marker.Mark("faced", isMatchDay);
    if (!isMatchDay)
        return marker["shirt"].As<KitColorer>().SetFromPlayer(&player);
    MatchLook::Portrait(marker["face"], player);
    const MatchKit kit = MatchLook::KitOf(player);
    const Ink shirt = Solid(kit.color1);
    const View number = marker["number"].Show(player._shirtNumber > 0).Text(player._shirtNumber).Tone(shirt);
    number["text"].Tone(SeenOn(shirt, Solid(kit.color2), 0.3f));
    if (state != SelectionState::StartingEleven && player._position != PlayingPosition::GK)
        marker["face"].As<Avatar>().SetPlayerClothes(1, kit.color1, kit.color2);
}

/// There is room for one sign: the most urgent.
void ShowSign(View sign, const Player& player, PositionFit fit, bool isInMatch)
{
    if (isInMatch && player._lastMatchStats._redCards > 0)
        sign.Show().Icon("card").Style("bad");
    else if (player.IsInjured())
        sign.Show().Icon("cross").Style("bad");
    else if (isInMatch && player._lastMatchStats._yellowCards == 1)
        sign.Show().Icon("card").Style("booked");
    else if (fit == PositionFit::OutOfPosition)
        sign.Show().Icon("alert").Style("bad");
    else
        sign.Show(player.IsAcademyPlayer()).Icon("youth").Style("plain");
}
}

void PlayerSelectMarker::SetPlayer(const Player& player, PlayingPosition role, SelectionState state, Known known)
{
    const View marker = *this;
    const bool isOurs = known >= Known::InSquad, hasRole = IsPosition(role);
    const PlayingPosition position = hasRole ? role : player._position;
    const PositionFit fit = hasRole && isOurs ? FitOf(player, role) : PositionFit::AtHome;
    Dress(marker, player, state);
    marker.Mark("ours", isOurs);
    marker["name"].Text(player.GetSurnameOnly());
    marker["role"].Text(Player::GetExactRoleString(known >= Known::BeforeMatch ? position : player._position));
    marker["role"].Style(!hasRole || !isOurs             ? ""
                         : fit == PositionFit::AtHome    ? "good"
                         : fit == PositionFit::Makeshift ? "makeshift"
                                                         : "misplaced");
    marker["rating"].Value(known == Known::FromOutside || known == Known::InSquad
                               ? player.GetRoundedOverallRating()
                               : engine::Rounded(player.GetRatingForPosition(position, {.inTodaysForm = true})));
    ShowSign(marker["sign"], player, fit, known == Known::InMatch);
    SetMovementState(Movement::None);

    const int mark = player._matchRating[0];
    marker["fitness"].Value(player._fitness);
    marker["sharpness"].Value(player._matchSharpness);
    const bool hasMarkToday = known == Known::InMatch && player._lastClubMatchStartTime >= 0;
    marker["grade"].Value(hasMarkToday ? mark / 100.0 : PlayerReports::RecentMarks(player).front());
    marker["form"].Show(isOurs && (mark >= kGoodMatch || mark < kPoorMatch));
    marker["form"].Icon(mark >= kGoodMatch ? "trend-up" : "trend-down").Style(mark >= kGoodMatch ? "good" : "bad");
}

void PlayerSelectMarker::SetMovementState(Movement move)
{
    const View arrow = View(*this)["movement"].Show(move != Movement::None);
    arrow.Icon(move == Movement::ComingOn ? "arrow-up" : "arrow-down")
        .Style(move == Movement::ComingOn ? "won" : "lost");
}

glm::vec2 PlayerSelectMarker::Position() const { return Get<engine::Rect>()->WorldPosition(); }

void PlayerSelectMarker::GlideFrom(glm::vec2 position)
{
    engine::Rect& rect = *Get<engine::Rect>();
    rect.SetShift({0, 0});
    _glidesFrom = rect.ToLocal(position);
    _secondsToGlide = kGlideSeconds;
    rect.SetShift(_glidesFrom);
}

void PlayerSelectMarker::Step()
{
    if (_secondsToGlide <= 0)
        return;
    engine::Rect& rect = *Get<engine::Rect>();
    _secondsToGlide = std::max(_secondsToGlide - static_cast<float>(engine::Time::UnscaledFrameSeconds()), 0.0f);
    const float left = _secondsToGlide / kGlideSeconds;
    if (rect.IsLifted()) // it was caught on its way
        _secondsToGlide = 0;
    else
        rect.SetShift(_glidesFrom * (left * left * left));
}

void PlayerDropZone::SetMarker(Player* player, SelectionState state, PlayerSelectMarker::Known known)
{
    _currentPlayer = player;
    const View zone = View(*this).Mark("vacant", !player);
    zone["wanted"].Text(IsPosition(_idealRole) ? Player::GetExactRoleString(_idealRole) : "");
    zone["marker"].Show(player);
    if (player)
        GetMarker().SetPlayer(*player, _idealRole, state, known);
}

PlayerSelectMarker& PlayerDropZone::GetMarker() const { return View(*this).As<PlayerSelectMarker>(); }
