#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Animates won stars: the first pops up large, then all burst out to a ring and fly to one destination.
class StarsFlySequence : public Component {
public:
    /// In the space of this object. It applies to the stars started afterwards.
    void SetDestination(vec3 destination) { _starDestination = destination; }
    /// Starts one star of several; call it for each index from 0. The star stays below this object afterwards.
    void PlayStarSequence(int index, int numberOfStars);

    /// That star's place on a ring around the centre, clockwise from the top.
    vec3 GetPointWithinCircle(int index, vec3 center, float radius) const;
    /// The same with a random radius.
    vec3 GetPointWithinRadius(int index, vec3 center, float minRadius, float maxRadius) const;

    BOOST_DESCRIBE_CLASS(StarsFlySequence, (Component), (), (),
                         (_starPrefab, _starDestination, _starSpreadRadiusMin, _starSpreadRadiusMax,
                          _starScaleMinFactor, _starScaleMaxFactor, _starShrinkBeforeExplosionDuration,
                          _scaleFirstStarDuration, _starMoveToExplosionPosDuration, _starIntervalBeforeMoveToBPButton))

private:
    Template<SceneObject> _starPrefab;
    vec3 _starDestination{560, 100, 0};
    float _starSpreadRadiusMin = 100, _starSpreadRadiusMax = 200;
    float _starScaleMinFactor = 0.5f, _starScaleMaxFactor = 3;
    float _starShrinkBeforeExplosionDuration = 0.2f, _scaleFirstStarDuration = 0.7f;
    float _starMoveToExplosionPosDuration = 0.3f, _starIntervalBeforeMoveToBPButton = 0.3f;
    int _numberOfStars = 0;
};

} // namespace Korvane::Client
