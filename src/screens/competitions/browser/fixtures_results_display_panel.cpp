#include "screens/competitions/browser/fixtures_results_display_panel.h"

#include "presentation/competitions/fixture_list.h"
#include "presentation/emblems/competition_badge.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/user/rud_user.h"
#include "world/util/date_label.h"

// In the order of a season, after "any".
static constexpr int kMonthOptions[] = {0, 7, 8, 9, 10, 11, 12, 1, 2, 3, 4, 5, 6};

void FixturesResultsDisplay_Panel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("Choose", [this] {
        _choice.Read(*this);
        UpdateFixturesResultsDisplay();
    });
}

void FixturesResultsDisplay_Panel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    OfferMonths(View(*this)["month"].Chosen());
    _choice.ShowAgain(*this);
}

void FixturesResultsDisplay_Panel::OfferMonths(int chosen)
{
    const auto nameOf = [](int month) {
        return month == 0 ? engine::Terms::Get("FixturesAnyMonth")
                          : DateLabel(Date(DateManager::startYear, month, 1), "MMMM");
    };
    View(*this)["month"].Options(kMonthOptions, nameOf).Choose(std::max(chosen, 0));
}

void FixturesResultsDisplay_Panel::Open()
{
    const View screen = *this;
    OfferMonths(0);
    _choice.Show(screen, Browsing::PlacesWithFixtures(), {MyClub() ? Country::Count : User()._prefCountry}, {});
    BringIn();
    UpdateFixturesResultsDisplay();
}

void FixturesResultsDisplay_Panel::UpdateFixturesResultsDisplay()
{
    const View screen = *this;
    const CompetitionID competition = _choice.GetCompetitionID();
    screen["emblem"].Show(competition != CompetitionID::None).As<CompetitionBadge>().SetCompetition(competition);
    screen.As<FixtureList>().OnChangeCompetition(competition, kMonthOptions[screen["month"].Chosen()],
                                                 _choice.GetPlace().IsYourClub());
}
