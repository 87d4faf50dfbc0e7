#pragma once

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/layout/binder.h"
#include "engine/ui/layout/template.h"
#include "ui/kit/view.h"

/// What a recycling list hands to its rows.
class IListData
{
public:
    virtual ~IListData() = default;
    /// As the type that the list was given; throws for another.
    template <class T>
    const T& As() const;
};

/// A row with a class of its own, which its template names.
class ManagedScrollItem : public engine::Component
{
public:
    engine::Rect& GetRect() const { return *Get<engine::Rect>(); }
    virtual void UpdateData(const IListData& data) = 0;
    void Destroy() { GetNode().Destroy(); }
};

namespace kit
{
template <class T>
struct ListData : IListData
{
    explicit ListData(const T& item) : item(item) {}
    const T& item;
};

/// What a list scrolls: as long as all its rows would be, with the few that exist at their places.
class ListContents : public engine::Arranger, public engine::Shaped
{
public:
    struct Row
    {
        engine::Ref<engine::Rect> rect;
        int index = -1; // of the item that it shows
    };
    std::vector<Row> rows;

    void SetCount(int count);
    /// A row that was never seen counts as long as the shortest that was. False when that is no news.
    bool SetLength(int index, float length);
    void SetHorizontal(bool horizontal) { _horizontal = horizontal; }
    int Count() const { return static_cast<int>(_lengths.size()); }
    /// With the spacing after it; 0 before any row has been measured.
    float ShortestRow() const { return _shortest > 0 ? _shortest + _spacing : 0; }
    float Begin(int index) const;
    int IndexAt(float along) const;
    float RowBreadth(glm::vec2 size) const;

    void Shape(engine::LayoutValues& values) override;
    void Arrange(glm::vec2 size) override;
    void Draw(engine::Painter& painter) const override;
    float PreferredWidth() const override;
    float PreferredHeight(float forWidth) const override;

private:
    engine::Rect* Empty() const;

    std::vector<float> _lengths;        // 0 where unknown
    mutable std::vector<float> _begins; // one more than rows; empty when they have to be added up anew
    float _shortest = 0, _spacing = 0, _dividerInset = 0;
    engine::Insets _insets;
    engine::Paint _divider;
    bool _horizontal = false;
};
}

template <class T>
const T& IListData::As() const
{
    return dynamic_cast<const kit::ListData<T>&>(*this).item;
}

/// A list of any length with no more rows than fit, and four. A row that leaves at one end is given the item that comes
/// at the other. Rows may differ in height.
class ManagedScrollList : public engine::ScrollView, public engine::Bound
{
public:
    enum class ScrollDirection { Horizontal = 0, Vertical = 1 };

    /// From the top, in rows that are ManagedScrollItems.
    template <class T>
    void SetListData(std::vector<T> data)
    {
        ClearList(false);
        const int count = static_cast<int>(data.size());
        SetRows(count, [data = std::move(data)](View row, int index) {
            row.As<ManagedScrollItem>().UpdateData(kit::ListData<T>(data[index]));
        });
    }
    /// It stays where it was scrolled to.
    void SetRows(int count, std::function<void(View row, int index)> fill);
    /// Rows are kept for the next items, whatever is asked.
    void ClearList(bool destroyItems);
    /// Of the rows that are laid out.
    int Count() const { return _endIndex - _startIndex + 1; }
    void ScrollToRow(int index);
    ScrollDirection Direction() const
    {
        return ScrollsVertically() ? ScrollDirection::Vertical : ScrollDirection::Horizontal;
    }

    void Bind(engine::Binder& layout) override;

protected:
    void LateStep() override;

private:
    float Scrolled() const;
    float Window() const;
    glm::vec2 Along(float length) const;
    void OnListMoved();
    bool Measure(const kit::ListContents::Row& row);
    void Fill(kit::ListContents::Row& row, int index);
    void Initialise();

    kit::ListContents* _contents = nullptr;
    engine::Template* _entryPrefab = nullptr;
    std::shared_ptr<const std::function<void(View, int)>> _fill;
    int _startIndex = 0, _endIndex = -1, _maxItemCount = 0;
};
