#pragma once

#include "match/commentary/commentator.h"
#include "screens/match_day/match_display_panel.h"

/// The commentator's strip. A line comes in the colours of the side that it is about; when he has said it, it stays a
/// moment in grey for those who read more slowly than he talks.
class CommentaryManager : public MatchDisplayPanel
{
public:
    void PanelBringIn() override;

protected:
    void Step() override;

private:
    void ShowCommentary(const Commentator::Line& line);

    std::optional<Commentator> _commentator;
    double _secondsToRead = 0; // until the line is old news
};
