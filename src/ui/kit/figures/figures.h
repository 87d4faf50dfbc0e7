#pragma once

#include "engine/ui/element.h"
#include "engine/ui/layout/styled.h"

#include <optional>

namespace kit
{
/// A widget that shows one number.
class Figure : public engine::Element
{
public:
    /// None when the user doesn't know it.
    virtual void SetValue(std::optional<double> value) = 0;
    virtual void SetRange(double /*lowest*/, double /*highest*/) {}
};

/// A track that is filled from its beginning: straight, round, or parted between two sides.
class Bar : public Figure, public engine::Shaped
{
public:
    void SetValue(std::optional<double> value) override { _value = value.value_or(_lowest); }
    void SetRange(double lowest, double highest) override;
    float Share() const;
    /// The share at which a graded one is amber.
    void SetFair(float share) { _fairAt = share; }
    /// For two sides that have colours of their own.
    void SetSides(engine::Color home, engine::Color away) { _sides = {home, away}; }

    void Shape(engine::LayoutValues& values) override;
    void Draw(engine::Painter& painter) const override;

protected:
    engine::Color FillColor() const;
    engine::Paint _track;

private:
    double _value = 0, _lowest = 0, _highest = 100;
    float _fairAt = 0.625f;
    engine::Paint _fill;
    std::optional<std::pair<engine::Color, engine::Color>> _sides;
    bool _isNew = true, _graded = false, _round = false, _parted = false;
};

class Stars : public Bar
{
public:
    void Draw(engine::Painter& painter) const override;
    float PreferredWidth() const override;
};

/// A bar with its number.
class StatBar : public Figure
{
public:
    void SetValue(std::optional<double> value) override;
    void SetRange(double lowest, double highest) override;
};

class Rating : public Figure
{
public:
    void SetValue(std::optional<double> value) override;
};

/// A player's mark for a match.
class Grade : public Figure
{
public:
    void SetValue(std::optional<double> value) override;
};

class Morale : public Figure
{
public:
    void SetValue(std::optional<double> value) override;
};

/// Only the sign counts.
class Trend : public Figure
{
public:
    void SetValue(std::optional<double> value) override;
};

class Count : public Figure
{
public:
    void SetValue(std::optional<double> value) override;
    bool Shows() const override { return _count > 0; }

private:
    int _count = 0;
};
}
