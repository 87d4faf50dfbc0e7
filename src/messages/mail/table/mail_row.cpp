#include "messages/mail/table/mail_row.h"

#include "messages/row_index.h"

namespace letters
{
const Row& RowOf(MailType kind)
{
    static const RowIndex<Row> index("src/messages/mail/kinds", {kBoardroom, kCommercial, kContracts, kLoans, kMatches,
                                                                 kRecruitment, kSales, kStaffMoves, kYouth});
    return index.Of(kind);
}
}
