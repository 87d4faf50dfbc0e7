#include "presentation/news/news_bar.h"

#include "engine/scene/stage.h"
#include "engine/ui/rect.h"
#include "engine/ui/text.h"
#include "engine/ui/tweener.h"
#include "messages/news_lines.h"
#include "ui/kit/view.h"

static constexpr float kSecondsToArrive = 0.25f, kSecondsAtRest = 2.5f, scrollSpeed = -60;

void NewsBar::Bind(engine::Binder& layout)
{
    newsType = static_cast<NewsType>(layout.Values().Word("type", {"transfers", "results"}));
    _languageChanged = engine::Terms::LanguageChanged.Subscribe([this] { _secondsOnShow.reset(); });
}

void NewsBar::Startup()
{
    std::vector<std::string> latest =
        newsType == NewsType::transfers ? NewsLines::OfTransfers() : NewsLines::OfResults();
    if (std::exchange(newsText, std::move(latest)) != newsText)
        stringsShown = 0;
    View(*this)["bar"].Show(!newsText.empty());
    if (!_secondsOnShow || newsText.empty())
        SetupNextString(kSecondsToArrive); // the first is there at once
}

void NewsBar::SetupNextString(float secondsGone)
{
    _secondsOnShow = newsText.empty() ? std::nullopt : std::optional(secondsGone);
    if (_secondsOnShow)
        View(*this)["line"].Text(newsText[stringsShown++ % newsText.size()]);
}

void NewsBar::ActivePanelUpdate()
{
    if (!_secondsOnShow || !Get<engine::Rect>()->IsSeen())
        return;
    auto& line = View(*this)["line"].As<engine::Rect>();
    const float window = line.Parent()->Width();
    const auto& text = *line.Get<engine::Text>();
    const float length = text.PreferredWidth(), hidden = std::max(length - window, 0.0f);
    *_secondsOnShow += static_cast<float>(engine::Time::FrameSeconds());
    if (*_secondsOnShow > 2 * kSecondsAtRest - hidden / scrollSpeed)
    {
        const bool staysOn = hidden == 0 && newsText[stringsShown % newsText.size()] == text.GetText();
        return SetupNextString(staysOn ? kSecondsToArrive : 0); // the only news needn't come in again
    }

    const float arriving =
        window * (1 - engine::Tweener::Ease(engine::Tweener::Type::Cubic_EaseOut, *_secondsOnShow / kSecondsToArrive));
    const float rolled = std::clamp((*_secondsOnShow - kSecondsAtRest) * scrollSpeed, -hidden, 0.0f);
    line.PutAt({arriving + rolled, 0}, {length + 1, line.Parent()->Height()});
}
