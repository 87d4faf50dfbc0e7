#include "ui/kit/input/small_controls.h"

#include "engine/text/text_util.h"
#include "engine/ui/box.h"
#include "ui/kit/view.h"

// The nearest element with that id, which may come later in the file than the one that names it.
template <class C>
static C& FindAround(const engine::Node& node, const std::string& id)
{
    engine::Node* above = node.Parent();
    while (above->Parent() && !View(*above).Has(id))
        above = above->Parent();
    return View(*above)[id].As<C>();
}

void RUDButton::OnCanvasGroupChanged()
{
    if (!parentCanvas)
        AttachParentCanvas();
    if (parentCanvas && parentCanvas->IsDrawn())
        Button::GroupChanged();
}

void SegmentedProgressBar::Bind(engine::Binder& layout)
{
    engine::LayoutValues& values = layout.Values();
    _activeColor = values.Color("reached", _activeColor);
    _potentialColor = values.Color("reachable", _potentialColor);
    _inactiveColor = values.Color("rest", _inactiveColor);
    _activeCount = values.Int("active", 0);
    _potentialCount = values.Int("potential", 0);
    SetSegmentCount(values.Int("count", 5));
}

void SegmentedProgressBar::SetSegmentCount(int count)
{
    _segments = count;
    SetProgress(std::min(_activeCount, count), std::min(_potentialCount, count));
}

void SegmentedProgressBar::SetProgress(int active, int potential)
{
    if (active > _segments || potential > _segments)
        return engine::Log::Error("Segmented Progress bar value out of range");
    _activeCount = active;
    _potentialCount = potential;
    View(*this).Repeat(_segments, [&](View segment, int i) {
        segment.As<engine::Box>().SetColor((i < active      ? _activeColor
                                            : i < potential ? _potentialColor
                                                            : _inactiveColor)
                                               .Get());
    });
}

void TextOverflow::FirstRun()
{
    if (!_overflowId.empty())
        overflowBox = FindAround<engine::Text>(GetNode(), _overflowId);
}

void TextOverflow::Step()
{
    if (!overflowBox || (GetText() == _kept && GetRect().Size() == _lastSize))
        return;
    if (GetText() != _kept)
        _whole = GetText();
    SetText(_whole);
    const std::u32string characters = engine::ToCharacters(_whole);
    stringSplit = GetRect().Width() >= PreferredWidth() ? 0 : FittingCharacters();

    std::size_t split = characters.size();
    if (stringSplit > 0 && stringSplit < std::ssize(characters))
        if (const std::size_t space = characters.rfind(U' ', stringSplit); space != 0)
            split = space == characters.npos ? stringSplit : space;
    SetText(_kept = engine::Characters(_whole, 0, split));
    overflowBox->SetText(engine::Characters(_whole, split));
    _lastSize = GetRect().Size();
}

void WidthConstraint::Bind(engine::Binder& layout)
{
    _defaultId = layout.Values().Text("usual");
    _maxId = layout.Values().Text("widest");
}

void WidthConstraint::FirstRun()
{
    defaultWidth = FindAround<engine::Rect>(GetNode(), _defaultId);
    maxWidth = FindAround<engine::Rect>(GetNode(), _maxId);
    UpdateConstraints();
}

void WidthConstraint::UpdateConstraints()
{
    engine::Rect& myRect = *Get<engine::Rect>();
    const float top = myRect.OffsetHigh().y;
    myRect.MoveTo((maxWidth->Width() < defaultWidth->Width() ? maxWidth : defaultWidth)->GetNode(), false);
    myRect.SetHugs(false, false);
    myRect.SetAnchors({0, myRect.AnchorLow().y}, {1, myRect.AnchorHigh().y});
    myRect.SetOffsets({0, 0}, {1, top});
}
