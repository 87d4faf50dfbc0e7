#pragma once

class Club;

/// On top of the weekly television money the champion gets as much again, and each place below him a step less.
int GetTVRewardMoney(const Club& club, int rank);
void AwardFinalTvMoney(Club& club);
/// What television will pay the user's club in the new season. One that has dropped out of the leagues has no work for
/// him.
void SendTVMoneyEmail(Club& club);
