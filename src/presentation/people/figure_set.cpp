#include "presentation/people/figure_set.h"

#include "engine/core/log.h"

#include <fmt/format.h>

namespace
{
// A picture that is like the last one isn't drawn again, so these are all that a figure costs.
constexpr float kTalkingRate = 30, kListeningRate = 15;                      // pictures a second
constexpr float kFinishingGesture = 2.5f, kUntilStill = 8, kArmsDown = 1.2f; // seconds; then he only blinks

/// A little larger than on the pitch, which brings him closer to his portrait.
constexpr float kHeadSize = 1.1f;

constexpr float kThumbnail = 120, kLargeStage = 420; // units high

/// Warm from the front left, and the cool of the rooms around his edges.
constexpr space::Light kStudioLight{.toSun = {0.42f, 0.5f, 0.757f},
                                    .sun = {0.46f, 0.42f, 0.36f},
                                    .above = {0.68f, 0.68f, 0.71f},
                                    .below = {0.56f, 0.5f, 0.49f},
                                    .rim = {0.26f, 0.31f, 0.42f}};

/// A thumbnail shows head and shoulders, a large stage his hands as well. A narrow box shows more, to keep his arms in.
space::Camera CameraFor(glm::vec2 box, FigureSet::Distance distance, float neckHeight)
{
    constexpr float kAway = 3, kReach[] = {0.94f, 1, 1.1f};
    const float roomy = glm::smoothstep(kThumbnail - 40, kLargeStage, box.y);
    const float wanted = glm::mix(0.58f, 0.9f, std::sqrt(roomy)) * kReach[static_cast<int>(distance)];
    const float high = std::max(wanted, glm::mix(0.48f, 0.72f, roomy) * box.y / box.x);
    const float top = neckHeight + kHeadSize * Head::kTallestHair + 0.02f * roomy + 0.4f * (high - wanted);

    space::Camera camera{.position = {0, neckHeight + 0.04f, kAway},
                         .fieldOfView = glm::degrees(2 * std::atan(high / 2 / kAway)),
                         .nearest = 1,
                         .farthest = 6};
    camera.LookAt({0, top - high / 2, 0});
    return camera;
}
}

void FigureSet::Speak(bool speak, int firstGesture)
{
    _gestures.Talk = speak;
    if (speak)
        _gestures.TalkIndex = firstGesture;
}

void FigureSet::Dress(const Attire& attire, Sitter::Expression expression)
{
    const std::string words = fmt::format("{} {} {}", attire.likeness.Words(), attire.shorts.value_or(kPaper).ToHex(),
                                          attire.holdsMicrophone);
    if (_person && words == _dressedAs)
        return;
    _person = std::make_unique<Person>(attire, Person::Detail::Near);
    _dressedAs = words;
    _unplayed = _quietFor = 0;
    _person->GetHead().Show(expression);
    _gestures.Advance(0, *_person);
}

void FigureSet::Move(Sitter::Expression expression, bool isThumbnail)
{
    const bool isLively = _gestures.Talk || _quietFor < 0;
    if (_unplayed * (isLively ? kTalkingRate : kListeningRate) < 0.95f)
        return;
    const float seconds = std::min(std::exchange(_unplayed, 0), 0.25f);
    _quietFor = _gestures.Talk ? -kFinishingGesture : _quietFor + seconds;
    _person->GetHead().Show(expression);
    _atEaseFor = _gestures.Playing() == "Idle" && !_gestures.Talk ? _atEaseFor + seconds : 0;
    if (!isThumbnail && (_quietFor < kUntilStill || _atEaseFor < kArmsDown))
        _gestures.Advance(seconds, *_person);
}

std::optional<space::Shot> FigureSet::Film(const Attire& attire, Sitter::Expression expression, Stance stance,
                                           glm::vec2 box)
try
{
    if (_hasFailed || !space::Driver::Works() || !space::Driver::IsWatched())
        return std::nullopt;
    Dress(attire, expression);
    Move(expression, box.y < kThumbnail);

    // However he stands, he looks at whom he is talking to.
    constexpr float kLooksBack = 0.55f, kNeckHeight = 1.58f;
    _person->Root().place.rotation = space::Turned(stance.heading);
    _person->Joint("Head").place = {.rotation = space::Turned(-kLooksBack * stance.heading),
                                    .scale = glm::vec3(kHeadSize)};

    space::Shot shot{.camera = CameraFor(box, stance.distance, kNeckHeight), .light = kStudioLight};
    shot.Add(_person->Root());
    return shot;
}
catch (const std::exception& error)
{
    static bool s_wasSaid = false;
    if (!std::exchange(s_wasSaid, true))
        engine::Log::Warning("People who talk are shown as drawings. {}", error.what());
    _hasFailed = true;
    return std::nullopt;
}
