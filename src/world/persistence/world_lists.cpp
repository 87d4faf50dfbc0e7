#include "engine/storage/settings.h"
#include "engine/text/joints.h"
#include "engine/text/terms.h"
#include "squad/morale/user_morale_data.h"
#include "world/avatar_seed.h"
#include "world/of_career.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/club_articles.h"

#include <algorithm>
#include <stdexcept>

namespace
{
engine::Ref<DataManager> s_instance;

/// Whoever came first with an id keeps it.
template <class T>
T* Find(const std::unordered_map<int, T*>& index, int id)
{
    const auto found = index.find(id);
    return found == index.end() ? nullptr : found->second;
}

template <class T>
std::vector<T*> AtClub(const std::vector<T*>& people, int clubID)
{
    std::vector<T*> found;
    std::copy_if(people.begin(), people.end(), std::back_inserter(found),
                 [clubID](const T* person) { return person->_clubID == clubID; });
    return found;
}
}

/// What the manager owns. The public lists and the indexes point into it.
struct DataManager::World
{
    std::vector<std::unique_ptr<Club>> clubs;
    std::vector<std::unique_ptr<Player>> players;
    std::vector<std::unique_ptr<Staff>> staffs;
    std::unique_ptr<RUDUser> user;

    std::unordered_map<int, Club*> clubIndex;
    std::unordered_map<int, Player*> playerIndex;
    std::unordered_map<int, Staff*> staffIndex;

    struct People
    {
        std::vector<Player*> players;
        std::vector<Staff*> staff;
    };
    std::unordered_map<int, People> gathered; // by club id, only while the clubs of a loaded world find their people
};

DataManager::DataManager() : _world(std::make_unique<World>()) {}
DataManager::~DataManager() = default;

DataManager* DataManager::Instance() { return s_instance; }

void DataManager::Created()
{
    if (s_instance)
    {
        Destroy();
        return;
    }
    s_instance = this;
    engine::NameBetween = ClubNameBetween;
    GlobalFilePath = engine::Files::SaveFolder().string() + "/";
    if (constexpr const char* kSlot = "ResetSaveSlot"; engine::Settings::Has(kSlot))
    {
        currentSaveSlot = engine::Settings::GetInt(kSlot);
        engine::Settings::Delete(kSlot);
    }
}

void DataManager::Destroyed()
{
    if (s_instance == this)
        s_instance = nullptr;
}

UserMessageData* DataManager::UserMsgData()
{
    const DataManager* data = Instance();
    return data && data->CurrentUser ? &data->CurrentUser->userMessageData : nullptr;
}

::UserMoraleData* DataManager::UserMoraleData()
{
    const DataManager* data = Instance();
    return data && data->CurrentUser ? &data->CurrentUser->userMoraleData : nullptr;
}

static Club* s_myClub = nullptr;

Club* MyClub() { return s_myClub; }
void SetMyClub(Club* club) { s_myClub = club; }

RUDUser& User()
{
    const DataManager* data = DataManager::Instance();
    if (!data || !data->CurrentUser)
        throw std::logic_error("No game is loaded, so there is no user");
    return *data->CurrentUser;
}

Club* DataManager::FindClub(int clubID) const { return Find(_world->clubIndex, clubID); }
Player* DataManager::FindPlayer(int playerID) const { return Find(_world->playerIndex, playerID); }
Staff* DataManager::FindStaff(int staffID) const { return Find(_world->staffIndex, staffID); }

std::vector<Player*> DataManager::PlayersOfClub(int clubID) const
{
    const auto gathered = _world->gathered.find(clubID);
    return AtClub(gathered != _world->gathered.end() ? gathered->second.players : Players, clubID);
}

std::vector<Staff*> DataManager::StaffOfClub(int clubID) const
{
    const auto gathered = _world->gathered.find(clubID);
    return AtClub(gathered != _world->gathered.end() ? gathered->second.staff : Staffs, clubID);
}

/// Spares every club the search through the whole world.
void DataManager::GatherClubs()
{
    for (const Club* club : Clubs)
        _world->gathered[club->_clubID];
    for (Player* player : Players)
        if (const auto club = _world->gathered.find(player->_clubID); club != _world->gathered.end())
            club->second.players.push_back(player);
    for (Staff* member : Staffs)
        if (const auto club = _world->gathered.find(member->_clubID); club != _world->gathered.end())
            club->second.staff.push_back(member);
}

void DataManager::ForgetGatheredClubs() { _world->gathered.clear(); }

Club& DataManager::AddClub(std::unique_ptr<Club> club)
{
    Club& added = *_world->clubs.emplace_back(std::move(club));
    Clubs.push_back(&added);
    _world->clubIndex.emplace(added._clubID, &added);
    return added;
}

Player& DataManager::AddPlayer(std::unique_ptr<Player> player)
{
    Player& added = *_world->players.emplace_back(std::move(player));
    Players.push_back(&added);
    _world->playerIndex.emplace(added._pID, &added);
    return added;
}

Staff& DataManager::AddStaff(std::unique_ptr<Staff> staff)
{
    Staff& added = *_world->staffs.emplace_back(std::move(staff));
    Staffs.push_back(&added);
    _world->staffIndex.emplace(added._staffID, &added);
    return added;
}

void DataManager::RemovePlayer(Player& player)
{
    std::erase(Players, &player);
    std::erase(EmptyPlayers, &player);
    if (FindPlayer(player._pID) == &player)
        _world->playerIndex.erase(player._pID);
}

void DataManager::RemoveStaff(Staff& staff)
{
    std::erase(Staffs, &staff);
    std::erase(_managersOrdered, &staff);
    if (FindStaff(staff._staffID) == &staff)
        _world->staffIndex.erase(staff._staffID);
}

void DataManager::SetUser(std::unique_ptr<RUDUser> user)
{
    _world->user = std::move(user);
    CurrentUser = _world->user.get();
    hasUserData = false;
    engine::Terms::SetReader(CurrentUser && AvatarParts::FromSeed(CurrentUser->_avatar).IsWoman());
}

/// With everything that others remember of it.
void DataManager::DropWorld()
{
    WhenCareerGoes::Run();
    SetMyClub(nullptr);
    Clubs.clear();
    Players.clear();
    Staffs.clear();
    EmptyPlayers.clear();
    _managersOrdered.clear();
    CurrentUser = nullptr;
    seasonChangeUnfinished = false;
    _world = std::make_unique<World>();
}
