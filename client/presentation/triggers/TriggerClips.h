#pragma once
#include "engine/animation/timeline/Timeline.h"
#include "engine/math/Curve.h"

/// Clips that tell the game about a moment of a timeline by publishing a message.
namespace Korvane::Client {
using namespace Engine;

/// A clip that publishes once, when it starts.
struct MessageClip : ClipAsset {
    std::unique_ptr<ClipBehaviour> Make(const ClipContext& context) const final;
    BOOST_DESCRIBE_CLASS(MessageClip, (ClipAsset), (), (), ())

protected:
    virtual void Publish() const = 0;
};

struct SendAnimationEventAsset : MessageClip {
    std::string TriggerName;
    void Publish() const override;
    BOOST_DESCRIBE_CLASS(SendAnimationEventAsset, (MessageClip), (TriggerName), (), ())
};

/// Which of the ability's targets a damage clip hits: the first, or all.
enum class DamageTargetType { Single, All };
DESCRIBE_ENUM(DamageTargetType, Single, All)
/// The target index of the damage messages; -1 means every target.
constexpr int GetDamageEventIndexByTargetType(DamageTargetType type) {
    return type == DamageTargetType::Single ? 0 : -1;
}

struct TriggerDamageOnTarget : MessageClip {
    DamageTargetType _type = DamageTargetType::Single;
    void Publish() const override;
    BOOST_DESCRIBE_CLASS(TriggerDamageOnTarget, (MessageClip), (_type), (), ())
};

/// Publishes one hit each time the animated `currentNumber` reaches a further whole number, at most one in a frame.
struct TriggerMultipleDamageOnTargetBehaviour : ClipBehaviour {
    int targetIndex = 0;
    float numberOfTimes = 1, currentNumber = 1;
    int currentIntNumber = 0; // hits published so far
    void Updated(double, double) override;
    BOOST_DESCRIBE_CLASS(TriggerMultipleDamageOnTargetBehaviour, (ClipBehaviour), (numberOfTimes, currentNumber), (),
                         ())
};

struct TriggerMultipleDamageOnTarget : ClipAssetOf<TriggerMultipleDamageOnTargetBehaviour> {
    DamageTargetType _type = DamageTargetType::Single;
    void Prepare(TriggerMultipleDamageOnTargetBehaviour& copy, const ClipContext&) const override {
        copy.targetIndex = GetDamageEventIndexByTargetType(_type);
    }
    BOOST_DESCRIBE_CLASS(TriggerMultipleDamageOnTarget, (ClipAssetOf), (_type), (), ())
};

struct TriggerFullScreenFlash : MessageClip {
    Engine::Color Color;
    float Duration = 0;
    Curve AnimationCurve;
    void Publish() const override;
    BOOST_DESCRIBE_CLASS(TriggerFullScreenFlash, (MessageClip), (Color, Duration, AnimationCurve), (), ())
};

struct TriggerShowGachaResult : MessageClip {
    void Publish() const override;
    BOOST_DESCRIBE_CLASS(TriggerShowGachaResult, (MessageClip), (), (), ())
};

struct TriggerActiveGachaCloseButton : MessageClip {
    void Publish() const override;
    BOOST_DESCRIBE_CLASS(TriggerActiveGachaCloseButton, (MessageClip), (), (), ())
};

} // namespace Korvane::Client
