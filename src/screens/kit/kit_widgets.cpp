/*
 * Fills a gallery page of widgets with fixed sample values and wires up its actions. Kit::Fill
 * connects the layout's actions, passes the screen to ShowFigures and ShowIcons, then sets the
 * remaining parts itself, with people and clubs taken from MadeUp. Parts are looked up by name, so
 * the strings here have to match the layout. The formation keeps state of its own: the order of
 * _shirts, which a drop changes before the pitch is drawn again.
 */
#include "screens/kit/kit_pages.h"

#include "engine/storage/files.h"
#include "engine/ui/layout/theme.h"
#include "ui/kit/figures/sketch.h"
#include "ui/kit/pages/toast.h"

using engine::Terms;

namespace
{
void ShowValues(View row, const std::vector<std::optional<double>>& values)
{
    // An empty optional goes on to the figure as it is, which gives the eighth rating and the last
    // bar of the page their look without a value.
    row.Rows(values, [](View figure, std::optional<double> value) { figure.Value(value); });
}

void ShowIcons(View screen)
{
    // Matched as beginnings of file names, so a longer name starting with token counts too. The
    // bool from any_of serves as the index: false is 0 and goes to icons, true is 1 and goes to
    // symbols.
    constexpr std::string_view kColoured[] = {"coin", "director-points", "token", "football", "substitution", "morale"};
    std::vector<std::string> icons[2];
    for (const engine::Files::Path& file : engine::Files::List(engine::Files::ShippedFolder() / "pictures/icons"))
    {
        const std::string name = file.stem();
        icons[std::ranges::any_of(kColoured, [&](std::string_view each) { return name.starts_with(each); })].push_back(
            name);
    }
    const auto show = [](View icon, const std::string& name) { icon.Icon(name); };
    screen["icons"].Rows(icons[0], show);
    screen["symbols"].Rows(icons[1], show);
}

void ShowFigures(View screen)
{
    ShowValues(screen["ratings"], {92, 86, 81, 75, 66, 54, 43, std::nullopt});
    ShowValues(screen["grades"], {7.9, 6.4, 5.6});
    ShowValues(screen["moods"], {90, 80, 60, 40, 20});
    ShowValues(screen["trends"], {1, 0, -1});
    screen["form"].Form("WDWLW");
    screen["stars"].Value(3.5);
    screen["finances"].Facts({{"KitAvailableFunds", "£6,400,000"}, {"KitWeeklyWages", "£412,000"}});
    screen["facts"].Facts({{"KitFinancialHealth", Terms::Get("KitSecure"), "good"}, {"KitContractEnds", 2030}});
    screen["bars"].Bars({{"KitFitness", 88}, {"KitSharpness", 58}, {"KitHandling", 12}, {"KitPace", std::nullopt}});
    screen["possession"].Versus(56, 44, engine::PerCent("{0}"));
    screen["progress"].Value(7).Term("KitOf", 7, 10);
    screen["gauge"].Value(78);
    screen["level"].Term("KitOf", 2, 5);
    screen["position"].Text(4);
    screen["course"].Range(14, 1).Points({{14, "Aug"}, {9}, {11}, {6}, {8}, {5}, {2}, {5}, {5}, {4, "Oct"}});
    screen["crowds"].Points({{31, "May", "31k"},
                             {36, "Jun", "36k"},
                             {34, "Jul", "34k"},
                             {42, "Aug", "42k"},
                             {39, "Sep", "39k"},
                             {47, "Oct", "47k", true}});
    // Four days, 14 to 17, with the second one, 15, chosen.
    screen["days"].Rows(std::array{"cone", "cone", "ball", "cross"}, [](View day, const char* icon, int index) {
        day.Text(14 + index).Icon(icon).Mark("chosen", index == 1);
    });
}
}

void Kit::Fill(View screen, engine::Binder& layout)
{
    // The screen is captured by value because the action runs after Fill has returned.
    layout.On("OpenExample", [screen](int page) {
        screen["examples"].Choose(-1);
        Open(page);
    });
    layout.On("Star", [] { Toast::Show(Terms::Get("KitAddedToYourShortlist")); });
    layout.On("Years", [screen](int years) { screen["years"].Term("KitYearsToo", years); });

    ShowFigures(screen);
    ShowIcons(screen);
    ShowFormation();
    screen["report"].Coins(50);
    screen["approach"].OffUnless(false, Terms::Get("KitNoMoreOffersToday"));
    screen["offer"].Value(4'600'000).Limit("KitAvailableFunds", 6'400'000);
    screen["years"].Term("KitYearsToo", 3);
    screen["speech"].Term("KitImproveYourOfferAnd");
    MadeUp::ShowOfficial(screen["speaker"], 2);
    MadeUp::ShowLeague(screen["league"], 4);
    screen["players"].Rows(MadeUp::Footballers(3), [](View row, const MadeUp::Footballer& player) {
        row.Text(player.name)["caption"].Term("KitYears", player.position, player.age);
        row["morale"].Value(player.morale);
        row["rating"].Value(player.rating);
        MadeUp::ShowFootballer(row["face"], player.face);
    });
}

void Kit::ShowFormation()
{
    // Spots as fractions of the pitch, matched to _shirts by index, so there must be at least as
    // many spots as shirts; both have seven.
    static constexpr glm::vec2 kSpots[] = {{0.04f, 0.5f},  {0.25f, 0.25f}, {0.25f, 0.75f}, {0.45f, 0.5f},
                                           {0.65f, 0.85f}, {0.65f, 0.15f}, {0.85f, 0.5f}};
    const View pitch = View(*this)["pitch"];
    pitch.Draw([](const Sketch& sketch) { sketch.Arrow({0.54f, 0.5f}, {0.76f, 0.5f}, engine::Theme::Get("text")); });
    pitch.Rows(_shirts, [this](View shirt, const std::string& number, int spot) {
        shirt.Text(number).At(kSpots[spot].x, kSpots[spot].y).Drags(spot).OnDrop([this, spot](int from) {
            // The spots stay put and the numbers move. Dropping the shirt from spot 0 on spot 2
            // turns 1, 4, 5 into 5, 4, 1, and the rows show it once they are filled again.
            std::swap(_shirts[from], _shirts[spot]);
            ShowFormation();
        });
    });
}
