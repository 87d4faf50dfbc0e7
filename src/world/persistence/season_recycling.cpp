/*
 * Retires, recycles and creates people in a fixed order of steps. StaffAndPlayerRecycling trims
 * the surplus, collects the retired players in EmptyPlayers, lets staff take over identities from
 * them, moves the club ids of the retired on, and only then fills up the roles of kSupplies and
 * asks for new players. SupplyStaff counts from _managersOrdered, which GatherManagers builds anew
 * at the end, and the roles share one pool of people who may return.
 */
#include "engine/core/log.h"
#include "engine/core/random.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "staff/staff_controller.h"
#include "world/date_manager.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"

#include <algorithm>
#include <tuple>

using engine::Random;

namespace
{
struct Range
{
    int from, to;
    int Draw() const { return Random::Between(from, to); }
};

/// The managers' family is kept at strength. Those who come back take the rating they had, if it is good enough, or one
/// of these; new ones are a little better than the club they come from.
struct Supply
{
    StaffType role;
    int wanted;
    int goodEnough;
    Range returning;
    Range aboveClub;
};
// The roles are supplied in this order, the U23 managers last, when staffCount already holds those
// added for the others. Their row has no aboveClub, as SupplyStaff rates new ones by
// kNewU23ManagerRating.
constexpr Supply kSupplies[] = {
    {StaffType::Manager, 1400, 50, {49, 52}, {1, 4}},  {StaffType::AssistantManager1, 1300, 50, {48, 54}, {1, 3}},
    {StaffType::HeadCoach, 900, 50, {48, 54}, {1, 3}}, {StaffType::AcademyManager, 900, 50, {48, 54}, {1, 3}},
    {StaffType::U23Manager, 750, 55, {53, 83}, {}},
};
constexpr Range kNewU23ManagerRating = {54, 89};
constexpr int kEnoughStaffForU23Managers = 4800;

template <class T, class Test>
std::vector<T*> Where(const std::vector<T*>& people, Test test)
{
    std::vector<T*> found;
    std::ranges::copy_if(people, std::back_inserter(found), [&](T* person) { return test(*person); });
    return found;
}

bool HoldsRole(Staff& member, StaffType role)
{
    // A free agent counts by the role he looks for, anyone else by the post he holds. For an
    // assistant's role any assistant's post will do, so the row of AssistantManager1 covers them
    // all.
    if (member._clubID == Club::FREE_AGENT)
        return member.IsDesiredRole(role, false);
    return member._position == role || (Staff::IsAssistantRole(role) && Staff::IsAssistantRole(member._position));
}

/// Great players become managers. The first of them makes the front page.
void MakeManagersOfGreatPlayers(std::vector<Player*>& retired, std::vector<Staff*>& retiredStaff)
{
    constexpr int kGreat = 83;
    auto great = Where(retired, [](const Player& player) { return player.GetRoundedOverallRating() > kGreat; });
    std::ranges::stable_sort(great, std::greater(), &Player::_overall);
    // Taking the smaller number means that the list is only shortened and no null pointers are
    // appended: of 12 great players, a draw of 5 keeps the five best.
    great.resize(std::min<std::size_t>(great.size(), Random::Between(2, 9)));
    for (Player* player : great)
    {
        Staff* manager = StaffController::CreateStaffMemberFromPlayer(player, StaffType::Manager, true);
        // Both leave the lists, so that SwapIdentities, which gets them next, doesn't give his
        // name or record to somebody else.
        std::erase(retired, player);
        std::erase(retiredStaff, manager);
        if (manager && player == great.front())
            Newspaper::SetPendingNewspaper(NewsPaperHeadline::PlayerIntoManagement, manager->_staffID);
    }
}

/// Players go on as staff: they swap names with retired staff, whose names come back with new players.
void SwapIdentities(const std::vector<Player*>& players, const std::vector<Staff*>& staff)
{
    // Pairs run to the end of the shorter list: with 40 players and 25 staff, the last 15 players
    // keep their names. Name and country are exchanged; birth date and avatar are only copied to
    // the staff.
    for (std::size_t i = 0; i < std::min(players.size(), staff.size()); ++i)
    {
        std::swap(staff[i]->_name, players[i]->_playerName);
        std::swap(staff[i]->_countryID, players[i]->_countryID);
        staff[i]->_dob = players[i]->_dob;
        staff[i]->_avatarID = players[i]->_avatarID;
    }
}
}

void DataManager::GatherManagers()
{
    _managersOrdered = Where(Staffs, [](const Staff& member) {
        return member.GetStaffType() == StaffType::Manager && member._clubID >= 1 &&
               member._staffID != Staff::kCaretaker;
    });
}

/// Weak free agents leave the job, more of them when there are too many people for it; then anybody, until they fit.
void DataManager::TrimFreeAgentStaffInOverwhelmedRoles(StaffType role, std::vector<Staff*>& staffForRole)
{
    const auto* supply = std::ranges::find(kSupplies, role, &Supply::role);
    if (supply == std::end(kSupplies))
        return;
    // Takes him out of both lists as well, so that the counts in the loops below fall. The list
    // drawn from must not be empty.
    const auto retireOne = [&](std::vector<Staff*>& from) {
        Staff* member = Random::AnyOf(from);
        std::erase(from, member);
        std::erase(staffForRole, member);
        member->Retire();
    };
    const auto isFree = [](const Staff& member) { return member._clubID == Club::FREE_AGENT; };

    auto weak = Where(staffForRole, [&](Staff& member) {
        return isFree(member) && member.GetRatingForRole(role) < Staff::lowerRatingClamp;
    });
    const bool tooMany = static_cast<int>(staffForRole.size()) > supply->wanted;
    // Nine tenths or half, rounded down: of 15 weak ones, 13 or 7 go. That can't be more than
    // there are, so the draw finds somebody each time.
    for (std::size_t left = weak.size() * (tooMany ? 9 : 5) / 10; left > 0; --left)
        retireOne(weak);

    auto free = Where(staffForRole, isFree);
    // Up to 6 % more than wanted are left alone, 1484 managers for 1400. Without free agents the
    // loop ends even above that, as those with a club keep their jobs.
    const int most = supply->wanted * 106 / 100;
    while (static_cast<int>(staffForRole.size()) > most && !free.empty())
        retireOne(free);
}

/// Fills a role up with people who come back and with new ones.
void DataManager::SupplyStaff(StaffType role, std::vector<Staff*>& retiredStaff, const std::vector<Club*>& clubs,
                              int& staffCount)
{
    const Supply& supply = *std::ranges::find(kSupplies, role, &Supply::role);
    const bool u23 = role == StaffType::U23Manager;
    auto inRole = Where(_managersOrdered, [role](Staff& member) {
        return !member._retiring && member._staffID != Staff::kCaretaker && member._clubID >= 1 &&
               HoldsRole(member, role);
    });
    TrimFreeAgentStaffInOverwhelmedRoles(role, inRole);

    for (int count = static_cast<int>(inRole.size()); count < supply.wanted; ++count, ++staffCount)
    {
        // Only this role stops at a total. The count is handed on from role to role and grows with
        // each person added, so the roles before it may use up the room.
        if (u23 && staffCount >= kEnoughStaffForU23Managers)
            return;
        Club* club = Random::AnyOf(clubs);
        Staff* member = GetEmptyStaff(role, retiredStaff);
        const bool comesBack = member;
        int rating;
        if (comesBack)
        {
            StaffType mainRole, backupRole;
            member->GetDesiredRoles(mainRole, backupRole);
            rating = static_cast<int>(member->GetRatingForRole(mainRole));
            // A returning manager rated 47 gets a draw from the range 49 to 52 instead, while a 50
            // stands.
            if (rating < supply.goodEnough)
                rating = supply.returning.Draw();
        }
        else
        {
            auto created = std::make_unique<Staff>();
            created->_staffID = static_cast<std::int16_t>(GetNextFreeStaffID());
            member = &AddStaff(std::move(created));
            rating = u23 ? kNewU23ManagerRating.Draw()
                         : std::min(club->GetClubRating() + supply.aboveClub.Draw(), Staff::upperRatingClamp);
        }

        // Held across InitialiseAsNewStaffMember, so that one who comes back still prefers the
        // formation he had.
        const FormationID formation = member->_preferredFormation;
        member->InitialiseAsNewStaffMember(rating, club->GetHome(), role);
        if (comesBack)
            member->_preferredFormation = formation;
    }
}

/// Once a year people leave football and others take their place, so that the world neither grows nor dies out.
void DataManager::StaffAndPlayerRecycling()
{
    int staffCount = static_cast<int>(
        std::ranges::count_if(Staffs, [](const Staff* member) { return member->_clubID >= 1 && !member->_retiring; }));
    // Where makes a list of its own, so RemovePlayer may take people out of Players during the
    // loop. The cast turns a negative id into a large one, -1 into 65535.
    for (Player* player : Where(Players, [](const Player& player) {
             return player.IsRetired() && static_cast<std::uint16_t>(player._pID) > AllPlayersLimit;
         }))
        RemovePlayer(*player);

    const int active =
        static_cast<int>(std::ranges::count_if(Players, [](const Player* player) { return player->_clubID > 0; }));
    if (active > RestrictPlayerInjectionLimit)
        TrimFreeAgentPlayersInOverwhelmedRoles(false);
    TrimSparePlayers();
    EmptyPlayers = Where(Players, [](const Player& player) { return player.IsRetired(); });

    const auto hasKeyRole = [](const Staff& member) { return StaffController::IsKeyRole(member._position); };
    auto retiredStaff =
        Where(Staffs, [&](const Staff& member) { return member._clubID == Staff::kRetired && hasKeyRole(member); });
    auto retired = Where(EmptyPlayers, [](const Player& player) { return player._clubID == Player::kRetired; });
    std::ranges::stable_sort(retired, std::greater(), &Player::GetPotential);
    engine::Log::Info("EOS - Year = {} Retired Players = {}", DateManager::gameDate.Year(), retired.size());
    MakeManagersOfGreatPlayers(retired, retiredStaff);
    SwapIdentities(retired, retiredStaff);

    // Has to wait until the lists of the retired above are made, as they are chosen by the club
    // ids that change here, and has to come before the pool is sorted by those ids.
    for (Staff* member : Staffs)
        if (hasKeyRole(*member))
            member->IncrementClubID();
    for (Player* player : EmptyPlayers)
        player->IncrementClubID();

    auto pool = Where(Staffs, [&](const Staff& member) {
        return member._clubID < 1 && member._staffID > Staff::kNewStaff && hasKeyRole(member);
    });
    std::ranges::stable_sort(pool, std::greater(), [](Staff* member) {
        return std::tuple(member->_clubID, member->GetRating(), member->GetAge());
    });
    constexpr int kRecruitingRating = 52;
    auto clubs = Where(Clubs, [](Club& club) { return club.GetClubRating() > kRecruitingRating; });
    // SupplyStaff draws a club for each person it adds, so there must be at least one.
    if (!clubs.empty() && !Players.empty())
        for (const Supply& supply : kSupplies)
            SupplyStaff(supply.role, pool, clubs, staffCount);

    // If only 30 are lacking, or none, 100 still come; if 400 are lacking, 400 come.
    if (active <= StopPlayerInjectionLimit)
        GenerateNewPlayers(std::max(kWantedPlayers - active, 100));
    GatherManagers();
}

void DataManager::GenerateNewPlayers(int count)
{
    constexpr int kAnyClub = -1, kCheckSharesEvery = 10;
    if (count > static_cast<int>(EmptyPlayers.size()))
        engine::Log::Info("Not enough empty players in pool: {} for {}", EmptyPlayers.size(), count);
    std::array<float, 14> shares{};
    for (int i = 0; i < count; ++i)
    {
        // Counted for the first player and then for every tenth after him, so up to nine newcomers
        // are made by shares that don't yet include those just before them.
        if (i % kCheckSharesEvery == 0)
            shares = GetPlayersInPositionsAsPercentageOfOverall();
        GenerateAsNewPlayer(GetEmptyPlayer(kAnyClub, Country::Count), shares, kAnyClub);
    }
}
