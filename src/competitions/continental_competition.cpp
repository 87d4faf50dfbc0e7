#include "competitions/champions_league.h"
#include "competitions/copa_libertadores.h"
#include "competitions/europa_conf.h"
#include "competitions/europa_league.h"
#include "world/user/rud_user.h"

namespace
{
using Achievement = AchievementManager::Achievement;

constexpr ContinentalFormat kChampionsLeague{
    CompetitionID::ChampionsLeague, 36, 3, RevenueType::Home, &RUDUser::champsWinner, Achievement::WinChampionsLeague};
constexpr ContinentalFormat kEuropaLeague{
    CompetitionID::EuropaLeague, 36, 2, RevenueType::Neutral, &RUDUser::uefaWinner, Achievement::WinEurpaLeague};
constexpr ContinentalFormat kConferenceLeague{
    CompetitionID::EuropaConference,      32, 1, RevenueType::Neutral, &RUDUser::europaConfWinner,
    Achievement::WinEurpaConferenceLeague};
constexpr ContinentalFormat kCopa{
    CompetitionID::Copa, 32, 1, RevenueType::Neutral, &RUDUser::copaWinner, Achievement::WinROWChampionsLeague};
}

ChampionsLeague::ChampionsLeague() : ContinentalCompetition(kChampionsLeague) {}
EuropaLeague::EuropaLeague() : ContinentalCompetition(kEuropaLeague) {}
EuropaConf::EuropaConf() : ContinentalCompetition(kConferenceLeague) {}
CopaLibertadores::CopaLibertadores() : ContinentalCompetition(kCopa) {}

void ContinentalCompetition::Clear()
{
    _leagueData.clear();
    _matchesRemaining = 0;
}
