#include "messages/club/club_talk.h"

#include "career/rate_app_manager.h"
#include "competitions/leagues/league.h"
#include "engine/text/terms.h"
#include "finance/construction_controller.h"
#include "messages/press_question.h"
#include "squad/development/play_styles.h"
#include "squad/match_practice.h"
#include "squad/morale/user_morale_data.h"

using namespace club_talk;

namespace
{
/// The Monday on which the club speaks its mind.
struct Fortnight
{
    Club& club;
    SquadController& squad;
    Staff& manager;
    bool isWindowOpen;

    /// Nobody judges a stand-in.
    bool HasManager() const { return InPost(StaffType::Manager); }
    Player* AnyOfFirstTeam() const { return OneOf(squad.GetFirstStringPlayers()); }
    Players Available() const
    {
        return Those(squad.GetPlayers(),
                     [](const Player* player) { return IsFit(player) && !player->_onInternationalDuty; });
    }
    Players Regulars() const
    {
        return Those(Available(), [](const Player* player) {
            return player->_squadStatus == SquadStatus::FirstString || player->_squadStatus == SquadStatus::Reserves;
        });
    }
    Players WhoPrefer(PlayStyle style) const
    {
        return Those(squad.GetPlayers(), [=](const Player* player) { return Prefers(*player, style); });
    }
    /// It hasn't kept up with the stadium, and nobody is building at it.
    bool Lags(ConstructionType facility, int highest = 5) const
    {
        const int level = club.GetFacilityLevel(facility);
        return level <= highest && level <= (club._stadiumLevel - 1) / 5 &&
               !ConstructionController::JobExists(club._clubID, facility);
    }
};

/// A rule answers whether it has had the fortnight's last word.
using Feedback = bool (*)(const Fortnight&);

/// With one button, or with a way to the screen that the matter is about. False without a speaker.
template <class Speaker>
bool Concludes(Speaker* speaker, Kind kind, const char* way = nullptr, int param1 = -1, int param2 = -1)
{
    Offer(speaker, kind, way ? "ButtonOkay" : "", way ? way : "ButtonOkay", param1, param2);
    return speaker != nullptr;
}

void AskAboutTopScorer(const Fortnight& now)
{
    if (!now.club._currentLeague || !(IsFrom(January, May) || (IsIn(December) && Today().Day() > 17)))
        return;
    const auto goalsOf = [](const Player* player) { return player->GetClub() ? player->_seasonStats._leagueGoals : 0; };
    const Players players = now.club._currentLeague->GetLeaguePlayers();
    const auto best = std::ranges::max_element(players, {}, goalsOf);
    if (best != players.end() && goalsOf(*best) > 0 && (*best)->GetClub() == &now.club)
        AskAtNextMatch(Question::PressConfCanYouKeepStriker, (*best)->_pID);
}

float PointsOf(const Player* player) { return SquadController::GetPlayerMatchPoints(player); }

/// Whom the papers name beside him.
int LastOpponent(const Club& club)
{
    const Matches last = LastMatches(club, 1);
    return last.empty() ? -1 : OpponentOf(club, *last.front())->_clubID;
}

/// Beaten again, and the best of the last side has had enough of the others.
void PrintCriticism(const Fortnight& now)
{
    const Players& eleven = now.squad.GetLastStartingEleven();
    const bool isSeason = IsFrom(October, April) || (IsIn(September) && Today().Day() > 15);
    if (DateManager::GetWeek() % 4 != 1 || !isSeason || !IsOnRunOf(-1) || eleven.empty() ||
        std::ranges::count_if(eleven, [](const Player* player) { return PointsOf(player) < 5; }) <= 3)
        return;
    PrintIfFresh(Headline::CriticisesTeammates, (*std::ranges::max_element(eleven, {}, PointsOf))->_pID,
                 LastOpponent(now.club));
}

/// On a good run the manager can't stop talking about one man, or it is time to ask what the user thinks of the game;
/// on a bad one the fans find one who doesn't run.
void PrintVerdictOnOne(const Fortnight& now)
{
    constexpr float kOutstanding = 9, kPoor = 4.5f;
    if (DateManager::GetWeek() % 6 != 5 || !IsFrom(September, April))
        return;
    const Players& eleven = now.squad.GetLastStartingEleven();
    const bool flies = now.club._leagueRank <= 2 || PlacesBehind(now.club) <= -6;
    if (flies && IsOnRunOf(1))
    {
        const Players stars = Those(eleven, [](const Player* player) {
            return PointsOf(player) > kOutstanding && player->GetAverageMatchRating() > kOutstanding;
        });
        const auto merit = [](const Player* player) { return PointsOf(player) + player->GetAverageMatchRating(); };
        if (stars.empty())
            RateAppManager::RateOurApp();
        else if (HasHiredManager() && now.HasManager())
            Print(Headline::ManagerPraisesImpressive, (*std::ranges::max_element(stars, {}, merit))->_pID,
                  LastOpponent(now.club));
    }
    else if (!flies && PlacesBehind(now.club) >= 4 && IsOnRunOf(-1))
    {
        const Players idle =
            Those(eleven, [](const Player* player) { return player->GetWorkRate() < 98 && PointsOf(player) < kPoor; });
        if (!idle.empty())
            Print(Headline::FansUnhappyWithLazy, (*std::ranges::min_element(idle, {}, PointsOf))->_pID,
                  LastOpponent(now.club));
    }
}

/// Shortly before a window shuts, the two best of those who are fit but rusty from not playing.
void AskForLoans(const Fortnight& now)
{
    const int day = Today().Day();
    if (!UserRunsFootball() || now.club.GetGamesPlayed() < 1 ||
        !((IsIn(August) && day >= 18) || (IsIn(January) && day >= 9 && day <= 22)))
        return;
    Players idle = Those(now.Available(), [](const Player* player) {
        return player->_squadStatus != SquadStatus::FirstString &&
               player->_seasonStats._matchesAvailableForSelection > 6 && player->_matchSharpness < 70 &&
               player->_fitness > 94 && ShareOfStarts(*player) < 0.3f;
    });
    std::ranges::stable_sort(idle, std::greater(), &Player::GetRoundedOverallRating);
    for (Player* player : idle | std::views::take(2))
        Say(player, PLLoanReq);
}

/// Every sixth week, or he would say nothing else; and not once the last match has been played.
void WarnOfRust(const Fortnight& now)
{
    if (DateManager::GetWeek() % 6 != 1 || !HasMatchesLeft(now.club))
        return;
    const Players regulars = now.Regulars();
    const Players rusty = Those(regulars, [](const Player* player) { return player->_matchSharpness < kMatchSharp; });
    if (IsFrom(August, April) && rusty.size() * 100 > regulars.size() * 35)
        Say(now.club.GetStaffMember(StaffType::SportsScientist), PlANotSharp);
}

void MakeWeirdDemand(const Fortnight& now)
{
    constexpr int kWhims = 8;
    if ((!IsIn(October) && !IsIn(February)) || Today().Day() > 14 || !Chance(50))
        return;
    if (Player* diva = OneOf(Those(now.Regulars(), [](const Player* player) { return player->_behaviour < 40; })))
        TickerTapeList::NewMessage(diva, PlayerWeirdDemands, "Decline", "AGREE", 0, -1, -1, -1,
                                   engine::Terms::Get("PlayerWD" + std::to_string(Random::Between(1, kWhims))));
}

bool SizeUpManager(const Fortnight& now)
{
    const int aboveClub = now.manager.GetRating() - now.club.GetClubRating();
    if (!HasHiredManager() || !now.HasManager() || !IsIn(July) || Today().Day() > 14 || std::abs(aboveClub) <= 4)
        return false;
    return aboveClub > 0 ? Concludes(now.AnyOfFirstTeam(), ImpressedWithManager, nullptr, now.manager._staffID)
                         : Concludes(now.AnyOfFirstTeam(), ManagementChangesNeeded, "Staff", now.manager._staffID);
}

bool SuggestPotentialReports(const Fortnight& now)
{
    return HasHiredManager() && !IsFrom(May, June) && MayRepeat(ScoutPotentialReport) &&
           Concludes(&now.manager, ScoutPotentialReport, "Squad");
}

bool IsSummerBreak(const Fortnight& now) { return (IsIn(July) && Today().Day() < 8) || IsOnHoliday(now.club); }

/// Well-behaved youngsters wait their turn: the more of them there are, the likelier that nobody speaks.
bool AskToPlayMore(const Fortnight& now)
{
    if (!(IsFrom(December, May) || (IsIn(November) && Today().Day() >= 16)) || !MayRepeat(PlayerINeedToPlayMore))
        return false;
    const Players leftOut = Those(now.squad.GetPlayers(), [](const Player* player) {
        const PlayerSeasonStats& season = player->_seasonStats;
        return player->_squadStatus >= SquadStatus::FirstString && player->_squadStatus <= SquadStatus::Reserves &&
               IsFit(player) && 2 * season._matchesPlayed < season._matchesAvailableForSelection;
    });
    Player* drawn = OneOf(leftOut);
    if (drawn && (drawn->GetAge() > 21 || drawn->_behaviour <= 34))
        Say(drawn, PlayerINeedToPlayMore);
    return false;
}

bool ComplainOfAcademy(const Fortnight& now)
{
    return !now.isWindowOpen && HasHiredManager() && now.Lags(ConstructionType::academy) &&
           MayRepeat(AcademyFacilitiesPoor) && Chance(50) &&
           Concludes(now.club.GetStaffMember(StaffType::AcademyManager), AcademyFacilitiesPoor, "Academy Facilities");
}

/// When two in five of the squad would rather play one other way.
bool WantOtherStyle(const Fortnight& now)
{
    Staff* assistant = now.club.GetAssistantManager();
    if (!assistant || !now.HasManager() || IsIn(July) || now.club.GetGamesPlayed() <= 15 ||
        !MayRepeat(PlayersWantStyleChange) || !Chance(50))
        return false;
    for (const PlayStyle style : {PlayStyle::Possession, PlayStyle::Direct, PlayStyle::LongBall, PlayStyle::Counter})
        if (style != now.manager.GetPreferredPlaystyle() &&
            now.WhoPrefer(style).size() * 5 >= now.squad.GetPlayers().size() * 2)
            return Concludes(assistant, PlayersWantStyleChange, nullptr, static_cast<int>(style));
    return false;
}

bool DoubtCoach(const Fortnight& now)
{
    return HasHiredManager() && now.HasManager() && !now.isWindowOpen && now.club._leagueRank > 4 &&
           MayRepeat(CoachDoesntSuitManager) &&
           now.manager.GetPreferredPlaystyle() !=
               now.club.GetStaffMember(StaffType::HeadCoach)->GetPreferredPlaystyle() &&
           Chance(50) && Concludes(now.club.GetAssistantManager(), CoachDoesntSuitManager);
}

bool JudgeManager(const Fortnight& now)
{
    constexpr int kControlling = 5;
    Staff* assistant = now.club.GetAssistantManager();
    if (!assistant || !now.HasManager() || !MayRepeat(PlayerDislikesManager) || !MayRepeat(PlayerLikesManager))
        return false;
    const int aboveClub = now.manager.GetRating() - now.club.GetClubRating();
    if (now.club._leagueRank > 4 && aboveClub <= -2 && now.manager._personality == kControlling)
    {
        const Player* rebel = now.AnyOfFirstTeam();
        return rebel &&
               Concludes(assistant, PlayerDislikesManager, HasHiredManager() ? "ManagerProfile" : nullptr, rebel->_pID);
    }
    return aboveClub > 0 && now.squad.GetSquadsPreferredPlayStyle() == now.manager.GetPreferredPlaystyle() &&
           Concludes(assistant, PlayerLikesManager);
}

bool DislikeCoach(const Fortnight& now)
{
    const Staff& coach = *now.club.GetStaffMember(StaffType::HeadCoach);
    if (now.club._leagueRank < 5 || !MayRepeat(PlayerDislikesCoach))
        return false;
    const Player* rebel = OneOf(Those(now.squad.GetPlayers(), [&](const Player* player) {
        return !Prefers(*player, coach.GetPreferredPlaystyle());
    }));
    return rebel && Concludes(now.club.GetAssistantManager(), PlayerDislikesCoach, "CoachesProfile", rebel->_pID,
                              coach._staffID);
}

bool LikeCoach(const Fortnight& now)
{
    const Staff& coach = *now.club.GetStaffMember(StaffType::HeadCoach);
    return MayRepeat(PlayerLikesCoach) && coach.GetRating() >= now.club.GetClubRating() &&
           Concludes(OneOf(now.WhoPrefer(coach.GetPreferredPlaystyle())), PlayerLikesCoach);
}

bool ComplainOfTrainingGround(const Fortnight& now)
{
    return HasHiredManager() && !IsIn(July) && !now.isWindowOpen && now.Lags(ConstructionType::trainingGround) &&
           MayRepeat(PlayerDoesntLikeTrainingGround) && Chance(50) &&
           Concludes(now.AnyOfFirstTeam(), PlayerDoesntLikeTrainingGround, "Training Ground");
}

bool LikeManagersStyle(const Fortnight& now)
{
    const Players believers = now.WhoPrefer(now.manager.GetPreferredPlaystyle());
    if (now.isWindowOpen || !now.HasManager() || !MayRepeat(PlayerLikesManagerStyle) ||
        believers.size() * 5 <= now.squad.GetPlayers().size() * 2)
        return false;
    Player* speaker =
        OneOf(Those(believers, [](const Player* player) { return player->_squadStatus == SquadStatus::FirstString; }));
    return Concludes(speaker, PlayerLikesManagerStyle, nullptr, HasHiredManager() ? now.manager._staffID : -1);
}

/// The most pressing wish that a director or chairman could grant.
bool AskForBetterClub(const Fortnight& now)
{
    if (!HasHiredManager())
        return false;
    Club& club = now.club;
    Staff* seller = club.GetStaffMember(StaffType::CommercialManager);
    const int week = DateManager::GetWeek();
    if (!ConstructionController::AnyJobExists(club._clubID) && IsFrom(August, April) &&
        MayRepeat(ManagerUpgradeRequest) &&
        club.GetFacilitiesReputation() < 15.0f / static_cast<float>(std::max(club.GetTier(true), 1)))
        return Concludes(&now.manager, ManagerUpgradeRequest, "Training Ground");
    if (seller && club.CanIncreaseFanbase() && IsFrom(October, May) && MayRepeat(FanBoostRequest) &&
        club.HasEmptySeats())
        return Concludes(seller, FanBoostRequest, "FanbaseImprovements",
                         StoreManager::GetBasePrice(StoreManager::PurchaseID::FanbaseIncrease));
    if (seller && now.Lags(ConstructionType::facilities, 29) && IsFrom(September, April) && MayRepeat(UpgradeFacReq))
    {
        Offer(seller, UpgradeFacReq, "NotNow", "ViewFacilities");
        return true;
    }
    if (!IsIn(July) && now.Lags(ConstructionType::trainingGround) && week % 3 == 0 && Chance(10))
        return Concludes(&now.manager, ManagerTrainingGroundPoor, "Training Ground");
    if (now.Lags(ConstructionType::academy) && week % 3 == 2 && Chance(10))
        return Concludes(&now.manager, ManagerYouthFacToPoor, "Training Ground");
    return now.manager.GetRating() > club.GetClubRating() + 3 && now.manager.GetRating() < 86 &&
           Concludes(&now.manager, ManagerSquadBelow, "Squad");
}

bool AskForBetterTeamMates(const Fortnight& now)
{
    const auto isTooGood = [&](const Player* player) {
        return player->GetRoundedOverallRating() > now.club.GetClubRating() + 5;
    };
    return now.isWindowOpen && MayRepeat(PlayerSquadNotStrongEnough) &&
           Concludes(OneOf(Those(now.squad.GetPlayers(), isTooGood)), PlayerSquadNotStrongEnough, "Squad");
}

/// One of those who are well below the manager and not about to leave, unless he is on a course already.
bool AskForCourse(const Fortnight& now)
{
    if (!IsIn(September) && !IsIn(December) && !IsIn(March))
        return false;
    std::vector<Staff*> behind;
    for (Staff* member : now.club._staffController->GetAllStaff())
        if (StaffController::IsReal(member) && member->GetRating() < now.manager.GetRating() - 5 &&
            member->GetRemainingContractDays() >= member->GetDaysToContractDeadline())
            behind.push_back(member);
    Staff* pupil = behind.empty() ? nullptr : Random::AnyOf(behind);
    if (!pupil || TickerTapeList::IsStaffTrainingInProgress(pupil))
        return false;
    Offer(pupil, StaffWantsTraining, "BtnNo", "BtnYes", StoreManager::GetStaffTrainingPrice(pupil));
    return true;
}

bool AskForOverseasScout(const Fortnight& now)
{
    return now.club.GetTier(true) <= 4 && MayRepeat(ScoutReqHire) &&
           !now.club.GetStaffMember(StaffType::OverseasScout) &&
           Concludes(now.club.GetStaffMember(StaffType::HeadScout), ScoutReqHire);
}

void CountUnder23s(const Fortnight& now)
{
    Staff* coach = now.club.GetStaffMember(StaffType::U23Manager);
    if (!coach)
        return;
    const Players side = now.squad.GetU23Squad();
    if (side.size() <= 11 && HasHiredManager() && MayRepeat(U23Needplayers))
        Say(coach, U23Needplayers);
    else if (side.size() > 14 && MayRepeat(U23Loanplayers))
        Offer(coach, U23Loanplayers, "Decline", "ButtonOkay", OneOf(side)->_pID);
}

void AskForMedicalAndGym(const Fortnight& now)
{
    if (!HasHiredManager() || IsIn(July))
        return;
    if (now.squad.GetNumInjuredPlayers() > 4 && now.Lags(ConstructionType::medical) && MayRepeat(Physiorequestupgrade))
        Say(now.club.GetStaffMember(StaffType::Physiotherapist), Physiorequestupgrade);
    if (now.squad.GetSquadFitness() < 60 && now.Lags(ConstructionType::fitness) && MayRepeat(SportsSrequestsUpgrade))
        Say(now.club.GetStaffMember(StaffType::SportsScientist), SportsSrequestsUpgrade);
}

void BlameUser(const Fortnight& now)
{
    if (IsFrom(January, April) && HasHiredManager() && User().userMoraleData.boardConfidenceInManager < 40 &&
        now.club.GetRankDifference() > 4 && now.manager._morale < 50 && MayRepeat(ManagerUnhappyAtYou))
        Say(&now.manager, ManagerUnhappyAtYou);
}

// The most urgent first: once one of these has spoken, the rest wait for another fortnight.
constexpr Feedback kOneEachFortnight[] = {
    SizeUpManager,
    SuggestPotentialReports,
    IsSummerBreak,
    AskToPlayMore,
    ComplainOfAcademy,
    WantOtherStyle,
    DoubtCoach,
    JudgeManager,
    DislikeCoach,
    LikeCoach,
    ComplainOfTrainingGround,
    LikeManagersStyle,
    AskForBetterClub,
    AskForBetterTeamMates,
    AskForCourse,
    AskForOverseasScout,
};
}

void Club::CheckForBiWeeklyFeedbackMessages(bool inTransferWindow)
{
    if (DateManager::GetWeek() % 2 == 0 || IsIn(June))
        return;
    const Fortnight now = {*this, *_squadController, ManagerOf(*this), inTransferWindow};
    for (const auto rule :
         {AskAboutTopScorer, PrintCriticism, PrintVerdictOnOne, AskForLoans, WarnOfRust, MakeWeirdDemand})
        rule(now);
    if (std::ranges::any_of(kOneEachFortnight, [&](Feedback rule) { return rule(now); }))
        return;
    for (const auto rule : {CountUnder23s, AskForMedicalAndGym, BlameUser})
        rule(now);
}
