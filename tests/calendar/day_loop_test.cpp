#include "calendar/diary/diary_manager.h"
#include "calendar/unattended_play.h"
#include "career/jobs/job_application.h"
#include "competitions/league_world.h"
#include "engine/storage/settings.h"
#include "finance/sponsorship_manager.h"
#include "match/match_day.h"
#include "messages/letter.h"
#include "messages/mail/mail_reader.h"
#include "messages/mail_manager.h"
#include "messages/ticker_tape_list.h"
#include "show/match_day.h"
#include "squad/overview/squad_summary.h"
#include "squad/youth/youth_manager.h"
#include "staff/market/staff_transfer_market.h"
#include "transfers/transfer_market.h"
#include "world/util/utils.h"

using engine::Settings;
using engine::Stage;

namespace
{
const Date kMatchDay(2026, 8, 8);

/// Two matches on one Saturday, and the user in charge of one of the clubs.
class DayLoop : public LeagueWorld
{
protected:
    DayLoop()
    {
        CompetitionManager::InitialiseLoadedGame(true);
        clubs = CompetitionManager::GetLeague(Country::England, 1)->GetLeagueTable();
        ours = &AddMatch(*clubs[0], *clubs[1], FixtureType::League);
        theirs = &AddMatch(*clubs[2], *clubs[3], FixtureType::League);
        GiveUser(*clubs[0], UserRole::Director);
        DateManager::SetDate(kMatchDay);
        user->diary.InitialiseDiary();
    }
    ~DayLoop() override { Settings::DeleteAll(); }

    Fixture& AddMatch(Club& home, Club& away, FixtureType type)
    {
        auto match = std::make_unique<Fixture>();
        match->_compID = CompetitionManager::GetLeagueID(Country::England, 1);
        match->_fixtureType = type;
        match->SetClubs(&home, &away);
        match->_matchDate = kMatchDay;
        Fixture& added = *match;
        FixtureManager::AddFixture(std::move(match));
        return added;
    }

    /// Frames with a calendar strip that shows each day at once.
    void RunFrames(int count = 60)
    {
        for (int frame = 0; frame < count; ++frame)
        {
            controller->ResumeAdvance();
            Stage::Frame(0.1);
        }
    }

    std::vector<Club*> clubs;
    Fixture *ours, *theirs;
};
}

TEST_F(DayLoop, WaitsForTheUsersMatchAndThenGoesOnWithTheSameDay)
{
    AddMatch(*clubs[4], *clubs[5], FixtureType::League)._matchDate = kMatchDay.AddDays(1);
    Player& weary = AddPlayer(9'000, clubs[4]);
    weary._squadStatus = SquadStatus::FirstString;
    weary._fitness = 50;
    controller->Advance();
    RunFrames();
    EXPECT_TRUE(controller->IsMatchDay());
    EXPECT_FALSE(controller->IsAdvancing());
    EXPECT_EQ(DateManager::gameDate, kMatchDay);
    EXPECT_TRUE(theirs->_played && !ours->_played) << "only his own match waits for him";

    controller->Advance();
    EXPECT_TRUE(ours->_played && theirs->_played);
    const auto result = std::pair(theirs->_homeScore, theirs->_awayScore);
    EXPECT_EQ(DateManager::gameDate, kMatchDay);
    MailManager::ClearMail(true); // he has read who is suspended
    controller->Advance();
    controller->HaltAdvance();
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, kMatchDay.AddDays(1));
    EXPECT_EQ(std::pair(theirs->_homeScore, theirs->_awayScore), result) << "no match is played twice";
    EXPECT_FLOAT_EQ(weary._fitness, 58) << "nor does tomorrow's side go to two camps";
}

TEST_F(DayLoop, KnowsTheUsersMatchHoweverHeCameToItsDay)
{
    DateManager::SetDate(kMatchDay.AddDays(-1));
    controller->Advance();
    controller->HaltAdvance();
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, kMatchDay);
    EXPECT_TRUE(controller->IsMatchDay());
    EXPECT_TRUE(theirs->_played && !ours->_played);

    for (const bool hasWalkedOut : {false, true})
    {
        controller->matchDay = false; // no save tells
        GameController::lossForced = false;
        MatchDay::SetForcedLoss(hasWalkedOut);
        theirs->_played = false; // in a save of the night before
        controller->Initialise();
        EXPECT_EQ(controller->IsMatchDay(), !hasWalkedOut) << "a match that he left is lost, not played again";
        EXPECT_EQ(theirs->_played, !hasWalkedOut);
    }
    user->_club = clubs[1]->_clubID; // another career has been copied into the slot
    controller->Initialise();
    EXPECT_TRUE(controller->IsMatchDay()) << "it was no match of his";
}

TEST_F(DayLoop, HaltsForOffersThatWaitForTheUser)
{
    clubs[0]->_facilitiesLevel = 1;
    AddStaff(clubs[0]->_clubID, clubs[0], StaffType::CommercialManager);
    DateManager::SetDate(Date(2026, 7, 2));
    controller->Advance();
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, Date(2026, 7, 3));
    std::vector<SponsorshipOffer>& offers = user->userMessageData.sponsorshipOffers;
    ASSERT_EQ(offers.size(), 1u);

    DateManager::SetDate(Date(2026, 9, 10));
    offers[0].daysRemaining = 3;
    controller->Advance();
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, Date(2026, 9, 12)) << "his last chance to sign";

    offers[0].daysRemaining = 20;
    user->AddLoanOffer(&AddPlayer(900, clubs[0]), clubs[1], 12, 1000, 100, 2000, LoanType::standard, 0);
    controller->Advance();
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, Date(2026, 9, 14)) << "the last day of a loan offer";
}

TEST_F(DayLoop, HaltsOnTheLastDayOnWhichTheUserCanFillAPost)
{
    user->userRole = UserRole::Director;
    DateManager::SetDate(Date(2026, 9, 14));
    controller->Advance();
    RunFrames();
    const std::optional<Date> lastDay = StaffTransferMarket::LastDayToFill(StaffType::Manager);
    ASSERT_GT(lastDay, DateManager::gameDate.AddDays(1));
    TickerTapeList::tickerMessages.clear(); // they would stop him, too
    controller->Advance();
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, lastDay);
}

TEST_F(DayLoop, HaltsOnTheLastDayOnWhichAnybodyCanSignAgain)
{
    for (const Date lastDay : {Date(2027, 6, 9), Date(2027, 6, 30)})
    {
        DateManager::SetDate(lastDay.AddDays(-1));
        TickerTapeList::tickerMessages.clear();
        controller->Advance();
        RunFrames();
        EXPECT_EQ(DateManager::gameDate, lastDay);
    }
}

TEST_F(DayLoop, HaltsOnTheLastDayThatALetterNames)
{
    const Date lastDay(2026, 9, 17);
    clubs[0]->_clubRating = 70;
    AddStaff(1, clubs[0], StaffType::Manager);
    Player& regular = AddPlayer(900, clubs[0]);
    regular._seasonStats._matchesPlayed = regular._seasonStats._matchesAvailableForSelection = 5;
    const Letter letters[] = {
        {.kind = MailType::PlayerWantsToEndCareerWithClub, .player = &regular, .values = {1000}, .expiry = 4},
        {.kind = MailType::PlayerWantsDeal, .player = &regular, .urgency = Urgency::None}};
    for (const Letter& letter : letters)
    {
        DateManager::SetDate(lastDay.AddDays(-3));
        regular._contractEndDate = lastDay.AddDays(regular.GetDaysToContractDeadline() + 2);
        letter.Send();
        if (letter.urgency == Urgency::MustBeRead)
            MailManager::GetMail(letter.kind)->SetRead();
        controller->Advance();
        RunFrames();
        EXPECT_EQ(DateManager::gameDate, lastDay) << engine::NameOf(letter.kind);
        MailManager::ClearMail(true);
        TickerTapeList::tickerMessages.clear();
    }
}

TEST_F(DayLoop, BringsUpWhoeverCanStillBeKeptOnceOnTheDayThatHisAgentHasNamed)
{
    Club& club = *clubs[0];
    club._clubRating = 70;
    DateManager::SetDate(Date(2027, 1, 25));
    AddStaff(1, &club, StaffType::Manager);
    enum { kCoach = 2, kRegular = 900, kTwin, kFading, kSurplus, kSpare };
    AddStaff(kCoach, &club, StaffType::HeadCoach, 65).SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
    for (const auto& [id, age] : {std::pair(kRegular, 27), {kTwin, 27}, {kFading, 30}, {kSurplus, 23}, {kSpare, 34}})
    {
        Player& player = AddPlayer(id, &club, PlayingPosition::CM, 75, age);
        player.SetContract(Date(2025, 7, 1), Date(2027, 6, 30));
        player._seasonStats._matchesPlayed = id == kSpare ? 13 : 30;
        player._seasonStats._matchesAvailableForSelection = 30;
    }

    std::map<int, std::string> firstWords;
    std::map<int, int> lastCalls;
    while (DateManager::gameDate < Date(2027, 5, 30))
    {
        TickerTapeList::tickerMessages.clear();
        controller->Advance();
        RunFrames();
        data->FindPlayer(kSurplus)->_squadStatus = SquadStatus::Surplus;
        if (DateManager::gameDate >= Date(2027, 3, 1))
            data->FindPlayer(kFading)->_overall = 68; // he could wait until June now, unless he gets better again
        for (Mail* letter : MailManager::GetMail(false))
        {
            const std::string words = MailReader::Open(*letter).body;
            std::vector<int> people = letter->GetListedIDs();
            if (letter->_mailType == MailType::PlayerWantsDeal)
                people = {std::max(letter->_playerID, letter->_staffID)};
            for (const int id : people)
            {
                firstWords.try_emplace(id, words);
                if (letter->GetLastDay() != DateManager::gameDate || !MailReader::IsPressing(*letter))
                    continue;
                ++lastCalls[id];
                EXPECT_THAT(firstWords[id], testing::HasSubstr(Utils::ToDateString(DateManager::gameDate, "d MMMM")));
            }
        }
    }
    EXPECT_EQ(lastCalls, (std::map<int, int>{{kCoach, 1}, {kRegular, 1}, {kTwin, 1}, {kFading, 1}}));
}

TEST_F(DayLoop, HaltsWhenTheDayIsOverAndOnlyWhileItRuns)
{
    DateManager::SetDate(Date(2026, 9, 10));
    controller->HaltAdvance(); // nothing runs, so nothing remembers it
    controller->Advance();
    RunFrames(40);
    EXPECT_GT(DateManager::gameDate, Date(2026, 9, 12));
    EXPECT_TRUE(controller->IsAdvancing());
    controller->HaltAdvance();
    RunFrames(20);
    EXPECT_FALSE(controller->IsAdvancing());

    const Date halted = DateManager::gameDate;
    controller->Advance();
    controller->HaltAdvance(); // before the first day has begun
    controller->Advance();     // does nothing while one runs
    RunFrames();
    EXPECT_EQ(DateManager::gameDate, halted.AddDays(1));

    for (int frame = 0; frame < 30; ++frame) // nobody resumes
    {
        if (frame == 0)
            controller->Advance();
        Stage::Frame(0.1);
    }
    EXPECT_EQ(DateManager::gameDate, halted.AddDays(2)) << "the strip has not shown the new day";
    EXPECT_TRUE(controller->IsAdvancing());
}

TEST_F(DayLoop, DoesNotStartWhileALetterWaits)
{
    DateManager::SetDate(Date(2026, 9, 10));
    for (const auto& [urgency, starts] : {std::pair(Urgency::MustBeAnswered, false),
                                          {Urgency::MustBeRead, false},
                                          {AnswerWithin(1), true},
                                          {Urgency::None, true}})
    {
        MailManager::ClearMail(true);
        Letter{.kind = MailType::TransferWindowClosed, .urgency = urgency}.Send();
        controller->Advance();
        EXPECT_EQ(controller->IsAdvancing(), starts) << static_cast<int>(urgency);
        controller->HaltAdvance();
        RunFrames();
    }
}

TEST_F(DayLoop, GivesAwayTheMatchThatTheUserLeft)
{
    GameController::lossForced = false;
    MatchDay::SetForcedLoss(true);
    EXPECT_TRUE(UnattendedPlay::Until(kMatchDay.AddDays(1)));
    EXPECT_LT(ours->_homeScore, ours->_awayScore);
    EXPECT_TRUE(GameController::lossForced);
    EXPECT_TRUE(MailManager::DoesMailWithArgExist(MailType::MatchForfeited, ours->_gameID)) << "and he is told";

    // A friendly costs nothing and clears the debt.
    GameController::lossForced = false;
    DateManager::SetDate(kMatchDay);
    Fixture& friendly = AddMatch(*clubs[1], *clubs[0], FixtureType::Friendly);
    controller->Advance();
    RunFrames();
    EXPECT_TRUE(controller->IsMatchDay());
    EXPECT_FALSE(friendly._played);
    EXPECT_FALSE(MatchDay::IsLossForced());
}

TEST_F(DayLoop, ForgetsTheUsersMatchWithItsWorld)
{
    EXPECT_TRUE(UnattendedPlay::Until(kMatchDay.AddDays(1)));
    EXPECT_EQ(controller->GetTodaysFixture(), ours);
    GameController::lossForced = true;
    DataManager::Instance()->ResetDataForRestart();
    EXPECT_EQ(controller->GetTodaysFixture(), nullptr);
    EXPECT_FALSE(GameController::lossForced) << "whoever owes a forfeit can't load his way out of it";
}

TEST_F(DayLoop, HandsTheUsersMatchToTheScreensUnlessNobodyAttends)
{
    std::vector<Fixture*> shown;
    Show::MatchDay.Answer([&](Fixture* match) { shown.push_back(match); });
    controller->Advance();
    RunFrames();
    controller->Advance();
    EXPECT_FALSE(ours->_played);
    EXPECT_TRUE(UnattendedPlay::Until(kMatchDay.AddDays(1)));
    EXPECT_TRUE(ours->_played);
    EXPECT_EQ(shown, std::vector{ours});
    Show::MatchDay = {};
}

TEST_F(DayLoop, SaysWhereItStandsWhenTheUsersMatchCannotBePlayed)
{
    ours->_compID = static_cast<CompetitionID>(250);
    EXPECT_FALSE(UnattendedPlay::Until(kMatchDay.AddDays(1)));
    EXPECT_EQ(UnattendedPlay::WhereItStands(),
              fmt::format("the game stands still on 8 August 2026, because {} against {} could not be played",
                          clubs[0]->_clubName, clubs[1]->_clubName));
}

TEST_F(DayLoop, LeavesEachPlayerTheStandingThatTheSquadListWouldGiveHim)
{
    user->userRole = UserRole::Coach; // whose squad the market plans every few days
    AddStaff(1, clubs[0], StaffType::Manager)._preferredFormation = FormationID::Preset_442;
    for (int id = 1; id <= 26; ++id)
        AddPlayer(id, clubs[0], id < 4 ? PlayingPosition::GK : PlayingPosition::CM, 50.0f + id, 18 + id % 12);
    DateManager::SetDate(Date(2026, 7, 10));
    const auto standings = [this] {
        std::vector<SquadStatus> all;
        std::ranges::transform(clubs[0]->_squadController->_allPlayers, std::back_inserter(all), &Player::_squadStatus);
        return all;
    };
    for (int day = 0; day < 4; ++day)
    {
        controller->Advance();
        controller->HaltAdvance();
        RunFrames();
        const auto atNight = standings();
        ReviewUsersSquad();
        EXPECT_EQ(standings(), atNight) << DateManager::gameDate.ToText();
    }
    EXPECT_EQ(DateManager::gameDate, Date(2026, 7, 14));
}

TEST_F(DayLoop, OpensTransferWindowsInSummerAndJanuary)
{
    const std::pair<Date, bool> days[] = {{{2026, 6, 30}, false}, {{2026, 7, 1}, true},    {{2026, 8, 31}, true},
                                          {{2026, 9, 1}, false},  {{2027, 1, 1}, true},    {{2027, 1, 31}, true},
                                          {{2027, 2, 1}, false},  {{2027, 12, 31}, false}, {{2028, 1, 1}, true}};
    for (const auto& [day, isOpen] : days)
    {
        DateManager::SetDate(day);
        EXPECT_EQ(TransferMarket::IsOpen(), isOpen) << day.ToText();
    }
}

TEST_F(DayLoop, PraisesInWinterForTheSigningsOfTheSeason)
{
    Club& mine = *clubs[0];
    if (!mine.GetStaffMember(StaffType::Manager))
        AddStaff(900, &mine, StaffType::Manager);
    DateManager::SetDate(Date(2027, 1, 31));
    const auto sign = [&](int count) {
        for (int signing = 0; signing < count; ++signing)
            TransferMarket::transferHistory.emplace_back().toClubID = mine._clubID;
        controller->CheckManagersThoughtsOnWinterWindow();
        return TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerImpressedWithRecruitment);
    };
    mine._clubRating = 60;
    user->userMessageData.SquadRatingAtStartOfTransferWindow = 50;
    EXPECT_FALSE(sign(0)); // the squad has grown better by itself
    user->userMessageData.SquadRatingAtStartOfTransferWindow = 60;
    EXPECT_FALSE(sign(4));
    EXPECT_TRUE(sign(1));
}

TEST_F(DayLoop, OnlyAManagerWhoHasWaitedAllWinterWalksOutForWantOfSignings)
{
    Club& mine = *clubs[0];
    mine._leagueRank = 20;
    mine._expectedRank = 1;
    mine._clubRating = 60;
    Staff& manager = AddStaff(900, &mine, StaffType::Manager, 75);
    manager._personality = 5;
    DateManager::SetDate(Date(2027, 1, 31));
    const auto walksOut = [&](Date managerCame, Date userCame) {
        manager.SetContract(managerCame, Date(2029, 6, 30));
        ClubRecord::Started(user->_currentClubRecords)._startDate = userCame.ToText();
        TickerTapeList::ClearAllMessages();
        controller->CheckManagersThoughtsOnWinterWindow();
        return TickerTapeList::IsTickerTapePending(TickerTapePanelType::ManagerQuitsNoInvestmentAndBehindTarget);
    };
    const Date autumn(2026, 10, 1), lately(2027, 1, 27);
    EXPECT_TRUE(walksOut(autumn, autumn));
    EXPECT_FALSE(walksOut(lately, autumn));
    EXPECT_FALSE(walksOut(autumn, lately));
    manager._staffID = Staff::kCaretaker;
    EXPECT_FALSE(walksOut(autumn, autumn));
}

TEST_F(DayLoop, BringsAnAcademyItsNewYearUnlessTheUserHasJustFoundOne)
{
    const auto spell = [&](Date from, Date to) {
        ClubRecord record;
        record._clubID = user->_club;
        record._startDate = from.ToText();
        record._endDate = to.ToText();
        return record;
    };
    const Date bought(2027, 6, 10);
    for (const auto& [came, isNew] : {std::pair(Date(2027, 6, 1), true),
                                      {Date(2027, 6, 7), true},
                                      {Date(2027, 6, 8), false},
                                      {Date(2026, 9, 1), true}})
    {
        user->_playerClubRecords.clear();
        user->_currentClubRecords = spell(came, {});
        if (came.Year() == 2026) // he is the owner now
        {
            user->_playerClubRecords = {spell(came, bought)};
            user->_currentClubRecords = spell(bought, {});
        }
        YouthManager::ReleaseAllYouth(1, false);
        DateManager::SetDate(Date(2027, 6, 15));
        controller->Advance();
        controller->HaltAdvance();
        RunFrames();
        EXPECT_EQ(!YouthManager::GetFirstYearScholars().empty(), isNew) << came.ToText();
    }
}

TEST_F(DayLoop, InJuneThoseWhomOtherClubsLetGoApplyForTheUsersPosts)
{
    for (int i = 0; i < 4; ++i)
        AddStaff(i + 1, clubs[i], StaffType::Manager, 78)._contractEndDate = Date(2027, 6, 30);
    DateManager::SetDate(Date(2027, 6, 9));
    controller->Advance();
    controller->HaltAdvance();
    RunFrames();
    const Mail* letter = MailManager::GetMail(MailType::MultipleStaffJobApply);
    ASSERT_TRUE(letter);
    EXPECT_THAT(letter->GetListedIDs(), testing::UnorderedElementsAre(2, 3, 4));
}

TEST_F(DayLoop, GoesOnToTheNewSeasonsClubsForWhoIsOutOfWork)
{
    bool hasGoneOn = false;
    const auto finished = GameController::SeasonFinished.Subscribe([&] { hasGoneOn = true; });
    for (Club* club : {clubs[0], static_cast<Club*>(nullptr)})
    {
        SetMyClub(club);
        DateManager::SetDate(Date(2027, 6, 4));
        controller->Advance();
        for (int frame = 0; frame < 60 && !hasGoneOn; ++frame)
            RunFrames(1);
        EXPECT_EQ(DateManager::gameDate, Date(2027, 6, 7));
        EXPECT_EQ(hasGoneOn, !club);
    }
}

TEST_F(DayLoop, EndsACareerOnceHoweverOftenTheUserGoesOn)
{
    League& league = *clubs[0]->_currentLeague;
    GiveUser(*clubs[0], UserRole::Manager);
    league.matchesRemaining = 0;
    clubs[0]->SetPoints(99);
    league.SetClubRanks();
    user->_currentClubRecords.emplace()._startDate = "9/1/2060";
    user->_currentClubRecords->_played = 200;
    constexpr Date kLastFriday(DateManager::careerModeEndYear, 6, 4);
    static_assert(kLastFriday.Weekday() == 5);
    DateManager::SetDate(kLastFriday);
    user->diary.InitialiseDiary();
    int seasonsFinished = 0;
    const auto finished = GameController::SeasonFinished.Subscribe([&] { ++seasonsFinished; });
    for (int attempt = 0; attempt < 2; ++attempt)
    {
        controller->Advance();
        RunFrames();
    }
    EXPECT_EQ(seasonsFinished, 1);
    EXPECT_EQ(user->GetTotalLeagueTitles(), 1);
    EXPECT_EQ(clubs[0]->_leagueInfo.points, 99) << "no new season has cleared the tables";
    EXPECT_FALSE(JobProspects::At(*clubs[1], true).canPersuade || JobProspects::At(*clubs[1], true).CanApply())
        << "nobody sells him a job that can't begin";
    EXPECT_FALSE(DataManager::Instance()->CanBeSaved()) << "and would again after a load";
    EXPECT_EQ(DateManager::gameDate, kLastFriday);
}
