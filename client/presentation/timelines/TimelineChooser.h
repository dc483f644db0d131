#pragma once
#include "engine/animation/timeline/TimelinePlayer.h"
#include "engine/scene/Callback.h"

namespace Engine {
class CameraBrain;
}

namespace Korvane::Client {
using namespace Engine;

class TargetView;

/// A timeline that plays whenever an animator trigger of this name is set on the character.
struct TimelineAnimationOverride {
    std::string _triggerName;
    std::shared_ptr<const Timeline> _timeLine;
    bool MatchesString(std::string_view trigger) const { return trigger == _triggerName; }
};
BOOST_DESCRIBE_STRUCT(TimelineAnimationOverride, (), (_triggerName, _timeLine))

/// Holds a character's timelines and plays the one that the battle asks for. A new request replaces the running
/// timeline; all waiting routines end when the player stops.
class TimelineChooser : public Component {
public:
    using TimelineRef = std::shared_ptr<const Timeline>;

    /// The targets of the ability that is being shown; cleared when it ends.
    std::vector<Ref<TargetView>> AbilityTargets;
    void SetTargets(std::vector<Ref<TargetView>> abilityTargets) { AbilityTargets = std::move(abilityTargets); }
    /// The camera tracks of later timelines are bound to this brain.
    void SetCameraBrain(const Ref<CameraBrain>& brain) { _cameraBrain = brain; }

    /// 1 to 4 play that ability, 5 the passive, any other index the attack. An ability without a timeline ends at once.
    Routine PlayAbilityTimeline(int abilityIndex, Callback onCompleted = {});
    Routine PlayAttackAbility() { return PlayTimeline(_attackTimeline, {}); }
    Routine PlayPassiveAbility() { return PlayTimeline(_passiveTimeline, {}); }
    /// Counts from 0.
    Routine PlayAbilityIndex(std::size_t timelineIndex);
    void PlayLandingAbility(Callback completed, bool isShortVersion);
    /// Does nothing unless an override has this name.
    void PlayTimelineAnimationTriggerOverride(std::string_view triggerName);
    void PlayTimeline(TimelineRef timeline) { Start(PlayTimeline(std::move(timeline), {})); }
    Routine PlayTimeline(TimelineRef timeline, Callback completed);

    /// The player; it is taken from this object, or added to it, if the template names none.
    TimelinePlayer& Director();
    const TimelineRef& AttackTimeline() const { return _attackTimeline; }
    const TimelineRef& PassiveTimeline() const { return _passiveTimeline; }
    const TimelineRef& LandingTimeline() const { return _landingTimeline; }
    const TimelineRef& ShortLandingTimeline() const { return _shortLandingTimeline; }
    const std::vector<TimelineRef>& AbilityTimelines() const { return _abilityTimelines; }
    const std::vector<TimelineAnimationOverride>& TimeLineOverrides() const { return _timelineOverrides; }
    /// Every timeline that it may play.
    std::vector<TimelineRef> AllTimelines() const;

    BOOST_DESCRIBE_CLASS(TimelineChooser, (Component), (), (),
                         (_attackTimeline, _passiveTimeline, _abilityTimelines, _landingTimeline, _shortLandingTimeline,
                          _timelineOverrides, _director))

private:
    void ResolveUltimateCameraBindings();

    TimelineRef _attackTimeline, _passiveTimeline;
    std::vector<TimelineRef> _abilityTimelines;
    TimelineRef _landingTimeline, _shortLandingTimeline;
    std::vector<TimelineAnimationOverride> _timelineOverrides;
    Ref<TimelinePlayer> _director;
    Ref<CameraBrain> _cameraBrain;
};

} // namespace Korvane::Client
