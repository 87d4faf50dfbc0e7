#pragma once

#include "ui/kit/view.h"
#include "ui/panels/base_panel.h"

class Club;
class MatchSquad;

/// Picks the side that the club would play today, and puts it on a `<formation-pitch/>`.
void ShowLikelySide(View pitch, Club& club);

/// Fills a `<remark form="yes"/>` with what the user's head scout expects of a side, and with its latest results.
void ShowScoutsRemark(View remark, const MatchSquad& opponents);

/// `<scout-report/>`: as much as the head scout has found out, and the rest for sale.
class OpponentScoutReportComponent : public engine::Component
{
public:
    /// `inFull` adds how they build up, and the season's goals against those expected.
    void SetUpDisplay(Club& opponent, bool inFull = false);
};

/// The report on the next opponents as a screen of its own.
class OpponentScoutReportPanel : public BasePanel
{
public:
    /// Nothing happens while no report is pending.
    void ShowOpponentScoutReport();
};
