#include "client/presentation/timelines/Register.h"
#include "client/presentation/cameras/CameraComponents.h"
#include "client/presentation/cameras/CameraEventReceiver.h"
#include "client/presentation/cameras/CameraFollow.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/timelines/Tracks.h"
#include "client/presentation/triggers/AnimatorEvents.h"
#include "client/presentation/triggers/MessageReceivers.h"
#include "client/presentation/triggers/TriggerClips.h"
#include "client/presentation/tweens/EasedTweenClips.h"
#include "client/presentation/tweens/RegularTweenClips.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

static void RegisterTimelines() {
    ComponentTypes::Add<TimelineChooser>();
    AssetTypes::Add<CameraTrack>();
    AssetTypes::Add<CharacterControlTrack>();
    AssetTypes::Add<CodeTrack>();
    AssetTypes::Add<EffectsTrack>();
    AssetTypes::Add<ObjectControlTrack>();
    AssetTypes::Add<TweenTrack>();
}

static void RegisterTriggers() {
    ComponentTypes::Add<AnimationTriggerMessageReceiver>();
    ComponentTypes::Add<AnimatorTriggerMessageReceiver>();
    ComponentTypes::Add<CharacterAnimationEventReceiver>();
    AssetTypes::Add<SendAnimationEventAsset>();
    AssetTypes::Add<TriggerActiveGachaCloseButton>();
    AssetTypes::Add<TriggerDamageOnTarget>();
    AssetTypes::Add<TriggerEventOnEnterState>();
    AssetTypes::Add<TriggerEventOnExitState>();
    AssetTypes::Add<TriggerFullScreenFlash>();
    AssetTypes::Add<TriggerMultipleDamageOnTarget>();
    AssetTypes::Add<TriggerShowGachaResult>();
}

static void RegisterCameraEffects() {
    ComponentTypes::Add<CameraEventReceiver>();
    ComponentTypes::Add<CameraFollow>();
    ComponentTypes::Add<LookAtCamera>();
    ComponentTypes::Add<UiCameraStacker>();
    ComponentTypes::Add<VerticalAspect>();
    AssetTypes::Add<CameraFollowAsset>();
}

static void RegisterTweenClips() {
    AssetTypes::Add<LookAtPositionAsset>();
    AssetTypes::Add<ParentConstraintAsset>();
    AssetTypes::Add<TweenLocalPositionAsset>();
    AssetTypes::Add<TweenPositionAsset>();
    AssetTypes::Add<TweenScaleAsset>();
    AssetTypes::Add<TweenStartAsset>();
    AssetTypes::Add<TweenTransformAsset>();
}

void RegisterTimelineToolkit() {
    RegisterTimelines();
    RegisterTriggers();
    RegisterCameraEffects();
    RegisterTweenClips();
}

} // namespace Korvane::Client
