#pragma once
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {
using namespace Engine;
class IResourceFacade;

/// One level of an event: a numbered tag on the line, with the tokens that it pays.
class EventLevelView : public Component {
public:
    void Construct(IResourceFacade& resources) { _resources = &resources; }
    void Initialize(std::function<void()> onClick) { Listen(_dungeonIndicatorButton->Clicked, std::move(onClick)); }
    void SetReward(const std::optional<Model::LootTableItem>& item);
    /// Without a number the level is locked.
    void SetIndicator(std::optional<int> level);
    /// A locked level never shows as selected.
    void SelectDungeon(bool selected);
    bool IsInteractable() const { return _dungeonIndicatorButton->interactable; }
    BOOST_DESCRIBE_CLASS(EventLevelView, (Component), (), (),
                         (_tag, _lock, _dungeonIndicatorImage, _dungeonIndicatorLocked, _dungeonIndicatorUnlocked,
                          _dungeonIndicatorText, _dungeonSelectedIndicator, _dungeonRewardImage, _dungeonRewardText,
                          _dungeonRewardObject, _dungeonIndicatorButton))

private:
    IResourceFacade* _resources = nullptr;
    Ref<SceneObject> _tag; // swings about its peg while selected
    Ref<SceneObject> _lock, _dungeonSelectedIndicator, _dungeonRewardObject;
    Ref<Image> _dungeonIndicatorImage, _dungeonRewardImage;
    std::shared_ptr<const Sprite> _dungeonIndicatorLocked, _dungeonIndicatorUnlocked;
    Ref<Label> _dungeonIndicatorText, _dungeonRewardText;
    Ref<Button> _dungeonIndicatorButton;
};

} // namespace Korvane::Client
