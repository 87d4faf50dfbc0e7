/*
 * Lists the match day advice screens in the catalogue, with sample states to open them in and the
 * requests they answer. The static entry at the end hands over ListAdvice, which fills the area it
 * is given. The scout report screens depend on OrderScoutReport, which writes the order into the
 * user's own data first.
 */
#include "ui/panels/catalogue.h"

#include "screens/match_day/advice/manager_advice_panel.h"
#include "screens/match_day/advice/match_preparation_panel.h"
#include "screens/match_day/advice/opponent_scout_report.h"
#include "screens/match_day/advice/tactical_effectiveness_panel.h"
#include "show/match_day.h"
#include "show/training.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

/// On the best club of the league, by a poor scout.
static void OrderScoutReport(bool isPaidFor)
{
    User().userMessageData.pendingScoutReport = Sample::OtherClub()._clubID;
    User().userMessageData.fullScoutReportPurchased = isPaidFor;
    // The club may have no head scout; the report is then still ordered, and no attributes are
    // set.
    if (Staff* scout = Sample::OwnClub().GetStaffMember(StaffType::HeadScout))
        scout->_attribute1 = scout->_attribute2 = scout->_attribute3 = scout->_attribute4 = scout->_attribute5 = 30;
}

static void ListAdvice(Catalogue& area)
{
    area.Widget<OpponentScoutReportComponent>();
    // The default state is a report that has been paid for; the basic variant orders the same one
    // unpaid.
    area.Screen<OpponentScoutReportPanel>(Layer::Overlay, SceneID::Hub)
        .Before([] { OrderScoutReport(true); })
        .SetUp(&OpponentScoutReportPanel::ShowOpponentScoutReport)
        .Variant("basic")
        .Before([] { OrderScoutReport(false); });
    area.Answer(Show::OpponentScoutReport, &OpponentScoutReportPanel::ShowOpponentScoutReport);

    // A null club means the user's own. Segments count from 1 in these steps, so segment 2 is the
    // depth view, which the panel keeps at index 1 of kAdviceViews.
    area.Screen<ManagerAdvice_Panel>(Layer::Main, SceneID::Hub)
        .SetUp([](auto& advice) { advice.SetUpForClub(nullptr); })
        .Then("wait 2")
        .Variant("depth")
        .From("director")
        .Then("tap #view/segment:2")
        .Variant("verdict")
        .Then("size 360x640")
        .Then("tap #view/segment:3")
        .Variant("opponents")
        .SetUp([](auto& advice) { advice.SetUpForClub(&Sample::OtherClub()); });
    area.Answer(Show::ManagersAdvice, &ManagerAdvice_Panel::SetUpForClub);
    area.Answer<ManagerAdvice_Panel>(Show::SquadAdvice, [](auto& advice) { advice.SetUpForClub(nullptr); });

    area.Screen<MatchPreparationPanel>(Layer::Main, SceneID::Hub);
    area.Answer<MatchPreparationPanel>(Show::MatchPreparation);

    area.Screen<TacticalEffectivenessPanel>(Layer::Main, SceneID::Hub);
    area.Answer<TacticalEffectivenessPanel>(Show::TacticalEffectiveness);
}

static const Catalogue::Entry kAdviceScreens("match_day/advice", ListAdvice);
