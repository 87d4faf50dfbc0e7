#include "calendar/diary/diary_manager.h"
#include "squad/morale/club_mood.h"
#include "world/util/utils.h"

namespace
{
constexpr float kWishGranted = 30, kWishRefused = -30;

void AdjustAtHisClub(Staff* staff, float change)
{
    if (staff && staff->_currentClub)
        MoraleManager::UpdateStaffMorale(staff, staff->_currentClub->GetStaffMember(StaffType::Manager), change);
}

bool IsManager(const Staff* staff) { return staff && staff->_position == StaffType::Manager; }

/// How the end of a matter of discipline is taken. Players feel a share of what was at stake.
struct Discipline
{
    float manager, board;
    float culpritsShare, teamMatesShare;
};
constexpr Discipline kFined = {5, 2, 1, 0.15f};
constexpr Discipline kLetOff = {-10, -5, 0.25f, 0.075f};
constexpr Discipline kBustUp = {-15, 0, 1, 0.1f};

void Settle(const Discipline& outcome, const Player* culprit, int loss)
{
    if (!MyClub())
        return;
    const ClubMood mood(*MyClub());
    mood.OfManager(outcome.manager);
    if (outcome.board != 0)
        MoraleManager::UpdateBoardConfidenceInYou(outcome.board);
    mood.OfPlayers([&](const Player& player) {
        return static_cast<float>(loss) * (&player == culprit ? outcome.culpritsShare : outcome.teamMatesShare);
    });
}
}

void MoraleManager::UpdatePlayerMoraleAfterGettingNewContract(Player* player)
{
    AdjustPlayersMorale(player, kWishGranted);
}

void MoraleManager::UpdatePlayerMoraleAfterRefusedTransferOrContract(Player* player)
{
    AdjustPlayersMorale(player, kWishRefused);
}

void MoraleManager::UpdateStaffMoraleAfterGettingNewContract(Staff* staff)
{
    AdjustAtHisClub(staff, kWishGranted);
    if (!IsManager(staff) || staff->_currentClub != MyClub())
        return;
    UpdateFansConfidenceInManager(15);
    UpdateBoardConfidenceInManager(15);
}

void MoraleManager::UpdateStaffMoraleAfterRefusedTransferOrContract(Staff* staff)
{
    AdjustAtHisClub(staff, kWishRefused);
}

void MoraleManager::UpdateStaffMoraleAfterTrainingComplete(Staff* staff)
{
    if (IsManager(staff) && staff->_currentClub == MyClub())
        UpdateBoardConfidenceInManager(10);
}

void MoraleManager::AdjustMoraleAfterForcingPlayStyle(Staff* staff)
{
    if (staff)
        AdjustAtHisClub(staff, -0.25f * staff->_morale);
}

void MoraleManager::AdjustMoraleAfterForcingTactics(Staff* staff)
{
    if (staff && HasHiredManager())
        AdjustAtHisClub(staff, -0.1f * staff->_morale);
}

void MoraleManager::UpdateMoraleAfterBonusRequest(float moraleAdjustment)
{
    if (MyClub())
        ClubMood(*MyClub()).OfEverybody([=](const auto& person) { return moraleAdjustment * person._morale; });
}

void MoraleManager::SendManagerAway()
{
    if (MyClub())
        ClubMood(*MyClub()).OfManager(DiaryManager::GetMoraleChange(DiaryEvent::managerAwayTrip));
}

/// What the offer of the trip promises.
std::string MoraleManager::GetManagerMoraleStringAfterSendManagerAway()
{
    const Staff* manager = MyClub() ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    const auto lift = static_cast<float>(DiaryManager::GetMoraleChange(DiaryEvent::managerAwayTrip));
    return manager ? Utils::GetMoraleString(GetNewMoraleAfterMoraleChange(manager, lift)) : "";
}

void SendStaffAndPlayersOnMoraleCamp()
{
    if (!MyClub())
        return;
    const ClubMood mood(*MyClub());
    mood.OfManager(50);
    mood.OfOtherStaff(50);
    mood.OfPlayers(40);
}

void MoraleManager::OnAcceptPlayerFine(Player* player, int defaultMoraleLoss)
{
    Settle(kFined, player, defaultMoraleLoss);
}
void MoraleManager::OnRejectPlayerFine(Player* player, int defaultMoraleLoss)
{
    Settle(kLetOff, player, defaultMoraleLoss);
}
void MoraleManager::OnPlayerManagerBustUp(Player* player, int defaultMoraleLoss)
{
    Settle(kBustUp, player, defaultMoraleLoss);
}
