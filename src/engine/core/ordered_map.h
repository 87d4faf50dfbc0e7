#pragma once

#include <stdexcept>
#include <utility>
#include <vector>

namespace engine
{
/// A small map that keeps its entries in the order in which they came.
template <class Key, class Value>
class OrderedMap
{
public:
    using Entry = std::pair<Key, Value>;
    using value_type = Entry;

    Value* Find(const Key& key)
    {
        for (Entry& entry : _entries)
            if (entry.first == key)
                return &entry.second;
        return nullptr;
    }
    const Value* Find(const Key& key) const { return const_cast<OrderedMap*>(this)->Find(key); }
    bool Contains(const Key& key) const { return Find(key) != nullptr; }

    /// The value under this key, made fresh when there is none.
    Value& operator[](const Key& key)
    {
        if (Value* value = Find(key))
            return *value;
        return _entries.emplace_back(key, Value()).second;
    }
    /// As lists are filled, so that records write and read a map like one. A repeated key overwrites.
    void push_back(Entry entry) { (*this)[entry.first] = std::move(entry.second); }
    void Remove(const Key& key)
    {
        std::erase_if(_entries, [&](const Entry& entry) { return entry.first == key; });
    }
    /// A copy of the keys, for loops that remove entries on their way.
    std::vector<Key> Keys() const
    {
        std::vector<Key> keys;
        for (const Entry& entry : _entries)
            keys.push_back(entry.first);
        return keys;
    }

    void Clear() { _entries.clear(); }
    std::size_t Count() const { return _entries.size(); }
    std::size_t size() const { return _entries.size(); }
    bool IsEmpty() const { return _entries.empty(); }
    auto begin() { return _entries.begin(); }
    auto end() { return _entries.end(); }
    auto begin() const { return _entries.begin(); }
    auto end() const { return _entries.end(); }
    bool operator==(const OrderedMap&) const = default;

private:
    std::vector<Entry> _entries;
};
}
