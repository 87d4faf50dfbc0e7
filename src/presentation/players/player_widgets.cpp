#include "presentation/players/player_widgets.h"

#include "engine/core/enum_names.h"
#include "presentation/emblems/kit_colorer.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_manager.h"
#include "squad/shirt_numbers.h"
#include "ui/kit/view.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

void ContractStatusColour::SetContractStatus(const Player* player)
{
    if (player)
        Show(player->GetContractStatus());
}

void ContractStatusColour::SetContractStatus(const Staff* staff)
{
    if (staff)
        Show(staff->GetContractStatus());
}

void ContractStatusColour::Show(ContractStatus status)
{
    const Ink readable = Blend(Utils::GetContractStatusColour(status), kPaper, 0.5f);
    View(*this)["status"].Text(Utils::GetContractStatusString(status)).Tone(readable);
}

void AssignShirtNumberBtn::SetUpBtn(Player* forPlayer, int number, std::function<void()> onShirtNumberChanged)
{
    constexpr int kKeepersNumber = 1;
    player = forPlayer;
    shirtNumber = number;
    _changed = std::move(onShirtNumberChanged);

    const View button =
        View(*this).Mark("chosen", player->_shirtNumber == number).OnClick([this] { OnSetShirtNumber(); });
    const Club* club = player->GetClub();
    button["text"].Text(number).Show(!club);
    KitColorer& shirt = button["shirt"].Show(club).As<KitColorer>();
    shirt.SetNumber(number);
    if (number == kKeepersNumber)
        shirt.SetKit(1, kPlainGrey, kPlainWhite);
    else
        shirt.SetHomeKit(club);
}

void AssignShirtNumberBtn::OnSetShirtNumber()
{
    AssignShirtNumber(*player, shirtNumber);
    if (const auto changed = _changed) // it may set this button up anew
        changed();
}

void InternationalPlayerMarker::SetPlayer(Player* player, Listener onSelect)
{
    selectedPlayer = player;
    _selected = std::move(onSelect);

    const View marker = View(*this).OnClick([this] { OnSelectPlayer(); });
    marker["name"].Text(player->GetSurnameOnly());
    marker["club"].Text(player->GetClub() ? player->GetClub()->_clubName : "");
    marker["rating"].Value(player->GetRoundedOverallRating());
    marker["position"]
        .Text(Player::GetExactRoleString(player->_position))
        .Tone(Utils::GetRoleColour(player->_position));
    marker["face"].As<Avatar>().SetFromPlayer(player);
}

void InternationalPlayerMarker::SetPlayer(Country country, Player* player, Listener onSelect)
{
    SetPlayer(player, std::move(onSelect));
    if (player->_position == PlayingPosition::GK)
        return;
    int style = 0;
    Color colour1, colour2;
    AvatarManager::GetInternationalKit(country, style, colour1, colour2);
    View(*this)["face"].As<Avatar>().SetPlayerClothes(style, colour1, colour2);
}

void InternationalPlayerMarker::OnSelectPlayer() const
{
    if (const Listener selected = _selected)
        selected(selectedPlayer);
}
