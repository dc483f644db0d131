#include "engine/render/gl/Texture.h"
#include "engine/render/gl/Commands.h"
#include "engine/render/gl/Window.h"
#include <GLES3/gl3.h>
#include <bit>
#include <string_view>

namespace Engine::Gl {

/// Uploads may happen while a draw's textures are being bound, so they use a unit that no shader reads.
constexpr int UploadUnit = 15;
constexpr Handle::Name WindowFramebuffer;

static GLenum ColorFormat(bool halfFloat) { return halfFloat ? GL_RGBA16F : GL_RGBA8; }

/// Mesa's software driver keeps what a pass has drawn with, also deleted textures, until another pass reuses its scene.
/// It adds a scene whenever all others are waiting, and most lie idle afterwards. So only the last pass may wait.
static void WaitForEarlierPasses() {
    static thread_local const bool isNeeded = [] {
        const auto name = reinterpret_cast<const char*>(glGetString(GL_RENDERER)); // null once the context is lost
        return name && std::string_view(name).contains("llvmpipe");
    }();
    static thread_local GLsync earlier = nullptr;
    if (!isNeeded) return;
    const auto last = glFenceSync(GL_SYNC_GPU_COMMANDS_COMPLETE, 0);
    if (earlier) glClientWaitSync(earlier, GL_SYNC_FLUSH_COMMANDS_BIT, GL_TIMEOUT_IGNORED), glDeleteSync(earlier);
    earlier = last;
}

static void BindFramebuffer(Handle::Name framebuffer) {
    Enqueue([framebuffer] {
        WaitForEarlierPasses();
        glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    });
}

static void Blit(Handle::Name source, const Rect& from, Handle::Name destination, const Rect& to) {
    SetScissor(to);
    Enqueue([=] {
        glBindFramebuffer(GL_READ_FRAMEBUFFER, source);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, destination);
        glBlitFramebuffer(from.min.x, from.min.y, from.max().x, from.max().y, to.min.x, to.min.y, to.max().x,
                          to.max().y, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    });
}

Texture::Texture(glm::ivec2 size, const Options& options)
    : _size(size), _options(options), _texture(Handle::Create<glGenTextures, glDeleteTextures>()) {
    Bind(UploadUnit);
    Enqueue([size, options] {
        const int levels = options.mipmaps ? std::bit_width(unsigned(std::max(size.x, size.y))) : 1;
        glTexStorage2D(GL_TEXTURE_2D, levels, ColorFormat(options.halfFloat), size.x, size.y);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, options.mipmaps ? GL_LINEAR_MIPMAP_NEAREST : GL_LINEAR);
        for (const GLenum axis : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, axis, options.repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
    });
}

void Texture::Upload(Bitmap bitmap, glm::ivec2 at, int mipLevel) {
    Bind(UploadUnit);
    Enqueue([=, bitmap = std::move(bitmap)] {
        glTexSubImage2D(GL_TEXTURE_2D, mipLevel, at.x, at.y, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE,
                        bitmap.pixels.data());
    });
}

void Texture::Clear() {
    Enqueue([own = framebuffer()] {
        GLint previous = 0;
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &previous);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, own);
        glDisable(GL_SCISSOR_TEST);
        glClearColor(0, 0, 0, 0);
        glClear(GL_COLOR_BUFFER_BIT);
        glEnable(GL_SCISSOR_TEST);
        glBindFramebuffer(GL_DRAW_FRAMEBUFFER, previous);
    });
}

Bitmap Texture::Read() {
    Bitmap bitmap(_size.x, _size.y);
    BindAsTarget();
    EnqueueAndWait(
        [&] { glReadPixels(0, 0, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE, bitmap.pixels.data()); });
    return bitmap;
}

void Texture::Bind(int unit) const {
    Enqueue([unit, texture = _texture.name()] {
        glActiveTexture(GL_TEXTURE0 + unit);
        glBindTexture(GL_TEXTURE_2D, texture);
    });
}

Handle::Name Texture::framebuffer() {
    if (!_framebuffer) {
        _framebuffer = Handle::Create<glGenFramebuffers, glDeleteFramebuffers>();
        Enqueue([framebuffer = _framebuffer.name(), texture = _texture.name()] {
            glBindFramebuffer(GL_READ_FRAMEBUFFER, framebuffer);
            glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
        });
    }
    return _framebuffer.name();
}

void Texture::BindAsTarget() { BindFramebuffer(framebuffer()); }

void Texture::CopyTo(Texture& destination) {
    Blit(framebuffer(), {vec2(0), vec2(_size)}, destination.framebuffer(), {vec2(0), vec2(destination.size())});
}

void Texture::CopyToWindow(const Window& window, vec2 windowSize, vec2 origin) {
    Enqueue([=, &window, own = framebuffer(), size = vec2(_size)] {
        const vec2 currentSize = window.pixelSize(), scale = currentSize / windowSize;
        if (size != windowSize) {
            BindFramebuffer(WindowFramebuffer);
            Gl::Clear({vec2(0), currentSize}, Color{0, 0, 0, 1});
        }
        Blit(own, {vec2(0), size}, WindowFramebuffer, {glm::round(origin * scale), glm::round(size * scale)});
    });
}

// ---- multisampling

MultisampleTarget::MultisampleTarget(const Texture& like)
    : _size(like.size()), _halfFloat(like.options().halfFloat),
      _framebuffer(Handle::Create<glGenFramebuffers, glDeleteFramebuffers>()) {
    BindAsTarget();
    const auto attach = [&](GLenum attachment, GLenum format) {
        auto buffer = Handle::Create<glGenRenderbuffers, glDeleteRenderbuffers>();
        Enqueue([=, buffer = buffer.name(), size = _size, colorFormat = ColorFormat(_halfFloat)] {
            GLint maxSamples = 0;
            glGetInternalformativ(GL_RENDERBUFFER, colorFormat, GL_SAMPLES, 1, &maxSamples);
            glBindRenderbuffer(GL_RENDERBUFFER, buffer);
            glRenderbufferStorageMultisample(GL_RENDERBUFFER, std::min(maxSamples, 4), format, size.x, size.y);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, attachment, GL_RENDERBUFFER, buffer);
        });
        return buffer;
    };
    _color = attach(GL_COLOR_ATTACHMENT0, ColorFormat(_halfFloat));
    _depth = attach(GL_DEPTH_ATTACHMENT, GL_DEPTH_COMPONENT24);
}

bool MultisampleTarget::Matches(const Texture& texture) const {
    return texture.size() == _size && texture.options().halfFloat == _halfFloat;
}

void MultisampleTarget::BindAsTarget() { BindFramebuffer(_framebuffer.name()); }

void MultisampleTarget::Resolve(const Rect& pixels, Texture& destination) {
    Blit(_framebuffer.name(), pixels, destination.framebuffer(), pixels);
}

} // namespace Engine::Gl
