/*
 * Chooses who takes part in one training session. The constructor hands the eligible players and
 * those named in the slot to PlayerPick, and Select then changes the marks on its rows by group.
 * The automatic choice goes by position for a drill, by fitness for a general session and by
 * weakness for a specialist's lesson. Sets of positions are small bit masks that work as tests on
 * a player, so drills and groups share one mechanism.
 */
#include "calendar/training/session_pick.h"

#include "world/my_club.h"
#include "world/user/rud_user.h"

namespace
{
// A set of positions in which the bit numbered like the enumerator stands for it. As it can be
// called with a player, it goes straight into SelectOnly as the condition.
struct Positions
{
    // One bit for a position, so no enumerator used here may reach the width of an unsigned.
    unsigned bits = 0;

    constexpr Positions(std::initializer_list<PlayingPosition> positions)
    {
        for (const PlayingPosition position : positions)
            bits |= 1u << static_cast<int>(position);
    }
    // The shift binds tighter than the &. With positions 1 and 3 in the set bits is 10: shifted by
    // 3 it leaves 1, a member, and shifted by 2 it leaves 2, whose lowest bit is 0.
    bool operator()(const Player& player) const { return bits >> static_cast<int>(player._position) & 1; }
};

/// Who has a part in a drill; none for a session that suits everybody.
std::optional<Positions> PositionsInDrill(DiarySession session)
{
    using enum PlayingPosition;
    // No set at all differs from an empty one: an empty set would shut everybody out, while
    // nullopt sends the caller to fitness instead.
    switch (session)
    {
    case DiarySession::attackingSetPlays:
        return Positions{GK, CB, LM, RM, CAM, LW, RW, CF};
    case DiarySession::attackingCrosses:
    case DiarySession::attackingWideAreas:
        return Positions{GK, LB, RB, LWB, RWB, LM, RM, CAM, LW, RW, CF};
    case DiarySession::attackingCentrally:
        return Positions{GK, CB, CDM, CM, CAM, CF};
    case DiarySession::shootingFinishing:
        return Positions{GK, LM, RM, CAM, LW, RW, CF};
    case DiarySession::defendingSetPlays:
        return Positions{GK, CB, LB, RB, LWB, RWB, CDM, CM, LM, RM, CF};
    case DiarySession::defendingCrosses:
    case DiarySession::defendingWideAreas:
        return Positions{GK, CB, LB, RB, LWB, RWB, CDM, CM, LM, RM};
    case DiarySession::defendingCentrally:
        return Positions{GK, CB, LB, RB, LWB, RWB, CDM, CM, CAM};
    // The one drill in this table without the goalkeeper.
    case DiarySession::highPress:
        return Positions{CM, LM, RM, CAM, LW, RW, CF};
    case DiarySession::defendingTheBox:
        return Positions{GK, CB, LB, RB, LWB, RWB, CDM, CM};
    default:
        return std::nullopt;
    }
}

// What a lesson asks of its pupils: the role decides who comes first, and the skill ranks those
// who may fill a free place.
struct SpecialistLesson
{
    PlayerRole pupils;
    float (Player::*skill)() const;
};
// In the order of the specialist sessions.
constexpr SpecialistLesson kSpecialistLessons[] = {
    {PlayerRole::GoalKeeper, &Player::GetGoalkeeping}, {PlayerRole::Defender, &Player::GetDefending},
    {PlayerRole::Midfielder, &Player::GetMidfielding}, {PlayerRole::Forward, &Player::GetAttacking},
    {PlayerRole::Forward, &Player::GetFinishing},
};
const SpecialistLesson& LessonOf(DiarySession session)
{
    // The distance from specialistGoalkeeping is the index, so enum and table must keep the same
    // order. Only valid for a specialist session; both callers have made sure of that before they
    // get here.
    return kSpecialistLessons[static_cast<int>(session) - static_cast<int>(DiarySession::specialistGoalkeeping)];
}
}

SessionPick::SessionPick(const TrainingSlot& slot, DiaryManager::YouthSelection youth, float minFitness)
    : PlayerPick(DiaryManager::GetPlayersEligibleActivity(slot.session, youth, minFitness), slot.players),
      diarySession(slot.session)
{
}

void SessionPick::Select(Group group)
{
    using enum PlayingPosition;
    constexpr float kTired = 70;
    switch (group)
    {
    case Group::AutoPick:
        if (DiaryManager::IsSpecialistTraining(diarySession))
            return PickPupils();
        return SelectOnly([this](const Player& player) { return IsTrainingApplicableToPlayer(player, diarySession); });
    case Group::All:
    case Group::None:
        return SelectAll(group == Group::All);
    case Group::WithoutTired:
        // Only takes marks away: a tired man who was chosen drops out, but a fresh one who wasn't
        // chosen stays out. The other groups replace the choice.
        for (Row& row : rows)
            row.isSelected = row.isSelected && row.player->_fitness >= kTired;
        return;
    case Group::Defenders:
        // Compares by the order of the roles, so whatever stands before Defender in the enum is
        // taken along.
        return SelectOnly([](const Player& player) { return player.GetRole() <= PlayerRole::Defender; });
    case Group::Midfielders:
        return SelectOnly([](const Player& player) { return player.GetRole() == PlayerRole::Midfielder; });
    case Group::Forwards:
        return SelectOnly([](const Player& player) { return player.GetRole() == PlayerRole::Forward; });
    case Group::Wide:
        // The four groups from here on overlap and leave out goalkeepers. A CM, for instance, is
        // central, attacking and defensive.
        return SelectOnly(Positions{LB, RB, LWB, RWB, LM, RM, LW, RW});
    case Group::Central:
        return SelectOnly(Positions{CB, CDM, CM, CAM, CF});
    case Group::Attacking:
        return SelectOnly(Positions{CM, LM, RM, CAM, LW, RW, CF});
    case Group::Defensive:
        return SelectOnly(Positions{CB, LB, RB, LWB, RWB, CDM, CM});
    }
}

bool SessionPick::HasTooMany() const
{
    const int most = DiaryManager::GetMaxPlayersForSession(diarySession);
    // A negative maximum means that there is no limit.
    return most >= 0 && Count() > most;
}

/// A drill is for those who play there, set pieces also for their takers; anything else for those who are fresh.
bool SessionPick::IsTrainingApplicableToPlayer(const Player& player, DiarySession diarySession)
{
    constexpr float kFresh = 80;
    const UserMessageData& duties = User().userMessageData;
    const bool takesSetPieces = player._pID == duties.UserSetClubCornerLeftTaker ||
                                player._pID == duties.UserSetClubCornerRightTaker ||
                                player._pID == duties.UserSetClubFreeKickTaker;
    // Has to come before the look at positions: a left back who takes the corners isn't in the set
    // for attacking set plays and would be left out.
    if (diarySession == DiarySession::attackingSetPlays && takesSetPieces)
        return true;
    const std::optional<Positions> playsThere = PositionsInDrill(diarySession);
    // Strictly above the limit, so a player at exactly 80 isn't picked for a general session.
    return playsThere ? (*playsThere)(player) : player._fitness > kFresh;
}

std::vector<Player*> SessionPick::GetDefaultSelectedPlayersForSpecialistSession(DiarySession newSession,
                                                                                std::vector<Player*> availablePlayers)
{
    if (!DiaryManager::IsSpecialistTraining(newSession))
        return {};
    std::erase_if(availablePlayers, [&](Player* player) { return player->GetRole() != LessonOf(newSession).pupils; });
    // Weakest first, so cutting the end off keeps those who need the lesson most. Of defenders
    // rated 74, 68 and 71 with two places, 68 and 71 stay. Equal ratings keep the order in which
    // they came.
    std::ranges::stable_sort(availablePlayers, {}, [](Player* player) { return player->GetRoundedOverallRating(); });
    // The smaller of the two sizes, so the list can shrink but never grows by null pointers.
    availablePlayers.resize(
        std::min<std::size_t>(availablePlayers.size(), DiaryManager::GetMaxPlayersForSession(newSession)));
    return availablePlayers;
}

/// A place that stays free goes to whoever else is best at it.
void SessionPick::PickPupils()
{
    // These marks don't last; SelectOnly at the end sets them anew from the pupils found.
    SelectAll(true);
    std::vector<Player*> others = GetPlayers();
    std::vector<Player*> pupils = GetDefaultSelectedPlayersForSpecialistSession(diarySession, others);
    const auto isPupil = [&](const Player& player) { return std::ranges::count(pupils, &player) > 0; };
    // Without this a pupil could be taken a second time for a free place.
    std::erase_if(others, [&](const Player* player) { return isPupil(*player); });
    // Best last, so that the loop can take them from the back. If a goalkeeping lesson has two
    // places and one goalkeeper, the other place goes to the outfield player with the highest
    // goalkeeping value.
    std::ranges::stable_sort(others, {}, LessonOf(diarySession).skill);
    for (; !others.empty() && std::ssize(pupils) < DiaryManager::GetMaxPlayersForSession(diarySession);
         others.pop_back())
        pupils.push_back(others.back());
    SelectOnly(isPupil);
}
