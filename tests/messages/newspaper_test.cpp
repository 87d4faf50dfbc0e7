#include "messages/newspaper.h"

#include "calendar/shipped_game.h"
#include "competitions/cups/two_legged_tie.h"
#include "engine/core/enum_names.h"
#include "engine/text/terms.h"
#include "finance/finance_controller.h"
#include "messages/samples/samples.h"
#include "messages/ticker_tape_entry.h"
#include "messages/well_written.h"
#include "world/records/fixture.h"
#include "world/records/player.h"
#include "world/small_world.h"

namespace
{
using Headline = NewsPaperHeadline;

class Newsroom : public ShippedGame
{
};

TEST_F(Newsroom, EveryKindComposesInEveryRoleAndOutlastsThoseWhomItNames)
{
    const auto errors = engine::Log::ErrorCount();
    const std::size_t missing = engine::Terms::Missing().size();
    for (const UserRole role : {UserRole::Director, UserRole::Chairman, UserRole::Manager, UserRole::Coach})
    {
        UnattendedPlay::TakeJob(role);
        MyClub()->_financeController->UpdateSponsorship(SponsorshipType::Shirt, 3, 2029, 10'000);
        Fixture& match = **std::ranges::find(FixtureManager::GetAllFixtures(), MyClub(), &Fixture::_homeTeam);
        match._played = true;
        match._homeScore = 2;
        for (const Headline kind : engine::MembersOf<Headline>())
        {
            if (kind == Headline::None)
                continue;
            SCOPED_TRACE(engine::NameOf(kind) + " for a " + engine::NameOf(role));
            for (int draw = 0; draw < 12; ++draw)
            {
                const NewspaperData news = samples::HeadlineOf(kind, match, draw % 2);
                const FrontPage page = FrontPage::Of(news);
                ASSERT_TRUE(IsWellWritten(page.headline));
                ASSERT_TRUE(IsWellWritten(page.subHeading));
                ASSERT_FALSE(page.photo.IsEmpty());
                const Player* named = TickerTapeEntry::GetPlayer(news.PendingNewsIntPaperParam2);
                if (kind == Headline::Win && named)
                {
                    ASSERT_EQ(page.photo.player == named, page.headline.find(named->_playerName) != std::string::npos)
                        << "a hero shows his own face";
                }
                if (draw == 0)
                    page.OnDismissHeadline();
            }
            constexpr int kNobody = 32'000;
            FrontPage::Of({kind, kNobody, kNobody, kNobody, {}, 0, CompetitionID::None}).OnDismissHeadline();
        }
    }
    EXPECT_EQ(engine::Log::ErrorCount(), errors);
    EXPECT_EQ(engine::Terms::Missing().size(), missing) << testing::PrintToString(engine::Terms::Missing());
}

class PaperRound : public SmallWorld
{
protected:
    PaperRound()
    {
        user->_lastName = "Ashgrove";
        AddStaff(1, &us, StaffType::Manager);
        GiveUser(us, UserRole::Director);
    }

    /// Today's headlines.
    static std::vector<std::string> Read()
    {
        std::vector<std::string> headlines;
        for (auto page = Newspaper::TakeFrontPage(true); page; page = Newspaper::TakeFrontPage(false))
            headlines.push_back(page->headline);
        return headlines;
    }

    Club& us = AddClub(1);
};

TEST_F(PaperRound, BringsTwoADayOfThreeThatWaitAndPassesOverWhatCanNotBeTold)
{
    for (const Headline kind :
         {Headline::FansUnrest, Headline::BoringFootball, Headline::FansBooManager, Headline::NewBoard})
        Newspaper::SetPendingNewspaper(kind);
    EXPECT_THAT(Read(), testing::IsEmpty());
    Newspaper::AdvanceDay();
    EXPECT_THAT(Read(), testing::ElementsAre(testing::Not(testing::IsEmpty()), "Bored stiff"));
    EXPECT_FALSE(Newspaper::IsPendingNewsPaperHeadline());
    EXPECT_FALSE(user->userMessageData.CanTriggerHeadline(Headline::BoringFootball));

    Newspaper::SetPendingNewspaper(Headline::FansTurnOn, 999);
    Newspaper::SetPendingNewspaper(static_cast<Headline>(500));
    Newspaper::AdvanceDay();
    EXPECT_THAT(Read(), testing::ElementsAre(testing::AnyOf("Booed off", "Jeers in the stands")));
    EXPECT_THAT(user->userMessageData.newspaperData, testing::IsEmpty());

    SetMyClub(nullptr);
    Newspaper::SetPendingNewspaper(Headline::FansUnrest);
    Newspaper::SetPendingNewspaper(Headline::ContactDismissed, us._clubID);
    Newspaper::AdvanceDay();
    EXPECT_THAT(Read(),
                testing::ElementsAre(testing::AllOf(testing::HasSubstr("Club 1"), testing::HasSubstr("Ashgrove"))));
}

TEST_F(PaperRound, HasRoomForWhatOurClubHasWonOrLostHoweverManyWinOnThatDay)
{
    using enum CompetitionID;
    const Club& them = AddClub(2);
    for (const auto& [kind, competition, clubID] :
         {std::tuple(Headline::TeamWinsCups, ChampionsLeague, int{us._clubID}),
          {Headline::CupFinalLoss, ChampionsLeague, them._clubID},
          {Headline::TeamPromoted, EnglandLeague3, -1}})
    {
        Newspaper::ClearNewspaperHeadlines();
        for (const CompetitionID other : {Copa, EuropaLeague, EuropaConference})
            Newspaper::SetPendingNewspaper(Headline::TeamWinsCups, other, them._clubID, 1);
        Newspaper::SetPendingNewspaper(kind, competition, clubID, 1);
        Newspaper::SetPendingNewspaper(Headline::TeamwinsLeague, EnglandLeague4, them._clubID, 1);
        const std::vector<NewspaperData>& waiting = user->userMessageData.newspaperData;
        ASSERT_EQ(waiting.size(), 3u);
        EXPECT_EQ(waiting[1].compIDParam, EuropaLeague);
        EXPECT_EQ(std::pair(waiting[2].PendingNewsPaperHeadline, waiting[2].PendingNewsIntPaperParam1),
                  std::pair(kind, clubID));
    }
}

TEST_F(PaperRound, WelcomesNoTwoSigningsWithTheSameWords)
{
    const int newcomer = AddPlayer(1, &us)._pID;
    std::set<std::string> welcomes;
    for (int signing = 0; signing < 6; ++signing)
        welcomes.insert(FrontPage::Of({Headline::BigSigning, newcomer, 40'000'000}).subHeading);
    EXPECT_EQ(welcomes.size(), 6u);
}

TEST_F(PaperRound, AwaitsNoDebutThatItHasSeen)
{
    Player& newcomer = AddPlayer(1, &us);
    newcomer._totalMatchesPlayedForClub = 1; // on the evening after he had signed
    std::set<std::string> told;
    for (int signing = 0; signing < 6; ++signing)
        for (const Headline kind : {Headline::NewSigningFans1, Headline::NewSigningFans3})
            told.insert(FrontPage::Of({kind, newcomer._pID}).subHeading);
    EXPECT_THAT(told, testing::UnorderedElementsAre(testing::HasSubstr("club shop"), testing::HasSubstr("to earn")));
}

TEST_F(PaperRound, SaysGoodbyeToTheManWhoRetiredAndNotToWhoeverHasHisRecordNow)
{
    Player& veteran = AddPlayer(1, &us);
    veteran._playerName = "O.Shanidze";
    Newspaper::SetPendingNewspaper(Headline::PersonRetires, -1, veteran._playerName, veteran._pID, 5);
    EXPECT_EQ(FrontPage::Of(user->userMessageData.newspaperData.back()).photo.player, &veteran);
    veteran._playerName = "N.Kovalski";
    const FrontPage page = FrontPage::Of(user->userMessageData.newspaperData.back());
    EXPECT_THAT(page.headline, testing::HasSubstr("O.Shanidze"));
    EXPECT_TRUE(page.photo.IsEmpty());
}

TEST_F(PaperRound, ShowsTheBoardOfTheClubThatHasChangedHands)
{
    const Club& sold = AddClub(16);
    EXPECT_EQ(FrontPage::Of({Headline::NewBoard, sold._clubID}).photo.boardOf, &sold);
    EXPECT_EQ(FrontPage::Of({Headline::NewBoard, -1}).photo.boardOf, &us);
}

TEST_F(PaperRound, AsksTheCaptainWhileACaretakerIsInCharge)
{
    AddPlayer(1, &us)._personality = 90;
    const auto quoted = [] { return FrontPage::Of({Headline::ManagerAdmitsRelegationFears, -1}).subHeading; };
    const auto onTheBrink = [] { return FrontPage::Of({Headline::ManagerSackingRumour}).headline; };
    EXPECT_THAT(quoted(), testing::HasSubstr("B.Staff1"));
    EXPECT_EQ(onTheBrink(), "B.Staff1 on the brink");
    us._staffController->Fire(us.GetStaffMember(StaffType::Manager));
    EXPECT_THAT(quoted(), testing::HasSubstr("A.Player1"));
    EXPECT_EQ(onTheBrink(), "The caretaker on the brink");
}

TEST_F(PaperRound, TellsAfterASecondLegWhoGoesOn)
{
    Club& them = AddClub(2);
    std::array<Fixture*, 2> legs{};
    for (int i = 0; i < 2; ++i)
    {
        auto leg = std::make_unique<Fixture>();
        legs[i] = leg.get();
        leg->_fixtureType = FixtureType::Playoffs;
        leg->SetMatchDate(DateManager::gameDate.AddDays(i - 8));
        FixtureManager::AddFixture(std::move(leg), true);
    }
    DrawTie(*legs[0], *legs[1], &us, &them);
    for (Fixture* leg : legs)
        leg->_played = true;
    const auto headline = [&](int ourLead) {
        (ourLead > 0 ? legs[0]->_homeScore : legs[0]->_awayScore) = 2;
        (ourLead > 0 ? legs[0]->_awayScore : legs[0]->_homeScore) = 0;
        return FrontPage::Of({Headline::Draw, them._clubID, -1, legs[1]->_gameID}).headline;
    };
    EXPECT_EQ(headline(2), "Club 1 win on aggregate") << "the goalless second leg is no news";
    EXPECT_EQ(headline(-2), "Club 1 lose on aggregate");
}

TEST_F(PaperRound, RemembersNoWinOfANewClubThatHasYetToWin)
{
    const auto toldOfRun = [] {
        std::set<std::string> told;
        for (int time = 0; time < 5; ++time)
            told.insert(FrontPage::Of({Headline::WinlessRun, 5}).subHeading);
        return told;
    };
    const std::string lastWin = "Club 1 last won 5 matches ago, and another win is overdue";
    EXPECT_TRUE(toldOfRun().contains(lastWin));
    user->CustomClub = us._clubID;
    EXPECT_THAT(toldOfRun(), testing::ElementsAre("That makes 5 matches without a win for Club 1, and counting"));
    us._seasonStats.won = 1;
    EXPECT_TRUE(toldOfRun().contains(lastWin));
}

TEST_F(PaperRound, GivesNobodyTheTitleOfAUserWhoIsHeadCoach)
{
    Staff& newcomer = AddStaff(2, &us, StaffType::HeadCoach);
    const auto told = [&] {
        const SocialMediaNewsEntry brief{SocialMediaEntryType::NewsBarStaffAppointed, &us, nullptr, nullptr, &newcomer,
                                         static_cast<int>(StaffType::HeadCoach)};
        return FrontPage::Of({Headline::StaffSign, newcomer._staffID}).subHeading + brief.GetNews();
    };
    EXPECT_THAT(told(), testing::AllOf(testing::HasSubstr("as head coach"), testing::HasSubstr("(head coach)")));
    GiveUser(us, UserRole::Coach);
    EXPECT_THAT(told(), testing::AllOf(testing::HasSubstr("as coach"), testing::HasSubstr("(coach)")));
}

TEST_F(PaperRound, TheFeedKeepsAWeekLeadsWithTheDearestMoveAndGoesWithTheWorld)
{
    using enum SocialMediaEntryType;
    Club& them = AddClub(2);
    Player &first = AddPlayer(1, &us), &second = AddPlayer(2, &us);
    for (int kind = 0; kind <= static_cast<int>(NewsNoRenew); ++kind)
        EXPECT_THAT((SocialMediaNewsEntry{static_cast<SocialMediaEntryType>(kind), &us, &them, &first,
                                          us.GetStaffMember(StaffType::Manager), 1, 2}
                         .GetNews()),
                    testing::AllOf(testing::HasSubstr("Club 1"), testing::Not(testing::HasSubstr("{"))));

    SocialMediaNews::NewMessage(NewsBarTransfer, &us, &them, &first, nullptr, 900);
    SocialMediaNews::NewMessage(NewsBarTransfer, &us, &them, &second, nullptr, 900);
    SocialMediaNews::AdvanceDay();
    SocialMediaNews::NewMessage(NewsBarTransfer, &us, &them, &first, nullptr, 500);
    SocialMediaNews::NewMessage(NewsBarFreeTransfer, &us, nullptr, &first, nullptr);
    EXPECT_EQ(SocialMediaNews::GetBiggestNewsStory()->player, &second);
    for (int day = 1; day <= 7; ++day)
        SocialMediaNews::AdvanceDay();
    EXPECT_EQ(SocialMediaNews::GetNewsFeed().size(), 2u);
    data->ResetDataForRestart();
    EXPECT_EQ(SocialMediaNews::GetBiggestNewsStory(), nullptr);
}
}
