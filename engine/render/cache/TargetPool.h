#pragma once
#include "engine/render/gl/Texture.h"
#include <list>

namespace Engine {

/// Temporary render targets. Those that have not been used for a while are released.
class TargetPool {
public:
    /// A target that nobody else has until it is released. Its contents are undefined.
    std::shared_ptr<RenderTexture> Acquire(glm::ivec2 size, bool halfFloat = false);
    void Release(const RenderTexture& target);
    /// Shared by all users, so it must be resolved before the next call.
    Gl::MultisampleTarget& MultisampledLike(const Gl::Texture& texture);
    /// Also releases all targets.
    void EndFrame();

private:
    template <class T> struct Entry {
        T target;
        int idleFrames = 0;
        bool acquired = false;
    };
    std::vector<Entry<std::shared_ptr<RenderTexture>>> _targets;
    std::list<Entry<Gl::MultisampleTarget>> _multisampled;
};

} // namespace Engine
