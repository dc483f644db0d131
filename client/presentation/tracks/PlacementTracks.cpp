/*
 * Blends position clips and screen-element clips into one pose per frame. References are resolved
 * in Prepare, before mixing, so Mix only reads the current positions of both ends. Sums are not
 * divided by the total weight.
 */
#include "client/presentation/tracks/PlacementTracks.h"

namespace Korvane::Client {

void PositionControlAsset::Prepare(PositionControlBehaviour& copy, const ClipContext& context) const {
    copy.from = context.Resolve(from);
    copy.to = context.Resolve(to);
}

void PositionControlTrack::Mix(SceneObject& bound, Inputs inputs) const {
    vec3 sum(0);
    ForEachInput<PositionControlBehaviour>(inputs, [&](const auto& clip) {
        // A clip lacking either end adds nothing, and its weight is not shared among the others.
        if (clip.from && clip.to)
            sum += clip.weight * Lerp(clip.from->WorldPosition(), clip.to->WorldPosition(), clip.progress);
    });
    bound.SetWorldPosition(sum);
}

void UiControlTrack::Mix(SceneObject& bound, Inputs inputs) const {
    constexpr vec2 PixelsPerPercent(1920 / 100.f, 1080 / 100.f);
    vec2 position(0);
    vec3 scale(0), rotation(0);
    float weights = 0;
    ForEachInput<UiControlBehaviour>(inputs, [&](const auto& clip) {
        // With PercentagePosition (50, 50) and no offset, this gives (960, 540).
        position += clip.weight * (clip.PercentagePosition * PixelsPerPercent + clip.OffsetPosition);
        scale += clip.weight * clip.Scale;
        rotation += clip.weight * clip.Rotation;
        weights += clip.weight;
    });
    // The cast truncates: a total of 0.99 leaves the element untouched, 1.0 applies the sums.
    if (int(weights) != 1) return;
    bound.SetAnchoredPosition(position);
    bound.scale = scale;
    bound.angles = rotation;
}

} // namespace Korvane::Client
