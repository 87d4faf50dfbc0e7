#pragma once

#include "engine/core/event.h"
#include "engine/scene/node.h"

#include <functional>
#include <string>

namespace engine
{
/// Time as the game feels it. The scale is 1, or 4 while a match is played in fast motion.
class Time
{
public:
    static double FrameSeconds();
    static double UnscaledFrameSeconds();
    static void SetScale(double scale);
    static double Scale();
    /// All unscaled frame time since the start.
    static double RealSeconds();
    /// The length of a step of Stage::FixedStep.
    static constexpr double kFixedSeconds = 0.02;
};

/// The scenes of the game and the frame loop over everything that lives in them.
class Stage
{
public:
    /// Says how a scene is built: the function hangs its objects below the given root.
    static void Register(const std::string& scene, std::function<void(Node& root)> build,
                         std::source_location place = std::source_location::current());

    static bool Knows(const std::string& scene);

    /// The old scene goes when the running frame, or the next one, is over: whoever asks still runs to its end.
    static void Load(const std::string& scene);
    static const std::string& ActiveScene();
    /// After the created and enabled hooks of the new scene, before its first runs.
    static Event<std::string> SceneLoaded;

    /// Before the steps of a frame, once for every Time::kFixedSeconds that have passed.
    static inline Event<> FixedStep;

    /// One frame: first runs, steps, routines, late steps, `draw`, end of the frame, then whatever was to be destroyed.
    static void Frame(double seconds, const std::function<void()>& draw = {});

    static Node& Root();
    /// Lives through scene changes.
    static Node& Survivors();
    /// The first component of a class, survivors before the scene, inactive ones included.
    template <class C>
    static C* Find()
    {
        C* found = Survivors().GetBelow<C>();
        return found ? found : Root().GetBelow<C>();
    }
    static std::vector<Node*> FindByTag(std::string_view tag);
    static void DestroyByTag(std::string_view tag);

    /// Ends every scene and every survivor. Tests and the end of the game call it.
    static void Clear();

private:
    static void ChangeScene();
};
}
