#include "finance/board/new_job.h"

#include "calendar/diary/diary_manager.h"
#include "competitions/fixtures/fixture_manager.h"
#include "finance/accounts/tv_money.h"
#include "finance/board/season_review.h"
#include "finance/club_post.h"
#include "finance/finance_controller.h"
#include "goals/targets_controller.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/squad_controller.h"
#include "staff/market/staff_transfer_market.h"
#include "staff/staff_controller.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/records/club.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

namespace
{
using Dialogue = TickerTapePanelType;

/// Nobody speaks from an empty seat. With `offer` the user may go on to something else.
void Introduce(Staff* speaker, Dialogue dialogue, int delay, const std::string& offer = {})
{
    if (speaker)
        TickerTapeList::NewMessage(speaker, dialogue, offer.empty() ? "" : "ButtonOkay",
                                   offer.empty() ? "ButtonOkay" : offer, delay);
}

void PrintAppointment(Club& club, bool switchedFromAnotherClub, int term)
{
    const RUDUser& user = User();
    const bool isSurprise = user.GetRating() + 12 < club.GetClubRating() && !club.IsCustomClub();
    if (!switchedFromAnotherClub)
        Newspaper::SetPendingNewspaper(user.userRole == UserRole::Chairman ? NewsPaperHeadline::BuysClub
                                       : isSurprise                        ? NewsPaperHeadline::YouAppointedNeg
                                                                           : NewsPaperHeadline::YouAppointed,
                                       term, {}, -1, -1, 0);
    else if (!user._playerClubRecords.empty())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::LeaveClubToJoinClub, user._playerClubRecords.back()._clubID,
                                       {}, -1, -1, 1);
}

/// Those who are far better than the user let him feel it.
void MeetStaff(Club& club)
{
    const RUDUser& user = User();
    const float respected = user.GetRating() + 14;
    if (UserRunsBusiness())
    {
        Introduce(club.GetStaffMember(StaffType::CommercialManager), Dialogue::ComManagerIntroduction, 14,
                  "CommercialProfile");
        if (Staff* manager = club.GetStaffMember(StaffType::Manager); StaffController::IsReal(manager))
            Introduce(manager,
                      manager->GetRating() > respected ? Dialogue::ManagerQuestionsYourAbility
                                                       : Dialogue::ManagerIntroduction,
                      3, "ManagerProfile");
        else
            TickerTapeList::NewMessage(&club, Dialogue::NoManagerIntroduction, "ButtonOkay", "StaffFindSuccessor", 3);
    }
    if (user.userRole != UserRole::Chairman && club.GetClubRating() > respected)
        Introduce(club.GetAssistantManager(), Dialogue::AssistantManPlayerConcerns, 3);
    Introduce(club.GetStaffMember(StaffType::HeadScout), Dialogue::ScoutIntroduction, 10, "ViewProfile");
}

/// From March it is too late for targets; in June they come with the new season's budgets, which the old one's last day
/// brings.
void SetTargets(Club& club)
{
    const Date today = DateManager::gameDate;
    if (IsFirstDayOfSeason(today))
        return ShowNewSeasonMessagesFromClub(club, 1, club.CheckForPromotion());
    const bool isLate = today >= Date(today.Year(), March, 1) && today < Date(today.Year(), June, kSeasonChangeDay);
    if (!isLate)
        User().targets.SetupSeasonTargets();
    if (!isLate && today.Month() == June && today.Day() < 29)
        ShowNewSeasonMessagesFromClub(club, 0, false);
    else if (User().userRole == UserRole::Chairman)
        return;
    else if (isLate)
        TellUser(&club, Dialogue::BoardTargetsLateInSeason);
    else
        TellUser(&club, Dialogue::TargetsSetMidSeason, 0, club._financeController->GetProjectedSurplusDeficit());
}

void MeetBoard(Club& club)
{
    const UserRole role = User().userRole;
    if (role == UserRole::Director && club.IsCustomClub())
        TellUser(&club, Dialogue::CustomClubIntro);
    SetTargets(club);
    if (role == UserRole::Coach)
        TellUser(&club, Dialogue::BoardIntroHeadCoachPhilosophy, 1);
    else if (role == UserRole::Chairman || club.IsCustomClub())
        TellUser(&club, Dialogue::BoardSetPhilosophyForCustom, 1);
    else
        TellUser(&club, Dialogue::BoardSetPhilosophy, 1, club._playingStyle);
    if (role == UserRole::Director)
        TellUser(&club, Dialogue::BoardWelcome1);
}

/// The fewer coins a new director or chairman has, the more the supporters collect for him.
int SupportersCoins(const Club& club)
{
    const RUDUser& user = User();
    const bool isPoor = user.GetCoinBalance() < 44'000;
    if (!UserRunsBusiness() || user.GetCoinBalance() >= 55'000)
        return 0;
    if (user.userRole == UserRole::Chairman)
        return isPoor ? 10'000 : 8000;
    if (club.IsCustomClub())
        return isPoor ? 25'000 : 12'000;
    return user.playingAnyClubMode ? 0 : isPoor ? 15'000 : 10'000;
}

/// A first match to learn on, for which the squad is made fit.
void ArrangeFirstFriendly(Club& club)
{
    std::unique_ptr<Fixture> friendly = FixtureManager::GeneratePreSeasonStarterFriendlyForMyClub();
    if (!friendly)
        return;
    const Fixture& match = *friendly;
    FixtureManager::AddFixture(std::move(friendly));
    const Club* opponent = match._homeTeam == &club ? match._awayTeam : match._homeTeam;
    if (Staff* assistant = club.GetAssistantManager())
        TickerTapeList::NewMessage(assistant, Dialogue::AssistantNewFriendly, "", "ButtonOkay",
                                   match.GetMatchDate() - DateManager::gameDate - 1, opponent->_clubID);
    club._squadController->BoostSquadFitnessByAmount(DiaryManager::GetFitnessChange(DiaryEvent::trainingCamp));
}

/// The supporters help the club when it is short of money, and otherwise the user. They come before all talk of targets
/// and budgets, as those lead to pages where he may spend what he has.
void HearFromSupporters(Club& club)
{
    if (SupportersGiftFor(club) > 0)
        TellUser(&club, Dialogue::SupportersAutoInvestment);
    else if (const int coins = SupportersCoins(club))
        TellUser(&club, Dialogue::CoinRewardSup, 0, coins);
}

void StartInDugout(Club& club)
{
    ArrangeFirstFriendly(club);
    if (Staff* assistant = club.GetAssistantManager())
        TickerTapeList::NewMessage(assistant, Dialogue::AssistantTakeFr, "BtnNo", "BtnYes", 3);
    Introduce(club.GetStaffMember(StaffType::HeadCoach), Dialogue::CoachIntro, 6);
}

void AdvertiseVacancies(Club& club)
{
    for (int seat = 0; seat < static_cast<int>(StaffType::Max); ++seat)
        if (const auto role = static_cast<StaffType>(seat);
            StaffTransferMarket::NeedToSetUpStaffApplicantsForRole(role, &club) &&
            club._staffController->IsVacant(role))
            StaffTransferMarket::SetUpStaffApplicants(role);
}
}

int SupportersGiftFor(const Club& club)
{
    const FinanceController& accounts = *club._financeController;
    const bool isShort =
        accounts.GetRemainingTransferBudget(true) < accounts.GetThreshold() / 2 || accounts._balance < 0;
    int money = 0;
    float newFans = 0;
    accounts.GetInvestmentIncrease(FinanceController::InvestmentType::Supporters, money, newFans);
    return isShort && User()._playerClubRecords.empty() ? money : 0;
}

void SetupNewClubMessage(Club& club, const Club* from, int term)
{
    PrintAppointment(club, from && from != &club, term);
    if (User().userRole == UserRole::Chairman)
        TellUser(&club, Dialogue::AdvisorIntroduction);
    if (from != &club)
        MeetStaff(club);
    const bool isFirstJob = User()._playerClubRecords.empty();
    if (isFirstJob)
        HearFromSupporters(club);
    MeetBoard(club);
    if (isFirstJob && !UserRunsBusiness())
        StartInDugout(club);
    ShowNewSeasonMessagesFromMisc();
    AdvertiseVacancies(club);
    if (const Date today = DateManager::gameDate; today.Month() != June || today.Day() <= kSeasonChangeDay)
        return;
    FixtureManager::SendFixtureEmails();
    if (club._currentLeague)
        SendTVMoneyEmail(club);
    if (from != &club) // who only changes his role has seen to it on the season's first day
        club._financeController->StartSeasonSponsorship();
    Utils::ResetAllAgentsConfidenceInYou();
}
