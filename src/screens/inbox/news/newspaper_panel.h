#pragma once

#include "messages/paper/front_page.h"
#include "ui/panels/base_panel.h"

/// The front page of one of the two papers.
class NewspaperPanel : public BasePanel
{
public:
    using BasePanel::Dismiss;

    void Bind(engine::Binder& layout) override;
    /// Comes in if a headline is due. True for as long as a paper is open.
    bool TakeTurn();
    void Dismiss(bool calledByManager) override;
    void DismissCompleteEvent() override;

private:
    bool ShowHeadline(bool firstHeadline);
    void ShowStory();
    void ShowFillers();

    std::optional<FrontPage> _page;
};
