#include "messages/mail/table/mail_row.h"

#include "engine/core/enum_names.h"

#include <span>

namespace letters
{
namespace
{
using Index = std::array<const Row*, Mail::kKinds>;

template <std::size_t... Counts>
Index IndexOf(const std::array<Row, Counts>&... tables)
{
    static_assert((Counts + ...) == Mail::kKinds, "every kind of mail needs one row");
    Index index{};
    for (const std::span<const Row> table : {std::span<const Row>(tables)...})
        for (const Row& row : table)
            if (std::exchange(index.at(static_cast<std::size_t>(row.kind)), &row))
                throw std::logic_error("The mail " + engine::NameOf(row.kind) + " has two rows");
    return index;
}
}

const Row& RowOf(MailType kind)
{
    static const Index index =
        IndexOf(kBoardroom, kCommercial, kContracts, kLoans, kMatches, kRecruitment, kSales, kStaffMoves, kYouth);
    return *index.at(static_cast<std::size_t>(kind));
}
}
