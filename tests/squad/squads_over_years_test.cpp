#include "competitions/competition_manager.h"
#include "transfers/transfer_market.h"
#include "world/small_world.h"
#include "world/util/world_summary.h"
#include "world_maker.h"

#include <map>

namespace
{
/// The shipped world, and the days of its year on which squads change.
class SquadsOverYears : public SmallWorld
{
protected:
    SquadsOverYears()
    {
        const WorldFiles world = MakeWorld(*data, CORVALLEN_SOURCE_DIR "/data/names", 1);
        CompetitionManager::HardReset();
        data->DropWorld();
        data->SetUser(std::make_unique<RUDUser>());
        user = controller->currentUser = data->CurrentUser;
        user->_club = RUDUser::kNoClub;
        data->ReadClubs(world.clubs);
        data->ReadPlayers(world.after.players);
        data->ReadStaff(world.after.staff);
        for (Club* club : data->Clubs)
            club->Initialise(true);
        for (Club* club : data->Clubs)
            club->InitialiseLoanedOutWagesAfterAllClubsInit(true);
        CompetitionManager::InitialiseLoadedGame(true);
        for (Club* club : data->Clubs)
            club->PostInitialisation();
        data->EnsureSquadSizesOnSeasonStart(true);
    }
    ~SquadsOverYears() override { CompetitionManager::HardReset(); }

    template <class Work>
    void ForEachClub(Work work)
    {
        for (Club* club : data->Clubs)
            work(*club);
    }

    void PlayYear()
    {
        const int year = DateManager::gameDate.Year();
        DateManager::SetDate(Date(year, 6, 30));
        ForEachClub([](Club& club) { club._squadController->ResolveRemainingContracts(); });
        for (int month = 6; month < 18; ++month)
        {
            const int in = year + month / 12;
            DateManager::SetDate(Date(in, month % 12 + 1, Date::DaysInMonth(in, month % 12 + 1)));
            for (Player* player : data->Players)
                player->ApplyGrowth();
            ForEachClub([](Club& club) {
                club._squadController->RetrieveLoans(false);
                club.MonthlyUpdate();
            });
            if (month == 7 || month == 12)
            {
                ForEachClub([](Club& club) { club._squadController->ResetTransferStates(); });
                TransferMarket::ProcessOffers(true);
            }
            if (month == 16)
            {
                ForEachClub([](Club& club) {
                    club.FinalWeeklyUpdate();
                    club.EndOfYearUpdate();
                });
                DateManager::SetDate(Date(year + 1, 6, 7));
                StartSeason();
            }
        }
    }

    void StartSeason()
    {
        std::vector<Player*> free = data->PlayersOfClub(Club::FREE_AGENT);
        ForEachClub([](Club& club) { club._financeController->CalculateBudgets(true, false); });
        ForEachClub([](Club& club) { club.StartOfSeasonUpdate(); });
        for (Player* player : free)
            player->FreeAgentRetirementCheck(false);
        data->StaffAndPlayerRecycling();
        data->EnsureSquadSizesOnSeasonStart(false);
        for (Player* player : std::vector<Player*>(data->Players))
            player->NewSeason();
        DateManager::SetDate(Date(DateManager::gameDate.Year(), 6, 14));
        ForEachClub([](Club& club) { club._squadController->ExtendTopPlayerDeals(); });
    }

    std::map<int, WorldSummary::Tier> Tiers() const
    {
        std::map<int, WorldSummary::Tier> tiers;
        for (const WorldSummary::Tier& tier : WorldSummary::Of(*data).tiers)
            tiers[tier.tier] = tier;
        return tiers;
    }
};
}

TEST_F(SquadsOverYears, StayFootballTeams)
{
    const auto start = Tiers();
    for (int year = 2027; year <= 2029; ++year)
    {
        PlayYear();
        for (const auto& [tier, now] : Tiers())
        {
            EXPECT_NEAR(now.rating, start.at(tier).rating, 2) << year << " tier " << tier;
            EXPECT_NEAR(now.age, start.at(tier).age, 1.5) << year << " tier " << tier;
        }
        ForEachClub([&](const Club& club) {
            EXPECT_GE(club._squadController->GetPlayerCount(), 11) << year << club._clubName;
            EXPECT_LE(club._squadController->GetPlayerCount(), 40) << year << club._clubName;
        });
    }
}
