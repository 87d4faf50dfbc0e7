#include "screens/transfers/market/scout_hub_panel.h"

#include "presentation/scouting/scout_widgets.h"
#include "ui/kit/view.h"
#include "world/my_club.h"
#include "world/records/club.h"

void ScoutHubPanel::RefreshPanel()
{
    const View screen = *this;
    if (MyClub())
        screen["page"]["subtitle"].Term("ScoutingNetworkLevel", MyClub()->_scoutingLevel, Club::GetMaxFacilityTier());
    screen["head"].As<SearchDisplay>().SetSearch(StaffType::HeadScout);
    screen["overseas"].As<SearchDisplay>().SetSearch(StaffType::OverseasScout);
    screen["youth"].As<SearchDisplay>().SetSearch(StaffType::YouthScout);
    screen["reports"].As<ScoutedPlayersCard>().SetupScoutedPlayers();
}
