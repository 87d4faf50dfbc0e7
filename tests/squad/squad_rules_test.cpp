#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/press/pre_match_conference.h"
#include "messages/press_question.h"
#include "messages/ticker_tape_list.h"
#include "show/staff.h"
#include "squad/team_world.h"
#include "squad/youth/youth_manager.h"
#include "test_folders.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/profile/player_contracts.h"
#include "transfers/transfer_market.h"
#include "world/util/utils.h"

#include <gmock/gmock.h>

#include <map>

using SquadRules = TeamWorld;
static std::vector<Player*> ListedIn(Mail& mail)
{
    const MailPage page = MailReader::Open(mail);
    return page.players.empty() ? std::vector{mail.GetPlayer()} : page.players;
}

TEST_F(SquadRules, EverybodyKnowsHisPlaceAndHisNumber)
{
    Club& club = AddFullTeam(1);
    SquadController& squad = *club._squadController;
    Player& boy = AddPlayer(1, &club, CF, 60, 22);
    Player& man = AddPlayer(2, &club, CF, 60, 23);
    Player& keeper = AddPlayer(3, &club, GK, 50, 30);
    squad.UpdateSquadStatuses(false);

    EXPECT_EQ(boy._squadStatus, Prospects);
    EXPECT_EQ(man._squadStatus, Surplus);
    EXPECT_EQ(std::ranges::count(squad._allPlayers, FirstString, &Player::_squadStatus), 11);
    EXPECT_EQ(PlayerOf(club, GK, 1)._squadStatus, Reserves);

    const std::map<int, PlayingPosition> firstEleven = {{1, GK}, {2, RB}, {3, LB}, {5, CB},  {6, CB}, {4, CM},
                                                        {8, CM}, {7, RM}, {9, CF}, {10, CF}, {11, LM}};
    std::map<int, PlayingPosition> worn;
    for (const Player* player : squad._allPlayers)
        if (player->_squadStatus == FirstString)
            worn[player->_shirtNumber] = player->_position;
        else
            EXPECT_GT(player->_shirtNumber, 11);
    EXPECT_EQ(worn, firstEleven);

    AddTeam(2, {{GK, 1}, {CB, 4}, {CM, 4}, {CF, 2}}, 50)
        ._squadController->Loan(&man, 0, true, LoanType::standard, 0, nullptr);
    EXPECT_EQ(man._squadStatus, FirstString) << "at the club that has borrowed him";
    squad.RetrieveLoan(&man, LoanRecallReason::userRecalled);
    EXPECT_EQ(man._squadStatus, Surplus) << "and back home";

    squad.RemovePlayer(&PlayerOf(club, RM));
    EXPECT_EQ(squad.GetNewShirtNumber(&man), 7) << "the lowest free number";
    EXPECT_GT(squad.GetNewShirtNumber(&keeper), 11) << "no goalkeeper wears 7";
}

TEST_F(SquadRules, ANewSigningLeavesTheOthersTheirNumbers)
{
    Club& club = AddFullTeam(1);
    GiveUser(club, UserRole::Manager);
    SquadController& squad = *club._squadController;
    squad.UpdateSquadStatuses(true);
    std::swap(PlayerOf(club, CF)._shirtNumber, PlayerOf(club, GK, 1)._shirtNumber); // as the user wants it
    const std::vector<int> worn = squad.GetUsedShirtNumbers();

    for (const int id : {1, 2})
    {
        Player& freeAgent = AddPlayer(id, nullptr, CM, 80);
        freeAgent._clubID = Club::FREE_AGENT;
        squad.Hire(&freeAgent, 1'000, 0, id == 1 ? 2 : -1, -1);
        EXPECT_EQ(freeAgent._shirtNumber, static_cast<int>(worn.size()) + id);
    }
    std::vector<int> after = squad.GetUsedShirtNumbers();
    after.resize(worn.size());
    EXPECT_EQ(after, worn);

    // The new season's are handed out anew, which the user is told.
    AddStaff(50, &club, StaffType::AssistantManager1);
    DateManager::SetDate(Date(DateManager::startYear + 1, 6, 7));
    for (Player* player : squad._allPlayers)
        player->SetContract(DateManager::gameDate, DateManager::gameDate.AddDays(1'000));
    for (const bool areNew : {true, false})
    {
        TickerTapeList::ClearAllMessages();
        squad.ResolveContracts();
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::GenericWarning), areNew);
    }
}

TEST_F(SquadRules, ATransferMovesThePlayerAndEverythingAboutHim)
{
    Club &seller = AddFullTeam(1), &buyer = AddFullTeam(2);
    Player& star = PlayerOf(seller, CF);
    star._squadStatus = FirstString;
    star._seasonStats._matchesPlayed = 12;
    star._totalMatchesPlayedForClub = 100;

    buyer._squadController->Hire(&star, 12'000, 5'000'000, 3, 0);
    EXPECT_EQ(star._currentClub, &buyer);
    EXPECT_EQ(star._lastClubID, 1);
    EXPECT_EQ(std::ranges::count(seller._squadController->_allPlayers, &star), 0);
    EXPECT_EQ(std::ranges::count(buyer._squadController->_allPlayers, &star), 1);
    EXPECT_EQ(star.Wage(), 12'000);
    EXPECT_EQ(star._contractEndDate, Date(2029, 6, 30));
    EXPECT_EQ(star._seasonStats._matchesPlayed + star._totalMatchesPlayedForClub, 0);
    EXPECT_GT(star._shirtNumber, 0);
    EXPECT_TRUE(star.IsTransferLocked()) << "nobody is sold on in the same window";
    EXPECT_EQ(seller._clubHistoryStats._recordTransferOutFee, 5'000'000);
    EXPECT_EQ(buyer._clubHistoryStats._recordTransferInName, star._playerName);

    Player &free = PlayerOf(buyer, CM), &old = AddPlayer(1, &buyer, CB, 70, 36);
    buyer._squadController->ReleasePlayer(&free, true, nullptr, 0);
    buyer._squadController->ReleasePlayer(&old, false, nullptr, 0);
    EXPECT_EQ(free._clubID, Club::FREE_AGENT);
    EXPECT_EQ(free._squadStatus, None);
    EXPECT_TRUE(old.IsRetired()) << "nobody signs an outfield player of 36";
}

TEST_F(SquadRules, StrangersMillionsAreNewsOnceAWeekAndTheUsersOwnAlways)
{
    Club &mine = AddFullTeam(1), &one = AddFullTeam(2), &other = AddFullTeam(3);
    GiveUser(mine, UserRole::Director);
    int stars = 0;
    const auto isEverNews = [&](Club& seller, Club& buyer) {
        bool isNews = false;
        for (int deal = 0; deal < 30; ++deal)
        {
            Newspaper::ClearNewspaperHeadlines();
            Player& star = AddPlayer(++stars, &seller, CM, 90);
            buyer._squadController->Hire(&star, 5'000, 100'000'000, 2, 0);
            isNews |= Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline::BigSigning);
            const auto& papers = user->userMessageData.newspaperData;
            EXPECT_LE(std::ranges::count(papers, star._pID, &NewspaperData::PendingNewsIntPaperParam1), 1);
        }
        return isNews;
    };
    EXPECT_TRUE(isEverNews(one, other));
    const TemporaryFolder folder;
    data->GlobalFilePath = folder.Path().string() + "/";
    TransferMarket::Save();
    TransferMarket::Reset();
    TransferMarket::Load(engine::Files::ReadText(folder.Path() / TransferMarket::kFileName));
    DateManager::SetDate(DateManager::gameDate.AddDays(6));
    EXPECT_FALSE(isEverNews(one, other)) << "also after loading";
    EXPECT_TRUE(isEverNews(mine, other));
    EXPECT_TRUE(isEverNews(one, mine));
    DateManager::SetDate(DateManager::gameDate.AddDays(1));
    EXPECT_TRUE(isEverNews(one, other));
}

TEST_F(SquadRules, TheUsersDealingsAreCounted)
{
    Club &mine = AddFullTeam(1), &other = AddFullTeam(2);
    GiveUser(mine, UserRole::Director);
    Player &sold = PlayerOf(mine, CF), &bought = AddPlayer(1, &other, CF, 90);
    other._squadController->Hire(&sold, 5'000, 2'000'000, 2, 0);
    constexpr auto kAskedBefore = PreConferenceType::SoldFirstStringPlayer;
    MatchDayPrePressConference::SetPendingPreMatchQuestion(kAskedBefore, sold._pID);
    mine._squadController->Hire(&bought, 5'000, 3'000'000, 2, 0);
    EXPECT_EQ(user->userMessageData.PendingPreMatchQuestion, static_cast<int>(kAskedBefore)) << "whoever has come";

    EXPECT_EQ(user->playerSales, 2'000'000);
    EXPECT_EQ(user->playerPurchases, 3'000'000);
    EXPECT_EQ(user->PlayersSigned, 1);
    EXPECT_EQ(user->userMessageData.ShowNewSigningPlayerID, bought._pID);

    Player& lesser = AddPlayer(2, &other, CM, 85);
    user->playerPurchases = 1'999'000'000;
    mine._squadController->Hire(&lesser, 5'000, 200'000'000, 2, 0);
    EXPECT_GT(user->playerPurchases, 1'999'000'000) << "a long career's sum doesn't turn negative";
    EXPECT_EQ(user->userMessageData.ShowNewSigningPlayerID, bought._pID) << "the best one is presented";

    TickerTapeList::ClearAllMessages();
    ManagerOf(mine).SetRating(50, StaffType::Manager);
    for (const int lead : {2, 3})
    {
        Player& newcomer = AddPlayer(10 + lead, &other, CM, static_cast<float>(ManagerOf(mine).GetRating() + lead));
        mine._squadController->Hire(&newcomer, 1'000, 0, 1, 0);
        EXPECT_EQ(TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerLikesNewSigning), lead == 3);
    }
}

TEST_F(SquadRules, AManagerHearsWhenTheBoardExtendsAContractForHim)
{
    Club& mine = AddFullTeam(1);
    GiveUser(mine, UserRole::Manager);
    Player& star = AddPlayer(1, &mine, CF, 90, 28);
    star._contractEndDate = Date(DateManager::gameDate.Year() + 1, 6, 30);
    star._contractEnd = static_cast<std::int16_t>(star._contractEndDate.Year());
    star.SetWage(50'000);
    mine._squadController->ExtendTopPlayerDeals();
    ASSERT_GT(star.GetContractExpiryYear(), DateManager::gameDate.Year() + 1);
    ASSERT_TRUE(MailManager::DoesMailForPlayerExist(MailType::ContractRenewalAccepted, &star));
    EXPECT_EQ(MailManager::GetMail(MailType::ContractRenewalAccepted)->_value2, star.Wage()) << "after the years";
}

TEST_F(SquadRules, WhoWontSignAgainNeitherAsksForAContractNorGetsOne)
{
    Club& mine = AddFullTeam(1);
    GiveUser(mine, UserRole::Manager);
    DateManager::SetDate(Date(2027, 6, 30));
    SquadController& squad = *mine._squadController;
    for (int i = 0; i < 6; ++i)
    {
        Player& player = AddPlayer(i + 1, &mine, CF, 90, i % 2 ? 28 : 20);
        player._squadStatus = FirstString;
        player._seasonStats._matchesPlayed = 30;
        player.SetWage(i % 2 ? 90'000 : 1'000);
        player.SetContract(Date(2025, 7, 1), Date(i % 2 ? 2028 : 2030, 6, 30));
    }
    for (const bool wontSign : {true, false})
    {
        for (Player* player : squad._allPlayers)
            player->_wontRenew = wontSign;
        MailManager::ClearMail(true);
        squad.ExtendTopPlayerDeals();
        for (int year = 0; year < 20; ++year) // each time only half of those who'd like to say so
            squad.SeeIfAnyPlayersWantToSignForLife();
        for (const int month : {3, 4})
            squad.CheckOnYouthContracts(month);
        for (const MailType kind : {MailType::ContractRenewalAccepted, MailType::PlayerWantsToEndCareerWithClub,
                                    MailType::PlayerWantsImprovedContract})
            EXPECT_NE(MailManager::DoesMailExist(kind), wontSign) << static_cast<int>(kind);
    }
}

TEST_F(SquadRules, ALoanEndsWhenItWasAgreed)
{
    Club &owner = AddFullTeam(1), &borrower = AddFullTeam(2);
    SquadController &home = *owner._squadController, &away = *borrower._squadController;
    Player &tillDecember = PlayerOf(owner, CF), &forSeason = PlayerOf(owner, CM), &needed = PlayerOf(owner, CB);
    for (Player* player : {&tillDecember, &forSeason, &needed})
        player->SetWage(2'000);
    const int players = home.GetPlayerCount();
    away.Loan(&tillDecember, 1'225, false, LoanType::standard, 12, nullptr);
    away.Loan(&forSeason, 1'275, false, LoanType::standard, 0, nullptr);
    away.Loan(&needed, 2'000, true, LoanType::standard, 0, nullptr);

    EXPECT_EQ(tillDecember.Wage(), 1'200) << "halves go to the even fifty";
    EXPECT_EQ(forSeason.Wage(), 1'300);
    EXPECT_EQ(owner._financeController->_loanedOutWages, 800 + 700);
    EXPECT_EQ(home.GetPlayerCount(), players - 3);
    EXPECT_EQ(away.GetAvailableLoanCount(), 2);
    EXPECT_EQ(away.CanLoanOutPlayer(&needed), LoanRequestResult::BlockOther);

    const auto returnedOn = [&](int month, bool endOfSeason) {
        DateManager::SetDate(Date(2026, month, 28));
        home.RetrieveLoans(endOfSeason);
        return players - home.GetPlayerCount();
    };
    EXPECT_EQ(returnedOn(11, false), 3);
    EXPECT_EQ(returnedOn(12, false), 2);
    EXPECT_EQ(tillDecember.Wage(), 2'000);
    EXPECT_EQ(tillDecember._currentClub, &owner);

    for (Player* player : home._allPlayers)
        if (home.GetAvailablePlayerCount(CompetitionID::None) > 17)
            player->_injuryIndex = 3;
    home.CheckSquadSizeAndRecallLoanPlayersIfLess18(CompetitionID::None);
    EXPECT_EQ(needed._currentClub, &owner) << "short of players, the club calls back whom it may";
    EXPECT_EQ(forSeason._currentClub, &borrower);

    // The lists of a loan are not saved: they come back from the records.
    home._loanedOut.clear();
    owner._financeController->_loanedOutWages = 0;
    away.ReregisterLoans();
    EXPECT_EQ(owner._financeController->_loanedOutWages, 700);
    EXPECT_EQ(returnedOn(5, true), 0);
    EXPECT_EQ(owner._financeController->_loanedOutWages, 0);

    Player& soldMeanwhile = PlayerOf(owner, GK);
    away.Loan(&soldMeanwhile, 0, false, LoanType::standard, 0, nullptr);
    AddClub(3)._squadController->Hire(&soldMeanwhile, 2'000, 0, 2, 0);
    EXPECT_EQ(returnedOn(5, true), 1);
    EXPECT_EQ(soldMeanwhile._clubID, 3) << "who was sold doesn't come back";
}

TEST_F(SquadRules, ALentPlayerIsStillHisOwners)
{
    Club &owner = AddFullTeam(1), &borrower = AddFullTeam(2), &buyer = AddFullTeam(3);
    SquadController &home = *owner._squadController, &away = *borrower._squadController;
    const FinanceController& accounts = *owner._financeController;
    GiveUser(owner, UserRole::Director);
    const auto lend = [&](Player& player, int share) {
        player.SetWage(60'000);
        away.Loan(&player, share, true, LoanType::standard, 0, nullptr);
    };
    const auto reload = [&] {
        home._loanedOut.clear();
        owner._financeController->_loanedOutWages = 0;
        away.ReregisterLoans();
    };

    for (const int share : {12'350, 33'450, 70'000})
    {
        Player& player = PlayerOf(owner, CM);
        lend(player, share);
        EXPECT_EQ(accounts._loanedOutWages, std::max(60'000 - player.Wage(), 0));
        home.RetrieveLoan(&player, LoanRecallReason::userRecalled);
        EXPECT_EQ(accounts._loanedOutWages, 0) << "nothing stays on the bill of a share of " << share;
    }

    Player &senior = PlayerOf(owner, CF), &scholar = *YouthManager::GenerateNewYouthPlayer(2);
    lend(senior, 1'000);
    lend(scholar, 1'000);
    reload();
    EXPECT_THAT(home._loanedOut, testing::ElementsAre(&senior, &scholar));

    buyer._squadController->Hire(&senior, 2'000, 3'000'000, 2, 0);
    borrower._squadController->Hire(&scholar, 2'000, 500'000, 2, 0);
    EXPECT_EQ(accounts._twTransferFeesIncome, 3'500'000);
    EXPECT_EQ(borrower._financeController->_twTransferFeesIncome, 0);
    EXPECT_THAT(home._loanedOut, testing::IsEmpty());
    EXPECT_THAT(user->loanedPlayerData, testing::IsEmpty());
    EXPECT_EQ(accounts._loanedOutWages, 0);
    EXPECT_EQ(std::ranges::count(away._allPlayers, &senior), 0);
    EXPECT_EQ(std::ranges::count(away._allPlayers, &scholar), 1);
    EXPECT_FALSE(scholar.IsOnLoan());

    Player& leftBehind = *YouthManager::GenerateNewYouthPlayer(1);
    lend(leftBehind, 1'000);
    EXPECT_THAT(home.GetPlayersUnderContract(), testing::Contains(&leftBehind));
    EXPECT_THAT(away.GetPlayersUnderContract(), testing::Not(testing::Contains(&leftBehind)));
    home.AdoptLentScholars();
    GiveUser(buyer, UserRole::Director);
    reload();
    EXPECT_THAT(home._loanedOut, testing::ElementsAre(&leftBehind)) << "he doesn't follow the user to his next club";
}

TEST_F(SquadRules, ClubsKeepWhomTheyNeed)
{
    struct Case
    {
        const char* who;
        PlayingPosition position;
        float overall;
        int age;
        bool stays;
    };
    const Case cases[] = {
        {"a regular", RM, 75, 27, true},
        {"a surplus player far below the others", CF, 55, 27, false},
        {"a surplus player about as good as the others", CF, 69.5f, 27, true},
    };
    Club& club = AddFullTeam(1);
    club._clubRating = 70;
    club._financeController->_wageBudget = 100'000'000;
    std::vector<Player*> players;
    for (const Case& each : cases)
    {
        Player& player = AddPlayer(static_cast<int>(players.size()) + 1, &club, each.position, each.overall, each.age);
        player._contractEndDate = Date(2027, 6, 30);
        players.push_back(&player);
    }
    DateManager::SetDate(Date(2027, 2, 28));
    club._squadController->RenegotiateContracts();
    for (std::size_t i = 0; i < players.size(); ++i)
        EXPECT_EQ(players[i]->GetContractExpiryYear() > 2027, cases[i].stays) << cases[i].who;

    DateManager::SetDate(Date(2027, 6, 30));
    club._squadController->ResolveRemainingContracts();
    for (std::size_t i = 0; i < players.size(); ++i)
        EXPECT_EQ(players[i]->_currentClub != nullptr, cases[i].stays) << cases[i].who;

    // The user's players have until then, too, whatever they want, and he is told who goes.
    GiveUser(club, UserRole::Director);
    Player& regular = *players[0];
    regular._contractEndDate = Date(2028, 6, 30);
    regular.SetWontRenewContract();
    DateManager::SetDate(Date(2028, 6, 8));
    club._squadController->ResolveContracts();
    EXPECT_EQ(regular._currentClub, &club);
    DateManager::SetDate(Date(2028, 6, 30));
    club._squadController->ResolveRemainingContracts();
    EXPECT_EQ(regular._currentClub, nullptr);
    EXPECT_TRUE(MailManager::DoesMailExist(MailType::ContractExpired));
}

TEST_F(SquadRules, WagesFollowTheClubToItsNewDivision)
{
    struct Case
    {
        int from, to, daysAtClub, wage;
    };
    const Case cases[] = {
        {2, 1, 61, 1'500}, {3, 2, 61, 1'200}, {3, 2, 30, 1'000}, {1, 2, 30, 500}, {2, 3, 61, 800}, {2, 2, 61, 1'000},
    };
    Club& club = AddFullTeam(1);
    GiveUser(club, UserRole::Director);
    DateManager::SetDate(Date(2027, 6, 7));
    Player& player = PlayerOf(club, CM);
    for (const Case& each : cases)
    {
        club._lastTier = static_cast<std::int8_t>(each.from);
        club._tier = static_cast<std::int8_t>(each.to);
        player.SetContract(DateManager::gameDate.AddDays(-each.daysAtClub), Date(2029, 6, 30));
        player.SetWage(1'000);
        club._squadController->ResolveContracts();
        EXPECT_EQ(player.Wage(), each.wage) << each.from << " to " << each.to << " after " << each.daysAtClub;
    }
}

TEST_F(SquadRules, ASquadKnowsWhatItLacks)
{
    Club& club = AddFullTeam(1);
    const auto lacks = [&](int exact) {
        std::vector<Player*> players = club._squadController->_allPlayers;
        return SquadController::GetRequirementsFromPlayers(FormationID::Preset_442, players, exact);
    };
    EXPECT_THAT(lacks(0), testing::IsEmpty()) << "two complete sides";
    EXPECT_EQ(lacks(3).size(), 3u) << "it looks on until it has three";
    int keepers = 0;
    for (int summer = 0; summer < 200; ++summer)
        keepers += lacks(1).front() == GK;
    EXPECT_THAT(keepers, testing::AllOf(testing::Gt(5), testing::Lt(40))) << "about one in eleven";

    club._squadController->RemovePlayer(&PlayerOf(club, GK));
    EXPECT_THAT(lacks(0), testing::ElementsAre(GK));
    club._squadController->RemovePlayer(&PlayerOf(club, GK));
    EXPECT_THAT(lacks(0), testing::ElementsAre(GK));

    Club& other = AddFullTeam(2);
    MakeSpecialists(other);
    other._squadController->RemovePlayer(&PlayerOf(other, LM));
    other._squadController->RemovePlayer(&PlayerOf(other, LM));
    std::vector<Player*> players = other._squadController->_allPlayers;
    EXPECT_THAT(SquadController::GetRequirementsFromPlayers(FormationID::Preset_442, players, 3),
                testing::ElementsAre(LM, LM, testing::_))
        << "the gaps of the first sides come before those of a side that nobody needs";
}

TEST_F(SquadRules, ScholarsComeForTwoYears)
{
    Club& club = AddFullTeam(1);
    GiveUser(club, UserRole::Director);
    club._youthLevel = 6;
    club._clubRating = 70;
    const Date start = DateManager::gameDate;
    DateManager::SetDate(Date(2027, 3, 1));
    YouthManager::GenerateYouthAtNewClub();
    for (const Player* scholar : YouthManager::GetAllScholars())
        EXPECT_THAT(scholar->GetAge(), testing::AllOf(testing::Ge(16), testing::Le(18))) << "in spring";
    DateManager::SetDate(start);

    YouthManager::GenerateYouthAtNewClub();
    EXPECT_EQ(YouthManager::GetFirstYearScholars().size(), 9u);
    EXPECT_EQ(YouthManager::GetSecondYearScholars().size(), 9u);
    for (const Player* scholar : YouthManager::GetAllScholars())
        EXPECT_THAT(scholar->GetAge(), testing::AllOf(testing::Ge(15), testing::Le(18)));

    const std::vector<Player*> firstYears = YouthManager::GetFirstYearScholars();
    const std::vector<Player*> leavers = YouthManager::GetSecondYearScholars();
    YouthManager::GenerateNewYouthAtStartOfSeason();
    EXPECT_EQ(YouthManager::GetSecondYearScholars(), firstYears);
    EXPECT_EQ(YouthManager::GetFirstYearScholars().size(), 9u);
    EXPECT_EQ(leavers.front()->_clubID, Club::FREE_AGENT);

    EXPECT_NE(YouthManager::GenerateNewYouthForTargetReward(), nullptr);
    EXPECT_EQ(YouthManager::GenerateNewYouth(1), 3) << "22 are as many as the best academy takes";
    EXPECT_EQ(YouthManager::GenerateNewYouthForTargetReward(), nullptr);

    const std::vector<Player*> secondYears = YouthManager::GetSecondYearScholars();
    const Player* promoted = club._squadController->PromoteYouthPlayer(Count, false, 17);
    EXPECT_EQ(std::ranges::count(secondYears, promoted), 1);
    EXPECT_EQ(promoted->_currentClub, &club);
    EXPECT_EQ(promoted->GetContractExpiryYear(), 2027);
    EXPECT_EQ(YouthManager::GetAllScholars().size(), 21u);
}

TEST_F(SquadRules, WhoJoinsTheAcademyBeforeTheSummersIntakeStays)
{
    GiveUser(AddFullTeam(1), UserRole::Director);
    MyClub()->_youthLevel = 6;
    std::vector<const Player*> rewards;
    for (const Date day : {Date(2027, 4, 1), Date(2027, 6, 10)}) // the second year is about to leave, or has left
    {
        DateManager::SetDate(day);
        rewards.push_back(YouthManager::GenerateNewYouthForTargetReward());
        YouthManager::ReleaseAllYouth(2, true);
    }
    YouthManager::GenerateNewYouthAtStartOfSeason();
    EXPECT_THAT(YouthManager::GetSecondYearScholars(), testing::ElementsAreArray(rewards));
}

TEST_F(SquadRules, AClubAboveItsDivisionBringsUpYoungstersOfTheDivision)
{
    const auto bestOfTwenty = [&](int id, int tier) {
        Club& club = AddClub(id, Country::England, tier);
        float best = 0;
        for (int i = 0; i < 20; ++i)
        {
            club._clubRating = 75;
            best = std::max(best, club._squadController->PromoteYouthPlayer(CM, false, 17)->GetPotential());
        }
        return best;
    };
    AddPlayer(1, nullptr); // newcomers take their surnames from somebody
    EXPECT_THAT(bestOfTwenty(1, 1), testing::AllOf(testing::Gt(70), testing::Lt(80)));
    EXPECT_LT(bestOfTwenty(2, 4), 62);
}

TEST_F(SquadRules, AlsoTheSmallestAcademyMayBringUpAGreatTalent)
{
    Club& club = AddFullTeam(1);
    for (Player* player : club._squadController->_allPlayers)
        player->_overall = 52;
    club.UpdateClubRating();
    GiveUser(club, UserRole::Director);
    float best = 0;
    for (int intake = 0; intake < 30; ++intake)
    {
        YouthManager::GenerateYouthAtNewClub();
        for (const Player* scholar : YouthManager::GetAllScholars())
            best = std::max(best, scholar->GetPotential());
    }
    EXPECT_GT(best, 81);
}

TEST_F(SquadRules, LeaguesLimitForeignPlayers)
{
    struct Case
    {
        Country league, players;
        int count;
        Country newcomer;
        ForeignPlayerPolicy answer;
    };
    using enum ForeignPlayerPolicy;
    const Case cases[] = {
        {Country::Germany, Country::Germany, 11, Country::Brazil, Min12NationalPlayers},
        {Country::Germany, Country::Germany, 12, Country::Brazil, NoRestriction},
        {Country::France, Country::Nigeria, 9, Country::Brazil, NoRestriction},
        {Country::France, Country::Brazil, 6, Country::Nigeria, Max6NonEU},
        {Country::France, Country::Brazil, 6, Country::Spain, NoRestriction},
        {Country::Argentina, Country::Brazil, 8, Country::Spain, Max8Foreign},
        {Country::Argentina, Country::Brazil, 8, Country::Argentina, NoRestriction},
        {Country::Portugal, Country::Brazil, 25, Country::Brazil, NoRestriction},
    };
    int id = 0;
    for (const Case& each : cases)
    {
        Club& club = AddClub(++id, each.league);
        for (int i = 0; i < each.count; ++i)
            AddPlayer(100 * id + i, &club)._countryID = each.players;
        Player& newcomer = AddPlayer(100 * id + 99, nullptr);
        newcomer._countryID = each.newcomer;
        EXPECT_EQ(club.CanClubSignPlayer(newcomer), each.answer) << engine::NameOf(each.league) << id;
    }
}

TEST_F(SquadRules, WhoIsNotUsedRefusesANewContract)
{
    struct Case
    {
        Date today;
        float overall;
        int age, daysLeft;
        int played, available, lastSeason;
        bool refuses;
    };
    // Good players decide a month before a deadline that depends on class and age, the others two weeks before the end.
    const Case cases[] = {
        {Date(2027, 2, 1), 75, 27, 75 + 15 + 27 + 30, 5, 20, 0, true},
        {Date(2027, 2, 1), 75, 27, 75 + 15 + 27 + 30, 10, 20, 0, false},
        {Date(2027, 2, 1), 75, 27, 75 + 15 + 27 + 31, 5, 20, 0, false},
        {Date(2027, 2, 1), 75, 20, 75 + 15 + 20 + 30, 5, 20, 0, false},
        {Date(2027, 6, 16), 60, 27, 14, 0, 0, 10, true},
        {Date(2027, 6, 16), 60, 27, 14, 0, 0, 30, false},
    };
    Club& club = AddFullTeam(1);
    club._clubRating = 70;
    GiveUser(club, UserRole::Director);
    int id = 0;
    for (const Case& each : cases)
    {
        DateManager::SetDate(each.today);
        Player& player = AddPlayer(++id, &club, CM, each.overall, each.age);
        player._contractEndDate = each.today.AddDays(each.daysLeft);
        player._seasonStats._matchesPlayed = static_cast<std::uint8_t>(each.played);
        player._seasonStats._matchesAvailableForSelection = static_cast<std::uint8_t>(each.available);
        player._seasonStatsHistorical._matchesPlayed = static_cast<std::uint8_t>(each.lastSeason);
        club._squadController->CheckForAndWarnAboutEndingContracts();
        EXPECT_EQ(player.GetWontRenewContract(), each.refuses) << "case " << id;
    }
}

/// The last day that an agent's letter names; none in other mail.
static std::optional<Date> DayNamedIn(const Mail& mail)
{
    for (Date day = DateManager::gameDate; day <= Date(2027, 6, 30); day = day.AddDays(1))
        if (const std::string words =
                engine::FormatText(engine::Terms::Get("MailTooLateAfter"), Utils::ToDateString(day, "d MMMM"));
            mail.GetBody().find(words) != std::string::npos)
            return day;
    return std::nullopt;
}

TEST_F(SquadRules, AgentsListenUntilTheDayThatTheirLettersName)
{
    Club &club = AddFullTeam(1), &borrower = AddFullTeam(2);
    GiveUser(club, UserRole::Director);
    DateManager::SetDate(Date(2027, 1, 1));
    for (int i = 0; i < 150; ++i)
    {
        const int age = 18 + i % 16;
        Player& player = AddPlayer(i + 1, &club, CM, 0, age);
        player._dob = player._dob.AddDays(45 + i % 45); // he is a year older when his time is up
        player._cumulativeGrowth = std::min(0.7f + 0.03f * (i % 16), 1.0f);
        player.m_midfielding = player.m_defending = player.m_attacking = static_cast<std::uint8_t>(130 + i % 40);
        player.UpdateOverallRating();
        player._squadStatus = FirstString;
        const bool wasHurt = i % 4 == 0;
        player._seasonStats._matchesPlayed = i % 5 == 0 || wasHurt ? 18 : 30;
        player._seasonStats._matchesAvailableForSelection = wasHurt ? 25 : 40;
        player.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
        if (i % 7 == 0)
            borrower._squadController->Loan(&player, 0, i % 2 == 0, LoanType::standard, 0, nullptr);
    }
    club._clubRating = 62;

    bool isTalking = false;
    Show::PlayerContractTalks.Answer([&](Player*) { isTalking = true; });
    const auto listens = [&](Player* player) {
        isTalking = false;
        if (PlayerContracts::Renewal(*player).IsPossible())
            PlayerContracts::OnClickRenewContract(*player);
        return isTalking;
    };
    std::map<Date, std::vector<Player*>> clients; // by the day that was named for them
    for (Date today = DateManager::gameDate; today <= Date(2027, 6, 30); today = today.AddDays(1))
    {
        DateManager::SetDate(today);
        if (today.Day() == 1)
            std::ranges::for_each(club._squadController->GetPlayersUnderContract(), &Player::ApplyGrowth);
        if (DateManager::dayIndex == 1)
        {
            club._squadController->DetermineRetirees();
            std::ranges::for_each(club._squadController->GetPlayersUnderContract(), &Player::NewSeason);
        }
        MailManager::ClearMail(true);
        club._squadController->CheckForAndWarnAboutEndingContracts();
        for (Mail* mail : MailManager::GetMail(false))
            if (const std::optional<Date> lastDay = DayNamedIn(*mail))
                for (Player* player : ListedIn(*mail))
                {
                    const bool mayRefuse =
                        PlayerContracts::WantsMoreFootball(*player) && player->GetRemainingContractMonths() > 3;
                    EXPECT_TRUE(listens(player) || mayRefuse) << player->_playerName << " asks for what he refuses";
                    if (listens(player))
                        clients[*lastDay].push_back(player);
                }

        for (Player* player : clients[today])
            EXPECT_TRUE(listens(player)) << player->_playerName << today.ToText();
        const std::vector<Player*>& late = clients[today.AddDays(-3)];
        EXPECT_TRUE(late.empty() || !std::ranges::all_of(late, listens)) << today.ToText();
    }
    EXPECT_GT(clients.size(), 10u);
    Show::PlayerContractTalks.Answer({});
}

TEST_F(SquadRules, TheAgentOfAManOnACourseNamesADayOnWhichHeStillListens)
{
    Club& club = AddFullTeam(1);
    GiveUser(club, UserRole::Director);
    Staff& student = AddStaff(900, &club, StaffType::AssistantManager1, 60);
    const Date end(2027, 6, 30);
    student.SetContract(Date(2025, 7, 1), end);
    DateManager::SetDate(end.AddDays(-student.GetDaysToContractDeadline() - 30));
    TickerTapeList::NewMessage(&student, TickerTapePanelType::StaffTrainingComplete, "", "ButtonOkay", 20);
    Letter{.kind = MailType::PlayerWantsDeal, .staff = &student}.Send();
    const std::optional<Date> lastDay = DayNamedIn(*MailManager::GetMail(MailType::PlayerWantsDeal));
    ASSERT_GT(lastDay, DateManager::gameDate);

    student.IncreaseStaffRatingAfterTraining();
    DateManager::SetDate(*lastDay);
    EXPECT_EQ(student.GetContractStatus(), ContractStatus::Expiring)
        << "the better he is, the earlier he makes up his mind";
}

TEST_F(SquadRules, ANewClubStartsWithFreeAgentsOfItsClass)
{
    Club& club = AddFullTeam(1);
    for (int i = 1; i <= 14 * 4; ++i)
        AddPlayer(i, nullptr, static_cast<PlayingPosition>(i % 14), static_cast<float>(60 + i % 10));
    club._squadController->RandomizeRoster(62, 67);
    EXPECT_THAT(club._squadController->GetPlayerCount(), testing::AllOf(testing::Ge(11), testing::Le(13)));
    for (const Player* player : club._squadController->_allPlayers)
    {
        EXPECT_GE(player->_overall, 62);
        EXPECT_LE(player->_overall, 67);
        EXPECT_GE(player->GetTimeInJob(), 365);
    }
}

TEST_F(SquadRules, ANewClubHasAGoalkeeperThoughNoneOfItsClassIsFree)
{
    Club& club = AddFullTeam(1);
    for (int i = 0; i < 13 * 4; ++i)
        AddPlayer(i + 1, nullptr, static_cast<PlayingPosition>(1 + i % 13), 65); // nobody for the goal
    AddPlayer(100, nullptr, GK, 50);
    const Player& nearest = AddPlayer(101, nullptr, GK, 61);
    club._squadController->RandomizeRoster(62, 67);
    EXPECT_EQ(nearest.GetClub(), &club);
    EXPECT_GE(club._squadController->GetPlayerCount(), 11);
}
