#pragma once

#include "competitions/overview/browsing.h"
#include "ui/kit/view.h"

/// The two dropdowns "place" and "competition" of a screen: where in the world, and which of its competitions.
class CompetitionChoice
{
public:
    /// A place or a competition that isn't offered gives way to the first.
    void Show(View screen, std::vector<Browsing::Place> places, const Browsing::Place& place,
              CompetitionID competition);
    /// What was chosen before, in the language of the day.
    void ShowAgain(View screen);
    /// After the user has chosen in either of them.
    void Read(View screen);

    const Browsing::Place& GetPlace() const { return _place; }
    CompetitionID GetCompetitionID() const { return _competition; }
    /// `None` is all competitions.
    static std::string NameOf(CompetitionID competition);

private:
    std::vector<Browsing::Place> _places;
    Browsing::Place _place;
    CompetitionID _competition{};
};
