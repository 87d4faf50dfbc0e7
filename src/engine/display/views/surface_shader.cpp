#include "engine/display/views/surface_shader.h"

#include <cmath>
#include <epoxy/gl.h>
#include <fmt/format.h>
#include <glm/gtc/type_ptr.hpp>

namespace engine
{
namespace
{
using space::Material;
using Item = space::Shot::Item;

struct Feature
{
    const char* name;
    bool (*isNeeded)(const Item&);
};
constexpr Feature kFeatures[] = {
    {"SKINNED", [](const Item& item) { return !item.joints.empty(); }},
    {"COPIES", [](const Item& item) { return item.instances != nullptr; }},
    {"SWAYS",
     [](const Item& item) {
         return item.joints.empty() && (item.material.sway != glm::vec3(0) || item.material.lift != glm::vec3(0));
     }},
    {"DYED", [](const Item& item) { return item.material.dyes.has_value(); }},
    {"TEXTURED", [](const Item& item) { return !item.material.texture.picture.empty(); }},
    {"PRINT", [](const Item& item) { return !item.material.texture.picture.empty() && item.material.texture.isPrint; }},
    {"SOLID", [](const Item& item) { return item.material.blend == Material::Blend::Solid; }},
    {"CUT_OUT", [](const Item& item) { return item.material.blend == Material::Blend::CutOut; }},
    {"GLOW", [](const Item& item) { return item.material.blend == Material::Blend::Glow; }},
    {"PLAIN", [](const Item& item) { return item.material.shading == Material::Shading::Plain; }},
    {"FINE", [](const Item& item) { return item.material.shading == Material::Shading::Fine; }},
};

// Drawing in software pays for every pixel, so a surface without texture or fine shading is finished at its vertices.
constexpr const char* kSharedLines = R"(
precision highp float;
#define BY_PIXEL (TEXTURED == 1 || FINE == 1)
#define DYED_BY_PIXEL (DYED == 1 && TEXTURED == 1 && PRINT == 0)
uniform vec3 eye, toSun, sun, above, below, rim;
uniform vec4 haze, color;
uniform vec3 dyes[3];

vec3 LightOn(vec3 normal)
{
    float facing = max((dot(normal, toSun) + 0.2) / 1.2, 0.0); // a little round the corner, as on felt and skin
    return mix(below, above, 0.5 + 0.5 * normal.y) + sun * facing;
}

vec4 Finished(vec3 lit, float alpha, float hazy)
{
#if GLOW
    return vec4(lit * alpha * (1.0 - hazy), 0.0);
#elif SOLID || CUT_OUT
    return vec4(mix(lit, haze.rgb, hazy), 1.0);
#else
    return vec4(mix(lit, haze.rgb, hazy) * alpha, alpha);
#endif
}

#if BY_PIXEL || CUT_OUT
BETWEEN vec4 lightAndHaze;
BETWEEN vec2 texel;
#endif
#if FINE
BETWEEN vec3 facing, toEye;
#endif
#if DYED_BY_PIXEL
flat BETWEEN vec3 firstDye, secondDye;
#endif
BETWEEN vec4 surface;
)";

constexpr const char* kSurfaceVertexLines = R"(
layout(location = 0) in vec3 position;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec2 uv;
layout(location = 3) in vec4 tone;
layout(location = 4) in uvec4 joints;
layout(location = 5) in vec4 weights;
layout(location = 6) in vec4 copyPlace; // and heading
layout(location = 7) in vec4 copyScale; // and lag
layout(location = 8) in vec2 copyUv;
layout(location = 9) in vec4 copyTone;
layout(location = 10) in vec4 copySecondTone;
uniform mat4 projection, toWorld;
uniform mat3 normalToWorld;
uniform vec2 hazeRange;
uniform vec3 lift, sway;
uniform float swings;
#if SKINNED
uniform mat3x4 jointRows[MOST_JOINTS];
#endif

void main()
{
    vec3 at = position, way = normal, first = dyes[0], second = dyes[1];
    vec2 onPicture = uv;
    vec4 own = tone;
    float lag = weights.y;
#if COPIES
    lag += copyScale.w;
    onPicture += copyUv;
    first *= copyTone.rgb;
    second *= copySecondTone.rgb;
    own *= DYED == 1 ? vec4(1.0, 1.0, 1.0, copyTone.a) : copyTone;
#endif
#if SWAYS
    at += weights.x * (lift + sway * sin(6.2831853 * (swings - lag)));
#endif
#if COPIES
    float s = sin(radians(copyPlace.w)), c = cos(radians(copyPlace.w));
    mat3 turn = mat3(c, 0.0, -s, 0.0, 1.0, 0.0, s, 0.0, c);
    at = copyPlace.xyz + turn * (at * copyScale.xyz);
    way = turn * way;
#endif
#if SKINNED
    mat3x4 rows = jointRows[joints.x] * weights.x + jointRows[joints.y] * weights.y;
    if (weights.z + weights.w > 0.0)
        rows += jointRows[joints.z] * weights.z + jointRows[joints.w] * weights.w;
    at = vec4(at, 1.0) * rows;
    way = vec4(way, 0.0) * rows;
#else
    at = (toWorld * vec4(at, 1.0)).xyz;
    way = normalToWorld * way;
#endif
    gl_Position = projection * vec4(at, 1.0);

#if DYED_BY_PIXEL
    firstDye = first;
    secondDye = second;
#elif DYED
    own.rgb = mat3(first, second, dyes[2]) * own.rgb;
#endif
#if !DYED_BY_PIXEL
    own *= color;
#endif
    vec3 light = PLAIN == 1 ? LightOn(normalize(way)) : vec3(1.0);
    float hazy = haze.a * smoothstep(hazeRange.x, hazeRange.y, distance(at, eye));
#if FINE
    facing = way;
    toEye = eye - at;
#endif
#if BY_PIXEL || CUT_OUT
    surface = own;
    texel = onPicture;
    lightAndHaze = vec4(light, hazy);
#else
    surface = Finished(own.rgb * light, own.a, hazy);
#endif
}
)";

constexpr const char* kSurfaceFragmentLines = R"(
uniform sampler2D picture;
uniform float gloss;
out vec4 result;

void main()
{
#if BY_PIXEL || CUT_OUT
    vec4 own = surface;
#if PRINT
    vec4 ink = texture(picture, texel);
    own = ink + own * (1.0 - ink.a);
#elif TEXTURED
    vec4 ink = texture(picture, texel);
    own *= vec4(ink.rgb / max(ink.a, 0.004), ink.a);
#endif
#if DYED_BY_PIXEL
    own = vec4(mat3(firstDye, secondDye, dyes[2]) * own.rgb, own.a) * color;
#endif
#if CUT_OUT
    if (own.a < 0.5)
        discard;
#endif
#if FINE
    vec3 normal = normalize(gl_FrontFacing ? facing : -facing), view = normalize(toEye);
    float edge = 1.0 - max(dot(normal, view), 0.0);
    vec3 lit = own.rgb * LightOn(normal) + rim * (edge * edge * edge) * (0.4 + own.rgb * 0.6) +
               sun * gloss * pow(max(dot(normal, normalize(view + toSun)), 0.0), 28.0);
#else
    vec3 lit = own.rgb * lightAndHaze.rgb;
#endif
    result = Finished(lit, own.a, lightAndHaze.a);
#else
    result = surface;
#endif
}
)";

std::string SourceOf(SurfaceShader::Features features, const char* between, const char* lines)
{
    std::string source = fmt::format("#define BETWEEN {}\n#define MOST_JOINTS {}\n", between, space::Mesh::kMostJoints);
    for (int bit = 0; const Feature& feature : kFeatures)
        source += fmt::format("#define {} {}\n", feature.name, features >> bit++ & 1);
    return source + kSharedLines + lines;
}

glm::vec3 Channels(Color color) { return {color.r, color.g, color.b}; }
void SetUniform(int place, glm::vec3 value) { glUniform3fv(place, 1, glm::value_ptr(value)); }
}

SurfaceShader::Features SurfaceShader::FeaturesOf(const Item& item)
{
    Features features = 0;
    for (int bit = 0; const Feature& feature : kFeatures)
        features |= Features{feature.isNeeded(item)} << bit++;
    return features;
}

SurfaceShader::SurfaceShader(Features features)
    : _program(SourceOf(features, "out", kSurfaceVertexLines), SourceOf(features, "in", kSurfaceFragmentLines))
{
}

void SurfaceShader::Use(const space::Shot& shot, const glm::mat4& projection) const
{
    const space::Light& light = shot.light;
    _program.Use();
    glUniformMatrix4fv(_program.Uniform("projection"), 1, false, glm::value_ptr(projection));
    SetUniform(_program.Uniform("eye"), shot.camera.position);
    SetUniform(_program.Uniform("toSun"), space::Normalised(light.toSun));
    SetUniform(_program.Uniform("sun"), Channels(light.sun));
    SetUniform(_program.Uniform("above"), Channels(light.above));
    SetUniform(_program.Uniform("below"), Channels(light.below));
    SetUniform(_program.Uniform("rim"), Channels(light.rim));
    glUniform2f(_program.Uniform("hazeRange"), light.hazeFrom, light.hazeTo);
}

void SurfaceShader::Show(const Item& item, const space::Shot& shot) const
{
    const Material& material = item.material;
    const Color color = material.color, haze = shot.light.haze;
    glUniform4f(_program.Uniform("color"), color.r, color.g, color.b, color.a);
    glUniform4f(_program.Uniform("haze"), haze.r, haze.g, haze.b, material.inHaze ? haze.a : 0);
    glUniform1f(_program.Uniform("gloss"), material.gloss);
    if (const auto& dyes = material.dyes)
    {
        const glm::vec3 channels[] = {Channels((*dyes)[0]), Channels((*dyes)[1]), Channels((*dyes)[2])};
        glUniform3fv(_program.Uniform("dyes"), 3, glm::value_ptr(channels[0]));
    }
    if (!item.joints.empty())
    {
        std::vector<glm::mat3x4> rows;
        for (const glm::mat4& joint : item.joints)
            rows.emplace_back(glm::transpose(joint));
        glUniformMatrix3x4fv(_program.Uniform("jointRows"), static_cast<int>(rows.size()), false,
                             glm::value_ptr(rows[0]));
        return;
    }
    const glm::mat3 normalToWorld = glm::transpose(glm::inverse(glm::mat3(item.toWorld)));
    glUniformMatrix4fv(_program.Uniform("toWorld"), 1, false, glm::value_ptr(item.toWorld));
    glUniformMatrix3fv(_program.Uniform("normalToWorld"), 1, false, glm::value_ptr(normalToWorld));
    SetUniform(_program.Uniform("lift"), material.lift);
    SetUniform(_program.Uniform("sway"), material.sway);
    glUniform1f(_program.Uniform("swings"), std::fmod(shot.seconds * material.swaysPerSecond, 1.0f));
}
}
