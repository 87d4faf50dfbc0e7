#include "presentation/players/player_widgets.h"

#include "app/screens.h"
#include "engine/ui/layout/layout.h"
#include "presentation/people/avatar.h"
#include "world/small_world.h"

#include <gmock/gmock.h>

namespace
{
class PlayerWidgets : public SmallWorld
{
protected:
    PlayerWidgets()
    {
        Screens::Register();
        club._color1 = "C8102E";
        club._color2 = "14213D";
    }
    template <class C>
    C& Widget(const std::string& element)
    {
        return *engine::Layout::BuildText("<panel><" + element + "/></panel>", engine::Stage::Root()).GetBelow<C>();
    }

    Club& club = AddClub(1);
    Player& striker = AddPlayer(1, &club, PlayingPosition::CF);
    Player& keeper = AddPlayer(2, &club, PlayingPosition::GK);
};
}

TEST_F(PlayerWidgets, ANumberMovesWhoeverWoreItButNeverThePlayerHimself)
{
    striker._shirtNumber = 9;
    keeper._shirtNumber = 1;
    int refreshes = 0;
    auto& button = Widget<AssignShirtNumberBtn>("shirt-number");
    const auto choose = [&](int number) {
        button.SetUpBtn(&striker, number, [&] { ++refreshes; });
        button.OnSetShirtNumber();
        return std::pair<int, int>(striker._shirtNumber, keeper._shirtNumber);
    };
    EXPECT_EQ(choose(9), std::pair(9, 1));
    EXPECT_EQ(choose(30), std::pair(30, 1));
    EXPECT_EQ(choose(1), std::pair(1, 12));
    striker._currentClub = nullptr;
    EXPECT_EQ(choose(12), std::pair(12, 12));
    EXPECT_EQ(refreshes, 4);
}

TEST_F(PlayerWidgets, MarkersWearTheClubsOrTheNationsKitAndKeepersGrey)
{
    using testing::HasSubstr;
    auto& marker = Widget<InternationalPlayerMarker>("player-marker");
    const Avatar& face = *marker.GetNode().GetBelow<Avatar>();
    marker.SetPlayer(&striker);
    EXPECT_THAT(face.Image(), HasSubstr("#C8102E #14213D"));
    marker.SetPlayer(Country::Brazil, &striker);
    EXPECT_THAT(face.Image(), HasSubstr("#F3CE38 #1A8A41"));

    Player* selected = nullptr;
    marker.SetPlayer(Country::Brazil, &keeper, [&](Player* player) { selected = player; });
    EXPECT_THAT(face.Image(), HasSubstr("#808080 #FFFFFF"));
    marker.OnSelectPlayer();
    EXPECT_EQ(selected, &keeper);
}
