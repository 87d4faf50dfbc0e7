#include "world/records/json_archive.h"

#include <nlohmann/json.hpp>

void JsonFields::Refuse(const std::string& reason) const
{
    throw std::runtime_error(fmt::format("The text of the record is wrong: {} ({})", reason, _name));
}

/// An entry with a single field is that field. None when there is no such field to read.
JsonFields::Json* JsonFields::Next(bool adds)
{
    auto& [record, seen] = _open.back();
    if (!adds && !record->is_object())
        return record;
    std::string name = _name;
    if (const int count = ++seen[name]; count > 1)
        name += fmt::format(" {}", count);
    if (adds)
        return &(*record)[name];
    const auto found = record->find(name);
    return found == record->end() || found->is_null() ? nullptr : &*found;
}

void JsonFields::Put(Value value)
{
    Json& place = *Next(true);
    std::visit([&](auto& plain) { place = std::move(plain); }, value);
}

void JsonFields::Get(Value& value)
{
    const Json* found = Next(false);
    if (!found)
        return;
    try
    {
        std::visit(
            [&](auto& plain) {
                using Plain = std::remove_reference_t<decltype(plain)>;
                if (std::is_same_v<Plain, std::int64_t> && !found->is_number_integer())
                    Refuse("it wants a whole number");
                plain = found->get<Plain>();
            },
            value);
    }
    catch (const Json::exception& error)
    {
        Refuse(error.what());
    }
}

void JsonFields::PutList(std::size_t count, const std::function<void()>& each)
{
    Json& list = *Next(true) = Json::array();
    for (; count > 0; --count)
    {
        Json entry = Json::object();
        _open.push_back({&entry});
        each();
        _open.pop_back();
        list.push_back(entry.size() == 1 ? entry.begin().value() : entry);
    }
}

void JsonFields::GetList(const std::function<void()>& each)
{
    Json* list = Next(false);
    if (!list)
        return;
    if (!list->is_array())
        Refuse("it wants a list");
    for (Json& entry : *list)
    {
        _open.push_back({&entry});
        each();
        _open.pop_back();
    }
}
