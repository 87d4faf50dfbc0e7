#include "screens/match_day/press/social_media_tweets.h"

#include "engine/ui/layout/layout.h"
#include "engine/ui/layout/theme.h"
#include "engine/ui/text.h"
#include "messages/press/social_post.h"
#include "presentation/people/avatar.h"
#include "ui/kit/view.h"
#include "world/records/club.h"
#include "world/records/fixture.h"
#include "world/records/staff.h"
#include "world/util/utils.h"

SocialCard* SocialMediaTweets::BuildBelow(engine::Node& parent, TweetType type)
{
    auto& card = View(engine::Layout::BuildText(R"(<column grow="1"> <social-post grow="1"/> </column>)", parent))
                     .As<SocialMediaTweets>();
    card.tweetType = type;
    return &card;
}

bool SocialMediaTweets::SetTweet(Fixture* fixture, Club* myClub)
{
    const std::optional<SocialPost> post = SocialPost::Write(tweetType, *fixture, *myClub);
    const View card = View(*this).Show(post.has_value());
    if (!post)
        return false;
    card["name"].Text(post->name);
    card["handle"].Text(post->handle);
    card["tweet"].MarkedText(SetTweetColours(post->text));
    card.Mark("press", tweetType == TweetType::press);

    Avatar& face = card["face"].As<Avatar>();
    post->player ? face.SetFromPlayer(post->player) : face.SetFromStaff(post->staff);
    if (tweetType == TweetType::fans) // in a replica shirt
        face.SetPlayerClothes(myClub->_kitStyle + 1, Utils::HexToColor(myClub->_color1),
                              Utils::HexToColor(myClub->_color2));
    if (const Club* winner = fixture->GetWinner(); winner != myClub)
        face.SetMood(winner ? Sitter::Mood::Cross : Sitter::Mood::Neutral);
    _chance.Seed(post->text.size());
    _counts = {post->comments, post->retweets, post->likes};
    ShowCounts();
    Shrink();
    return true;
}

void SocialMediaTweets::CancelLerp()
{
    StartLerp(true);
    SetScale(1);
}

std::string SocialMediaTweets::SetTweetColours(std::string_view tweetStr)
{
    const std::size_t from = tweetStr.find('@');
    if (from == std::string_view::npos)
        return engine::Text::Unmarked(tweetStr);
    const std::size_t to = std::min(tweetStr.find(' ', from), tweetStr.size());
    return engine::Text::Unmarked(tweetStr.substr(0, from)) +
           engine::Text::Colored(tweetStr.substr(from, to - from), engine::Theme::Get("neutral")) +
           SetTweetColours(tweetStr.substr(to));
}

void SocialMediaTweets::Step()
{
    MessageCard::Step();
    for (int& count : _counts)
        if (HasGrown() && _chance.Below(0, 100) == 0)
        {
            count += _chance.Between(0, 4);
            ShowCounts();
        }
}

void SocialMediaTweets::ShowCounts() const
{
    const View card = *this;
    card["comments"].Text(_counts[0]);
    card["retweets"].Text(_counts[1]);
    card["likes"].Text(_counts[2]);
}
