#include "ui/panels/catalogue.h"

#include "screens/match_day/match_moment.h"
#include "screens/match_day/selection/team_selection_panel.h"
#include "screens/match_day/tactics/custom_formation_panel.h"
#include "screens/match_day/tactics/force_tactics_pop_up.h"
#include "screens/match_day/tactics/formation_choice.h"
#include "screens/match_day/tactics/tactical_selection_panel.h"
#include "screens/match_day/tactics/tactics_board.h"
#include "ui/panels/samples.h"
#include "world/records/club.h"

static void SuggestToTheManager() { Show::ForceTactics(Sample::OwnClub().GetStaffMember(StaffType::Manager)); }

static auto AtTab(int tab)
{
    return [tab](TacticalSelectionPanel& tactics) {
        View(View(tactics).As<TacticsBoard>())["tabs"].Choose(tab);
        PanelManager::Get<TeamSelection_Panel>()->OnTactics();
    };
}

static void ListTactics(Catalogue& area)
{
    area.Widget<FormationPicker>();
    area.Widget<TacticsBoard>();
    area.Screen<TacticalSelectionPanel>(Layer::Overlay, SceneID::MatchDay)
        .Before(MatchMoment{})
        .SetUp(AtTab(0))
        .Variant("attack")
        .SetUp(AtTab(1))
        .Then("tap #exploit/next")
        .Variant("defence")
        .SetUp(AtTab(2))
        .Variant("duties")
        .SetUp(AtTab(3));
    area.Answer(Show::MidMatchTactics, &TacticalSelectionPanel::OnChangeTacticsMidMatch);

    area.Screen<ForceTacticsPopUp>(Layer::Overlay, {SceneID::Hub, SceneID::MatchDay})
        .SetUp([](auto&) { SuggestToTheManager(); })
        .Variant("director")
        .From("director");
    area.Answer(Show::ForceTactics, &ForceTacticsPopUp::SetStaff);
    area.Step("suggest-tactics", [](const std::string&) { SuggestToTheManager(); });

    area.Screen<FormationChoice>(Layer::PopUp, {SceneID::Hub, SceneID::MatchDay})
        .SetUp([](FormationChoice& popUp) {
            popUp.Offer(
                FormationID::Preset_442, [](FormationID) {}, false);
        })
        .Variant("defensive")
        .SetUp([](FormationChoice& popUp) {
            popUp.Offer(
                FormationID::Preset_442, [](FormationID) {}, true);
        });
    area.Screen<CustomFormationPanel>(Layer::Overlay, {SceneID::Hub, SceneID::MatchDay})
        .Variant("unfinished")
        .Then("tap #cell:5")
        .Then("tap #cell:16")
        .Then("tap #cell:11");
}

static const Catalogue::Entry kTacticScreens("match_day/tactics", ListTactics);
