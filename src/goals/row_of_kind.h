#pragma once

#include <algorithm>
#include <cstddef>

/// The row of a table whose `kind` this is, or none.
template <class Row, std::size_t size, class Kind>
constexpr const Row* RowOfKind(const Row (&table)[size], Kind kind)
{
    const Row* row = std::ranges::find(table, kind, &Row::kind);
    return row == table + size ? nullptr : row;
}
