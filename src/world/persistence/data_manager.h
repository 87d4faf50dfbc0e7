#pragma once

#include "engine/scene/node.h"
#include "engine/storage/files.h"
#include "world/my_club.h"
#include "world/records/country.h"
#include "world/records/football.h"
#include "world/records/record.h"

#include <optional>
#include <unordered_map>

class Club;
class Player;
class RUDUser;
class Staff;
class UserMessageData;
class UserMoraleData;

/// Starts the game, owns the loaded world and saves it. People and clubs live until the world is dropped.
class DataManager : public engine::Component
{
public:
    static constexpr const char* clubsBinary = "ClubsBinary.rud";
    static constexpr const char* playersBinary = "PlayerBinary.rud";
    static constexpr const char* staffBinary = "StaffBinary.rud";
    static constexpr const char* userBinary = "UserBinary.rud";
    static constexpr const char* fixturesBinary = "FixturesBinary.rud";

    static constexpr int SAVE_SLOTS = 2;
    static constexpr int SaveCount = 2; // folders of a slot, written in turn

    static constexpr int AllPlayersLimit = 30000;
    static constexpr int StopPlayerInjectionLimit = 24000;
    static constexpr int RestrictPlayerInjectionLimit = 23000;
    static constexpr int kWantedPlayers = 22600; // at clubs or free
    static constexpr int sparePlayerLimit = 2500;
    static constexpr int maxSparePlayersToTrimPerSeason = 1000;
    /// The share of each position among all players, by the order of positions.
    static constexpr std::array<float, 14> playerPositionalRequirementsAsAPercentageOfOverallPlayers = {
        0.08f, 0.19f, 0.09f, 0.1f, 0.0075f, 0.0125f, 0.07f, 0.085f, 0.0325f, 0.04f, 0.0825f, 0.06f, 0.07f, 0.08f};

    static DataManager* Instance();
    static UserMessageData* UserMsgData();
    static ::UserMoraleData* UserMoraleData();

    std::vector<Club*> Clubs;
    std::vector<Player*> Players;
    std::vector<Staff*> Staffs;
    std::vector<Player*> EmptyPlayers;    // club-less records that wait for a new player
    std::vector<Staff*> _managersOrdered; // the managers' family, at clubs or free
    RUDUser* CurrentUser = nullptr;

    std::string GlobalFilePath; // the folder of the save in use, ending in "/"
    int currentSaveSlot = 1;
    int _dataSet = 1;
    bool DataLoaded = false;
    /// A change of season is under way, or broke off, or stopped half-way as the career is over.
    bool seasonChangeUnfinished = false;
    /// Half a change of season must not replace a good save.
    bool CanBeSaved() const { return !seasonChangeUnfinished; }
    static inline bool savingInProgress = false;
    /// What the user has to know about the last load or save, in his language; empty when all went well.
    std::string notice;

    /// The term that names the step of loading that begins.
    static inline Event<std::string> LoadingStep;
    /// Nothing is left to try.
    static inline Event<> LoadFailed;

    // Look-ups by id: none when nobody has it. world/persistence/world_lists.cpp
    DataManager();
    ~DataManager() override;
    Club* FindClub(int clubID) const;
    Player* FindPlayer(int playerID) const;
    Staff* FindStaff(int staffID) const;
    /// Those whose records name the club, in list order.
    std::vector<Player*> PlayersOfClub(int clubID) const;
    std::vector<Staff*> StaffOfClub(int clubID) const;
    Club& AddClub(std::unique_ptr<Club> club);
    Player& AddPlayer(std::unique_ptr<Player> player);
    Staff& AddStaff(std::unique_ptr<Staff> staff);
    /// Out of the world's lists. The record itself stays until the world is dropped.
    void RemovePlayer(Player& player);
    void RemoveStaff(Staff& staff);
    void SetUser(std::unique_ptr<RUDUser> user);
    void DropWorld();

    // Start-up and loading: world/persistence/game_loader.cpp, data_set.cpp, language.cpp
    static void SetupLanguage();
    static void ChooseLanguage(std::string code);
    /// Holds over the user's choice, and is not remembered.
    static inline std::string languageOfThisRun;
    /// The start-up scene stands, and the login begins behind it. After a restart the slot's new career is the first
    /// thing to settle.
    void StartUp();
    /// From the title to the save slots, by way of the login screen while a service elsewhere hasn't let him in.
    void Login();
    /// The entry after the choice of a save slot.
    void PostLogin(bool loadLocal, int saveVersion, int saveSlot, int dataSet);
    void SetDataSet(int newSet);
    void LoadGame(bool loadLocal, int saveVersion, int saveSlot);
    engine::Routine LoadData1(bool loadLocal, int saveVersion, int saveSlot);
    void PostLoadStaffCheck();
    void CheckCurrentLoanPlayers();
    void IncorporateHistoryDataIntoClubHistories();

    /// Throws at the first record that cannot be: an id taken twice, a club that isn't there, a value out of range.
    void CheckWorld() const; // world/persistence/world_check.cpp

    // Record files: world/persistence/record_files.cpp
    void SavePlayerListBinaryMemoryEfficient();
    void SaveClubListBinaryMemoryEfficient();
    void SaveStaffListBinaryMemoryEfficient();
    void SaveUserBinary();
    /// Each record of a file goes to the end of its list. A damaged file is refused; what came before the damage stays.
    void ReadClubs(std::span<const std::uint8_t> file, int saveVersion = kSaveVersion);
    void ReadPlayers(std::span<const std::uint8_t> file, int saveVersion = kSaveVersion);
    void ReadStaff(std::span<const std::uint8_t> file, int saveVersion = kSaveVersion);
    void ReadUser(std::span<const std::uint8_t> file, int saveVersion = kSaveVersion);

    // Saving: world/persistence/game_saver.cpp
    /// Throws when the game could not be saved; the save before it is then still the one that is loaded.
    void SaveGame();
    /// False, with the reason in the log, when it could not be written.
    bool WriteDataFile(const std::string& fileName, const std::string& fileData);
    std::string ReadTextFile(const std::string& fileName);

    // Save slots: world/persistence/save_slots.cpp
    static int GetSaveVersion(int saveSlot);
    static std::string GetGlobalFilePath(int slot);
    void UpdateGlobalFilePath(int slot, int lastSave);

    // Starting afresh, and after a failed load: world/persistence/game_reset.cpp
    void Restart(bool softRestart, int saveSlot);
    void ResetData(bool softRestart);
    void RecoverFromFailedLoad();
    void ResetDataForRestart();
    void RestartLoadProcess();

    // New and retired people: world/persistence/people_pool.cpp
    int GetNextFreePlayerID() const;
    int GetNextFreeStaffID() const;
    Player* GetEmptyPlayer(int clubID, Country nationality);
    Staff* GetEmptyStaff(StaffType staffType, std::vector<Staff*>& retiredStaff);
    std::array<float, 14> GetPlayersInPositionsAsPercentageOfOverall() const;
    PlayingPosition GetPositionForNewlyGeneratedPlayer(
        const std::array<float, 14>& playersInPositionsAsPercentageOfOverall) const;
    void GenerateAsNewPlayer(Player* newPlayer, const std::array<float, 14>& playersInPositionsAsPercentageOfOverall,
                             int clubID);
    void PlayerRetired(Player* player);
    void StaffRetired(Staff* staff);
    void TrimFreeAgentPlayersInOverwhelmedRoles(bool fullTrim);
    void TrimSparePlayers();
    void EnsureSquadSizesOnSeasonStart(bool firstSeason);
    void RandomisePlayerPotential();

    // The generations change: world/persistence/season_recycling.cpp
    void GatherManagers();
    void TrimFreeAgentStaffInOverwhelmedRoles(StaffType role, std::vector<Staff*>& staffForRole);
    void StaffAndPlayerRecycling();

protected:
    void Created() override;
    void FirstRun() override { SetupLanguage(); }
    void Destroyed() override;

private:
    Player& CreatePlayer(Country nationality);
    void GenerateNewPlayers(int count);
    void SupplyStaff(StaffType role, std::vector<Staff*>& retiredStaff, const std::vector<Club*>& clubs,
                     int& staffCount);

    // The parts of LoadData1
    engine::Routine LoadCloudSave(int saveVersion);
    engine::Routine LoadWorld(int saveVersion);
    void LoadSideFiles(int saveVersion);
    engine::Routine LoadCompetitions(int saveVersion);
    void FillPlayerPool();
    void GatherClubs();
    void ForgetGatheredClubs();
    void StartNewCareers();
    void EnterGame();
    void CopyDataSet();
    static bool IsDataSetInPlace();
    void TryOtherSave();

    struct World;
    std::unique_ptr<World> _world;
    enum class Copy { Whole, NotShipped, NotWritten };
    Copy _copy = Copy::Whole;             // how the last copy of a data set went
    std::optional<int> _dataSetNotCopied; // asked for by this load, which relies on an older copy
    bool _newGame = false;                // no user was found: the world starts afresh
    bool _triedOtherSave = false;         // for this request to load
    bool hasUserData = false;             // this user's carry-over was kept
};
