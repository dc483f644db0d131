/*
 * Drives the mastery dialog through its view interface. `Initialize` must supply the view before
 * `Setup`, which pushes levels, stats and costs into it. `RankUp` then sends the purchase and
 * closes the dialog if the hero's tier has risen.
 */
#include "client/heroes/mastery/MasteryPresenter.h"
#include "client/services/progression/Ascension.h"
#include "common/tasks/Waits.h"
#include "model/heroes/StatsCalculator.h"

namespace Korvane::Client {

void MasteryPresenter::Setup(std::shared_ptr<CharacterModel> characterModel,
                             const IReadOnlyConfigHandler& configHandler, const Ascension& ascension) {
    _characterModel = std::move(characterModel);
    _ascension = &ascension;
    // The flag may be left over from the previous dialog, since the presenter is reused.
    _showingInformation = false;

    const auto& current = *_characterModel->PlayerCombatant.Value();
    auto next = current;
    // Only the tier differs in this copy, so the predicted stats show what the tier alone adds.
    // The hero's own combatant stays as it is.
    next.AscensionTier = ascension.CalculateNextAscensionTier(current.AscensionTier);
    _view->SetCurrentMasteryLevel(current.AscensionTier);
    _view->SetNextMasteryLevel(next.AscensionTier);
    _view->PopulateStatsContainer(current.Stats,
                                  StatsCalculator(configHandler).Calculate(next, *_characterModel->Blueprint).Stats);
    _view->SetInformationEnabled(false);
    _view->SetRankUpButtonEnabled(ascension.CanAscend(*_characterModel));
    for (const auto& [resourceId, amount] : ascension.GetNextMaterials(*_characterModel))
        _view->AddRequiredMaterial(resourceId, amount);
}

Task<> MasteryPresenter::RankUp() {
    if (_isRankingUp) co_return;
    // The button takes taps even when it looks disabled, so this check is what stops a purchase
    // the player can't afford.
    if (!_ascension->CanAscend(*_characterModel)) co_return _view->ShowNotEnoughResourcesMessage();

    // Copies, because another dialog may take the presenter over while the request runs.
    const auto view = _view;
    const auto hero = _characterModel;
    const int tier = hero->PlayerCombatant.Value()->AscensionTier;
    // Keeps the dialog open while the request runs. It is enabled again after a failure too.
    view->SetCloseButtonEnabled(false);
    _isRankingUp = true;
    co_await TryAwait(_ascension->Ascend(hero), "[MasteryPresenter] The rank-up failed");
    _isRankingUp = false;

    if (view) view->SetCloseButtonEnabled(true);
    // A dialog reopened for the same hero meanwhile offers the tier that was just bought, so it closes too.
    const auto viewToClose = hero == _characterModel ? _view : view;
    // The tier tells whether the purchase worked: bought from tier 2, it is now 3 and the dialog
    // closes. After a failure it is still 2, and the dialog stays for another try.
    if (viewToClose && hero->PlayerCombatant.Value()->AscensionTier > tier) viewToClose->CloseAndPlayCallback();
}

void MasteryPresenter::ShowOrHideInformation() {
    _showingInformation = !_showingInformation;
    _view->SetInformationEnabled(_showingInformation);
}

} // namespace Korvane::Client
