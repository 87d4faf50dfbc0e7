#include "engine/text/terms.h"
#include "world/avatar_seed.h"
#include "world/date_manager.h"
#include "world/records/json_archive.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

RUDUser::RUDUser() = default;
RUDUser::~RUDUser() = default;

namespace
{
/// A record that exists from the first save on.
ClubRecord& Kept(std::optional<ClubRecord>& record) { return record ? *record : record.emplace(); }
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

    io.Text(_firstName);
    io.Text(_lastName);
    io.Text(_nationality);
    io.Text(_gameDate);
    io.Int16(_prefCountry);
    io.Int32(_avatar);
    io.Int32(_coins);
    io.Int32(_directorsPoints);
    io.Int32(_tokens);
    io.Int32(_club);
    io.Int32(_clubBadge);
    io.Int32(_wage);
    io.Int32(contractExpiry);
    io.Int32(experience);
    io.Int32(playerSales);
    io.Int32(playerPurchases);
    io.Real(dirChairReputation);
    io.Real(managerReputation);
    io.Real(jobStartReputation);
    io.Int32(userXP);
    if (io.Has(4))
        io.Real(mediaRating);
    io.Int32(repBoosts);
    io.Int32(gatePrice);
    io.SignedByte(PreferredPlaystyle);
    io.Real(hittingTargetBonus);
    io.Int32(ForceManagerToMatchYourPlayStyle);
    io.Int32(ForceCoachToMatchYourPlayStyle);
    io.Int32(CustomClub);
    io.Bool(HitTargets);
    io.Bool(FinanceSuitableForJobOffers);
    io.Bool(DailyBonusStarted);
    io.Text(lastSaveDate);
    io.Int32(TrainingFocus);
    io.Int16(lastRelegationYear);
    io.Int32(ConsecutiveDaysPlayed);
    io.ByteList(constructionJobs, [&](ConstructionJob& job) { job.Fields(io); });
    Kept(_currentManagerRecords).Fields(io);
    Kept(_currentClubRecords).Fields(io);
    io.Int16List(_playerClubRecords, [&](ClubRecord& record) { record.Fields(io); });
    targets.Fields(io);
    io.Int16(champsWinner);
    io.Int16(uefaWinner);
    io.Int16(copaWinner);
    io.Int16(europaConfWinner);
    io.ByteList(domCupWinners, [&](auto& winner) {
        io.Byte(winner.first);
        io.Int32(winner.second);
    });
    io.Int32(currentAgent);
    io.SignedByte(currentBadge);
    io.Int32(LastPromotionYear);
    io.Int32(PlayersSigned);
    for (bool& given : achievementAwardGiven)
        io.Bool(given);
    for (std::string& name : competitionNames)
        io.Text(name);
    io.Int32(TeamMeddlingCostToDate);
    io.Int32(monthlyWage);
    io.Int32(winBonus);
    io.Int32(hitTargetBonus);
    io.Int32(signingOnBonus);
    io.Bool(playingAnyClubMode);
    io.Int32(trainingIntensity);
    io.ByteList(_retrainingTimers, [&](PlayerRetrainingTimer& timer) { timer.Fields(io); });
    io.Int32(U23OpponentClubID);
    io.Int32List(trophiesWon, [&](TrophiesWon& trophy) { trophy.Fields(io); });
    io.Bool(AnyClubModePurchased);
    for (bool& upgraded : upgradesThisSeason)
        io.Bool(upgraded);
    io.Int32(userRole);
    io.Int32(LastSeasonTargetRankDiff);
    io.Int32List(IntTournamentQualifiers, [&](Country& country) { io.Int32(country); });
    campaignController.Fields(io);
    competitionHistoryManager.Fields(io);
    io.Bool(leaveAddBoardsToStaff);
    io.Bool(leaveLoaningOutPlayersToStaff);
    if (io.Has(3))
        io.Bool(showActionableAdvice);
    io.Int32(matchSpeed);
    io.Int32(highlightMode);
    io.Int32(reviewScoreOneYearAgo);
    io.Int32(reviewScoreTwoYearsAgo);
    userMessageData.Fields(io);
    userMoraleData.Fields(io);
    io.Int32List(loanedPlayerData, [&](LoanedPlayerData& player) { player.Fields(io); });
    io.Int32List(loanOffers, [&](LoanOffer& offer) { offer.Fields(io); });
    io.Int32List(monthlyLeagueAwards, [&](MonthlyLeagueAwards& awards) { awards.Fields(io); });
    for (RUDAchievement& achievement : achievementProgress)
        achievement.Fields(io);
    diary.Fields(io);
    io.Int64(reservedLedgers[0]);
    io.Int64(coinsEarnedViaGamePlay);
    io.Int64(coinsSpent);
    io.Int64(reservedLedgers[1]);
    io.Int64(dpEarnedViaGamePlay);
    io.Int64(dpSpent);
    io.Int32(lastDividend);
    io.Int32(directorSalary);
    io.Int32(_overdraftLimit);
    io.Text(_overdraftExpiryDate);
    io.Int32(_bankLoanOutstanding);
    io.Int32(_bankLoanMonthlyPayment);
    io.Int32(_bankLoanInterestRate);
    io.Int32(_adminFundsReceived);
    io.Byte(_managerHireConditions);
    io.Bool(receivePlayerRecommendations);
    io.Bool(handleTransferListings);
    io.Byte(youthGenerationFormation);
    io.Bool(watchU23Matches);
    io.Real(transferOfferCutOffVal);
    io.SignedByte(sportingDirectorStyle);
    io.Int32(managerModeWages);
    io.Byte(userFormation);
    io.Byte(userShootingTactic);
    io.Byte(userFinal3rdTactic);
    io.Byte(userExploitTactic);
    io.Byte(userMentality);
    io.Byte(userDefTactic);
    io.Byte(userAggTactic);
    io.Byte(userBuildTactic);
    io.Byte(userCreateTactic);
    if (io.Has(2))
        io.Byte(userDefensiveFormation);
    io.SignedByte(lastMatchPlaystyle);
    io.Byte(lastMatchFormation);
    io.Byte(lastMatchDefensiveFormation);
    io.Byte(lastMatchShootingTactic);
    io.Byte(lastMatchFinal3rdTactic);
    io.Byte(lastMatchExploitTactic);
    io.Byte(lastMatchMentality);
    io.Byte(lastMatchDefTactic);
    weeklyTargets.Fields(io);
    io.Byte(lastMatchAggTactic);
    io.Byte(lastMatchBuildTactic);
    io.Byte(lastMatchCreateTactic);
    for (std::uint8_t& byte : reservedBytes)
        io.Byte(byte);
    customFormationManager.Fields(io);
    io.Bool(hireSupportStaff);
    io.Bool(hireMinorStaff);
    io.Bool(leaveFriendliesToAssistant);
    preContractManager.Fields(io);
    loanAgreementManager.Fields(io);
    if (io.Has(7))
        io.Int32(clubWithHisBadge);

    if constexpr (Archive::kReading)
    {
        if (!io.Has(7))
            clubWithHisBadge = CustomClub;
        overdraftExpiryDate = Date::Parse(_overdraftExpiryDate).value_or(Date());
        if (PreferredPlaystyle == 0)
            PreferredPlaystyle = static_cast<std::int8_t>(PlayStyle::Counter);
        ReplaceUnknown(userRole, UserRole::Coach, UserRole::Director);
        ReplaceUnknown(matchSpeed, MatchSpeed::Ultra, MatchSpeed::Normal);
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
