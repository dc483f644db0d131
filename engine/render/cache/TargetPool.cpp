/*
 * Reuses render targets within a frame and across frames. `Acquire` marks a free target of exactly
 * the same size and format as taken, or creates one, and `Release` frees it for the next user.
 * `EndFrame` frees all of them and drops what has been idle too long.
 */
#include "engine/render/cache/TargetPool.h"
#include <algorithm>

namespace Engine {

std::shared_ptr<RenderTexture> TargetPool::Acquire(glm::ivec2 size, bool halfFloat) {
    size = glm::max(size, 1);
    auto found = std::ranges::find_if(_targets, [&](const auto& each) {
        return !each.acquired && each.target->fixedSize() == vec2(size) && each.target->halfFloat() == halfFloat;
    });
    if (found == _targets.end())
        found = _targets.insert(found, {std::make_shared<RenderTexture>(size.x, size.y, halfFloat)});
    found->idleFrames = 0, found->acquired = true;
    return found->target;
}

void TargetPool::Release(const RenderTexture& target) {
    for (auto& each : _targets) each.acquired &= each.target.get() != &target;
}

Gl::MultisampleTarget& TargetPool::MultisampledLike(const Gl::Texture& texture) {
    auto found = std::ranges::find_if(_multisampled, [&](const auto& each) { return each.target.Matches(texture); });
    // A list, unlike a vector, keeps the references returned earlier valid when an entry is added.
    if (found == _multisampled.end()) found = _multisampled.emplace(found, Gl::MultisampleTarget(texture));
    found->idleFrames = 0;
    return found->target;
}

void TargetPool::EndFrame() {
    const auto age = [](auto& entries) {
        constexpr int MaxIdleFrames = 8; // few, because resizing the window leaves a set of targets in each frame
        for (auto& each : entries) ++each.idleFrames, each.acquired = false;
        // The frame of the last use counts as the first, so an entry goes after eight further
        // frames without use.
        std::erase_if(entries, [](const auto& each) { return each.idleFrames > MaxIdleFrames; });
    };
    age(_targets), age(_multisampled);
}

} // namespace Engine
