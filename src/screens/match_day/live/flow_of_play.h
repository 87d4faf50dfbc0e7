#pragma once

#include <array>
#include <deque>
#include <glm/vec2.hpp>

class Sketch;

/// The moving picture of the live pitch: the ball with its trail, and a row of chevrons for the side that has it.
/// Spots are seen from the home end; this turns them round when the teams have changed ends.
class FlowOfPlay
{
public:
    bool flipped = false;
    int teamOnShow = -1;      // whose chevrons come in
    std::array<int, 2> lit{}; // how many of a side's three
    bool showsDanger = false; // the ball glows
    bool onTouchline = false; // the ball tells only how far up the pitch it is

    glm::vec2 OnScreen(glm::vec2 spot) const { return flipped ? 1.0f - spot : spot; }
    /// Chevron 0 is always lit.
    static glm::vec2 ChevronSpot(int team, int chevron);
    void SendBall(glm::vec2 spot) { _target = spot; }
    void PlaceBall(glm::vec2 spot);
    /// Where on the screen the ball comes to rest.
    glm::vec2 Ball() const { return OnScreen(_target); }

    /// The other side's chevrons are gone at once, as the sign over them speaks of this side.
    void ShowTeam(int team);
    void Step(float seconds);
    void DrawChevrons(const Sketch& pitch) const;
    void DrawBall(const Sketch& pitch) const;

private:
    struct Trace
    {
        glm::vec2 spot;
        float age;
    };

    std::array<float, 2> _alpha{};
    glm::vec2 _ball{0.5f}, _target{0.5f};
    std::deque<Trace> _trail; // the newest first
};
