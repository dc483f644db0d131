#pragma once
#include "client/presentation/fighters/TargetView.h"
#include "engine/render/renderers/Mesh.h"

/// Stand-ins for characters and targets, with which a timeline can be looked at without a battle.
namespace Korvane::Client {

/// Draws a mesh at its object, if `_showInPlayMode` is set.
class DummyCharacter : public Component {
    void Created() override;

    std::shared_ptr<const Mesh> _mesh;
    Color _color;
    bool _showInPlayMode = false;
    BOOST_DESCRIBE_CLASS(DummyCharacter, (Component), (), (), (_mesh, _color, _showInPlayMode))
};

/// Stands on a character's target locator and gives the character up to three targets: the locator itself, one to its
/// left and one to its right. Each is drawn as `_mesh`.
class MultiTargetPreview : public Component {
public:
    void AddTarget();
    /// The first one stays.
    void RemoveTarget();
    /// Hands the targets to the character again, whose list is cleared by each ability.
    void Refresh();
    vec3 PositionByAmount(int amount) const;
    const TargetViews& targets() const { return _targets; }
    BOOST_DESCRIBE_CLASS(MultiTargetPreview, (Component), (AddTarget, RemoveTarget, Refresh), (),
                         (_mesh, _color, _width))

private:
    void Started() override { Refresh(); }
    void CreateTargetViewAtObject(SceneObject& target) const;

    std::shared_ptr<const Mesh> _mesh;
    Color _color{1, 0.7f, 0.1f, 0.2f};
    float _width = 5; // between the left and the right target
    TargetViews _targets;
};

} // namespace Korvane::Client
