#include "engine/display/views/views.h"

#include "engine/space/rehearsal.h"

#include <algorithm>
#include <epoxy/gl.h>
#include <utility>

namespace engine
{
namespace
{
constexpr float kLargestFilm = 4096; // pixels each way

constexpr const char* kViewVertexLines = R"(
uniform vec4 bounds; // lower left corner and size, as shares of the screen
uniform vec2 exposed; // share of the film
out vec2 texel;
void main()
{
    vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    texel = corner * exposed;
    gl_Position = vec4((bounds.xy + bounds.zw * corner) * 2.0 - 1.0, 0.0, 1.0);
}
)";

// The filter finds how an edge runs from the brightness at the pixel's corners, and blurs along it.
constexpr const char* kViewFragmentLines = R"(
precision highp float;
uniform sampler2D film;
uniform vec2 pixel;
uniform vec4 clip; // its middle, and half its size without the corners
uniform float clipRadius, alpha;
in vec2 texel;
out vec4 color;
vec4 Near(vec2 offset) { return textureLod(film, texel + offset * pixel, 0.0); }
void main()
{
#if FILTERED
    const vec3 brightness = vec3(0.4, 0.4, 0.2);
    float a = dot(Near(vec2(-0.5, -0.5)).rgb, brightness), b = dot(Near(vec2(0.5, -0.5)).rgb, brightness);
    float c = dot(Near(vec2(-0.5, 0.5)).rgb, brightness), d = dot(Near(vec2(0.5, 0.5)).rgb, brightness);
    vec2 along = vec2(c + d - a - b, a + c - b - d);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.06), -4.0, 4.0) * 0.28;
    color = 0.5 * (Near(along) + Near(-along));
#else
    color = Near(vec2(0.0));
#endif
    color *= alpha * clamp(0.5 + clipRadius - length(max(abs(gl_FragCoord.xy - clip.xy) - clip.zw, 0.0)), 0.0, 1.0);
}
)";
}

Studio& Views::TheStudio()
{
    if (!_studio)
    {
        _plain.emplace(kViewVertexLines, std::string("#define FILTERED 0") + kViewFragmentLines);
        _filtered.emplace(kViewVertexLines, std::string("#define FILTERED 1") + kViewFragmentLines);
        _studio.emplace();
    }
    return *_studio;
}

void Views::ShootAll(std::span<const DrawList::Entry> entries, glm::ivec2 screen)
{
    std::vector<Take> old = std::exchange(_takes, {});
    for (const DrawList::Entry& entry : entries)
    {
        const auto* view = std::get_if<DrawList::View>(&entry.what);
        if (!view || entry.alpha <= 0)
            continue;
        const space::Shot& shot = *view->shot;
        const glm::vec2 wanted = glm::round(Whole(view->bounds).Size() * shot.resolution);
        if (!(wanted.x >= 1 && wanted.y >= 1))
            continue;
        const glm::ivec2 size = glm::ceil(wanted * std::min(kLargestFilm / std::max(wanted.x, wanted.y), 1.0f));
        const bool sampled = shot.smoothing == space::Smoothing::Sampled;

        const auto fits = [&](const Take& take) { return take.film && take.film->Fits(size, sampled); };
        auto reused = std::ranges::find_if(
            old, [&](const Take& take) { return fits(take) && take.size == size && take.shot && *take.shot == shot; });
        const bool isSame = reused != old.end();
        if (!isSame)
            reused = std::ranges::find_if(old, fits);
        _takes.push_back({view->shot, size,
                          reused != old.end()                     ? std::move(reused->film)
                          : _spare && _spare->Fits(size, sampled) ? std::move(_spare)
                                                                  : std::make_unique<Film>(size, sampled)});
        if (!isSame)
            _callCount += TheStudio().Shoot(shot, *_takes.back().film, size);
    }
    for (Take& take : old)
        if (take.film && take.film->Size() == screen)
            _spare = std::move(take.film);
}

void Views::Guarded(const std::function<void()>& work)
{
    try
    {
        work();
    }
    catch (const std::exception& error)
    {
        space::Driver::Refuse(error.what());
        _takes.clear();
    }
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
}

void Views::Shoot(std::span<const DrawList::Entry> entries, glm::ivec2 screen)
{
    _callCount = 0;
    Guarded([&] { ShootAll(space::Driver::Works() ? entries : entries.first(0), screen); });
    if (_studio)
        _studio->Tidy();
}

/// One thing that takes long is enough for a frame, and making what is announced was one.
void Views::Rehearse(glm::ivec2 screen)
{
    using space::Rehearsal;
    if (Rehearsal::IsOver() || Rehearsal::HasJustBegun())
        return;
    Guarded([&] {
        for (; !Rehearsal::IsOver(); Rehearsal::Done())
        {
            const space::Shot& shot = Rehearsal::Next();
            if (!space::Driver::Works())
                continue;
            const Film* film = FilmToSpoil(screen, shot.smoothing == space::Smoothing::Sampled);
            if (!film || !TheStudio().GetReady(shot, shot.items.back(), *film))
                return;
        }
    });
}

/// A film takes much memory, which some systems are slow to hand out the first time. So it is asked for in portions,
/// one a frame, and until then there is none.
const Film* Views::FilmToSpoil(glm::ivec2 screen, bool sampled)
{
    constexpr int kPortions = 16;
    for (Take& take : _takes)
        if (take.film && take.film->Fits(screen, sampled))
        {
            take.shot.reset();
            return take.film.get();
        }
    if (_spare && _spare->Fits(screen, sampled))
        return _spare.get();
    _spare.reset();
    auto film = std::make_unique<Film>(glm::ivec2(screen.x, std::max(screen.y * _portion / kPortions, 1)), sampled);
    film->Develop();
    if (_portion == kPortions)
        _spare = std::move(film);
    _portion = (_portion + 1) % (kPortions + 1);
    return nullptr;
}

void Views::Show(const DrawList::View& view, const Batch::Clip& clip, float alpha, glm::vec2 screen)
{
    const auto take = std::ranges::find(_takes, view.shot, &Take::shot);
    const glm::ivec2 low(clip.seen.low), size(clip.seen.Size());
    if (take == _takes.end() || size.x <= 0 || size.y <= 0)
        return;

    const Program& program = view.shot->smoothing == space::Smoothing::Filtered ? *_filtered : *_plain;
    const Bounds bounds = Whole(view.bounds);
    const glm::vec2 corner = bounds.low / screen, share = bounds.Size() / screen;
    const glm::vec2 pixel = 1.0f / glm::vec2(take->film->Size()), exposed = pixel * glm::vec2(take->size);
    const glm::vec2 middle = clip.own.Middle(), core = clip.own.Size() / 2.0f - clip.radius;
    program.Use();
    glUniform4f(program.Uniform("bounds"), corner.x, corner.y, share.x, share.y);
    glUniform2f(program.Uniform("exposed"), exposed.x, exposed.y);
    glUniform2f(program.Uniform("pixel"), pixel.x, pixel.y);
    glUniform4f(program.Uniform("clip"), middle.x, middle.y, core.x, core.y);
    glUniform1f(program.Uniform("clipRadius"), clip.radius > 0 ? clip.radius : 1);
    glUniform1f(program.Uniform("alpha"), std::min(alpha, 1.0f));
    take->film->BindPicture();
    glBindVertexArray(0);
    glEnable(GL_SCISSOR_TEST);
    glScissor(low.x, low.y, size.x, size.y);
    glDrawArrays(GL_TRIANGLE_STRIP, 0, 4);
    glDisable(GL_SCISSOR_TEST);
    ++_callCount;
}
}
