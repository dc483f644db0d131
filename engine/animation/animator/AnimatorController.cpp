#include "engine/animation/animator/AnimatorController.h"

namespace Engine {

void AnimatorController::Loaded() {
    if (std::ranges::count(layers, nullptr)) throw ContentError("null is no layer");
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

std::vector<std::string> AnimatorController::Parameters() const {
    std::vector<std::string> names;
    const auto add = [&](const std::string& name) {
        if (!name.empty() && std::ranges::find(names, name) == names.end()) names.push_back(name);
    };
    const auto addConditions = [&](const std::vector<Transition>& list) {
        for (const auto& transition : list) {
            add(transition.trigger);
            for (const auto& [parameter, range] : transition.when) add(parameter);
        }
    };
    addConditions(transitions);
    for (const auto& [state, definition] : states) {
        add(definition.cycleOffset);
        addConditions(definition.transitions);
    }
    for (const auto& layer : layers) std::ranges::for_each(layer->Parameters(), add);
    return names;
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
