/*
 * Turns the model's height above the ground into a nearness that drives the shadow's scale and
 * vertex opacity, then places the shadow below the model. Timeline clips switch the object on or
 * off and set an influence that is multiplied into the opacity.
 */
#include "client/presentation/props/DropShadow.h"
#include "engine/render/renderers/Mesh.h"

namespace Korvane::Client {

void DropShadow::Started() {
    auto& renderer = *object().Get<MeshRenderer>();
    // Colours are written into the mesh later, so a copy keeps them off other users of the
    // original.
    renderer.mesh = _mesh = std::make_shared<Mesh>(*renderer.mesh);
    _mesh->name = "ShadowPlane";
}

void DropShadow::LateUpdated() {
    constexpr float AboveGround = 0.01f;
    if (!model) return;
    const vec3 position = model->WorldPosition();
    const float ground = object().parent() ? object().parent()->WorldPosition().y : 0;
    // With a `heightFade` of 2, a model 0.5 above the ground gives 0.75.
    const float nearness = 1 - InverseLerp(0, heightFade, position.y - ground);
    if (_affectsScale > 0) object().scale = vec3(baseSize * _scaleCurve.At(Lerp(1.f, nearness, _affectsScale)));
    if (_affectsOpacity > 0) UpdateMesh(_opacityCurve.At(Lerp(1.f, nearness, _affectsOpacity)));
    object().alpha = model->alpha;
    object().SetWorldPosition({position.x, ground + AboveGround, position.z});
}

void DropShadow::UpdateMesh(float opacityAffects) {
    // Rounding up to steps of 1/255 lets tiny changes compare equal below, which spares rewriting
    // the mesh.
    const Color color = Color().WithAlpha(std::ceil(Clamp01(_timelineInfluence * opacityAffects) * 255) / 255);
    if (!_mesh || (!_mesh->colors.empty() && _mesh->colors.front() == color)) return;
    _mesh->colors.assign(_mesh->vertices.size(), color);
    _mesh->Apply();
}

void ShadowControlBehaviour::Updated(double, double) {
    if (!_dropShadow) return;
    _dropShadow->object().SetActive(ShadowActive);
    if (ShadowActive) _dropShadow->SetTimelineInfluence(ShadowAmount);
}

} // namespace Korvane::Client
