/*
 * Draws highlights and skills as sheets of SVG. Each sheet gathers its elements in one Svg, which
 * Finish wraps once the size is known. DrawFromAbove and DrawMoments play the highlights on the
 * spectator they are given and leave it at the last moment they played; DrawStrips needs no match
 * and poses its figures from the skills' movements alone. Figures reach the paper through a
 * Camera, which turns places in metres into places on the sheet.
 */
#include "tools/pitch/study/drawings.h"

#include "pitch/match/director.h"

#include <fmt/format.h>

namespace study
{
using namespace HVQEngine;
using namespace figure;

namespace
{
constexpr const char* kSideColours[] = {"#d22", "#14c"};

class Svg
{
public:
    template <class... Args>
    void Add(fmt::format_string<Args...> element, Args&&... args)
    {
        _body += fmt::format(element, std::forward<Args>(args)...);
    }
    void Line(glm::vec2 a, glm::vec2 b, float width, std::string_view colour)
    {
        Add(R"(<path d="M{:.2f} {:.2f}L{:.2f} {:.2f}" stroke="{}" stroke-width="{:.2f}"/>)", a.x, a.y, b.x, b.y, colour,
            width);
    }
    void Dot(glm::vec2 at, float radius, std::string_view fill, std::string_view rim = "none")
    {
        Add(R"(<circle cx="{:.2f}" cy="{:.2f}" r="{:.2f}" fill="{}" stroke="{}" stroke-width="{:.2f}"/>)", at.x, at.y,
            radius, fill, rim, radius / 5);
    }
    void Text(glm::vec2 at, float size, std::string_view text, const char* anchor = "start")
    {
        Add(R"(<text x="{:.2f}" y="{:.2f}" font-size="{}" text-anchor="{}" fill="#111">{}</text>)", at.x, at.y, size,
            anchor, text);
    }
    // Round caps are set here for all lines; DrawBody relies on them to draw the head.
    std::string Finish(float width, float height) const
    {
        return fmt::format(
            R"(<svg xmlns="http://www.w3.org/2000/svg" width="{}" height="{}" fill="none" stroke-linecap="round" )"
            R"(font-family="Inter, sans-serif"><rect width="100%" height="100%" fill="#fff"/>{}</svg>)",
            width, height, _body);
    }

private:
    std::string _body;
};

/// Looks at `centre` from a direction, a little from above, without perspective.
struct Camera
{
    glm::vec2 onPaper;
    Vector3 centre;
    float heading, scale, tilt = 0;

    // Afterwards x is to the right, y up and z away from the viewer. A heading of 0 looks along z
    // and so shows an unturned figure from behind; -90 shows him from his right side, facing right
    // on the paper.
    Vector3 Seen(Vector3 point) const
    {
        return Turn{-tilt}.Rotation() * (Turn{0, -heading}.Rotation() * (point - centre));
    }
    glm::vec2 operator()(Vector3 point) const { return onPaper + glm::vec2(Seen(point).x, -Seen(point).y) * scale; }
};

void DrawBody(Svg& svg, const Camera& camera, const Body& body, const char* trunk = "#333")
{
    struct Limb
    {
        Vector3 from, to;
        float width;
        const char* colour;
    };
    // The head is a line without length, which the round caps make a disc 0.22 m across; the short
    // line ahead of it shows where he looks.
    std::vector<Limb> limbs = {{body.at[Head], body.MiddleOfHead(), 0.06f, trunk},
                               {body.MiddleOfHead(), body.MiddleOfHead(), 0.22f, trunk},
                               {body.MiddleOfHead(), body.On(Head, {0, 0.11f, 0.14f}), 0.04f, trunk}};
    // Starts after the hips, whose line would run up from the root on the ground.
    for (int joint = Spine; joint < kJoints; ++joint)
    {
        const std::string_view name = kSkeleton[joint].name;
        const char* colour = name.starts_with("MR_Left") ? "#48e" : name.starts_with("MR_Right") ? "#e54" : trunk;
        limbs.push_back({body.at[kSkeleton[joint].parent], body.at[joint],
                         joint <= Neck        ? 0.15f
                         : joint >= LeftUpLeg ? 0.085f
                                              : 0.06f,
                         colour});
        if (joint == LeftHand || joint == RightHand)
            limbs.push_back({body.at[joint], body.Palm(static_cast<Joint>(joint)), 0.07f, colour});
        if (joint == LeftToeBase || joint == RightToeBase)
            limbs.push_back({body.at[joint], body.On(static_cast<Joint>(joint), {0, 0, 0.06f}), 0.05f, colour});
    }
    // The farthest are drawn first, so nearer limbs cover them. The sum of both ends serves as
    // twice the middle: the centre comes off only once, but that shifts all limbs alike and keeps
    // their order.
    std::ranges::sort(limbs, std::greater(), [&](const Limb& limb) { return camera.Seen(limb.from + limb.to).z; });
    for (const Limb& limb : limbs)
        svg.Line(camera(limb.from), camera(limb.to), limb.width * camera.scale, limb.colour);
}

/// In metres, the top end at the top.
void DrawPitch(Svg& svg)
{
    // Pitch measures in feet, while tracks and contacts are in metres.
    constexpr float kMetres = PitchView::feetToMeters;
    const auto box = [&](float halfWidth, float from, float to, const char* fill = "none") {
        svg.Add(R"(<rect x="{}" y="{}" width="{}" height="{}" fill="{}" stroke="#fff" stroke-width="0.25"/>)",
                -halfWidth * kMetres, std::min(from, to) * kMetres, 2 * halfWidth * kMetres,
                std::abs(to - from) * kMetres, fill);
    };
    box(Pitch::GetRight() + Pitch::kSurround, Pitch::GetBottom() - Pitch::kSurround, Pitch::GetTop() + Pitch::kSurround,
        "#b4d8a8");
    // Times `end`, the boxes run inwards from either goal line and the net runs outwards.
    for (float end : {-1, 1})
    {
        const float line = Pitch::GetTop() * end;
        box(Pitch::GetRight(), 0, line);
        box(YARDS(22), line, line - YARDS(18) * end);
        box(YARDS(10), line, line - YARDS(6) * end);
        box(Pitch::kPost, line, line + Pitch::kNetDepth * end, "#fff");
    }
    svg.Add(R"(<circle r="{}" stroke="#fff" stroke-width="0.25"/>)", YARDS(10) * kMetres);
}

glm::vec2 FromAbove(Vector3 place) { return {place.x, -place.z}; }

void DrawTrack(Svg& svg, std::span<const Vector3> track, float width, const char* colour, float opacity)
{
    std::string points;
    // Takes every other tick: a track of five gives the points 0, 2 and 4.
    for (std::size_t tick = 0; tick < track.size(); tick += 2)
        points += fmt::format("{:.2f},{:.2f} ", track[tick].x, -track[tick].z);
    svg.Add(R"(<polyline points="{}" stroke="{}" stroke-width="{}" opacity="{}"/>)", points, colour, width, opacity);
}

void DrawMove(Svg& svg, const Viewing& viewing)
{
    DrawPitch(svg);
    // The players' tracks stop at a goal; the ball's runs on to the end.
    const int until = viewing.scorer >= 0 ? viewing.ticksToGoal : viewing.ticks;
    for (int i = 0; i < kPlayerCount; ++i)
    {
        if (viewing.tracks[i].empty())
            continue;
        const bool isInvolved = std::ranges::count(viewing.contacts, i, &Contact::figure) > 0;
        DrawTrack(svg, std::span(viewing.tracks[i]).first(until), isInvolved ? 0.4f : 0.22f,
                  kSideColours[i / kPlayersPerTeam], isInvolved ? 1 : 0.45f);
        svg.Dot(FromAbove(viewing.tracks[i][until - 1]), 0.7f, kSideColours[i / kPlayersPerTeam]);
    }
    DrawTrack(svg, viewing.ballTrack, 0.35f, "#000", 1);
    for (int number = 1; const Contact& contact : viewing.contacts)
    {
        svg.Dot(FromAbove(contact.ball), 1.1f, contact.action == EBallAction::DRIBBLE ? "#fff" : "#fd3", "#000");
        svg.Text(FromAbove(contact.ball) + glm::vec2(0, 0.6f), 1.7f, std::to_string(number++), "middle");
    }
}

void DrawMoment(Svg& svg, const Spectator& spectator, const Camera& camera)
{
    constexpr float kInPicture = 2.6f;
    for (int i = 0; i < kPlayerCount; ++i)
        if (DistanceToXZ(spectator.view.players[i].position, camera.centre) < kInPicture)
            DrawBody(svg, camera, spectator.BodyOf(i), i < kPlayersPerTeam ? "#811" : "#114");
    // About half the width of a column in DrawMoments: 2.6 / 1.5 * 48 is 83, so a ball farther to
    // the side would be drawn among the neighbours.
    if (const Vector3 ball = spectator.view.ball.position; std::abs(camera.Seen(ball).x) < kInPicture / 1.5f)
    {
        svg.Dot(camera(OnGround(ball)), 0.06f * camera.scale, "#999");
        svg.Dot(camera(ball), PitchView::kBallRadius * camera.scale, "#fd3", "#000");
    }
}
}

std::string DrawFromAbove(Spectator& spectator, std::span<const Highlight> highlights)
{
    constexpr int kAcross = 5, kWidth = 400, kHeight = 600;
    Svg svg;
    const int count = static_cast<int>(highlights.size());
    for (int i = 0; i < count; ++i)
    {
        const glm::vec2 corner(i % kAcross * kWidth, i / kAcross * kHeight);
        spectator.Start(highlights[i]);
        // Director::list is read once this highlight has started. Watch starts it again, so the
        // drawing still has it from the first tick.
        const std::string script = Describe(Director::list);
        const Viewing viewing = spectator.Watch(highlights[i], true);
        svg.Text(corner + glm::vec2(4, 16), 13,
                 fmt::format("{} ({:.1f} s) {}", highlights[i].seed, viewing.ticks / 60.0f, script));
        // The origin goes near the middle of the cell and a metre becomes 4.85 units. The raw
        // string needs its own delimiter, because the text holds a closing bracket followed by a
        // quote.
        svg.Add(R"svg(<g transform="translate({} {}) scale(4.85)">)svg", corner.x + kWidth / 2,
                corner.y + kHeight / 2 + 10);
        DrawMove(svg, viewing);
        svg.Add("</g>");
    }
    // Seven highlights make a sheet of five columns and (7 + 4) / 5 = 2 rows; three make it only
    // three columns wide.
    return svg.Finish(std::min(count, kAcross) * kWidth, (count + kAcross - 1) / kAcross * kHeight);
}

// Plays each highlight once to find its contacts, then again from the start for each of the last
// two, since a match only runs forwards.
std::string DrawMoments(Spectator& spectator, std::span<const Highlight> highlights)
{
    constexpr int kWidth = 165, kHeight = 170, kAround[] = {-18, -9, -4, 0, 6, 16}, kContacts = 2;
    Svg svg;
    for (int row = 0; const Highlight& highlight : highlights)
    {
        const std::vector<Contact> contacts = spectator.Watch(highlight).contacts;
        // A highlight with fewer than two contacts leaves the rest of its row empty.
        for (int column = 0;
             const Contact& contact : std::span(contacts).last(std::min<std::size_t>(contacts.size(), kContacts)))
        {
            spectator.Start(highlight);
            // The column grows with each picture, so only the first contact finds it at 0 and
            // writes the words.
            svg.Text({4, row * kHeight + 14}, 12,
                     column == 0 ? fmt::format("{} {}", highlight.seed, Describe(Director::list)) : "");
            const float heading = contact.action == EBallAction::DEFLECT ? 0 : -75;
            for (int offset : kAround)
            {
                // contact.tick counts the ticks before the one with the contact, hence the <=: for
                // 100 and an offset of 0 the match runs until iTotalTicks is 101. The offsets in
                // kAround must ascend, because the match is not started again between them.
                while (spectator.match->iTotalTicks <= contact.tick + offset)
                    spectator.Tick();
                const glm::vec2 onPaper((column++ + 0.5f) * kWidth, (row + 0.85f) * kHeight);
                svg.Line(onPaper - glm::vec2(70, 0), onPaper + glm::vec2(70, 0), 1, "#bdb");
                DrawMoment(svg, spectator, {onPaper, spectator.view.players[contact.figure].position, heading, 48, 12});
            }
        }
        ++row;
    }
    return svg.Finish(kContacts * std::size(kAround) * kWidth, highlights.size() * kHeight);
}

std::string DrawStrips(std::span<const repertoire::Skill> skills)
{
    constexpr int kFigures = 9, kWidth = 100, kHeight = 150, kAcross = 2;
    constexpr float kScale = 52;
    Svg svg;
    for (int i = 0; const repertoire::Skill& skill : skills)
    {
        const glm::vec2 corner(i % kAcross * (kFigures * kWidth + 30), i / kAcross * kHeight);
        const Motion motion(skill.movement);
        const Vector3 travel = motion.PlaceAt(motion.Frames());
        // He ends more than twice as far across as along. Such a skill is seen from the front
        // rather than from the side.
        const bool isSideways = std::abs(travel.x) > 2 * std::abs(travel.z) && skill.state != AnimState::PASS;
        const bool isFrontal = isSideways || skill.state == AnimState::CELEBRATE || skill.state == AnimState::STAND;
        svg.Text(corner + glm::vec2(4, 13), 12, skill.name);
        svg.Line(corner + glm::vec2(0, kHeight - 6), corner + glm::vec2(kFigures * kWidth, kHeight - 6), 1, "#9c9");
        for (int place = 0; place < kFigures; ++place)
        {
            // With a contact, half the figures lead up to it.
            const float half = kFigures / 2, last = motion.Frames(), middle = skill.contact ? skill.contact : last / 2;
            // With a contact at frame 10 of 30, figure 2 shows frame 5, figure 4 the contact,
            // figure 6 frame 20 and figure 8 the last.
            const float frame = place <= half ? middle * place / half : std::lerp(middle, last, (place - half) / half);
            // Clips do not turn by themselves, so the camera turns against the facing: at 30
            // degrees to his right, -90 becomes -120.
            const float heading = isSideways  ? 180
                                  : isFrontal ? -130 - motion.FacingAt(frame)
                                              : -90 - motion.FacingAt(frame);
            const Camera camera{corner + glm::vec2((place + 0.5f) * kWidth, kHeight - 6), {0, 0, 0}, heading, kScale};
            const Body body(motion.PoseAt(frame));
            DrawBody(svg, camera, body);
            // A skill whose ball is at zero has it drawn between his hands.
            if (skill.contact && place == half)
                svg.Dot(camera(skill.ball == Vector3(0) ? body.BetweenHands() : skill.ball),
                        PitchView::kBallRadius * kScale, "#fd3", "#000");
        }
        ++i;
    }
    return svg.Finish(kAcross * (kFigures * kWidth + 30), (skills.size() + kAcross - 1) / kAcross * kHeight);
}
}
