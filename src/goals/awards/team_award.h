#pragma once

#include "world/records/football.h"

#include <optional>
#include <string>
#include <vector>

class Player;
class Staff;

/// The team of the week or of the season in the user's league, and the coins that his people in it earn him.
/// Its markers are counted through: the eleven, the substitutes, the manager.
class TeamAward
{
public:
    enum class AwardsType { None = 0, MonthlyAwards = 1, TeamOfTheWeek = 2, TeamOfTheSeason = 3 };

    static constexpr int kEleven = 11;
    static constexpr int playerInFirst11CoinAward = 100, playerInSubsCoinAward = 50, managerInTeamCoinAward = 200;

    /// `info` is ids joined by commas, the eleven first, -1 for an empty place. A newer team replaces one that waits.
    /// One that is only looked at again, as from a mail, has no coins.
    static void SetPendingTeamOfTheWeek(const std::string& info, FormationID formation, int managerID,
                                        bool hasCoins = true);
    static void SetPendingTeamOfTheSeason(const std::string& info, FormationID formation, int managerID);
    static AwardsType AwardsPending();
    /// The one on the screen, until that has gone. Who quits over it sees it again, and it pays what it still owes.
    static TeamAward& shown;
    /// Whoever takes it sees that it is paid.
    static std::optional<TeamAward> TakePending();
    static std::string GetAwardsTitle(AwardsType awardsType);

    AwardsType type = AwardsType::None;
    FormationID formation{};
    std::vector<Player*> players; // always eleven, of whom any may be missing
    std::vector<Player*> subs;
    int managerID = -1;
    bool teamCoinsPending = false;

    int ManagerMarker() const { return kEleven + static_cast<int>(subs.size()); }
    /// What he earns the user; nothing when he is another club's.
    int CoinsFor(int marker) const;
    /// For those of his who haven't been paid for yet, as far as it fits into the wallet.
    int CoinsOwed() const;
    /// Pays for the next of the user's people, and names his marker; none when all are paid for.
    std::optional<int> PayNext();
    void PayTheRest();
    bool IsPaid(int marker) const { return marker < _lastPlayerCheck; }
    int CoinsPaid() const { return _coinsPaid; }

    static constexpr const char* kJsonType = "TeamAward";
    template <class Archive>
    void JsonFields(Archive& io);

private:
    static void SetPending(AwardsType type, const std::string& info, FormationID formation, int managerID,
                           bool hasCoins);
    void GetPlayersFromPlayerList(const std::string& commaSeparatedPlayerList);

    std::string _info;
    int _lastPlayerCheck = 0;
    int _coinsPaid = 0;
};
