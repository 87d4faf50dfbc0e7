#include "screens/match_day/widgets/match_players.h"

#include "engine/core/enum_names.h"
#include "match/day/match_day_controller.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/sound/sound_manager.h"
#include "screens/match_day/match_look.h"
#include "show/players.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/util/utils.h"

/// What the three kinds of row and card have in common: mark, and a sign for all that has happened to him.
static void ShowMatchOf(View view, const Player& player)
{
    const PlayerMatchStats& stats = player._lastMatchStats;
    view["grade"].Show(player._lastClubMatchStartTime >= 0).Value(player._matchRating[0] / 100.0);

    const View signs = view["signs"];
    signs["goal"].Show(stats._goals > 0);
    signs["goals"].Show(stats._goals > 1).Text(stats._goals);
    signs["assist"].Show(stats._assists > 0);
    signs["booking"].Show(stats._yellowCards == 1);
    signs["red"].Show(stats._redCards > 0);
    signs["injury"].Show(player.IsInjured());
    signs["off"].Show(stats._endTime >= 0);
    signs["on"].Show(player._lastClubMatchStartTime > 0 && stats._endTime < 0);
}

/// Where he plays, which needn't be his own position; of a man who has left the pitch, where he last played.
static PlayingPosition PlaceInMatch(const Player& player, const MatchSquad& side)
{
    if (const int slot = side.PlayerIndex(&player); slot >= 0)
        return PositionsOf(side.GetFormation(true))[slot];
    const auto& places = TodaysMatch().Story().places;
    const auto last = places.find(&player);
    return last == places.end() ? player._position : last->second;
}

static void ShowPlayerOfLineUp(View row, Player& player, PlayingPosition place, bool isStar)
{
    row.Text(player.GetSurnameOnly());
    MatchLook::Portrait(row["face"], player);
    row["position"].Text(Player::GetExactRoleString(place)).Tone(Utils::GetRoleColour(place));
    row["star"].Show(isStar);
    row["rating"].Value(player.GetRoundedOverallRating());
    row["fitness"].Value(player._fitness);
    ShowMatchOf(row, player);
    row.OnClick([&player] { Show::PlayerProfile(&player); });
}

static std::vector<Player*> ThoseWhoPlayed(const SquadController& squad, bool isUnder23)
{
    std::vector<Player*> players = isUnder23 ? squad.GetLastStartingU23Eleven() : squad.GetLastStartingEleven();
    for (Player* substitute : isUnder23 ? squad.GetLastStartingU23Subs() : squad.GetLastStartingSubs())
        if (substitute && substitute->_lastClubMatchStartTime >= 0)
            players.push_back(substitute);
    std::erase(players, nullptr);
    return players;
}

void MatchPlayerDisplay::SetPlayer(Player* player)
{
    const View view = *this;
    view["player"].Show(player);
    if (std::exchange(_player, player) != player && player)
    {
        view.Text(player->GetSurnameOnly());
        view.Has("face") ? MatchLook::Portrait(view["face"], *player) : MatchLook::Shirt(view["shirt"], *player);
    }
    UpdateDisplay();
}

void MatchPlayerDisplay::UpdateDisplay()
{
    if (!_player)
        return;
    const bool isOurs = TodaysMatch().TeamOf(*_player) == TodaysMatch().UsersTeam();
    View(*this)["fitness"].Show(isOurs).Value(_player->_fitness); // how tired the others are is seen at the break
    ShowMatchOf(*this, *_player);
}

void MatchPlayerDisplay::ShowMoraleChange(float moraleBoost)
{
    const bool isHigh = moraleBoost > 7, isLow = moraleBoost <= 5;
    View(*this).Show()["reaction"].Show().Icon(isHigh  ? "morale-very-happy"
                                               : isLow ? "morale-unhappy"
                                                       : "morale-happy");
    SoundManager::Get().PlaySoundEffect(isHigh ? SFX::tweet : isLow ? SFX::uiDecline : SFX::click);
    _reaction.Stop();
    _reaction = StartRoutine([this]() -> engine::Routine {
        co_await engine::Seconds(showMoraleTime);
        View(*this)["reaction"].Show(false);
        View(*this).Show(false);
    });
}

/// Each with the place in which he plays, which needn't be his own.
void MatchDisplayPanel_Player::Refresh()
{
    const auto show = [](View view, const MatchSquad& side, int slot) {
        const PlayingPosition place = PositionsOf(side.GetFormation(true))[slot];
        view["position"].Text(Player::GetExactRoleString(place)).Tone(Utils::GetRoleColour(place));
        view.As<MatchPlayerDisplay>().SetPlayer(side._activePlayers[slot]);
    };
    View(*this)["rows"].Repeat(MatchSquad::kSlots, [&](View row, int slot) {
        show(row["home"], *homeTeam, slot);
        show(row["away"], *awayTeam, slot);
    });
}

/// The user's side comes first.
void MatchLineUps::PanelBringIn()
{
    MatchDisplayPanel::PanelBringIn();
    const MatchDay_Controller& day = TodaysMatch();
    View(*this)["sides"].Rows(std::array{day.UsersTeam(), 1 - day.UsersTeam()}, [&day](View card, int team) {
        const Club& club = day.GetClub(team);
        Player* star = nullptr;
        club._squadController->GetLastMatchStarPlayer(day.GetFixture(), nullptr, star);
        card["club"].Text(club._clubName);
        card["badge"].As<ClubBadge>().SetBadge(&club);
        card["players"].Rows(ThoseWhoPlayed(*club._squadController, day.IsUnder23()),
                             [star, &side = day.Side(team)](View row, Player* player) {
                                 ShowPlayerOfLineUp(row, *player, PlaceInMatch(*player, side), player == star);
                             });
    });
}
