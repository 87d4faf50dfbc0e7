#include "ui/panels/catalogue.h"

#include "competitions/leagues/league.h"
#include "screens/players/profile/player_info_panel.h"
#include "screens/players/profile/profile_pop_ups.h"
#include "show/players.h"
#include "squad/development/retraining.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "staff/contract_terms.h"
#include "transfers/transfer_market.h"
#include "transfers/world_search.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <stdexcept>

namespace
{
Player& FirstWho(const std::vector<Player*>& players, const std::function<bool(Player&)>& test)
{
    const auto found = std::ranges::find_if(players, [&](Player* player) { return test(*player); });
    if (found == players.end())
        throw std::runtime_error("this career has no such player");
    return **found;
}

Player& AnyoneWho(const std::function<bool(Player&)>& test) { return FirstWho(DataManager::Instance()->Players, test); }
const std::vector<Player*>& OwnSquad() { return Sample::OwnClub()._squadController->GetPlayers(); }

Player& YoungStranger()
{
    return FirstWho(Sample::OtherClub()._squadController->GetPlayers(),
                    [](Player& player) { return player.CanGetPotentialReport() && !player.IsOnLoan(); });
}

Player& PlayerAtHisPeak()
{
    return FirstWho(OwnSquad(), [](Player& player) {
        return player.IsPlayerAtPeakGrowth() && player._position != PlayingPosition::GK;
    });
}

/// He needs all that can be bought for him, and is on a course already.
Player& TroubledYoungster()
{
    Player& player = **std::ranges::min_element(OwnSquad(), {}, [](const Player* each) { return each->GetAge(); });
    player._fitness = 61;
    player._matchSharpness = 55;
    player._morale = 42;
    player._behaviour = 30;
    player.SuspendPlayer(3, Sample::OwnClub().GetCurrentLeague()->_compID, false, 0);
    User()._retrainingTimers.push_back({player._pID, 34, PlayingPosition::CAM, {}});
    return player;
}

Player& BorrowedPlayer()
{
    Player& player = YoungStranger();
    Sample::OwnClub()._squadController->Loan(&player, player.Wage(), true, LoanType::standard, kToEndOfSeason, nullptr);
    player.InjurePlayer(3);
    return player;
}

Player& ScoutedStranger()
{
    Player& player = YoungStranger();
    TransferMarket::AddScoutReport(player._pID, PlayerScoutReportType::PotentialReport, StaffType::HeadScout, 0);
    return player;
}

void MakeRoomInSquad() { Sample::OwnClub()._squadController->ReleasePlayer(OwnSquad().back(), false, nullptr, 0); }

Player& WillingFreeAgent()
{
    MakeRoomInSquad();
    return AnyoneWho(CanQuickBuy);
}

Player& CovetedPlayer()
{
    MakeRoomInSquad();
    return AnyoneWho(CanBuyNow);
}

bool IsFreeToGo(const Player& player)
{
    return player.IsPoachable() && !player.IsInjured() && player.GetTimeInJob() > 91 && player.GetAge() < 30 &&
           player._position != PlayingPosition::GK;
}

/// Content, much played, and with this many years to run.
Player& Regular(int years)
{
    Player& player = FirstWho(OwnSquad(), [](Player& each) {
        return IsFreeToGo(each) && each.IsPlayerAttractedToNewContract() &&
               each._squadStatus == SquadStatus::FirstString;
    });
    player._morale = 80;
    player._seasonStats._matchesPlayed = player._seasonStatsHistorical._matchesPlayed = 30;
    player.SetContract(player.ContractStartDate(), ContractTerms::EndAfter(years));
    return player;
}

/// Outside the first team, and the idle clubs of the league are looking for his kind.
Player& WantedReserve()
{
    Player& player = FirstWho(
        OwnSquad(), [](Player& each) { return IsFreeToGo(each) && each._squadStatus == SquadStatus::Reserves; });
    const int rating = player.GetRoundedOverallRating();
    for (Club* club : Sample::OwnClub().GetCurrentLeague()->_teams)
    {
        if (club == MyClub() || club->_squadController->_activeSearch)
            continue;
        const auto search = std::make_shared<PlayerSearchRequest>(club, player._position, player._position,
                                                                  TransferPrio::Reserve, rating, rating, 0);
        club->_squadController->SetActiveSearch(search);
        TransferMarket::AddSearchRequest(search);
    }
    return player;
}

auto Showing(std::function<Player&()> subject)
{
    return [subject](auto& profile) { profile.ShowPlayer(&subject(), OwnSquad()); };
}
}

static void ListProfile(Catalogue& area)
{
    constexpr Scenes kWithPlayers = {SceneID::Hub, SceneID::MatchDay, SceneID::UserCreation};
    const auto ownForward = []() -> Player& { return Sample::OwnPlayer(); };
    const auto otherForward = []() -> Player& { return Sample::OtherPlayer(); };

    area.Screen<PlayerInfo_Panel>(Layer::Overlay, kWithPlayers)
        .SetUp(Showing(ownForward))
        .Variant("keeper")
        .SetUp(Showing([]() -> Player& { return Sample::OwnPlayer(PlayingPosition::GK); }))
        .Variant("scholar")
        .SetUp(Showing([]() -> Player& { return *YouthManager::GetAllScholars().at(0); }))
        .Variant("troubled")
        .From("director")
        .SetUp(Showing(TroubledYoungster))
        .Variant("on-loan")
        .SetUp(Showing(BorrowedPlayer))
        .Variant("unscouted")
        .SetUp(Showing(YoungStranger))
        .Variant("scouted")
        .From("director")
        .SetUp(Showing(ScoutedStranger))
        .Variant("free")
        .SetUp(Showing(WillingFreeAgent))
        .Variant("buy-now")
        .From("manager 2026-07-03")
        .SetUp(Showing(CovetedPlayer))
        .Variant("jobless")
        .From("jobless")
        .SetUp(Showing(otherForward));
    area.Answer<PlayerInfo_Panel>(Show::PlayerProfile,
                                  [](PlayerInfo_Panel& profile, Player* player) { profile.ShowPlayer(player); });
    area.Answer(Show::PlayerProfileInList, &PlayerInfo_Panel::ShowPlayer);
    area.Answer(Show::ApproachPlayer, &PlayerInfo_Panel::ContinueApproach);
    area.Step("open-regular", [](const std::string& years) { Show::PlayerProfile(&Regular(std::stoi(years))); });
    area.Step("open-wanted-reserve", [](const std::string&) { Show::PlayerProfile(&WantedReserve()); });

    area.Screen<PlayerStatsDisplay>(Layer::PopUp, kWithPlayers).SetUp([](auto& statistics) {
        statistics.ShowPlayer(Sample::OwnPlayer());
    });
    area.Screen<PlayerRetraining_Popup>(Layer::PopUp, SceneID::Hub).From("director").SetUp([](auto& courses) {
        courses.ShowPlayer(PlayerAtHisPeak());
    });
    area.Screen<ShirtNumberPicker>(Layer::PopUp, SceneID::Hub).SetUp([](auto& picker) {
        picker.ShowPlayer(Sample::OwnPlayer());
    });
}

static const Catalogue::Entry kProfile("players/profile", ListProfile);
