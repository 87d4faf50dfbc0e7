#pragma once
// Watches a highlight from first tick to last, through what a view would see, and notes what a critic would.

#include "pitch/match/match.h"
#include "tools/pitch/figure/movement.h"

#include <iosfwd>
#include <memory>

namespace study
{
using HVQEngine::Vector3;

struct Contact
{
    int tick, figure;
    HVQEngine::EBallAction action;
    Vector3 ball; // in metres, as are all places here
    float gap;    // from the ball's centre to the foot, or to whatever else may have played it

    bool IsKick() const;
};

struct Viewing
{
    int ticks = 0;
    bool hasStalled = false;
    bool wasInNet = false, endsInNet = false;
    HVQEngine::EAward award{}; // what stopped play, if the referee did
    int scorer = -1;
    int ticksToGoal = 0;
    float topSpeed = 0;                       // feet a tick
    float furthestOut = 0;                    // feet beyond a line
    float quickestTurn = 0, longestGrasp = 0; // degrees in a tick; metres in a tick of a ball that goes into hands
    float nearestToPost = 1000;               // feet from its middle to that of a player
    std::vector<float> offsides;              // metres beyond the line, of each who is played in by a team-mate
    std::array<bool, HVQEngine::kPlayerCount> isPassedThrough{}; // the ball went through him as if he weren't there
    std::vector<Contact> contacts;
    std::uint64_t fingerprint = 0; // of every place and pose in every tick

    // Only when asked for.
    std::vector<Vector3> ballTrack;
    std::array<std::vector<Vector3>, HVQEngine::kPlayerCount> tracks;
};

class Spectator
{
public:
    HVQEngine::PitchView view;
    std::unique_ptr<HVQEngine::Match> match = std::make_unique<HVQEngine::Match>(HVQEngine::SetUp(), view);

    Spectator();
    void Start(const Highlight& highlight);
    void Tick();
    Viewing Watch(const Highlight& highlight, bool keepsTracks = false);
    /// The joints of a figure on the pitch, posed and blended as a view would.
    figure::Body BodyOf(int figure) const;

private:
    float GapTo(int figure, HVQEngine::EBallAction action) const;
    float Offside(int figure) const;
    void NoteBodies(Viewing& viewing) const;

    std::vector<figure::Motion> _motions;
};

/// The figures of many highlights.
struct Survey
{
    int highlights = 0, goals = 0, stalled = 0;
    int goalsMissed = 0, wrongScorers = 0, wronglyInNet = 0, wrongEndings = 0, replaysThatDiffer = 0;
    int throughBodies = 0;
    float topSpeed = 0, furthestOut = 0, quickestTurn = 0, longestGrasp = 0, nearestToPost = 1000;
    std::vector<int> lengths;
    std::vector<float> kickGaps, touchGaps, headerGaps, saveGaps, offsides;

    /// Returns what went wrong with it; nothing when all is well.
    std::string Add(const Highlight& highlight, const Viewing& viewing);
    float MedianSeconds() const;
    static float ShareWithin(const std::vector<float>& gaps, float metres);
    bool Holds() const;
    std::string Line() const;
};

/// Watches each highlight, and then all of them again as replays. Names those that go wrong; the figures come last.
Survey Measure(std::span<const Highlight> highlights, std::ostream& report);

/// One highlight a line, as numbers.
std::string AsText(const Highlight& highlight);
std::vector<Highlight> ReadHighlights(const engine::Files::Path& file);
/// "cross, header, goal": the script that is being played.
std::string Describe(std::span<const HVQEngine::PossessionPhase> touches);
}
