#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "show/start.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

#include <algorithm>

using engine::Random;

namespace
{
void MakeFresh(Player& player)
{
    player._fitness = Random::Real(60, 80);
    player._matchSharpness = Random::Real(60, 80);
}

Date EndOfSeasonsContracts(int seasonsLater)
{
    return Date(DateManager::GetEndOfSeasonDate().Year() + seasonsLater, 6, 30);
}

/// Small clubs send their scouts to the lower divisions.
bool IsWatched(const Club& club, const Club& usersClub)
{
    const int tier = club.GetTier(true);
    if (&club == &usersClub || club._countryID != usersClub._countryID)
        return false;
    return usersClub.GetTier(true) > 4 ? tier == 4 || tier == 5 : tier >= 1 && tier <= 4;
}

/// How good the scout's find may become: mostly nobody worth a look, now and then somebody special. 0 for nobody.
int DrawFind(int scoutRating)
{
    const float rating = static_cast<float>(scoutRating);
    const auto upTo = [](float most, float from, float to) {
        return engine::Truncate(std::min(Random::Real(from, to), most));
    };
    const int luck = Random::Between(0, 25);
    if (luck < 19)
        return 0;
    if (luck < 23)
        return upTo(84, rating - 3, rating + 3);
    if (luck < 25)
        return upTo(86, rating - 2, rating + 5);
    return rating > 78 ? upTo(88, 78, 88) : upTo(88, rating + 4, rating + 12);
}
}

/// Scholars come for two years, the summer after they have left school. One who joins in the spring is as old as the
/// others of his year.
Player* YouthManager::GenerateNewYouthPlayer(int scholarYear)
{
    Club* club = MyClub();
    if (!club)
        return nullptr;
    const Date today = DateManager::gameDate;
    const int age = scholarYear == 1 ? 17 : 18;
    const Country country = club->GetHome();
    Player& scholar = *DataManager::Instance()->GetEmptyPlayer(club->_clubID, country);
    const PlayingPosition position = GetNextYouthPosition(StaffType::AcademyManager);
    scholar.GenerateAsNewPlayer(GetYouthPlayerPotential(), position, country, age, club->_clubID);
    scholar.SetContract(today, EndOfSeasonsContracts(scholarYear == 1 ? 1 : 0));
    const int startOfSeason = DateManager::GetEndOfSeasonDate().Year() - 1;
    scholar._dob = Date(startOfSeason - age, 8, 31).AddDays(Random::Below(0, 365));
    scholar.SetAsUserYouth(scholarYear);

    const Staff* academyManager = club->GetStaffMember(StaffType::AcademyManager);
    scholar._preferredPlaystyle =
        academyManager ? static_cast<std::int8_t>(academyManager->GetPreferredPlaystyle()) : club->_playingStyle;
    MakeFresh(scholar);
    RefreshPlayerList();
    return &scholar;
}

int YouthManager::GenerateNewYouth(int scholarYear)
{
    int count = 0;
    while (count < GetNumberOfYouthGeneratedPerSeason() &&
           static_cast<int>(youthPlayers.size()) < GetMaxYouthSquadSize())
    {
        GenerateNewYouthPlayer(scholarYear);
        ++count;
    }
    return count;
}

Player* YouthManager::GenerateNewYouthForTargetReward()
{
    int scholarYear = 0;
    return CanGenerateYouthPlayer(scholarYear) ? GenerateNewYouthPlayer(scholarYear) : nullptr;
}

/// What a new scholar may become. Most depend on the academy; one in eight is a gift, wherever he lives.
int YouthManager::GetYouthPlayerPotential()
{
    Club& club = *MyClub();
    const int academy = club.GetAcademyRating(), rating = club.GetClubRating(), level = club._youthLevel;
    const int luck = Random::Below(0, 25);
    if (luck < 5)
        return Random::Below(std::max(academy - 3, 50), level + std::min((academy + rating + 4) / 2, 86));
    if (luck < 20)
        return Random::Below(std::max(engine::Truncate(6 * level + 30 - 1.5f * club.GetTier(true)), 48),
                             std::min(academy, 86) + 2);
    if (luck < 23)
        return Random::Below(70, 87);
    return Random::Below(rating - 4, std::min(rating + 4, 89));
}

/// What the academy needs for the user's youth formation, else what the first team lacks, else anything. While
/// the user is still being made there is no manager to ask.
PlayingPosition YouthManager::GetNextYouthPosition(StaffType)
{
    const auto any = static_cast<PlayingPosition>(Random::Below(0, static_cast<int>(PlayingPosition::Count)));
    if (!MyClub())
        return any;
    SquadController& squad = *MyClub()->_squadController;
    std::vector<PlayingPosition> needs = squad.GetAcademyRequirements(User().youthGenerationFormation);
    if (needs.empty() && engine::Stage::ActiveScene() != kUserCreationScene)
        needs = SquadAdvice(*MyClub()).GetTransferTargets();
    return needs.empty() ? any : needs.front();
}

/// The youth scout comes upon a boy, whom a club of the country signs. None when he saw nobody.
Player* YouthManager::GenerateNewYouthPlayerForYouthScoutSearch(Staff* youthScout,
                                                                const std::vector<PlayingPosition>& positions)
{
    Club* usersClub = MyClub();
    if (!youthScout || positions.empty() || !usersClub)
        return nullptr;
    const int potential = DrawFind(youthScout->GetRating());
    std::vector<Club*> clubs;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(clubs),
                         [&](const Club* club) { return IsWatched(*club, *usersClub); });
    if (potential == 0 || clubs.empty())
        return nullptr;

    const PlayingPosition position = positions[Random::Below(0, static_cast<int>(positions.size()))];
    Club& club = *clubs[Random::Below(0, static_cast<int>(clubs.size()))];
    const Country country = usersClub->GetHome();
    Player& found = *DataManager::Instance()->GetEmptyPlayer(club._clubID, country);
    found.GenerateAsNewPlayer(potential, position, country, Random::Between(16, 17), usersClub->_clubID);
    club._squadController->Hire(&found, found.GetWageEstimateForClub(&club, false), 0, 2, -1);
    MakeFresh(found);
    found.PotentialScouted();
    TransferMarket::AddScoutReport(found._pID, PlayerScoutReportType::ScoutReport, StaffType::YouthScout, 0);
    return &found;
}
