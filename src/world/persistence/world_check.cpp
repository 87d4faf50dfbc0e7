/*
 * Goes through the world and throws at the first value that breaks a limit. CheckWorld first asks
 * for clubs, players and staff to be there at all, then checks the clubs, the players, the size of
 * squads, the staff and the user. The checks share RecordCheck, which knows the record it is
 * about, so that the message can name it. Ids are proved by looking them up, so the world's
 * lookups must work before this is called.
 */
#include "calendar/diary/diary_manager.h"
#include "finance/finance_controller.h"
#include "squad/injury_data.h"
#include "squad/morale/user_morale_data.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/youth_pool.h"

#include <cmath>
#include <fmt/format.h>
#include <stdexcept>
#include <unordered_map>

// Whatever is refused here costs the user a save, so the limits are far wider than anything that the rules reach.

namespace
{
constexpr float kWildestScore = 1000; // of what is meant to lie between 0 and 100
constexpr float kWildestMoney = 1e12f;

// The kind is kept as a pointer, so the text has to outlive the check, as string literals do. A
// message reads like "Club 12 has the id of another club".
class RecordCheck
{
public:
    RecordCheck(const char* kind, int id) : _kind(kind), _id(id) {}

    void Require(bool holds, const char* otherwise) const
    {
        if (!holds)
            throw std::runtime_error(fmt::format("{} {} has {}", _kind, _id, otherwise));
    }
    void Within(const char* what, double value, double least, double most) const
    {
        // Put as a negation so that NaN is refused: both comparisons with it are false, while
        // asking for value < least || value > most would let it through.
        if (!(value >= least && value <= most))
            throw std::runtime_error(fmt::format("{} {} has {} of {}", _kind, _id, what, value));
    }
    void Score(const char* what, float value) const { Within(what, value, -kWildestScore, kWildestScore); }
    void Nation(Country country) const
    {
        // The upper end belongs to the range, so Country::Count itself passes too.
        Within("a country", static_cast<int>(country), 0, static_cast<int>(Country::Count));
    }
    void Year(const char* what, Date date) const { Within(what, date.Year(), 1800, 4000); }

private:
    const char* _kind;
    int _id;
};

void CheckClub(const DataManager& world, const Club& club)
{
    const RecordCheck check("Club", club._clubID);
    check.Require(club._clubID > 0 && club._clubID != Club::FREE_AGENT, "an id that is not for clubs");
    // Compares addresses: of two clubs with the same id the lookup can return only one, and the
    // other is refused.
    check.Require(world.FindClub(club._clubID) == &club, "the id of another club");
    check.Nation(club._countryID);
    check.Within("a division", club._tier, 1, 20);
    check.Within("a board style", club._boardStyle, 0, 5);
    check.Within("a board type", club._boardType, 0, 5);
    check.Within("a playing style", club._playingStyle, 0, static_cast<int>(PlayStyle::max));
    check.Require(club._stadiumLevel >= 0 && club._fanbase >= 0, "less than no ground or no fans");

    const FinanceController& books = *club._financeController;
    check.Within("a financial health", books._financialHealth, 0, 5);
    for (const float money : {books._tvMoney, books._supplementaryMoney})
        check.Within("television money", money, -kWildestMoney, kWildestMoney);
}

/// What is no number is put right when a player is read.
float OrRepaired(float value) { return std::isnan(value) ? 0 : value; }

void CheckPlayer(const DataManager& world, const Player& player)
{
    const RecordCheck check("Player", player._pID);
    check.Require(world.FindPlayer(player._pID) == &player, "the id of another player");
    const int club = player._clubID;
    // The two scholar ids stand in the place of a club's and pass without a lookup.
    const auto isClubOrAcademy = [&world](int id) {
        return id == Player::kFirstYearScholar || id == Player::kSecondYearScholar || world.FindClub(id);
    };
    const bool isFree = club == Club::FREE_AGENT || club == kYouthPoolID;
    check.Require(player.IsRetired() || isFree || isClubOrAcademy(club), "a club that doesn't exist");
    // The club he came from is looked at only while he is with a club that exists. On loan at club
    // 12 from an unknown 9999, he is refused.
    check.Require(!player.IsOnLoan() || !world.FindClub(club) || isClubOrAcademy(player._lastClubID),
                  "a loan from a club that doesn't exist");
    check.Require(!player.IsInjured() || InjuryData::GetInjuryHealRate(player._injuryIndex) > 0, "an unknown injury");
    check.Nation(player._countryID);
    check.Year("a year of birth", player._dob);
    // NaN counts as 0 from here on, which lies within the limits used for players, while infinity
    // is still refused.
    check.Within("a rating", OrRepaired(player._overall), 0, 200);
    check.Within("a growth", OrRepaired(player._cumulativeGrowth), 0, 2);
    for (const float value : {player._morale, player._moraleChange, player._fitness, player._matchSharpness})
        check.Score("a morale or condition", OrRepaired(value));
}

void CheckStaff(const DataManager& world, const Staff& member)
{
    const RecordCheck check("Member of staff", member._staffID);
    // Ids of 0 or less may be shared by several people, so they aren't looked up.
    const bool hasOwnID = member._staffID > 0;
    check.Require(!hasOwnID || world.FindStaff(member._staffID) == &member, "the id of another one");
    const int club = member._clubID;
    // An id of 0 or less names no club to look up, and passes.
    check.Require(club <= 0 || club == Club::FREE_AGENT || world.FindClub(club), "a club that doesn't exist");
    check.Nation(member._countryID);
    check.Year("a year of birth", member._dob);
    // Without OrRepaired, unlike a player's values, so NaN is refused here.
    for (const float value : {member._morale, member._attribute1, member._attribute2, member._attribute3,
                              member._attribute4, member._attribute5})
        check.Score("a morale or skill", value);
}

void CheckUser(const DataManager& world, const RUDUser& user)
{
    const RecordCheck check("The user of club", user._club);
    // A user without a club has an id of 0 or less, which passes.
    check.Require(user._club <= 0 || world.FindClub(user._club), "a club that doesn't exist");
    check.Nation(user._prefCountry);
    for (const float value :
         {user.dirChairReputation, user.managerReputation, user.jobStartReputation, user.mediaRating})
        check.Score("a reputation", value);
    const UserMoraleData& trust = user.userMoraleData;
    for (const float value : {trust.fansConfidenceInYou, trust.fansConfidenceInManager, trust.boardConfidenceInYou,
                              trust.boardConfidenceInFinances, trust.boardConfidenceInManager, trust.boardMorale})
        check.Score("a confidence", value);
    for (const float drill : user.diary.tacticalEffectiveness)
        check.Within("a tactical effectiveness", drill, 0, 2);
}

/// More men than a shirt has numbers for.
void CheckSquads(const DataManager& world)
{
    constexpr int kLargestSquad = 200;
    std::unordered_map<int, int> squads;
    // Counts while it goes, so it throws at a club's 201st player. Players whose club id belongs
    // to no club aren't counted.
    for (const Player* player : world.Players)
        if (world.FindClub(player->_clubID))
            RecordCheck("Club", player->_clubID).Within("a squad", ++squads[player->_clubID], 0, kLargestSquad);
}
}

void DataManager::CheckWorld() const
{
    // Empty lists would pass through the loops below without a word, so they are refused first.
    if (Clubs.empty() || Players.empty() || Staffs.empty())
        throw std::runtime_error("The world has no clubs, no players or no staff");
    for (const Club* club : Clubs)
        CheckClub(*this, *club);
    for (const Player* player : Players)
        CheckPlayer(*this, *player);
    CheckSquads(*this);
    for (const Staff* member : Staffs)
        CheckStaff(*this, *member);
    CheckUser(*this, *CurrentUser);
}
