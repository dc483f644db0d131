/*
 * Takes a message from the pool, sets its text, starts its animation and then, if a position was
 * given, moves it there. The rise lasts as long as the fade in and fade out together, and the end
 * of the fade returns the message to its pool.
 */
#include "client/widgets/messages/TextMessage.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/screens/UiBase.h"
#include "common/container/ServiceLocator.h"
#include "engine/animation/tween/Tween.h"
#include "engine/ui/Canvas.h"

namespace Korvane::Client {

void TextMessage::Show() {
    auto& self = object();
    // Tweens left from an earlier showing would go on changing the same alpha and position.
    KillTweens(self);
    self.alpha = 0;
    self.SetActive(true);
    Tween::By(self, &Transform::position, vec3(0, EndLocationPositionY, 0), FullAnimationDuration,
              {.ease = Ease::InOutCubic});
    Sequence()
        .Then(Interpolator::To(self, &SceneObject::alpha, 1.f), HalfAnimationDuration, {.ease = Ease::OutQuart})
        .Then(Interpolator::To(self, &SceneObject::alpha, 0.f), HalfAnimationDuration)
        .Play({*this, [this] { ReturnToPool(*this); }});
}

/// Leaves room for the message to rise.
static vec3 ClampToCanvas(SceneObject& message, vec3 position) {
    const auto canvas = message.GetInParents<Canvas>();
    if (!canvas) return position;
    const auto& root = canvas->object();
    const auto text = message.GetInChildren<Label>();
    // A text of 200 by 40 keeps its position at least 100 + 50 = 150 from the sides and 20 + 50 =
    // 70 from the top and bottom.
    const vec2 half = text->PreferredSize(0) / 2.f + vec2(TextMessage::EndLocationPositionY);
    const vec2 low = root.rect().min + half, high = root.rect().max() - half;
    // A text too big for the canvas leaves no valid range, and glm::clamp is undefined when the
    // minimum exceeds the maximum.
    if (low.x > high.x || low.y > high.y) return position;
    const vec3 local = root.ToLocal(position);
    return root.ToWorld(vec3(glm::clamp(vec2(local), low, high), local.z));
}

void TextMessageFactory::Create(SceneObject& parent, std::string message, std::optional<vec3> position) const {
    const auto text = _pools.GetObject<TextMessage>("", parent);
    if (!text) return;
    text->SetText(std::move(message));
    text->Show();
    if (position) text->object().SetWorldPosition(ClampToCanvas(text->object(), *position));
}

void ShowTextMessage(const UiBase& uiBase, std::string message, std::optional<vec3> position) {
    ServiceLocator<TextMessageFactory>::Service().Create(uiBase.object(), std::move(message), position);
}

void ShowNotEnoughResources(const UiBase& uiBase) { ShowTextMessage(uiBase, "Not enough resources!"); }

} // namespace Korvane::Client
