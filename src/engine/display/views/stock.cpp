#include "engine/display/views/stock.h"

#include "engine/display/pictures.h"

#include <algorithm>
#include <epoxy/gl.h>

namespace engine
{
static constexpr std::size_t kPictureBytesKept = 32 << 20; // beyond this, those longest unused go

template <class T>
static unsigned BufferOf(GLenum kind, const std::vector<T>& values)
{
    unsigned buffer = 0;
    glGenBuffers(1, &buffer);
    glBindBuffer(kind, buffer);
    glBufferData(kind, values.size() * sizeof(T), values.data(), GL_STATIC_DRAW);
    return buffer;
}

/// Half as wide and as high, each pixel the mean of four.
static Image Halved(const Image& image)
{
    Image half{std::max(image.width / 2, 1), std::max(image.height / 2, 1), {}};
    half.rgba.reserve(4 * static_cast<std::size_t>(half.width) * half.height);
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x)
        {
            const int right = std::min(2 * x + 1, image.width - 1), below = std::min(2 * y + 1, image.height - 1);
            const std::uint8_t *a = image.At(2 * x, 2 * y), *b = image.At(right, 2 * y), *c = image.At(2 * x, below),
                               *d = image.At(right, below);
            for (int channel = 0; channel < 4; ++channel)
                half.rgba.push_back((a[channel] + b[channel] + c[channel] + d[channel] + 2) / 4);
        }
    return half;
}

/// The smaller pictures are made here: in software the driver finishes all that it has begun before it makes them.
static void Upload(Image image)
{
    for (int level = 0;; ++level, image = Halved(image))
    {
        glTexImage2D(GL_TEXTURE_2D, level, GL_RGBA8, image.width, image.height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     image.rgba.data());
        if (image.width == 1 && image.height == 1)
            return;
    }
}

template <class T>
static Stock::Sphere SphereAround(const std::vector<T>& things)
{
    glm::vec3 low = things.front().position, high = low;
    for (const T& thing : things)
        low = glm::min(low, thing.position), high = glm::max(high, thing.position);
    return {(low + high) / 2.0f, glm::distance(low, high) / 2};
}

static void Release(const Stock::Geometry& geometry)
{
    glDeleteBuffers(1, &geometry.vertices);
    glDeleteBuffers(1, &geometry.triangles);
}
static void Release(const Stock::Copies& copies) { glDeleteBuffers(1, &copies.buffer); }

Stock::~Stock()
{
    for (const auto& [mesh, geometry] : _meshes)
        Release(geometry);
    for (const auto& [instances, copies] : _copies)
        Release(copies);
    for (const auto& [texture, picture] : _pictures)
        glDeleteTextures(1, &picture.texture);
}

const Stock::Geometry& Stock::Of(const space::SharedMesh& mesh)
{
    const auto [known, isNew] = _meshes.try_emplace(mesh);
    if (isNew)
        known->second = {BufferOf(GL_ARRAY_BUFFER, mesh->vertices), BufferOf(GL_ELEMENT_ARRAY_BUFFER, mesh->triangles),
                         SphereAround(mesh->vertices)};
    return known->second;
}

const Stock::Copies& Stock::Of(const space::SharedInstances& instances)
{
    const auto [known, isNew] = _copies.try_emplace(instances);
    Copies& copies = known->second;
    if (!isNew)
        return copies;
    copies = {BufferOf(GL_ARRAY_BUFFER, *instances), SphereAround(*instances)};
    for (const space::Instance& instance : *instances)
    {
        const glm::vec3 scale = glm::abs(instance.scale);
        copies.largestScale = std::max({copies.largestScale, scale.x, scale.y, scale.z});
    }
    return copies;
}

void Stock::Bind(const space::Texture& texture)
{
    Picture& picture = _pictures[texture];
    picture.usedIn = _frame;
    if (picture.texture)
        return glBindTexture(GL_TEXTURE_2D, picture.texture);

    Image image = Pictures::AtSize(texture.picture, texture.width, texture.height);
    if (image.IsEmpty())
        image = {1, 1, std::vector<std::uint8_t>(4, texture.isPrint ? 0 : 255)};
    glGenTextures(1, &picture.texture);
    glBindTexture(GL_TEXTURE_2D, picture.texture);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST);
    for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, edge, texture.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    _pictureBytes += picture.bytes = image.rgba.size();
    Upload(std::move(image));
}

void Stock::Tidy()
{
    const auto isLetGo = [](const auto& entry) {
        const bool expired = entry.first.expired();
        if (expired)
            Release(entry.second);
        return expired;
    };
    std::erase_if(_meshes, isLetGo);
    std::erase_if(_copies, isLetGo);

    while (_pictureBytes > kPictureBytesKept)
    {
        const auto oldest =
            std::ranges::min_element(_pictures, {}, [](const auto& entry) { return entry.second.usedIn; });
        if (oldest->second.usedIn == _frame)
            break;
        glDeleteTextures(1, &oldest->second.texture);
        _pictureBytes -= oldest->second.bytes;
        _pictures.erase(oldest);
    }
    ++_frame;
}
}
