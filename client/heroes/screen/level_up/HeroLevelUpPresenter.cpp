/*
 * Sells a hero's next level from a panel that it knows only as IHeroLevelUpView. Initialize ties
 * the view, callbacks and hero to the presenter and draws the panel; a tap then runs TryLevelUp,
 * which awaits the service's LevelUp or shows why it refused. Success is measured on the shared
 * CharacterModel, by comparing the hero's level before and after the request.
 */
#include "client/heroes/screen/level_up/HeroLevelUpPresenter.h"
#include "client/services/progression/LevelingUp.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include "common/checks/Checks.h"
#include "common/errors/Finally.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

static constexpr const char* NotEnoughResourcesMessage = "Not enough resources!";
static constexpr const char* IncreasePlayerLevelMessage =
    "Increase player level to continue leveling up this character!";

// A locked hero counts as level 1, and its PlayerCombatant is not read.
static int CurrentLevel(const CharacterModel& hero) {
    return hero.IsUnlocked() ? hero.PlayerCombatant.Value()->Level : 1;
}

void HeroLevelUpPresenter::Initialize(Ref<IHeroLevelUpView> view, HeroLevelUpCallbacks callbacks,
                                      std::shared_ptr<CharacterModel> characterModel, int playerLevel) {
    _characterModel = VerifyNotNull(characterModel, "_characterModel");
    _view = std::move(view);
    _callbacks = std::move(callbacks);
    _playerLevel = playerLevel;
    _view->ButtonUpgradeClicked = [this] { TryLevelUp(); };
    UpdateUpgradeInfo();
}

// The hero must be below the player: at player level 10, a hero of level 9 goes on to the
// service's own check, one of level 10 is refused.
bool HeroLevelUpPresenter::CanLevelUp() const {
    const int level = CurrentLevel(*_characterModel);
    return level < _playerLevel && _characterService.LevelingUp().CanLevelUp(level);
}

void HeroLevelUpPresenter::UpdateUpgradeInfo() const {
    const auto& levelingUp = _characterService.LevelingUp();
    const int level = CurrentLevel(*_characterModel);
    const bool isMax = levelingUp.IsAtMaxLevel(level);
    _view->SetInteractability(CanLevelUp());
    _view->SetLevelText((isMax ? "Max Level " : "Level ") + std::to_string(level));
    _view->SetResourceCostVisibility(!isMax);
    // At the maximum there is no next level to price, so the requirements for level + 1 are not
    // requested.
    if (isMax) return;
    const auto& cost = levelingUp.GetLevelUpRequirements(level + 1);
    _view->SoftCurrencyCost(_resourceFacade.SoftCurrencyResource(), cost.SoftCurrency);
    _view->PotionCost(_resourceFacade.XpPotionResource(), cost.Potions);
}

Task<> HeroLevelUpPresenter::TryLevelUp() {
    if (_isTryingToLevelUp) co_return;
    // Copies, because another screen may take the presenter over while the request runs.
    const auto view = _view;
    const auto callbacks = _callbacks;
    const auto hero = _characterModel;
    const auto& levelingUp = _characterService.LevelingUp();
    const int level = CurrentLevel(*hero);
    const auto hasRisen = [&] { return CurrentLevel(*hero) > level; };

    callbacks.Started();
    // Declared after the locals it captures by reference, so it runs while they still exist, on
    // each way out and after the refresh below.
    const Finally done([&] { // also if the game data lacks a level
        if (view) callbacks.Done(hasRisen());
    });
    if (CanLevelUp()) {
        _isTryingToLevelUp = true;
        co_await TryAwait(levelingUp.LevelUp(hero), "[HeroLevelUpPresenter] The level-up failed");
        _isTryingToLevelUp = false;
    } else {
        // If the service's check passes on its own, the player level was the obstacle.
        view->ShowTextMessage(levelingUp.CanLevelUp(level) ? IncreasePlayerLevelMessage : NotEnoughResourcesMessage);
    }
    if (hasRisen() && _view) UpdateUpgradeInfo(); // the balances have changed for whichever hero is shown now
}

} // namespace Korvane::Client
