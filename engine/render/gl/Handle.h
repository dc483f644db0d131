#pragma once
#include <utility>

/// This folder is the only one that knows OpenGL. Its objects must be destroyed before their `Context`.
namespace Engine::Gl {

/// Owns an OpenGL object.
class Handle {
public:
    using Deleter = void (*)(unsigned id);
    Handle() = default;
    Handle(unsigned id, Deleter deleter) : _id(id), _deleter(deleter) {}
    Handle(Handle&& other) noexcept : _id(std::exchange(other._id, 0)), _deleter(other._deleter) {}
    Handle& operator=(Handle other) noexcept {
        std::swap(_id, other._id), std::swap(_deleter, other._deleter);
        return *this;
    }
    ~Handle() {
        if (_id) _deleter(_id);
    }

    /// Creates an object with a pair of functions such as glGenBuffers and glDeleteBuffers.
    template <auto Generate, auto Delete> static Handle Create() {
        unsigned id = 0;
        Generate(1, &id);
        return {id, [](unsigned id) { Delete(1, &id); }};
    }
    operator unsigned() const { return _id; }

private:
    unsigned _id = 0;
    Deleter _deleter = nullptr;
};

} // namespace Engine::Gl
