#include "engine/animation/timeline/Signals.h"
#include "engine/assets/Types.h"

namespace Engine {

std::unique_ptr<ClipBehaviour> SignalClip::Make(const ClipContext& context) const {
    return std::make_unique<InstantBehaviour>([receiver = context.bound->Get<SignalReceiver>(), signal = signal] {
        if (receiver && signal) receiver->On (*signal)();
    });
}

static const ComponentMethod* FindMethod(const ComponentType& type, std::string_view name) {
    const auto found = std::ranges::find(type.methods, name, &ComponentMethod::name);
    return found == type.methods.end() ? nullptr : &*found;
}

void CallClip::Loaded() {
    std::vector<std::string_view> names;
    for (const auto component : ComponentTypes::Names())
        for (const auto& each : ComponentTypes::Find(component)->methods) names.push_back(each.name);
    if (std::ranges::find(names, method) == names.end())
        throw ContentError("no component has a method \"" + method + "\"" + DidYouMean(method, names));
}

std::unique_ptr<ClipBehaviour> CallClip::Make(const ClipContext& context) const {
    return std::make_unique<InstantBehaviour>([owner = Ref<SceneObject>(context.owner), this] {
        bool called = false;
        owner->VisitComponents([&](Component& component) {
            const auto* found = called || !component.type() ? nullptr : FindMethod(*component.type(), method);
            if (!found) return;
            called = true;
            found->call(component, argument);
        });
        if (!called) throw ContentError("\"" + owner->name + "\" has no component with a method \"" + method + "\"");
    });
}

} // namespace Engine
