#include "engine/core/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <fmt/core.h>
#include <nlohmann/json.hpp>

namespace engine::json
{
namespace
{
std::string Quoted(std::string_view text)
{
    // Half a character inside a text must not make the whole file unreadable.
    return nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
}
}

// A zero is left out, except where the reader would take the start value for it.
bool Writer::IsLeftOut(std::string_view name, bool isZero) const
{
    return isZero && std::find(_writtenZeros->begin(), _writtenZeros->end(), name) == _writtenZeros->end();
}

bool Writer::Contains(const void* record) const
{
    return std::find(_beingWritten.begin(), _beingWritten.end(), record) != _beingWritten.end();
}

void Writer::Separate()
{
    if (!_text.empty() && _text.back() != '{' && _text.back() != '[' && _text.back() != ':')
        _text += ',';
}

void Writer::Name(std::string_view name)
{
    Separate();
    _text += Quoted(name) + ':';
}

void Writer::Open(std::string_view type)
{
    Separate();
    _text += '{';
    Name("$type");
    Plain(std::string(type));
}

void Writer::OpenValues()
{
    Name("$values");
    _text += '[';
}

void Writer::Close(char bracket) { _text += bracket; }

void Writer::Null()
{
    Separate();
    _text += "null";
}

void Writer::Bool(bool value)
{
    Separate();
    _text += value ? "true" : "false";
}

void Writer::Whole(std::int64_t value)
{
    Separate();
    _text += std::to_string(value);
}

void Writer::Whole(std::uint64_t value)
{
    Separate();
    _text += std::to_string(value);
}

void Writer::Plain(float value)
{
    Separate();
    _text += std::isfinite(value) ? fmt::format("{}", value) : "null";
}

void Writer::Plain(double value)
{
    Separate();
    _text += std::isfinite(value) ? fmt::format("{}", value) : "null";
}

void Writer::Plain(const std::string& value)
{
    Separate();
    _text += Quoted(value);
}

void Writer::Plain(Date value)
{
    Separate();
    _text += fmt::format("\"{:04}-{:02}-{:02}T00:00:00\"", value.Year(), value.Month(), value.Day());
}

Reader::Reader(const Node& record, const char* type, bool missingIsZero)
    : _record(record), _type(type), _missingIsZero(missingIsZero)
{
}

void Reader::Refuse(const char* expected) const
{
    if (!_member)
        throw std::runtime_error(fmt::format("In the JSON text, {} was expected for {}", expected, _type));
    throw std::runtime_error(
        fmt::format("In the JSON text, {} was expected for \"{}\" of {}", expected, _member, _type));
}

const Reader::Node* Reader::Find(const char* name) const
{
    if (!_record.is_object())
        Refuse("a record");
    const auto found = _record.find(name);
    return found != _record.end() ? &*found : nullptr;
}

void Reader::ForEachEntry(const Node& node, const std::function<void(const std::string&, const Node&)>& read) const
{
    if (!node.is_object())
        Refuse("a map");
    for (const auto& [key, entry] : node.items())
        if (key != "$type")
            read(key, entry);
}

void Reader::ForEachElement(const Node& node, const std::function<void(const Node&)>& read) const
{
    const auto wrapped = node.find("$values");
    const Node& list = wrapped != node.end() ? *wrapped : node;
    if (!list.is_array())
        Refuse("a list");
    for (const Node& element : list)
        read(element);
}

std::int64_t Reader::KeyNumber(const std::string& text) const
{
    std::int64_t number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size())
        Refuse("a known key");
    return number;
}

bool Reader::IsNull(const Node& node) { return node.is_null(); }

bool Reader::Bool(const Node& node) const
{
    if (!node.is_boolean())
        Refuse("true or false");
    return node.get<bool>();
}

std::int64_t Reader::Signed(const Node& node, std::int64_t lowest, std::int64_t highest) const
{
    const bool fits = node.is_number_integer() &&
                      !(node.is_number_unsigned() && node.get<std::uint64_t>() > static_cast<std::uint64_t>(highest)) &&
                      node.get<std::int64_t>() >= lowest && node.get<std::int64_t>() <= highest;
    if (!fits)
        Refuse("a whole number in range");
    return node.get<std::int64_t>();
}

std::uint64_t Reader::Unsigned(const Node& node, std::uint64_t highest) const
{
    if (!node.is_number_unsigned() || node.get<std::uint64_t>() > highest)
        Refuse("a whole number in range, not below 0");
    return node.get<std::uint64_t>();
}

double Reader::Real(const Node& node) const
{
    if (!node.is_number())
        Refuse("a number");
    return node.get<double>();
}

void Reader::Plain(const Node& node, std::string& value) const
{
    if (!node.is_string())
        Refuse("a text");
    value = node.get<std::string>();
}

// The time of day, if there is one, says nothing: game dates are whole days.
void Reader::Plain(const Node& node, Date& value) const
{
    std::string text;
    Plain(node, text);
    int year = 0;
    unsigned month = 0;
    unsigned day = 0;
    const bool looksRight = std::sscanf(text.c_str(), "%4d-%2u-%2u", &year, &month, &day) == 3;
    if (!looksRight || year < 1 || !(std::chrono::year(year) / static_cast<int>(month) / static_cast<int>(day)).ok())
        Refuse("a date");
    value = Date(year, static_cast<int>(month), static_cast<int>(day));
}

void Parse(std::string_view text, const std::function<void(const Reader::Node&)>& read)
{
    Reader::Node root;
    try
    {
        root = Reader::Node::parse(text);
    }
    catch (const Reader::Node::exception& error)
    {
        throw std::runtime_error(fmt::format("The text is no valid JSON: {}", error.what()));
    }
    read(root);
}
}
