#include "ui/panels/catalogue.h"

#include "screens/kit/kit_pages.h"

static void ListKitPages(Catalogue& area)
{
    area.Screen<Kit>(Layer::Main, kWorkshop);
    area.Screen<KitHome>(Layer::Main, kWorkshop);
    area.Screen<KitSquad>(Layer::Main, kWorkshop).Variant("empty").SetUp([](KitSquad& page) { page.ShowPlayers(0); });
    area.Screen<KitInbox>(Layer::Main, kWorkshop).Variant("open").Then("tap #mail");
    area.Screen<KitPlayer>(Layer::Main, kWorkshop);
    area.Screen<KitConversation>(Layer::Main, kWorkshop).Then("wait 2");
    area.Screen<KitOffer>(Layer::PopUp, kWorkshop);
    area.Screen<KitMatch>(Layer::Main, kWorkshop);
    area.Screen<BasePanel>("KitQuestion", Layer::PopUp, kWorkshop);
}

static const Catalogue::Entry kKitPages("kit", ListKitPages);
