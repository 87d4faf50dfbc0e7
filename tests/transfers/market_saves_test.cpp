#include "calendar/shipped_game.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/market_world.h"
#include "transfers/pre_contract_manager.h"
#include "world/persistence/save_slots.h"

#include <regex>

using engine::Files;

namespace
{
std::string SavedMarket()
{
    return Files::ReadText(save_slot::Folder(1, save_slot::Newest(1).value()) + TransferMarket::kFileName);
}

class MarketFile : public MarketWorld
{
protected:
    /// The file of a market with one of everything in it.
    MarketFile()
    {
        Club &mine = AddTeam(), &other = AddTeam();
        GiveUser(mine, UserRole::Director);
        Player& player = AddForward(nullptr, 70);
        TransferMarket::MakeOffer(&player, {other, 5'000, Need(other, 60, 75)});
        Need(AddTeam(), 60, 75);
        TransferMarket::PlayerWagesProposed(&player, false);
        TransferMarket::SetManagerRequest(&player, TransferPrio::Reserve, nullptr);
        TransferMarket::AddShortlistedPlayer(&player, StaffType::HeadScout);
        TransferMarket::AddScoutReport(player._pID, PlayerScoutReportType::PotentialReport, StaffType::HeadScout, 2);
        TransferMarket::AddToTransferHistory(&player, DateManager::gameDate, &mine, &other, 500);
        UserPlayerSearchRequest brief;
        brief._positions = {PlayingPosition::CF};
        brief._mentalityAttributes = UserPlayerSearchRequest::Character::Leader;
        brief._searchDuration = 1;
        TransferMarket::AddScoutSearch(&AddStaff(100, &mine, StaffType::HeadScout), brief);
        TransferMarket::s_searchDay = 1;
        data->GlobalFilePath = _folder.Path().string() + "/";
        TransferMarket::Save();
        file = Files::ReadText(_folder.Path() / TransferMarket::kFileName);
    }

    /// Whether the text loads; the market then has to get through a cycle.
    bool LoadsAndGoesOn(const std::string& text)
    {
        for (Club* club : data->Clubs)
            club->_squadController->ClearActiveSearch();
        try
        {
            TransferMarket::Load(text);
        }
        catch (const std::exception&)
        {
            return false;
        }
        TransferMarket::DailyUpdate();
        TransferMarket::UpdateScoutReports();
        TransferMarket::UpdateScoutSearches();
        TransferMarket::ProcessSearches(true);
        TransferMarket::ProcessOffers(false);
        return true;
    }

    std::string file;

private:
    TemporaryFolder _folder;
};

class MarketInTheWorld : public ShippedGame
{
protected:
    static void SaveAndLoad()
    {
        DataManager::Instance()->SaveGame();
        UnattendedPlay::LoadGame();
    }
};
}

TEST_F(MarketFile, ThatIsDamagedIsRefusedAndNoNumberInItBreaksTheMarket)
{
    for (std::size_t length = 0; length < file.size(); length += 7)
        EXPECT_FALSE(LoadsAndGoesOn(file.substr(0, length))) << length;
    const std::pair<const char*, const char*> damages[] = {
        {R"("_position":13)", R"("_position":2)"},
        {R"("_backupPosition":13)", R"("_backupPosition":99)"},
        {R"("CF":{)", R"("Striker":{)"},
        {R"("searchDay":1)", R"("searchDay":-1)"},
        {R"("_wageAmount":5000)", R"("_wageAmount":"much")"},
        {R"("$values":[{"$type":"PlayerSearchRequest")", R"("$values":[null,{"$type":"PlayerSearchRequest")"},
    };
    for (const auto& [whole, damaged] : damages)
        EXPECT_FALSE(LoadsAndGoesOn(std::string(file).replace(file.find(whole), std::strlen(whole), damaged)))
            << damaged;
    EXPECT_FALSE(LoadsAndGoesOn(std::string(100'000, '[')));

    const std::regex number(R"((:|\[|")(\d+)[,}\]"])");
    int loaded = 0;
    for (auto match = std::sregex_iterator(file.begin(), file.end(), number); match != std::sregex_iterator(); ++match)
        for (const char* hostile : {"-2147483648", "-1", "30000", "2147483647"})
            loaded += LoadsAndGoesOn(std::string(file).replace(match->position(2), match->length(2), hostile));
    EXPECT_GT(loaded, 50); // clubs and players who don't exist are no damage
}

TEST_F(MarketFile, KeepsAnOfferTiedToItsSearchForAnyYoungster)
{
    Club& club = AddTeam();
    Player& youngster = AddForward(nullptr, 50, 18);
    TransferMarket::MakeOffer(&youngster, {club, 500, Need(club, 40, 60, 9'000, PlayingPosition::Count)});
    TransferMarket::Save();
    club._squadController->ClearActiveSearch();
    TransferMarket::Load(Files::ReadText(data->GlobalFilePath + TransferMarket::kFileName));
    ASSERT_NE(club._squadController->_activeSearch, nullptr);
    EXPECT_EQ(TransferMarket::s_activeOffers[youngster._pID].offers.at(0)._linkedRequest,
              club._squadController->_activeSearch);
}

TEST_F(MarketFile, KeepsForWhomTheUserHasPaidAndAnOlderOneKnowsOfNobody)
{
    user->paidToApproachStaff = 12;
    TransferMarket::Save();
    const std::string today = Files::ReadText(data->GlobalFilePath + TransferMarket::kFileName);
    const std::string yesterday = std::regex_replace(
        today, std::regex(R"("paidToApproach":-1,"paidToApproachStaff":12)"), R"("paidToApproach":12)");
    for (const auto& [text, player, staff] :
         {std::tuple(file, -1, -1), {yesterday, 12, 12}, {today, -1, 12}}) // yesterday nobody knew whose id it was
    {
        TransferMarket::Load(text);
        EXPECT_EQ(std::pair(user->paidToApproachPlayer, user->paidToApproachStaff), std::pair(player, staff));
    }
}

TEST_F(MarketFile, OfAnOlderGameKeepsTheCharacterThatAScoutLooksFor)
{
    const std::string name = "_mentalityAttributes";
    TransferMarket::Load(file.replace(file.find(name), name.size(), "_mentalityAtributes"));
    EXPECT_EQ(TransferMarket::headScoutSearch->_mentalityAttributes, UserPlayerSearchRequest::Character::Leader);
}

TEST_F(MarketFile, ThatIsMissingLeavesNothingOfTheGameBefore)
{
    Player& listed = AddListedForward(*data->Clubs.back(), 70, 1);
    TransferMarket::preOffers = {&listed};
    TransferMarket::Load(std::nullopt);
    EXPECT_THAT(TransferMarket::preOffers, testing::IsEmpty());
    EXPECT_FALSE(TransferMarket::DoesScoutSearchAlreadyExist(StaffType::HeadScout));
    EXPECT_TRUE(TransferMarket::s_activeOffers.IsEmpty());
    EXPECT_THAT(TransferMarket::s_transferList, testing::ElementsAre(&listed));
}

/// Three days in a row are the three steps of the cycle.
TEST_F(MarketInTheWorld, ASaveOnAnyDayOfAWindowLoadsAndGoesOn)
{
    const auto errors = engine::Log::ErrorCount();
    UnattendedPlay::TakeJob(UserRole::Director);
    UnattendedPlay::Until(Date(2026, 7, 8));
    Player* target = DataManager::Instance()->PlayersOfClub(Club::FREE_AGENT).back();
    const int targetID = target->_pID;
    TransferMarket::PlayerWagesProposed(target, false);
    TransferMarket::RegisterInterest(target);
    User().preContractManager.AddPreContractAgreement(*target, nullptr, *MyClub(), 500, 2, 0);
    User().loanAgreementManager.AddLoanAgreement({*target, nullptr, *MyClub(), -1, 500, 2, 9, LoanType::optionToBuy});
    TransferMarket::headScoutSearch = {._positions = {PlayingPosition::Count},
                                       ._country = Country::Count,
                                       ._transferNotLoan = true,
                                       .playersFound = {}};

    int signings = 0, daysWithOffers = 0;
    const auto listening = TransferMarket::PlayerSigned.Subscribe([&](const Club*, int) { ++signings; });
    for (int day = 0; day < 3; ++day)
    {
        const std::size_t listed = TransferMarket::s_transferList.size();
        SaveAndLoad();
        const std::string before = SavedMarket();
        DataManager::Instance()->SaveGame();
        EXPECT_TRUE(SavedMarket() == before);
        EXPECT_EQ(TransferMarket::s_transferList.size(), listed);
        for (const auto& [position, searches] : TransferMarket::s_searchRequests)
            for (const PlayerSearch& search : searches)
                ASSERT_EQ(search->_requestee->_squadController->_activeSearch, search);
        for (const auto& [playerID, list] : TransferMarket::s_activeOffers)
            ASSERT_EQ(list.offeree, DataManager::Instance()->FindPlayer(playerID));
        daysWithOffers += TransferMarket::s_activeOffers.Count() > 20;
        UnattendedPlay::Until(DateManager::gameDate.AddDays(1));
    }
    EXPECT_GE(daysWithOffers, 1);
    EXPECT_GT(signings, 20);
    EXPECT_FALSE(TransferMarket::playerShortlist.IsEmpty());
    EXPECT_TRUE(TransferMarket::openPlayerBids.Contains(targetID));
    EXPECT_TRUE(TransferMarket::HasInterest(DataManager::Instance()->FindPlayer(targetID)));
    EXPECT_TRUE(LoanAgreementManager::DoesClubHaveOptionToBuyPlayer(MyClub()->_clubID, targetID));
    EXPECT_TRUE(PreContractManager::DoesPlayerHavePreContractAgreement(targetID));
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
}
