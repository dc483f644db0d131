/*
 * Makes the asset and component types of the character views known to the engine's type lists, in
 * a single call.
 */
#include "client/foundation/input/CharacterInputEventHandler.h"
#include "client/presentation/Install.h"
#include "client/presentation/fighter_effects/CharacterEffectManager.h"
#include "client/presentation/fighter_effects/RotateEffectWhenMirrored.h"
#include "client/presentation/fighters/CharacterView.h"
#include "client/presentation/fighters/CharacterWeaponController.h"
#include "client/presentation/fighters/RotateTowardsCamera.h"
#include "client/presentation/timelines/TimelineChooser.h"
#include "engine/animation/animator/Animator.h"
#include "engine/assets/Types.h"
#include "engine/render/renderers/Renderer.h"

namespace Korvane::Client {

void RegisterCharacterViews() {
    // The two selector data types are assets, while everything after them is a component.
    AssetTypes::Add<EffectColorSelectorData>();
    AssetTypes::Add<GradientMapSelectorData>();
    ComponentTypes::Add<CharacterEffectManager>();
    ComponentTypes::Add<CharacterHornView>();
    ComponentTypes::Add<CharacterView>();
    ComponentTypes::Add<CharacterViewLocator>();
    ComponentTypes::Add<CharacterWeaponController>();
    // TargetView itself is not listed, because its pure virtual methods rule out an instance; its
    // concrete subclasses, this one and CharacterView, are.
    ComponentTypes::Add<PreviewCharacterView>();
    ComponentTypes::Add<RecolorEffectByGradientMap>();
    ComponentTypes::Add<RecolorEffectLight>();
    ComponentTypes::Add<RotateEffectWhenMirrored>();
    ComponentTypes::Add<RotateTowardsCamera>();
    ComponentTypes::Add<Rotator>();
}

} // namespace Korvane::Client
