#pragma once
#include "engine/scene/SceneObject.h"
#include "model/heroes/Character.h"

namespace Engine {
class Animator;
class Renderer;
} // namespace Engine

namespace Korvane::Client {
using namespace Engine;
using Model::CharacterColor;
class CharacterEffectManager;
class CharacterInputEventHandler;
class CharacterWeaponController;
class RotateTowardsCamera;
class TimelineChooser;

/// The components that make up a character view.
struct CharacterViewComponents {
    Ref<Client::TimelineChooser> TimelineChooser;
    Ref<Engine::Animator> Animator;
    Ref<CharacterEffectManager> EffectManager;
    Ref<Client::RotateTowardsCamera> RotateTowardsCamera;
    Ref<Client::CharacterInputEventHandler> CharacterInputEventHandler;
    Ref<CharacterWeaponController> WeaponController;
    /// The model's billboards, or the group that draws them as one picture.
    std::vector<Ref<Renderer>> SkinnedMeshRenderers;

    /// Colours the model and its effects.
    void SetColor(CharacterColor color) const;
    /// Sets "_Element" on the model's materials: 1 for red to 5 for yellow, less for no colour.
    void SetModelColor(CharacterColor color) const;
    void SetEffectColor(CharacterColor color) const;
    void SetRotationTowardsCamera(float amount) const;

    /// Finds the components below the owner.
    void GetComponents(const SceneObject& owner);
    /// The same, and adds the missing ones to the owner and to its children "Model", "Reference" and "Effects".
    void AutoSetup(SceneObject& owner);
};
BOOST_DESCRIBE_STRUCT(CharacterViewComponents, (),
                      (TimelineChooser, Animator, EffectManager, RotateTowardsCamera, CharacterInputEventHandler,
                       WeaponController, SkinnedMeshRenderers))

} // namespace Korvane::Client
