#include "ui/kit/input/choice.h"

#include "ui/kit/view.h"

using engine::Toggle;

namespace kit
{
static const std::string& LabelOf(const Toggle& toggle) { return View(toggle)["text"].As<engine::Text>().GetText(); }

void Choice::Bind(engine::Binder& layout)
{
    layout.Get("options", _options);
    layout.GetIfThere("pages", _pages);
    layout.GetIfThere("text", _text);
    layout.GetIfThere("folded", _folded);
    _action = layout.Values().ActionOf("on-change");
    layout.On("StepChoice", [this](int way) {
        if (const int next = NextOffered(way); next >= 0)
            _toggles[next]->SetOn(true);
    });
    _toggles = _options->GetAllBelow<Toggle>();
    _written = _toggles.size();
    Listen();
}

void Choice::Shape(engine::LayoutValues& values)
{
    const bool spread = values.Bool("spread", false);
    if (std::exchange(_spread, spread) != spread && _options)
        ShowChoice();
}

void Choice::SetOptions(const std::vector<std::string>& texts)
{
    View(*_options).Rows(texts, [](View option, const std::string& text) { option.Text(text); });
    _toggles = _options->GetAllBelow<Toggle>();
    for (std::size_t i = _written + texts.size(); i < _toggles.size(); ++i)
        _toggles[i]->SetOnQuietly(false);
    _toggles.resize(_written + texts.size());
    Listen();
}

void Choice::Listen()
{
    const engine::ToggleGroup* group = _options->Get<engine::ToggleGroup>();
    if (group && !group->MayBeEmpty() && Chosen() < 0 && !_toggles.empty())
        _toggles.front()->SetOnQuietly(true);
    _listeners.Leave();
    for (int i = 0; i < std::ssize(_toggles); ++i)
        _listeners += _toggles[i]->Changed.Subscribe([this, group, i](bool on) {
            if (on || !group)
                Tell(i);
            else if (Chosen() < 0)
                Tell(-1);
        });
    if (_folded)
        _listeners += _folded->Changed.Subscribe([this](int index) { _toggles.at(index)->SetOn(true); });
    if (_folded || _text)
        _listeners += engine::Terms::LanguageChanged.Subscribe([this] { ShowChoice(); });
    ShowChoice();
}

int Choice::Chosen() const
{
    const auto chosen = std::ranges::find_if(_toggles, &Toggle::IsOn);
    return chosen == _toggles.end() ? -1 : static_cast<int>(chosen - _toggles.begin());
}

void Choice::Choose(int index)
{
    for (int i = 0; i < std::ssize(_toggles); ++i)
        _toggles[i]->SetOnQuietly(i == index);
    ShowChoice();
}

void Choice::Tell(int index)
{
    ShowChoice();
    const engine::Ref<Choice> self = this;
    Changed.Raise(index);
    if (self)
        _action.Run(GetNode(), index);
}

// Round and round, past those that are hidden or off. -1 when there is none.
int Choice::NextOffered(int way) const
{
    const int count = static_cast<int>(_toggles.size());
    for (int step = 1; step <= count; ++step)
        if (const int next = (Chosen() + step * way + 2 * count) % count;
            _toggles[next]->GetRect().StandsInLine() && _toggles[next]->IsSetUsable())
            return next;
    return -1;
}

void Choice::ShowChoice()
{
    const int chosen = Chosen();
    if (_text)
        _text->SetText(chosen < 0 ? "" : LabelOf(*_toggles[chosen]));
    if (_folded)
        View(*_folded).Options(_toggles, [](const Toggle* toggle) { return LabelOf(*toggle); }).Choose(chosen);
    if (!_pages)
        return;
    _options->SetOn(!_spread);
    const std::size_t count = std::min(_pages->Children().size(), _toggles.size());
    for (std::size_t i = 0; i < count; ++i)
        _pages->Children()[i]->SetOn(_spread ? _toggles[i]->GetNode().IsOn() : _toggles[i]->IsOn());
}

// A tab may be one that only some screens have, and the window may have been turned.
void Choice::LateStep()
{
    if (const int chosen = _pages ? Chosen() : -1; chosen >= 0 && !_toggles[chosen]->GetRect().StandsInLine())
        if (const int next = NextOffered(1); next >= 0)
            _toggles[next]->SetOn(true);
}
}
