#include "ui/panels/catalogue.h"

#include "screens/match_day/side/team_board.h"

static void ListSideWidgets(Catalogue& area)
{
    area.Widget<PlayerSelectMarker>();
    area.Widget<PlayerDropZone>();
    area.Widget<FormationPitch>();
    area.Widget<PlayerInfoView>();
    area.Widget<TeamBoard>();
}

static const Catalogue::Entry kSideWidgets("match_day/side", ListSideWidgets);
