#include "screens/goals/records/trophy_cabinet_panel.h"

#include "competitions/competition_manager.h"
#include "goals/records/trophy_cabinet.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "ui/kit/view.h"
#include "world/util/utils.h"

#include <algorithm>

void TrophyCabinetEntry::SetupTrophy(CompetitionID competitionID, const std::string& yearsWon)
{
    constexpr engine::Color kLit{1, 1, 1, 1}, kShadow{0, 0, 0, 0.55f};
    const View entry = View(*this).Mark("won", !yearsWon.empty());
    TrophyManager& trophy = entry["trophyImage"].As<TrophyManager>();
    trophy.SetCompetition(competitionID);
    trophy.SetColor(yearsWon.empty() ? kShadow : kLit);
    entry["badge"].As<CompetitionBadge>().SetCompetition(competitionID);
    entry["competitionName"].Text(CompetitionManager::GetCompetitionName(competitionID));
    entry["date"].Text(yearsWon.empty() ? engine::Terms::Get("TrophyNotWon") : yearsWon);
}

void TrophyCabinetPanel::Bind(engine::Binder& layout)
{
    BasePanel::Bind(layout);
    layout.On("CountryChanged", [this](int country) { CountryChanged(country); });
}

void TrophyCabinetPanel::BringIn(bool calledByManager)
{
    BasePanel::BringIn(calledByManager);
    if (!calledByManager)
        return;
    const auto& countries = TrophyCabinet::countryReference;
    const auto home = std::ranges::find(countries, TrophyCabinet::HomeCountry());
    const int chosen = home == std::end(countries) ? 0 : static_cast<int>(home - countries);
    View(*this)["countries"].Options(countries, Utils::GetCountryString).Choose(chosen);
    CountryChanged(chosen);
}

void TrophyCabinetPanel::CountryChanged(int country)
{
    const View screen = *this;
    const std::vector<CompetitionID> all = TrophyCabinet::CompetitionsOf(TrophyCabinet::countryReference[country]);
    const auto won =
        std::ranges::count_if(all, [](CompetitionID id) { return !TrophyCabinet::GetYearsWonString(id).empty(); });
    screen["page"]["subtitle"].Term("TrophiesWonOfAll", won, all.size());
    screen["trophies"].Rows(all, [](View entry, CompetitionID id) {
        entry.As<TrophyCabinetEntry>().SetupTrophy(id, TrophyCabinet::GetYearsWonString(id));
    });
    screen["page"]["body"].ScrollTo(0);
}
