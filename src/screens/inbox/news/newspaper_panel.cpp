#include "screens/inbox/news/newspaper_panel.h"

#include "competitions/competition_manager.h"
#include "engine/text/text_util.h"
#include "messages/newspaper.h"
#include "messages/ticker_tape_list.h"
#include "presentation/news/league_snapshot_panel.h"
#include "presentation/people/avatar.h"
#include "presentation/people/avatar_3d.h"
#include "presentation/people/avatar_manager.h"
#include "presentation/sound/sound_manager.h"
#include "screens/inbox/news/social_media_item.h"
#include "show/account.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

static void Develop(const NewsPhoto& photo, Avatar& portrait)
{
    if (photo.player)
        portrait.SetFromPlayer(photo.player);
    else if (photo.staff)
        portrait.SetFromStaff(photo.staff);
    else if (photo.boardOf)
        portrait.SetFromBoard(photo.boardOf);
    else if (photo.fansOf)
        portrait.SetFromFans(photo.fansOf);
    else if (photo.isUser)
        portrait.SetFromUser();
    portrait.SetMood(Avatar3D::MoodAfter(photo.fortune));
}

/// They wave the colours of the nation or the manager's club in the photograph, or else those of the user's club.
static std::string CheeringFans(const NewsPhoto& photo)
{
    const Club& club = photo.staff && photo.staff->GetClub() ? *photo.staff->GetClub() : *MyClub();
    Ink first = Utils::HexToColor(club._color1), second = Utils::HexToColor(club._color2);
    if (int style = 0; photo.nation)
        AvatarManager::GetInternationalKit(*photo.nation, style, first, second);
    return fmt::format("room:CheeringFans {} {}", WordFor(first), WordFor(second));
}

void NewspaperPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Share", std::cref(Show::ShareScreenshot));
}

bool NewspaperPanel::TakeTurn() { return _page || ShowHeadline(true); }

bool NewspaperPanel::ShowHeadline(bool firstHeadline)
{
    _page = Newspaper::TakeFrontPage(firstHeadline);
    if (!_page)
        return false;
    BringIn();
    ShowStory();
    ShowFillers();
    SoundManager::Get().PlaySoundEffect(SFX::newshit);
    return true;
}

/// In capitals, except in Turkish, whose İ would make other names of foreign ones, and in Chinese and Korean, which
/// have none: there only foreign names would shout.
static std::string AsHeadline(const std::string& text)
{
    const std::string& language = engine::Terms::Language();
    return language == "tr" || language == "ko" || language == "zh-CN" ? text : engine::UpperCase(text);
}

void NewspaperPanel::ShowStory()
{
    const View screen = *this;
    const bool isTabloid = _page->paper == 0;
    screen["sheet"].Mark("tabloid", isTabloid);
    screen["masthead"].Term(isTabloid ? "NewspaperTabloid" : "NewspaperBroadsheet");
    screen["date"].Term("NewspaperTitlePageAndDate", Utils::ToLongDateString(DateManager::gameDate));
    screen["headline"].Text(AsHeadline(_page->headline));
    screen["subText1"].Text(AsHeadline(_page->subHeading));
    screen["newsImage"].Image(_page->scene == NewsScene::Crowd
                                  ? CheeringFans(_page->photo)
                                  : "news/" + std::to_string(static_cast<int>(_page->scene)));
    Develop(_page->photo, screen["avatar"].Show(!_page->photo.IsEmpty()).As<Avatar>());
    screen["columns"].ScrollTo(0);
}

void NewspaperPanel::ShowFillers()
{
    const View screen = *this;
    screen["league"].As<LeagueSnapshotPanel>().RefreshPanel();

    const std::vector<SocialMediaNewsEntry> gossip = _page->DrawGossip();
    screen["transferNewsBox"].Show(!gossip.empty());
    screen["gossip"].Rows(gossip, SocialMediaItem::SetNewsItem);

    const std::vector<Fixture*> results = gossip.empty() ? FrontPage::DrawResults() : std::vector<Fixture*>();
    screen["resultsBox"].Show(!results.empty());
    screen["results"].Rows(results, [](View row, const Fixture* match) {
        for (const bool isHome : {true, false})
            row[isHome ? "home" : "away"].Text(match->GetScoreText(isHome))["label"].Text(
                (isHome ? match->_homeTeam : match->_awayTeam)->_clubName);
        row["venue"].Text(CompetitionManager::GetFixtureVenue(*match));
    });

    const Staff* guest = FrontPage::DrawInterview();
    if (screen["interview"].Show(guest).IsShown())
    {
        screen["interviewName"].Text(guest->_name);
        screen["interviewManager"].As<Avatar>().SetFromStaff(guest);
    }
}

void NewspaperPanel::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    if (calledByManager && _page)
        _page->OnDismissHeadline();
}

void NewspaperPanel::DismissCompleteEvent()
{
    BasePanel::DismissCompleteEvent();
    if (!ShowHeadline(false))
        TickerTapeList::ShowNextMessage();
}
