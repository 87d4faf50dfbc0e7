#include "screens/goals/achievements/leaderboard_panel.h"

#include "online/cloud_data_manager.h"
#include "presentation/people/avatar.h"
#include "ui/kit/view.h"

#include <algorithm>

namespace
{
using Leaderboard = AchievementManager::LeaderboardType;

constexpr Leaderboard leaderboards[] = {Leaderboard::xP,       Leaderboard::reputation, Leaderboard::rating,
                                        Leaderboard::trophies, Leaderboard::ppgSeason,  Leaderboard::ppgCareer,
                                        Leaderboard::winRatio};

bool IsUsersRow(const LeaderboardRow& row) { return row.playerID == CloudDataManager::backendPlayerID; }

struct LeaderboardEntry
{
    LeaderboardEntry(const LeaderboardRow& row, Leaderboard board)
        : position(std::int64_t{row.position} + 1), score(AchievementManager::GetScoreText(board, row.statValue)),
          isPlayer(IsUsersRow(row))
    {
        constexpr int kStrangersAge = 30;
        if (CloudDataManager::GetPlayerDetailsFromDisplayName(row.displayName, avatar, name))
            return;
        name = row.displayName;
        avatar = Avatar::GetRandomSeed(Country::England, kStrangersAge);
    }

    void SetupEntry(View row) const
    {
        row.Mark("chosen", isPlayer);
        row["playerPosition"].Text(engine::FormatValue(position).ToText("#,##0"));
        row["playerAvatar"].As<Avatar>().SetFromSeed(avatar);
        row["playerName"].Text(name);
        row["playerScore"].Text(score);
    }

    std::int64_t position;
    std::string score, name;
    int avatar = 0;
    bool isPlayer;
};
}

void LeaderboardPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Retry", [this] { UpdateLeaderboard(); });
    layout.On("ChooseBoard", [this](int board) {
        currentLeaderboard = board;
        UpdateLeaderboard();
    });
}

void LeaderboardPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    View(*this)["boards"].Options(leaderboards, AchievementManager::GetLeaderboardTitle).Choose(currentLeaderboard);
    UpdateLeaderboard();
}

Leaderboard LeaderboardPanel::Current() const { return leaderboards[currentLeaderboard]; }

void LeaderboardPanel::UpdateLeaderboard()
{
    ++_requests;
    SetState("waiting");
    View(*this)["userEntry"].Show(false);
    if (!AchievementManager::GetLeaderboardTop(AchievementManager::GetLeaderboardName(Current()),
                                               IfStillWanted(&LeaderboardPanel::PopulateLeaderboard)))
        SetState("offline");
}

AchievementManager::LeaderboardCallback LeaderboardPanel::IfStillWanted(void (LeaderboardPanel::*show)(const Ranking&))
{
    return [screen = engine::Ref(*this), request = _requests, show](const Ranking& rows) {
        if (screen && screen->_requests == request)
            (screen.Get()->*show)(rows);
    };
}

void LeaderboardPanel::PopulateLeaderboard(const Ranking& rows)
{
    if (!rows)
        return SetState("failed");
    std::vector<LeaderboardEntry> entries;
    for (const LeaderboardRow& row : *rows)
        entries.emplace_back(row, Current());
    SetState(entries.empty() ? "unranked" : "ranked");
    View(*this)["ranking"]
        .Rows(entries, [](View row, const LeaderboardEntry& entry) { entry.SetupEntry(row); })
        .ScrollTo(0);

    if (std::ranges::none_of(*rows, IsUsersRow))
        AchievementManager::GetPlayerLeaderboard(AchievementManager::GetLeaderboardName(Current()),
                                                 IfStillWanted(&LeaderboardPanel::PopulatePlayerLeaderboardEntry));
}

void LeaderboardPanel::PopulatePlayerLeaderboardEntry(const Ranking& rows)
{
    for (const LeaderboardRow& row : rows.value_or(std::vector<LeaderboardRow>()))
        if (IsUsersRow(row))
            LeaderboardEntry(row, Current()).SetupEntry(View(*this)["userEntry"].Show()["own"]);
}

void LeaderboardPanel::SetState(std::string_view state) { View(*this).Mode(state); }
