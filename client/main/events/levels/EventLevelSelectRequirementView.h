#pragma once
#include "client/heroes/collection/HeroIconView.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

/// A hero whom a level requires, and what that hero still lacks. It follows the hero's changes.
class EventLevelSelectRequirementView : public Component {
public:
    struct Callbacks {
        std::function<void(const Guid& characterId)> OnHeroClick; // on an owned hero who lacks levels or stars
        std::function<void()> OnFindResource;                     // on a hero who isn't owned
        std::function<void()> OnPlayerCombatantChanged;
    };

    void Initialize(std::shared_ptr<const HeroCollectionListItemAssets> assets, Callbacks callbacks);
    void Setup(std::shared_ptr<CharacterModel> hero, int levelRequirement, int starRequirement);
    /// Hides the slot.
    void Reset();
    BOOST_DESCRIBE_CLASS(EventLevelSelectRequirementView, (Component), (), (),
                         (_heroIconView, _requirementReadyObject, _requirementUpgradeObject, _requirementStarObject,
                          _requirementFindObject, _requirementUpgradeText, _requirementStarsText, _button))

private:
    void Refresh();
    void OnClicked() const;

    Ref<HeroIconView> _heroIconView;
    Ref<SceneObject> _requirementReadyObject, _requirementUpgradeObject, _requirementStarObject, _requirementFindObject;
    Ref<Label> _requirementUpgradeText, _requirementStarsText;
    Ref<Button> _button;

    Callbacks _callbacks;
    std::shared_ptr<CharacterModel> _characterModel;
    int _levelRequirement = 0, _starRequirement = 0;
    Subscription _heroChanged;
};

} // namespace Korvane::Client
