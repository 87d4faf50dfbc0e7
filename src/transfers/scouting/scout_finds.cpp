#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/development/play_styles.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

namespace
{
using Brief = UserPlayerSearchRequest;

bool HasCharacter(const Player& player, Brief::Character character)
{
    switch (character)
    {
    case Brief::Character::Leader:
        return player._personality > 70;
    case Brief::Character::Professional:
        return player._behaviour > 64;
    case Brief::Character::HardWorker:
        return player.GetWorkRate() > 100;
    default:
        return true;
    }
}

bool HasContract(const Player& player, Brief::Contract contract)
{
    switch (contract)
    {
    case Brief::Contract::Expiring:
        return player.GetRemainingContractDays() < 366;
    case Brief::Contract::WontRenew:
        return player.GetContractStatus() == ContractStatus::WontRenew;
    default:
        return true;
    }
}

/// A player to borrow is grown up a year sooner.
bool IsOfAge(const Player& player, const Brief& brief)
{
    const int age = player.GetAge(), grownUp = brief._transferNotLoan ? 22 : 21;
    switch (brief._age)
    {
    case Brief::Age::Veteran:
        return age > 28;
    case Brief::Age::Prime:
        return age >= grownUp && age <= 28;
    case Brief::Age::Young:
        return age < grownUp;
    default:
        return true;
    }
}

bool IsInArea(const Club& club, const Brief& brief)
{
    return brief._country == Country::Count ||
           (club._countryID == brief._country && (brief.tier <= 0 || club.GetTier(false) == brief.tier));
}

/// He is what the user asked for, and could be had.
bool FitsBrief(Player& player, const Brief& brief, Club& club)
{
    return player.GetClub() && player.IsPoachable() && player.IsSuitableForRoles(brief._positions) &&
           IsInArea(*player.GetClub(), brief) && HasCharacter(player, brief._mentalityAttributes) &&
           (brief.playStyle == PlayStyle::max || Prefers(player, brief.playStyle)) &&
           HasContract(player, brief._contractStatus) && (brief._maxWage <= 0 || player.Wage() <= brief._maxWage) &&
           IsOfAge(player, brief) && IsElsewhereAndCanBeSpared(player, club) && !IsOptioned(player) &&
           MaySign(club, player) && !TransferMarket::IsShortlisted(&player) &&
           player.GetApproachResponseForRole(&club) != Player::ClubApproachResponse::NotInterested &&
           (brief._maxPrice <= 0 || player.GetGenericPlayerValuation() <= brief._maxPrice);
}

/// A loan needs an open window; a youngster is worth naming only when he is keen to come.
bool WouldCome(const Player& player, const Brief& brief, Club& club)
{
    if (!brief._transferNotLoan)
        return player.IsPlayerLoanableByClub(&club, true);
    return brief._age != Brief::Age::Young ||
           player.GetApproachResponseForRole(&club) == Player::ClubApproachResponse::Interested;
}

/// The lowest rating worth a look; among the young, the lowest potential.
int LowestGrade(const Brief& brief, Club& club, int highest)
{
    const bool isYoung = brief._age == Brief::Age::Young;
    if (!brief._transferNotLoan)
        return club.GetClubRating() - (isYoung ? 0 : 2);
    const int lowest = engine::Truncate(std::min(club.GetClubAttractiveness() - 4, 82.0f));
    return isYoung || lowest < highest ? lowest : highest - 4;
}

/// Players of the club's class in any order; before them, now and then, an exceptional youngster.
std::vector<Player*> FindNames(const Brief& brief, StaffType scoutRole, Club& club)
{
    const bool isYoung = brief._age == Brief::Age::Young;
    const int highest = TransferMarket::GetScoutSearchRange(brief, scoutRole, &club);
    const int lowest = LowestGrade(brief, club, highest);
    std::vector<Player*> names = PlayersWho([&](Player& player) {
        const float grade = isYoung ? player.GetPotential() : player.GetRoundedOverallRating();
        return grade >= lowest && grade <= highest && FitsBrief(player, brief, club) &&
               WouldCome(player, brief, club) && std::ranges::count(brief.playersFound, player._pID) == 0 &&
               (brief._transferNotLoan || !TransferMarket::HasOfferBeenMadeForPlayer(&player));
    });
    Utils::Shuffle(names);

    const int exceptional = isYoung ? TransferMarket::GetScoutWonderkidSearchMin(scoutRole, &club) : -1;
    if (exceptional < 0)
        return names;
    const std::vector<Player*> wonderkids = PlayersWho([&](Player& player) {
        return player.GetPotential() >= exceptional && FitsBrief(player, brief, club) && WouldCome(player, brief, club);
    });
    if (!wonderkids.empty())
    {
        Player* wonderkid = engine::Random::AnyOf(wonderkids);
        std::erase(names, wonderkid);
        names.insert(names.begin(), wonderkid);
    }
    return names;
}

void DeliverNames(Brief& brief, StaffType scoutRole, Club& club)
{
    std::vector<Player*> names = FindNames(brief, scoutRole, club);
    names.resize(
        std::min<std::size_t>(names.size(), TransferMarket::GetNumScoutSearchResults(brief, scoutRole, &club)));
    for (Player* player : names)
    {
        brief.playersFound.push_back(player->_pID);
        TransferMarket::AddShortlistedPlayer(player, scoutRole);
        TransferMarket::AddScoutReport(player->_pID, PlayerScoutReportType::ScoutReport, scoutRole, 0);
    }
}

/// Whether he has found anybody or not.
bool ReturnHome(Staff* scout, const Brief& brief)
{
    if (scout)
        TickerTapeList::NewMessage(scout, TickerTapePanelType::ScoutAssignmentEnded, "", "ButtonOkay", 0,
                                   static_cast<int>(brief.playersFound.size()));
    return true;
}
}

bool TransferMarket::BringsNames(int step) { return step % 3 == 0; }

/// Names come on every third step and on the last.
bool TransferMarket::UpdateScoutSearch(UserPlayerSearchRequest& request, StaffType scoutRole, Club* club)
{
    if (!club)
        return true;
    const bool isLastStep = ++request._searchDuration >= GetSearchDuration(scoutRole, club);
    if (isLastStep || request.expedited || BringsNames(request._searchDuration))
        DeliverNames(request, scoutRole, *club);
    return isLastStep && ReturnHome(club->GetStaffMember(scoutRole), request);
}

/// The youth scout may bring somebody every 15 to 35 steps: more often when he is good and the division high.
bool TransferMarket::UpdateYouthScoutSearch(UserPlayerSearchRequest& request, StaffType scoutRole, Club* club)
{
    Staff* scout = club ? club->GetStaffMember(scoutRole) : nullptr;
    if (!scout)
        return true;
    const int interval =
        std::clamp((club->GetClubRating() - scout->GetRating()) * 2 + club->GetTier(true) + 20, 15, 35);
    int scholarYear = 0;
    if (++request._searchDuration % interval == 0 && YouthManager::CanGenerateYouthPlayer(scholarYear))
        if (Player* found = YouthManager::GenerateNewYouthPlayerForYouthScoutSearch(scout, request._positions))
        {
            request.playersFound.push_back(found->_pID);
            Letter{.kind = MailType::AcademyPlayerSearch,
                   .sender = scout->_name,
                   .player = found,
                   .staff = scout,
                   .urgency = Urgency::MustBeAnswered}
                .Send();
        }
    return request._searchDuration >= GetYouthScoutSearchDuration() && ReturnHome(scout, request);
}
