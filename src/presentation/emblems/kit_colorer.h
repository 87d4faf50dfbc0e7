#pragma once

#include "career/creation/kit_design.h"
#include "engine/ui/layout/binder.h"
#include "presentation/drawn_element.h"
#include "presentation/inks.h"

#include <optional>

class Club;
class Player;

/// `<kit shorts="yes"/>`: a shirt from the front, or from behind once it has a number.
class KitColorer : public DrawnElement, public engine::Bound
{
public:
    /// Counted from 1, as clubs do: plain, stripes, hoops, halves, sash, sleeves, band, pinstripes, quarters, chevron.
    static constexpr int kStyleCount = KitDesign::kStyleCount;

    KitColorer() : DrawnElement(48, 1) {}
    static void Register();
    static std::string PatternOf(int style);
    void Bind(engine::Binder& layout) override;

    /// None shows nothing.
    void SetHomeKit(const Club* club);
    void SetAwayKit(const Club* club);
    /// His club's shirt with his number.
    void SetFromPlayer(const Player* player);
    void SetKit(int style, Ink color1, Ink color2, Ink color3 = kPlainWhite);
    /// None turns it round again.
    void SetNumber(std::optional<int> number);

private:
    void SetKit(int style, const std::string& color1, const std::string& color2, const std::string& color3);
    void Redraw();

    int _style = 1;
    Ink _colors[3] = {kPlainGrey, kPlainWhite, kPlainWhite};
    std::optional<int> _number;
    bool _withShorts = false;
};
