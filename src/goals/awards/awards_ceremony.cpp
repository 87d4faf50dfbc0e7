#include "goals/awards/awards_ceremony.h"

#include "competitions/competition_manager.h"
#include "competitions/leagues/league.h"
#include "engine/text/terms.h"
#include "goals/records/trophy_cabinet.h"
#include "messages/wordings.h"
#include "world/persistence/career_file.h"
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
std::vector<Slide> PagesOf(Country country, AwardState state)
{
    const std::vector<ID> all = TrophyCabinet::DomesticCompetitions(country);
    if (country != Country::England)
        return {{state, all, country}};

    const int leagues = CompetitionManager::GetLeagueCountForCountry(country);
    const auto lower = all.begin() + std::min(leagues, kEnglishProfessionalLeagues), cups = all.begin() + leagues;
    return {{state, {all.begin(), lower}, country},
            {state, {lower, cups}, country, true},
            {state, {cups, all.end()}, country, true}};
}
}

bool& AwardsCeremony::awardsPending = OfCareer("awardsPending", false);

std::vector<Slide> AwardsCeremony::Programme()
{
    std::vector<Slide> slides{
        {AwardState::Intro,
         {ID::ChampionsLeague, ID::EuropaLeague, ID::Copa, ID::EuropaConference, ID::SuperCup, ID::ClubWC}},
        {AwardState::PlayerOfTheYearAwards}};
    std::ranges::move(PagesOf(TrophyCabinet::HomeCountry(), AwardState::YourCountryAwards), std::back_inserter(slides));
    for (int number = 0; number < static_cast<int>(Country::Count); ++number)
        if (const auto country = static_cast<Country>(number);
            country != TrophyCabinet::HomeCountry() && CompetitionManager::GetLeagueCountForCountry(country) > 0)
            std::ranges::move(PagesOf(country, AwardState::OtherCountryAwards), std::back_inserter(slides));
    return slides;
}

std::string Slide::GetDisplayText() const
{
    using engine::Terms;
    if (awardState == AwardState::Intro)
        return Terms::Get("AwardsIntro");
    if (awardState == AwardState::PlayerOfTheYearAwards)
        return Terms::Get("Playeroftheyear");
    if (isContinued)
        return {};
    return Utils::StringFormat(Terms::Get(Wordings::Next("AwardsCountryIntro")), Utils::GetCountryString(country));
}

Club* AwardsCeremony::WinnerOf(CompetitionID competition)
{
    const League* league = CompetitionManager::GetLeagueByID(competition);
    if (!league)
        return CompetitionManager::GetCompetitionWinner(competition);
    const std::vector<Club*> table = league->GetLeagueTable();
    return table.empty() ? nullptr : table.front();
}
