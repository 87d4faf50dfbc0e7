#pragma once

#include "online/cloud_data_manager.h"

/// A service at which the player "me" is logged in for as long as this lives. It keeps no files.
class FakeService : public OnlineService
{
public:
    FakeService() { Use(this); }
    ~FakeService() override
    {
        Use(nullptr);
        CloudDataManager::internetAvailable = CloudDataManager::hasLinkedEmailAddress = false;
    }

    bool HasNetwork() const override { return true; }
    bool IsLoggedIn() const override { return true; }
    void Ping(Answer<> answer) override { ping = std::move(answer); }
    void GetTime(Answer<engine::DateTime> answer) override { answer(engine::DateTime{Date(2030, 1, 2)}); }
    void GetAccountInfo(Answer<AccountInfo> answer) override { answer(AccountInfo{"me & you", "title", ""}); }
    void SetDisplayName(Text name, Answer<>) override { displayNames.push_back(name); }
    void ReadValues(Answer<Values> answer) override { answer(values); }

    Answer<> ping;
    Names displayNames;
    Values values;
};
