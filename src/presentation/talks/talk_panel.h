#pragma once

#include "ui/panels/base_panel.h"

class Talks;

/// Shows `Talks`: a <figure id="speaker">, his words in a <speech id="line">, which a tap on it completes, and the
/// buttons "decline" and "accept". It leaves when they are over.
class TalkPanel : public BasePanel
{
public:
    void Bind(engine::Binder& layout) override;
    void GoBack() override;

protected:
    /// None before the first and after the last.
    virtual Talks* GetTalks() = 0;
    /// In every frame, and after every answer.
    virtual void ShowTalks();
    /// Without the two buttons, for talks that have others.
    void ShowSpeech();
    virtual void TalksEnded() { Dismiss(); }
    void Answer(const std::function<void()>& answer);
    void ActivePanelUpdate() override;

private:
    void Follow();
};
