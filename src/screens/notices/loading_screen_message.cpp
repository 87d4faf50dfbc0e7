#include "screens/notices/loading_screen_message.h"

#include "calendar/game_controller.h"
#include "engine/core/random.h"
#include "engine/scene/stage.h"
#include "engine/ui/picture.h"
#include "engine/ui/text.h"
#include "show/hub.h"
#include "ui/kit/view.h"
#include "world/records/fixture.h"

static bool TossCoin() { return engine::Random::Between(0, 99) <= 49; }

/// Today's match, when it is over and counted for something, and the user isn't just visiting his ground or the editor.
static Fixture* MatchToTalkAbout(SceneID prevScene, SceneID nextScene)
{
    const auto isVisit = [](SceneID scene) { return scene == SceneID::Stadium || scene == SceneID::EditorAndComps; };
    const GameController* game = GameController::Instance();
    Fixture* match = game && MyClub() ? game->GetTodaysFixture() : nullptr;
    if (!match || !match->_played || isVisit(prevScene) || isVisit(nextScene))
        return nullptr;
    return match->_fixtureType == FixtureType::Friendly || match->_fixtureType == FixtureType::U23 ? nullptr : match;
}

void LoadingScreenMessage::SetupLoadingMessage(SceneID prevScene, SceneID nextScene)
{
    const View screen = *this;
    for (const char* place : {"fanTweet", "playerTweet", "staffTweet"})
        screen[place].Show(false);
    _leadingCard = nullptr;

    Fixture* match = MatchToTalkAbout(prevScene, nextScene);
    const bool showsTweets = match && ShowTweets(*match);
    const bool showsHint = !match && ChooseOwnHint();
    screen["hint"].Show(showsHint);
    screen["tip"].Show(!showsTweets && !showsHint);
    timeOnScreen = 0;
}

// A fan or a player speaks, whoever has something to say, and one of the staff besides.
bool LoadingScreenMessage::ShowTweets(Fixture& match)
{
    using enum SocialCard::TweetType;
    const bool fanFirst = TossCoin();
    if (fanFirst)
        _leadingCard = ShowCard("fanTweet", fans, match);
    if (!_leadingCard)
        _leadingCard = ShowCard("playerTweet", player, match);
    if (!_leadingCard && !fanFirst)
        _leadingCard = ShowCard("fanTweet", fans, match);
    return ShowCard("staffTweet", staff, match) || _leadingCard;
}

SocialCard* LoadingScreenMessage::ShowCard(const char* place, SocialCard::TweetType type, Fixture& match)
{
    const View holder = View(*this)[place].Show();
    SocialCard* card = holder.GetNode().GetBelow<SocialCard>();
    if (!card)
        card = Show::NewSocialCard(holder.GetNode(), type);
    if (!card || !card->SetTweet(&match, MyClub()))
    {
        holder.Show(false);
        return nullptr;
    }
    card->CancelLerp();
    return card;
}

bool LoadingScreenMessage::ChooseOwnHint()
{
    const View screen = *this;
    return GameController::Instance() && MyClub() &&
           Show::RandomTip(screen["hintImg"].As<engine::Picture>(), screen["hintText"].As<engine::Text>()) &&
           TossCoin();
}

void LoadingScreenMessage::ActivePanelUpdate()
{
    if (!_leadingCard || _leadingCard->CanAdvance())
        timeOnScreen += static_cast<float>(engine::Time::FrameSeconds());
    View(*this)["progress"].Value(std::min(timeOnScreen, messageDisplayTime), messageDisplayTime);
}
