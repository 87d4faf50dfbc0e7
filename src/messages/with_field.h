#pragma once

#include <type_traits>

/// A copy of the row that differs in one field: how the rows of mails and dialogues are written, a clause at a time.
template <class Row, class Field>
constexpr Row WithField(Row row, Field Row::*field, std::type_identity_t<Field> value)
{
    row.*field = value;
    return row;
}
