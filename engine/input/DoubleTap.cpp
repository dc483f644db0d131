#include "engine/input/DoubleTap.h"
#include "engine/render/Screen.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

/// Quick presses on one spot, and what has opened since the first of them.
struct PressSeries {
    static constexpr double LongestPause = 0.5, LongestWait = 1; // seconds
    struct Opened {
        Ref<SceneObject> object;
        double time;
    };

    double lastPress = -LongestPause;
    vec2 pixel{0};
    std::vector<Opened> opened;

    static PressSeries& Get() { return World::Get().Singleton<PressSeries>(); }
    bool MayGoOn() const { return World::Get().realTime < lastPress + LongestPause; }
};

void IgnoreDoubleTap(SceneObject& opened) {
    if (auto& series = PressSeries::Get(); series.MayGoOn()) series.opened.push_back({opened, World::Get().realTime});
}

bool IsDoubleTapOnOpened(const SceneObject* target, vec2 pixel) {
    auto& series = PressSeries::Get();
    const double now = World::Get().realTime;
    const float reach = Screen::Get().size().y / 18;
    if (!series.MayGoOn() || glm::distance(pixel, series.pixel) >= reach) series.opened.clear();
    series.lastPress = now;
    series.pixel = pixel;
    return target && std::ranges::any_of(series.opened, [&](const PressSeries::Opened& each) {
               return each.object && now < each.time + PressSeries::LongestWait && target->IsInSubtreeOf(*each.object);
           });
}

} // namespace Engine
