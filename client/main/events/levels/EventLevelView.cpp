#include "client/main/events/levels/EventLevelView.h"
#include "client/services/resources/ResourceAssets.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void EventLevelView::Initialize(std::string dungeonId, ClickCallback onClickCallback) {
    _dungeonId = std::move(dungeonId);
    Listen(_dungeonIndicatorButton->Clicked, [this, onClick = std::move(onClickCallback)] { onClick(_dungeonId); });
}

void EventLevelView::Set(const std::optional<Model::LootTableItem>& item, bool selected, std::optional<int> level) {
    SetReward(item);
    SetIndicator(level);
    SelectDungeon(selected);
}

void EventLevelView::SetReward(const std::optional<Model::LootTableItem>& item) {
    _currentLootTableItem = item;
    _dungeonRewardObject->SetActive(item.has_value());
    if (!item) return;
    _dungeonRewardImage->sprite = LoadResourceIcon(*_resources, item->ResourceId);
    _dungeonRewardText->text = "x" + std::to_string(item->MaxAmount);
}

void EventLevelView::SetIndicator(std::optional<int> level) {
    _dungeonIndicatorImage->sprite = level ? _dungeonIndicatorUnlocked : _dungeonIndicatorLocked;
    _dungeonIndicatorButton->interactable = level.has_value();
    _dungeonIndicatorText->text = level ? std::to_string(*level) : "";
    _lock->SetActive(!level);
}

void EventLevelView::SelectDungeon(bool selected) {
    constexpr float SwingDegrees = 6, SwingSeconds = 0.9f;
    const bool isMarked = selected && IsInteractable();
    _dungeonSelectedIndicator->SetActive(isMarked);
    KillTweens(*_tag);
    _tag->angles.z = isMarked ? -SwingDegrees : 0;
    if (isMarked)
        Tween::To(*_tag, SubField{&Transform::angles, &vec3::z}, SwingDegrees, SwingSeconds,
                  {.ease = Ease::InOutSine, .loops = TweenOptions::Endless, .pingPong = true});
}

} // namespace Korvane::Client
