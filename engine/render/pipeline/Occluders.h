#pragma once
#include "engine/math/Math.h"
#include <vector>

namespace Engine {

/// The opaque rectangles of a draw list, for cutting what they hide out of the quads that are drawn before them.
class Occluders {
public:
    /// In pixels. Hiding less does not pay for the additional triangles.
    static constexpr float MinArea = 64 * 64;

    void Clear() { _occluders.clear(); }
    /// The command at that index hides a rectangle of whole pixels from the commands before it in the same group.
    /// `group` is any number that identifies the group. Add them in the order of the commands.
    void Add(std::size_t command, int group, const Rect& pixels);
    bool AnyAfter(std::size_t command) const { return !_occluders.empty() && _occluders.back().command > command; }
    /// Rectangles that cover all that stays visible of a command's rectangle. Valid until the next call.
    const std::vector<Rect>& VisibleParts(std::size_t command, int group, const Rect& pixels);

private:
    struct Occluder {
        std::size_t command;
        int group;
        Rect pixels;
    };
    std::vector<Occluder> _occluders;
    std::vector<Rect> _parts, _remaining;
};

} // namespace Engine
