#include "world/user/rud_user.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/competition_history_manager.h"
#include "engine/text/terms.h"
#include "finance/construction_job.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/sponsorship_offer.h"
#include "goals/achievement_manager.h"
#include "goals/targets_controller.h"
#include "goals/weekly_targets_controller.h"
#include "match/custom_formation_manager.h"
#include "messages/newspaper_data.h"
#include "squad/morale/user_morale_data.h"
#include "transfers/loan_agreement_manager.h"
#include "transfers/pre_contract_manager.h"
#include "world/avatar_seed.h"
#include "world/date_manager.h"
#include "world/records/json_archive.h"
#include "world/records/staff.h"

struct RUDUser::Parts
{
    AchievementAwards achievementAwardGiven{};
    AchievementProgress achievementProgress{};
    TargetsController targets;
    FanbaseCampaignController campaignController;
    CompetitionHistoryManager competitionHistoryManager;
    UserMoraleData userMoraleData;
    DiaryManager diary;
    WeeklyTargetsController weeklyTargets;
    CustomFormationManager customFormationManager;
    PreContractManager preContractManager;
    LoanAgreementManager loanAgreementManager;
};

RUDUser::RUDUser()
    : _parts(std::make_unique<Parts>()), achievementAwardGiven(_parts->achievementAwardGiven),
      achievementProgress(_parts->achievementProgress), targets(_parts->targets),
      campaignController(_parts->campaignController), competitionHistoryManager(_parts->competitionHistoryManager),
      userMoraleData(_parts->userMoraleData), diary(_parts->diary), weeklyTargets(_parts->weeklyTargets),
      customFormationManager(_parts->customFormationManager), preContractManager(_parts->preContractManager),
      loanAgreementManager(_parts->loanAgreementManager)
{
}
RUDUser::~RUDUser() = default;

namespace
{
/// A record that exists from the first save on.
ClubRecord& Kept(std::optional<ClubRecord>& record) { return record ? *record : record.emplace(); }

/// How many the save knows. Later ones follow them in the list, and are still to be earned.
template <class Archive>
std::size_t KnownAchievements(Archive& io)
{
    constexpr std::size_t kBeforeTheyWereCounted = 117;
    std::size_t achievements = AchievementManager::NumAchievements;
    if (!io.Has(11))
        return kBeforeTheyWereCounted;
    FIELD(Byte, achievements);
    if (achievements < kBeforeTheyWereCounted || achievements > AchievementManager::NumAchievements)
        throw std::runtime_error("The save knows another number of achievements than this version of the game had");
    return achievements;
}
}

template <class Archive>
void RUDUser::Fields(Archive& io)
{
    if constexpr (!Archive::kReading)
    {
        _gameDate = DateManager::gameDate.ToText();
        _overdraftExpiryDate = overdraftExpiryDate.ToText();
        GatePrice();
        DirectorSalary();
    }

    FIELD(Text, _firstName);
    FIELD(Text, _lastName);
    FIELD(Text, _nationality);
    FIELD(Text, _gameDate);
    FIELD(Int16, _prefCountry);
    FIELD(Int32, _avatar);
    FIELD(Int32, _coins);
    FIELD(Int32, _directorsPoints);
    FIELD(Int32, _tokens);
    FIELD(Int32, _club);
    FIELD(Int32, _clubBadge);
    FIELD(Int32, _wage);
    FIELD(Int32, contractExpiry);
    FIELD(Int32, experience);
    FIELD(Int32, playerSales);
    FIELD(Int32, playerPurchases);
    FIELD(Real, dirChairReputation);
    FIELD(Real, managerReputation);
    FIELD(Real, jobStartReputation);
    FIELD(Int32, userXP);
    if (io.Has(4))
        FIELD(Real, mediaRating);
    FIELD(Int32, repBoosts);
    FIELD(Int32, gatePrice);
    FIELD(SignedByte, PreferredPlaystyle);
    FIELD(Real, hittingTargetBonus);
    FIELD(Int32, ForceManagerToMatchYourPlayStyle);
    FIELD(Int32, ForceCoachToMatchYourPlayStyle);
    FIELD(Int32, CustomClub);
    FIELD(Bool, HitTargets);
    FIELD(Bool, FinanceSuitableForJobOffers);
    FIELD(Bool, DailyBonusStarted);
    FIELD(Text, lastSaveDate);
    FIELD(Int32, TrainingFocus);
    FIELD(Int16, lastRelegationYear);
    FIELD(Int32, ConsecutiveDaysPlayed);
    FIELD(ByteList, constructionJobs, [&](ConstructionJob& job) { job.Fields(io); });
    Kept(_currentManagerRecords).Fields(io);
    Kept(_currentClubRecords).Fields(io);
    FIELD(Int16List, _playerClubRecords, [&](ClubRecord& record) { record.Fields(io); });
    targets.Fields(io);
    FIELD(Int16, champsWinner);
    FIELD(Int16, uefaWinner);
    FIELD(Int16, copaWinner);
    FIELD(Int16, europaConfWinner);
    FIELD(ByteList, domCupWinners, [&](auto& winner) {
        FIELD(Byte, winner.first);
        FIELD(Int32, winner.second);
    });
    FIELD(Int32, currentAgent);
    FIELD(SignedByte, currentBadge);
    FIELD(Int32, LastPromotionYear);
    FIELD(Int32, PlayersSigned);
    const std::size_t achievements = KnownAchievements(io);
    for (bool& given : std::span(achievementAwardGiven).first(achievements))
        Named(io, "achievementAwardGiven").Bool(given);
    FIELD_EACH(Text, competitionNames);
    FIELD(Int32, TeamMeddlingCostToDate);
    FIELD(Int32, monthlyWage);
    FIELD(Int32, winBonus);
    FIELD(Int32, hitTargetBonus);
    FIELD(Int32, signingOnBonus);
    FIELD(Bool, playingAnyClubMode);
    FIELD(Int32, trainingIntensity);
    FIELD(ByteList, _retrainingTimers, [&](PlayerRetrainingTimer& timer) { timer.Fields(io); });
    FIELD(Int32, U23OpponentClubID);
    FIELD(Int32List, trophiesWon, [&](TrophiesWon& trophy) { trophy.Fields(io); });
    FIELD(Bool, AnyClubModePurchased);
    FIELD_EACH(Bool, upgradesThisSeason);
    FIELD(Int32, userRole);
    FIELD(Int32, LastSeasonTargetRankDiff);
    FIELD(Int32List, IntTournamentQualifiers, [&](Country& country) { FIELD(Int32, country); });
    campaignController.Fields(io);
    competitionHistoryManager.Fields(io);
    FIELD(Bool, leaveAddBoardsToStaff);
    FIELD(Bool, leaveLoaningOutPlayersToStaff);
    if (io.Has(3))
        FIELD(Bool, showActionableAdvice);
    FIELD(Int32, matchSpeed);
    FIELD(Int32, highlightMode);
    FIELD(Int32, reviewScoreOneYearAgo);
    FIELD(Int32, reviewScoreTwoYearsAgo);
    userMessageData.Fields(io);
    userMoraleData.Fields(io);
    FIELD(Int32List, loanedPlayerData, [&](LoanedPlayerData& player) { player.Fields(io); });
    FIELD(Int32List, loanOffers, [&](LoanOffer& offer) { offer.Fields(io); });
    FIELD(Int32List, monthlyLeagueAwards, [&](MonthlyLeagueAwards& awards) { awards.Fields(io); });
    for (RUDAchievement& achievement : std::span(achievementProgress).first(achievements))
        achievement.Fields(io);
    diary.Fields(io);
    FIELD(Int64, reservedLedgers[0]);
    FIELD(Int64, coinsEarnedViaGamePlay);
    FIELD(Int64, coinsSpent);
    FIELD(Int64, reservedLedgers[1]);
    FIELD(Int64, dpEarnedViaGamePlay);
    FIELD(Int64, dpSpent);
    FIELD(Int32, lastDividend);
    FIELD(Int32, directorSalary);
    FIELD(Int32, _overdraftLimit);
    FIELD(Text, _overdraftExpiryDate);
    FIELD(Int32, _bankLoanOutstanding);
    FIELD(Int32, _bankLoanMonthlyPayment);
    FIELD(Int32, _bankLoanInterestRate);
    FIELD(Int32, _adminFundsReceived);
    FIELD(Byte, _managerHireConditions);
    FIELD(Bool, receivePlayerRecommendations);
    FIELD(Bool, handleTransferListings);
    FIELD(Byte, youthGenerationFormation);
    FIELD(Bool, watchU23Matches);
    FIELD(Real, transferOfferCutOffVal);
    FIELD(SignedByte, sportingDirectorStyle);
    FIELD(Int32, managerModeWages);
    FIELD(Byte, userFormation);
    FIELD(Byte, userShootingTactic);
    FIELD(Byte, userFinal3rdTactic);
    FIELD(Byte, userExploitTactic);
    FIELD(Byte, userMentality);
    FIELD(Byte, userDefTactic);
    FIELD(Byte, userAggTactic);
    FIELD(Byte, userBuildTactic);
    FIELD(Byte, userCreateTactic);
    if (io.Has(2))
        FIELD(Byte, userDefensiveFormation);
    FIELD(SignedByte, lastMatchPlaystyle);
    FIELD(Byte, lastMatchFormation);
    FIELD(Byte, lastMatchDefensiveFormation);
    FIELD(Byte, lastMatchShootingTactic);
    FIELD(Byte, lastMatchFinal3rdTactic);
    FIELD(Byte, lastMatchExploitTactic);
    FIELD(Byte, lastMatchMentality);
    FIELD(Byte, lastMatchDefTactic);
    weeklyTargets.Fields(io);
    FIELD(Byte, lastMatchAggTactic);
    FIELD(Byte, lastMatchBuildTactic);
    FIELD(Byte, lastMatchCreateTactic);
    FIELD_EACH(Byte, reservedBytes);
    customFormationManager.Fields(io);
    FIELD(Bool, hireSupportStaff);
    FIELD(Bool, hireMinorStaff);
    FIELD(Bool, leaveFriendliesToAssistant);
    preContractManager.Fields(io);
    loanAgreementManager.Fields(io);
    if (io.Has(7))
        FIELD(Int32, clubWithHisBadge);
    if (io.Has(14))
    {
        FIELD(Bool, firedFromJob);
        FIELD(Byte, managerInterviewConditions);
    }

    if constexpr (Archive::kReading)
    {
        if (!io.Has(7))
            clubWithHisBadge = CustomClub;
        overdraftExpiryDate = Date::Parse(_overdraftExpiryDate).value_or(Date());
        const auto isStyle = [](int style) { return style > 0 && style < static_cast<int>(PlayStyle::max); };
        if (!isStyle(PreferredPlaystyle))
            PreferredPlaystyle = static_cast<std::int8_t>(PlayStyle::Counter);
        if (!isStyle(lastMatchPlaystyle))
            lastMatchPlaystyle = 0;
        ReplaceUnknown(userRole, UserRole::Coach, UserRole::Director);
        ReplaceUnknown(matchSpeed, MatchSpeed::Ultra, MatchSpeed::Normal);
        const auto settle = []<class... Tactic>(Tactic&... tactics) {
            ((tactics = tactics < Tactic::Count ? tactics : Tactic{}), ...);
        };
        settle(userShootingTactic, userFinal3rdTactic, userExploitTactic, userMentality, userDefTactic,
               lastMatchShootingTactic, lastMatchFinal3rdTactic, lastMatchExploitTactic, lastMatchMentality,
               lastMatchDefTactic, lastMatchAggTactic, lastMatchBuildTactic, lastMatchCreateTactic);
        ReplaceUnknown(userAggTactic, AggressionTactic::Count, AggressionTactic::Count);
        ReplaceUnknown(userBuildTactic, BuildTactic::Count, BuildTactic::Count);
        ReplaceUnknown(userCreateTactic, CreateTactic::Count, CreateTactic::Count);
        for (FormationID* formation : {&youthGenerationFormation, &userFormation, &userDefensiveFormation,
                                       &lastMatchFormation, &lastMatchDefensiveFormation})
            ReplaceUnknown(*formation, FormationID::Count, FormationID::Preset_442);
    }
}
USER_FIELDS(RUDUser);

int RUDUser::GatePrice()
{
    if (gatePrice == 0)
        gatePrice = Default;
    return gatePrice;
}

int RUDUser::DirectorSalary()
{
    if (directorSalary == 0)
        directorSalary = 100;
    return directorSalary;
}

void RUDUser::SetAvatarID(int seed)
{
    _avatar = seed;
    engine::Terms::SetReader(AvatarParts::FromSeed(seed).IsWoman());
    if (youAsManager)
        youAsManager->_avatarID = seed;
}

void RUDUser::ResetForNewJob()
{
    userMoraleData.ResetConfidenceForNewJob();
    gatePrice = directorSalary = 100;
}

namespace
{
struct CupWinner
{
    CompetitionID cup;
    int clubID;
};

// Who holds the national cups when the game begins.
constexpr CupWinner kFirstCupWinners[] = {
    {CompetitionID::EnglandCup1, 139},   {CompetitionID::FranceCup1, 3},        {CompetitionID::ItalyCup1, 154},
    {CompetitionID::GermanyCup1, 69},    {CompetitionID::SpainCup1, 38},        {CompetitionID::BrazilCup1, 214},
    {CompetitionID::ArgentinaCup1, 799}, {CompetitionID::MexicoCup1, 402},      {CompetitionID::USACup1, 822},
    {CompetitionID::ScotlandCup1, 227},  {CompetitionID::PortugalCup1, 82},     {CompetitionID::RussiaCup1, 143},
    {CompetitionID::TurkeyCup1, 71},     {CompetitionID::NetherlandsCup1, 368}, {CompetitionID::RoWCup1, 833},
    {CompetitionID::SerbiaCup1, 65},     {CompetitionID::BelgiumCup1, 267},     {CompetitionID::RoECup1, 768},
};
}

void RUDUser::SetFirstDomCupWinners()
{
    for (const auto& [cup, clubID] : kFirstCupWinners)
        SetDomCupWinner(cup, clubID);
}

int RUDUser::GetDomCupWinner(CompetitionID cupID)
{
    if (domCupWinners.IsEmpty())
        SetFirstDomCupWinners();
    const int* winner = domCupWinners.Find(cupID);
    return winner ? *winner : -1;
}
