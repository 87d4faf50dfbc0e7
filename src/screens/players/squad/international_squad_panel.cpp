#include "screens/players/squad/international_squad_panel.h"

#include "engine/ui/controls/dropdown.h"
#include "presentation/emblems/flag.h"
#include "presentation/players/player_widgets.h"
#include "show/players.h"
#include "squad/overview/player_rankings.h"
#include "ui/kit/view.h"
#include "world/records/player.h"
#include "world/util/utils.h"

static constexpr Country kNations[] = {Country::England, Country::France,    Country::Germany,     Country::Italy,
                                       Country::Spain,   Country::Portugal,  Country::Netherlands, Country::Belgium,
                                       Country::Serbia,  Country::Turkey,    Country::Russia,      Country::Scotland,
                                       Country::Brazil,  Country::Argentina, Country::Mexico,      Country::US};

void InternationalSquadPanel::Bind(engine::Binder& layout)
{
    RefreshingPanel::Bind(layout);
    layout.On("Nation", [this](int chosen) { SetCountry(kNations[chosen]); });
}

void InternationalSquadPanel::SetCountry(Country country)
{
    selectedCountry = country;
    if (IsShown())
        RefreshPanel();
    BringIn();
    View(*this)["squad"].ScrollTo(0);
}

void InternationalSquadPanel::RefreshPanel()
{
    UpdatePlayers();
    UpdateToggle();
}

void InternationalSquadPanel::UpdatePlayers()
{
    const View screen = *this;
    screen["page"]["title"].Term("{0}Squad", Utils::GetCountryString(selectedCountry));
    screen["colours"].As<Flag>().SetCountry(selectedCountry);

    const std::vector<Player*> squad = PlayerRankings::NationalSquad(selectedCountry);
    screen.Mode(squad.empty() ? "at-home" : "called-up");
    for (int role = 0; const char* line : {"keepers", "defenders", "midfielders", "forwards"})
    {
        std::vector<Player*> players = squad;
        std::erase_if(players,
                      [=](const Player* player) { return player->GetRole() != static_cast<PlayerRole>(role); });
        ++role;
        screen[line].Show(!players.empty())["markers"].Rows(players, [this](View marker, Player* player) {
            marker.As<InternationalPlayerMarker>().SetPlayer(selectedCountry, player, std::cref(Show::PlayerProfile));
        });
    }
}

void InternationalSquadPanel::UpdateToggle()
{
    const View screen = *this;
    screen["nations"].Rows(kNations, [this](View row, Country nation) {
        row.Mark("chosen", nation == selectedCountry).OnClick([=, this] { SetCountry(nation); });
        row["name"].Text(Utils::GetCountryString(nation));
        row["flag"].As<Flag>().SetCountry(nation);
    });

    auto& dropdown = screen["nation"].As<engine::Dropdown>();
    dropdown.Clear();
    for (const Country nation : kNations)
        dropdown.AddOption({Utils::GetCountryString(nation), Flag::ImageOf(nation)});
    const Country* chosen = std::ranges::find(kNations, selectedCountry);
    screen["nation"].Choose(chosen == std::end(kNations) ? -1 : static_cast<int>(chosen - kNations));
}
