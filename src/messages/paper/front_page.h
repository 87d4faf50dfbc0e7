#pragma once

#include "messages/newspaper_data.h"
#include "messages/social_media_news.h"
#include "world/records/country.h"

#include <optional>

class Fixture;

/// What is drawn behind the photograph: data/pictures/news, in this order, and at last the fans, in their own colours.
enum class NewsScene { Ground, Goal, Press, Deal, TacticsBoard, Crowd };

/// Whom a story shows: one of these, or nobody.
struct NewsPhoto
{
    Player* player = nullptr;
    Staff* staff = nullptr;
    Club* boardOf = nullptr;
    Club* fansOf = nullptr;
    bool isUser = false;
    /// The winner of a tournament: the fans behind him wave its colours.
    std::optional<Country> nation = {};
    /// The story smiles on him when it is above 0, and makes him scowl below.
    int fortune = 1;

    bool IsEmpty() const { return !player && !staff && !boardOf && !fansOf && !isUser; }
};

/// A headline as it is printed, from the world as it is that day.
struct FrontPage
{
    static constexpr int kPapers = 2, kGossipSlots = 2, kResultsShown = 2;

    NewspaperData headlineData;
    int paper = 0;
    /// Either is empty when somebody whom it names has gone.
    std::string headline, subHeading;
    NewsScene scene{};
    NewsPhoto photo;

    // The story: messages/paper/front_page.cpp
    static FrontPage Of(const NewspaperData& headlineData);
    /// What it does to those who read it.
    void OnDismissHeadline() const;

    // What fills the rest of the page, drawn anew each time: messages/paper/page_fillers.cpp
    /// While a window is open. Enough for every slot, or none.
    std::vector<SocialMediaNewsEntry> DrawGossip() const;
    /// Every other time, two of yesterday's matches in the user's country.
    static std::vector<Fixture*> DrawResults();
    /// One of the best managers of the world.
    static Staff* DrawInterview();
};
