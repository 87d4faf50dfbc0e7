#include "screens/inbox/news/social_media_news_panel.h"

#include "competitions/competition_manager.h"
#include "messages/social_media_news.h"
#include "presentation/emblems/club_badge.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/news/news_bar.h"
#include "screens/inbox/news/social_media_item.h"
#include "show/players.h"
#include "show/staff.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/player.h"

static void ShowPost(View row, const SocialMediaNewsEntry& post)
{
    SocialMediaItem::SetNewsItem(row, post);
    row["club"].As<ClubBadge>().SetBadge(post.club1);
    row["when"].Term(post.daysInFeed == 0   ? "LeagueNewsToday"
                     : post.daysInFeed == 1 ? "LeagueNewsYesterday"
                                            : "LeagueNewsDaysAgo",
                     post.daysInFeed);
    row.OnClick([post] {
        if (!post.player)
            Show::StaffProfile(post.staff);
        else if (!post.player->IsRetired())
            Show::PlayerProfile(post.player);
    });
}

void SocialMediaNewsPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager || !MyClub() || !MyClub()->_currentLeague)
        return;
    const View screen = *this;
    const CompetitionID league = MyClub()->_currentLeague->_compID;
    screen["page"]["title"].Term("LgeNews", CompetitionManager::GetCompetitionName(league));
    screen["compBadge"].As<CompetitionBadge>().SetCompetition(league);
    screen["newsBar"].As<NewsBar>().Startup();

    const auto& feed = SocialMediaNews::GetNewsFeed();
    screen["newsFeed"].Rows(std::vector(feed.rbegin(), feed.rend()), ShowPost);
    screen["newsFeed"].ScrollTo(0);
    const SocialMediaNewsEntry* biggest = SocialMediaNews::GetBiggestNewsStory();
    if (screen["biggest"].Show(biggest).IsShown())
        ShowPost(screen["biggest"], *biggest);
}
