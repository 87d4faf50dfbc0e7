#include "app/tools/target.h"
#include "calendar/game_controller.h"
#include "competitions/competition_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "driven_test.h"
#include "finance/finance_controller.h"
#include "match/day/match_day_controller.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "presentation/news/news_bar.h"
#include "show/hub.h"
#include "squad/morale/user_morale_data.h"
#include "squad/squad_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "transfers/transfer_market.h"
#include "ui/kit/view.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

using testing::HasSubstr;
using testing::Not;

namespace
{
class Hub : public DrivenTest
{
protected:
    static GameController& Game() { return *GameController::Instance(); }
    static std::string Today() { return Utils::ToLongDateString(DateManager::gameDate); }
};
}

TEST_F(Hub, TheStripLeavesWhenNoDayCanPass)
{
    Play("screen HomeScreen_Panel");
    Letter{.kind = MailType::TransferWindowClosed}.Send();
    Show::CalendarDisplay();
    Play("wait 2\n miss @CalendarDisplay\n miss 2026-10-23\n see Open your mail\n tap #more\n tap #home");

    Play("tap #advance\n tap #next\n tap #advance\n see 2026-10-23");
}

TEST_F(Hub, ATouchStopsTheDaysAndTheStripKeepsUpWithoutAClub)
{
    Play("screen UnemploymentHub\n quick tap #advance\n until 2026-10-23\n press 100,100\n release\n wait 1.5");
    Play("miss @CalendarDisplay\n miss 2026-10-26");
    Play("see " + Today());
}

TEST_F(Hub, NewsLongerThanTheirPlaceRollThroughIt)
{
    engine::Terms::SetLong(true);
    Play("size 800x360\n screen UnemploymentHub\n wait 1\n see #line"); // the same buttons stand there every day
    engine::Terms::SetLong(false);
}

TEST_F(Hub, TheOnlyHeadlineStaysWhereItIs)
{
    Play("size 1280x800\n screen UnemploymentHub");
    const auto& clubs = DataManager::Instance()->Clubs;
    Club& club = **std::ranges::find_if(clubs, [](Club* each) { return each->GetStaffMember(StaffType::Manager); });
    TransferMarket::ClearGlobalTransferHistory();
    auto& appointments = StaffTransferMarket::globalStaffTransferHistory;
    appointments.assign(1, {});
    appointments[0].staff = club.GetStaffMember(StaffType::Manager);
    appointments[0].to = &club;
    Play("tap #more\n tap #home\n wait 8");
    const auto bars = engine::Stage::Root().GetAllBelow<NewsBar>();
    NewsBar& bar = **std::ranges::find_if(bars, [](NewsBar* each) { return each->Get<engine::Rect>()->IsSeen(); });
    const auto& line = View(bar)["line"].As<engine::Rect>();
    const float place = line.Position().x;
    for (int i = 0; i < 60; ++i)
    {
        Play("wait 0.1");
        EXPECT_EQ(line.Position().x, place);
    }
}

TEST_F(Hub, TellsOfOpenDoorsOnlyThoseToWhomTheyWillShut)
{
    for (const bool mayChoose : {false, true})
    {
        Play("screen UnemploymentHub");
        DateManager::gameDate = Date(2027, June, 8);
        User().playingAnyClubMode = mayChoose;
        EXPECT_EQ(Play("tap #more\n tap #home\n look").find("Bigger clubs will see you") == std::string::npos,
                  mayChoose);
        if (!mayChoose)
            Play("tap #withinReach/button\n see @JobPreview\n miss #tooBig");
    }
    User().playingAnyClubMode = false;
    User().AnyClubModePurchased = true;
    Play("tap #more\n tap #home\n see Any club\n see #outOfReach/button");
}

TEST_F(Hub, ClosingTheWindowFinishesTheDayAndLosesNothingUnasked)
{
    Play("screen HomeScreen_Panel\n back\n see @QuitWarning\n back\n miss @QuitWarning\n see @HomeScreen_Panel");
    EXPECT_THAT(Play("quick tap #advance\n wait 0.6\n do close-window\n until @QuitWarning"), Not(HasSubstr("quits")));
    EXPECT_FALSE(Game().IsAdvancing());
    EXPECT_NE(User().lastSaveDate, Today());

    Club& club = *MyClub();
    const auto tier = std::exchange(club._tier, 99); // a world that can't be saved
    EXPECT_THAT(Play("expect-error Save Failed\n tap #saveAndQuit\n see Game not saved"), Not(HasSubstr("quits")));
    club._tier = tier;
    EXPECT_THAT(Play("do close-window"), HasSubstr("quits"));
    EXPECT_EQ(User().lastSaveDate, Today());

    EXPECT_THAT(Play("career none\n do close-window\n wait 0.1"), HasSubstr("quits"));
    EXPECT_THAT(Play("screen NewGame_Panel\n do close-window\n until @LeaveSetUpWarning"), Not(HasSubstr("quits")));
    EXPECT_THAT(Play("do close-window\n wait 0.1"), HasSubstr("quits"));
}

TEST_F(Hub, AGameThatCannotBeSavedOffersOnlyToLeave)
{
    Play("screen HomeScreen_Panel");
    DataManager::Instance()->seasonChangeUnfinished = true; // as on the last day of a career
    Play("tap #more\n tap #Editor\n see @EditorMain\n miss #save\n back");
    Play("tap #more\n tap Your profile\n tap #tab-button\n miss #saveAndQuit\n back");
    Play("tap Settings\n miss #saveAndQuit\n back\n tap Save or leave\n miss #saveAndQuit\n miss #save\n see #quit");
    Play("back\n do close-window\n until @QuitWarning\n miss #saveAndQuit");
    EXPECT_THAT(Play("do close-window"), HasSubstr("quits"));
}

TEST_F(Hub, AfterTheFinalWhistleAllWaysLeadBack)
{
    const std::string whistle = "\"This is what you leave behind\"";
    for (const std::string hub : {"HomeScreen_Panel", "UnemploymentHub"})
    {
        Play("screen " + hub);
        User().userRole = UserRole::Manager;
        DateManager::SetDate(Date(DateManager::careerModeEndYear, June, 4));
        Play("tap #more\n tap #home\n push #advance #primary #answers/button until " + whistle + "\n back");
        Play("miss #findJob\n miss Out of reach\n see View your career\n tap #more\n tap #user");
        Play("see " + whistle + "\n miss #resign\n miss Look for a job\n tap #more");
        if (!MyClub())
            Play("tap #jobs\n see " + whistle);
    }
}

TEST_F(Hub, WarnsOfADismissalHoweverPleasedTheBoardIs)
{
    Play("screen HomeScreen_Panel\n miss Your job is at risk");
    Club& club = *MyClub();
    club._boardStyle = 5;
    club._expectedRank = 1;
    club._leagueRank = static_cast<std::int8_t>(club.GetCurrentLeague()->GetTeamCount());
    User().userMoraleData.boardConfidenceInYou = 90;
    DateManager::SetDate(Date(2027, March, 1));
    Play("tap #more\n tap #home\n see Your job is at risk");
}

TEST_F(Hub, WhoComesBackAfterHisLastSeasonHasOnlyTheFinalWhistleBeforeHim)
{
    const std::string toTheEnd = "push #claim #advance until \"This is what you leave behind\"\n";
    Play("screen HomeScreen_Panel");
    User().userRole = UserRole::Manager;
    DateManager::SetDate(Date(DateManager::careerModeEndYear, June, 3));
    Play("tap #advance\n until #skipButton\n tap #skipButton\n" + toTheEnd);
    Play("do quit-to-title\n tap Play\n tap #save-slot.load\n see Your last season is over\n" + toTheEnd);
}

TEST_F(Hub, KnowsTheRegularsOfNewTacticsAsTheSquadListDoes)
{
    Play("size 1280x800\n screen HomeScreen_Panel");
    const std::vector<Player*>& squad = MyClub()->_squadController->_allPlayers;
    for (Player* player : squad)
        player->_fitness = player->_squadStatus == SquadStatus::FirstString ? 100 : 50;
    MyClub()->GetStaffMember(StaffType::Manager)->_preferredFormation = FormationID::Preset_541;
    const auto tile = [this] {
        const std::string page = Play("tap #home\n look");
        return page.substr(page.find("#squadTile")).substr(0, 80);
    };
    Play("tap #more");
    const std::string before = tile();
    Play("tap #squad");
    EXPECT_EQ(tile(), before);
    EXPECT_THAT(before, Not(HasSubstr("| 100 |")));
}

TEST_F(Hub, TellsOfTheTargetFromTheFirstMatchAndOfBudgetsWhateverTheBankHolds)
{
    Play("size 1280x800\n screen HomeScreen_Panel:chairman");
    Club& club = *MyClub();
    FinanceController& books = *club._financeController;
    for (const bool isLate : {false, true})
    {
        club._leagueInfo.played = isLate;
        club._leagueRank = 1;
        books._balance = isLate ? 50'000'000 : -50'000'000;
        books._transferBudget += (isLate ? -2 : 1) * 100'000'000;
        const std::string see = isLate ? "see " : "miss ";
        Play("tap #more\n tap #home\n " + see + "On target\n " + see + "Over budget");
    }
}

TEST_F(Hub, WagesThatEndInJuneArentOverBudget)
{
    Play("size 1280x800\n screen HomeScreen_Panel");
    DateManager::SetDate(Date(2027, June, 10));
    const auto& squad = MyClub()->_squadController->_allPlayers;
    for (Player* player : squad)
        player->_contractEndDate = Date(2028, June, 30);
    FinanceController& books = *MyClub()->_financeController;
    Money::Add(books._transferBudget, -books.GetProjectedSurplusDeficit() - 1);
    Play("tap #more\n tap #home\n see Over budget\n tap #more\n tap #Budgets\n miss Contracts end on 30 June");
    squad.front()->_contractEndDate = Date(2027, June, 30);
    Play("tap #home\n miss Over budget\n tap #more\n tap #Budgets\n see Contracts end on 30 June");
}

TEST_F(Hub, EachTileKeepsItsColumnWhateverNamesAndNewsItHolds)
{
    const auto columns = [this] {
        std::string found;
        for (const std::string size : {"1280x800", "1366x768", "800x360", "600x960"})
        {
            Play("size " + size + "\n tap #more\n tap #home\n flawless");
            const Sight sight;
            for (const char* tile :
                 {"#inboxTile", "#confidenceTile", "#table", "#squadTile", "#fixtures", "#financeTile"})
                found += fmt::format("{} {:.0f}, ", tile, Target(tile).Find(sight)->bounds.low.x);
            found += size + "\n";
        }
        return found;
    };
    Play("screen HomeScreen_Panel");
    MailManager::ClearMail(true);
    const std::string quiet = columns();

    Fixture& last = *FixtureManager::GetLastXFixturesForClub(MyClub()->_clubID, 1, false).at(0);
    last._homeScore = 18, last._awayScore = 17, last._homePenalties = 14, last._awayPenalties = 13;
    for (Club* club : DataManager::Instance()->Clubs)
        club->_clubName = "Ferroviarios de Parque Almafuerte";
    for (int mails = 0; mails < 3; ++mails)
        Letter{.kind = MailType::AgentJobOffer, .sender = MyClub()->_clubName, .club = MyClub()}.Send();
    EXPECT_EQ(columns(), quiet);

    Play("screen HomeScreen_Panel:chairman");
    const std::string withManager = columns();
    MyClub()->_staffController->_allStaff[static_cast<int>(StaffType::Manager)] = nullptr;
    EXPECT_EQ(columns(), withManager);
}

TEST_F(Hub, OutOfWorkNothingMovesWhenAMatchDayIsOver)
{
    Play("size 1280x800\n screen UnemploymentHub\n see #matchDay");
    const float column = Target("#others").Find(Sight())->bounds.low.x;
    DateManager::gameDate = DateManager::gameDate.AddDays(6);
    Play("tap #more\n tap #home\n miss #matchDay");
    EXPECT_EQ(Target("#others").Find(Sight())->bounds.low.x, column);
}

TEST_F(Hub, WhoeverHasLostHisClubIsntAskedToSellItFirst)
{
    Play("size 1280x800\n screen HomeScreen_Panel:chairman");
    GameController::Instance()->LeaveClub(); // as when the administrators have sold it
    Play("until #jobs\n tap #jobs\n see Open to you\n miss sold your own");
}

TEST_F(Hub, LettingTheDaysPassStaysUnderTheFingerWhenNoJobIsLeft)
{
    for (const std::string size : {"1280x800", "800x360"})
    {
        Play("size " + size + "\n screen JobsScreen_Panel");
        const Sight::Bounds place = Target("#advance").Find(Sight())->bounds;
        for (Club* club : DataManager::Instance()->Clubs)
            club->_currentLeague = nullptr;
        Play("tap #home\n tap #jobs\n see No jobs of this kind");
        EXPECT_EQ(Target("#advance").Find(Sight())->bounds.low, place.low);
    }
}

TEST_F(Hub, OnlyCupTiesNameTheirRound)
{
    Play("screen HomeScreen_Panel");
    Fixture& next = *FixtureManager::GetNextFixtureForClub(MyClub());
    const CompetitionID league = MyClub()->_currentLeague->_compID;
    const Fixture& tie = **std::ranges::find_if(FixtureManager::GetAllFixtures(), [](const Fixture* match) {
        return match->IsCup() && !CompetitionManager::GetRoundName(match->_compID, match->_round).empty();
    });
    const std::string round = CompetitionManager::GetRoundName(tie._compID, next._round = tie._round);
    std::tie(next._compID, next._fixtureType) = std::pair(tie._compID, tie._fixtureType);
    Play("tap #more\n tap #home\n see " + round);
    std::tie(next._compID, next._fixtureType) = std::pair(league, FixtureType::League);
    Play("tap #more\n tap #home\n miss " + round);
}

TEST_F(Hub, AFinalIsNobodysHomeMatchAndItsShootOutIsTold)
{
    Play("size 1280x800\n career manager\n do match-day cup-final\n miss At home to");
    Play("see \"" + MyClub()->_clubName + " v \"");
    Play("push #advance until #lineUps\n tap #lineUps\n see @SquadPreviewPanel\n miss hosts\n miss visitors");
    Fixture& final = TodaysMatch().GetFixture();
    Play("push #advance #claim #answers/button until @HomeScreen_Panel\n push #claim #answers/button until #advance");
    final._homeScore = 5, final._homePenalties = 4;
    final._awayScore = 3, final._awayPenalties = 2;
    EXPECT_THAT(Play("tap #more\n tap #home\n look"), HasSubstr("Thu 22 Oct | 1\u00A0(4) – 1\u00A0(2) | W"));
}

TEST_F(Hub, EveryPageKnowsThatAFinalIsOnNeutralGround)
{
    Play("size 1280x800\n screen HomeScreen_Panel");
    Fixture& next = *FixtureManager::GetNextFixtureForClub(MyClub());
    const std::string host = next._homeTeam->GetGroundName();
    const Club& opponent = next._homeTeam == MyClub() ? *next._awayTeam : *next._homeTeam;
    const std::string league = next._homeTeam == MyClub() ? "(H) " : "(A) ";
    const auto pages = [&](const std::string& ground, const std::string& match) {
        DateManager::gameDate = next._matchDate.AddDays(-6);
        Play("tap #more\n tap #home\n see \"" + ground + "\"");
        DateManager::gameDate = next._matchDate.AddDays(-1);
        Play("tap #more\n tap #home\n tap #preparation\n see \"" + match + "\"\n back");
    };
    pages(host, league + opponent._clubName);
    next._fixtureType = FixtureType::DomCup;
    next._compID = CompetitionID::EnglandCup1;
    next._round = CompetitionManager::GetRoundCount(next._compID);
    pages("National Stadium", opponent._clubName);
    EXPECT_THAT(Play("tap #preparation\n look"), Not(HasSubstr(league)));
}

TEST_F(Hub, AdvancingFillsAnEssentialSeatAndLeavesAClubOutsideTheLeagues)
{
    Play("screen HintsAndTipsPanel");
    Club& club = *MyClub();
    User().hireMinorStaff = false; // others hire for him
    for (const StaffType role : {StaffType::Physiotherapist, StaffType::YouthScout})
        club._staffController->_allStaff[static_cast<int>(role)] = nullptr;
    MailManager::ClearMail(true);
    Game().PassAdvanceGates();
    EXPECT_TRUE(club.GetStaffMember(StaffType::Physiotherapist));
    EXPECT_FALSE(club.GetStaffMember(StaffType::YouthScout));

    League* league = std::exchange(club._currentLeague, nullptr);
    EXPECT_EQ(Game().PassAdvanceGates(), GameController::NextStep::LeftClub);
    club._currentLeague = league;
    Play("until 2026-10-23\n wait 1\n miss @HintsAndTipsPanel\n miss #squad");
    EXPECT_FALSE(Game().IsAdvancing());
}
