#include "goals/awards/awards_ceremony.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/text/terms.h"
#include "goals/records/trophy_cabinet.h"
#include "messages/wordings.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/util/utils.h"

#include <algorithm>

namespace
{
using ID = CompetitionID;
using Slide = AwardsCeremony::Slide;
using AwardState = AwardsCeremony::AwardState;

constexpr int kEnglishProfessionalLeagues = 4;

/// England has too much for one slide: its first four leagues, its others, its cups.
void AddCountry(std::vector<Slide>& slides, Country country, AwardState state)
{
    const std::vector<ID> all = TrophyCabinet::DomesticCompetitions(country);
    if (country != Country::England)
        return slides.push_back({state, all, country});

    const int leagues = CompetitionManager::GetLeagueCountForCountry(country);
    const auto lower = all.begin() + std::min(leagues, kEnglishProfessionalLeagues), cups = all.begin() + leagues;
    slides.push_back({state, {all.begin(), lower}, country});
    slides.push_back({state, {lower, cups}, country});
    slides.push_back({state, {cups, all.end()}, country});
}

/// That with the user's league is the first.
std::vector<Slide> PagesOfCountries()
{
    std::vector<Slide> pages;
    const Country home = TrophyCabinet::HomeCountry();
    AddCountry(pages, home, AwardState::YourCountryAwards);
    const ID usersLeague = MyClub() && MyClub()->_currentLeague ? MyClub()->_currentLeague->_compID : ID::None;
    if (const auto users = std::ranges::find_if(
            pages, [=](const Slide& page) { return std::ranges::count(page.competitions, usersLeague) > 0; });
        users != pages.end())
        std::rotate(pages.begin(), users, users + 1);
    for (int number = 0; number < static_cast<int>(Country::Count); ++number)
        if (const auto country = static_cast<Country>(number);
            country != home && CompetitionManager::GetLeagueCountForCountry(country) > 0)
            AddCountry(pages, country, AwardState::OtherCountryAwards);
    return pages;
}
}

std::vector<Slide> AwardsCeremony::Programme()
{
    return {{AwardState::Intro,
             {ID::ChampionsLeague, ID::EuropaLeague, ID::Copa, ID::EuropaConference, ID::SuperCup, ID::ClubWC}},
            {AwardState::PlayerOfTheYearAwards},
            PagesOfCountries().front(),
            {AwardState::List}};
}

std::vector<Slide> AwardsCeremony::Elsewhere()
{
    std::vector<Slide> pages = PagesOfCountries();
    pages.erase(pages.begin());
    return pages;
}

std::string Slide::GetDisplayText() const
{
    using engine::Terms;
    if (awardState == AwardState::Intro)
        return Terms::Get("AwardsIntro");
    if (awardState == AwardState::PlayerOfTheYearAwards)
        return Terms::Get("Playeroftheyear");
    if (awardState == AwardState::List)
        return Terms::Get("AwardsListIntro");
    const std::string wording = Wordings::Of("AwardsCountryIntro", static_cast<int>(country));
    return Utils::StringFormat(Terms::Get(wording), Utils::GetCountryString(country));
}

Club* AwardsCeremony::WinnerOf(CompetitionID competition)
{
    const League* league = CompetitionManager::GetLeagueByID(competition);
    if (!league)
        return CompetitionManager::GetCompetitionWinner(competition);
    const std::vector<Club*> table = league->GetLeagueTable();
    return table.empty() ? nullptr : table.front();
}
