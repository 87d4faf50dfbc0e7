#include "presentation/presentation.h"

#include "engine/ui/layout/layout.h"
#include "presentation/bodies/wardrobe.h"
#include "presentation/competitions/fixture_list.h"
#include "presentation/competitions/league_table_display.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/flag.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/emblems/sponsor_logo.h"
#include "presentation/emblems/trophy_manager.h"
#include "presentation/ground/grounds_view.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/players/care_widgets.h"
#include "presentation/players/person_cards.h"
#include "presentation/players/player_advice_display.h"
#include "presentation/players/player_widgets.h"
#include "presentation/scouting/scout_widgets.h"
#include "presentation/sound/common_button_functions.h"
#include "presentation/stadium/crowd_picture.h"

template <class Element>
static void AddDrawnElement(const std::string& name)
{
    engine::Layout::AddClass<Element>(name);
    Element::Register();
}

void RegisterPresentation()
{
    AddDrawnElement<Avatar>("portrait");
    AddDrawnElement<Avatar3D>("figure");
    AddDrawnElement<ClubBadge>("badge");
    AddDrawnElement<CompetitionBadge>("competition-badge");
    AddDrawnElement<Flag>("flag");
    AddDrawnElement<GroundPicture>("ground-picture");
    AddDrawnElement<KitColorer>("kit");
    AddDrawnElement<TrophyManager>("trophy");
    CrowdPicture::Register();
    engine::Layout::AddClass<GroundsView>("grounds-view");
    engine::Layout::AddClass<SponsorLogo>("sponsor-logo");
    engine::Layout::AddClass<LeagueTable_Display>("LeagueTable_Display");
    engine::Layout::AddClass<SearchDisplay>("SearchDisplay");
    engine::Layout::AddClass<ScoutedPlayersCard>("ScoutedPlayersCard");
    engine::Layout::AddClass<FixtureList>("FixtureList");
    engine::Layout::AddClass<FixtureEntry>("FixtureEntry");
    engine::Layout::AddClass<PlayerAdvice_Display>("PlayerAdvice_Display");
    engine::Layout::AddClass<InjuredPlayerBtn>("InjuredPlayerBtn");
    engine::Layout::AddClass<AcademyManager_Panel>("AcademyManager_Panel");
    engine::Layout::AddClass<ContractStatusColour>("ContractStatusColour");
    engine::Layout::AddClass<AssignShirtNumberBtn>("AssignShirtNumberBtn");
    engine::Layout::AddClass<InternationalPlayerMarker>("InternationalPlayerMarker");
    engine::Layout::AddClass<PlayerDataCard>("PlayerDataCard");
    engine::Layout::AddClass<StaffMailDataCard>("StaffMailDataCard");
    engine::Layout::AddClass<SquadComparerEntry>("SquadComparerEntry");
    engine::Layout::AddClass<CommonButtonFunctions>("CommonButtonFunctions");
    Wardrobe::Register();
    CommonButtonFunctions::LetControlsClick();
}
