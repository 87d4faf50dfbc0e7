#include "calendar/shipped_game.h"
#include "career/creation/club_creation.h"
#include "career/creation/user_creation.h"
#include "career/talks/interview.h"
#include "competitions/competition_history_manager.h"
#include "competitions/leagues/league.h"
#include "engine/storage/settings.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "match/match_day.h"
#include "messages/news_lines.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "staff/talks/contract_talks.h"
#include "world/persistence/save_slots.h"
#include "world/records/staff.h"

using NewCareer = ShippedGame;

static auto Possessions(const RUDUser& user)
{
    return std::tuple(user._coins, user.coinsEarnedViaGamePlay, user._directorsPoints, user._tokens,
                      user.managerReputation, user.dirChairReputation, user.userXP, user.currentBadge + 0);
}

TEST_F(NewCareer, BeginsWithWhatTheLastOneEarnedButNeverWithLessThanANewcomersName)
{
    EXPECT_EQ(Possessions(User()), std::tuple(30'000, 30'000u, 10, 10, 50.f, 50.f, 100, 1));
    EXPECT_GE(User().userFormation, FormationID::Preset_433) << "how he likes to play is drawn by lot";
    User().AddCoins(500);
    User()._tokens -= 4;
    User().UpgradeToLevel(4);
    User().UpgradeToLevel(2);
    EXPECT_EQ(engine::Settings::GetInt("Badge"), 4);
    User().managerReputation = 62;
    User().dirChairReputation = 40;
    engine::Settings::SetText(save_slot::LogOnKey(1), "long ago");
    DataManager::Instance()->currentSaveSlot = 2;
    MatchDay::SetForcedLoss(true); // he has left a match

    DataManager::Instance()->Restart(true, 2);
    engine::Stage::Clear();
    engine::Stage::Survivors().AddChild("Data Manager").Add<DataManager>();
    UserCreation::RestartSlotKeepingBackups(2);
    UnattendedPlay::StartNewGame();
    EXPECT_EQ(Possessions(User()), std::tuple(30'500, 30'500u, 10, 6, 62.f, 50.f, 100, 4));
    EXPECT_TRUE(engine::DateTime::Parse(engine::Settings::GetText(save_slot::LogOnKey(2))));
    EXPECT_EQ(engine::Settings::GetText(save_slot::LogOnKey(1)), "long ago");
    EXPECT_EQ(engine::Settings::GetText("prefLanguage"), engine::Terms::Language());
    EXPECT_FALSE(MatchDay::IsLossForced()) << "a new career owes no match";

    User().SpendCoins(100);
    UserCreation::CreateUser("Kim", "Lee", Country::Spain, "");
    EXPECT_EQ(User().GetFullName(), "Kim Lee");
    EXPECT_EQ(User()._coins, 30'400) << "going back to his name doesn't make him anew";
}

TEST_F(NewCareer, ANationalityThatNobodyChoseFollowsTheLanguage)
{
    const std::string proposed = UserCreation::GetNationality();
    UserCreation::CreateUser("Kim", "Lee", Country::Spain, proposed);
    engine::Terms::SetLanguage("de-DE");
    EXPECT_NE(UserCreation::GetNationality(), proposed);
    UserCreation::CreateUser("Kim", "Lee", Country::Spain, "Walisisch");
    engine::Terms::SetLanguage("en-GB");
    EXPECT_EQ(UserCreation::GetNationality(), "Walisisch");
}

TEST_F(NewCareer, AClubOfHisOwnHasAnElevenForItsDivisionInEveryCountryAndCanBeSaved)
{
    EXPECT_EQ(ClubCreation::Create({.country = Country::Wales, .kit = {}}), nullptr);
    for (const Country country : ClubCreation::Countries())
    {
        SCOPED_TRACE(static_cast<int>(country));
        const Club* weakest = ClubCreation::GetClubToReplace(country);
        const ClubCreationData wish{.country = country, .kit = {}};
        const int quoted = ClubCreation::GetTakeoverCost(wish);
        Club* club = ClubCreation::Create(wish);
        ASSERT_NE(club, nullptr);
        EXPECT_EQ(club, weakest);
        EXPECT_EQ(club->GetTakeoverCost(), quoted);
        EXPECT_TRUE(club->GetCurrentLeague()->IsBottomLeague());

        const std::vector<Player*>& squad = club->_squadController->_allPlayers;
        EXPECT_GE(squad.size(), 11u);
        EXPECT_GE(std::ranges::count(squad, PlayingPosition::GK, &Player::_position), 1);
        const std::vector<Club*> rivals = club->GetCurrentLeague()->GetLeagueTable();
        EXPECT_NEAR(club->GetClubRating(), rivals[rivals.size() / 2]->GetClubRating(), 12);
    }

    Club& replaced = *ClubCreation::GetClubToReplace(Country::Scotland);
    std::vector<int>& winners = *User().competitionHistoryManager.GetLeagueWinners(replaced._currentLeague->_compID);
    winners.back() = replaced._clubID;
    ClubCreation::Create({.country = Country::Scotland, .kit = {}});
    EXPECT_EQ(std::pair(winners.back(), replaced._clubHistoryStats._leaguesWon + 0), std::pair(-1, 0));

    const ClubCreationData wish{.clubName = "서울 유나이티드", .countryNS = 90, .kit = {.kitStyle = 3}, .badge = 17};
    Club* first = ClubCreation::Create(wish);
    EXPECT_EQ(ClubCreation::Create(wish), first) << "a second try replaces no second club";
    EXPECT_EQ(first->GetCurrentRank(), first->GetCurrentLeague()->GetTeamCount()) << "by its new name";
    User().userRole = UserRole::Director;
    ClubCreation::RunClub(*first);
    DataManager::Instance()->SaveGame();
    UnattendedPlay::LoadGame();
    const Club& club = *MyClub();
    EXPECT_EQ(std::tuple(club._clubName, club._color1, club._kitStyle + 0, club._countryNS, club._facilitiesLevel + 0),
              std::tuple(wish.clubName, "FF0000", 3, 90, 4));
    EXPECT_EQ(std::tuple(club.IsCustomClub(), User()._clubBadge, User().userRole),
              std::tuple(true, 17, UserRole::Manager));
    EXPECT_EQ(club._financeController->_lastYearsRevenue, 0) << "it had no last season";
}

TEST_F(NewCareer, AClubIsFoundedWhenItIsBoughtAndNotBefore)
{
    const auto everybody = [] {
        std::vector<Bytes> records{engine::ToBytes(User())};
        const DataManager& world = *DataManager::Instance();
        const auto add = [&](const auto* one) { records.push_back(engine::ToBytes(*one)); };
        std::ranges::for_each(world.Clubs, add);
        std::ranges::for_each(world.Players, add);
        std::ranges::for_each(world.Staffs, add);
        return records;
    };
    const ClubCreationData wish{.country = Country::Germany, .clubName = "Harbour Athletic", .kit = {}};
    const int price = ClubCreation::GetTakeoverCost(wish);
    Club& replaced = *ClubCreation::GetClubToReplace(wish.country);
    User().OverrideCoinBalance(price);
    const std::vector<Bytes> before = everybody();
    for (const bool buys : {false, true})
    {
        Interview talks(&replaced, InterviewType::PurchaseClub, -1, false, wish);
        talks.Update(1);
        EXPECT_TRUE(everybody() == before);
        buys ? talks.OnAccept() : talks.OnDecline();
        EXPECT_TRUE(talks.IsOver());
        EXPECT_EQ(everybody() == before, !buys);
    }
    EXPECT_EQ(std::tuple(MyClub(), MyClub()->_clubName, User().userRole, User().GetCoinBalance()),
              std::tuple(&replaced, wish.clubName, UserRole::Chairman, 0));
}

TEST_F(NewCareer, AFounderHearsThatSheNeedsAManagerAndWhatHisOwnMenWillCost)
{
    engine::Random::Seed(1); // the manager can name one of his men today
    Club& club = *ClubCreation::Create({.clubName = "Harbour Athletic", .kit = {}});
    GameController::Instance()->SetClub(&club, 2, UserRole::Chairman);
    EXPECT_TRUE(TickerTapeList::IsTickerTapePending(TickerTapePanelType::NoManagerIntroduction));

    const std::vector<Staff*>& people = DataManager::Instance()->Staffs;
    const auto found = std::ranges::find_if(people, [&](const Staff* person) {
        return person->_clubID == Club::FREE_AGENT && person->GetStaffType() == StaffType::Manager &&
               std::abs(person->GetRating() - club.GetClubRating()) < 3;
    });
    ASSERT_NE(found, people.end()) << "no manager of her club's class is without work";
    Staff* manager = *found;
    User().managerInterviewConditions = RUDUser::ManagerControl::HireMajorStaff;
    const PriceOfStaff foreseen = StaffTransferMarket::ForeseeManagersHires(*manager, club, 2);
    User().SetReputation(40); // nobody is keen to work for somebody so unknown
    EXPECT_NEAR(StaffTransferMarket::ForeseeManagersHires(*manager, club, 2).wages, foreseen.wages, foreseen.wages / 4);
    User().SetReputation(50);
    const SigningCost told = ContractTalks(*manager, StaffType::Manager).GetCosts().signing;
    StaffController& staff = *club._staffController;
    staff.Hire(*manager, 1'000, 0, 2, -1, StaffType::Manager);
    const int paid = club._financeController->GetTransferOutgoings();
    for (int day = 0; day < 3; ++day)
        staff.ProcessStaffActions(true);
    const int feesOfFirst = club._financeController->GetTransferOutgoings() - paid;
    EXPECT_THAT(NewsLines::OfTransfers(), testing::Contains(testing::HasSubstr("as manager")).Times(1))
        << "the others were never managers";

    int feesOfOthers = 0;
    while (staff.IsVacant(StaffType::AssistantManager1))
    {
        const int before = club._financeController->GetTransferOutgoings();
        ASSERT_TRUE(UnattendedPlay::Until(DateManager::gameDate.AddDays(1)));
        feesOfOthers = club._financeController->GetTransferOutgoings() - before;
    }
    int wages = 0;
    for (const StaffType role : {StaffType::AssistantManager1, StaffType::HeadCoach, StaffType::AssistantManager2})
    {
        ASSERT_FALSE(staff.IsVacant(role)) << "he has found nobody as " << engine::NameOf(role);
        wages += club.GetStaffMember(role)->Wage();
    }
    EXPECT_NEAR(foreseen.wages, wages, wages / 3) << "also of those whom he finds later";
    EXPECT_NEAR(foreseen.fees, feesOfFirst + feesOfOthers, foreseen.fees * 2 / 3) << "most come from other clubs";
    EXPECT_GT(told.paidAtOnce, foreseen.fees) << "his own contract comes on top";
    EXPECT_GT(told.newWages, foreseen.wages);
}
