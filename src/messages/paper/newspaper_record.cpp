/*
 * Lists a headline's values for the record archive, including the delay.
 */
#include "messages/newspaper_data.h"

#include "world/records/json_archive.h"

template <class Archive>
void NewspaperData::Fields(Archive& io)
{
    FIELD(Int32, PendingNewsPaperHeadline);
    FIELD(Int32, PendingNewsIntPaperParam1);
    FIELD(Int32, PendingNewsIntPaperParam2);
    FIELD(Int32, PendingNewsIntPaperParam3);
    FIELD(Text, PendingNewsStringPaperParam1);
    FIELD(Int32, PendingNewsDayIdx);
    // Without Has(6) the competition is skipped and compIDParam keeps its value.
    if (io.Has(6))
        FIELD(Byte, compIDParam);
}
USER_FIELDS(NewspaperData);
