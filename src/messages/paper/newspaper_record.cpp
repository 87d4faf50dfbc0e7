#include "messages/newspaper_data.h"

#include "world/records/json_archive.h"

template <class Archive>
void NewspaperData::Fields(Archive& io)
{
    io.Int32(PendingNewsPaperHeadline);
    io.Int32(PendingNewsIntPaperParam1);
    io.Int32(PendingNewsIntPaperParam2);
    io.Int32(PendingNewsIntPaperParam3);
    io.Text(PendingNewsStringPaperParam1);
    io.Int32(PendingNewsDayIdx);
    if (io.Has(6))
        io.Byte(compIDParam);
}
USER_FIELDS(NewspaperData);
