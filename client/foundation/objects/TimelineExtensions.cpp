/*
 * Reads an ability's timing from marker clips on the duration tracks, starting from the timeline's
 * full length.
 */
#include "client/foundation/objects/TimelineExtensions.h"

namespace Korvane::Client {

TimelineData GetKorvaneData(const Timeline& timeline) {
    TimelineData data{.Duration = timeline.length};
    for (const auto& track : timeline.tracks) {
        if (!dynamic_cast<const TimelineDurationTrack*>(track.get())) continue;
        for (const auto& clip : track->clips) {
            // A later marker overwrites an earlier one, in track and clip order.
            if (dynamic_cast<const TimelineDurationAsset*>(clip.asset.get())) data.Duration = clip.end();
            if (const auto* automatic = dynamic_cast<const AutoCombatDurationAsset*>(clip.asset.get())) {
                data.AutoCombatStart = clip.start;
                data.AutoCombatDuration = clip.duration;
                data.RangedAttack = automatic->RangedAttack;
                data.Defensive = automatic->Defensive;
            }
        }
    }
    // This has to follow the loop, as any clip may still change Duration. With no auto combat
    // marker and a Duration of 3, auto combat also lasts 3 seconds.
    if (data.AutoCombatDuration <= 0) data.AutoCombatDuration = data.Duration;
    return data;
}

} // namespace Korvane::Client
