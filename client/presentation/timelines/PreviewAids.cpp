#include "client/presentation/timelines/PreviewAids.h"
#include "client/presentation/timelines/TimelineChooser.h"

namespace Korvane::Client {

static void AddStandInMesh(SceneObject& object, const std::shared_ptr<const Mesh>& mesh, Color color) {
    if (!mesh) return;
    object.Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.mesh = mesh;
        renderer.color = color;
    });
}

void DummyCharacter::Created() {
    if (_showInPlayMode) AddStandInMesh(object(), _mesh, _color);
}

void MultiTargetPreview::Refresh() {
    const auto chooser = object().GetInParents<TimelineChooser>();
    if (!chooser) return;
    // The locator itself becomes the first target, unless it has a target view already.
    if (!object().Get<TargetView>()) CreateTargetViewAtObject(object());
    _targets = object().GetAllInChildren<TargetView>(true);
    chooser->SetTargets(_targets);
}

void MultiTargetPreview::AddTarget() {
    constexpr std::size_t MostTargets = 3;
    // An empty list means that no refresh has found a chooser yet, so nothing is added.
    if (!_targets.empty() && _targets.size() < MostTargets) {
        auto& target = SceneObject::Make("Preview Target", object());
        // With one target present the new one goes to the left, with two to the right.
        target.SetWorldPosition(PositionByAmount(int(_targets.size())));
        CreateTargetViewAtObject(target);
    }
    Refresh();
}

void MultiTargetPreview::RemoveTarget() {
    Refresh();
    // The refresh before this makes sure that the last entry is a current one.
    if (_targets.size() > 1) _targets.back()->object().Destroy();
    Refresh();
}

vec3 MultiTargetPreview::PositionByAmount(int amount) const {
    // The directions are world axes, whichever way the object faces. With a width of 5, amount 1
    // gives 2.5 units towards negative x, 2 the same towards positive x, 3 towards negative z, and
    // any other amount the object's own position.
    const vec3 direction = amount == 1   ? vec3(-1, 0, 0)
                           : amount == 2 ? vec3(1, 0, 0)
                                         : vec3(0, 0, amount == 3 ? -1 : 0);
    return object().WorldPosition() + direction * _width / 2.f;
}

void MultiTargetPreview::CreateTargetViewAtObject(SceneObject& target) const {
    target.Add<PreviewCharacterView>().Setup(0.5f, 1);
    AddStandInMesh(target, _mesh, _color);
}

} // namespace Korvane::Client
