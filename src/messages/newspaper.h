#pragma once

#include "messages/paper/front_page.h"
#include "world/of_career.h"

/// Headlines about the user's career, at most three waiting. messages/paper/newspaper.cpp
class Newspaper
{
public:
    using NewsPaperHeadline = ::NewsPaperHeadline;

    static inline Event<const FrontPage&> Printed;

    /// A fourth is lost, and so is any but the end of his job while the user has no club. `delay` is in days.
    static void SetPendingNewspaper(NewsPaperHeadline pendingHeadline, int intparam1 = -1,
                                    const std::string& stringParam = {}, int intparam2 = -1, int intparam3 = -1,
                                    int delay = 1);
    /// The same, but what the user's club has won or lost takes the place of another club's trophy.
    static void SetPendingNewspaper(NewsPaperHeadline pendingHeadline, CompetitionID compID, int intparam1, int delay);
    static void Queue(NewspaperData headline);
    static void AdvanceDay();
    /// One of them is due, and today's two have not been read yet.
    static bool IsPendingNewsPaperHeadline();
    /// The first that is due, or none.
    static const NewspaperData* GetNextNewspaperHeadline();
    static bool IsNewspaperHeadlinePending(NewsPaperHeadline headline);
    static void ClearNewspaperHeadlines();
    static void ClearNewspaperHeadline(NewsPaperHeadline headline);
    static bool CanShowHeadlineToday(NewsPaperHeadline headline);
    static bool CanShowWithNoClub(NewsPaperHeadline headline);

    /// Takes the next that is due out of the queue and sets it. One may follow the first at once, in the other paper,
    /// and is then the day's last. A story of which nothing can be told any more is passed over.
    static std::optional<FrontPage> TakeFrontPage(bool firstHeadline);

private:
    static void HeadlineShown(const NewspaperData* headlineData);

    static int& headlineNum; // read today, after the first
    static inline int& paperUsed = OfCareer(0);
};
