#include "world/records/json_archive.h"

#include <nlohmann/json.hpp>

namespace
{
/// The call begins at or before the column that the compiler names.
std::string NameOf(const std::source_location& field)
{
    const JsonFields::FieldName* found = nullptr;
    for (const JsonFields::FieldName& name : JsonFields::Names())
        if (name.line == field.line() && name.column <= field.column() &&
            std::string_view(field.file_name()).ends_with(name.file))
            found = &name;
    return found ? std::string(found->name) : engine::Describe(field);
}
}

void JsonFields::Refuse(const std::string& reason, Place field) const
{
    throw std::runtime_error(fmt::format("The text of the record is wrong: {} ({})", reason, NameOf(field)));
}

/// An entry with a single field is that field. None when there is no such field to read.
JsonFields::Json* JsonFields::Next(Place field, bool adds)
{
    auto& [record, seen] = _open.back();
    if (!adds && !record->is_object())
        return record;
    std::string name = NameOf(field);
    if (const int count = ++seen[name]; count > 1)
        name += fmt::format(" {}", count);
    if (adds)
        return &(*record)[name];
    const auto found = record->find(name);
    return found == record->end() || found->is_null() ? nullptr : &*found;
}

void JsonFields::Put(Value value, Place field)
{
    Json& place = *Next(field, true);
    std::visit([&](auto& plain) { place = std::move(plain); }, value);
}

void JsonFields::Get(Value& value, Place field)
{
    const Json* found = Next(field, false);
    if (!found)
        return;
    try
    {
        std::visit(
            [&](auto& plain) {
                using Plain = std::remove_reference_t<decltype(plain)>;
                if (std::is_same_v<Plain, std::int64_t> && !found->is_number_integer())
                    Refuse("it wants a whole number", field);
                plain = found->get<Plain>();
            },
            value);
    }
    catch (const Json::exception& error)
    {
        Refuse(error.what(), field);
    }
}

void JsonFields::PutList(std::size_t count, const std::function<void()>& each, Place field)
{
    Json& list = *Next(field, true) = Json::array();
    for (; count > 0; --count)
    {
        Json entry = Json::object();
        _open.push_back({&entry});
        each();
        _open.pop_back();
        list.push_back(entry.size() == 1 ? entry.begin().value() : entry);
    }
}

void JsonFields::GetList(const std::function<void()>& each, Place field)
{
    Json* list = Next(field, false);
    if (!list)
        return;
    if (!list->is_array())
        Refuse("it wants a list", field);
    for (Json& entry : *list)
    {
        _open.push_back({&entry});
        each();
        _open.pop_back();
    }
}
