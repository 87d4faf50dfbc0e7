#include "squad/squad_controller.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
int MostNonEU(ForeignPlayerPolicy policy) { return policy == ForeignPlayerPolicy::Max6NonEU ? 6 : 8; }

int MostForeign(ForeignPlayerPolicy policy)
{
    switch (policy)
    {
    case ForeignPlayerPolicy::Max6Foreign:
        return 6;
    case ForeignPlayerPolicy::Max8Foreign:
        return 8;
    case ForeignPlayerPolicy::Max10Foreign:
        return 10;
    default:
        return 14;
    }
}
}

/// In France players from Africa don't count.
int Club::GetNumNonEUPlayers() const
{
    return static_cast<int>(std::ranges::count_if(_squadController->_allPlayers, [this](const Player* player) {
        return !Utils::IsEUPlayer(*player) && !(_countryID == Country::France && Utils::IsAfricanPlayer(*player));
    }));
}

int Club::GetNumForeignPlayers() const { return _squadController->GetPlayerCount() - GetNumNationalPlayers(); }

int Club::GetNumNationalPlayers() const
{
    return static_cast<int>(std::ranges::count(_squadController->_allPlayers, _countryID, &Player::_countryID));
}

ForeignPlayerPolicy Club::GetLeaguesTransferPolicy() const { return Utils::GetLeagueForeignPolicy(_countryID, _tier); }

ForeignPlayerPolicy Club::CanClubSignPlayer(Player& player) const
{
    using enum ForeignPlayerPolicy;
    const ForeignPlayerPolicy policy = GetLeaguesTransferPolicy();
    const bool isNational = player._countryID == _countryID;
    bool mayCome = true;
    switch (policy)
    {
    case WorkPermit:
        mayCome = Utils::IsEUPlayer(player) || Utils::WillPlayerBeGrantedWorkPermit(player);
        break;
    case Min12NationalPlayers:
        mayCome = isNational || GetNumNationalPlayers() >= 12;
        break;
    case Max6NonEU:
    case Max8NonEU:
        mayCome = Utils::IsEUPlayer(player) || GetNumNonEUPlayers() < MostNonEU(policy);
        break;
    case Max6Foreign:
    case Max8Foreign:
    case Max10Foreign:
    case Max14Foreign:
        mayCome = isNational || GetNumForeignPlayers() < MostForeign(policy);
        break;
    case NoRestriction:
        break;
    }
    return mayCome ? NoRestriction : policy;
}
