#include "screens/match_day/match_look.h"

#include "competitions/competition_manager.h"
#include "competitions/overview/rounds.h"
#include "engine/text/terms.h"
#include "engine/ui/layout/theme.h"
#include "match/day/match_day_controller.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "show/players.h"
#include "ui/kit/figures/figures.h"

using engine::Theme;

static void Wear(View kit, const MatchKit& colours, std::optional<int> number)
{
    kit.As<KitColorer>().SetKit(colours.kitStyle, colours.color1, colours.color2, colours.color3);
    kit.As<KitColorer>().SetNumber(number);
}

static Ink SeenOnCards(Color shirt)
{
    constexpr float kLeastContrast = 2.6f;
    Ink ink = Solid(shirt);
    while (Theme::Contrast(ink, Theme::Get("surface")) < kLeastContrast)
        ink = Blend(ink, kPaper, 0.05f);
    return ink;
}

MatchKit MatchLook::KitOf(const Player& player)
{
    if (player._position == PlayingPosition::GK)
        return {1, kPlainGrey, kPlainWhite, kPlainGrey};
    return TodaysMatch().Kit(TodaysMatch().TeamOf(player));
}

void MatchLook::Portrait(View portrait, const Player& player)
{
    const MatchKit kit = KitOf(player);
    portrait.As<Avatar>().SetFromPlayer(&player);
    portrait.As<Avatar>().SetPlayerClothes(kit.kitStyle + 1, kit.color1, kit.color2);
}

void MatchLook::Shirt(View kit, int team) { Wear(kit, TodaysMatch().Kit(team), std::nullopt); }

void MatchLook::Shirt(View kit, const Player& player)
{
    Wear(kit, KitOf(player), player._shirtNumber > 0 ? std::optional<int>(player._shirtNumber) : std::nullopt);
}

void MatchLook::StarMan(View row)
{
    const MatchDay_Controller& day = TodaysMatch();
    Player* star = day.GetFixture().GetStarPlayer();
    if (!row.Show(star).IsShown())
        return;
    row.Text(star->_playerName)["grade"].Value(star->_matchRating[0] / 100.0);
    row["caption"].Term("SummaryManOfTheMatchFor", day.GetClub(day.TeamOf(*star))._clubName);
    Portrait(row["face"], *star);
    row.OnClick([star] { Show::PlayerProfile(star); });
}

// Making a dark shirt lighter may bring it close to the other one. The visitors then give way once more.
engine::Color MatchLook::Tone(int team)
{
    const auto shirts = MatchKit::MainColours(TodaysMatch().Kit(0), TodaysMatch().Kit(1));
    const Ink hosts = SeenOnCards(shirts[0]);
    if (team == 0)
        return hosts;
    for (const Ink ink : {SeenOnCards(shirts[1]), kPaper})
        if (!MatchKit::ColorClash({hosts.r, hosts.g, hosts.b}, {ink.r, ink.g, ink.b}))
            return ink;
    return Theme::Get("steel");
}

engine::Color MatchLook::ReadableOn(engine::Color ground, engine::Color wanted)
{
    constexpr float kReadable = 4.5f;
    if (Theme::Contrast(wanted, ground) >= kReadable)
        return wanted;
    return Theme::Contrast(kPaper, ground) > Theme::Contrast(kCharcoal, ground) ? kPaper : kCharcoal;
}

// Play gathers around midfield, so this makes more of the little by which it leans.
double MatchLook::Pressure() { return std::clamp(0.5 + 1.6 * (TodaysMatch().Story().Pressure() - 0.5), 0.05, 0.95); }

View MatchLook::Sides(View bar)
{
    bar.As<kit::Bar>().SetSides(Tone(0), Tone(1));
    return bar;
}

std::string MatchLook::CompetitionOf(const Fixture& match)
{
    if (match._fixtureType == FixtureType::U23)
        return engine::Terms::Get("LiveUnder23");
    const std::string name = CompetitionManager::GetCompetitionName(match._compID);
    const std::string round = Rounds::Name(match);
    return round.empty() || round == name ? name : name + " · " + round;
}
