#include "screens/inbox/news/social_media_item.h"

#include "messages/social_media_news.h"
#include "presentation/people/avatar.h"

void SocialMediaItem::SetNewsItem(View row, const SocialMediaNewsEntry& newsItem)
{
    row["newsTxt"].Text(newsItem.GetNews());
    Avatar& avatar = row["avatar"].As<Avatar>();
    using enum SocialMediaEntryType;
    const auto is = [&](auto... kinds) { return ((newsItem.entryType == kinds) || ...); };
    newsItem.player ? avatar.SetFromPlayer(newsItem.player) : avatar.SetFromStaff(newsItem.staff);
    if (is(NewsBarManagerSacked, NewsBarInjury, NewsNoRenew))
        avatar.SetMood(Sitter::Mood::Neutral);
}
