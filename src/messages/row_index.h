#pragma once

#include "engine/core/enum_names.h"

#include <array>
#include <span>
#include <stdexcept>
#include <utility>

/// Finds the row of a kind of mail or dialogue, in tables that are cut by topic. Every kind has exactly one.
template <class Row, std::size_t Kinds>
class RowIndex
{
public:
    template <std::size_t... Counts>
    explicit RowIndex(const std::array<Row, Counts>&... tables)
    {
        static_assert((Counts + ...) == Kinds, "every kind needs one row");
        for (const std::span<const Row> table : {std::span<const Row>(tables)...})
            for (const Row& row : table)
                if (std::exchange(_rows.at(static_cast<std::size_t>(row.kind)), &row))
                    throw std::logic_error("The kind " + engine::NameOf(row.kind) + " has two rows");
    }

    const Row& Of(decltype(Row::kind) kind) const { return *_rows.at(static_cast<std::size_t>(kind)); }

private:
    std::array<const Row*, Kinds> _rows{};
};
