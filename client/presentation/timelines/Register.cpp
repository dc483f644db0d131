#include "client/presentation/timelines/Register.h"
#include "client/presentation/cameras/CameraComponents.h"
#include "client/presentation/cameras/CameraEventReceiver.h"
#include "client/presentation/cameras/CameraFollow.h"
#include "client/presentation/character/MovedObjectClips.h"
#include "client/presentation/character/MovementClips.h"
#include "client/presentation/character/PoseClips.h"
#include "client/presentation/effects/BeamControl.h"
#include "client/presentation/effects/ProjectileClips.h"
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

static void RegisterCharacterClips() {
    AssetTypes::Add<CharacterLookAtPositionAsset>();
    AssetTypes::Add<CharacterRotationControlAsset>();
    AssetTypes::Add<LandingSkillAsset>();
    AssetTypes::Add<MoveObjectToOtherCharacterAsset>();
    AssetTypes::Add<MoveToOtherCharacterAsset>();
    AssetTypes::Add<SweepByMultipleCharactersAsset>();
    AssetTypes::Add<TimelineControlledObjectAsset>();
    AssetTypes::Add<WeaponControlAsset>();
    AssetTypes::Add<WeaponVisibilityAsset>();
}

static void RegisterEffects() {
    ComponentTypes::Add<InstantiatableEffect>();
    ComponentTypes::Add<ProjectileEffect>();
    ComponentTypes::Add<TrailRendererClear>();
    ComponentTypes::Add<VariedProjectile>();
    AssetTypes::Add<BeamControlAsset>();
    AssetTypes::Add<InstantiateEffectAsset>();
    AssetTypes::Add<InstantiateProjectileAsset>();
    AssetTypes::Add<ProjectileControlAsset>();
}

void RegisterTimelineToolkit() {
    RegisterTimelines();
    RegisterTriggers();
    RegisterCameraEffects();
    RegisterTweenClips();
    RegisterCharacterClips();
    RegisterEffects();
}

} // namespace Korvane::Client
