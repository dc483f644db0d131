/*
 * Animates a reward card with chained tweens. `PlayAppearance` resets the card, then scales it up
 * after a delay, and the end of that tween calls `TurnOver`, which rotates the card and fades in
 * its icon and text.
 */
#include "client/combat/hud/end/BannerRewardItem.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "engine/animation/tween/Tween.h"
#include <fmt/format.h>

namespace Korvane::Client {

static constexpr double RewardPopSeconds = 0.25, RewardTurnSeconds = 0.25;
// The fade starts 0.1 seconds into the turn and lasts 0.15, so it ends together with the turn at
// 0.25.
static constexpr double RewardFadeSeconds = 0.15, RewardFadeDelay = 0.1;
static constexpr float RewardItemScale = 0.8f;

void BannerRewardItem::SetReward(const Model::ResourceQuantity& reward) {
    _resource->sprite = LoadResourceIcon(*_resources, reward.ResourceId);
    _text->text = fmt::format("+{0}", reward.Quantity);
}

void BannerRewardItem::ResetAnimation() {
    KillTweens(*_item);
    _item->angles.y = 180;
    // The icon and the text have fade tweens of their own, so stopping those of `_item` would not
    // stop them.
    for (auto* face : {&_resource->object(), &_text->object()}) {
        KillTweens(*face);
        face->alpha = 0;
    }
    _effect->SetActive(false);
}

void BannerRewardItem::PlayAppearance(float delay) {
    ResetAnimation();
    _item->scale = vec3(0);
    _item->SetActive(true);
    Tween::To(*_item, &Transform::scale, vec3(RewardItemScale), RewardPopSeconds,
              {.ease = Elastic{1, 0.25f}, .delay = delay, .completed = {*this, [this] { TurnOver(); }}});
}

void BannerRewardItem::TurnOver() {
    Tween::To(*_item, SubField{&Transform::angles, &vec3::y}, 0, RewardTurnSeconds);
    for (auto* face : {&_resource->object(), &_text->object()})
        Tween::To(*face, &SceneObject::alpha, 1, RewardFadeSeconds, {.delay = RewardFadeDelay});
    _effect->SetActive(true);
}

} // namespace Korvane::Client
