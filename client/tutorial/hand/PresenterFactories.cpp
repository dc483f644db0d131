/*
 * Picks the presenters of the hand and of the moves counter by the tutorial's progress at the time
 * of the call, and lets the container build them.
 */
#include "client/tutorial/hand/PresenterFactories.h"
#include "client/combat/CombatService.h"
#include "client/presentation/cards/AbilityTypeSpriteProvider.h"
#include "client/presentation/cards/input/CardsSettings.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/hand/FtueHandPresenters.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

std::shared_ptr<IDeckPresenter> DeckPresenterFactory::Create() const {
    // A battle between two lessons thus gets the plain deck but the tutorial's moves counter,
    // whose skip rule still applies there.
    if (FtueService.IsFtueDone() || !FtueService.IsOnFtueCombat()) return DiContainer.Instantiate<DeckPresenter>();
    return DiContainer.Instantiate<FtueDeckPresenter>();
}

std::shared_ptr<IMovesCounterPresenter> MovesCounterPresenterFactory::Create() const {
    if (FtueService.IsFtueDone()) return DiContainer.Instantiate<MovesCounterPresenter>();
    return DiContainer.Instantiate<FtueMovesCounterPresenter>(); // also in the battles between the lessons
}

} // namespace Korvane::Client
