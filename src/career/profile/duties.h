#pragma once

#include <string>
#include <vector>

/// Something at the club that the user sees to himself, or leaves to somebody else.
enum class Duty {
    TeamSelection,
    Philosophy,
    TransferListing,
    PlayerRecommendations,
    TransferOfferCutOff,
    LoaningOutPlayers,
    HireSupportStaff,
    HireMinorStaff,
    AdBoards,
    Friendlies,
    WatchU23Matches
};

namespace Duties
{
/// Those that the user's role has.
std::vector<Duty> OfUser();
std::string NameOf(Duty duty);
/// Who sees to it now, or whether it is done.
std::string SettingOf(Duty duty);
/// What his manager was promised is not his to change.
bool CanChange(Duty duty);
/// Why he can't, how it is shared, or what else he should know; often nothing.
std::string NoteOn(Duty duty);
/// To the next of its settings.
void Change(Duty duty);
}
