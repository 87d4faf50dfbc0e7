#include "competitions/competition_manager.h"
#include "engine/core/numbers.h"
#include "engine/core/random.h"
#include "finance/finance_controller.h"
#include "messages/letter.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "squad/eleven.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

using engine::Random;

namespace
{
constexpr int kGrownUp = 18;

FormationID FormationOf(const Club& club)
{
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    return manager ? manager->_preferredFormation : FormationID::Preset_433;
}

/// Any position that the formation has, in the proportions of a squad.
PlayingPosition DrawPosition(FormationID formation)
{
    const int roll = Random::Below(0, 100);
    if (roll < 5)
        return PlayingPosition::GK;
    const PlayerRole role = roll < 35 ? PlayerRole::Defender : roll < 70 ? PlayerRole::Midfielder : PlayerRole::Forward;
    std::vector<PlayingPosition> choices;
    std::ranges::copy_if(PositionsOf(formation), std::back_inserter(choices),
                         [role](PlayingPosition position) { return Player::GetRole(position) == role; });
    return choices.empty() ? PlayingPosition::CM : choices[Random::Below(0, static_cast<int>(choices.size()))];
}

/// Mostly a local; every fifth comes from abroad, but not to the user's club.
Country DrawNationality(const Club& club)
{
    if (club._countryID == Country::RestOfWorld)
        return CompetitionManager::GetRandomCountryForOtherCountriesClub(club._clubID);
    const bool isLocal = &club == MyClub() || Random::Below(0, 1000) > 200;
    return isLocal ? club.GetHome() : CompetitionManager::GetRandomCountry();
}

/// The level that a club's youngsters are drawn around. A club is rated by its best players, and the young outgrow
/// their potential: drawn around the rating itself, each generation would beat the last until all divisions are one.
int YouthStandard(Club& club)
{
    constexpr int kOutgrownBy = 3;
    const int divisionsBest = club._tier > 1 ? 72 - 4 * club._tier : 99;
    return std::min(club.GetClubRating(), divisionsBest) - kOutgrownBy;
}

/// What he may become. Where a squad has to be built from scratch, the division says how good grown players are.
int DrawPotential(Club& club, int age)
{
    constexpr int kSquadToCompareWith = 16;
    int rating;
    if (age < kGrownUp)
        rating = YouthStandard(club) + Random::Below(-8, 5);
    else if (club._squadController->GetMaxPlayers() >= kSquadToCompareWith)
        rating = club.GetClubRating() + Random::Below(-4, 5);
    else
        rating = 80 - 4 * club._tier + Random::Below(-4, 4);
    return std::clamp(rating, 50, 93);
}

Player& MakeUpPlayer(Club& club, PlayingPosition position, int age)
{
    const Country country = DrawNationality(club);
    Player& player = *DataManager::Instance()->GetEmptyPlayer(club._clubID, country);
    if (position == PlayingPosition::Count)
        position = DrawPosition(FormationOf(club));
    player.GenerateAsNewPlayer(DrawPotential(club, age), position, country, age, club._clubID);
    if (age >= kGrownUp)
        player.ApplyGrowth();
    return player;
}

/// The best of the second-year scholars for the job.
Player* BestScholar(PlayingPosition position)
{
    std::vector<Player*> scholars = YouthManager::GetSecondYearScholars();
    const bool anyPosition = position == PlayingPosition::Count || position == PlayingPosition::GK;
    std::erase_if(scholars, [&](Player* scholar) {
        if (anyPosition)
            return (scholar->_position == PlayingPosition::GK) != (position == PlayingPosition::GK);
        return scholar->GetBestPosition() != position && scholar->GetSecondaryPosition() != position;
    });
    const auto best = std::ranges::max_element(scholars, {}, [&](const Player* scholar) {
        return anyPosition ? static_cast<float>(scholar->GetRoundedOverallRating())
                           : scholar->GetRatingForPosition(position);
    });
    return best == scholars.end() ? nullptr : *best;
}

/// Youngsters whom a computer club brings up in a summer; the more players it has, the fewer.
int YouthQuota(const Club& club)
{
    constexpr int kLargeSquad = 30;
    const SquadController& squad = *club._squadController;
    const int size = squad.GetPlayerCount();
    const bool isRich = club._financeController->_financialHealth <= 2;
    const int quota = (size < 20 ? 2 : 0) + (isRich ? 0 : 1);
    if (club.GetStaffMember(StaffType::U23Manager))
        return size < kLargeSquad ? std::max(quota - club.GetTier(true) + 5, 1) : quota + 1;
    return club._tier == 1 && size < kLargeSquad ? quota + 2 : quota;
}
}

/// A scholar of the user's academy gets his chance; other clubs, and the user in need, find somebody new.
Player* SquadController::PromoteYouthPlayer(PlayingPosition pos, bool emergencyCallUp, int age)
{
    const bool isUsers = _club == MyClub();
    if (Player* scholar = isUsers && !emergencyCallUp ? BestScholar(pos) : nullptr)
    {
        SignScholar(scholar);
        return scholar;
    }

    Player& player = MakeUpPlayer(*_club, pos, age);
    int scholarYear = 0;
    if (isUsers && emergencyCallUp && YouthManager::CanGenerateYouthPlayer(scholarYear))
    {
        player.SetAsUserYouth(scholarYear);
        return &player;
    }
    if (isUsers)
        player.SetAsUserYouth(2);
    const bool isAnotherInPaper = Newspaper::IsNewspaperHeadlinePending(NewsPaperHeadline::YouthPlayerPromoted);
    Hire(&player, player.GetWageEstimateForClub(_club, false), 0, -1, -1);
    if (emergencyCallUp && !isAnotherInPaper)
        Newspaper::ClearNewspaperHeadline(NewsPaperHeadline::YouthPlayerPromoted);
    return &player;
}

void SquadController::SignScholar(Player* scholar)
{
    const YouthManager::FirstContract terms = YouthManager::GetFirstContract(*scholar, *_club);
    Hire(scholar, terms.wage, 0, 1, terms.signingOnFee);
}

void SquadController::SendYouthPlayerPromotedMail(Player* youthPlayer)
{
    if (!youthPlayer || !_club || _club != MyClub())
        return;
    const Staff* sender =
        IsFootballRole(User().userRole) ? _club->GetAssistantManager() : _club->GetStaffMember(StaffType::Manager);
    if (sender)
        Letter{
            .kind = MailType::YouthPlayerPromoted,
            .sender = sender->_name,
            .player = youthPlayer,
            .values = {youthPlayer->IsAcademyPlayer() ? 0 : youthPlayer->Wage(), youthPlayer->GetContractExpiryYear()},
            .urgency = Urgency::None}
            .Send();
}

/// Nobody starts a new game with fewer than twelve players. The newcomers have been there for a year.
void SquadController::GeneratePlayersForFirstSeasonStart()
{
    constexpr int kLeast = 12;
    while (GetPlayerCount() < kLeast)
    {
        const std::vector<PlayingPosition> missing = GetBestPositionsToCreateNext();
        const auto position = missing.empty() ? static_cast<PlayingPosition>(Random::Below(0, 14))
                                              : missing[Random::Below(0, static_cast<int>(missing.size()))];
        Player* player = PromoteYouthPlayer(position, false, Random::Between(18, 30));
        player->_contractStartDate = DateManager::gameDate.AddYears(-1);
    }
}

/// Each summer computer clubs bring up seventeen-year-olds for the positions in which they are short.
int SquadController::GenerateYouthForSeasonStart(bool fullQuota)
{
    constexpr int kCrowdedSquad = 34;
    if (_club == MyClub() || GetPlayerCount() > kCrowdedSquad)
        return 0;
    int quota = YouthQuota(*_club);
    if (quota >= 2 && !fullQuota)
        quota = Random::Below(0, 2);

    const Staff* coach = _club->GetStaffMember(StaffType::Manager);
    if (!coach)
        coach = _club->GetAssistantManager();
    if (!coach || coach->_preferredFormation == FormationID::Count)
        return 0;
    std::vector<Player*> squad = _allPlayers;
    const std::vector<PlayingPosition> needs = GetRequirementsFromPlayers(coach->_preferredFormation, squad, quota);
    for (const PlayingPosition position : needs)
        PromoteYouthPlayer(position, false, 17);
    return static_cast<int>(needs.size());
}
