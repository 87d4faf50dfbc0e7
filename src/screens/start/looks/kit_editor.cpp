#include "screens/start/looks/kit_editor.h"

#include "presentation/emblems/club_badge.h"
#include "screens/start/looks/kit_designer.h"
#include "show/start.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

void KitEditor::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Apply", [this] { Apply(); });
}

void KitEditor::SetEditClub(Club* club, bool isHomeKit)
{
    editClub = club;
    homeKit = isHomeKit;
    _design = KitDesign::Of(*club, homeKit);
    View(*this)["page"]["title"].Term(homeKit ? "DesignHomeKit" : "DesignAwayKit");
    View(*this)["page"]["subtitle"].Text(club->_clubName);
    ShowDesign();
    BringIn();
}

/// A badge has the colours of the home kit.
void KitEditor::ShowDesign()
{
    const View screen = *this;
    const KitDesign home = homeKit ? _design : KitDesign::Of(*editClub, true);
    screen["stage"].Tone(_design.colors[0]);
    screen["badge"].As<ClubBadge>().SetBadge(editClub->IsCustomClub() ? User()._clubBadge : editClub->_clubID,
                                             home.colors[0], home.colors[1]);
    ShowKitDesigner(screen, _design, [this] { ShowDesign(); });
}

void KitEditor::Apply()
{
    _design.Store(*editClub, homeKit);
    Show::OnKitChanged.Raise();
    ColourTitleBar();
    Dismiss();
}
