#pragma once

#include "transfers/deals/signing_cost.h"
#include "world/of_career.h"
#include "world/records/football.h"

#include <vector>

class Club;
class Player;
class Staff;

/// The academy of the user's club: scholars in their first and second year.
class YouthManager
{
public:
    static inline auto& youthPlayers = OfCareer<std::vector<Player*>>();

    // Who is there: squad/youth/youth_academy.cpp
    static void Load();
    static void RefreshPlayerList();
    static void RemoveYouth(Player* player);
    static std::vector<Player*> GetFirstYearScholars();
    static std::vector<Player*> GetSecondYearScholars();
    static const std::vector<Player*>& GetAllScholars() { return youthPlayers; }
    static int GetMaxYouthSquadSize();
    static int GetNumberOfYouthGeneratedPerSeason();
    static bool CanGenerateYouthPlayer(int& scholarYear);
    static void GenerateNewYouthAtStartOfSeason();
    static void GenerateYouthAtNewClub();
    static void ReleaseAllYouth(int scholarYear, bool informAcademyMgr);
    static void AssignTemporarySquadNumbersToAcademyPlayers();
    static void CheckManagerYouthPromotions(int month);

    // From scholar to professional: squad/youth/youth_promotion.cpp
    /// It runs for one year.
    struct FirstContract
    {
        int wage, signingOnFee;

        SigningCost Cost() const { return {signingOnFee, wage}; }
    };
    static FirstContract GetFirstContract(const Player& scholar, Club& club);
    /// The user's own decision. Nothing happens to one who is no scholar.
    static void Promote(Player& scholar);

    // New scholars: squad/youth/youth_intake.cpp
    static Player* GenerateNewYouthPlayer(int scholarYear);
    static int GenerateNewYouth(int scholarYear);
    static Player* GenerateNewYouthForTargetReward();
    static int GetYouthPlayerPotential();
    static PlayingPosition GetNextYouthPosition(StaffType forStaff);
    static Player* GenerateNewYouthPlayerForYouthScoutSearch(Staff* youthScout,
                                                             const std::vector<PlayingPosition>& positions);
};
