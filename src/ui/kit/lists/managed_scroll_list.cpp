#include "ui/kit/lists/managed_scroll_list.h"

#include "engine/core/numbers.h"
#include "ui/kit/lists/table.h"

using engine::Rect;

namespace kit
{
void ListContents::Shape(engine::LayoutValues& values)
{
    _insets = values.Sides("padding");
    _spacing = values.Real("spacing", 0);
    _divider = values.Color("divider", {});
    _dividerInset = values.Real("divider-inset", 0);
    _begins.clear();
    GetRect().Changed();
}

void ListContents::SetCount(int count)
{
    _lengths.resize(count);
    _begins.clear();
    GetRect().Changed();
}

bool ListContents::SetLength(int index, float length)
{
    const float assumed = _lengths[index] > 0 ? _lengths[index] : _shortest;
    _lengths[index] = length;
    if (length == assumed)
        return false;
    _shortest = _shortest > 0 ? std::min(_shortest, length) : length;
    _begins.clear();
    GetRect().Changed();
    return true;
}

float ListContents::Begin(int index) const
{
    if (_begins.empty())
    {
        _begins.push_back(_horizontal ? _insets.left : _insets.top);
        for (const float length : _lengths)
            _begins.push_back(_begins.back() + (length > 0 ? length : _shortest) + _spacing);
    }
    return _begins[index];
}

int ListContents::IndexAt(float along) const
{
    Begin(0);
    const auto before = std::ranges::upper_bound(_begins, along) - _begins.begin() - 1;
    return std::clamp(static_cast<int>(before), 0, std::max(Count() - 1, 0));
}

float ListContents::RowBreadth(glm::vec2 size) const
{
    return _horizontal ? size.y - _insets.top - _insets.bottom : size.x - _insets.left - _insets.right;
}

Rect* ListContents::Empty() const
{
    const EmptyState* empty = Count() == 0 ? GetNode().GetBelow<EmptyState>() : nullptr;
    return empty ? empty->Get<Rect>() : nullptr;
}

float ListContents::PreferredWidth() const { return _horizontal ? Begin(Count()) - _spacing + _insets.right : 0; }

float ListContents::PreferredHeight(float forWidth) const
{
    if (const Rect* empty = Empty())
        return empty->PreferredHeight(forWidth);
    return _horizontal ? 0 : Begin(Count()) - _spacing + _insets.bottom;
}

void ListContents::Arrange(glm::vec2 size)
{
    if (Rect* empty = Empty())
        empty->PutAt({0, 0}, size);
    for (const Row& row : rows)
        if (row.rect && row.index >= 0 && row.index < Count())
        {
            const float begin = Begin(row.index), length = Begin(row.index + 1) - begin - _spacing;
            if (_horizontal)
                row.rect->PutAt({begin, _insets.top}, {length, RowBreadth(size)});
            else
                row.rect->PutAt({_insets.left, begin}, {RowBreadth(size), length});
        }
}

void ListContents::Draw(engine::Painter& painter) const
{
    const engine::Bounds all = GetRect().LocalBounds();
    for (const Row& row : rows)
        if (row.index > 0 && row.index < Count() && !_horizontal)
        {
            const float y = all.high.y - Begin(row.index) + _spacing / 2;
            painter.Fill({{all.low.x + _insets.left + _dividerInset, y}, {all.high.x - _insets.right, y + 1}},
                         _divider.Get());
        }
}
}

constexpr int kSpareRows = 4;

void ManagedScrollList::Bind(engine::Binder& layout)
{
    if (!Content())
        layout.Values().Element().Refuse("a list of another class is written <list made-of=\"...\">");
    _contents = &View(*this).As<kit::ListContents>();
    _entryPrefab = &View(*this).As<engine::Template>();
    _contents->SetHorizontal(Direction() == ScrollDirection::Horizontal);
    kit::EmptyState::ShowIn(_contents->GetNode(), false);
}

glm::vec2 ManagedScrollList::Along(float length) const
{
    return ScrollsVertically() ? glm::vec2(0, length) : glm::vec2(-length, 0);
}

float ManagedScrollList::Scrolled() const { return glm::dot(Content()->Position(), Along(1)); }

float ManagedScrollList::Window() const { return std::abs(glm::dot(GetRect().Size(), Along(1))); }

void ManagedScrollList::SetRows(int count, std::function<void(View row, int index)> fill)
{
    _fill = std::make_shared<const std::function<void(View, int)>>(std::move(fill));
    _contents->SetCount(std::max(count, 0));
    for (kit::ListContents::Row& row : _contents->rows)
        row.index = -1;
    kit::EmptyState::ShowIn(_contents->GetNode(), count <= 0);
    Compensate(ClampingOffset({0, 0}));
    OnListMoved();
}

void ManagedScrollList::ScrollToRow(int index)
{
    StopMoving();
    // The rows that come into sight may turn out longer than was thought.
    for (int round = 0; round < 2 && _contents->Count() > 0; ++round)
    {
        index = std::clamp(index, 0, _contents->Count() - 1);
        const float middle = (_contents->Begin(index) + _contents->Begin(index + 1) - Window()) / 2;
        const bool isSeen =
            _contents->Begin(index) >= Scrolled() && _contents->Begin(index + 1) <= Scrolled() + Window();
        const glm::vec2 movement = Along(index == 0 ? -Scrolled() : isSeen ? 0 : middle - Scrolled());
        Compensate(movement + ClampingOffset(movement));
        OnListMoved();
    }
}

void ManagedScrollList::LateStep()
{
    ScrollView::LateStep();
    if (GetRect().IsSeen())
        OnListMoved();
}

void ManagedScrollList::Fill(kit::ListContents::Row& row, int index)
{
    row.rect->GetNode().SetOn(index >= 0);
    if (std::exchange(row.index, index) == index || index < 0)
        return;
    _contents->GetRect().Changed();
    const auto fill = _fill;
    engine::Guard(std::source_location::current(), [&] { (*fill)(*row.rect, index); });
}

bool ManagedScrollList::Measure(const kit::ListContents::Row& row)
{
    const float length = ScrollsVertically() ? row.rect->PreferredHeight(_contents->RowBreadth(GetRect().Size()))
                                             : row.rect->PreferredWidth();
    return _contents->SetLength(row.index, std::max(std::ceil(length), 1.0f));
}

// The first row tells how many are needed.
void ManagedScrollList::Initialise()
{
    auto& rows = _contents->rows;
    std::erase_if(rows, [](const kit::ListContents::Row& row) { return !row.rect; });
    const auto makeRow = [&] { rows.push_back({_entryPrefab->Copy(_contents->GetNode()).Get<Rect>()}); };
    if (rows.empty() && _contents->Count() > 0)
    {
        makeRow();
        Fill(rows.front(), 0);
        Measure(rows.front());
    }
    if (!rows.empty())
        _maxItemCount = engine::Truncate(std::max(Window(), 0.0f) / _contents->ShortestRow()) + kSpareRows;
    while (std::ssize(rows) < std::min(_maxItemCount, _contents->Count()))
        makeRow();
}

// However far the list has moved, each item in sight has its row afterwards. Only rows that get another item are
// filled.
void ManagedScrollList::OnListMoved()
{
    constexpr int kMostRounds = 3; // rows of new heights move the window, and may ask for more rows
    bool moved = true;
    for (int round = 0; moved && round < kMostRounds; ++round)
    {
        Initialise();
        const int pool = static_cast<int>(_contents->rows.size()), count = _contents->Count();
        const int first = _contents->IndexAt(Scrolled());
        const float firstBegan = _contents->Begin(first);
        _startIndex = std::clamp(first - 1, 0, std::max(count - pool, 0));
        _endIndex = std::min(_startIndex + pool, count) - 1;
        moved = false;
        for (int index = _startIndex; index < _startIndex + pool; ++index)
            Fill(_contents->rows[index % pool], index < count ? index : -1);
        for (int index = _startIndex; index <= _endIndex; ++index)
            moved |= Measure(_contents->rows[index % pool]);
        if (moved)
            Compensate(Along(_contents->Begin(first) - firstBegan));
    }
}
