#include "ui/panels/catalogue.h"
#include "screens/business/board_of_directors_panel.h"
#include "show/business.h"
#include "squad/morale/user_morale_data.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/user/rud_user.h"

static void LoseTheBoardsTrust()
{
    UserMoraleData& mood = User().userMoraleData;
    mood.boardConfidenceInYou = mood.boardConfidenceInManager = 24;
    MyClub()->_leagueRank = static_cast<std::int8_t>(MyClub()->_expectedRank + 2);
}

static void ListBusiness(Catalogue& area)
{
    // clang-format off
    area.Screen<BoardOfDirectorsPanel>(Layer::Main, SceneID::Hub)
        .Variant("doubting").From("director").Before(LoseTheBoardsTrust)
        .Variant("chairman").From("chairman")
        .Variant("coach").From("coach").Before(LoseTheBoardsTrust);
    // clang-format on
    area.Answer<BoardOfDirectorsPanel>(Show::Board);
}
static const Catalogue::Entry kBusiness("business", ListBusiness);
