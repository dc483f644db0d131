#include "engine/render/gl/Texture.h"
#include "engine/render/gl/Commands.h"
#include <GLES3/gl3.h>
#include <bit>

namespace Engine::Gl {

/// Uploads may happen while a draw's textures are being bound, so they use a unit that no shader reads.
constexpr int UploadUnit = 15;

static GLenum ColorFormat(bool halfFloat) { return halfFloat ? GL_RGBA16F : GL_RGBA8; }

Texture::Texture(glm::ivec2 size, const Options& options)
    : _size(size), _options(options), _texture(Handle::Create<glGenTextures, glDeleteTextures>()) {
    Bind(UploadUnit);
    const int levels = options.mipmaps ? std::bit_width(unsigned(std::max(size.x, size.y))) : 1;
    glTexStorage2D(GL_TEXTURE_2D, levels, ColorFormat(options.halfFloat), size.x, size.y);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, options.mipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
    for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
        glTexParameteri(GL_TEXTURE_2D, axis, options.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
}

void Texture::Upload(const Bitmap& bitmap, glm::ivec2 at, int mipLevel) {
    Bind(UploadUnit);
    glTexSubImage2D(GL_TEXTURE_2D, mipLevel, at.x, at.y, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE,
                    bitmap.pixels.data());
}

void Texture::Clear() {
    GLint previous = 0;
    glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &previous);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, framebuffer());
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, previous);
}

Bitmap Texture::Read() {
    Bitmap bitmap(_size.x, _size.y);
    BindAsTarget();
    glReadPixels(0, 0, _size.x, _size.y, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data());
    return bitmap;
}

void Texture::Bind(int unit) const {
    glActiveTexture(GL_TEXTURE0 + unit);
    glBindTexture(GL_TEXTURE_2D, _texture);
}

unsigned Texture::framebuffer() {
    if (!_framebuffer) {
        _framebuffer = Handle::Create<glGenFramebuffers, glDeleteFramebuffers>();
        glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer);
        glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, _texture, 0);
    }
    return _framebuffer;
}

void Texture::BindAsTarget() { glBindFramebuffer(GL_FRAMEBUFFER, framebuffer()); }

void Texture::BlitTo(unsigned destination, glm::ivec2 origin, glm::ivec2 size) {
    glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, destination);
    glScissor(origin.x, origin.y, size.x, size.y);
    const auto end = origin + size;
    glBlitFramebuffer(0, 0, _size.x, _size.y, origin.x, origin.y, end.x, end.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void Texture::CopyTo(Texture& destination) { BlitTo(destination.framebuffer(), {0, 0}, destination.size()); }

void Texture::CopyToWindow(glm::ivec2 windowSize, glm::ivec2 origin) {
    if (windowSize != _size) {
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
        Gl::Clear({vec2(0), vec2(windowSize)}, Color{0, 0, 0, 1});
    }
    BlitTo(0, origin, _size);
}

// ---- multisampling

MultisampleTarget::MultisampleTarget(const Texture& like)
    : _size(like.size()), _halfFloat(like.options().halfFloat),
      _framebuffer(Handle::Create<glGenFramebuffers, glDeleteFramebuffers>()) {
    GLint maxSamples = 0;
    glGetInternalformativ(GL_RENDERBUFFER, ColorFormat(_halfFloat), GL_SAMPLES, 1, &maxSamples);
    BindAsTarget();
    const auto attach = [&](GLenum attachment, GLenum format) {
        auto buffer = Handle::Create<glGenRenderbuffers, glDeleteRenderbuffers>();
        glBindRenderbuffer(GL_RENDERBUFFER, buffer);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(maxSamples, 4), format, _size.x, _size.y);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
        return buffer;
    };
    _color = attach(GL_COLOR_ATTACHMENT0, ColorFormat(_halfFloat));
    _depth = attach(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
}

bool MultisampleTarget::Matches(const Texture& texture) const {
    return texture.size() == _size && texture.options().halfFloat == _halfFloat;
}

void MultisampleTarget::BindAsTarget() { glBindFramebuffer(GL_FRAMEBUFFER, _framebuffer); }

void MultisampleTarget::Resolve(const Rect& pixels, Texture& destination) {
    const glm::ivec2 min(pixels.min), max(pixels.max());
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, destination.framebuffer());
    glBindFramebuffer(GL_READ_FRAMEBUFFER, _framebuffer);
    glScissor(0, 0, _size.x, _size.y);
    glBlitFramebuffer(min.x, min.y, max.x, max.y, min.x, min.y, max.x, max.y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

} // namespace Engine::Gl
