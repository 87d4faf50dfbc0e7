/*
 * Translates messages to and from bytes and reads their fields. Decode cuts the input at the first
 * line break, checks both sizes, parses the head and compares the file's length with the announced
 * one. The getters throw a refusal for a field that is missing or of the wrong kind, so the
 * functions that answer calls can use the values directly.
 */
#include "service/backend/message.h"

namespace service
{
namespace
{
using Fields = Message::Fields;

const Fields& Field(const Fields& fields, const char* name, Fields::value_t kind)
{
    const auto found = fields.find(name);
    if (found == fields.end() || found->type() != kind)
        throw kBadRequest;
    return *found;
}

const std::string& AsText(const Fields& field)
{
    if (!field.is_string())
        throw kBadRequest;
    return field.get_ref<const std::string&>();
}

// Runs while the parser is still reading, so throwing here stops it before deeper levels are
// built.
bool RefuseDeepNesting(int depth, Fields::parse_event_t, Fields&)
{
    constexpr int kDeepest = 4;
    if (depth > kDeepest)
        throw kBadRequest;
    return true;
}
}

std::string Message::Encode() const
{
    Fields head = fields;
    if (!file.empty())
        head["size"] = file.size();
    // Without indentation the head stays on one line, and line breaks within texts are escaped, so
    // the first one is where the file begins. Invalid UTF-8 is replaced, where the default would
    // throw.
    return head.dump(-1, ' ', false, Fields::error_handler_t::replace) + '\n' + file;
}

Message Message::Decode(std::string_view encoded)
{
    const std::size_t end = encoded.find('\n');
    if (end == encoded.npos)
        throw kBadRequest;
    const std::string_view head = encoded.substr(0, end), file = encoded.substr(end + 1);
    if (head.size() > kLongestHead || file.size() > kLargestFile)
        throw kTooLarge;

    Message message;
    // With exceptions off, malformed JSON yields a discarded value, which is no object and is
    // refused next.
    message.fields = Fields::parse(head, RefuseDeepNesting, false);
    if (!message.fields.is_object())
        throw kBadRequest;
    // No `size` promises no file, so stray bytes after the head are refused just like a file that
    // was cut short.
    if (std::ssize(file) != (message.fields.contains("size") ? message.Whole("size", 0, kLargestFile) : 0))
        throw kBadRequest;
    message.file = file;
    return message;
}

const std::string& Message::Text(const char* name, std::size_t longest) const
{
    const std::string& text = AsText(Field(fields, name, Fields::value_t::string));
    if (text.size() > longest)
        throw kTooLarge;
    return text;
}

std::int64_t Message::Whole(const char* name, std::int64_t least, std::int64_t most) const
{
    const auto found = fields.find(name);
    // Numbers above INT64_MAX would turn negative in the conversion below: 18446744073709551615
    // would become -1.
    if (found == fields.end() || !found->is_number_integer() ||
        (found->is_number_unsigned() && found->get<std::uint64_t>() > INT64_MAX))
        throw kBadRequest;
    const auto number = found->get<std::int64_t>();
    if (number < least || number > most)
        throw kBadRequest;
    return number;
}

bool Message::Flag(const char* name) const { return Field(fields, name, Fields::value_t::boolean).get<bool>(); }

std::vector<std::string> Message::Texts(const char* name) const
{
    std::vector<std::string> texts;
    for (const Fields& entry : Field(fields, name, Fields::value_t::array))
        texts.push_back(AsText(entry));
    return texts;
}

std::map<std::string, std::string> Message::NamedTexts(const char* name) const
{
    std::map<std::string, std::string> texts;
    for (const auto& entry : Field(fields, name, Fields::value_t::object).items())
        texts[entry.key()] = AsText(entry.value());
    return texts;
}

std::vector<Message> Message::Parts(const char* name) const
{
    std::vector<Message> parts;
    // An entry that is no object is taken too, but the getters find no field in it and refuse
    // then.
    for (const Fields& entry : Field(fields, name, Fields::value_t::array))
        parts.emplace_back().fields = entry;
    return parts;
}
}
