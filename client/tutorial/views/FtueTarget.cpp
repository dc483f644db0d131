/*
 * Keeps the place of a tutorial target as fractions of the screen and converts it to a view's own
 * space on request. `RectIn` measures again only while the object can be trusted to be in place;
 * otherwise it converts the last stored rectangle.
 */
#include "client/tutorial/views/FtueTarget.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/cards/input/DragHandler.h"
#include "common/container/ServiceLocator.h"
#include "engine/animation/tween/Tween.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

FtueTarget::FtueTarget(SceneObject& object, vec2 offset) : _object(object), _offset(offset) { Measure(); }

FtueTarget FtueTarget::Find(const FtueStepBehaviour& behaviour, const std::string& user) {
    if (const auto found = World::Get().FindByTag(behaviour.ObjectTag)) return {*found, behaviour.PositionOffset};
    throw InvalidOperationException("Object with tag " + behaviour.ObjectTag + " not found for use in " + user);
}

bool FtueTarget::HasSecondObject(const FtueStepBehaviour& behaviour) {
    const auto& tag = behaviour.ObjectToMoveTag;
    // An empty tag and "Untagged" both count as no second object.
    return !tag.empty() && tag != "Untagged" && tag != behaviour.ObjectTag;
}

void FtueTarget::Measure() {
    const vec2 screen = Screen::Get().size();
    const auto pixels = ScreenRectOf(*_object);
    // The offset shifts the corner but not the size: a left edge at pixel 480 of 1920 is 0.25, and
    // an offset of 0.1 makes it 0.35.
    _viewportRect = {pixels.min / screen + _offset, pixels.size / screen};
}

static bool IsMovingCard(const SceneObject& object) {
    // The handler is not asked which card it drags, so during a drag every card counts as moving.
    return object.Get<CardView>() && (IsTweening(object) || ServiceLocator<DragHandler>::Service().IsDragging());
}

Rect FtueTarget::RectIn(const SceneObject& view) {
    if (_object && _object->ActiveInScene() && !IsMovingCard(*_object)) Measure();
    const auto camera = view.GetInParents<Canvas>()->RenderCamera();
    const auto toView = [&](vec2 point) { return ScreenToLocal(point * Screen::Get().size(), view, camera); };
    const vec2 min = toView(_viewportRect.min);
    return {min, toView(_viewportRect.max()) - min};
}

} // namespace Korvane::Client
