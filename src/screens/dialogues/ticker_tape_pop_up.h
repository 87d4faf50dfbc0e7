#pragma once

#include "engine/core/random.h"
#include "messages/ticker_tape_entry.h"
#include "show/dialogues.h"
#include "ui/panels/base_panel.h"

class View;

/// Somebody speaks, and the user answers. It stays up for as long as there is a next one who wants a word.
class TickerTapePopUp : public BasePanel
{
public:
    using BasePanel::BringIn;
    using BasePanel::Dismiss;

    /// False, with nothing changed, when the message has nothing to say.
    bool ShowMessage(const TickerTapeEntry& entry);
    DialoguePopUpState State() const;

    void OnAccept(int acceptBtnNumber);
    void OnDecline();
    void OnClickThrough();

    void BringIn(bool calledByManager) override;
    void Dismiss(bool calledByManager) override;
    void DismissCompleteEvent() override;
    /// The back key gives the back button's answer, where there is one.
    void GoBack() override;

protected:
    void Created() override;
    void ActivePanelUpdate() override;

private:
    bool IsSocial() const;
    /// The conversation, or the card of a post.
    View Overlay();
    bool CanSamePanelBeUsed(const TickerTapeEntry& nextEntry) const;
    void UpdatePopup();
    void StartTickerTape(std::string words);
    void OnSpeechFinished();
    void SetUpActionBtns();
    void MoveOn();

    TickerTapeEntry thisEntry;
    bool showingMsg = false;
    bool speechFinished = false;
    bool _gaveWayToScreen = false; // those who still wait do so until the user is home again
    engine::Subscription _backFromExchange;
    engine::RandomStream _chance; // of rooms, which must not change how a career goes
};
