#include "ui/panels/catalogue.h"

#include "ui/small/labels.h"
#include "ui/small/rud_background.h"

static void ListSmallWidgets(Catalogue& area)
{
    area.Widget<NightMatch>("night-match");
    area.Widget<RUDBackground>("stadium-backdrop");
    area.Widget<AppverDisplay>();
    area.Widget<Hints>();
}

static const Catalogue::Entry kSmallWidgets("widgets", ListSmallWidgets);
