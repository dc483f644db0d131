#pragma once
#include "engine/scene/Transform.h"
#include <optional>

namespace Engine {

/// A transform's "has changed" flag, kept by its reader: transforms are written directly and record nothing. It is set
/// at first, and whenever the world pose differs from the one at the last `Clear`.
class TransformChange {
public:
    bool HasChanged(const Transform& transform) const { return _seen != transform.WorldPose(); }
    void Clear(const Transform& transform) { _seen = transform.WorldPose(); }

private:
    std::optional<Pose> _seen;
};

} // namespace Engine
