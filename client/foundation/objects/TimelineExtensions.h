#pragma once
#include "engine/animation/timeline/Timeline.h"

namespace Korvane::Client {
using namespace Engine;

/// A clip that only marks a time range of a timeline.
struct MarkerAsset : ClipAsset {
    std::unique_ptr<ClipBehaviour> Make(const ClipContext&) const override { return std::make_unique<ClipBehaviour>(); }
    BOOST_DESCRIBE_CLASS(MarkerAsset, (ClipAsset), (), (), ())
};
/// Its end is the end of the ability, even if the timeline continues.
struct TimelineDurationAsset : MarkerAsset {
    BOOST_DESCRIBE_CLASS(TimelineDurationAsset, (MarkerAsset), (), (), ())
};
/// The part of the ability that auto combat plays.
struct AutoCombatDurationAsset : MarkerAsset {
    bool RangedAttack = false, Defensive = false;
    BOOST_DESCRIBE_CLASS(AutoCombatDurationAsset, (MarkerAsset), (RangedAttack, Defensive), (), ())
};

/// Holds the markers; those on other tracks do not count.
struct TimelineDurationTrack : Track {
    BOOST_DESCRIBE_CLASS(TimelineDurationTrack, (Track), (), (), ())
};

/// An ability's timing, in seconds.
struct TimelineData {
    double Duration = 0, AutoCombatStart = 0, AutoCombatDuration = 0;
    bool RangedAttack = false, Defensive = false;
};
/// Reads the last marker of each kind; without markers the duration is the timeline's length.
TimelineData GetKorvaneData(const Timeline& timeline);

} // namespace Korvane::Client
