#include "calendar/game_controller.h"
#include "engine/storage/files.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "test_folders.h"
#include "transfers/deals/buying_talks.h"
#include "transfers/market_world.h"
#include "world/util/utils.h"

namespace
{
class TransferOffers : public MarketWorld
{
protected:
    TransferOffers()
    {
        _listening = TransferMarket::PlayerSigned.Subscribe([this](const Club*, int fee) { paid = fee; });
    }
    static void Offer(Player& player, Club& club, int wage, int money = kPlentyOfMoney)
    {
        club._squadController->ClearActiveSearch();
        TransferMarket::MakeOffer(&player, {club, wage, Need(club, 60, 80, money)});
    }

    Club &seller = AddTeam(), &first = AddTeam(), &second = AddTeam();
    int paid = -1;

private:
    engine::Subscription _listening;
};
}

TEST_F(TransferOffers, ForListedAndFreePlayersAreWonByTheWage)
{
    for (const auto& [player, price] :
         {std::pair(&AddListedForward(seller, 70, 750'000), 750'000), {&AddForward(nullptr, 70), 0}})
    {
        Offer(*player, seller._clubID == player->_clubID ? AddTeam() : seller, 5'000);
        Offer(*player, first, 7'000);
        Offer(*player, second, 7'000);
        TransferMarket::ProcessOffers(false);
        EXPECT_EQ(player->GetClub(), &first);
        EXPECT_EQ(player->Wage(), 7'000);
        EXPECT_EQ(paid, price);
        EXPECT_EQ(first._squadController->_activeSearch, nullptr);
        EXPECT_NE(second._squadController->_activeSearch, nullptr);
    }
    EXPECT_THAT(TransferMarket::s_transferList, testing::IsEmpty());
}

TEST_F(TransferOffers, ForAPlayerUnderContractAreWonByTheFee)
{
    Player& player = AddForward(&seller, 73);
    const int asked = player.GetMinTransferFee(false);
    Offer(player, first, 9'000, asked - 1);
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(player.GetClub(), &seller);
    EXPECT_EQ(first._squadController->_activeSearch, nullptr);

    const float alone = asked + player.GetBaseValueToClub(&second) / 10.0f;
    Offer(player, first, 9'000, asked);
    Offer(player, AddTeam(), 5'000);
    Offer(player, second, 6'000);
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(player.GetClub(), &second);
    EXPECT_EQ(paid, Utils::RoundFigure(alone * 1.15f));
    EXPECT_EQ(first._squadController->_activeSearch, nullptr);
}

TEST_F(TransferOffers, OfOneDayTakeNeitherAClubsLastKeeperNorItsEighteenthMan)
{
    Club& small = AddTeam(70, Country::England, 1, 16);
    for (int i = 0; i < 3; ++i)
    {
        Player& keeper = AddListedForward(seller, 70, 1'000);
        keeper._position = PlayingPosition::GK;
        Offer(keeper, first, 5'000);
        Offer(AddListedForward(small, 70, 1'000), second, 5'000);
    }
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(std::ranges::count(seller._squadController->_allPlayers, PlayingPosition::GK, &Player::_position), 1);
    EXPECT_EQ(small._squadController->GetPlayerCount(), 18);
}

TEST_F(TransferOffers, OfOneDayKeepToWhatTheLeaguesSayOfForeigners)
{
    Club &buyer = AddTeam(70, Country::Argentina), &german = AddTeam(70, Country::Germany);
    for (Player* player : buyer._squadController->_allPlayers)
        player->_countryID = Country::Argentina;
    for (int i = 0; i < 14; ++i)
    {
        Offer(AddListedForward(seller, 70, 1'000), buyer, 5'000);
        Player& national = AddListedForward(german, 70, 1'000);
        national._countryID = Country::Germany;
        Offer(national, first, 5'000);
    }
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(buyer.GetNumForeignPlayers(), 8);
    EXPECT_EQ(german.GetNumNationalPlayers(), 12);
}

TEST_F(TransferOffers, LapseForAPlayerWhoHasRetiredMeanwhile)
{
    Player& veteran = AddForward(nullptr, 70, 35);
    Offer(veteran, first, 5'000);
    veteran.Retire();
    TransferMarket::ProcessOffers(false);
    EXPECT_TRUE(veteran.IsRetired());
    EXPECT_FALSE(TransferMarket::HasOfferBeenMadeForPlayer(&veteran));
}

TEST_F(TransferOffers, OfTheUserCompeteWithHisLastBid)
{
    GiveUser(first, UserRole::Director);
    for (const auto& [fee, buyer] : {std::pair(100'000, &second), {30'000'000, &first}})
    {
        Player& player = AddForward(&seller, 73);
        TransferMarket::PlayerTransferBidAccepted(&player, fee);
        TransferMarket::PlayerWagesProposed(&player, false);
        TransferMarket::MakeOffer(&player, {first, 8'000});
        Offer(player, second, 9'000);
        TransferMarket::ProcessOffers(false);
        EXPECT_EQ(player.GetClub(), buyer);
        EXPECT_EQ(TransferMarket::HasHadBidAccepted(&player), buyer == &first);
    }
    EXPECT_EQ(paid, 30'000'000);
    EXPECT_EQ(TransferMarket::GetNumPlayersBoughtByUsThisWindow(), 1);
}

TEST_F(TransferOffers, OfTheUserCostTheAgreedFeeWhateverTheListSays)
{
    GiveUser(first, UserRole::Coach);
    Player& player = AddListedForward(seller, 70, 750'000);
    TransferMarket::PlayerTransferBidAccepted(&player, 600'000);
    TransferMarket::PlayerWagesProposed(&player, false);
    TransferMarket::PlayerWagesRejected(&player);
    PlayerBidState bid{};
    TransferMarket::IsPlayerBidOpen(&player, bid);
    EXPECT_EQ(bid, PlayerBidState::feeAccepted) << "they can talk terms again";
    TransferMarket::MakeOffer(&player, {first, 8'000});
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(player.GetClub(), &first);
    EXPECT_EQ(paid, 600'000);
}

TEST_F(TransferOffers, OfTheUserBindHisClubWhenHeHasLeftIt)
{
    GiveUser(first, UserRole::Director);
    Player& player = AddForward(&seller, 73);
    const int agreed = player.GetMinTransferFee(false) + 10'000;
    TransferMarket::PlayerTransferBidAccepted(&player, agreed);
    TransferMarket::PlayerWagesProposed(&player, false);
    TransferMarket::MakeOffer(&player, {first, 8'000});
    controller->LeaveClub();
    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    TransferMarket::Save();
    TransferMarket::Load(engine::Files::ReadText(folder.Path() / TransferMarket::kFileName));
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(player.GetClub(), &first);
    EXPECT_EQ(paid, agreed);
}

TEST_F(TransferOffers, OfTheUserStandWhateverHisClubWouldPayAndAreAnsweredBetweenTheWindowsToo)
{
    Club& mine = AddTeam(82);
    GiveUser(mine, UserRole::Coach);
    Player &veteran = AddForward(&seller, 70, 33), &free = AddForward(nullptr, 70);
    veteran._squadStatus = SquadStatus::FirstString;
    ASSERT_GE(veteran.GetMinTransferFee(false), veteran.GetBaseValueToClub(&mine));
    TransferMarket::PlayerTransferBidAccepted(&veteran, 2'000'000);
    TransferMarket::MakeOffer(&veteran, {mine, 8'000});
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(veteran.GetClub(), &mine);

    DateManager::SetDate(Date(2026, 10, 20));
    TransferMarket::MakeOffer(&free, {mine, 8'000});
    EXPECT_TRUE(TransferMarket::IsPlayerWeighingTerms(&free));
    TransferMarket::OutOfTransferWindowUpdate();
    EXPECT_EQ(free.GetClub(), &mine);
}

TEST_F(TransferOffers, ForTheUsersPlayersWaitForHimOneAtATime)
{
    GiveUser(seller, UserRole::Director);
    Player &wanted = AddForward(&seller, 73), &newcomer = AddForward(&seller, 73), &treasure = AddForward(&seller, 73);
    newcomer._contractStartDate = DateManager::gameDate.AddDays(-90);
    Offer(wanted, first, 9'000);
    Offer(wanted, second, 9'500);
    Offer(newcomer, first, 9'000);
    user->transferOfferCutOffVal = 5;
    Offer(treasure, first, 9'000);
    TransferMarket::ProcessOffers(false);
    EXPECT_EQ(wanted.GetClub(), &seller);
    EXPECT_THAT(TransferMarket::s_activeOffers.Keys(), testing::ElementsAre(wanted._pID));
    EXPECT_EQ(TransferMarket::s_activeOffers[wanted._pID].offers.size(), 1u);
    EXPECT_EQ(MailManager::GetMail(MailType::TransferOfferReceived1)->_value2, 9'000) << "his wage, after the fee";

    MailManager::ClearMail(true); // he has answered
    user->transferOfferCutOffVal = 0;
    TransferMarket::ProcessOffers(false);
    const auto isOfferedAgain = [&] {
        Offer(wanted, second, 9'500);
        return TransferMarket::HasOfferBeenMadeForPlayer(&wanted);
    };
    EXPECT_TRUE(isOfferedAgain());
    MailReader::OnBack(*MailManager::GetMail(MailType::TransferOfferReceived1));
    TransferMarket::ProcessOffers(false);
    EXPECT_TRUE(isOfferedAgain()) << "that he wasn't for sale was said to somebody else";

    TransferMarket::ProcessOffers(true);
    EXPECT_EQ(wanted.GetClub(), &seller);
    EXPECT_TRUE(TransferMarket::s_activeOffers.IsEmpty());
}

TEST_F(TransferOffers, OfTheUserFallThroughAfterThreeDaysUnlessThePlayerIsFree)
{
    GiveUser(first, UserRole::Director);
    Player &employed = AddForward(&seller, 70), &free = AddForward(nullptr, 70);
    TransferMarket::PlayerTransferBidFailed(&employed, 100'000, false);
    TransferMarket::PlayerTransferBidFailed(&employed, 200'000, true);
    EXPECT_EQ(TransferMarket::GetNumPlayerBids(&employed), 2);
    TransferMarket::PlayerTransferBidAccepted(&employed, 300'000);
    TransferMarket::PlayerWagesProposed(&free, false);
    for (int day = 1; day <= 4; ++day)
    {
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        TransferMarket::DailyUpdate();
        EXPECT_EQ(TransferMarket::HasHadBidAccepted(&employed), day < 4);
    }
    EXPECT_TRUE(MailManager::DoesMailForPlayerExist(MailType::YourTransferFailed, &employed));

    MailManager::ClearMail(true);
    TransferMarket::PlayerTransferBidAccepted(&employed, 300'000);
    TransferMarket::FailOpenDeals();
    TransferMarket::ClearPlayerBids();
    EXPECT_TRUE(MailManager::DoesMailForPlayerExist(MailType::YourTransferFailed, &employed));
    EXPECT_FALSE(TransferMarket::HasHadBidAccepted(&employed));
    EXPECT_TRUE(TransferMarket::HasHadBidAccepted(&free));
}

TEST_F(TransferOffers, OfTheUserEndAtOnceWhenThePlayerGoesElsewhere)
{
    GiveUser(AddTeam(75), UserRole::Director);
    Player &sold = AddListedForward(seller, 70, 750'000), &lent = AddForward(&seller, 70);
    for (Player* player : {&sold, &lent})
        BuyingTalks::SendAcceptableOffer(*player, 300'000);
    Offer(sold, first, 7'000);
    TransferMarket::ProcessOffers(false);
    ASSERT_EQ(sold.GetClub(), &first);
    second._squadController->Loan(&lent, 1'000, true, LoanType::standard, kToEndOfSeason, nullptr);
    TransferMarket::DailyUpdate();

    EXPECT_TRUE(MailManager::DoesMailForPlayerExist(MailType::TransferRejectedOutBid, &sold));
    EXPECT_TRUE(MailManager::DoesMailForPlayerExist(MailType::YourTransferFailed, &lent));
    for (Player* player : {&sold, &lent})
    {
        EXPECT_FALSE(TransferMarket::HasHadBidAccepted(player));
        EXPECT_FALSE(MailManager::DoesMailForPlayerExist(MailType::ContractOfferInterested, player))
            << "nobody waits for terms any more";
    }
}

TEST_F(TransferOffers, OfTheUserStopTheDaysOnTheLastOneForTerms)
{
    GiveUser(AddTeam(75), UserRole::Director);
    const Date windowsEnd = TransferMarket::GetSummerWindowEndDate();
    for (const auto& [agreed, daysLeft] : {std::pair(DateManager::gameDate, 3), std::pair(windowsEnd.AddDays(-1), 1)})
    {
        DateManager::SetDate(agreed);
        BuyingTalks::SendAcceptableOffer(AddForward(&seller, 70), 300'000);
        Mail* letter = MailManager::GetMail(false).back();
        ASSERT_EQ(letter->_mailType, MailType::ContractOfferInterested);
        MailReader::Open(*letter);
        MailReader::OnAccept(*letter); // he has looked at the profile, and left it at that
        for (int day = 1; day <= daysLeft; ++day)
        {
            DateManager::SetDate(DateManager::gameDate.AddDays(1));
            MailManager::AdvanceDate();
            TransferMarket::DailyUpdate();
            EXPECT_EQ(letter->HoldsUpAdvance(), day == daysLeft) << day;
        }
        MailReader::OnAccept(*letter);
        EXPECT_TRUE(letter->HoldsUpAdvance()) << "he has looked again, and the deal would fall through overnight";
        user->userMessageData.TransferOffersMadeToday = TransferMarket::maxDailyOffers;
        MailReader::OnAccept(*letter);
        EXPECT_FALSE(letter->HoldsUpAdvance()) << "there is nothing left that he could do today";
        TransferMarket::ResetDailyOffers();
        TransferMarket::UpdatePlayerBids();
        EXPECT_TRUE(letter->HoldsUpAdvance());
        MailReader::OnBack(*letter);
        EXPECT_FALSE(GameController::GetMailHoldingUpAdvance());
    }
}

TEST_F(TransferOffers, AreRememberedByTheUsersRecordsAndForAWeekByTheNews)
{
    GiveUser(seller, UserRole::Director);
    const Date today = DateManager::gameDate;
    Player &sold = AddForward(nullptr, 70), &other = AddForward(nullptr, 70);
    ClubRecord::Started(user->_currentManagerRecords).recordSaleFee = 900;
    TransferMarket::AddToTransferHistory(&sold, today.AddDays(-69), &seller, &first, 500);
    TransferMarket::AddToTransferHistory(&other, today.AddDays(-70), &seller, &first, 500);
    TransferMarket::AddToTransferHistory(&other, today, &first, &seller, TransferHistory::Loan);
    EXPECT_EQ(user->_currentClubRecords->transfersOutValue, 1'000);
    EXPECT_EQ(user->_currentClubRecords->transfersInValue, 0);
    EXPECT_EQ(user->_currentClubRecords->recordSaleName, sold._playerName);
    EXPECT_EQ(user->_currentManagerRecords->recordSaleFee, 900);
    EXPECT_TRUE(TransferMarket::HasPlayerBeenSoldByUsThisSeason(&sold));
    EXPECT_FALSE(TransferMarket::HasPlayerBeenSoldByUsThisSeason(&other));

    Club &abroad = AddTeam(60, Country::Spain, 2), &top = AddTeam(70, Country::Spain, 1),
         &home = AddTeam(60, Country::England, 3);
    TransferMarket::AddToGlobalTransferHistory(&sold, today, &abroad, &abroad, 1);
    TransferMarket::AddToGlobalTransferHistory(&sold, today.AddDays(-7), &abroad, &top, 2);
    TransferMarket::AddToGlobalTransferHistory(&sold, today, &home, &abroad, 3);
    TransferMarket::AddToGlobalTransferHistory(&sold, today.AddDays(-8), &top, &home, 4);
    TransferMarket::DailyUpdate();
    const auto fee = [](int amount) { return testing::Field(&TransferHistory::fee, amount); };
    EXPECT_THAT(TransferMarket::GetGlobalTransferHistory(), testing::ElementsAre(fee(2), fee(3)));
}
