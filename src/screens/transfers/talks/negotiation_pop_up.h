#pragma once

#include "presentation/people/avatar_3d.h"
#include "presentation/talks/talk_panel.h"
#include "show/hub.h"
#include "transfers/deals/talks.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"

#include <memory>

class Player;

/// The head of a pop-up "talks": the deal as its title, and a portrait "face" and a "rating" of whom it is about.
void ShowDealFor(View screen, const char* title, const Player& player);
/// The figure "speaker" on the "stage", and in the <negotiator> "table" his name and for whom he speaks.
void ShowNegotiator(View screen, const Speaker& speaker);
/// The rules know the steps and the limits, so a press only tells them its direction.
void ForwardSteps(View stepper, std::function<void(bool goingUp)> step);
void ShowFigure(View stepper, const Stepper& figure, std::string words, bool isAdjustable);

/// Shows one kind of talks from their beginning to their end, and then sends the user where they say.
template <std::derived_from<Talks> Kind>
class NegotiationPopUp : public TalkPanel
{
public:
    void DismissCompleteEvent() override
    {
        TalkPanel::DismissCompleteEvent();
        if (!IsShown())
            _talks.reset();
    }

protected:
    using Mood = Avatar3D::Mood;

    /// Talks that are off from the start have told the user why, and nothing opens.
    template <class... Arguments>
    void Begin(Arguments&&... arguments)
    {
        if (IsShown())
            return;
        auto talks = std::make_unique<Kind>(std::forward<Arguments>(arguments)...);
        if (talks->IsOver())
            return;
        _talks = std::move(talks);
        View(*this)["line"]["text"].Text("…");
        ShowNegotiator(*this, _talks->speaker);
        ShowSubject();
        ShowTalks();
        BringIn();
    }
    /// What stays the same throughout.
    virtual void ShowSubject() = 0;
    void ShowMood(Mood mood) { View(*this)["speaker"].template As<Avatar3D>().SetMood(mood); }

    void OnButton(engine::Binder& layout, const std::string& action, void (Kind::*answer)())
    {
        layout.On(action, [this, answer] { Answer([&] { std::invoke(answer, *_talks); }); });
    }
    void OnSteps(const char* stepper, void (Kind::*decrease)(), void (Kind::*increase)())
    {
        ForwardSteps(View(*this)[stepper], [=, this](bool goingUp) {
            if (!_talks || _talks->IsOver())
                return;
            std::invoke(goingUp ? increase : decrease, *_talks);
            ShowTalks();
        });
    }

    Talks* GetTalks() override { return _talks.get(); }
    void TalksEnded() override
    {
        const bool goesHome = _talks->ending == Talks::Ending::Home;
        Dismiss();
        if (!goesHome)
            return;
        PanelManager::DismissOverlays();
        Show::HomeScreen();
    }

    std::unique_ptr<Kind> _talks;
};
