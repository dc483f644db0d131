#include "engine/animation/animator/AnimatorController.h"

namespace Engine {

void AnimatorController::Loaded() {
    std::vector<std::string_view> names;
    for (const auto& [state, definition] : states) names.push_back(state);
    const auto check = [&](const std::vector<Transition>& list) {
        for (const auto& transition : list)
            if (!states.contains(transition.to))
                throw ContentError("there is no state \"" + transition.to + "\"" + DidYouMean(transition.to, names));
    };
    check(transitions);
    for (auto& [state, definition] : states) {
        check(definition.transitions);
        if (!definition.animation) definition.animation = std::make_shared<Timeline>();
    }
}

} // namespace Engine

void Common::JsonCodec<Engine::ParameterRange>::Read(const json::value& from, Engine::ParameterRange& to,
                                                     const JsonLocation& location) {
    if (const auto* flag = from.if_bool()) {
        to = *flag ? Engine::ParameterRange{0.5f, 1e9f} : Engine::ParameterRange{-0.5f, 0.5f};
    } else if (from.is_array()) {
        std::vector<float> ends;
        ReadJson(from, ends, location);
        if (ends.size() != 2) throw ContentError(location, "[from, to] is expected here");
        to = {ends[0], ends[1]};
    } else {
        ReadJson(from, to.from, location);
        to.to = to.from;
    }
}
