#pragma once

#include "world/records/football.h"

class Staff;

/// What fills the market's pages for the catalogue and for scripts, without weeks of play.
namespace MarketSamples
{
void FillShortlist();
void DoBusiness();
/// He is hired if the club has none.
Staff& Scout(StaffType role);
void SendScouts();
/// With free agents, until the board lets players go.
void FillSquad();
/// One of each kind, for the youngest of the squad.
void ReceiveLoanOffers();
void LendPlayers();
/// The clubs of his league look for just such players as the user has.
void FileSearches();
}
