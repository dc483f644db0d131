#include "engine/input/DoubleTap.h"
#include "engine/render/Screen.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

struct LastPress {
    static constexpr double DoubleTapTime = 0.5;

    double time = -DoubleTapTime;
    vec2 pixel{0};
    std::vector<Ref<SceneObject>> opened; // since then

    static LastPress& Get() { return World::Get().Singleton<LastPress>(); }
    bool IsRecent() const { return World::Get().realTime < time + DoubleTapTime; }
};

void IgnoreDoubleTap(SceneObject& opened) {
    if (auto& press = LastPress::Get(); press.IsRecent()) press.opened.emplace_back(opened);
}

bool IsDoubleTapOnOpened(const SceneObject* target, vec2 pixel) {
    auto& last = LastPress::Get();
    const float reach = Screen::Get().size().y / 18;
    const bool isDoubleTap = target && last.IsRecent() && glm::distance(pixel, last.pixel) < reach;
    const auto isHit = [&](const Ref<SceneObject>& each) { return each && target->IsInSubtreeOf(*each); };
    if (isDoubleTap && std::ranges::any_of(last.opened, isHit)) return true;
    last = {World::Get().realTime, pixel};
    return false;
}

} // namespace Engine
