/*
 * Turns the XML text of a layout into a tree of Description values. Parse loads the text with
 * pugixml, refuses text that doesn't parse or has more than one top element, and lets Read copy
 * the tree element by element. Source turns offsets in the text into line numbers for both, so
 * that a LayoutError can name file and line.
 */
#include "engine/ui/layout/description.h"

#include <algorithm>
#include <fmt/format.h>
#include <pugixml.hpp>

namespace engine
{
namespace
{
struct Source
{
    Source(std::string_view xml, const std::string& name) : file(std::make_shared<const std::string>(name))
    {
        for (std::size_t i = 0; i < xml.size(); ++i)
            if (xml[i] == '\n')
                lineEnds.push_back(static_cast<std::ptrdiff_t>(i));
    }
    int LineAt(std::ptrdiff_t offset) const
    {
        return 1 + static_cast<int>(std::lower_bound(lineEnds.begin(), lineEnds.end(), offset) - lineEnds.begin());
    }

    std::shared_ptr<const std::string> file;
    std::vector<std::ptrdiff_t> lineEnds;
};

// Copies everything into strings of its own, because the pugixml document is gone once Parse
// returns.
Description Read(const pugi::xml_node& node, const Source& source)
{
    Description read;
    read.kind = node.name();
    read.file = source.file;
    read.line = source.LineAt(node.offset_debug());
    for (const pugi::xml_attribute value : node.attributes())
    {
        if (read.values.Contains(value.name()))
            read.Refuse(fmt::format("{} is given twice", value.name()));
        read.values[value.name()] = value.value();
    }
    for (const pugi::xml_node part : node.children())
    {
        // By default pugixml drops comments and blank text, so what gets here and isn't an element
        // is mostly real text.
        if (part.type() != pugi::node_element)
            read.Refuse(fmt::format("\"{}\" stands between elements; texts belong into text=\"...\"", part.value()));
        read.parts.push_back(Read(part, source));
    }
    return read;
}
}

void Description::Refuse(const std::string& reason) const
{
    throw LayoutError(fmt::format("{}:{}: {}", *file, line, reason));
}

std::shared_ptr<const Description> Description::Parse(std::string_view xml, const std::string& file)
{
    const Source source(xml, file);
    pugi::xml_document document;
    const pugi::xml_parse_result result = document.load_buffer(xml.data(), xml.size());
    if (!result)
        throw LayoutError(fmt::format("{}:{}: {}", file, source.LineAt(result.offset), result.description()));
    if (document.document_element().next_sibling())
        throw LayoutError(fmt::format("{}:1: the file must hold one element with everything else inside it", file));
    return std::make_shared<const Description>(Read(document.document_element(), source));
}
}
