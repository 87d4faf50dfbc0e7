#pragma once

#include "world/records/competition_id.h"
#include "world/records/record.h"

enum class NewsPaperHeadline : int;

/// A headline that waits to be printed.
struct NewspaperData
{
    NewsPaperHeadline PendingNewsPaperHeadline{};
    int PendingNewsIntPaperParam1 = 0;
    int PendingNewsIntPaperParam2 = 0;
    int PendingNewsIntPaperParam3 = 0;
    std::string PendingNewsStringPaperParam1 = {};
    int PendingNewsDayIdx = 0; // days of delay
    CompetitionID compIDParam{};

    template <class Archive>
    void Fields(Archive& io);
    static constexpr const char* kJsonType = "Headline";
    template <class Archive>
    void JsonFields(Archive& io);
};
