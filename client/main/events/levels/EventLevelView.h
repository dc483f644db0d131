#pragma once
#include "client/foundation/objects/ViewFactory.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/controls/Button.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {
using namespace Engine;
class IResourceFacade;

/// One level of an event: a numbered tag on the line, with the tokens that it pays.
class EventLevelView : public Component {
public:
    using Factory = ViewFactoryOf<EventLevelView>;
    using ClickCallback = std::function<void(const std::string& dungeonId)>;

    void Construct(IResourceFacade& resources) { _resources = &resources; }
    void Initialize(std::string dungeonId, ClickCallback onClickCallback);

    /// Without a number the level is locked.
    void Set(const std::optional<Model::LootTableItem>& item, bool selected, std::optional<int> level);
    /// A locked level never shows as selected.
    void SelectDungeon(bool selected);
    bool IsSelected() const { return _dungeonSelectedIndicator->active(); }

    const std::string& DungeonId() const { return _dungeonId; }
    bool IsInteractable() const { return _dungeonIndicatorButton->interactable; }
    const std::optional<Model::LootTableItem>& CurrentLootTableItem() const { return _currentLootTableItem; }
    BOOST_DESCRIBE_CLASS(EventLevelView, (Component), (), (),
                         (_tag, _lock, _dungeonIndicatorImage, _dungeonIndicatorLocked, _dungeonIndicatorUnlocked,
                          _dungeonIndicatorText, _dungeonSelectedIndicator, _dungeonRewardImage, _dungeonRewardText,
                          _dungeonRewardObject, _dungeonIndicatorButton))

private:
    void SetReward(const std::optional<Model::LootTableItem>& item);
    void SetIndicator(std::optional<int> level);

    IResourceFacade* _resources = nullptr;
    Ref<SceneObject> _tag; // swings about its peg while selected
    Ref<SceneObject> _lock, _dungeonSelectedIndicator, _dungeonRewardObject;
    Ref<Image> _dungeonIndicatorImage, _dungeonRewardImage;
    std::shared_ptr<const Sprite> _dungeonIndicatorLocked, _dungeonIndicatorUnlocked;
    Ref<Label> _dungeonIndicatorText, _dungeonRewardText;
    Ref<Button> _dungeonIndicatorButton;

    std::string _dungeonId;
    std::optional<Model::LootTableItem> _currentLootTableItem;
};

} // namespace Korvane::Client
