#pragma once
#include "engine/animation/Timeline.h"

namespace Korvane::Client {
using namespace Engine;

/// A clip that only marks a stretch of a timeline.
struct MarkerAsset : ClipAsset {
    std::unique_ptr<ClipBehaviour> Make(const ClipContext&) const override { return std::make_unique<ClipBehaviour>(); }
    BOOST_DESCRIBE_CLASS(MarkerAsset, (ClipAsset), (), (), ())
};
/// An ability is over at its end, whatever the timeline still shows.
struct TimelineDurationAsset : MarkerAsset {
    BOOST_DESCRIBE_CLASS(TimelineDurationAsset, (MarkerAsset), (), (), ())
};
/// What an automatic battle shows of the ability.
struct AutoCombatDurationAsset : MarkerAsset {
    bool RangedAttack = false, Defensive = false;
    BOOST_DESCRIBE_CLASS(AutoCombatDurationAsset, (MarkerAsset), (RangedAttack, Defensive), (), ())
};

/// The seconds that an ability takes.
struct TimelineData {
    double Duration = 0, AutoCombatStart = 0, AutoCombatDuration = 0;
    bool RangedAttack = false, Defensive = false;
};
/// By the markers in the timeline, the last one of each kind; without them it is the timeline's length.
TimelineData GetKorvaneData(const Timeline& timeline);

} // namespace Korvane::Client
