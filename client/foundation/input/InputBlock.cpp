#include "client/foundation/input/InputBlock.h"
#include "engine/frame/RunningComponents.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {
using namespace Engine;

bool InputBlock::IsAnyShown() {
    bool isShown = false;
    RunningComponents<InputBlock>::ForEach([&](const InputBlock& block) {
        const auto canvas = block.object().GetInParents<Canvas>();
        isShown |= canvas && canvas->running();
    });
    return isShown;
}

void InputBlock::Enabled() { RunningComponents<InputBlock>::Add(*this); }
void InputBlock::Disabled() { RunningComponents<InputBlock>::Remove(*this); }

} // namespace Korvane::Client
