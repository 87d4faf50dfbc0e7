#include "engine/core/random.h"
#include "engine/text/terms.h"
#include "squad/morale/club_mood.h"
#include "squad/morale/user_morale_data.h"
#include "world/date_manager.h"

#include <algorithm>
#include <cmath>

// People are glad when somebody better than the club comes or somebody worse goes, and sorry the other way round.

namespace
{
/// Half a point of morale for each point of rating.
float GainBy(float rating) { return (rating - static_cast<float>(MyClub()->GetClubRating())) * 0.5f; }

void JudgeDealing(float change, float usersShare)
{
    MoraleManager::UpdateFansConfidenceInYou(change * usersShare);
    MoraleManager::UpdateBoardConfidenceInYou(change * usersShare);
    MoraleManager::UpdateBoardConfidenceInManager(change);
}

/// Nobody judges a youngster yet.
bool IsJudged(const Player& newcomer) { return newcomer.GetAge() > 21; }

/// A head coach has only half a say in who works at the club.
void ReactToChange(float change, const Player* newcomer = nullptr)
{
    ClubMood(*MyClub()).OfEverybody(change, newcomer);
    JudgeDealing(change, User().userRole == UserRole::Coach ? 0.5f : 1);
}

bool IsSummer()
{
    constexpr int kLastDay = 90;
    return DateManager::dayIndex <= kLastDay;
}

/// Negative when he is missed.
struct Relief
{
    float boards, fans;
};

/// In summer the board asks whether the man was good enough; later, whether he still had its trust, and the fans
/// whether he had theirs.
Relief AtSackingOf(int managersRating)
{
    if (IsSummer())
        return {static_cast<float>(MyClub()->GetClubRating() - managersRating), 0};
    const UserMoraleData& trust = User().userMoraleData;
    return {std::clamp(50 - trust.boardConfidenceInManager, -25.0f, 25.0f), 45 - trust.fansConfidenceInManager};
}

void JudgeSacking(bool firedByBoard, int oldManagerRating)
{
    const auto [boards, fans] = AtSackingOf(oldManagerRating);
    MoraleManager::UpdateBoardConfidenceInYou(firedByBoard && !IsSummer() ? std::min(boards, 0.0f) : boards);
    MoraleManager::UpdateFansConfidenceInYou(fans);
}
}

bool WouldSackingCostTrust(const Staff& manager)
{
    constexpr float kSlight = 5;
    const auto [boards, fans] = AtSackingOf(manager.GetRating());
    return boards + fans < -kSlight;
}

std::string WarningOfLoss(const Player& leaver)
{
    return MyClub() && GainBy(leaver.GetPotential()) > 0 ? engine::Terms::Get("LossCostsTrust") : "";
}

void MoraleManager::UpdateMoraleAfterHiringStaff(Staff* gainedStaff)
{
    if (!MyClub() || !gainedStaff)
        return;
    ReactToChange(GainBy(static_cast<float>(gainedStaff->GetRating())));
    PostMoraleUpdateChecks();
}

void MoraleManager::UpdateMoraleAfterLosingStaff(Staff* lostStaff, bool)
{
    if (!MyClub() || !lostStaff)
        return;
    ReactToChange(-GainBy(static_cast<float>(lostStaff->GetRating())));
    PostMoraleUpdateChecks();
}

/// A manager counts eight times as much as anybody else, and starts with a clean slate.
void MoraleManager::UpdateMoraleAfterHiringManager()
{
    constexpr int kLastWeekOfSummer = 4;
    const Staff* manager = MyClub() ? MyClub()->GetStaffMember(StaffType::Manager) : nullptr;
    if (!manager)
        return;
    const float change = std::clamp(8 * GainBy(static_cast<float>(manager->GetRating())), -30.0f, 30.0f);
    ClubMood(*MyClub()).OfEverybody(change);
    User().userMessageData.ConfidenceInManagerQuestioned = 0;
    User().userMessageData.ManagerHiredMidSeason = DateManager::GetWeek() > kLastWeekOfSummer;
    UpdateFansConfidenceInManager(change);
    UpdateBoardConfidenceInManager(change);
    UpdateFansConfidenceInYou(change);
    PostMoraleUpdateChecks();
}

/// Whoever takes over is given the benefit of the doubt, and the club calms down.
void MoraleManager::UpdateMoraleAfterSackingManager(bool firedByBoard, int oldManagerRating, bool severance)
{
    constexpr float kCalm = 70;
    if (!MyClub())
        return;
    if (severance)
        JudgeSacking(firedByBoard, oldManagerRating);
    else
        UpdateBoardConfidenceInYou(-5);

    User().userMoraleData.fansConfidenceInManager = User().userMoraleData.boardConfidenceInManager = kCalm;
    if (Staff* successor = MyClub()->GetStaffMember(StaffType::Manager))
        successor->_morale = engine::Random::Real(70, 80);
    const auto halfwayToCalm = [](const auto& person) { return (kCalm - person._morale) * 0.5f; };
    const ClubMood mood(*MyClub());
    mood.OfOtherStaff(halfwayToCalm);
    mood.OfPlayers(halfwayToCalm);
    PostMoraleUpdateChecks();
}

bool MoraleManager::WouldDisappoint(const Player& newcomer)
{
    return MyClub() && IsJudged(newcomer) && GainBy(newcomer._overall) < 0;
}

bool MoraleManager::WouldDisappoint(const Staff& newcomer, StaffType role)
{
    return MyClub() && GainBy(std::trunc(newcomer.GetRatingForRole(role))) < 0;
}

void MoraleManager::UpdateMoraleAfterHiringPlayer(Player* hiredPlayer)
{
    if (!MyClub() || !hiredPlayer)
        return;
    if (IsJudged(*hiredPlayer))
        ReactToChange(GainBy(hiredPlayer->_overall), hiredPlayer);
    hiredPlayer->_moraleChange = 0;
    hiredPlayer->_morale = engine::Random::Real(70, 80);
    PostMoraleUpdateChecks();
}

/// He is missed for what he might have become. In a clear-out only the first five of a day are noticed.
void MoraleManager::UpdateMoraleAfterLosingPlayer(Player* lostPlayer)
{
    constexpr int kMostNoticed = 5;
    if (!MyClub() || !lostPlayer || User().userMoraleData.playersLostToday >= kMostNoticed)
        return;
    const float change = std::clamp(-GainBy(lostPlayer->GetPotential()), -8.0f, 8.0f);
    const bool isCoach = User().userRole == UserRole::Coach;
    const ClubMood mood(*MyClub());
    if (HasHiredManager())
        mood.OfManager(change);
    mood.OfOtherStaff(change);
    mood.OfPlayers(change * (HasHiredManager() ? 1 : isCoach ? 0.4f : 0.6f));
    JudgeDealing(change, HasHiredManager() ? 1 : isCoach ? 0.2f : 0.4f);
    PostMoraleUpdateChecks();
    ++User().userMoraleData.playersLostToday;
}
