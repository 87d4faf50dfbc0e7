#pragma once

#include "ui/panels/base_panel.h"

/// `<news-bar type="transfers">` or `"results"`: one line of news after the other, in a loop. A line comes in from the
/// right and rests to be read; one that is too long then rolls on to its end. Without news the bar takes no room.
class NewsBar : public PanelElement, public engine::Bound
{
public:
    enum class NewsType { transfers = 0, results = 1 };

    void Bind(engine::Binder& layout) override;
    /// Takes up the news as they are now. The line on show is read to its end, unless it speaks another language.
    void Startup();

protected:
    void ActivePanelUpdate() override;

private:
    void SetupNextString(float secondsGone);

    NewsType newsType = NewsType::transfers;
    std::vector<std::string> newsText;
    std::size_t stringsShown = 0;
    std::optional<float> _secondsOnShow;
    engine::Subscription _languageChanged;
};
