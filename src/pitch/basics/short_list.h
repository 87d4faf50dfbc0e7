#pragma once

#include <array>

namespace HVQEngine
{
/// A list that lives where it is declared, because a tick allocates nothing. What doesn't fit is left out.
template <class Entry, int Capacity>
class ShortList
{
public:
    static constexpr int kCapacity = Capacity;

    void push_back(const Entry& entry)
    {
        if (_count < Capacity)
            _entries[_count++] = entry;
    }
    void clear() { _count = 0; }
    int size() const { return _count; }
    bool empty() const { return _count == 0; }
    const Entry& operator[](int index) const { return _entries[index]; }
    const Entry* begin() const { return _entries.data(); }
    const Entry* end() const { return _entries.data() + _count; }

private:
    std::array<Entry, Capacity> _entries{};
    int _count = 0;
};
}
