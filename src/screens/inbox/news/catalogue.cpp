#include "ui/panels/catalogue.h"

#include "competitions/fixtures/fixture_manager.h"
#include "engine/core/random.h"
#include "messages/newspaper.h"
#include "messages/samples/samples.h"
#include "messages/ticker_tape_list.h"
#include "screens/inbox/news/newspaper_panel.h"
#include "screens/inbox/news/social_media_news_panel.h"
#include "show/dialogues.h"
#include "show/inbox.h"
#include "ui/panels/samples.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/player.h"

static void PrintNow(const NewspaperData& headline)
{
    Newspaper::ClearNewspaperHeadlines();
    Newspaper::AdvanceDay();
    Newspaper::Queue(headline);
    TickerTapeList::ShowNextMessage();
}

static void PrintNow(NewsPaperHeadline kind, int first, int second = -1)
{
    PrintNow({kind, first, second, -1, Sample::OwnClub().GetGroundName()});
}

/// The last that was won or lost: on the morning after it, and on a page that has room for other results.
static void PrintLastMatch()
{
    const auto played = FixtureManager::GetLastXFixturesForClub(Sample::OwnClub()._clubID, 0, true);
    const auto decided = std::ranges::find_if(played, &Fixture::GetWinner);
    const Fixture& match = decided == played.end() ? Sample::LastMatch() : **decided;
    DateManager::SetDate(match.GetMatchDate().AddDays(1));
    engine::Random::Script({0, 0, 0, 99});
    PrintNow(match.GetWinner() == &Sample::OwnClub() ? NewsPaperHeadline::NewsHeadlineScoreWin
                                                     : NewsPaperHeadline::NewsHeadlineScoreLose,
             match._gameID, Sample::OwnPlayer()._pID);
}

static void MakeBusyWeek()
{
    using enum SocialMediaEntryType;
    Club *ours = &Sample::OwnClub(), *theirs = &Sample::OtherClub();
    SocialMediaNews::NewMessage(NewsBarManagerSacked, theirs, nullptr, nullptr,
                                theirs->GetStaffMember(StaffType::Manager), 0);
    SocialMediaNews::AdvanceDay();
    SocialMediaNews::NewMessage(NewsBarTransfer, ours, theirs, &Sample::OwnPlayer(), nullptr, 12'500'000);
    SocialMediaNews::NewMessage(NewsNoRenew, theirs, nullptr, &Sample::OtherPlayer(), nullptr);
    SocialMediaNews::AdvanceDay();
    SocialMediaNews::NewMessage(NewsBarEndofSeason, theirs, ours, &Sample::OtherPlayer(PlayingPosition::GK), nullptr);
    SocialMediaNews::NewMessage(NewsBarYouthPromoted, ours, nullptr, &Sample::OwnPlayer(PlayingPosition::CB), nullptr);
}

static void LetItAllBeForgotten()
{
    while (!SocialMediaNews::GetNewsFeed().empty())
        SocialMediaNews::AdvanceDay();
}

static void PrintSigning()
{
    MakeBusyWeek();
    DateManager::SetDate(Date(DateManager::gameDate.Year() + 1, 1, 20));
    engine::Random::Script({0, 0, 1});
    PrintNow(NewsPaperHeadline::BigSigning, Sample::OwnPlayer()._pID, 12'500'000);
}

static void ListNews(Catalogue& area)
{
    // clang-format off
    area.Screen<NewspaperPanel>(Layer::PopUp, SceneID::Hub).SetUp([](auto&) { PrintLastMatch(); })
        .ForEach<NewsPaperHeadline>([](auto&, NewsPaperHeadline kind) {
            PrintNow(samples::HeadlineOf(kind, Sample::LastMatch()));
        })
        .Variant("gossip").SetUp([](auto&) { PrintSigning(); })
        .Variant("sacked").From("jobless")
            .SetUp([](auto&) { PrintNow(NewsPaperHeadline::ContactDismissed, Sample::OwnClub()._clubID); });
    area.Screen<SocialMediaNewsPanel>(Layer::Main, SceneID::Hub).Before(MakeBusyWeek)
        .Variant("quiet").Before(LetItAllBeForgotten);
    // clang-format on
    area.Answer(Show::TurnOfHeadline, &NewspaperPanel::TakeTurn);
    area.Answer<SocialMediaNewsPanel>(Show::LeagueNews);
    area.Step("busy-week", [](const std::string&) { MakeBusyWeek(); });
}

static const Catalogue::Entry kNews("inbox/news", ListNews);
