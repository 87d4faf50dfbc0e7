/*
 * Plays highlights a tick at a time, notes what can be seen of them and judges the whole. Watch
 * starts a highlight, ticks until the director asks for the end and compares the view before and
 * after each tick; what it finds goes into a Viewing. Survey adds these up and Holds sets limits
 * to them, while Measure watches every highlight twice to see whether the replay is the same. The
 * director's state is static and the match is used again, so highlights run one after another,
 * each from Start. AsText and ReadHighlights keep them as lines of text.
 */
#include "tools/pitch/study/spectator.h"

#include "pitch/match/director.h"
#include "tools/pitch/data/repertoire.h"

#include <fmt/format.h>
#include <sstream>

namespace study
{
using namespace HVQEngine;

namespace
{
// In metres: how far foot or body may be from the middle of the ball, and how far beyond the line
// a receiver still counts as level.
constexpr float kFootGap = 0.3f, kBodyGap = 0.45f, kLevel = 1;

void Mix(std::uint64_t& hash, std::initializer_list<float> values)
{
    // Goes by the bits of a float, not by a rounded value, so the least difference between two
    // replays shows. The order of the values counts too.
    for (float value : values)
        hash = (hash ^ std::bit_cast<std::uint32_t>(value)) * 0x100000001b3;
}

/// By where the ball is, not by what the engine thinks of it.
bool IsInNet(Vector3 ball)
{
    // Holds at either end, and counts in feet. The middle of the ball must be past the goal line;
    // on it is not enough.
    return std::abs(ball.x) < Pitch::kPost && ball.y < Pitch::kCrossbar && std::abs(ball.z) > Pitch::GetTop() &&
           std::abs(ball.z) <= Pitch::GetTop() + Pitch::kNetDepth;
}

/// A miss is a goal kick and a saved shot a corner; a claimed cross and a lost rebound stay with the defenders.
bool EndsAsRecorded(const PossessionPhase& last, const Viewing& viewing)
{
    // Asked first, because a shot that missed would otherwise have to end in a corner.
    if (last.TestOutcomeFlags(EEventFlags::GoalKick))
        return viewing.award == EAward::RAW_GOALKICK;
    if (last.TestActionFlags(EEventFlags::Shoot | EEventFlags::ShootoutPen))
        return viewing.award == EAward::RAW_CORNER;
    return viewing.award == EAward::RAW_NONE && !viewing.contacts.empty() &&
           viewing.contacts.back().figure / kPlayersPerTeam != last.team;
}

void NotePlayers(Viewing& viewing, const PitchView& view, const std::array<PitchView::Figure, kPlayerCount>& before)
{
    for (int i = 0; i < kPlayerCount; ++i)
    {
        const PitchView::Figure& now = view.players[i];
        if (now.hidden)
            continue;
        const Vector3 feet = now.position * PitchView::metersToFeet;
        // Feet in one tick, like HVQPlayer::kTopSpeed, which Holds compares it with.
        viewing.topSpeed =
            std::max(viewing.topSpeed, glm::distance(now.position, before[i].position) * PitchView::metersToFeet);
        viewing.furthestOut =
            std::max({viewing.furthestOut, std::abs(feet.x) - Pitch::GetRight(), std::abs(feet.z) - Pitch::GetTop()});
        // The shorter way round: from 350 to 5 degrees is 15, not 345.
        viewing.quickestTurn =
            std::max(viewing.quickestTurn, std::abs(std::remainder(now.heading - before[i].heading, 360.0f)));
        const Vector3 post(std::copysign(Pitch::kPost, feet.x), 0, std::copysign(Pitch::GetTop(), feet.z));
        viewing.nearestToPost = std::min(viewing.nearestToPost, DistanceToXZ(feet, post));
        Mix(viewing.fingerprint, {now.position.x, now.position.z, now.heading, now.primary.position,
                                  static_cast<float>(now.primary.anim->iID)});
    }
}
}

bool Contact::IsKick() const
{
    return action == EBallAction::PASS || action == EBallAction::KICK || action == EBallAction::CROSS;
}

// One motion for each skill, in the order of the repertoire, because BodyOf looks them up by the
// animation's iID.
Spectator::Spectator()
{
    for (const repertoire::Skill& skill : repertoire::All())
        _motions.emplace_back(skill.movement);
}

void Spectator::Start(const Highlight& highlight)
{
    match->Reset();
    Director::InitScript(*match, highlight, 0);
    // Watch reads the view before its first tick, so the visuals are brought up to date here as
    // well.
    match->UpdateVisual();
}

void Spectator::Tick()
{
    match->Update();
    Director::Update();
    match->UpdateVisual();
}

figure::Body Spectator::BodyOf(int figure) const
{
    const PitchView::Figure& seen = view.players[figure];
    // The position is a share of the clip: 0.5 of 40 frames is frame 20.
    const auto poseOf = [this](PitchView::Pose pose) {
        const figure::Motion& motion = _motions.at(pose.anim->iID);
        return motion.PoseAt(pose.position * motion.Frames());
    };
    figure::Pose pose = Blend(poseOf(seen.primary), poseOf(seen.blend), seen.fBlend);
    // Turned before the body is built, so the heading carries through to every joint; the place on
    // the pitch is added afterwards.
    pose.turns[figure::Reference] = figure::Turn{0, seen.heading}.Rotation();
    figure::Body body(pose);
    for (Vector3& joint : body.at)
        joint += seen.position;
    return body;
}

float Spectator::GapTo(int figure, EBallAction action) const
{
    using namespace figure;
    const Body body = BodyOf(figure);
    const auto nearest = [this](std::initializer_list<Vector3> parts) {
        float gap = std::numeric_limits<float>::max();
        for (Vector3 part : parts)
            gap = std::min(gap, glm::distance(part, view.ball.position));
        return gap;
    };
    if (action == EBallAction::HEADER)
        return nearest({body.MiddleOfHead()});
    if (action == EBallAction::DEFLECT)
        return nearest({body.Palm(LeftHand), body.Palm(RightHand), body.at[Chest], body.at[Hips], body.at[LeftLeg],
                        body.at[RightLeg]});
    if (action == EBallAction::DRIBBLE)
        return nearest(
            {body.Instep(LeftFoot), body.Instep(RightFoot), body.at[LeftLeg], body.at[RightLeg], body.at[Chest]});
    // Only the foot that kicks counts, where the animation has one.
    const repertoire::Skill& skill = repertoire::All()[view.players[figure].primary.anim->iID];
    return nearest({body.Instep(skill.endsOnRight ? RightFoot : LeftFoot)});
}

/// How far he is beyond the last defender but one, the ball and the halfway line.
float Spectator::Offside(int figure) const
{
    const int team = figure / kPlayersPerTeam;
    // Times `way`, z grows towards the goal he attacks, whichever side he is on.
    const float way = match->pPlayers[figure].fAttackDir;
    std::vector<float> defenders;
    for (int i = 0; i < kPlayersPerTeam; ++i)
        if (const PitchView::Figure& one = view.players[(1 - team) * kPlayersPerTeam + i]; !one.hidden)
            defenders.push_back(one.position.z * way);
    std::ranges::sort(defenders, std::greater());
    // Of defenders at 50, 40 and 30 this is the one at 40. With fewer than two in view it falls
    // back to the halfway line.
    const float lastMan = defenders.size() > 1 ? defenders[1] : 0;
    // In metres, and above zero when he is beyond all three: at 42, with the last man at 40 and
    // the ball at 35, it is 2.
    return view.players[figure].position.z * way - std::max({lastMan, view.ball.position.z * way, 0.0f});
}

/// Opponents who have the middle of the ball within a limb.
void Spectator::NoteBodies(Viewing& viewing) const
{
    using namespace figure;
    constexpr float kReach = 1.5f, kWithin = 0.07f;
    // Before the first touch nobody is an opponent yet, and a held ball lies against a body
    // anyway.
    if (!match->pPlayerLastTouch || match->pBall.bHeld)
        return;
    for (int i = 0; i < kPlayerCount; ++i)
    {
        const bool isOpponent = i / kPlayersPerTeam != match->pPlayerLastTouch->Figure() / kPlayersPerTeam;
        if (!isOpponent || view.players[i].hidden ||
            DistanceToXZ(view.players[i].position, view.ball.position) > kReach)
            continue;
        const Body body = BodyOf(i);
        for (int joint = Spine; joint < kJoints; ++joint)
        {
            const Vector3 from = body.at[kSkeleton[joint].parent], bone = body.at[joint] - from;
            // How far along the bone the nearest point lies, kept between its two ends. From the
            // spine on no bone has length 0, so there is always something to divide by.
            const float along =
                std::clamp(glm::dot(view.ball.position - from, bone) / glm::dot(bone, bone), 0.0f, 1.0f);
            // Stays set once it was true, until Watch clears it because he plays the ball himself.
            viewing.isPassedThrough[i] |= glm::distance(from + along * bone, view.ball.position) < kWithin;
        }
    }
}

Viewing Spectator::Watch(const Highlight& highlight, bool keepsTracks)
{
    Viewing viewing;
    std::array<float, kPlayerCount> offside{}; // when the ball was last played
    Start(highlight);
    for (; !Director::requestEnd; ++viewing.ticks)
    {
        const auto before = view.players;
        const Vector3 ballBefore = view.ball.position;
        const bool wasHeld = match->pBall.bHeld;
        Tick();
        NotePlayers(viewing, view, before);
        Mix(viewing.fingerprint,
            {view.ball.position.x, view.ball.position.y, view.ball.position.z, view.ball.rotation.w});
        // A new contact: touched in this very tick, kicked or now held, and not held before it. So
        // a keeper who lets go of the ball makes none.
        if (const HVQPlayer* last = match->pPlayerLastTouch;
            last && match->pBall.iTicksSinceTouch == 0 && !wasHeld && match->pBall.iKicked + match->pBall.bHeld > 0)
        {
            const int player = last->Figure(),
                      passer = viewing.contacts.empty() ? player : viewing.contacts.back().figure;
            viewing.contacts.push_back({viewing.ticks, player, match->iLastBallAction, view.ball.position,
                                        GapTo(player, match->iLastBallAction)});
            // The ball came to him rather than through him. NoteBodies runs after this and spares
            // him, as he is now the last to have touched it.
            viewing.isPassedThrough[player] = false;
            // This was still measured at the contact before, when the pass was played, so it must
            // be read before the loop below writes the new values.
            if (player != passer && player / kPlayersPerTeam == passer / kPlayersPerTeam)
                viewing.offsides.push_back(offside[player]);
            for (int i = 0; i < kPlayerCount; ++i)
                offside[i] = Offside(i);
        }
        NoteBodies(viewing);
        // Only ticks that began with the ball held count, so the one in which it is caught is left
        // out.
        if (wasHeld)
            viewing.longestGrasp = std::max(viewing.longestGrasp, glm::distance(view.ball.position, ballBefore));
        // Written anew in each tick, so in the end it tells of the last one; wasInNet keeps what
        // was once true.
        viewing.endsInNet = IsInNet(Match::GetBallPosition());
        viewing.wasInNet |= viewing.endsInNet;
        if (match->GetFrameEvents() & static_cast<int>(FrameEvent::Goal))
        {
            viewing.scorer = match->pPlayerLastTouch ? match->pPlayerLastTouch->Figure() : -1;
            viewing.ticksToGoal = viewing.ticks;
        }
        if (!keepsTracks)
            continue;
        viewing.ballTrack.push_back(view.ball.position);
        for (int i = 0; i < kPlayerCount; ++i)
            if (!view.players[i].hidden)
                viewing.tracks[i].push_back(view.players[i].position);
    }
    viewing.hasStalled = Director::hasStalled;
    // An award counts only while play is stopped; otherwise pLastAward could still be an earlier
    // one.
    viewing.award = match->state == EMatchState::STOPPAGE ? Referee::pLastAward.type : EAward::RAW_NONE;
    return viewing;
}

// Returns the faults in words, each with a space before it, or an empty text if there are none.
std::string Survey::Add(const Highlight& highlight, const Viewing& viewing)
{
    ++highlights;
    lengths.push_back(viewing.ticks);
    topSpeed = std::max(topSpeed, viewing.topSpeed);
    furthestOut = std::max(furthestOut, viewing.furthestOut);
    quickestTurn = std::max(quickestTurn, viewing.quickestTurn);
    longestGrasp = std::max(longestGrasp, viewing.longestGrasp);
    nearestToPost = std::min(nearestToPost, viewing.nearestToPost);
    for (const Contact& contact : viewing.contacts)
        (contact.IsKick()                         ? kickGaps
         : contact.action == EBallAction::HEADER  ? headerGaps
         : contact.action == EBallAction::DEFLECT ? saveGaps
                                                  : touchGaps)
            .push_back(contact.gap);

    offsides.insert(offsides.end(), viewing.offsides.begin(), viewing.offsides.end());
    throughBodies += std::ranges::count(viewing.isPassedThrough, true) > 0;

    const PossessionPhase& last = highlight.LastTouch();
    const bool isGoal = last.TestOutcomeFlags(EEventFlags::Goal);
    // Numbered like the figures, the second team after the first. When the last touch is a corner,
    // the goal belongs to the man it was meant for.
    const int scorer = last.team * kPlayersPerTeam +
                       (last.TestActionFlags(EEventFlags::Corner) ? last.targetPlayerIndex : last.playerIndex);
    goals += isGoal;
    std::string faults;
    const auto count = [&](bool isFault, int& tally, const char* fault) {
        tally += isFault;
        faults += isFault ? fault : "";
    };
    count(viewing.hasStalled, stalled, " stalls");
    count(isGoal && (!viewing.endsInNet || viewing.scorer < 0), goalsMissed, " misses the net");
    // A goal without a scorer is already counted as missed, so it is not counted here again.
    count(isGoal && viewing.scorer >= 0 && viewing.scorer != scorer, wrongScorers, " has the wrong scorer");
    count(!isGoal && viewing.wasInNet, wronglyInNet, " goes in");
    count(!isGoal && !EndsAsRecorded(last, viewing), wrongEndings, " ends otherwise");
    return faults;
}

float Survey::MedianSeconds() const
{
    std::vector<int> sorted = lengths;
    std::ranges::sort(sorted);
    // The upper of the middle two for an even number: of four lengths it takes the third. 600
    // ticks are 10 seconds.
    return sorted.empty() ? 0 : sorted[sorted.size() / 2] / 60.0f;
}

// In percent. No gaps at all give 0, so a survey without a kick or without a receiver does not
// pass Holds.
float Survey::ShareWithin(const std::vector<float>& gaps, float metres)
{
    return 100.0f * std::ranges::count_if(gaps, [&](float gap) { return gap <= metres; }) /
           std::max<std::size_t>(gaps.size(), 1);
}

bool Survey::Holds() const
{
    constexpr float kQuickestTurn = 15, kLongestGrasp = 0.3f, kBody = 0.8f;
    // Stalls may be one in a hundred and balls through bodies one in thirty, rounded down: 99
    // highlights allow no stall, 250 allow two. furthestOut and nearestToPost are in feet here,
    // longestGrasp in metres.
    return highlights > 0 && goalsMissed + wrongScorers + wronglyInNet + wrongEndings + replaysThatDiffer == 0 &&
           stalled * 100 <= highlights && MedianSeconds() <= 15 && topSpeed <= HVQPlayer::kTopSpeed * 1.001f &&
           furthestOut <= Pitch::kSurround && ShareWithin(kickGaps, kFootGap) >= 95 && quickestTurn <= kQuickestTurn &&
           longestGrasp <= kLongestGrasp && nearestToPost >= kBody && ShareWithin(offsides, kLevel) >= 99 &&
           throughBodies * 30 <= highlights;
}

std::string Survey::Line() const
{
    return fmt::format("{} highlights: {} of {} goals in the net, {} by the wrong man; {} others in the net, {} with "
                       "another ending; {} stalled; median {:.1f} s; "
                       "top speed {:.2f} m/s; at most {:.1f} m beyond a line; {:.2f} m from a post, {:.1f} degrees "
                       "turned and {:.2f} m into a keeper's hands in a tick; foot within 30 cm at {:.1f} % of {} "
                       "kicks; {} replays differ",
                       highlights, goals - goalsMissed, goals, wrongScorers, wronglyInNet, wrongEndings, stalled,
                       MedianSeconds(), FPFtoMPS(topSpeed), furthestOut * PitchView::feetToMeters,
                       nearestToPost * PitchView::feetToMeters, quickestTurn, longestGrasp,
                       ShareWithin(kickGaps, kFootGap), kickGaps.size(), replaysThatDiffer);
}

Survey Measure(std::span<const Highlight> highlights, std::ostream& report)
{
    Spectator spectator;
    Survey survey;
    std::vector<std::uint64_t> fingerprints;
    for (const Highlight& highlight : highlights)
    {
        const Viewing viewing = spectator.Watch(highlight);
        fingerprints.push_back(viewing.fingerprint);
        if (const std::string faults = survey.Add(highlight, viewing); !faults.empty())
            report << fmt::format("seed {}{}: {}\n", highlight.seed, faults, Describe(highlight.touches));
    }
    // Anything that one highlight leaves behind for the next can then show as another fingerprint.
    for (std::size_t i = highlights.size(); i-- > 0;) // backwards, so that each follows another one than before
        survey.replaysThatDiffer += spectator.Watch(highlights[i]).fingerprint != fingerprints[i];

    report
        << fmt::format(
               "Within 45 cm of the ball: {:.1f} % of {} other touches, {:.1f} % of {} headers, {:.1f} % of {} saves\n",
               Survey::ShareWithin(survey.touchGaps, kBodyGap), survey.touchGaps.size(),
               Survey::ShareWithin(survey.headerGaps, kBodyGap), survey.headerGaps.size(),
               Survey::ShareWithin(survey.saveGaps, kBodyGap), survey.saveGaps.size())
        << fmt::format("{:.1f} % of {} receivers onside; the ball goes through an opponent in {} highlights\n",
                       Survey::ShareWithin(survey.offsides, kLevel), survey.offsides.size(), survey.throughBodies)
        << survey.Line() << '\n';
    return survey;
}

/// The seed, the period, two formations, a letter for each player (his foot, or - when sent off), then the touches.
std::string AsText(const Highlight& highlight)
{
    std::string text = fmt::format("{} {} {} {} ", highlight.seed, highlight.matchPeriod, highlight.homeFormation,
                                   highlight.awayFormation);
    // ReadHighlights knows only r and l, so whether dominantFoot was odd or even is all that comes
    // back.
    for (const Highlight::LineUp* side : {&highlight.homeTeamPlayers, &highlight.awayTeamPlayers})
        for (const auto& player : *side)
            text += !player ? '-' : player->dominantFoot % 2 ? 'r' : 'l';
    for (const PossessionPhase& touch : highlight.touches)
        text += fmt::format("  {} {} {} {} {} {} {} {} {}", touch.team, touch.playerIndex, touch.stX, touch.stY,
                            static_cast<int>(touch.action), touch.atX, touch.atY, static_cast<int>(touch.outcome),
                            touch.targetPlayerIndex);
    return text;
}

std::vector<Highlight> ReadHighlights(const engine::Files::Path& file)
{
    std::vector<Highlight> highlights;
    std::istringstream lines(engine::Files::ReadText(file));
    for (std::string line; std::getline(lines, line);)
    {
        std::istringstream in(line);
        // Added before it is read, so the size is the number of the line when the error is thrown.
        // An empty line is an error too.
        Highlight& highlight = highlights.emplace_back();
        std::string feet;
        in >> highlight.seed >> highlight.matchPeriod >> highlight.homeFormation >> highlight.awayFormation >> feet;
        // Read as int, because a stream would take a single character for a uint8_t. The fields
        // stand in the order in which AsText writes them, and the loop ends with the line or at
        // the first touch that is not complete.
        for (int team, player, x, y, action, toX, toY, outcome, target;
             in >> team >> player >> x >> y >> action >> toX >> toY >> outcome >> target;)
            highlight.touches.push_back({player, team, static_cast<std::uint8_t>(x), static_cast<std::uint8_t>(y),
                                         static_cast<EEventFlags>(action), static_cast<EEventFlags>(outcome),
                                         static_cast<std::uint8_t>(toX), static_cast<std::uint8_t>(toY), target});
        if (feet.size() != kPlayerCount || highlight.touches.empty())
            throw std::runtime_error(fmt::format("Line {} of {} is no highlight.", highlights.size(), file.string()));
        // A dash leaves the place empty. The first kPlayersPerTeam letters are the home side, and
        // the shirt number is the place counted from 1.
        for (int i = 0; i < kPlayerCount; ++i)
            if (feet[i] != '-')
                (i < kPlayersPerTeam ? highlight.homeTeamPlayers : highlight.awayTeamPlayers)[i % kPlayersPerTeam] =
                    HighlightPlayer{.shirtNumber = i % kPlayersPerTeam + 1, .dominantFoot = feet[i] == 'r'};
    }
    return highlights;
}

std::string Describe(std::span<const PossessionPhase> touches)
{
    using enum EEventFlags;
    using Words = std::initializer_list<std::pair<EEventFlags, const char*>>;
    // The order here is the order of the words, so a headed shot reads "shot headed". Outcomes
    // have words of their own: Corner is TIPPED there.
    const Words actions = {{ShootoutPen, "shoot-out"},
                           {GoalKick, "goal kick"},
                           {FreeKick, "free kick"},
                           {Corner, "corner"},
                           {Pass, "pass"},
                           {Cross, "cross"},
                           {Clearance, "clearance"},
                           {Dribble, "dribble"},
                           {Parry, "rebound"},
                           {Shoot, "shot"},
                           {Header, "headed"}};
    const Words outcomes = {{Goal, "GOAL"},  {GoalKick, "MISSED"}, {Corner, "TIPPED"},
                            {Save, "SAVED"}, {Turnover, "LOST"},   {Foul, "FOULED"}};
    std::string text;
    for (const PossessionPhase& touch : touches)
    {
        text += text.empty() ? "" : ",";
        for (const auto& [flag, word] : actions)
            text += touch.TestActionFlags(flag) ? fmt::format(" {}", word) : "";
        for (const auto& [flag, word] : outcomes)
            text += touch.TestOutcomeFlags(flag) ? fmt::format(" {}", word) : "";
    }
    // Each word starts with a space and each further touch with a comma: a pass and a headed goal
    // give "pass, shot headed GOAL" once the first space is gone.
    return text.erase(0, 1);
}
}
