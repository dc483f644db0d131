#include "engine/input/DoubleTap.h"
#include "engine/input/Input.h"
#include "engine/render/Screen.h"
#include <algorithm>
#include <glm/geometric.hpp>

namespace Engine {

/// Quick presses on one spot, and what has opened since the first of them. Times are those of `Input::time`.
struct PressSeries {
    static constexpr double LongestPause = 0.5, LongestWait = 1; // seconds
    struct Opened {
        Ref<SceneObject> object;
        double time;
        double drawn = std::numeric_limits<double>::infinity(); // since when the player has been able to see it
    };

    double lastPress = -LongestPause;
    vec2 pixel{0};
    std::vector<Opened> opened;
    Subscription drawing = World::Get().DrawingBegins.Subscribe([this] {
        for (auto& each : opened) each.drawn = std::min(each.drawn, Input::Now());
    });

    static PressSeries& Get() { return World::Get().Singleton<PressSeries>(); }
};

void IgnoreDoubleTap(SceneObject& opened) { PressSeries::Get().opened.push_back({opened, Input::Get().time}); }

bool IsDoubleTapOnOpened(const SceneObject* target, vec2 pixel) {
    auto& series = PressSeries::Get();
    const double now = Input::Get().time;
    const float reach = Screen::Get().size().y / 18;
    const bool goesOn =
        now < series.lastPress + PressSeries::LongestPause && glm::distance(pixel, series.pixel) < reach;
    std::erase_if(series.opened, [&](const PressSeries::Opened& each) {
        return now >= each.drawn && (!goesOn || now >= each.time + PressSeries::LongestWait);
    });
    series.lastPress = now;
    series.pixel = pixel;
    return target && std::ranges::any_of(series.opened, [&](const PressSeries::Opened& each) {
               return each.object && target->IsInSubtreeOf(*each.object);
           });
}

} // namespace Engine
