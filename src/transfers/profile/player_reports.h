#pragma once

#include "transfers/profile/deed.h"
#include "world/records/player.h"

#include <array>
#include <optional>
#include <string>
#include <vector>

/// What the user knows of a player, what his scouts make of him, and the reports that he can order.
namespace PlayerReports
{
/// Each with the level of scouting at which a club knows it about every player, without a report.
enum class Detail {
    Statistics = 2,
    Build = 3,
    Form = 3,
    Style = 3,
    Condition = 4,
    Contract = 4,
    Mood = 5,
    Attributes = 5,
    Character = 6,
};
bool IsKnown(const Player& player, Detail detail);
/// A question mark, for as long as the user's scouts can't tell.
std::string IfKnown(const Player& player, Detail detail, std::string words);

/// For his last three matches, the latest first. Everybody begins with the usual mark, which is none.
std::array<std::optional<double>, 3> RecentMarks(const Player& player);
std::optional<double> AverageMark(const Player& player);
/// With a dash for none.
std::string AverageMarkText(const Player& player);

/// A club knows how far its own youngsters can go as soon as the user asks.
void AssessOwnYoungster(Player& player);

struct Potential
{
    int overall = 0;
    int lowerBound = 0, upperBound = 0; // by his personality, and by who develops him
    int will = 0;                       // to improve, in per cent: who behaves well grows a little faster
    float growth = 1;                   // what his skills are multiplied by on the way
};
Potential GetPotentialReport(const Player& player);
/// His likely peak, such as 61–63.
std::string LikelyPeak(const Player& player);

enum class Growth { ToCome, Achieved, Decline };
Growth GetGrowth(const Player& player);
/// He has reached his potential so young that slow growth will still take him beyond it.
bool MayPassPotential(const Player& player);
/// Whether a report on how far he can go would be written.
bool IsPotentialOpen(const Player& player);

enum class Fit { None, Fair, Good, Best };
/// How near he comes to his rating when he plays there.
Fit GetFit(const Player& player, PlayingPosition position);

/// Terms, or none where there is nothing to say. The user needs a club.
struct ScoutsVerdict
{
    const char *quality, *promise, *style, *status, *interest;
    bool wontSell;
    Player::ClubApproachResponse response;
};
ScoutsVerdict GetScoutReport(Player& player);
/// The manager's, and the club's own while it has none.
PlayStyle UsersPlayStyle();

Staff* GetScoutForReport(const Player& player);
/// On the eve of the summer window the head scout reports on his targets, and nobody pays for it. None while it is far.
std::optional<Date> FreeReportsDue();
/// While a report is being written, the deed is to hurry it.
Deed Scouting(Player& player);
void OnScoutPlayer(Player& player);
Deed PotentialReport(Player& player);
void OnPotentialReport(Player& player);
Deed BothReports(Player& player);
void OnScoutPlayerAndPotential(Player& player);
}
