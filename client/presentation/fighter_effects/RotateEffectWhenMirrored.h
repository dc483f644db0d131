#pragma once
#include "common/json/Describe.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;

/// Replaces the default mirroring of a particle system on the enemies' side.
class RotateEffectWhenMirrored : public Component {
public:
    enum class RotationMethod { None, Rotate180AlongY };
    DESCRIBE_NESTED_ENUM(RotationMethod, None, Rotate180AlongY)

    void Rotate() const;
    BOOST_DESCRIBE_CLASS(RotateEffectWhenMirrored, (Component), (), (), (_rotationMethod, _flipX))

private:
    RotationMethod _rotationMethod = RotationMethod::None;
    bool _flipX = false; // mirrors the particles' sprite
};

} // namespace Korvane::Client
