#pragma once

#include "ui/kit/view.h"

class Player;

/// A row of `<market-table>`.
namespace TransferMarketListItem
{
void SetPlayer(View row, Player* player);
}
