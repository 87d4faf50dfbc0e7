#pragma once

#include "show/dialogues.h"
#include "show/start.h"
#include "ui/panels/base_panel.h"

/// Something to read between two scenes: after a match what people say about it, otherwise a piece of advice.
class LoadingScreenMessage : public BasePanel
{
public:
    static constexpr float messageDisplayTime = 2.5f;

    void SetupLoadingMessage(SceneID prevScene, SceneID nextScene);
    bool ReadyForTransition() const { return timeOnScreen >= messageDisplayTime; }

protected:
    void ActivePanelUpdate() override;

private:
    bool ShowTweets(Fixture& match);
    SocialCard* ShowCard(const char* place, SocialCard::TweetType type, Fixture& match);
    bool ChooseOwnHint();

    SocialCard* _leadingCard = nullptr; // the fan's or the player's; it lives as long as this screen
    float timeOnScreen = 0;
};
