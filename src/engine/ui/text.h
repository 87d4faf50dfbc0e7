#pragma once

#include "engine/text/format.h"
#include "engine/ui/element.h"
#include "engine/ui/painting/paint.h"
#include "engine/ui/painting/painter.h"

namespace engine
{
/// Words on the screen, broken into lines that fit the element and standing in the middle of its height.
class Text : public Element
{
public:
    Text();

    void SetText(std::string text);
    /// With <color=#RRGGBB> or <color=#RRGGBBAA> ... </color> in it. Whatever else goes into it, a name for one, goes
    /// through Unmarked.
    void SetMarkedText(std::string_view marked);
    static std::string Unmarked(std::string_view text);
    static std::string Colored(std::string_view text, Color color);
    /// Without marks.
    const std::string& GetText() const { return _text; }
    /// One of the game's fixed texts, with these in its places. It is asked for anew when the language changes, until
    /// SetText puts another there.
    void SetTerm(std::string key, std::vector<FormatValue> values = {});
    void LanguageChanged();
    /// Holds over the layout's colour.
    void SetColor(Color color) { _color = color; }
    Color GetColor() const { return _color.value_or(_paint.Get().Get()); }
    void SetPaint(ByState<Paint> paint) { _paint = std::move(paint); }
    /// Sizes are in units of the layout.
    void SetStyle(const TextStyle& style);
    const TextStyle& GetStyle() const { return _style; }
    /// Shows the first characters only, while the whole is laid out, so that lines don't jump. -1 for all.
    void SetShownCharacters(int count) { _shownCharacters = count; }

    /// Takes no space while it is empty.
    void SetOptional(bool optional);

    void Draw(Painter& painter) const override;
    float PreferredWidth() const override;
    float LeastWidth() const override;
    float PreferredHeight(float forWidth) const override;

private:
    std::string Words() const;
    void Show(std::string text);
    void Measure();
    TextStyle StyleInPixels() const;
    TextStyle StyleToFit(float width) const;
    const TextLayout& Lines(float width) const;

    std::string _text;
    std::string _term;
    std::vector<FormatValue> _values;
    TextStyle _style;
    ByState<Paint> _paint{Color{1, 1, 1, 1}};
    std::optional<Color> _color;
    std::vector<ColorRun> _runs;
    bool _optional = false;
    int _shownCharacters = -1;
    mutable TextLayout _lines;
    mutable float _linesWidth = -1, _linesScale = 0;
    mutable float _preferredWidth = -1, _leastWidth = -1;
};
}
