#pragma once

#include <vector>

class Player;

/// The academy of the user's club.
class YouthManager
{
public:
    static inline std::vector<Player*> youthPlayers;

    static void Load();
    static void HardReset();
    static void RefreshPlayerList();
    static void RemoveYouth(Player* player);
    static std::vector<Player*> GetFirstYearScholars();
    static std::vector<Player*> GetSecondYearScholars();
    static void NewSeason();
    static void GenerateNewYouthAtStartOfSeason();
    static void GenerateYouthAtNewClub();
    static void ReleaseAllYouth(int scholarYear, bool informAcademyMgr);
};
