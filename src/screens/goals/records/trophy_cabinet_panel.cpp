#include "screens/goals/records/trophy_cabinet_panel.h"

#include "competitions/competition_manager.h"
#include "goals/records/trophy_cabinet.h"
#include "presentation/emblems/competition_badge.h"
#include "presentation/emblems/trophy_manager.h"
#include "ui/kit/lists/carousel_list.h"
#include "ui/kit/view.h"
#include "world/user/rud_user.h"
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
    entry["date"].Text(yearsWon);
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
    ShowShelf();
}

void TrophyCabinetPanel::ShowShelf()
{
    std::vector<CompetitionID> won;
    for (const auto& trophy : User().trophiesWon)
        if (std::ranges::find(won, trophy.competitionID) == won.end())
            won.push_back(trophy.competitionID);
    const View shelf = View(*this)["shelf"].Show(!won.empty());
    auto& carousel = shelf["carousel"].As<CarouselList>();
    _turned = carousel.FocusChanged.Subscribe([=, &carousel] {
        const CompetitionID inFront = won.at(carousel.GetFocusedItem());
        shelf["inFront"].Text(CompetitionManager::GetCompetitionName(inFront));
        shelf["years"].Text(TrophyCabinet::GetYearsWonString(inFront));
    });
    std::vector<engine::Ref<engine::Node>> trophies;
    shelf["carousel"].Rows(won, [&](View item, CompetitionID id, int index) {
        item["trophy"].As<TrophyManager>().SetCompetition(id);
        item.OnClick([&carousel, index] { carousel.TurnTo(index); });
        trophies.emplace_back(item.GetNode());
    });
    if (!won.empty())
        carousel.SetItems(std::move(trophies));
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
