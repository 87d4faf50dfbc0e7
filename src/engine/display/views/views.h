#pragma once

#include "engine/display/batch.h"
#include "engine/display/views/studio.h"

namespace engine
{
/// The three-dimensional entries of a DrawList. Each is drawn on a film of its own before the screen is begun, unless
/// the last frame's film still shows the same, and then laid into the screen like any picture.
class Views
{
public:
    /// A driver that refuses is reported to space::Driver, and nothing is shown from then on.
    void Shoot(std::span<const DrawList::Entry> entries, glm::ivec2 screen);
    /// A little of what space::Rehearsal holds.
    void Rehearse(glm::ivec2 screen);
    void Show(const DrawList::View& view, const Batch::Clip& clip, float alpha, glm::vec2 screen);
    /// How many times the driver was called upon since Shoot began.
    int CallCount() const { return _callCount; }

private:
    struct Take
    {
        std::shared_ptr<const space::Shot> shot; // none once the film is spoilt
        glm::ivec2 size;
        std::unique_ptr<Film> film;
    };

    void Guarded(const std::function<void()>& work);
    Studio& TheStudio();
    void ShootAll(std::span<const DrawList::Entry> entries, glm::ivec2 screen);
    const Film* FilmToSpoil(glm::ivec2 screen, bool sampled);

    std::optional<Studio> _studio; // most screens never need it
    std::optional<Program> _plain, _filtered;
    std::vector<Take> _takes;
    std::unique_ptr<Film> _spare; // as large as the screen, for the next large picture
    int _portion = 0;
    int _callCount = 0;
};
}
