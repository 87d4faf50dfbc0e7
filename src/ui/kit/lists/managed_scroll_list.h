#pragma once

#include "engine/ui/controls/scroll_view.h"
#include "engine/ui/layout/binder.h"
#include "engine/ui/layout/template.h"
#include "ui/kit/view.h"

namespace kit
{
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

/// A list of any length with no more rows than fit, and four. A row that leaves at one end is given the item that comes
/// at the other. Rows may differ in height.
class ManagedScrollList : public engine::ScrollView, public engine::Bound
{
public:
    enum class ScrollDirection { Horizontal = 0, Vertical = 1 };

    /// It stays where it was scrolled to.
    void SetRows(int count, std::function<void(View row, int index)> fill);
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
