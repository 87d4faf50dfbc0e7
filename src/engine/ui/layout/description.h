#pragma once

#include "engine/core/ordered_map.h"

#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{
/// A layout file, a theme or a part of one that can't be used, with file, line and reason.
struct LayoutError : std::runtime_error
{
    using std::runtime_error::runtime_error;
};

using Attributes = OrderedMap<std::string, std::string>;

/// One element of a layout file as it was written.
struct Description
{
    std::string kind;
    Attributes values;
    std::vector<Description> parts;
    std::shared_ptr<const std::string> file;
    int line = 0;

    // Once the widgets have been put in:
    std::vector<Attributes> beneath; // what the widgets' files say of their root, innermost first
    std::string widgetName;          // the outermost
    std::vector<int> widgets;        // a number for each use of a widget that it is the root of
    int partOf = 0;                  // the use of a widget whose file holds it

    [[noreturn]] void Refuse(const std::string& reason) const;

    static std::shared_ptr<const Description> Parse(std::string_view xml, const std::string& file);
};
}
