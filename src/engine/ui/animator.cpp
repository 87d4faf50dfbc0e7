#include "engine/ui/animator.h"

#include "engine/scene/stage.h"
#include "engine/ui/group.h"
#include "engine/ui/tweener.h"

#include <algorithm>

namespace engine
{
void Animator::ClearClips()
{
    _clips.clear();
    _playing.clear();
}

void Animator::SetTrigger(const std::string& name)
{
    if (std::find(_triggers.begin(), _triggers.end(), name) == _triggers.end())
        _triggers.push_back(name);
}

void Animator::Step()
{
    for (const std::string& trigger : std::exchange(_triggers, {}))
        Start(trigger);
    std::erase_if(_playing, [this](Playing& playing) {
        bool isOver = true;
        for (const Motion& motion : _clips[playing.clip].motions)
            isOver &= Apply(motion, playing.time);
        playing.time += static_cast<float>(Time::FrameSeconds());
        return isOver;
    });
}

void Animator::Start(const std::string& trigger)
{
    for (std::size_t i = 0; i < _clips.size(); ++i)
    {
        if (_clips[i].trigger != trigger)
            continue;
        std::erase_if(_playing, [&](const Playing& playing) { return playing.clip == i; });
        _playing.push_back({i, 0});
    }
}

// True once the motion has reached its end.
bool Animator::Apply(const Motion& motion, float time)
{
    const float elapsed = time - motion.delay;
    const float share = motion.seconds > 0 ? std::clamp(elapsed / motion.seconds, 0.0f, 1.0f) : elapsed >= 0;
    const float now = motion.from + (motion.to - motion.from) * Tweener::Ease(Tweener::Type::Cubic_EaseOut, share);
    if (Node* target = motion.target)
        Show(*target, motion.what, now);
    return share >= 1;
}

void Animator::Show(Node& target, What what, float value)
{
    if (what == What::Alpha)
    {
        Group* group = target.Get<Group>();
        return (group ? *group : target.Add<Group>()).SetAlpha(value);
    }
    Rect* rect = target.Get<Rect>();
    if (!rect)
        return;
    switch (what)
    {
    case What::Scale:
        return rect->SetScale(value);
    case What::Across:
        return rect->SetShift({value, rect->Shift().y});
    default:
        return rect->SetShift({rect->Shift().x, value});
    }
}
}
