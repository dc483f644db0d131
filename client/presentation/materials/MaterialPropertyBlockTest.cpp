#include "client/presentation/materials/MaterialPropertyBlockTest.h"
#include "client/presentation/shading/ShaderIDs.h"
#include "engine/math/ColorSpaces.h"
#include "engine/math/VisualRandom.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {

void MaterialPropertyBlockTest::Started() {
    auto& values = object().Get<Renderer>()->values;
    values.floats["_Offset"] = ExponentialOffset;
    if (!setColor) return;
    const Hsv min = ToHsv(MinColor), max = ToHsv(MaxColor);
    Hsv random;
    for (const auto channel : {&Hsv::hue, &Hsv::saturation, &Hsv::value})
        random.*channel = VisualRandom::Between(min.*channel, max.*channel);
    values.colors[ShaderIDs::Color] = FromHsv(random);
}

} // namespace Korvane::Client
