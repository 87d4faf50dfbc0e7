/*
 * Turns an SVG text into a tree of parts and a table of gradients, and keeps each drawing after
 * its first load. Get reads the file and passes its text to the constructor, which walks the
 * elements from the root down with Read. The sheet owns each Part; the tree and the table of ids
 * hold only plain pointers to them. References like url(#id) are stored as bare ids and aren't
 * checked while reading, so an unknown one shows only when GetPart or GetGradient is asked for it.
 */
#include "engine/drawing/sheet.h"

#include "engine/storage/files.h"

#include <algorithm>
#include <fmt/format.h>
#include <glm/geometric.hpp>
#include <pugixml.hpp>

namespace engine
{
namespace
{
// pugixml gives an empty text for a missing attribute, so a missing and a blank one both end as
// `otherwise`. Of several numbers only the first counts.
float NumberOf(const pugi::xml_node& element, const char* name, float otherwise = 0)
{
    const std::vector<float> numbers = NumbersIn(element.attribute(name).value());
    return numbers.empty() ? otherwise : numbers.front();
}

glm::vec2 PointOf(const pugi::xml_node& element, const char* x, const char* y)
{
    return {NumberOf(element, x), NumberOf(element, y)};
}

// "#id" or "url(#id)"
std::string IdIn(std::string_view reference)
{
    // In "url(#ink)" start is 5 and the bracket is at 8, so 3 characters are taken. Without a
    // bracket substr cuts the overlong count at the end. Without a '#', npos + 1 wraps to 0, so an
    // absent attribute gives an empty id.
    const std::size_t start = reference.find('#') + 1;
    return std::string(reference.substr(start, reference.find(')') - start));
}

Color ColorIn(std::string_view text)
{
    if (!text.starts_with('#') || (text.size() != 4 && text.size() != 7))
        throw std::runtime_error(fmt::format("\"{}\" should read like #RGB or #RRGGBB", text));
    // The short form doubles each digit: "#f80" becomes "ff8800".
    return Color::FromHex(text.size() == 7 ? std::string(text)
                                           : fmt::format("{0}{0}{1}{1}{2}{2}", text[1], text[2], text[3]));
}

// Nothing means that the element doesn't say and the ink is inherited; "none" is an ink of its
// own, fully transparent, which stops the inheriting.
std::optional<Sheet::Ink> InkIn(std::string_view text)
{
    if (text.empty())
        return std::nullopt;
    if (text == "none")
        return Sheet::Ink{};
    return text.starts_with("url") ? Sheet::Ink{{}, IdIn(text)} : Sheet::Ink{ColorIn(text), {}};
}

Path PathOf(const pugi::xml_node& element)
{
    const std::string_view kind = element.name();
    if (kind == "circle")
        return Path::Ellipse(PointOf(element, "cx", "cy"), PointOf(element, "r", "r"));
    if (kind == "ellipse")
        return Path::Ellipse(PointOf(element, "cx", "cy"), PointOf(element, "rx", "ry"));
    if (kind == "rect")
        return Path::Rectangle(PointOf(element, "x", "y"), PointOf(element, "width", "height"),
                               NumberOf(element, "rx"));
    // Groups and `use` elements also end here; they have no `d`, so Parse gets an empty text.
    return Path::Parse(element.attribute("d").value());
}
}

const Sheet& Sheet::Get(std::string_view name)
{
    // A map's entries never move and none is erased, so the references handed out stay good. A
    // drawing that fails to load leaves no entry, and the next call tries again.
    static std::map<std::string, Sheet, std::less<>> sheets;
    if (const auto known = sheets.find(name); known != sheets.end())
        return known->second;
    try
    {
        const std::string svg = Files::ReadText(Files::Shipped(fmt::format("drawings/{}.svg", name)));
        return sheets.try_emplace(std::string(name), svg).first->second;
    }
    catch (const std::exception& error)
    {
        throw std::runtime_error(fmt::format("The drawing \"{}\" can't be used: {}", name, error.what()));
    }
}

Sheet::Sheet(std::string_view svg)
{
    pugi::xml_document document;
    if (const auto parsed = document.load_buffer(svg.data(), svg.size()); !parsed)
        throw std::runtime_error(parsed.description());
    Read(document.document_element());
}

const Sheet::Part* Sheet::Read(const pugi::xml_node& element)
{
    // The part lives behind a pointer of its own, so this reference survives when the recursion
    // below makes `_parts` grow.
    Part& part = *_parts.emplace_back(std::make_unique<Part>());
    part.path = PathOf(element);
    part.placing = Placing::Parse(element.attribute("transform").value());
    part.fill = InkIn(element.attribute("fill").value());
    part.stroke = InkIn(element.attribute("stroke").value());
    // Left unset when the attribute is missing, so that the width can be inherited; NumberOf alone
    // would turn that into 0.
    if (element.attribute("stroke-width"))
        part.strokeWidth = NumberOf(element, "stroke-width");
    part.dashes = NumbersIn(element.attribute("stroke-dasharray").value());
    part.opacity = NumberOf(element, "opacity", 1);
    part.evenOdd = element.attribute("fill-rule").value() == std::string_view("evenodd");
    part.clippedBy = IdIn(element.attribute("clip-path").value());
    part.uses = IdIn(element.attribute("href").value());
    // The shift by x and y comes before the element's own transform: with scale(2) and x = 5, a
    // point at 1 lands at (1 + 5) * 2 = 12.
    if (!part.uses.empty())
        part.placing = part.placing * Placing{.origin = PointOf(element, "x", "y")};

    for (const pugi::xml_node& child : element.children())
    {
        const std::string_view kind = child.name();
        // What is inside `defs` and `clipPath` is read too, so its ids can be found, but it isn't
        // listed among the parts of its parent.
        if (kind.ends_with("Gradient"))
            ReadGradient(child);
        else if (const Part* inner = Read(child); kind != "defs" && kind != "clipPath")
            part.parts.push_back(inner);
    }
    if (const auto id = element.attribute("id"); id && !_named.emplace(id.value(), &part).second)
        throw std::runtime_error(fmt::format("the id \"{}\" is taken already", id.value()));
    return &part;
}

void Sheet::ReadGradient(const pugi::xml_node& element)
{
    Gradient& gradient = _gradients[element.attribute("id").value()];
    gradient.radius = NumberOf(element, "r");
    gradient.from = gradient.radius > 0 ? PointOf(element, "cx", "cy") : PointOf(element, "x1", "y1");
    gradient.to = PointOf(element, "x2", "y2");
    for (const pugi::xml_node& stop : element.children("stop"))
        gradient.stops.emplace_back(
            NumberOf(stop, "offset"),
            ColorIn(stop.attribute("stop-color").value()).WithAlpha(NumberOf(stop, "stop-opacity", 1)));
    // Gradient::At takes the first and last stop without looking whether there are any.
    if (gradient.stops.empty())
        throw std::runtime_error("a gradient has no stop");
}

const Sheet::Part& Sheet::GetPart(std::string_view id) const
{
    if (const auto part = _named.find(id); part != _named.end())
        return *part->second;
    throw std::runtime_error(fmt::format("The drawing has no part named \"{}\"", id));
}

const Sheet::Gradient& Sheet::GetGradient(std::string_view id) const
{
    if (const auto gradient = _gradients.find(id); gradient != _gradients.end())
        return gradient->second;
    throw std::runtime_error(fmt::format("The drawing has no swatch or gradient named \"{}\"", id));
}

Color Sheet::Gradient::At(glm::vec2 point) const
{
    const glm::vec2 run = to - from;
    // For a straight gradient this is the point's projection on the run: from 0 0 to 10 0, the
    // point 4 7 gives 40 / 100 = 0.4.
    const float along =
        radius > 0 ? glm::distance(point, from) / radius : glm::dot(point - from, run) / glm::dot(run, run);
    // Written as a negation so that NaN ends here too: when `from` equals `to`, as in a swatch
    // without coordinates, the division is 0 / 0.
    if (!(along > stops.front().first))
        return stops.front().second;
    // Here `along` is never below `start`, so the divisor is above 0 even where two stops share an
    // offset. Between stops at 0.2 and 0.6, 0.3 gives a share of 0.25.
    for (std::size_t i = 1; i < stops.size(); ++i)
        if (const auto& [start, before] = stops[i - 1]; along < stops[i].first)
            return Blend(before, stops[i].second, (along - start) / (stops[i].first - start));
    return stops.back().second;
}
}
