#include "presentation/talks/talk_panel.h"

#include "engine/scene/stage.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/pointer.h"
#include "engine/ui/rect.h"
#include "engine/ui/text.h"
#include "presentation/people/avatar_3d.h"
#include "transfers/deals/talks.h"
#include "ui/kit/motion/typing.h"
#include "ui/kit/view.h"

constexpr double kSecondsToReadTerms = 2;

void TalkPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("ClickThrough", [this] {
        if (Talks* talks = GetTalks(); talks && talks->IsSpeaking())
            talks->FinishSpeaking();
    });
}

void TalkPanel::GoBack()
{
    Answer([this] { GetTalks()->Leave(); });
}

/// Who had scrolled down to the figures doesn't miss the reply.
static void BringWordsIntoSight(View line)
{
    if (auto* page = line.GetNode().GetAbove<engine::ScrollView>())
        page->ScrollTo(line.As<engine::Rect>());
}

void TalkPanel::Answer(const std::function<void()>& answer)
{
    if (!IsShown() || !GetTalks() || GetTalks()->IsOver())
        return;
    IgnoreDoubleTap();
    answer();
    Follow();
    if (!IsShown() || !GetTalks())
        return;
    BringWordsIntoSight(View(*this)["line"]);
    engine::Control* focused = engine::Control::Focused();
    if (focused && GetTalks()->IsSpeaking())
        focused->DropFocus(); // the next answer is to other words, and the button may say so
}

void TalkPanel::ActivePanelUpdate()
{
    if (!IsShown() || !GetTalks())
        return;
    GetTalks()->Update(static_cast<float>(engine::Time::FrameSeconds()));
    Follow();
}

void TalkPanel::Follow()
{
    if (GetTalks()->IsOver())
        return TalksEnded();
    ShowTalks();
    if (GetTalks()->timeOnScreen == 0 && !GetTalks()->acceptButton.empty()) // he has just begun to speak
        engine::Pointer::IgnoreClickFromBefore(kSecondsToReadTerms);
}

/// The last words stay in sight while he is silent.
void TalkPanel::ShowSpeech()
{
    const Talks& talks = *GetTalks();
    const View screen = *this, words = screen["line"]["text"];
    if (!talks.displayText.empty())
    {
        screen["line"].Show();
        words.Text(talks.displayText);
    }
    auto& text = words.As<engine::Text>();
    talks.IsSpeaking() ? kit::ShowLetters(text, talks.VisibleCharacters()) : text.SetShownCharacters(-1);
    auto& figure = screen["speaker"].As<Avatar3D>();
    figure.SetMood(Avatar3D::Mood::Neutral); // good and bad news come in one breath
    figure.SetSpeaking(talks.IsSpeaking());
}

void TalkPanel::ShowTalks()
{
    ShowSpeech();
    const Talks& talks = *GetTalks();
    const View screen = *this;
    for (const auto& [id, term] : {std::pair("decline", &talks.backButton), std::pair("accept", &talks.acceptButton)})
        if (screen[id].Show(!term->empty()).IsShown())
            screen[id].Term(*term);
}
