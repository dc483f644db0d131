#pragma once
#include "engine/math/Color.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Makes its object's renderer differ from others that share its material.
class MaterialPropertyBlockTest : public Component {
public:
    /// Sets "_Color" to a random colour whose hue, saturation and value lie between those of the two.
    bool setColor = false;
    Color MinColor{0, 0, 0}, MaxColor;
    float ExponentialOffset = 0; // written as "_Offset"
    BOOST_DESCRIBE_CLASS(MaterialPropertyBlockTest, (Component), (setColor, MinColor, MaxColor, ExponentialOffset), (),
                         ())

private:
    void Started() override;
};

} // namespace Korvane::Client
