#include "app/tools/target.h"
#include "competitions/leagues/league.h"
#include "driven_test.h"
#include "engine/ui/picture.h"
#include "messages/letter.h"
#include "messages/mail_manager.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"
#include "ui/panels/samples.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/util/utils.h"

namespace
{
class Inbox : public DrivenTest
{
protected:
    Inbox()
    {
        Play("screen HomeScreen_Panel");
        MailManager::ClearMail(true);
    }
    static std::size_t Unread() { return MailManager::GetMail(true).size(); }
};
}

TEST_F(Inbox, NextPassesNoLetterBetweenThoseThatHoldTheDaysUp)
{
    for (const Urgency urgency : {Urgency::None, Urgency::MustBeRead, Urgency::None, Urgency::MustBeRead})
        Letter{.kind = MailType::TransferWindowClosed, .urgency = urgency}.Send();
    Play("wait 1\n tap Open your mail\n tap #next\n tap #next\n see Carry on\n see 1 unread");
    EXPECT_EQ(Unread(), 1u);
    EXPECT_TRUE(MailManager::GetMail(false).front()->IsUnread()) << "the oldest can wait";
}

TEST_F(Inbox, AScholarsCardSaysWhatHisProfileSays)
{
    Player& scholar = *YouthManager::GetAllScholars().front();
    Letter{.kind = MailType::AcadPlayInDemand, .sender = "Agent", .player = &scholar, .urgency = Urgency::MustBeRead}
        .Send();
    Play("size 1280x800\n wait 1\n tap Open your mail\n see Youth wage\n miss £0");
    Play(fmt::format("see {}", scholar.GetContractExpiryYear()));
}

TEST_F(Inbox, NoAnswerComesToLieUnderTheMouseThatOpensTheUnread)
{
    Player& player = Sample::OwnPlayer();
    Letter{.kind = MailType::TransferWindowClosed, .urgency = Urgency::None}.Send();
    Letter{.kind = MailType::TransferOfferReceived1,
           .player = &player,
           .club = &Sample::OtherClub(),
           .values = {player.GetGenericPlayerValuation(), player.Wage()},
           .urgency = AnswerWithin(5)}
        .Send();
    Letter{.kind = MailType::TransferWindowClosed, .urgency = Urgency::MustBeRead}.Send();
    const auto place = [](const char* button) { return Target(button).Find(Sight())->bounds; };
    Play("size 1280x800\n wait 1\n tap Open your mail\n see 2 unread");
    const engine::Bounds unread = place("#others");
    Play("tap #others\n see 1 unread");
    EXPECT_EQ(place("#others").low, unread.low);
    EXPECT_GT(place("#decline").low.x, unread.high.x);
}

TEST_F(Inbox, TheLetterThatIsTappedOnTheHubIsTheOneThatOpens)
{
    for (int letters = 0; letters < 3; ++letters)
        Letter{.kind = MailType::TransferWindowClosed, .urgency = Urgency::None}.Send();
    Play("wait 1\n tap #mails/subject:2\n see @MailBox_Panel");
    std::vector<bool> unread;
    for (const Mail* mail : MailManager::GetMail(false))
        unread.push_back(mail->IsUnread());
    EXPECT_THAT(unread, testing::ElementsAre(true, false, true));
}

TEST_F(Inbox, TalksAboutABidEndOnTheHomePage)
{
    Player& player = Sample::OwnPlayer();
    Letter{.kind = MailType::TransferOfferReceived1,
           .player = &player,
           .club = &Sample::OtherClub(),
           .values = {player.GetGenericPlayerValuation(), player.Wage()},
           .urgency = Urgency::MustBeAnswered}
        .Send();
    Letter{.kind = MailType::TransferWindowClosed, .urgency = Urgency::None}.Send();
    Play("wait 1\n tap Open your mail\n tap Negotiate\n until #accept\n push #decline until \"No deal\"\n tap #accept\n "
         "see @HomeScreen_Panel");
}

TEST_F(Inbox, WhoIsOnLoanHasNoValueButTheWageOfHisLendersContractAndWhoIsSoldTheValueAtHisNewClub)
{
    Player &player = Sample::OwnPlayer(), &borrowed = Sample::OtherPlayer();
    const auto read = [&](Player& about, const std::string& road) {
        Letter{.kind = MailType::LoanPlayerAgreed, .player = &about, .club = &Sample::OtherClub()}.Send();
        Play("wait 1\n tap #mails/subject\n " + road + "\n tap #home");
        MailManager::ClearMail(true);
    };
    SquadController& squad = *Sample::OtherClub()._squadController;
    const std::string wage = Utils::GetFormattedCurrency(player.Wage());
    squad.Loan(&player, 600, true, LoanType::standard, kToEndOfSeason, nullptr);
    read(player, "miss Value\n see " + wage);
    squad.Hire(&player, 1000, 0, 2, 0);
    read(player, "see Value at new club");
    MyClub()->_squadController->Loan(&borrowed, 700, true, LoanType::standard, kToEndOfSeason, nullptr);
    read(borrowed, "see £700");
}

TEST_F(Inbox, TheCardOfAManWithTwoBansCountsTheMatchesOfBoth)
{
    Player& player = Sample::OwnPlayer();
    for (const int matches : {3, 1})
        MyClub()->AddSuspension(player, MyClub()->_currentLeague->_compID, matches);
    Letter{.kind = MailType::PlayerSuspended, .player = &player, .urgency = Urgency::None}.Send();
    Play("wait 1\n tap #mails/subject\n see Matches left: 4");
}

TEST_F(Inbox, TheCardOfOneOfOursNamesAPotentialOnlyWhileHeMayGrow)
{
    for (const int born : {2008, 1991})
    {
        Player& player = Sample::OwnPlayer();
        player._dob = Date(born, 1, 15);
        player._potentialScouted = false;
        Letter{.kind = MailType::PlayerSuspended, .player = &player, .urgency = Urgency::None}.Send();
        Play(fmt::format("wait 1\n tap #mails/subject\n {} Potential\n tap #home", born == 2008 ? "see" : "miss"));
        EXPECT_EQ(player.CanSeePotential(), born == 2008) << "his profile would tell, too";
        MailManager::ClearMail(true);
    }
}

TEST_F(Inbox, FansOnTheFrontPageWaveTheColoursOfTheWinners)
{
    using enum NewsPaperHeadline;
    Club& rivals = Sample::OtherClub();
    rivals._color1 = "C8102E";
    const int spain = static_cast<int>(Country::Spain), italy = static_cast<int>(Country::Italy);
    const std::pair<NewspaperData, const char*> stories[] = {
        {{TeamwinsLeague, rivals._clubID, -1, -1, {}, 0, rivals._currentLeague->_compID}, "#C8102E"},
        {{TournamentWin, Sample::OwnPlayer()._pID, spain, italy, "World Cup"}, "#E12E3B"},
    };
    for (const auto& [story, colour] : stories)
    {
        Newspaper::Queue(story);
        TickerTapeList::ShowNextMessage();
        Play("until @NewspaperPanel");
        const View page = *PanelManager::GetPanelByName("NewspaperPanel");
        EXPECT_THAT(page["newsImage"].As<engine::Picture>().Image(), testing::HasSubstr(colour));
        Play("tap #putDown\n wait 1");
    }
}
