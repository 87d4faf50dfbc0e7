#pragma once

#include "online/cloud_data_manager.h"
#include "online/online_service.h"

#include <map>

/// A service at which the player "me" is logged in for as long as this lives. It answers when the test says so.
class FakeLeaderboards : public OnlineService
{
public:
    struct Request
    {
        std::string name;
        int mostRows;
        RankingAnswer answer;
    };

    FakeLeaderboards()
    {
        Use(this);
        CloudDataManager::internetAvailable = true;
        CloudDataManager::backendPlayerID = "me";
    }
    ~FakeLeaderboards() override
    {
        Use(nullptr);
        CloudDataManager::internetAvailable = false;
        CloudDataManager::backendPlayerID.clear();
    }

    bool IsLoggedIn() const override { return true; }
    void UpdateStatistic(const std::string& name, int value) override { posted[name] = value; }
    void GetLeaderboard(const std::string& name, int mostRows, RankingAnswer answer) override
    {
        requests.push_back({name, mostRows, std::move(answer)});
    }
    void GetLeaderboardAroundPlayer(const std::string& name, int mostRows, RankingAnswer answer) override
    {
        GetLeaderboard(name, mostRows, std::move(answer));
    }

    std::map<std::string, int> posted;
    std::vector<Request> requests;
};
