#pragma once

#include "messages/social_media_entry_type.h"

#include <string>
#include <vector>

class Club;
class Player;
class Staff;

/// One post about a move in the user's league.
struct SocialMediaNewsEntry
{
    using EntryType = SocialMediaEntryType;

    EntryType entryType{};
    Club* club1 = nullptr; // whom it is about
    Club* club2 = nullptr; // who sells or lends
    Player* player = nullptr;
    Staff* staff = nullptr;
    int arg1 = -1; // a fee, or a post on the staff
    int arg2 = -1; // years of contract
    int daysInFeed = 0;

    static constexpr const char* kJsonType = "LeagueNews";
    template <class Archive>
    void JsonFields(Archive& io);
    /// Empty when somebody whom it needs is missing.
    std::string GetNews() const;
};

/// The league's news of the last week: messages/paper/social_media_news.cpp
class SocialMediaNews
{
public:
    /// Only what concerns a club of the user's league is news.
    static bool IsOfInterest(const Club* club, const Club* otherClub = nullptr);
    static void NewMessage(SocialMediaEntryType entryType, Club* club1, Club* club2, Player* player, Staff* staff,
                           int arg1 = -1, int arg2 = -1);
    static void AdvanceDay();
    /// For a user who has changed clubs, or has none.
    static void ForgetOtherLeagues();
    /// The oldest first.
    static const std::vector<SocialMediaNewsEntry>& GetNewsFeed() { return newsFeed; }
    /// The dearest transfer, else the free one to the best club, else any. None of an empty feed.
    static const SocialMediaNewsEntry* GetBiggestNewsStory();

private:
    static std::vector<SocialMediaNewsEntry>& newsFeed;
};
