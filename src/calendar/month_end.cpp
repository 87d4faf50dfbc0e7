#include "calendar/day_part.h"
#include "calendar/game_controller.h"
#include "engine/core/random.h"
#include "finance/board/new_board.h"
#include "finance/fanbase_campaign_controller.h"
#include "finance/finance_controller.h"
#include "goals/rewards_list.h"
#include "messages/newspaper.h"
#include "messages/newspaper_headline.h"
#include "messages/ticker_tape_list.h"
#include "squad/morale/morale_manager.h"
#include "squad/squad_controller.h"
#include "transfers/transfer_market.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

using engine::Random;

namespace
{
// Financial health: 1 is the best.
constexpr int kWeak = 4;
constexpr int kVeryPoor = 5;

template <class Choose>
std::vector<Club*> ClubsWhere(Choose choose)
{
    std::vector<Club*> chosen;
    std::ranges::copy_if(DataManager::Instance()->Clubs, std::back_inserter(chosen), choose);
    return chosen;
}

bool IsSeasonUnderWay(int month) { return month >= July || month <= April; }

void GrowPlayers()
{
    for (Player* player : DataManager::Instance()->Players)
        RunPart([&] { player->ApplyGrowth(); });
    User().userMessageData.monthlyPlayerGrowth = {};
}

void UpdateClubs()
{
    ForEachClub([](Club& club) {
        club._squadController->RetrieveLoans(false);
        club.MonthlyUpdate();
    });
}

/// In March the scout offers to look for players whose contracts run out. A coach couldn't agree terms with them.
void RemindOfContracts(Club& club, int month)
{
    club._squadController->CheckOnYouthContracts(month);
    Staff* scout =
        month == March && User().userRole != UserRole::Coach ? club.GetStaffMember(StaffType::HeadScout) : nullptr;
    if (scout)
        TickerTapeList::NewMessage(scout, TickerTapePanelType::PrecontractScout, "NotNow", "PlayerSearch");
}

/// The poorer the user's club, the sooner somebody buys it; but nobody does a week before the season's review, which
/// would judge the user for others and draw up new budgets.
void CheckForNewOwner(Club& club)
{
    const RUDUser& user = User();
    if (user.OwnsHisClub() || user.playingAnyClubMode || user.userMessageData.BoardTakenOver)
        return;
    const float luck = Random::Real(1, 380);
    if (luck < 1.5f * club._financeController->_financialHealth && DateManager::gameDate.Month() != May &&
        !DateManager::IsFinalSeasonOfCareerMode())
        SetupNewBoard(club, -1);
}

/// Every summer some other club of the country that is short of money may be bought: rarely the one with the most fans,
/// mostly one of the poorest.
void SellAnotherClub(const Club& usersClub)
{
    const auto isInCountry = [&](const Club* club) {
        return club != &usersClub && club->_countryID == usersClub._countryID;
    };
    if (Random::Below(0, 100) < 3)
    {
        const std::vector<Club*> weak = ClubsWhere([&](const Club* club) {
            const int tier = club->GetTier(true);
            return isInCountry(club) && (tier == 2 || tier == 3) && club->_financeController->_financialHealth >= kWeak;
        });
        if (!weak.empty())
            SetupNewBoard(**std::ranges::max_element(weak, {}, &Club::_fanbase), 1);
        return;
    }
    const std::vector<Club*> poor = ClubsWhere([&](const Club* club) {
        return isInCountry(club) && club->_currentLeague && club->_financeController->_financialHealth == kVeryPoor;
    });
    const int count = static_cast<int>(poor.size()), choice = Random::Below(0, 2 * count);
    if (choice < count)
        SetupNewBoard(*poor[choice], 3);
}

void PrintClubForSale(const Club& usersClub)
{
    const std::vector<Club*> poor = ClubsWhere([&](const Club* club) {
        return club != &usersClub && (club->_countryID == usersClub._countryID || club->GetTier(false) == 1) &&
               club->_financeController->_financialHealth == kVeryPoor;
    });
    if (!poor.empty())
        Newspaper::SetPendingNewspaper(NewsPaperHeadline::ClubSeeksBuyer, Random::AnyOf(poor)->_clubID, "", -1, -1, 1);
}

void UpdateUsersClub(Club& club, Date today)
{
    const int month = today.Month();
    club._financeController->UpdateMonthlyFinances();
    if (IsSeasonUnderWay(month))
    {
        club.CheckForMonthlyMessages();
        club.CheckForMonthlyPressStatements(today);
    }
    if (month == May && club._leagueRank <= 6)
        TickerTapeList::NewMessage(&club, TickerTapePanelType::ShareRequest, "", "ButtonOkay");
    if (month == June || month == December || month == April)
        club.CheckAgentRecommendations(today);
    if (IsSeasonUnderWay(month))
        GameController::CheckOurLoanPlayersGameTime(&club);

    CheckForNewOwner(club);
    if (month == July)
        SellAnotherClub(club);
    if (month == June)
        PrintClubForSale(club);
    if (User().GetMonthlyWage() > 0)
        RewardsList::NewReward(RewardType::MonthlyWage);
    if (month == August || month == December || month == April)
        TransferMarket::CheckForAndProcessAcademyPlayerApproaches();
}
}

void GameController::ProcessMonthEnd(Date today)
{
    const int month = today.Month();
    GrowPlayers();
    UpdateClubs();
    RunPart([&] {
        if (month == November || month == December || month == January || month == May)
            MoraleManager::UpdateMoraleBoardReview();
        if (MyClub() && (month == March || month == April))
            RemindOfContracts(*MyClub(), month);
    });
    if (month != June && month != July)
        RunPart([&] {
            SendManagerOfTheMonthAndTopScorersEmails(MyClub() ? MyClub()->_countryID : User()._prefCountry, false);
        });
    if (MyClub())
        RunPart([&] { UpdateUsersClub(*MyClub(), today); });
    RunPart([&] { User().campaignController.MonthlyUpdate(MyClub()); });
}
