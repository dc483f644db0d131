#pragma once
#include "engine/render/renderers/Mesh.h"
#include "model/heroes/Character.h"

/// Tools that freeze a posed 3D hero into static meshes for a card.
namespace Korvane::Client {
using namespace Engine;

/// Receives one baked mesh.
class StaticPart : public Component {
public:
    Ref<Engine::MeshRenderer> MeshRenderer;
    BOOST_DESCRIBE_CLASS(StaticPart, (Component), (MeshRenderer), (), ())
};

class MeshBaker : public Component {
public:
    Ref<MeshRenderer> SkinnedBody, SkinnedWeapon;
    Ref<StaticPart> StaticBody, StaticWeapon;

    /// Copies the current pose into the static parts, and destroys the objects of the posed ones.
    void Bake() const;
    BOOST_DESCRIBE_CLASS(MeshBaker, (Component), (SkinnedBody, SkinnedWeapon, StaticBody, StaticWeapon), (), ())
};

class CardCharacterPose : public Component {
public:
    std::vector<Ref<Renderer>> Renderers;
    Ref<Client::MeshBaker> MeshBaker;

    /// Bakes the pose and moves all renderers to the cards' sorting layer.
    void Bake();
    void SetColor(Model::CharacterColor color) const;
    BOOST_DESCRIBE_CLASS(CardCharacterPose, (Component), (Renderers, MeshBaker, Bake), (), ())
};

} // namespace Korvane::Client
