#pragma once
#include "client/foundation/messages/ITinyMessage.h"
#include "engine/scene/SceneObject.h"
#include "model/heroes/Character.h"

namespace Engine {
class ParticleSystem;
class TimelinePlayer;
struct Timeline;
} // namespace Engine

namespace Korvane::Client {
using namespace Engine;

class ITinyMessengerService;
class RecolorableEffect;
struct LevelUpCompleteMessage;
struct LevelUpMessage;

/// Plays the effects around the hero of a studio who gains a level or a star.
class LevelUpEffect : public Component {
public:
    enum class Type { LevelUp, StarUp, Ascend };

    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }
    /// A star-up plays its first half; the second follows the next `LevelUpCompleteMessage`. `Ascend` shows nothing.
    void LevelUp(Type type);
    void SetColor(Model::CharacterColor heroColor);

    /// The handlers of the two messages, while the component is enabled.
    void PlayLevelUp(const LevelUpMessage& message);
    void PlayLevelUpComplete(const LevelUpCompleteMessage&);

    BOOST_DESCRIBE_CLASS(LevelUpEffect, (Component), (), (),
                         (_levelUpDirector, _particleSystem, _starUpDirector, _enterTimeline, _exitTimeline))

private:
    void Enabled() override;
    void Disabled() override;
    void GetRecolorables();
    Routine CompleteWithoutHero();

    ITinyMessengerService* _messenger = nullptr;
    Ref<TimelinePlayer> _levelUpDirector;
    Ref<ParticleSystem> _particleSystem;
    Ref<TimelinePlayer> _starUpDirector;
    std::shared_ptr<const Timeline> _enterTimeline, _exitTimeline;
    std::optional<std::vector<Ref<RecolorableEffect>>> _recolorables; // gathered on first use
    Subscription _levelUp, _levelUpComplete;
    RoutineHandle _completion;
};

/// Asks the enabled `LevelUpEffect`s to play.
struct LevelUpMessage : SimpleTinyMessageBase {
    explicit LevelUpMessage(LevelUpEffect::Type type) : Type(type) {}
    const LevelUpEffect::Type Type;
};

} // namespace Korvane::Client
