#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "transfers/browsing/transfer_activity.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/loans/loan_desk.h"
#include "transfers/loans/loan_offers.h"
#include "transfers/market_world.h"
#include "transfers/pre_contract_manager.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/world_search.h"
#include "world/util/utils.h"
#include "world/youth_pool.h"

using Length = TransferMarket::LoanLengthRestriction;

namespace
{
class TransferLoans : public MarketWorld
{
};

class TransferAgreements : public MarketWorld
{
protected:
    TransferAgreements() { DateManager::SetDate(Date(2027, 6, 30)); }

    Player& Agree(Club& owner, Club& borrower, LoanType type, int played = 0)
    {
        Player& player = AddForward(&owner, 68);
        player._seasonStats._matchesPlayed = static_cast<std::uint8_t>(played);
        player._seasonStats._matchesAvailableForSelection = 20;
        user->loanAgreementManager.AddLoanAgreement({player, &owner, borrower, -1, 7'000, 3, 20'000'000, type});
        return player;
    }
};
}

TEST_F(TransferLoans, CarryARightToBuyOnlyNowAndThen)
{
    using enum LoanType;
    const struct
    {
        float owner, player;
        int health, months;
        std::vector<double> draws;
        LoanType type;
    } cases[] = {
        {75, 79, 3, 12, {9, 0}, standard},    {75, 79, 3, 13, {9, 4}, ObligationToBuy},
        {75, 79, 3, 13, {9, 5}, optionToBuy}, {75, 78, 3, 13, {6, 0}, optionToBuy},
        {75, 79, 3, 13, {5, 0}, standard},    {75, 79, 4, 30, {9, 0}, standard},
        {60, 60, 2, 30, {9, 0}, standard},    {60, 60, 3, 30, {9, 0}, optionToBuy},
    };
    Club& borrower = AddTeam(75);
    for (const auto& row : cases)
    {
        Club& owner = AddTeam(row.owner);
        owner._financeController->_financialHealth = static_cast<std::int8_t>(row.health);
        Player& player = AddForward(&owner, row.player);
        player._contractEndDate = DateManager::gameDate.AddDays(30 * row.months + 5);
        engine::Random::Script(row.draws);
        EXPECT_EQ(TransferMarket::GetDefaultLoanType(&player, &borrower), row.type) << &row - cases;
    }
    engine::Random::Script({});
}

TEST_F(TransferLoans, AreOfferedToTheUserByTwoOrThreeClubsOfThePlayersClass)
{
    Club& mine = AddTeam(75, Country::England, 2);
    GiveUser(mine, UserRole::Director);
    Player& prospect = AddForward(&mine, 62, 19);
    prospect.SetWage(500); // the borrowers pay 6,000 on average: he is worth 1,000 to them
    Need(AddTeam(68), 50, 80);
    Need(AddTeam(62, Country::Spain), 50, 80);
    TransferMarket::FindLoanTargetsForPlayer(&prospect, Length::ShortLoan, 1, false);
    EXPECT_THAT(user->loanOffers, testing::IsEmpty());

    for (const float rating : {57, 62, 67})
        Need(AddTeam(rating), 50, 80);
    TransferMarket::FindLoanTargetsForPlayer(&prospect, Length::ShortLoan, 1, false);
    ASSERT_EQ(user->loanOffers.size(), 2u);
    for (const LoanOffer& offer : user->loanOffers)
    {
        EXPECT_EQ(offer.expiryMonth, 12);
        EXPECT_EQ(offer.loanType, LoanType::standard);
        EXPECT_EQ(offer.baseWage + offer.increments, 1'000);
    }

    TransferMarket::FindLoanTargetsForPlayer(&prospect, Length::LongLoan, 1, true);
    EXPECT_TRUE(prospect.IsOnLoanFromUser());
    EXPECT_EQ(prospect._loanExpiryMonth, 6);
    EXPECT_THAT(user->loanOffers, testing::IsEmpty());
}

TEST_F(TransferLoans, OffersAreInOneLetterThatHoldsNothingUpAndGoesWithThem)
{
    using enum MailType;
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    for (const int age : {18, 19})
    {
        TransferMarket::SendLoanOfferForMyPlayer(&AddForward(&mine, 62, age), &theirs, Length::ShortLoan,
                                                 LoanType::standard);
        TellUserOfLoanOffers();
    }
    ASSERT_EQ(MailManager::GetMail(false).size(), 1u);
    EXPECT_FALSE(MailManager::GetMail(LoanOffers)->HoldsUpAdvance());
    for (int day = 1; day <= 3; ++day)
    {
        EXPECT_TRUE(MailManager::DoesMailExist(LoanOffers));
        DateManager::SetDate(DateManager::gameDate.AddDays(1));
        MailManager::AdvanceDate();
        LoanDesk::AdvanceDay();
    }
    EXPECT_THAT(MailManager::GetMail(false), testing::IsEmpty());
}

TEST_F(TransferLoans, TheNextLetterIsOnlyAboutWhatIsNew)
{
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    const auto readAfterOfferFor = [&](const char* name) {
        Player& prospect = AddForward(&mine, 62, 19);
        prospect._playerName = name;
        TransferMarket::SendLoanOfferForMyPlayer(&prospect, &theirs, Length::ShortLoan, LoanType::standard);
        TellUserOfLoanOffers();
        Mail& letter = *MailManager::GetMail(MailType::LoanOffers);
        letter.SetRead();
        return letter.GetBody();
    };
    EXPECT_THAT(readAfterOfferFor("A.Early"),
                testing::AllOf(testing::HasSubstr("Early"), testing::HasSubstr("22 July")));
    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    LoanDesk::AdvanceDay();
    EXPECT_THAT(readAfterOfferFor("B.Late"), testing::AllOf(testing::HasSubstr("Late"), testing::HasSubstr("23 July"),
                                                            testing::Not(testing::HasSubstr("Early"))));
}

TEST_F(TransferLoans, AtTheDeadlineGoAbroadOnlyWhenNobodyAtHomeHasRoom)
{
    Club &owner = AddTeam(80), &abroad = AddTeam(65, Country::Scotland), &home = AddTeam(65), &full = AddTeam(65);
    while (full._squadController->CanLoan())
        full._squadController->Loan(&AddForward(&owner, 65), 1'000, true, LoanType::standard, kToEndOfSeason, nullptr);
    Need(full, 50, 80);
    Need(abroad, 50, 80);
    Need(home, 50, 80);
    for (Club* borrower : {&home, &abroad})
    {
        Player& prospect = AddForward(&owner, 65, 19);
        TransferMarket::QuickLoanPlayer(&prospect);
        EXPECT_EQ(prospect.GetClub(), borrower);
        EXPECT_EQ(prospect.Wage(), 3'600);
    }

    Player& dealtFor = AddForward(&owner, 65, 19);
    TransferMarket::MakeOffer(&dealtFor, {home, 6'000});
    Need(home, 50, 80);
    TransferMarket::QuickLoanPlayer(&dealtFor);
    EXPECT_FALSE(dealtFor.IsOnLoan()) << "the offers are about to be decided";
}

TEST_F(TransferLoans, OfProspectsAreOfferedOnlyWhereTheLeagueAllowsThem)
{
    Club &mine = AddTeam(60, Country::Argentina), &owner = AddTeam(80, Country::Argentina);
    GiveUser(mine, UserRole::Director);
    Player& prospect = AddForward(&owner, static_cast<float>(mine.GetManagerAttractivenessRating() + 2), 19);
    for (const Country nation : {Country::England, Country::Argentina})
    {
        prospect._countryID = nation;
        TransferMarket::FindLoaneeOffer();
        EXPECT_EQ(MailManager::DoesMailExist(MailType::LoanOfferClub), nation == Country::Argentina);
    }
}

TEST_F(TransferLoans, FreeYoungstersGoInTurnToClubsWithAnUnder23Side)
{
    AddTeam();
    Club &mine = AddTeam(), &roomy = AddTeam(), &nearlyFull = AddTeam(70, Country::England, 1, 36);
    GiveUser(mine, UserRole::Director);
    for (Club* club : {&mine, &roomy, &nearlyFull})
        AddStaff(100 + club->_clubID, club, StaffType::U23Manager);
    for (const int age : {18, 19, 20, 22, 23})
        AddForward(nullptr, 50, age)._clubID = kYouthPoolID;
    TransferMarket::DistributeFreeYouth();
    EXPECT_EQ(nearlyFull._squadController->GetPlayerCount(), 37);
    EXPECT_EQ(roomy._squadController->GetPlayerCount(), 27);
    EXPECT_EQ(data->PlayersOfClub(kYouthPoolID).size(), 1u);
}

TEST_F(TransferLoans, NobodyTakesAPlayerWhoWasBadlyHurtSinceHeAskedForHim)
{
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    for (const float fitness : {5.0f, 90.0f})
    {
        Player& player = AddForward(&mine, 62, 19);
        TransferMarket::SendLoanOfferForMyPlayer(&player, &theirs, Length::ShortLoan, LoanType::standard);
        const LoanOffer offer = LoanDesk::OpenOffers().at(0);
        player._injuryIndex = 1;
        player._fitness = fitness;
        EXPECT_EQ(LoanDesk::Accept(offer), fitness > 50);
        EXPECT_EQ(player.IsOnLoan(), fitness > 50) << "a knock is no reason";
    }
}

TEST_F(TransferAgreements, BringThePlayerOnTheirTermsUnlessHeHasRetired)
{
    Club &mine = AddTeam(), &other = AddTeam();
    GiveUser(mine, UserRole::Director);
    Player &player = AddForward(&other, 70), &veteran = AddForward(nullptr, 70, 35);
    PreContractManager& book = user->preContractManager;
    book.AddPreContractAgreement(player, &other, mine, 8'000, 3, 50'000);
    book.AddPreContractAgreement(veteran, &other, mine, 8'000, 1, 0);
    EXPECT_EQ(book.GetPreContractListAsTransferHistory().at(0).fee, TransferHistory::PreContract);
    veteran.Retire();
    TransferMarket::AddShortlistedPlayer(&player, StaffType::Max);
    player._contractEndDate = DateManager::gameDate;
    TransferMarket::CheckShortlistOnWindowOpening();
    EXPECT_FALSE(MailManager::DoesMailForPlayerExist(MailType::ShortlistPlayerFree, &player)) << "he has signed";

    PreContractManager::TransferPlayersUsingPreContractAgreements();
    EXPECT_EQ(player.GetClub(), &mine);
    EXPECT_EQ(player.Wage(), 8'000);
    EXPECT_EQ(player.GetContractExpiryYear(), 2030);
    EXPECT_TRUE(veteran.IsRetired());
    EXPECT_EQ(book.GetNumberOfPreContractAgreementsForClub(mine._clubID), 0);
}

TEST_F(TransferAgreements, AreKeptWithThoseWhoseContractsEndOnTheSameDay)
{
    using enum LoanType;
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    Player &veteran = AddForward(&theirs, 70, 39), &nobodys = AddForward(&theirs, 70);
    Player &bought = Agree(theirs, mine, ObligationToBuy), &wanted = Agree(theirs, mine, optionToBuy);
    user->preContractManager.AddPreContractAgreement(veteran, &theirs, mine, 8'000, 1, 0);
    for (Player* player : {&veteran, &nobodys, &bought, &wanted})
        player->_contractEndDate = DateManager::gameDate;
    theirs._squadController->DetermineRetirees();
    EXPECT_EQ(veteran.GetContractStatus(), ContractStatus::PreContractAgreed) << "he doesn't give up first";

    controller->SeasonContractUpdates();
    EXPECT_EQ(veteran.GetClub(), &mine);
    EXPECT_EQ(nobodys.GetClub(), nullptr);
    EXPECT_EQ(bought.GetClub(), &mine);
    EXPECT_EQ(theirs._financeController->_twTransferFeesIncome, 20'000'000);

    // The user has yet to decide on his option. His club lets the player go when the window has closed without him.
    EXPECT_EQ(wanted.GetClub(), &theirs);
    DateManager::SetDate(Date(2027, 8, 31));
    LoanAgreementManager::ClearUnusedLoanAgreements();
    EXPECT_EQ(wanted.GetClub(), nullptr);
}

TEST_F(TransferAgreements, AndMarksDoNotPassToTheYoungsterWhoGetsARetiredPlayersRecord)
{
    Club &mine = AddTeam(), &other = AddTeam();
    GiveUser(mine, UserRole::Director);
    Player& veteran = AddForward(nullptr, 70, 35);
    user->preContractManager.AddPreContractAgreement(veteran, &other, mine, 8'000, 1, 0);
    TransferMarket::AddShortlistedPlayer(&veteran, StaffType::Max);
    TransferMarket::RegisterInterest(&veteran);
    TransferMarket::PlayerWagesProposed(&veteran, false);
    const std::string name = veteran.GetSurnameOnly();
    veteran.Retire();

    Player* youngster = other._squadController->PromoteYouthPlayer(PlayingPosition::CF, false, 17);
    ASSERT_EQ(youngster, &veteran);
    const Mail* letter = MailManager::GetMail(MailType::PlayerPreInterestNo);
    ASSERT_TRUE(letter) << "his agent promised to write";
    EXPECT_THAT(letter->GetBody(), testing::HasSubstr(name));
    PreContractManager::TransferPlayersUsingPreContractAgreements();
    EXPECT_EQ(youngster->GetClub(), &other);
    EXPECT_FALSE(TransferMarket::IsShortlisted(youngster));
    EXPECT_FALSE(TransferMarket::HasInterest(youngster));
    EXPECT_FALSE(TransferMarket::HasHadBidAccepted(youngster));
}

TEST_F(TransferAgreements, AnAgentOffersNobodyWhoIsNotFreeOrWouldGetNoWorkPermit)
{
    GiveUser(AddTeam(), UserRole::Director);
    for (const auto& [nation, answer] :
         {std::pair(Country::England, MailType::PlayerPreInterest), {Country::Brazil, MailType::PlayerPreInterestNo}})
    {
        Player& player = AddForward(nullptr, 65);
        player._countryID = nation;
        TransferMarket::RegisterInterest(&player);
        TransferMarket::CheckPreOffersOnWindowOpening();
        const Mail* letter = MailManager::GetMail(answer);
        EXPECT_TRUE(letter && letter->GetPlayer() == &player) << engine::NameOf(answer);
    }
    MailManager::ClearMail(true);
    Player& underContract = AddForward(&AddTeam(), 65);
    TransferMarket::RegisterInterest(&underContract);
    TransferMarket::CheckPreOffersOnWindowOpening();
    EXPECT_TRUE(MailManager::GetMail(false).empty()) << "he isn't free";
    EXPECT_FALSE(TransferMarket::HasInterest(&underContract));
}

TEST_F(TransferAgreements, ToBuyHoldWhateverHappensUnlessTheyAreOptions)
{
    using enum LoanType;
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    const std::pair<const char*, void (*)(Player&, SquadController&)> mishaps[] = {
        {"the user has had enough",
         [](Player& player, SquadController& owner) {
             if (PlayerContracts::Loan(player).IsPossible())
                 owner.RetrieveLoan(&player, LoanRecallReason::userRecalled);
         }},
        {"he is badly hurt",
         [](Player& player, SquadController& owner) {
             player._injuryIndex = 1;
             player._fitness = 5;
             owner.CheckLoanedPlayersForLongInjuries();
         }},
        {"his club is short of players",
         [](Player&, SquadController& owner) {
             for (Player* other : owner._allPlayers)
                 other->_injuryIndex = 1;
             owner.CheckSquadSizeAndRecallLoanPlayersIfLess18(CompetitionID::None);
         }},
    };
    for (const auto& [owner, borrower] : {std::pair(&mine, &theirs), std::pair(&theirs, &mine)})
        for (const auto& [what, happen] : mishaps)
            for (const LoanType type : {optionToBuy, ObligationToBuy})
            {
                DateManager::SetDate(Date(2026, 11, 10));
                Player& player = AddForward(owner, 68);
                const LoanAgreement agreement(player, owner, *borrower, -1, 7'000, 3, 20'000'000, type);
                borrower->_squadController->Loan(&player, 3'000, true, type, kToEndOfSeason, &agreement);
                happen(player, *owner->_squadController);
                const bool isSold = type == ObligationToBuy;
                EXPECT_EQ(player.IsOnLoan(), isSold) << what;
                EXPECT_EQ(IsOptioned(player), isSold) << what;
                DateManager::SetDate(Date(2027, 6, 30));
                controller->SeasonContractUpdates();
                EXPECT_EQ(player.GetClub(), isSold ? borrower : owner) << what;
                if (const Mail* bill = MailManager::GetMail(MailType::ObligationToBuy))
                {
                    EXPECT_EQ(std::tuple(bill->_value1, bill->_value2, bill->_value3),
                              std::tuple(20'000'000, 7'000, 3));
                }
            }
}

TEST_F(TransferAgreements, ToBuyGiveTheUserTheFirstWord)
{
    Club &mine = AddTeam(), &theirs = AddTeam(), &rival = AddTeam();
    GiveUser(mine, UserRole::Director);
    for (const int age : {25, 39})
    {
        DateManager::SetDate(Date(2027, 6, 8));
        Player& player = AddForward(&theirs, 73, age);
        player._lastClubID = mine._clubID;
        user->loanAgreementManager.AddLoanAgreement(
            {player, &theirs, mine, -1, 7'000, 3, 100'000, LoanType::optionToBuy});
        theirs._squadController->DetermineRetirees();
        DateManager::SetDate(Date(2027, 6, 30));
        controller->SeasonContractUpdates();
        const PlayerSearch search = Need(rival, 60, 80);
        TransferMarket::ExpediteSearches();

        Mail& letter = *MailManager::GetMail(MailType::LoanToBuy);
        MailReader::Open(letter);
        MailReader::OnAccept(letter);
        TransferMarket::MakeOffer(&player, {mine, 8'000});
        TransferMarket::ProcessOffers(false);
        EXPECT_EQ(player.GetClub(), &mine) << age;
        TransferMarket::RemoveSearchRequest(search);
    }
}

TEST_F(TransferAgreements, ToBuySayWhenTheSquadIsFull)
{
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 30));
    Agree(theirs, mine, LoanType::optionToBuy)._contractEndDate = DateManager::gameDate;
    controller->SeasonContractUpdates();
    const Mail& letter = *MailManager::GetMail(MailType::LoanToBuy);
    const auto saysSo = testing::HasSubstr(engine::Terms::Get("MailSquadIsFull"));
    EXPECT_THAT(letter.GetBody(), testing::Not(saysSo));
    while (mine._squadController->CanPurchaseAnyMorePlayers())
        AddForward(&mine, 60);
    EXPECT_THAT(letter.GetBody(), saysSo);
}

TEST_F(TransferAgreements, ToBuyEndWithTheDealThatTheyLedTo)
{
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    for (const bool pullsOut : {true, false})
    {
        DateManager::SetDate(Date(2027, 6, 30));
        Player& player = Agree(theirs, mine, LoanType::optionToBuy);
        player._contractEndDate = DateManager::gameDate;
        controller->SeasonContractUpdates();
        DateManager::SetDate(Date(2027, 7, 1));
        MailReader::OnAccept(*MailManager::GetMail(MailType::LoanToBuy));
        ASSERT_TRUE(TransferMarket::HasHadBidAccepted(&player));
        EXPECT_EQ(TransferActivity(TransferActivity::CurrentView::pending).deals.size(), 1u) << "one row for one deal";
        if (pullsOut)
            MailReader::OnBack(*MailManager::GetMail(MailType::ContractOfferInterested));
        DateManager::SetDate(Date(2027, 7, 5));
        TransferMarket::DailyUpdate();
        EXPECT_THAT(TransferActivity(TransferActivity::CurrentView::pending).deals, testing::IsEmpty());
        EXPECT_EQ(player.GetClub(), nullptr) << "his club kept him for the option's sake";
    }
}

TEST_F(TransferAgreements, ToBuyBindAPlayerWhoIsBackUnlessHeIsPaidOff)
{
    Club &mine = AddTeam(), &theirs = AddTeam();
    GiveUser(mine, UserRole::Director);
    for (const bool isPaidOff : {false, true})
    {
        DateManager::SetDate(Date(2027, 1, 10));
        Player& player = AddForward(&mine, 70);
        player.SetContract(Date(2025, 7, 1), Date(2028, 6, 30));
        const LoanAgreement agreement(player, &mine, theirs, -1, 7'000, 3, 20'000, LoanType::ObligationToBuy);
        theirs._squadController->Loan(&player, 3'000, false, agreement.loanType, kToEndOfSeason, &agreement);
        DateManager::SetDate(Date(2027, 6, 10));
        mine._squadController->RetrieveLoans(true);
        EXPECT_EQ(player.GetClub(), &mine);
        EXPECT_FALSE(player.IsPlayerAttractedToNewContract()) << "he would go all the same";
        if (isPaidOff)
            mine._squadController->ReleasePlayer(&player, true, nullptr, 0);
        DateManager::SetDate(Date(2027, 6, 30));
        controller->SeasonContractUpdates();
        EXPECT_EQ(player.GetClub(), isPaidOff ? nullptr : &theirs);
    }
}

TEST_F(TransferAgreements, ToJoinAnotherClubBindAPlayerWhoseClubTheUserTakesOver)
{
    Club &mine = AddTeam(), &former = AddTeam();
    GiveUser(mine, UserRole::Director);
    DateManager::SetDate(Date(2027, 4, 20));
    Player& player = AddForward(&mine, 70);
    EXPECT_TRUE(player.IsPlayerAttractedToNewContract());
    user->preContractManager.AddPreContractAgreement(player, &mine, former, 8'000, 3, 0);
    EXPECT_FALSE(player.IsPlayerAttractedToNewContract());
    EXPECT_EQ(player.GetContractStatus(), ContractStatus::PreContractAgreed);
}

TEST_F(TransferAgreements, ToBuyAreTakenUpBySoundClubsForRegularsAndLeftToTheUser)
{
    using enum LoanType;
    Club &mine = AddTeam(), &sound = AddTeam(), &poor = AddTeam(), &relegated = AddTeam();
    GiveUser(mine, UserRole::Director);
    poor._financeController->_financialHealth = 4;
    relegated.SetCurrentRank(18);
    Player& ourOption = Agree(sound, mine, optionToBuy, 20);
    Player& leaver = Agree(mine, sound, optionToBuy);
    leaver._contractEndDate = DateManager::gameDate;
    leaver._wontRenew = true;
    const std::pair<Player*, Club*> endsAt[] = {
        {&Agree(mine, sound, optionToBuy, 13), &sound},
        {&Agree(mine, sound, optionToBuy, 12), &mine},
        {&Agree(mine, poor, optionToBuy, 20), &mine},
        {&Agree(mine, relegated, optionToBuy, 20), &mine},
        {&Agree(sound, poor, ObligationToBuy), &poor},
        {&ourOption, &sound},
        {&leaver, nullptr},
    };
    LoanAgreementManager::CheckOptionsToBuyUsingSeasonStats();
    LoanAgreementManager::TransferPlayersUsingLoanOptionAgreements();
    for (const auto& [player, club] : endsAt)
        EXPECT_EQ(player->GetClub(), club) << player->_playerName;
    EXPECT_EQ(user->_currentClubRecords->transfersOutValue, 20'000'000);

    const auto& book = user->loanAgreementManager.loanAgreements;
    EXPECT_THAT(book, testing::ElementsAre(testing::Field(&LoanAgreement::playerID, ourOption._pID)));
    const LoanAgreement newer(ourOption, &sound, poor, -1, 7'000, 3, 1'000'000, optionToBuy);
    poor._squadController->Loan(&ourOption, 3'000, true, optionToBuy, kToEndOfSeason, &newer);
    LoanAgreementManager::ClearUnusedLoanAgreements();
    EXPECT_THAT(book, testing::ElementsAre(newer));
}
