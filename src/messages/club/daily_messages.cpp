#include "messages/club/club_talk.h"

#include "calendar/diary/diary_manager.h"
#include "calendar/game_controller.h"
#include "calendar/training/training_intensity.h"
#include "competitions/leagues/league.h"
#include "finance/construction_controller.h"
#include "finance/finance_controller.h"
#include "finance/squad_bonus.h"
#include "messages/letter.h"
#include "messages/press_question.h"
#include "squad/morale/morale_manager.h"
#include "squad/tactics/managers_demands.h"
#include "squad/youth/youth_manager.h"
#include "transfers/transfer_market.h"
#include "world/util/utils.h"

using namespace club_talk;

namespace
{
/// After the bank's last warning: a week before the month ends, and on the eve of its last day.
void WarnOfAdministration(Club& club)
{
    constexpr int kLastWarning = 3;
    const int daysLeft = DaysLeftInMonth();
    if (Memory().OverdraftWarningsTriggered != kLastWarning || !club._financeController->IsOverdrawn() ||
        (daysLeft != 7 && daysLeft != 1))
        return;
    if (daysLeft == 7)
    {
        Offer(&club, AdministrationWarning, "ButtonOkay", "Raise Finance");
        Print(Headline::Bankruptlooms);
    }
    else
    {
        int coinCost = 0, moneyRaised = 0;
        User().GetPersonalInvestmentDetails(coinCost, moneyRaised);
        Offer(&club, AdministrationWarning2, "BtnNo", "AGREE", coinCost, moneyRaised);
    }
    GameController::DoSaveAtEndOfDay();
}

/// Whoever picks the side is warned of a strict one.
void AppointReferee(Club& club)
{
    if (DaysToNextMatch(club) != 1)
        return;
    const int referee = Utils::GetRandomReferee();
    Memory().nextMatchReferee = static_cast<std::int8_t>(referee);
    if (Utils::GetRefereeLevel(referee) > 2 && UserRunsFootball())
        Letter{.kind = MailType::RefWarning, .values = {referee}, .expiry = 2}.Send();
}

/// A hired manager asks three days before a match abroad, about the journey on its eve.
void AskForFirstClass(Club& club)
{
    const Date eve = Today().AddDays(2);
    const DiaryEntry* day = User().diary.GetDaysEvent(eve);
    if (HasHiredManager() && InPost(StaffType::Manager) && DaysToNextMatch(club) == 3 && day && day->IsTravelDay() &&
        day->GetTravel() == DiarySession::travelStandardInternational)
        Offer(&ManagerOf(club), ManagerRequestsLuxuryStay, "BtnNo", "BtnYes", eve.Day(), eve.Month(), eve.Year());
}

/// Two days before a match, when too many of the side are still tired.
void DrawUpTreatments(Club& club)
{
    constexpr float kTired = 70;
    const auto isTired = [](const Player* player) { return player && IsFit(player) && player->_fitness < kTired; };
    Staff* scientist = InPost(StaffType::SportsScientist);
    if (scientist && DaysToNextMatch(club) == 2 && MayRepeat(SStreatmentplan) &&
        std::ranges::count_if(club._squadController->GetLastStartingEleven(), isTired) > 3)
        Offer(scientist, SStreatmentplan, "ButtonOkay", "MedicalFacilities");
}

void PromoteScholars(Club&)
{
    if ((IsDay(1, July) || IsDay(31, August)) && User()._managerHireConditions <= RUDUser::ManagerControl::Youth)
        YouthManager::CheckManagerYouthPromotions(Today().Month());
}

/// By then most clubs have played their last match.
void RemindOfScholars(Club& club)
{
    if (IsDay(31, May) && !YouthManager::GetSecondYearScholars().empty())
        Offer(club.GetStaffMember(StaffType::AcademyManager), AcademyManagerRemind, "ButtonOkay", "ViewPlayers");
}

void AnnounceRetirements(Club& club) { club.CheckForRetiringPlayersAndStaffMessages(Today()); }

void AskForSquadBonus(Club& club)
{
    if (Today() == DayOfSquadBonus(Today().Year()))
        Say(UserRunsFootball() ? DialogueSpeaker(&club) : &ManagerOf(club), ManagerRequestsBonus,
            static_cast<int>(club.GetExpectedFinish()));
}

void AdviseBuilding(Club& club)
{
    if (!HasHiredManager() || !IsWeekday(Tuesday, 25, September) || Memory().IsSpendingLocked() ||
        ConstructionController::AnyJobExists(club._clubID))
        return;
    if (club._youthLevel <= 5 || club._trainingLevel <= 5 || club._stadiumLevel < 31 || club._facilitiesLevel <= 5)
        Offer(&club, BoardUpgradeAdvice, "ButtonOkay", "SeeFacilities");
}

void OfferToScout(Club&)
{
    Staff* scout = InPost(StaffType::HeadScout);
    if (IsDay(15, June) && scout && TransferMarket::GetActiveScoutSearchCount(scout) == 0)
        Offer(scout, ScoutRequestInfo, "NotNow", "PlayerSearch");
}

void BeginPreSeason(Club& club)
{
    if (!IsFrom(June, July))
        return;
    const int days = User().diary.GetPreSeasonStartDate() - Today();
    if (days == kDaysBeforePreSeason)
        SetIntensityForPreSeason();
    if (Today() == DayOfNewSeasonIntensity())
        SetIntensityForNewSeason();
    if (days != 1)
        return;
    for (Staff* speaker : {InPost(StaffType::SportsScientist), InPost(StaffType::HeadCoach), club.GetAssistantManager(),
                           ManagerOr(nullptr)})
        if (speaker)
            return Say(speaker, PlayersPreseason);
}

void ComplainOfAge(Club& club)
{
    if (!IsDay(15, June) && !IsDay(15, July))
        return;
    const Players firstTeam = club._squadController->GetFirstTeamSquad();
    int years = 0, players = 0;
    for (const Player* player : club._squadController->GetPlayers())
        if (player->_squadStatus == SquadStatus::Reserves || std::ranges::count(firstTeam, player) > 0)
        {
            years += player->GetAge();
            ++players;
        }
    if (players == 0 || years / players <= 28)
        return;
    Say(ManagerOr(SecondInCommand(club)), SquadAgeTooHigh);
    if (HasHiredManager())
        MoraleManager::AdjustStaffMoraleByPercentage(&club, StaffType::Manager, -5);
}

void JudgeDressingRoom(Club& club)
{
    if (!IsWeekday(Monday, 1, July))
        return;
    if (const float culture = club._squadController->GetDressingRoomRating(); culture < 50)
        Say(ManagerOr(SecondInCommand(club)), culture < 35 ? ManagerCultureVeryPoor : ManagerCultureNotRight);
}

void ReviewBackroom(Club& club)
{
    if (Staff* manager = InPost(StaffType::Manager); manager && IsDay(14, June) && HasHiredManager())
        club._staffController->CheckManagerWantsStaff(*manager);
}

void ReportProgress(Club& club)
{
    const bool isDecember = IsDay(2, December);
    if (IsChairman() || (!isDecember && !IsWeekday(Monday, 8, January)))
        return;
    if (PlacesBehind(club) > 3 || IsNearTheFoot(club, 2))
        Say(&club, isDecember ? BoardProgressConcernsDec : BoardProgressConcernsJan);
    else if (club._leagueRank == 1 || PlacesBehind(club) < 0)
        Say(&club, isDecember ? BoardProgressPleasedDec : BoardProgressPleasedJan);
    else
        Say(&club, isDecember ? BoardProgressSatisfiedDec : BoardProgressSatisfiedJan);
}

void PrintCulture(Club& club)
{
    if (!IsDay(15, December) || Memory().GetMatchHistoryLength() < 6)
        return;
    const float culture = club._squadController->GetDressingRoomRating();
    if (PlacesBehind(club) > 6 && culture < 50 && Memory().GetPointsFromLastFewFixtures(6) < 10)
        Print(Headline::PoorCulture);
    else if (PlacesBehind(club) <= 0 && culture > 60)
    {
        Print(Headline::GoodCulture);
        if (Chance(50))
            AskAtNextMatch(Question::PressConfQ1);
    }
}

void AdmitRelegationFears(Club& club)
{
    if (club._leagueRank <= 19 || !club._currentLeague->HasRelegation())
        return;
    if (IsWeekday(Sunday, 8, January))
        Print(Headline::ManagerAdmitsWeInDogFight);
    else if (IsWeekday(Sunday, 1, February))
        Print(Headline::ManagerAdmitsRelegationFears);
}

void PointToHints(Club& club)
{
    if (IsDay(31, July))
        Offer(&club, Hints, "ButtonOkay", "ViewHints");
}

void SoundOutPlayers(Club&)
{
    if (IsWeekday(Monday, 1, July) || IsWeekday(Monday, 1, January))
        MoraleManager::SeasonPlayerMoraleChecks();
}

bool IsOutclassed(const Staff* member, const Staff* judge)
{
    return member && judge && member->GetRating() + 4 < judge->GetRating();
}

void DoubtScout(Club& club)
{
    if (!IsWeekday(Monday, 12, August) && !IsWeekday(Monday, 12, January))
        return;
    const Staff* scout = club.GetStaffMember(StaffType::HeadScout);
    if (Staff* judge = ManagerOr(club.GetAssistantManager()); IsOutclassed(scout, judge))
        Say(judge, ScoutNotGoodEnough, scout->_staffID);
}

void DoubtCommercialManager(Club& club)
{
    if (!HasHiredManager() || (!IsWeekday(Monday, 19, July) && !IsWeekday(Monday, 12, March)))
        return;
    if (const Staff* seller = club.GetStaffMember(StaffType::CommercialManager); IsOutclassed(seller, &ManagerOf(club)))
        Say(&club, CommercialManNotGoodEnough, seller->_staffID);
}

void CountHeads(Club& club)
{
    if (!IsDay(2, January) && !IsDay(2, July))
        return;
    const int players = club._squadController->GetMaxPlayers(), wanted = club._squadController->GetTargetSquadSize();
    if (players > wanted)
        Say(&club,
            club.GetStaffMember(StaffType::U23Manager) ? TooManyPlayersU23ManagerHired : TooManyPlayersNoU23Manager,
            players, wanted);
}

Date DayOfBudgetWarning() { return OnOrAfter(Date(Today().Year(), August, 1), Monday); }

/// Who came after the warning early in August answers only for what he has done himself: not for what he found, nor for
/// the day on which the budget tightens.
bool IsUserToBlameForBudget()
{
    const Date tightening(Today().Year(), August, Club::tighterBudgetDay);
    const int daysInJob = User().GetTimeInCurrentJob(), daysOver = Memory().DaysOverTransferBudget;
    const bool wasWarned = daysInJob >= Today() - DayOfBudgetWarning();
    const bool hasGoneOver = daysInJob > daysOver && daysOver != Today() - tightening; // since he came
    return wasWarned || hasGoneOver || User().HasSpentOnTransfers();
}

/// A warning early in August, one after the budget has tightened for whoever has gone over in between, and another a
/// week before the window shuts; in its last days the board sells somebody.
void EnforceTransferBudget(Club& club)
{
    const int daysOver = Memory().DaysOverTransferBudget;
    if (IsChairman() || daysOver <= 0)
        return;
    const bool isNews = IsDay(Club::tighterBudgetDay + 1, August) && daysOver <= Today() - DayOfBudgetWarning() &&
                        IsUserToBlameForBudget();
    if (isNews || Today() == DayOfBudgetWarning())
        return Offer(&club, OverBudgetAvailableFunds, "ButtonOkay", "Budgets");

    const auto daysLeftOf = [](Date start, Date end) {
        return Today() >= start && Today() <= end ? std::optional(end - Today()) : std::nullopt;
    };
    const auto summer =
        daysLeftOf(TransferMarket::GetSummerWindowStartDate(), TransferMarket::GetSummerWindowEndDate());
    const auto winter =
        daysLeftOf(TransferMarket::GetWinterWindowStartDate(), TransferMarket::GetWinterWindowEndDate());
    const bool mayBoardSell = club._financeController->ShouldForceSell();
    const bool isToBlame = summer == 7 && IsUserToBlameForBudget();
    if (isToBlame)
    {
        const bool isCoach = User().userRole == UserRole::Coach;
        MoraleManager::UpdateBoardConfidenceInYou(isCoach ? -10 : -25);
        MoraleManager::UpdateBoardConfidenceInFinances(isCoach ? -15 : -25);
    }
    if (isToBlame || (summer == 7 && mayBoardSell))
        Offer(&club, OverBudgetAvailableFunds2, "ButtonOkay", "Finances");
    if (((summer && *summer < 5) || (winter && *winter < 3)) && mayBoardSell)
        club.ForceSellPlayer();
}

void WorryAboutFinances(Club& club)
{
    if (!IsChairman() && (IsWeekday(Monday, 12, June) || IsWeekday(Monday, 12, December)) &&
        club._financeController->GetFinancialConfidence() <= 34)
        Say(&club, BoardFinancespoor);
}

/// A chairman who leaves key posts empty hears of it every fortnight, and after eight weeks loses his manager.
void AskForKeyStaff(Club& club)
{
    if (!IsChairman())
        return;
    Staff* manager = InPost(StaffType::Manager);
    const int vacancies = club._staffController->GetNumKeyStaffRolesUnfilled();
    int& days = Memory().DaysWithoutKeyStaff;
    days = manager && vacancies > 0 ? days + 1 : 0;
    if (days == 0 || days % 14 != 0)
        return;
    if (days % 56 == 0)
        return Say(manager, ManagerQuitsNoStaff);

    if (days % 42 == 0 || days % 28 != 0)
        Say(manager, KeyStaffInPlace);
    else if (!IsLeftToManager(StaffType::HeadCoach) &&
             (!StaffController::IsReal(club.GetAssistantManager()) || !InPost(StaffType::HeadCoach)))
        Say(club._squadController->GetSpokesman(), KeyStaffNotInPlacePlayer);
    const auto loss = static_cast<float>(-2 * vacancies);
    MoraleManager::AdjustAllStaffMoraleByPercentage(&club, loss);
    MoraleManager::AdjustAllPlayersMoraleByPercentage(&club, loss);
    MoraleManager::UpdateFansConfidenceInYou(loss);
}

// Each is tried every day, whatever the others have said.
constexpr void (*kAllYearRound[])(Club&) = {
    WarnOfAdministration,   AppointReferee,       AskForFirstClass,      DrawUpTreatments,   PromoteScholars,
    RemindOfScholars,       AnnounceRetirements,  AskForSquadBonus,      AdviseBuilding,     OfferToScout,
    BeginPreSeason,         ComplainOfAge,        JudgeDressingRoom,     ReviewBackroom,     ReportProgress,
    PrintCulture,           AdmitRelegationFears, PointToHints,          SoundOutPlayers,    DoubtScout,
    DoubtCommercialManager, CountHeads,           EnforceTransferBudget, WorryAboutFinances, AskForKeyStaff,
};
}

void Club::CheckDailyMessage()
{
    for (const auto rule : kAllYearRound)
        rule(*this);
    if (!IsFrom(June, July) && !IsOnHoliday(*this))
        CheckSeasonDay(*this);
}

/// They don't all come at once: each has his day from 20 May on, by the style that he likes.
void Club::CheckForRetiringPlayersAndStaffMessages(Date today)
{
    const auto isHisDay = [&](int style) { return today == Date(today.Year(), May, 20).AddDays(2 * style); };
    for (Player* player : _squadController->GetPlayers())
        if (player->IsRetiring() && player->GetContractExpiryYear() <= today.Year() &&
            isHisDay(player->_preferredPlaystyle))
            Say(player, RetiringPerson);
    if (Staff* manager = InPost(StaffType::Manager);
        manager && manager->IsRetiring() && isHisDay(static_cast<int>(manager->GetPreferredPlaystyle())))
        Say(manager, RetiringPerson);
}
