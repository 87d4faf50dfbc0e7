/*
 * Decides which training sessions the user can put into a day and which players can join them.
 * CanPlayerTakePart judges a single player, and the rest builds on it: GetPlayersEligibleActivity
 * gathers those who pass, HasEnoughPlayers counts them against what a session needs, and the two
 * session lists keep what passes that count. A slot asks CanPlayerTakePart again for the players
 * it names, so a choice made earlier doesn't bind a man who has since become tired. The last
 * function rates chosen players for a tactical session against the rating of the active squad.
 */
#include "calendar/diary/diary_manager.h"
#include "calendar/training/user_training.h"
#include "squad/squad_controller.h"
#include "squad/youth/youth_manager.h"
#include "world/my_club.h"
#include "world/persistence/data_manager.h"
#include "world/records/club.h"
#include "world/records/player.h"
#include "world/user/rud_user.h"

#include <algorithm>

namespace
{
using enum DiarySession;

// In the order in which the screens offer them.
constexpr DiarySession kUserTrainingSessions[] = {
    none,
    recovery,
    dayOff,
    hydroTherapy,
    tacticalMeeting,
    attackingSetPlays,
    attackingCrosses,
    attackingWideAreas,
    attackingCentrally,
    shootingFinishing,
    defendingSetPlays,
    defendingCrosses,
    defendingWideAreas,
    defendingCentrally,
    highPress,
    defendingTheBox,
    passingPossession,
    counterAttacking,
    longPassing,
    playingForwardEarly,
    lowIntensity,
    teamBonding,
    headTennis,
    passingDrills,
    gym,
    medIntensity,
    fiveaside,
    InternalGame,
    boxtoboxruns,
    highIntensity,
};
constexpr DiarySession kSpecialistSessions[] = {
    none, specialistGoalkeeping, specialistDefending, specialistPassing, specialistAttacking, specialistFinishing,
};

bool HasEnoughPlayers(DiarySession session, DiaryManager::YouthSelection youth)
{
    // A fitness floor of 0 leaves the rules of CanPlayerTakePart as the limit: a man at 60 counts
    // for a light session but not for one with intensity above 2.
    const auto players = DiaryManager::GetPlayersEligibleActivity(session, youth, 0);
    // The size becomes an int so that both sides compare as signed numbers. A session that needs
    // nobody passes even with an empty list.
    return static_cast<int>(players.size()) >= DiaryManager::GetPlayersNeededForSession(session);
}

bool IsTactical(DiarySession session)
{
    // Rests on the order of the enum: whatever stands from attackingSetPlays to
    // playingForwardEarly counts as tactical. AreaOf uses the same two ends, so they have to
    // change together.
    return session == tacticalMeeting || (session >= attackingSetPlays && session <= playingForwardEarly);
}

/// How well these players suit a tactical session; 1 is perfect.
float Suitability(DiarySession session, const std::vector<Player*>& players, float teamRating)
{
    // Averages one value over the players. The list mustn't be empty, or this divides zero by
    // zero; HasSessionGotTacticalTrainingRelevance turns an empty list away first.
    const auto mean = [&](auto valueOf) {
        float sum = 0;
        for (const Player* player : players)
            sum += valueOf(*player);
        return sum / players.size();
    };
    const float overall = mean([](const Player& player) { return player.GetRoundedOverallRating(); });
    const float finishing = mean([](const Player& player) { return player.GetFinishing(); });
    const float attacking = mean([](const Player& player) { return player.GetAttacking(); });
    const float crossing = mean([](const Player& player) { return player._crossing; });
    switch (session)
    {
    case attackingCrosses:
        // Finishing 60, attacking 66 and crossing 72 average 66; in a team rated 75 that gives
        // 0.88.
        return (finishing + attacking + crossing) / 3 / teamRating;
    case attackingWideAreas:
        // Measured against a fixed 75, not the team: crossing of 60 gives 0.8 at any club, and 90
        // gives 1.2, which the caller cuts to 100 percent.
        return crossing / 75;
    case attackingCentrally:
        // Here, as with defending below, the yardstick is the players' own overall rating, so a
        // modest group of the right kind can score as high as a strong one.
        return (mean([](const Player& player) { return player.GetMidfielding(); }) + attacking) / 2 / overall;
    case shootingFinishing:
        return finishing / teamRating;
    case defendingCrosses:
    case defendingWideAreas:
    case defendingCentrally:
    case defendingTheBox:
        return mean([](const Player& player) { return player.GetDefending(); }) / overall;
    default:
        return overall / teamRating;
    }
}
}

bool TrainingSlot::Involves(const Player& player) const
{
    // An empty list of players means everybody, so an empty slot has to be ruled out first or it
    // would involve the whole squad.
    return session != none && (players.empty() || std::ranges::count(players, player._pID) > 0) &&
           DiaryManager::CanPlayerTakePart(player, session);
}

/// Tired players are spared anything hard. Lessons are for men of the squad in their best years who still have to
/// learn, once a month.
bool DiaryManager::CanPlayerTakePart(const Player& player, DiarySession session, float minFitness)
{
    // A player at exactly 70 isn't tired yet, and a session of intensity 2 isn't hard yet.
    constexpr float kTired = 70, kHard = 2;
    constexpr int kYoungest = 25, kOldest = 31, kMaster = 90;
    if (!IsPlayerAvailableForTodaysActivity(&player) || player._fitness < minFitness ||
        (player._fitness < kTired && GetSessionEffect(session).intensity > kHard))
        return false;
    if (!IsSpecialistTraining(session))
        return true;
    const int age = player.GetAge();
    // Both ages are included, so 25 and 31 still qualify, while an overall rating of 90 is already
    // too good.
    return !player.IsAcademyPlayer() && age >= kYoungest && age <= kOldest &&
           player.GetRoundedOverallRating() < kMaster &&
           User().userMessageData.CanPlayerCompleteSpecialistManagerTraining(&player);
}

// The squad comes first and youth players after it, an order on which the topping up below
// depends.
std::vector<Player*> DiaryManager::GetPlayersEligibleActivity(DiarySession session, YouthSelection youthSelection,
                                                              float minFitness)
{
    std::vector<Player*> players;
    if (!MyClub())
        return players;
    // The limit is for the whole list, not for what one call adds. Were it 14, a squad of 12
    // eligible men would take two youth players and a squad of 14 none.
    const auto add = [&](const std::vector<Player*>& from, std::size_t upTo) {
        for (Player* player : from)
            if (players.size() < upTo && CanPlayerTakePart(*player, session, minFitness))
                players.push_back(player);
    };
    constexpr std::size_t kEverybody = 1000;
    add(MyClub()->_squadController->_allPlayers, kEverybody);
    // Any choice but NoYouth and AllYouth only fills the list up to the minimum.
    if (youthSelection != YouthSelection::NoYouth)
        add(YouthManager::youthPlayers,
            youthSelection == YouthSelection::AllYouth ? kEverybody : minPlayersRequiredForSelection);
    return players;
}

// A ground of level 0 still allows two sessions, level 3 allows three, and level 7 no more than
// five.
int UserTraining::SessionsADay(int trainingGroundLevel) { return std::clamp(trainingGroundLevel, 2, 5); }

int DiaryManager::GetMaxAvailableSessions()
{
    return MyClub() ? UserTraining::SessionsADay(MyClub()->_trainingLevel) : 0;
}

std::vector<DiarySession> DiaryManager::GetAllAvailableSessionsForTrainingDay(std::span<const DiarySession> chosen,
                                                                              int slot, Planning planning)
{
    // The first entry is read here, so for slot 0 of a day that isn't planned ahead the span
    // mustn't be empty. A travel session there is the sole offer and can't be swapped for another.
    if (!planning.ahead && slot == 0 && IsTravelSession(chosen[0]))
        return {chosen[0]};

    std::vector<DiarySession> sessions;
    for (const DiarySession session : kUserTrainingSessions)
    {
        // The day has to open with something light, and leaving its first slot empty isn't offered
        // either.
        const bool startsDayBadly = slot == 0 && (session == none || !IsLightSession(session));
        const bool isRest = (session == recovery && !planning.mayRecover) || (session == dayOff && !planning.ahead);
        const auto other = std::ranges::find(chosen, session);
        // A session may stand in one slot only, but its own slot must still offer it. With gym in
        // slot 1, slot 2 doesn't get gym while slot 1 does. Empty slots may repeat.
        const bool isTaken = session != none && other != chosen.end() && other - chosen.begin() != slot;
        if (!startsDayBadly && !isRest && !isTaken && HasEnoughPlayers(session, YouthSelection::AllYouth))
            sessions.push_back(session);
    }
    return sessions;
}

std::vector<DiarySession> DiaryManager::GetAllAvailableSpecialistSessionsForTrainingDay()
{
    std::vector<DiarySession> sessions;
    if (MyClub())
        std::ranges::copy_if(kSpecialistSessions, std::back_inserter(sessions),
                             [](DiarySession session) { return HasEnoughPlayers(session, YouthSelection::NoYouth); });
    return sessions;
}

bool DiaryManager::HasSessionGotTacticalTrainingRelevance(DiarySession diarySession,
                                                          const std::vector<Player*>& selectedPlayers,
                                                          float& tacticalRelevanceAsPercentage)
{
    // Set before the checks, so the caller reads 0 and no stale number when the answer is false.
    tacticalRelevanceAsPercentage = 0;
    if (!IsTactical(diarySession) || selectedPlayers.empty() || !MyClub())
        return false;
    // At least 1, because Suitability divides by it.
    const float teamRating = static_cast<float>(std::max(MyClub()->_squadController->GetActiveSquadRating(), 1));
    tacticalRelevanceAsPercentage = std::min(100 * Suitability(diarySession, selectedPlayers, teamRating), 100.0f);
    return true;
}
