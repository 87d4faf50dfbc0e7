/*
 * Picks the side material for a front page: transfer gossip, yesterday's results and a manager to
 * interview. Each draw filters game data, then leaves part of the choice to chance, and gives an
 * empty list or null when there is too little to show. Gossip and results also need the user to
 * have a club.
 */
#include "messages/paper/front_page.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
// A missing club counts as worth it. A lower tier number is a higher level, so for a user in tier
// 2, compatriots in tiers 1 and 2 pass. MyClub() must not be null when a club is given.
bool IsWorthGossip(const Club* club)
{
    return !club || (club->_countryID == MyClub()->_countryID && club->GetTier(true) <= MyClub()->GetTier(true));
}

/// The first few by that order, or none when there aren't enough.
template <class Test, class Order>
std::vector<Fixture*> TopResults(Test fits, Order order)
{
    // HasClubs() is tested before the teams are dereferenced. The lowest sum comes first, so ranks
    // 1 and 4 (5) go ahead of 3 and 6 (9), and ties keep the fixture order.
    std::vector<Fixture*> results = FixtureManager::GetFixturesForDate(DateManager::gameDate.AddDays(-1));
    std::erase_if(results, [&](const Fixture* match) {
        return !match->_played || !match->HasClubs() || match->Involves(MyClub()) ||
               !fits(*match->_homeTeam, *match->_awayTeam);
    });
    std::ranges::stable_sort(results, {},
                             [&](const Fixture* match) { return order(*match->_homeTeam) + order(*match->_awayTeam); });
    results.resize(std::ssize(results) < FrontPage::kResultsShown ? 0 : FrontPage::kResultsShown);
    return results;
}
}

/// Fresh news of the user's level or above; or a player, not the story's own, who has left such a club.
std::vector<SocialMediaNewsEntry> FrontPage::DrawGossip() const
{
    if (!MyClub() || !TransferMarket::IsOpen())
        return {};
    std::vector<SocialMediaNewsEntry> gossip;
    for (const SocialMediaNewsEntry& entry : SocialMediaNews::GetNewsFeed())
        if ((entry.daysInFeed <= 1 && IsWorthGossip(entry.club1)) ||
            (IsWorthGossip(entry.club2) && entry.player &&
             entry.player->_pID != headlineData.PendingNewsIntPaperParam1))
            gossip.push_back(entry);
    // A short list is not shown at all, so the slots are either all filled or all empty.
    if (std::ssize(gossip) < kGossipSlots)
        return {};
    return Utils::GetRandomElements(std::move(gossip), kGossipSlots);
}

/// From the top of the user's own division, or of the best clubs of his country.
std::vector<Fixture*> FrontPage::DrawResults()
{
    const Club* ours = MyClub();
    // About half the pages carry no results, whatever was played.
    if (!ours || engine::Random::Below(0, 100) < 50)
        return {};
    const auto isCompatriot = [=](const Club& club) { return club._countryID == ours->_countryID; };
    const auto isRival = [=](const Club& club) { return isCompatriot(club) && club._tier == ours->_tier; };
    // Both sides must be from the user's division here, while one compatriot is enough below.
    // Ratings are negated because TopResults puts the lowest sum first: 80 and 75 give -155, ahead
    // of -140.
    const auto ofRivals = TopResults([=](Club& home, Club& away) { return isRival(home) && isRival(away); },
                                     [](Club& club) { return club.GetCurrentRank(); });
    const auto ofGiants = TopResults([=](Club& home, Club& away) { return isCompatriot(home) || isCompatriot(away); },
                                     [](Club& club) { return -club.GetClubRating(); });
    // The second roll matters only if the division has enough results; otherwise the best clubs'
    // list is used, which may be empty too.
    return !ofRivals.empty() && engine::Random::Below(0, 100) < 50 ? ofRivals : ofGiants;
}

Staff* FrontPage::DrawInterview()
{
    constexpr int kWorthHearing = 25;
    std::vector<std::pair<float, Staff*>> managers;
    for (Staff* member : DataManager::Instance()->Staffs)
        if (member->_clubID > 0 && member->_position == StaffType::Manager)
            managers.emplace_back(member->GetRatingForRole(StaffType::Manager), member);
    // Needed before size() - 1 below, which would wrap round to a huge index on an empty list.
    if (managers.empty())
        return nullptr;
    std::ranges::stable_sort(managers, std::greater(), [](const auto& manager) { return manager.first; });
    // The roll picks among the best rated and is capped at the last index: with 10 managers, any
    // roll of 9 or more gives the tenth. The Staff object still belongs to the game data.
    return managers[std::min<std::size_t>(engine::Random::Below(0, kWorthHearing), managers.size() - 1)].second;
}
