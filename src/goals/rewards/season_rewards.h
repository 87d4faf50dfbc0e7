#pragma once

#include "engine/core/date.h"
#include "world/of_career.h"

#include <cstddef>
#include <string>
#include <vector>

class Club;

enum class EndSeasonUserRewardsType { coins = 0, reputation = 1 };

/// One thing by which the user's season is measured.
struct SeasonRewardLine
{
    EndSeasonUserRewardsType pays{};
    std::string title{}, expectation{}, current{};
    bool complete = false;
    bool leagueMilestone = false; // a title; for the reputation also going up or down
    float amount = 0;             // coins are only paid for what is complete

    static constexpr const char* kJsonType = "SeasonRewardLine";
    template <class Archive>
    void JsonFields(Archive& io)
    {
        io("pays", pays);
        io("title", title);
        io("expectation", expectation);
        io("current", current);
        io("complete", complete);
        io("leagueMilestone", leagueMilestone);
        io("amount", amount);
    }
};

/// What a season has earned the user: coins for the board's targets and for success, and a better or a worse name.
class SeasonRewards
{
public:
    static inline bool& endSeasonRewardsPending = OfCareer(false);
    /// The lines of coins come first. The first `paid` of them have been paid.
    static inline auto& lines = OfCareer<std::vector<SeasonRewardLine>>();
    static inline std::size_t& paid = OfCareer<std::size_t>();
    static int& clubID; // where they were earned
    /// The same; older careers don't say, and mean his present club.
    static Club* GetClub();

    /// The Wednesday on which a season is reckoned up; all has been played by then.
    static engine::Date GetDay(int year);
    /// For a board that has set him targets.
    static void SetPending();
    /// For a job that ends after the last match: the lines are drawn up while its contract holds.
    static void SettleContract();
    static bool IsPending() { return endSeasonRewardsPending || paid < lines.size(); }
    /// Draws up the lines of a season that has just ended; those of an interrupted reckoning stay as they are.
    static void Open();
    /// False when every line has been paid.
    static bool PayNext();
};
