/*
 * Draws the level-up panel and passes its taps on. The presenter decides what to show and calls
 * back through the IHeroLevelUpView overrides, while this component holds the scene references and
 * the click subscription.
 */
#include "client/heroes/screen/level_up/HeroLevelUpView.h"
#include "client/foundation/screens/UiBase.h"
#include "client/widgets/controls/UiActiveHandler.h"
#include "client/widgets/messages/TextMessage.h"
#include "client/widgets/resources/ResourceCostView.h"

namespace Korvane::Client {

void HeroLevelUpView::Initialize(UiBase& uiBase, HeroLevelUpCallbacks callbacks,
                                 std::shared_ptr<CharacterModel> characterModel, int playerLevel) {
    _uiBase = uiBase;
    _presenter->Initialize({*this, *this}, std::move(callbacks), std::move(characterModel), playerLevel);
    // The presenter fills ButtonUpgradeClicked during its Initialize, so the subscription has to
    // come after that call.
    _clicked = _buttonLevelUp->Clicked.Subscribe(ButtonUpgradeClicked);
}

// The button is not switched off here, because a refused tap must still reach the presenter to get
// its message.
void HeroLevelUpView::SetInteractability(bool canUpgrade) {
    _buttonLevelUp->image->sprite = canUpgrade ? _upgradeEnabledSprite : _upgradeDisabledSprite;
    _buttonActiveHandler->SetActive(canUpgrade);
}

void HeroLevelUpView::SetResourceCostVisibility(bool isVisible) {
    _softCurrencyCostView->object().SetActive(isVisible);
    _potionCostView->object().SetActive(isVisible);
    _buttonLevelUp->object().SetActive(isVisible);
}

void HeroLevelUpView::SoftCurrencyCost(ResourceModel resource, std::int64_t expectedAmount) {
    _softCurrencyCostView->Set(std::move(resource), expectedAmount);
}

void HeroLevelUpView::PotionCost(ResourceModel resource, std::int64_t expectedAmount) {
    _potionCostView->Set(std::move(resource), expectedAmount);
}

void HeroLevelUpView::ShowTextMessage(std::string text) {
    // The Client:: prefix reaches the free function; without it the name would find this member,
    // which hides it.
    Client::ShowTextMessage(*_uiBase, std::move(text), _levelText->object().WorldPosition());
}

} // namespace Korvane::Client
