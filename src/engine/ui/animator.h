#pragma once

#include "engine/ui/element.h"

#include <map>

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
        std::string integer; // empty, or: runs only while this integer has this value
        int value = 0;
    };

    void AddClip(Clip clip) { _clips.push_back(std::move(clip)); }
    void ClearClips();
    /// The clip starts, or starts again, with the next frame step.
    void SetTrigger(const std::string& name);
    void ResetTrigger(const std::string& name);
    void SetInt(const std::string& name, int value) { _integers[name] = value; }
    int GetInt(const std::string& name) const;
    /// Stopped, it stands still where it is.
    void Run() { _runs = true; }
    void Stop() { _runs = false; }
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
    std::map<std::string, int> _integers;
    bool _runs = true;
};
}
