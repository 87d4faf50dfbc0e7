#include "goals/awards/awards_ceremony.h"

#include "competitions/competition_manager.h"
#include "engine/text/terms.h"
#include "goals/records/trophy_cabinet.h"
#include "messages/wordings.h"
#include "world/util/utils.h"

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
    slides.push_back({state, {all.begin(), lower}, country, 0});
    slides.push_back({state, {lower, cups}, country, 1});
    slides.push_back({state, {cups, all.end()}, country, 2});
}
}

std::vector<Slide> AwardsCeremony::Programme()
{
    std::vector<Slide> slides{
        {AwardState::Intro,
         {ID::ChampionsLeague, ID::EuropaLeague, ID::Copa, ID::EuropaConference, ID::SuperCup, ID::ClubWC}},
        {AwardState::PlayerOfTheYearAwards}};
    const Country startCountry = TrophyCabinet::HomeCountry();
    AddCountry(slides, startCountry, AwardState::YourCountryAwards);
    for (int number = 0; number < static_cast<int>(Country::Count); ++number)
        if (const auto country = static_cast<Country>(number);
            country != startCountry && CompetitionManager::GetLeagueCountForCountry(country) > 0)
            AddCountry(slides, country, AwardState::OtherCountryAwards);
    return slides;
}

std::string Slide::GetDisplayText() const
{
    using engine::Terms;
    if (awardState == AwardState::Intro)
        return Terms::Get("AwardsIntro");
    if (awardState == AwardState::PlayerOfTheYearAwards)
        return Terms::Get("Playeroftheyear");
    if (countryPageNum > 0)
        return {};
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
