#pragma once

#include "engine/ui/element.h"

namespace engine
{
/// Short movements of a panel's parts, started by name: "Play" lets a panel come to life.
class Animator : public Component
{
public:
    enum class What { Alpha, Scale, Across, Up };
    struct Motion
    {
        Ref<Node> target;
        What what = What::Alpha;
        float from = 0, to = 1; // for Across and Up: units away from the place that the layout gives
        float delay = 0, seconds = 0.2f;
    };
    struct Clip
    {
        std::string trigger;
        std::vector<Motion> motions;
    };

    void AddClip(Clip clip) { _clips.push_back(std::move(clip)); }
    void ClearClips();
    /// The clip starts, or starts again, with the next frame step.
    void SetTrigger(const std::string& name);
    bool IsPlaying() const { return !_playing.empty(); }

protected:
    void Step() override;

private:
    struct Playing
    {
        std::size_t clip;
        float time;
    };
    void Start(const std::string& trigger);
    static bool Apply(const Motion& motion, float time);
    static void Show(Node& target, What what, float value);

    std::vector<Clip> _clips;
    std::vector<Playing> _playing;
    std::vector<std::string> _triggers;
};
}
