#pragma once
#include "engine/render/gl/RenderThread.h"

/// This folder is the only one that knows OpenGL. Its objects must be destroyed before their `Context`. They belong to
/// the thread that records, and make their OpenGL calls through `Enqueue`.
namespace Engine::Gl {

/// Owns an OpenGL object. Creating and deleting it are commands, so it outlives all commands that use it.
class Handle {
public:
    using Deleter = void (*)(unsigned name);
    Handle() = default;
    Handle(unsigned name, Deleter deleter) : _name(std::make_unique<unsigned>(name)), _deleter(deleter) {}
    Handle(Handle&&) = default;
    Handle& operator=(Handle other) noexcept {
        std::swap(_name, other._name), std::swap(_deleter, other._deleter);
        return *this;
    }
    ~Handle() {
        if (_name) Enqueue([name = std::move(_name), deleter = _deleter] { deleter(*name); });
    }

    /// Creates an object with a pair of functions such as glGenBuffers and glDeleteBuffers.
    template <auto Generate, auto Delete> static Handle Create() {
        Handle handle(0, [](unsigned name) { Delete(1, &name); });
        Enqueue([name = handle._name.get()] { Generate(1, name); });
        return handle;
    }
    explicit operator bool() const { return _name != nullptr; }

    /// For commands to capture. Only they may read it, because the object may not have been created before they run.
    struct Name {
        const unsigned* value = nullptr;
        operator unsigned() const { return value ? *value : 0; }
    };
    Name name() const { return {_name.get()}; }

private:
    std::unique_ptr<unsigned> _name;
    Deleter _deleter = nullptr;
};

} // namespace Engine::Gl
