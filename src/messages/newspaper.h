#pragma once

#include "messages/newspaper_data.h"

/// Headlines about the user's career, at most three waiting.
class Newspaper
{
public:
    using NewsPaperHeadline = ::NewsPaperHeadline;

    static void SetPendingNewspaper(NewsPaperHeadline pendingHeadline, int intparam1 = -1,
                                    const std::string& stringParam = {}, int intparam2 = -1, int intparam3 = -1,
                                    int delay = 0);
    static void SetPendingNewspaper(NewsPaperHeadline pendingHeadline, CompetitionID compID, int intparam1, int delay);
    static void AdvanceDay();
    /// One of them is due.
    static bool IsPendingNewsPaperHeadline();
    static void ClearNewspaperHeadlines();
    static void ClearNewspaperHeadline(NewsPaperHeadline headline);
    static bool IsNewspaperHeadlinePending(NewsPaperHeadline headline);
    static bool CanShowHeadlineToday(NewsPaperHeadline headline);
};
