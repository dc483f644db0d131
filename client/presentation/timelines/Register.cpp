/*
 * Enters the timeline toolkit's types in two registries: components in `ComponentTypes`, and
 * tracks, clips and other assets in `AssetTypes`. One public function runs a private function for
 * each group, and no state is kept between them. `Add` is given nothing but the type, so a new
 * type needs its header included above and a line in one of the groups. The compiler does not
 * notice a type that is left out.
 */
#include "client/presentation/timelines/Register.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/presentation/cameras/CameraComponents.h"
#include "client/presentation/cameras/CameraEventReceiver.h"
#include "client/presentation/cameras/CameraFollow.h"
#include "client/presentation/character/MovedObjectClips.h"
#include "client/presentation/character/MovementClips.h"
#include "client/presentation/character/PoseClips.h"
#include "client/presentation/effects/BeamControl.h"
#include "client/presentation/effects/EffectClips.h"
#include "client/presentation/effects/ProjectileClips.h"
#include "client/presentation/props/DropShadow.h"
#include "client/presentation/props/MeshTransfer.h"
#include "client/presentation/props/PropAnimation.h"
#include "client/presentation/timelines/PreviewAids.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "client/presentation/timelines/Tracks.h"
#include "client/presentation/tracks/EventTracks.h"
#include "client/presentation/tracks/PlacementTracks.h"
#include "client/presentation/tracks/ShadingTracks.h"
#include "client/presentation/tracks/SpawnPropTrack.h"
#include "client/presentation/triggers/AnimatorEvents.h"
#include "client/presentation/triggers/MessageReceivers.h"
#include "client/presentation/triggers/TriggerClips.h"
#include "client/presentation/tweens/EasedTweenClips.h"
#include "client/presentation/tweens/RegularTweenClips.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

// The chooser is listed with the preview component that looks for it among its parents. The six
// tracks are the plain ones from `Tracks.h`; tracks with a mixer or clips of their own, such as
// `EventTrack`, are entered with the control and shading groups.
static void RegisterTimelines() {
    ComponentTypes::Add<DummyCharacter>();
    ComponentTypes::Add<MultiTargetPreview>();
    ComponentTypes::Add<TimelineChooser>();
    AssetTypes::Add<CameraTrack>();
    AssetTypes::Add<CharacterControlTrack>();
    AssetTypes::Add<CodeTrack>();
    AssetTypes::Add<EffectsTrack>();
    AssetTypes::Add<ObjectControlTrack>();
    AssetTypes::Add<TweenTrack>();
}

// Holds both sides of the triggers: the receivers are components and go to the component registry,
// while the triggers and the event sender are assets.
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

// Mostly components; the follow clip is the one asset here. The camera event track and its events
// are not in this group but among the control tracks, next to the other events.
static void RegisterCameraEffects() {
    ComponentTypes::Add<CameraEventReceiver>();
    ComponentTypes::Add<CameraFollow>();
    ComponentTypes::Add<LookAtCamera>();
    ComponentTypes::Add<UiCameraStacker>();
    ComponentTypes::Add<VerticalAspect>();
    AssetTypes::Add<CameraFollowAsset>();
}

// Clips alone, without a track: `TweenTrack` is entered with the timelines.
static void RegisterTweenClips() {
    AssetTypes::Add<LookAtPositionAsset>();
    AssetTypes::Add<ParentConstraintAsset>();
    AssetTypes::Add<TweenLocalPositionAsset>();
    AssetTypes::Add<TweenPositionAsset>();
    AssetTypes::Add<TweenScaleAsset>();
    AssetTypes::Add<TweenStartAsset>();
    AssetTypes::Add<TweenTransformAsset>();
}

// Clips alone here too; `CharacterControlTrack` is entered with the timelines.
static void RegisterCharacterClips() {
    AssetTypes::Add<CharacterLookAtPositionAsset>();
    AssetTypes::Add<CharacterRotationControlAsset>();
    AssetTypes::Add<LandingSkillAsset>();
    AssetTypes::Add<MoveObjectToOtherCharacterAsset>();
    AssetTypes::Add<MoveToOtherCharacterAsset>();
    AssetTypes::Add<SweepByMultipleCharactersAsset>();
    AssetTypes::Add<TeamMatesFadeAsset>();
    AssetTypes::Add<TimelineControlledObjectAsset>();
    AssetTypes::Add<WeaponControlAsset>();
    AssetTypes::Add<WeaponVisibilityAsset>();
}

// The effects and projectiles themselves are components, and the clips that create or control them
// are assets. `EffectsTrack` is entered with the timelines.
static void RegisterEffects() {
    ComponentTypes::Add<InstantiatableEffect>();
    ComponentTypes::Add<ProjectileEffect>();
    ComponentTypes::Add<TrailRendererClear>();
    ComponentTypes::Add<VariedProjectile>();
    AssetTypes::Add<BeamControlAsset>();
    AssetTypes::Add<InstantiateEffectAsset>();
    AssetTypes::Add<InstantiateProjectileAsset>();
    AssetTypes::Add<ProjectileControlAsset>();
    AssetTypes::Add<EffectMaterialAsset>();
    AssetTypes::Add<EffectTransformationAsset>();
    AssetTypes::Add<LightControlAsset>();
    AssetTypes::Add<MaterialPropertiesAsset>();
}

// Each track stands here together with its clips. The four events that derive from
// `EventTrackClip` each need a line of their own, as entering `EventTrack` does not enter them.
static void RegisterControlTracks() {
    AssetTypes::Add<CameraEvent>();
    AssetTypes::Add<CameraEventTrack>();
    AssetTypes::Add<CameraShakeEvent>();
    AssetTypes::Add<EventTrack>();
    AssetTypes::Add<JumpToTimeEvent>();
    AssetTypes::Add<PositionControlAsset>();
    AssetTypes::Add<PositionControlTrack>();
    AssetTypes::Add<RestartEvent>();
    AssetTypes::Add<SpawnPropAsset>();
    AssetTypes::Add<SpawnPropTrack>();
    AssetTypes::Add<UiControlAsset>();
    AssetTypes::Add<UiControlTrack>();
}

// Mind the spelling when searching: `PointlightControlAsset` has a small l where
// `PointLightControlTrack` has a capital, and the track beside the `PlayableShaderGlobal` types
// begins with `Player`.
static void RegisterShadingTracks() {
    AssetTypes::Add<ColorMaterialControlAsset>();
    AssetTypes::Add<FloatMaterialControlAsset>();
    AssetTypes::Add<MaterialControlTrack>();
    AssetTypes::Add<PlayableShaderGlobalClip>();
    AssetTypes::Add<PlayableShaderGlobalConfig>();
    AssetTypes::Add<PlayerShaderGlobalTrack>();
    AssetTypes::Add<PointLightControlTrack>();
    AssetTypes::Add<PointlightControlAsset>();
    AssetTypes::Add<VectorMaterialControlAsset>();
}

// The two assets belong with components of this group: one concerns shadows, the other random
// values for animation.
static void RegisterPropAnimation() {
    ComponentTypes::Add<AnimationForProps>();
    ComponentTypes::Add<DropShadow>();
    ComponentTypes::Add<MeshTransfer>();
    ComponentTypes::Add<SetRandomNumberOnAnimator>();
    ComponentTypes::Add<ToggleStaticAtRuntime>();
    AssetTypes::Add<SetRandomCycleOffset>();
    AssetTypes::Add<ShadowControlAsset>();
}

// The groups share no data, so a type may move from one to another as long as it is still entered
// once. A second call would enter every type again, for nothing here remembers the first.
void RegisterTimelineToolkit() {
    RegisterTimelines();
    RegisterTriggers();
    RegisterCameraEffects();
    RegisterTweenClips();
    RegisterCharacterClips();
    RegisterEffects();
    RegisterControlTracks();
    RegisterShadingTracks();
    RegisterPropAnimation();
}

} // namespace Korvane::Client
