#include "engine/ui/ShrinkToFit.h"
#include "engine/ui/Graphic.h"

namespace Engine {

void ShrinkToFit::LateUpdated() {
    const float textWidth = object().Get<Label>()->PreferredSize(0).x;
    object().scale = vec3(textWidth > width ? width / textWidth : 1);
}

} // namespace Engine
