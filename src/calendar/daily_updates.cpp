#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "competitions/fixtures/fixture_manager.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"

namespace
{
constexpr int kLeastDaysBetweenU23Tips = 8;

bool IsOddWeek() { return DateManager::GetWeek() % 2 != 0; }

bool IsBetween(int value, int first, int last) { return value >= first && value <= last; }

void UpdateMonday(Club& club, Date today, bool inTransferWindow)
{
    const int month = today.Month(), day = today.Day();
    if (IsOddWeek() && month != June)
        club._squadController->UpdateDressingRoom();
    club.CheckForBiWeeklyFeedbackMessages(inTransferWindow);
    club.CheckTrainingFocus(FixtureManager::GetNextFixtureForClub(&club));
    if (month == January && IsBetween(day, 12, 18))
        TransferMarket::FindYouthPlayerToRecommend();
    if (month == July && IsBetween(day, 12, 18))
        TransferMarket::FindLoaneeOffer();
    if ((month == July || month == January) && (IsBetween(day, 2, 8) || IsBetween(day, 16, 22)))
        club.FindLoanTargetsForProspects();
    GameController::CalculateTeamOfTheWeek(&club);
}

/// The better the manager of the youngsters is for his club, the more often he finds somebody.
void LookForYoungPlayers(Club& club, bool inTransferWindow)
{
    Staff* manager = User().receivePlayerRecommendations ? club.GetStaffMember(StaffType::U23Manager) : nullptr;
    if (!manager)
        return;
    const int period = std::max(club.GetClubRating() - manager->GetRating() + 14, kLeastDaysBetweenU23Tips);
    if (DateManager::dayIndex % period == 0)
        TransferMarket::FindU23PlayerToRecommend(inTransferWindow);
}

void HealPlayers()
{
    const std::vector<Player*>& players = DataManager::Instance()->Players;
    for (std::size_t i = 0; i < players.size(); ++i) // an injury may end a career and change the list
        if (Player* player = players[i]; player->IsInjured())
            RunPart([&] { player->UpdateRecovery(); });
}

void ShowSquadNotices(const Club& club, Date today)
{
    const bool isReportDay =
        (today.Month() == June && today.Day() == 30) || (today.Month() == December && today.Day() == 31);
    if (isReportDay && !IsFootballRole(User().userRole))
        if (Staff* manager = club.GetStaffMember(StaffType::Manager))
            TickerTapeList::NewMessage(manager, TickerTapePanelType::ManagersSquadReport, "ButtonOkay", "Squad Report");
    if (today.Month() == December && today.Day() == 15)
        club._squadController->MidSeasonContractReminder();
}
}

void GameController::ProcessDailyUpdates(Date today)
{
    const int weekday = today.Weekday();
    if (MyClub() && weekday == Saturday && today.Month() == May && today.Day() >= 25)
        Letter{.kind = MailType::EndOfYearFinance}.Send();
    if (weekday == Sunday && IsOddWeek())
        RunPart(MoraleManager::UpdateMoraleBiWeekly);

    const bool inTransferWindow = TransferMarket::IsOpen();
    if (MyClub())
        RunPart([&] {
            if (weekday == Monday)
                UpdateMonday(*MyClub(), today, inTransferWindow);
            LookForYoungPlayers(*MyClub(), inTransferWindow);
        });
    ForEachClub([&](Club& club) { club.DailyUpdate(weekday); });
    RunPart(TransferMarket::UpdateScoutReports);
    HealPlayers();
    if (MyClub())
        RunPart([&] {
            ShowSquadNotices(*MyClub(), today);
            CheckForTelevisedFixtureTomorrow(today);
        });
    RunPart([&] { CheckForLoanRecalls(today); });
}
