#include "screens/dialogues/ticker_tape_pop_up.h"

#include "calendar/game_controller.h"
#include "engine/core/guard.h"
#include "engine/text/terms.h"
#include "engine/text/text_util.h"
#include "engine/ui/controls/control.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "messages/dialogues/dialogues.h"
#include "messages/ticker_tape_list.h"
#include "presentation/people/avatar.h"
#include "presentation/sound/sound_manager.h"
#include "screens/dialogues/speaker_card.h"
#include "show/hub.h"
#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"

constexpr float kSecondsToSpeak = 0.3f;

bool TickerTapePopUp::ShowMessage(const TickerTapeEntry& entry)
{
    std::optional<std::string> words = TickerTapeEntry::GetMessage(entry);
    if (!words)
        return false;
    if (GameController* game = GameController::Instance())
        game->HaltAdvance();
    const bool goesOn = CanSamePanelBeUsed(entry);
    TickerTapeList::onScreen = thisEntry = entry;
    showingMsg = true;
    _gaveWayToScreen = false;
    BringIn();
    IgnoreDoubleTap(); // the same buttons have other answers
    if (engine::Control* focused = engine::Control::Focused())
        focused->DropFocus(); // which was led to one of the last
    if (!goesOn)
        UpdatePopup();
    StartTickerTape(std::move(*words));
    return true;
}

DialoguePopUpState TickerTapePopUp::State() const
{
    return showingMsg   ? DialoguePopUpState::Showing
           : IsActive() ? DialoguePopUpState::Between
                        : DialoguePopUpState::Closed;
}

bool TickerTapePopUp::IsSocial() const
{
    return Dialogues::GetTickerTapeOverlayType(thisEntry.panelType) == TickerTapeEntry::TickerTapeOverlayType::social;
}

View TickerTapePopUp::Overlay() { return View(*this)[IsSocial() ? "social" : "standard"]; }

bool TickerTapePopUp::CanSamePanelBeUsed(const TickerTapeEntry& nextEntry) const
{
    return IsShown() && nextEntry.HasSameSpeakerAs(thisEntry) &&
           Dialogues::GetTickerTapeOverlayType(nextEntry.panelType) ==
               Dialogues::GetTickerTapeOverlayType(thisEntry.panelType);
}

void TickerTapePopUp::UpdatePopup()
{
    const View screen = *this;
    const SpeakerCard speaker = SpeakerCard::Of(thisEntry);
    screen["standard"].Show(!IsSocial());
    screen["social"].Show(IsSocial());
    Overlay()["title"].Text(speaker.name);
    Overlay()["subtitle"].Text(speaker.role);
    if (IsSocial())
    {
        auto& face = screen["face"].As<Avatar>();
        speaker.isFan ? face.SetFromFans(MyClub()) : face.SetFromSeed(speaker.seed);
        face.SetMood(Avatar3D::MoodAfter(Dialogues::GetTemper(thisEntry)));
        return;
    }
    screen["you"].As<Avatar>().SetFromUser();
    auto& figure = screen["speaker"].As<Avatar3D>();
    speaker.player ? figure.SetFromPlayer(speaker.player) : figure.SetFromSeed(speaker.seed, speaker.club);
    figure.SetBackground(speaker.rooms[static_cast<std::size_t>(_chance.Between(0, 1))]);
}

void TickerTapePopUp::StartTickerTape(std::string words)
{
    SoundManager::Get().PlaySoundEffect(SFX::tweet);
    speechFinished = IsSocial();
    SetUpActionBtns();
    const View screen = *this;
    if (IsSocial())
    {
        screen["post"].Text(std::move(words));
        return;
    }
    auto& figure = screen["speaker"].As<Avatar3D>();
    figure.SetMood(Avatar3D::MoodAfter(Dialogues::GetTemper(thisEntry)));
    figure.SetSpeaking(true);
    screen["talk"]["body"].ScrollTo(0);
    const auto letters = static_cast<float>(std::max<std::size_t>(engine::CharacterCount(words), 1));
    screen["words"].Type(std::move(words), kSecondsToSpeak / letters, [this] { OnSpeechFinished(); });
}

void TickerTapePopUp::OnSpeechFinished()
{
    speechFinished = true;
    View(*this)["speaker"].As<Avatar3D>().SetSpeaking(false);
    SetUpActionBtns();
    if (Dialogues::GetAnswers(thisEntry).size() > 1)
        engine::Pointer::IgnoreHastyClick();
}

void TickerTapePopUp::OnClickThrough() { View(*this)["words"].FinishTyping(); }

/// They hold their places while he speaks, so that nothing jumps.
void TickerTapePopUp::SetUpActionBtns()
{
    const View screen = *this;
    std::vector<DialogueAnswer> answers = Dialogues::GetAnswers(thisEntry);
    if (answers.empty()) // the day that was ending has settled the matter
        answers.push_back({0, engine::Terms::Get("ButtonOkay")});
    const auto costs = [](const DialogueAnswer& answer) {
        return answer.price.coins > 0 || answer.price.directorPoints > 0;
    };
    screen["purse"].Show(std::ranges::any_of(answers, costs));
    screen[IsSocial() ? "replies" : "answers"].Rows(answers, [=, this](View row, const DialogueAnswer& answer) {
        row.Text(answer.caption).Usable(speechFinished).OnClick([this, button = answer.button] { OnAccept(button); });
        if (IsSocial())
            return;
        row["coins"].Coins(answer.price.coins);
        row["points"].DirectorPoints(answer.price.directorPoints);
        row.Style(costs(answer) ? "deliberate" : "");
    });
}

/// The rich pay more, so a visit to the exchange may have changed the price.
void TickerTapePopUp::Created()
{
    BasePanel::Created();
    _backFromExchange = Show::PurchaseCoinPopUpDismissed.Subscribe([this] {
        if (!showingMsg)
            return;
        if (const auto words = TickerTapeEntry::GetMessage(thisEntry))
            View(*this)["words"].Text(*words);
        SetUpActionBtns();
    });
}

void TickerTapePopUp::ActivePanelUpdate()
{
    using engine::Input;
    const auto touches = Input::Touches();
    const bool isTapped = Input::IsHeld(engine::MouseButton::Left) ||
                          (!touches.empty() && touches.front().phase == engine::TouchPhase::Began);
    if (showingMsg && !speechFinished && isTapped)
        OnClickThrough();
}

void TickerTapePopUp::OnDecline() { OnAccept(DialogueAnswer::kBack); }

void TickerTapePopUp::GoBack()
{
    if (!thisEntry.backBtnText.empty())
        OnDecline();
}

void TickerTapePopUp::OnAccept(int acceptBtnNumber)
{
    if (!showingMsg || !speechFinished)
        return;
    TickerTapeList::onScreen.reset();
    DialogueOutcome outcome; // an answer that breaks off is not given a second time
    engine::Guard(std::source_location::current(), [&] { outcome = Dialogues::OnAccept(thisEntry, acceptBtnNumber); });

    _gaveWayToScreen = outcome.next == DialogueOutcome::Next::Close;
    if (_gaveWayToScreen)
        Dismiss();
    else if (outcome.next == DialogueOutcome::Next::Stay)
        TickerTapeList::onScreen = thisEntry;
    else
        MoveOn();
    if (!outcome.show)
        return;
    const std::size_t waiting = TickerTapeList::tickerMessages.size();
    PanelManager::OpenInFront(outcome.show);
    if (TickerTapeList::tickerMessages.size() > waiting) // the screen has a question of its own
        _gaveWayToScreen = false;
}

/// Who has more to say goes on at once. Anybody else waits for his turn among the hub's pop-ups.
void TickerTapePopUp::MoveOn()
{
    showingMsg = false;
    if (const TickerTapeEntry* next = TickerTapeList::GetNextEntryToShow(); next && CanSamePanelBeUsed(*next))
        ShowMessage(TickerTapeList::Take(*next));
    else if (next)
        TickerTapeList::ShowNextMessage();
    if (!showingMsg)
        Dismiss();
}

void TickerTapePopUp::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (calledByManager)
        Show::NavButtons(false);
}

void TickerTapePopUp::Dismiss(bool calledByManager)
{
    BasePanel::Dismiss(calledByManager);
    showingMsg = false;
    TickerTapeList::onScreen.reset();
}

void TickerTapePopUp::DismissCompleteEvent()
{
    Show::NavButtons(true);
    BasePanel::DismissCompleteEvent();
    if (!_gaveWayToScreen)
        TickerTapeList::ShowNextMessage();
}
