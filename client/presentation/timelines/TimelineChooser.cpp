/*
 * Turns requests for an ability, an attack, a landing or a trigger name into a timeline, and plays
 * it on one shared player. The ways to play meet in `PlayTimeline`, which loads the player, binds
 * the cameras, starts it and waits for its end before it reports completion.
 */
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/timelines/TimelinePlayerExtensions.h"
#include "engine/stage/VirtualCamera.h"

namespace Korvane::Client {

TimelinePlayer& TimelineChooser::Director() {
    // Looked up on first use and kept; a player is added only if the object has none.
    if (!_director) _director = object().Get<TimelinePlayer>();
    if (!_director) _director = object().Add<TimelinePlayer>();
    return *_director;
}

std::vector<TimelineChooser::TimelineRef> TimelineChooser::AllTimelines() const {
    auto all = _abilityTimelines;
    all.insert(all.end(), {_attackTimeline, _passiveTimeline, _landingTimeline, _shortLandingTimeline});
    for (const auto& each : _timelineOverrides) all.push_back(each._timeLine);
    // Slots without a timeline are dropped, but a timeline used in two slots is listed twice.
    std::erase(all, nullptr);
    return all;
}

Routine TimelineChooser::PlayAbilityTimeline(int abilityIndex, Callback onCompleted) {
    constexpr int PassiveIndex = 5;
    // Index 1 plays slot 0 and index 4 plays slot 3; 0 or 6 falls through to the attack.
    if (abilityIndex >= 1 && abilityIndex < PassiveIndex)
        co_await PlayAbilityIndex(abilityIndex - 1);
    else if (abilityIndex == PassiveIndex)
        co_await PlayPassiveAbility();
    else
        co_await PlayAttackAbility();
    // Cleared before the callback, so that targets which the callback sets for a next ability are
    // kept.
    AbilityTargets.clear();
    onCompleted();
}

Routine TimelineChooser::PlayAbilityIndex(std::size_t timelineIndex) {
    if (timelineIndex < _abilityTimelines.size()) co_await PlayTimeline(_abilityTimelines[timelineIndex], {});
}

void TimelineChooser::PlayLandingAbility(Callback completed, bool isShortVersion) {
    // A short landing that has no timeline falls back to the full one.
    const auto& timeline = isShortVersion && _shortLandingTimeline ? _shortLandingTimeline : _landingTimeline;
    Start(PlayTimeline(timeline, std::move(completed)));
}

void TimelineChooser::PlayTimelineAnimationTriggerOverride(std::string_view triggerName) {
    const auto found =
        std::ranges::find_if(_timelineOverrides, [&](const auto& each) { return each.MatchesString(triggerName); });
    // The overload with one argument starts the routine itself, so there is nothing to await.
    if (found != _timelineOverrides.end()) PlayTimeline(found->_timeLine);
}

Routine TimelineChooser::PlayTimeline(TimelineRef timeline, Callback completed) {
    auto& player = Director();
    player.time = 0;
    player.timeline = std::move(timeline);
    // Must follow the assignment above, since it reads the tracks of the player's current
    // timeline, and precedes `Play` so that the cameras are bound from the start.
    ResolveUltimateCameraBindings();
    player.Play();
    player.SetEnabled(true);
    co_await WaitUntilCompleted(player);
    completed();
}

void TimelineChooser::ResolveUltimateCameraBindings() {
    auto& player = Director();
    if (!_cameraBrain || !player.timeline) return;
    for (const auto& track : player.timeline->tracks)
        if (track->Target() == TrackTarget::CameraBrain) player.Bind(*track, _cameraBrain->object());
}

} // namespace Korvane::Client
