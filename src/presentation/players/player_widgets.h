#pragma once

#include "engine/scene/node.h"
#include "world/records/country.h"

#include <functional>

class Player;
class Staff;
enum class ContractStatus;

/// `<contract-status/>`: how somebody's contract stands, as a tag in the colour of that status.
class ContractStatusColour : public engine::Component
{
public:
    /// None changes nothing.
    void SetContractStatus(const Player* player);
    void SetContractStatus(const Staff* staff);

private:
    void Show(ContractStatus status);
};

/// `<shirt-number/>`: one number that a player can be given, on his club's shirt.
class AssignShirtNumberBtn : public engine::Component
{
public:
    void SetUpBtn(Player* forPlayer, int number, std::function<void()> onShirtNumberChanged = {});
    void OnSetShirtNumber();

private:
    Player* player = nullptr;
    int shirtNumber = 0;
    std::function<void()> _changed;
};

/// `<player-marker/>`: a player of a chosen eleven, with his face, rating, position, name and club.
class InternationalPlayerMarker : public engine::Component
{
public:
    using Listener = std::function<void(Player*)>;

    /// In his nation's kit.
    void SetPlayer(Country country, Player* player, Listener onSelect = {});
    /// In his club's.
    void SetPlayer(Player* player, Listener onSelect = {});
    Player* GetPlayer() const { return selectedPlayer; }
    void OnSelectPlayer() const;

private:
    Player* selectedPlayer = nullptr;
    Listener _selected;
};
