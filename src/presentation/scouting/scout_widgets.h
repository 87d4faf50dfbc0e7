#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"
#include "transfers/transfer_records.h"

class Staff;

/// `<scout-search/>`: the search of one of the user's scouts, or the offer to start one or to hire him.
/// With is="plain" it doesn't say who he is, for a page that does.
class SearchDisplay : public engine::Component
{
public:
    enum class State { Searching = 0, Free = 1, Vacant = 2 };

    void SetSearch(StaffType role);
    State GetState() const;
    void SearchPressed() const;
    void CancelSearch();
    void HurrySearch();
    void OnClickStaffMember() const;

protected:
    void Created() override;

private:
    Staff* Scout() const;

    StaffType scoutRole = StaffType::HeadScout;
    engine::Subscription _searchCreated;
};

/// `<scout-reports/>`: the reports that are still being written.
class ScoutedPlayersCard : public engine::Component
{
public:
    void SetupScoutedPlayers();
};

/// What a scout has been told, in words.
namespace BriefWords
{
std::string Of(PlayingPosition position);
std::string Of(const std::vector<PlayingPosition>& positions);
std::string Of(Country country);
std::string Of(PlayStyle style);
std::string Of(UserPlayerSearchRequest::Contract contract);
std::string Of(UserPlayerSearchRequest::Character character);
std::string OfAge(UserPlayerSearchRequest::Age age, bool transferNotLoan);
std::string OfDeal(bool transferNotLoan);
std::string OfLimit(int sum);
std::string OfTier(Country country, int tier);
}
