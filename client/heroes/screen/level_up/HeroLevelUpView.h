#pragma once
#include "client/heroes/screen/level_up/HeroLevelUpPresenter.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class ResourceCostView;
class UiActiveHandler;
class UiBase;

/// The hero's level, the price of the next one and the button that buys it.
class HeroLevelUpView : public Component, public IHeroLevelUpView {
public:
    void Construct(HeroLevelUpPresenter& presenter) { _presenter = &presenter; }
    /// Refusals are shown over `uiBase`. Call it again to refresh the panel.
    void Initialize(UiBase& uiBase, HeroLevelUpCallbacks callbacks, std::shared_ptr<CharacterModel> characterModel,
                    int playerLevel);
    /// The trigger of the animation that the hero plays after any upgrade.
    const std::string& UpdateAnimation() const { return _upgradeAnimation; }

    void SetInteractability(bool canUpgrade) override;
    void SetLevelText(std::string text) override { _levelText->text = std::move(text); }
    void SetResourceCostVisibility(bool isVisible) override;
    void SoftCurrencyCost(ResourceModel resource, std::int64_t expectedAmount) override;
    void PotionCost(ResourceModel resource, std::int64_t expectedAmount) override;
    void ShowTextMessage(std::string text) override;
    BOOST_DESCRIBE_CLASS(HeroLevelUpView, (Component), (), (),
                         (_buttonActiveHandler, _buttonLevelUp, _upgradeEnabledSprite, _upgradeDisabledSprite,
                          _levelText, _potionCostView, _softCurrencyCostView, _upgradeAnimation))

private:
    Ref<UiActiveHandler> _buttonActiveHandler;
    Ref<Button> _buttonLevelUp;
    std::shared_ptr<const Sprite> _upgradeEnabledSprite, _upgradeDisabledSprite;
    Ref<Label> _levelText;
    Ref<ResourceCostView> _potionCostView, _softCurrencyCostView;
    std::string _upgradeAnimation;

    HeroLevelUpPresenter* _presenter = nullptr;
    Ref<UiBase> _uiBase;
    Subscription _clicked;
};

} // namespace Korvane::Client
