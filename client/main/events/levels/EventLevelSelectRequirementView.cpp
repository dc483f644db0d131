#include "client/main/events/levels/EventLevelSelectRequirementView.h"
#include <fmt/format.h>

namespace Korvane::Client {

void EventLevelSelectRequirementView::Initialize(std::shared_ptr<const HeroCollectionListItemAssets> assets,
                                                 Callbacks callbacks) {
    _callbacks = std::move(callbacks);
    _heroIconView->Initialize(std::move(assets));
    Listen(_button->Clicked, [this] { OnClicked(); });
}

void EventLevelSelectRequirementView::Setup(std::shared_ptr<CharacterModel> hero, int levelRequirement,
                                            int starRequirement) {
    if (!hero) return Reset();
    object().SetActive(true);
    _characterModel = std::move(hero);
    _levelRequirement = levelRequirement;
    _starRequirement = starRequirement;
    _requirementUpgradeText->text = fmt::format("Require level {0}", levelRequirement);
    _requirementStarsText->text = fmt::format("Require {0} stars", starRequirement);
    _heroIconView->Show(_characterModel);
    _heroChanged = _characterModel->PlayerCombatant.Changed.Subscribe([this](auto&, auto&) {
        Refresh();
        _callbacks.OnPlayerCombatantChanged();
    });
    Refresh();
}

void EventLevelSelectRequirementView::Reset() {
    _heroChanged = {};
    object().SetActive(false);
}

void EventLevelSelectRequirementView::Refresh() {
    const auto& owned = _characterModel->PlayerCombatant.Value();
    const bool lacksLevels = owned && owned->Level < _levelRequirement;
    const bool lacksStars = owned && !lacksLevels && owned->Stars < _starRequirement;
    const bool isReady = owned && !lacksLevels && !lacksStars;
    _requirementFindObject->SetActive(!owned);
    _requirementUpgradeObject->SetActive(lacksLevels);
    _requirementStarObject->SetActive(lacksStars);
    _requirementReadyObject->SetActive(isReady);
    _button->SetEnabled(!isReady); // `interactable` would grey the portrait
    _heroIconView->UpdateUnlockableState(false, !isReady);
}

void EventLevelSelectRequirementView::OnClicked() const {
    if (_characterModel->IsUnlocked())
        _callbacks.OnHeroClick(_characterModel->Blueprint->Id);
    else
        _callbacks.OnFindResource();
}

} // namespace Korvane::Client
