/*
 * Fills the panel with a question and keeps the deed in _doIt until the "Do" action runs it.
 */
#include "ui/kit/pages/confirmation.h"

#include "ui/kit/view.h"
#include "ui/panels/panel_manager.h"

void Confirmation::Ask(std::string_view title, const std::string& text, std::string_view deed,
                       std::function<void()> doIt)
{
    Confirmation& question = *PanelManager::Get<Confirmation>();
    const View screen = question;
    screen["popUp"]["title"].Term(title);
    screen["consequence"].Text(text);
    screen["deed"].Term(deed);
    question._doIt = std::move(doIt);
    question.BringIn();
}

void Confirmation::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Do", [this] {
        Dismiss();
        // Taken out first, so it runs once and may itself call Ask.
        if (const std::function<void()> doIt = std::exchange(_doIt, {}))
            doIt();
    });
}
