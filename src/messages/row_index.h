#pragma once

#include "engine/core/enum_names.h"

#include <initializer_list>
#include <stdexcept>
#include <utility>

/// Finds the row of a kind of mail, dialogue, headline or press question, in tables that may be cut by topic.
template <class Row>
class RowIndex
{
public:
    using Kind = decltype(Row::kind);

    /// Every kind from `first` on has exactly one row: throws with the name of one that hasn't.
    RowIndex(const char* place, std::initializer_list<std::initializer_list<Row>> tables, Kind first = {})
    {
        const std::vector<Kind> kinds = engine::MembersOf<Kind>();
        _rows.resize(static_cast<std::size_t>(kinds.back()) + 1);
        for (const auto& table : tables)
            for (const Row& row : table)
                if (std::exchange(_rows.at(static_cast<std::size_t>(row.kind)), &row))
                    throw std::logic_error(engine::NameOf(row.kind) + " has two rows in " + place);
        for (const Kind kind : kinds)
            if (kind >= first && !Find(kind))
                throw std::logic_error(engine::NameOf(kind) + " has no row in " + place);
    }

    /// None for a number that is no kind.
    const Row* Find(Kind kind) const
    {
        const auto at = static_cast<std::size_t>(kind);
        return at < _rows.size() ? _rows[at] : nullptr;
    }

    const Row& Of(Kind kind) const { return *_rows.at(static_cast<std::size_t>(kind)); }

private:
    std::vector<const Row*> _rows;
};
