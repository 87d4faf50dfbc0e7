#include "engine/display/views/film.h"

#include <epoxy/gl.h>
#include <stdexcept>

namespace engine
{
static constexpr int kSamples = 4; // every driver has these

Film::Film(glm::ivec2 size, bool sampled) : _size(size), _sampled(sampled)
{
    glGenTextures(1, &_picture);
    BindPicture();
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA8, size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);

    const auto begin = [](unsigned& frame) {
        glGenFramebuffers(1, &frame);
        glBindFramebuffer(GL_FRAMEBUFFER, frame);
    };
    const auto attach = [&](unsigned& buffer, GLenum format, GLenum role) {
        glGenRenderbuffers(1, &buffer);
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, sampled ? kSamples : 0, format, size.x, size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, role, GL_RENDERBUFFER, buffer);
    };
    begin(sampled ? _developed : _drawnInto);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _picture, 0);
    if (sampled)
    {
        begin(_drawnInto);
        attach(_samples, GL_RGBA8, GL_COLOR_ATTACHMENT0);
    }
    attach(_depth, GL_DEPTH_COMPONENT24, GL_DEPTH_ATTACHMENT);
    if (glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE)
        return;
    Release();
    throw std::runtime_error("The graphics driver has no room for a picture with depth");
}

Film::~Film() { Release(); }

void Film::Release()
{
    const unsigned frames[] = {_drawnInto, _developed}, buffers[] = {_depth, _samples};
    glDeleteFramebuffers(2, frames);
    glDeleteRenderbuffers(2, buffers);
    glDeleteTextures(1, &_picture);
}

bool Film::Fits(glm::ivec2 size, bool sampled) const
{
    constexpr int kMostWaste = 3; // times its size
    return sampled == _sampled && size.x <= _size.x && size.y <= _size.y &&
           _size.x * _size.y <= kMostWaste * size.x * size.y;
}

void Film::Expose(glm::ivec2 size) const
{
    glBindFramebuffer(GL_FRAMEBUFFER, _drawnInto);
    glViewport(0, 0, size.x, size.y);
}

void Film::Develop() const
{
    if (!_sampled)
        return;
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, _developed);
    glBlitFramebuffer(0, 0, _size.x, _size.y, 0, 0, _size.x, _size.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void Film::BindPicture() const { glBindTexture(GL_TEXTURE_2D, _picture); }
}
