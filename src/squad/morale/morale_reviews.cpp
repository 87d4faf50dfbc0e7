/*
 * Works out how staff, players, board and fans feel about the club, and resets or shifts these
 * feelings at board reviews and at the end of a season. A Review gathers the judgements once, as
 * signed points; ReviewMoods spreads them over the people and ReviewConfidence over the trust of
 * board and fans. WhatBoardWeighs and WhatFansWeigh build the same lists of points again to
 * explain that trust to the user, so a change to how points are combined has to be made in both
 * places. The separate football points go to the hired manager, or to the user when there is none.
 */
#include "career/desk/club_health.h"
#include "competitions/leagues/league.h"
#include "engine/core/random.h"
#include "finance/fans/fan_concerns.h"
#include "goals/targets_controller.h"
#include "messages/ticker_tape_list.h"
#include "squad/league_standing.h"
#include "squad/morale/board_mood.h"
#include "squad/morale/club_mood.h"
#include "squad/morale/trust_points.h"
#include "squad/morale/user_morale_data.h"
#include "world/calendar_days.h"
#include "world/date_manager.h"
#include "world/user/rud_user.h"

#include <algorithm>
#include <cmath>

namespace
{
// The review goes on all year; the table counts once it has settled.
constexpr DayMonthType startAddingBiWeeklyMorale, stopAddingBiWeeklyMorale;
// Day first, then month: from 1 October to 31 May, across the new year.
constexpr DayMonthType startAddingExpectationMorale = {1, 10}, stopAddingExpectationMorale = {31, 5};

// Multiplies morale / 20 - 3, so a manager at 60 has no effect, one at 80 gives +5 and one at 40
// gives -5.
constexpr float managersMoraleEffectMultiplier = 5;
constexpr float managersRatingEffectPerPoint = 0.5f;
constexpr float assManagersRatingEffectPerPoint = 0.5f;
constexpr float coachesRatingEffectPerPoint = 0.5f;
constexpr float staffRatingMultiplier = 0.2f;
constexpr float matchManagersPlayingStyle = 1; // as much is lost by a style that doesn't match
constexpr float matchCoachesPlayingStyle = 0.5f;
constexpr float matchAssManagersPlayingStyle = 0.5f;
constexpr float injuredMoraleChange = -2;
constexpr float higherThanSquadRatingExp = 0.25f, lowerThanSquadRatingExp = -0.25f;
constexpr float fansAndBoardMoraleBoostAfterSeasonFinish = 30;
constexpr float kShareForManager = 0.8f; // of what the board thinks of a director, as his football counts besides

float PointIf(bool isGood) { return isGood ? 1 : -1; }

float SameStyle(const Staff* coach, PlayStyle style)
{
    // A missing coach is neutral and doesn't count as a mismatch.
    return coach ? PointIf(coach->GetPreferredPlaystyle() == style) : 0;
}

float AboveClub(const Staff* coach, Club& club)
{
    return coach ? static_cast<float>(coach->GetRating() - club.GetClubRating()) : 0;
}

/// Facilities should keep up with the ground, as far as they can.
float KeepsUp(int level, int ground, bool isAtItsBest) { return PointIf(level >= ground || isAtItsBest); }

float OnCourse(const Club& club)
{
    if (!MoraleManager::IsDateValidForBiWeeklyChecks(DateManager::gameDate, startAddingExpectationMorale,
                                                     stopAddingExpectationMorale))
        return 0;
    // Positive means below the target. Expected 6th, a club in 8th place is 2 behind and gets
    // -0.5, in 9th place -1.
    const int behind = club._leagueRank - club._expectedRank;
    return behind <= 0 ? 1 : behind <= 2 ? -0.5f : -1;
}

float SquadFitForTarget(const Club& club)
{
    // Place 0 means there is nothing to compare, and counts neither way.
    const int place = PlaceBySquad(club);
    return place == 0 ? 0 : place <= club._expectedRank ? higherThanSquadRatingExp : lowerThanSquadRatingExp;
}

/// Until March a strong squad gives hope; after that only the table does.
float Prospects(Club& club)
{
    const int month = DateManager::gameDate.Month();
    // A league without teams has to be turned away before the sum is divided by their number.
    if (!club._currentLeague || club._currentLeague->_teams.empty() || (month >= March && month <= June))
        return 0;
    float lead = 0;
    for (Club* rival : club._currentLeague->_teams)
        lead += static_cast<float>(club.GetClubRating() - rival->GetClubRating());
    // An average lead of 3 rating points gives 0.3; from 4 points up it stays at 0.4.
    return std::clamp(lead / static_cast<float>(club._currentLeague->GetTeamCount()) / 10, -0.4f, 0.4f);
}

/// What people at the club weigh every fortnight, in points of morale. Each of them looks at some of it.
struct Review
{
    // The club is all that a caller supplies. The other members are computed from it in the order
    // of their declaration, so a member must stay below those it uses. The points are a snapshot
    // that later changes of mood or trust don't alter, while the references and pointers still
    // lead to the live objects.
    Club& club;
    const Staff* manager = club.GetStaffMember(StaffType::Manager);
    const Staff* coach = club.GetStaffMember(StaffType::HeadCoach);
    const Staff* assistant = club.GetAssistantManager();
    // Null when the user picks the side himself, which brings the two effects of the manager below
    // to 0. The comparison of styles goes by manager and doesn't depend on this.
    const Staff* hired = HasHiredManager() ? manager : nullptr;
    const FinanceController& accounts = *club._financeController;

    // Comes to 0 for a user rated ten below his club and to 1 for one rated twenty above it.
    float usersName = (User().GetRating() + 10 - club.GetClubRating()) / 30;
    float managersMood = hired ? managersMoraleEffectMultiplier * (hired->_morale / 20 - 3) : 0;
    float managersClass = AboveClub(hired, club) * managersRatingEffectPerPoint;
    float coachesClass = AboveClub(coach, club) * coachesRatingEffectPerPoint +
                         AboveClub(assistant, club) * assManagersRatingEffectPerPoint;

    int ground = club.GetStadiumTier();
    float trainingGround = KeepsUp(club._trainingLevel, ground, club._trainingLevel >= Club::GetMaxFacilityTier());
    // Club facilities run on a finer scale than the ground, hence the division by 5: level 14
    // counts as 2. Three verdicts of plus or minus 1 can only add up to -3, -1, 1 or 3.
    float facilities =
        trainingGround + KeepsUp(club._youthLevel, ground, club._youthLevel >= Club::GetMaxFacilityTier()) +
        KeepsUp(club._facilitiesLevel / 5, ground, club._facilitiesLevel >= Club::GetMaxClubFacilitiesLevel());
    float solvency = PointIf(accounts._financialHealth < 4);
    // Loses a quarter with each step of _financialHealth, where lower is better: 1 gives 0.5, 3
    // gives 0 and 5 gives -0.5.
    float wealth = (6 - accounts._financialHealth) * 0.25f - 0.75f;

    float table = OnCourse(club);
    float squad = SquadFitForTarget(club);
    float prospects = Prospects(club);
    // Positive when the club pays less than its target would suggest: 12th by wages but expected
    // 8th gives 4 / 20 = 0.2.
    float thrift = (PlaceByWages(club) - club._expectedRank) / 20.0f;

    /// How well a style goes with that of the head coach and the assistant.
    float SuitsCoaches(PlayStyle style) const
    {
        return SameStyle(coach, style) * matchCoachesPlayingStyle +
               SameStyle(assistant, style) * matchAssManagersPlayingStyle;
    }
    float SuitsManager(PlayStyle style) const { return SameStyle(manager, style) * matchManagersPlayingStyle; }
};

// The groups weigh different things. The manager isn't moved by his own class or mood, the other
// staff leave the coaches out, and the players look at the training ground but neither at the
// table nor at the finances.
void ReviewMoods(const Review& now)
{
    const ClubMood mood(now.club);
    const float workplace = now.usersName + now.solvency + now.table + now.facilities;
    const float boss = now.managersClass + now.managersMood;
    // Intensity 0 gives -0.5, 1 gives 0 and 2 gives 0.5; other values count as the nearest of
    // these.
    const float easyTraining = 0.5f * static_cast<float>(std::clamp(User().trainingIntensity, 0, 2) - 1);
    mood.OfManager([&](const Staff& manager) {
        return workplace + now.coachesClass + now.SuitsCoaches(manager.GetPreferredPlaystyle()) + now.squad +
               now.prospects;
    });
    mood.OfOtherStaff(
        [&](const Staff& member) { return workplace + boss + now.SuitsManager(member.GetPreferredPlaystyle()); });
    mood.OfPlayers([&](const Player& player) {
        const auto style = static_cast<PlayStyle>(player._preferredPlaystyle);
        return now.usersName + now.prospects + easyTraining + now.trainingGround + now.coachesClass + boss +
               now.SuitsManager(style) + now.SuitsCoaches(style) + (player.IsInjured() ? injuredMoraleChange : 0);
    });
}

// The names double as keys: Together merges points by them and IsContradicted looks them up, so
// the same judgement must carry the same name in each list.
std::vector<TrustPoint> BoardsPoints(const Review& now)
{
    // Staff rated 5 above the club bring 5 * 0.2 = 1 point.
    const float staff = now.club._staffController->GetWeightedStaffRating() - now.club.GetClubRating();
    // The finances weigh in only beside a hired manager, where a confidence of 75 is neutral and
    // 90 gives 0.15.
    return {{"HintYourRating", now.usersName},
            {"HubFacilities", now.facilities},
            {"BoardSquadAgainstTarget", now.squad},
            {"BoardLeaguePosition", now.table},
            {"BoardManagerAgainstSquad", now.managersClass},
            {"BoardWageBudget", now.thrift},
            {"BoardStaffAgainstSquad", staff * staffRatingMultiplier},
            {"Finances", HasHiredManager() ? (now.accounts.GetFinancialConfidence() - 75) / 100.0f : 0}};
}

/// What it lays at the door of whoever picks the side.
std::vector<TrustPoint> BoardsPointsForFootball(const Review& now)
{
    return {{"BoardLeaguePosition", now.table},
            {"BoardManagerAgainstSquad", now.managersClass},
            {"BoardWageBudget", now.thrift}};
}

float SumOf(const std::vector<TrustPoint>& points)
{
    float sum = 0;
    for (const TrustPoint& point : points)
        sum += point.confidence;
    return sum;
}

std::vector<TrustPoint> FansPointsForClub(const Review& now)
{
    return {{"HintYourRating", now.usersName},
            {"HubFacilities", now.facilities},
            {"BoardSquadAgainstTarget", now.squad},
            {"Finances", now.wealth}};
}

std::vector<TrustPoint> FansPointsForFootball(const Review& now)
{
    // The squad is also among FansPointsForClub, so a squad that fits the target earns 0.25 twice
    // for a user who picks the side.
    return {{"BoardLeaguePosition", now.table},
            {"BoardManagerAgainstSquad", now.managersClass},
            {"JobsPlayingStyle", now.SuitsManager(static_cast<PlayStyle>(now.club._playingStyle))},
            {"BoardSquadAgainstTarget", now.squad}};
}

/// A review is one change of the board's mood, however many judgements it consists of.
void NoteMoodSince(float before)
{
    UserMoraleData& trust = User().userMoraleData;
    // To be called once all confidence updates of a review are done, as the mood is worked out
    // from the trust data at this moment.
    trust.boardMorale = MoodOfBoard(trust);
    trust.BoardMoraleChange = trust.boardMorale - before;
}

/// The football is laid at the door of whoever picks the side, the state of the club at the user's.
void ReviewConfidence(const Review& now)
{
    // Has to be read before the first update below, or the change noted at the end would miss part
    // of the review.
    const float moodBefore = MoodOfBoard(User().userMoraleData);
    MoraleManager::UpdateFansConfidenceInYou(SumOf(FansPointsForClub(now)));

    const float football = SumOf(BoardsPointsForFootball(now));
    const float fansView = SumOf(FansPointsForFootball(now));
    if (HasHiredManager())
    {
        MoraleManager::UpdateFansConfidenceInManager(fansView);
        MoraleManager::UpdateBoardConfidenceInManager(football);
    }
    else
    {
        MoraleManager::UpdateFansConfidenceInYou(fansView);
        MoraleManager::UpdateBoardConfidenceInYou(football);
    }
    // A projected result of exactly 0 counts as a deficit and gives -1 before wealth is added.
    MoraleManager::UpdateBoardConfidenceInFinances(PointIf(now.accounts.GetProjectedSurplusDeficit() > 0) + now.wealth);

    // For a user without a hired manager this comes on top of the football points, so the table
    // and the wages reach him twice, once in full and once at 0.8.
    const float boardsView = SumOf(BoardsPoints(now));
    MoraleManager::UpdateBoardConfidenceInYou(HasHiredManager() ? boardsView : kShareForManager * boardsView);
    NoteMoodSince(moodBefore);
}

// A name may have several rows, and one complaint among them is enough. A name without a row can't
// be contradicted by a complaint.
constexpr std::pair<std::string_view, FanConcerns> kComplaints[] = {
    {"HubFacilities", FanConcerns::stadium},
    {"HubFacilities", FanConcerns::academy},
    {"HubFacilities", FanConcerns::trainingGround},
    {"Finances", FanConcerns::finances},
    {"BoardManagerAgainstSquad", FanConcerns::manager},
    {"BoardLeaguePosition", FanConcerns::position},
};

bool WantsStrongerSquad(const TargetsController& board)
{
    // HasHitTarget goes by position, hence the index taken from the iterator. When no such target
    // is set there is no wish.
    const auto wish = std::ranges::find(board.targets, TargetsController::TargetType::ImproveSquadRating);
    return wish != board.targets.end() && !board.HasHitTarget(static_cast<int>(wish - board.targets.begin()));
}

/// Nobody is told that his name earns him trust when his health check calls it poor for the club, nor his squad while
/// the board wants a stronger one, nor something of which the same fans complain.
bool IsContradicted(Club& club, std::string_view name, bool byFans)
{
    // This and the next case hold for board and fans alike, and return without a look at the
    // complaints.
    if (name == "BoardSquadAgainstTarget")
        return WantsStrongerSquad(User().targets);
    if (name == "HintYourRating")
        return ClubHealth::GetHealth(ClubHealth::HintType::YourRating) == ClubHealth::Health::Poor;
    return byFans && std::ranges::any_of(kComplaints, [&](const auto& complaint) {
               return complaint.first == name && GetFanConcernLevel(&club, complaint.second) > 0;
           });
}

/// The heaviest comes first.
std::vector<TrustPoint> AsTold(Club& club, std::vector<TrustPoint> points, bool byFans)
{
    // Only praise is dropped; blame and zeros stay. The points told may therefore add up to less
    // than those that were scored.
    std::erase_if(points, [&](const TrustPoint& point) {
        return point.confidence > 0 && IsContradicted(club, point.name, byFans);
    });
    // Ordered by size whatever the sign, so -1.2 comes before 0.8. Equal weights keep the order in
    // which they were listed.
    std::ranges::stable_sort(points, std::greater(),
                             [](const TrustPoint& point) { return std::abs(point.confidence); });
    return points;
}

std::vector<TrustPoint> Together(std::vector<TrustPoint> points, const std::vector<TrustPoint>& more)
{
    for (const TrustPoint& point : more)
    {
        // Searched afresh for each point, since push_back may invalidate an earlier iterator.
        const auto known =
            std::ranges::find(points, std::string_view(point.name), [](const TrustPoint& each) { return each.name; });
        // The cast to void gives both branches the same type, as push_back returns nothing.
        known == points.end() ? points.push_back(point) : void(known->confidence += point.confidence);
    }
    return points;
}
}

std::vector<TrustPoint> WhatBoardWeighs(Club& club)
{
    const Review now{club};
    std::vector<TrustPoint> points = BoardsPoints(now);
    if (!HasHiredManager())
    {
        // Scaled before merging, because only this part is reduced in ReviewConfidence: a table
        // worth 1 ends up as 0.8 + 1 = 1.8.
        for (TrustPoint& point : points)
            point.confidence *= kShareForManager;
        points = Together(std::move(points), BoardsPointsForFootball(now));
    }
    return AsTold(club, std::move(points), false);
}

std::vector<TrustPoint> WhatFansWeigh(Club& club)
{
    const Review now{club};
    std::vector<TrustPoint> points = FansPointsForClub(now);
    // Beside a hired manager these points move the fans' confidence in him, so they would explain
    // nothing about their trust in the user.
    if (!HasHiredManager())
        points = Together(std::move(points), FansPointsForFootball(now));
    return AsTold(club, std::move(points), true);
}

bool MoraleManager::IsDateValidForBiWeeklyChecks(Date checkDate, DayMonthType start, DayMonthType stop)
{
    // A zero in either limit means that there are no limits.
    if (!start.day || !start.month || !stop.day || !stop.month)
        return true;
    const std::pair day(checkDate.Month(), checkDate.Day());
    // Made for a span across the new year, with start later in the calendar than stop: 15 January
    // passes the first test, 1 November the second and 10 August neither. A span within one
    // calendar year would let all dates through.
    return day <= std::pair(stop.month, stop.day) || day >= std::pair(start.month, start.day);
}

void MoraleManager::AdvanceDay() { User().userMoraleData.playersLostToday = 0; }

void MoraleManager::UpdateMoraleBiWeekly()
{
    if (!MyClub() ||
        !IsDateValidForBiWeeklyChecks(DateManager::gameDate, startAddingBiWeeklyMorale, stopAddingBiWeeklyMorale))
        return;
    // One Review serves both steps, so confidence is judged by the manager's mood as it was before
    // ReviewMoods changed it.
    const Review review{*MyClub()};
    ReviewMoods(review);
    ReviewConfidence(review);
    PostMoraleUpdateChecks();
}

/// Four times a season the board looks at the table: on target trust grows by a twentieth, far behind a fifth goes.
void MoraleManager::UpdateMoraleBoardReview()
{
    if (!MyClub())
        return;
    const int behind = MyClub()->_leagueRank - MyClub()->_expectedRank;
    // One to 6 places behind cost a twentieth, 7 to 12 a tenth. The share is turned into points of
    // the present value: 8 places behind with trust at 60 passes on -6.
    const float share = behind > 12 ? -0.2f : behind > 6 ? -0.1f : behind > 0 ? -0.05f : 0.05f;
    const UserMoraleData& trust = User().userMoraleData;
    UpdateBoardConfidenceInManager(share * trust.boardConfidenceInManager);
    UpdateBoardConfidenceInYou(share * trust.boardConfidenceInYou);
    UpdateFansConfidenceInManager(share * trust.fansConfidenceInManager);
}

/// Summer heals much, and ends all rapture; a missed target is remembered.
void MoraleManager::UpdateMoraleAfterSeasonFinish()
{
    if (!MyClub())
        return;
    const bool hitTarget = User().HitTargets; // by now the club expects more
    ClubMood(*MyClub()).ForEverybody([hitTarget](auto& person) {
        // The old mood is replaced, not adjusted, so neither cap nor damping applies. exchange
        // hands back the old value, which makes _moraleChange the whole jump: from 40 to 70 it is
        // +30.
        const float before =
            std::exchange(person._morale, hitTarget ? engine::Random::Real(68, 78) : engine::Random::Real(50, 66));
        person._moraleChange = person._morale - before;
    });

    const auto heal = [](float& confidence, float most) {
        // This can also lower trust: with a limit of 75, 40 rises to 70 and 50 to 75, but 90 falls
        // to 75.
        confidence = std::min(confidence + fansAndBoardMoraleBoostAfterSeasonFinish, most);
    };
    UserMoraleData& trust = User().userMoraleData;
    const float moodBefore = MoodOfBoard(trust);
    heal(trust.fansConfidenceInYou, 75);
    heal(trust.fansConfidenceInManager, 75);
    heal(trust.boardConfidenceInYou, hitTarget ? 75 : 60);
    heal(trust.boardConfidenceInManager, hitTarget ? 75 : 60);
    NoteMoodSince(moodBefore);

    UserMessageData& memory = User().userMessageData;
    // With 0 for no message yet, the twelve weeks in CheckAverageSquadMorale don't run on from the
    // old season. That is why this comes before the checks below.
    memory.ConfidenceInManagerQuestioned = memory.LastSquadMoraleMessage = 0;
    memory.ManagerHiredMidSeason = memory.ManagerRequestedSupport = false;
    PostMoraleUpdateChecks();
}

/// When a window opens, those who are fed up ask to leave.
void MoraleManager::SeasonPlayerMoraleChecks()
{
    constexpr float kFedUp = 25;
    if (!MyClub())
        return;
    // Prospects are passed over however low they feel, and a morale of exactly 25 isn't low
    // enough.
    for (Player* player : MyClub()->_squadController->_allPlayers)
        if (player->_squadStatus != SquadStatus::Prospects && player->_morale < kFedUp)
            TickerTapeList::NewMessage(player, TickerTapePanelType::PlayerUnhappy, "Refuse", "AGREE");
}
