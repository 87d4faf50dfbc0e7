#include "engine/text/terms.h"
#include "messages/letter.h"
#include "messages/ticker_tape_list.h"
#include "squad/planning/squad_advice.h"
#include "squad/squad_controller.h"
#include "squad/youth/newcomers.h"
#include "squad/youth/youth_manager.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/records/staff.h"
#include "world/user/rud_user.h"
#include "world/util/utils.h"

#include <algorithm>

// The academy is no list of its own in a saved game: a scholar's record says in which year he is.

namespace
{
std::vector<Player*> ScholarsOfYear(int clubID)
{
    std::vector<Player*> scholars;
    std::ranges::copy_if(YouthManager::youthPlayers, std::back_inserter(scholars),
                         [clubID](const Player* player) { return player->_clubID == clubID; });
    return scholars;
}
}

void YouthManager::Load()
{
    RefreshPlayerList();
    for (Player* scholar : youthPlayers)
        scholar->InitialiseContract();
}

void YouthManager::RefreshPlayerList()
{
    youthPlayers = DataManager::Instance()->PlayersOfClub(Player::kSecondYearScholar);
    std::ranges::copy(DataManager::Instance()->PlayersOfClub(Player::kFirstYearScholar),
                      std::back_inserter(youthPlayers));
}

void YouthManager::RemoveYouth(Player* player) { std::erase(youthPlayers, player); }

std::vector<Player*> YouthManager::GetFirstYearScholars() { return ScholarsOfYear(Player::kFirstYearScholar); }
std::vector<Player*> YouthManager::GetSecondYearScholars() { return ScholarsOfYear(Player::kSecondYearScholar); }

int YouthManager::GetMaxYouthSquadSize() { return MyClub() ? 2 * MyClub()->_youthLevel + 10 : 0; }
int YouthManager::GetNumberOfYouthGeneratedPerSeason() { return MyClub() ? MyClub()->_youthLevel + 3 : 0; }

int YearOfNewcomer(int scholarYear)
{
    constexpr int kIntakeDay = 15;
    const Date today = DateManager::gameDate;
    const bool isIntakeAhead = today >= Date(today.Year(), April, 1) && today < Date(today.Year(), June, kIntakeDay);
    return isIntakeAhead ? 1 : scholarYear;
}

/// Whether there is room for one more, and in which year he would join: the smaller one. -1 when the academy is full.
bool YouthManager::CanGenerateYouthPlayer(int& scholarYear)
{
    const bool hasRoom = static_cast<int>(youthPlayers.size()) < GetMaxYouthSquadSize();
    const bool isFirstSmaller = GetFirstYearScholars().size() < GetSecondYearScholars().size();
    scholarYear = !hasRoom ? -1 : YearOfNewcomer(isFirstSmaller ? 1 : 2);
    return hasRoom;
}

/// On 15 June the years move up and the new scholars come.
void YouthManager::GenerateNewYouthAtStartOfSeason()
{
    ReleaseAllYouth(2, false);
    for (Player* scholar : GetFirstYearScholars())
        scholar->SetAsUserYouth(2);
    const int newcomers = GenerateNewYouth(1);
    Staff* academyManager = MyClub() ? MyClub()->GetStaffMember(StaffType::AcademyManager) : nullptr;
    if (academyManager && newcomers > 0)
        TickerTapeList::NewMessage(academyManager, TickerTapePanelType::YouthIntake, "ButtonOkay", "Youth Academy", 0,
                                   newcomers);
}

void YouthManager::GenerateYouthAtNewClub()
{
    for (const int year : {1, 2})
        ReleaseAllYouth(year, false);
    for (const int year : {1, 2})
        GenerateNewYouth(year);
}

void YouthManager::ReleaseAllYouth(int scholarYear, bool informAcademyMgr)
{
    if (!MyClub())
        return;
    const Staff* academyManager = MyClub()->GetStaffMember(StaffType::AcademyManager);
    std::vector<std::string> names;
    for (Player* scholar : scholarYear == 1 ? GetFirstYearScholars() : GetSecondYearScholars())
    {
        names.push_back(scholar->_playerName);
        scholar->SetClub(nullptr);
        User().userMessageData.OnPlayerLeavesClub(scholar);
    }
    if (informAcademyMgr && academyManager && !names.empty())
        Letter{.kind = MailType::YouthPlayerReleased,
               .sender = academyManager->_name,
               .text = engine::Terms::Row(names),
               .urgency = Urgency::None,
               .expiry = 14}
            .Send();
}

/// For a match day every scholar gets a number that nobody in the squad wears.
void YouthManager::AssignTemporarySquadNumbersToAcademyPlayers()
{
    if (!MyClub())
        return;
    std::vector<int> taken;
    for (Player* scholar : youthPlayers)
    {
        taken.push_back(MyClub()->_squadController->GetNewShirtNumber(scholar, taken));
        scholar->_shirtNumber = static_cast<std::int8_t>(taken.back());
    }
}

/// In July and at the end of August the hired manager brings up to two scholars into a squad that needs them.
void YouthManager::CheckManagerYouthPromotions(int month)
{
    constexpr int kFullSquad = 25, kSmallSquad = 19;
    Club* club = MyClub();
    if (!club || (month != July && month != August))
        return;
    SquadController& squad = *club->_squadController;
    const int size = squad.GetPlayerCount();
    const Staff* u23Manager = club->GetStaffMember(StaffType::U23Manager);
    const bool isSelective = month == August || !u23Manager || u23Manager->_staffID == Staff::kCaretaker;
    int promotions = 2;
    if (isSelective && size > kSmallSquad)
        promotions = size > kFullSquad ? 0 : 1;

    const std::vector<PlayingPosition> needs = SquadAdvice(*club).GetTransferTargets();
    for (; promotions > 0; --promotions)
    {
        std::vector<Player*> wanted = GetSecondYearScholars();
        std::erase_if(wanted,
                      [&](const Player* scholar) { return std::ranges::count(needs, scholar->_position) == 0; });
        const auto best = std::ranges::max_element(wanted, {}, &Player::GetPotential);
        if (best == wanted.end())
            return;
        squad.SignScholar(*best);
        Letter{.kind = MailType::NewContractOfferConfirmed,
               .player = *best,
               .urgency = Urgency::None,
               .expiry = 5,
               .delay = 1}
            .Send();
    }
}
