#include "engine/animation/AnimatorController.h"

namespace Engine {

void AnimatorController::Loaded() {
    std::vector<std::string_view> names;
    for (const auto& [state, what] : states) names.push_back(state);
    const auto check = [&](const std::vector<Transition>& ways) {
        for (const auto& way : ways)
            if (!states.contains(way.to))
                throw ContentError("there is no state \"" + way.to + "\"" + DidYouMean(way.to, names));
    };
    check(transitions);
    for (auto& [state, what] : states) {
        check(what.transitions);
        if (!what.animation) what.animation = std::make_shared<Timeline>();
    }
}

} // namespace Engine

void Common::JsonCodec<Engine::Range>::Read(const json::value& from, Engine::Range& to, const Place& place) {
    if (const auto* flag = from.if_bool()) {
        to = *flag ? Engine::Range{0.5f, 1e9f} : Engine::Range{-0.5f, 0.5f};
    } else if (from.is_array()) {
        std::vector<float> ends;
        ReadJson(from, ends, place);
        if (ends.size() != 2) throw ContentError(place, "[from, to] is expected here");
        to = {ends[0], ends[1]};
    } else {
        ReadJson(from, to.from, place);
        to.to = to.from;
    }
}
