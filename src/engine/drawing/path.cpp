#include "engine/drawing/path.h"

#include <algorithm>
#include <cctype>
#include <charconv>
#include <cmath>
#include <glm/geometric.hpp>
#include <numbers>
#include <stdexcept>
#include <string>

namespace engine
{
namespace
{
constexpr float kHalfTurn = std::numbers::pi_v<float>;

class NumberReader
{
public:
    explicit NumberReader(std::string_view text) : _text(text) {}

    /// What comes next, 0 at the end.
    char Peek()
    {
        _text.remove_prefix(std::min(_text.find_first_not_of(" ,\t\r\n"), _text.size()));
        return _text.empty() ? '\0' : _text.front();
    }
    void Skip() { _text.remove_prefix(1); }
    float Number()
    {
        Peek();
        float number = 0;
        const auto [end, error] = std::from_chars(_text.data(), _text.data() + _text.size(), number);
        if (error != std::errc() || !std::isfinite(number))
            throw std::runtime_error("a number is missing before \"" + std::string(_text.substr(0, 20)) + "\"");
        _text.remove_prefix(end - _text.data());
        return number;
    }
    glm::vec2 Point() { return glm::vec2{Number(), Number()}; }

private:
    std::string_view _text;
};

Placing OneTransform(std::string_view name, const std::vector<float>& n)
{
    if (name == "translate" && !n.empty())
        return Placing::Moved(n[0], n.size() > 1 ? n[1] : 0);
    if (name == "scale" && !n.empty())
        return Placing::Scaled({n.front(), n.back()});
    if (name == "matrix" && n.size() == 6)
        return {{n[0], n[1]}, {n[2], n[3]}, {n[4], n[5]}};
    if (name != "rotate" || n.empty())
        throw std::runtime_error("the transform \"" + std::string(name) + "\" can't be used");
    const float cosine = std::cos(n[0] * kHalfTurn / 180), sine = std::sin(n[0] * kHalfTurn / 180);
    const glm::vec2 about = n.size() == 3 ? glm::vec2(n[1], n[2]) : glm::vec2(0, 0);
    return Placing{{cosine, sine}, {-sine, cosine}, about} * Placing::Moved(-about.x, -about.y);
}
}

std::vector<float> NumbersIn(std::string_view text)
{
    std::vector<float> numbers;
    for (NumberReader reader(text); reader.Peek();)
        numbers.push_back(reader.Number());
    return numbers;
}

Placing Placing::Scaled(glm::vec2 scale, glm::vec2 about)
{
    return {{scale.x, 0}, {0, scale.y}, about - about * scale};
}

Placing Placing::Parse(std::string_view transform)
{
    Placing all;
    for (std::size_t close; (close = transform.find(')')) != std::string_view::npos; transform.remove_prefix(close + 1))
    {
        const std::size_t start = transform.find_first_not_of(" ,"), open = transform.find('(');
        all = all * OneTransform(transform.substr(start, open - start),
                                 NumbersIn(transform.substr(open + 1, close - open - 1)));
    }
    return all;
}

Placing Placing::operator*(const Placing& inner) const
{
    return {x * inner.x.x + y * inner.x.y, x * inner.y.x + y * inner.y.y, (*this)(inner.origin)};
}

Placing Placing::Inverse() const
{
    const float area = x.x * y.y - x.y * y.x;
    Placing back{glm::vec2(y.y, -x.y) / area, glm::vec2(-y.x, x.x) / area};
    back.origin = -back(origin);
    return back;
}

float Placing::Scale() const { return std::sqrt(std::abs(x.x * y.y - x.y * y.x)); }

glm::vec2 Path::Pen() const
{
    if (_contours.empty())
        return {0, 0};
    const Contour& last = _contours.back();
    return last.closed || last.pieces.empty() ? last.start : last.pieces.back().end;
}

void Path::Add(const Piece& piece)
{
    if (_contours.empty() || _contours.back().closed)
        MoveTo(Pen());
    _contours.back().pieces.push_back(piece);
}

// Worked out on the circle of radius 1, a quarter turn at most to each curve.
void Path::ArcTo(glm::vec2 radii, glm::vec2 end, bool large, bool clockwise)
{
    if (radii.x <= 0 || radii.y <= 0 || end == Pen())
        return LineTo(end);
    radii *= std::max(1.0f, glm::length((end - Pen()) / radii) / 2);
    const glm::vec2 from = Pen() / radii, to = end / radii, half = (to - from) / 2.0f;
    const float aside = std::sqrt(std::max(0.0f, 1 / glm::dot(half, half) - 1)) * (large == clockwise ? -1 : 1);
    const glm::vec2 middle = from + half + glm::vec2(-half.y, half.x) * aside;

    const float start = std::atan2(from.y - middle.y, from.x - middle.x);
    float turn = std::atan2(to.y - middle.y, to.x - middle.x) - start;
    if ((turn > 0) != clockwise)
        turn += clockwise ? 2 * kHalfTurn : -2 * kHalfTurn;
    const int count = static_cast<int>(std::ceil(std::abs(turn) / (kHalfTurn / 2)));
    const float handle = 4.0f / 3 * std::tan(turn / count / 4);
    const auto at = [&](int step, float ahead) {
        const float angle = start + turn * step / count, cosine = std::cos(angle), sine = std::sin(angle);
        return (middle + glm::vec2(cosine - sine * ahead, sine + cosine * ahead)) * radii;
    };
    for (int step = 1; step <= count; ++step)
        Add({at(step - 1, handle), at(step, -handle), step == count ? end : at(step, 0), false});
}

Path Path::Parse(std::string_view data)
{
    Path path;
    char command = 0;
    glm::vec2 reflected{0, 0}; // the first handle of a curve that goes on smoothly
    for (NumberReader in(data); const char next = in.Peek();)
    {
        if (std::isalpha(static_cast<unsigned char>(next)))
            command = next, in.Skip();
        const bool relative = std::islower(static_cast<unsigned char>(command));
        const glm::vec2 pen = path.Pen(), base = relative ? pen : glm::vec2(0, 0);
        const int kind = std::toupper(static_cast<unsigned char>(command));
        if (kind == 'C' || kind == 'S')
        {
            const glm::vec2 first = kind == 'C' ? base + in.Point() : reflected;
            const glm::vec2 second = base + in.Point(), end = base + in.Point();
            path.Add({first, second, end, false});
            reflected = end * 2.0f - second;
            continue;
        }
        if (kind == 'Q' || kind == 'T')
        {
            const glm::vec2 handle = kind == 'Q' ? base + in.Point() : reflected, end = base + in.Point();
            path.Add({(pen + handle * 2.0f) / 3.0f, (end + handle * 2.0f) / 3.0f, end, false});
            reflected = end * 2.0f - handle;
            continue;
        }
        if (kind == 'M')
        {
            path.MoveTo(base + in.Point());
            command = relative ? 'l' : 'L';
        }
        else if (kind == 'L')
            path.LineTo(base + in.Point());
        else if (kind == 'H')
            path.LineTo({base.x + in.Number(), pen.y});
        else if (kind == 'V')
            path.LineTo({pen.x, base.y + in.Number()});
        else if (kind == 'A')
        {
            const glm::vec2 radii = in.Point();
            in.Number(); // ellipses stand upright
            const bool large = in.Number() != 0, clockwise = in.Number() != 0;
            path.ArcTo(radii, base + in.Point(), large, clockwise);
        }
        else if (kind == 'Z' && !path._contours.empty())
            path._contours.back().closed = true, command = 0;
        else
            throw std::runtime_error("the path \"" + std::string(data.substr(0, 30)) + "\" can't be read");
        reflected = path.Pen();
    }
    return path;
}

Path Path::Ellipse(glm::vec2 middle, glm::vec2 radii)
{
    const glm::vec2 across(radii.x, 0);
    Path path;
    path.MoveTo(middle + across);
    path.ArcTo(radii, middle - across);
    path.ArcTo(radii, middle + across);
    path._contours.back().closed = true;
    return path;
}

Path Path::Polygon(const std::vector<glm::vec2>& corners)
{
    Path path;
    if (corners.empty())
        return path;
    path.MoveTo(corners.back());
    for (const glm::vec2 corner : corners)
        path.LineTo(corner);
    return path;
}

Path Path::Rectangle(glm::vec2 corner, glm::vec2 size, float radius)
{
    const float r = std::min({radius, size.x / 2, size.y / 2});
    const glm::vec2 low = corner, high = corner + size;
    const glm::vec2 bends[4][2] = {{{high.x - r, low.y}, {high.x, low.y + r}},
                                   {{high.x, high.y - r}, {high.x - r, high.y}},
                                   {{low.x + r, high.y}, {low.x, high.y - r}},
                                   {{low.x, low.y + r}, {low.x + r, low.y}}};
    Path path;
    path.MoveTo(bends[3][1]);
    for (const auto& [from, to] : bends)
    {
        path.LineTo(from);
        path.ArcTo({r, r}, to);
    }
    path._contours.back().closed = true;
    return path;
}

std::vector<Polyline> Path::Flatten(const Placing& placing) const
{
    std::vector<Polyline> lines;
    for (const Contour& contour : _contours)
    {
        std::vector<glm::vec2>& points = lines.emplace_back(Polyline{{placing(contour.start)}, contour.closed}).points;
        for (const Piece& piece : contour.pieces)
        {
            const glm::vec2 a = points.back(), d = placing(piece.end);
            if (!piece.straight)
            {
                const glm::vec2 b = placing(piece.first), c = placing(piece.second);
                const float bend = std::max(glm::length(a - b - b + c), glm::length(b - c - c + d));
                const int steps = 1 + static_cast<int>(std::sqrt(bend * 8));
                for (int step = 1; step < steps; ++step)
                {
                    const float t = static_cast<float>(step) / steps, u = 1 - t;
                    points.push_back(a * (u * u * u) + b * (3 * u * u * t) + c * (3 * u * t * t) + d * (t * t * t));
                }
            }
            points.push_back(d);
        }
        if (contour.closed)
            points.push_back(points.front());
    }
    return lines;
}

std::vector<Polyline> Dashes(const std::vector<Polyline>& lines, float dash, float gap)
{
    std::vector<Polyline> dashes;
    for (const Polyline& line : lines)
    {
        bool drawing = true;
        float left = dash; // of the dash or gap that the pen is in
        dashes.push_back({{line.points.front()}});
        for (std::size_t i = 1; i < line.points.size(); ++i)
        {
            glm::vec2 pen = line.points[i - 1];
            const glm::vec2 end = line.points[i];
            while (glm::distance(pen, end) > left)
            {
                pen += (end - pen) * (left / glm::distance(pen, end));
                (drawing ? dashes.back() : dashes.emplace_back()).points.push_back(pen);
                drawing = !drawing;
                left = drawing ? dash : std::max(gap, 0.01f);
            }
            left -= glm::distance(pen, end);
            if (drawing)
                dashes.back().points.push_back(end);
        }
    }
    return dashes;
}
}
