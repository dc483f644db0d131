#include "client/tutorial/hand/PresenterFactories.h"
#include "client/combat/CombatService.h"
#include "client/presentation/cards/AbilityTypeSpriteProvider.h"
#include "client/presentation/cards/input/CardsSettings.h"
#include "client/presentation/heroes/CharacterExtensions.h"
#include "client/services/tutorial/FtueService.h"
#include "client/tutorial/hand/FtueHandPresenters.h"
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Client {

/// Before the tutorial is done, only some battles are a part of it.
static bool IsInTutorialBattle(const FtueService& tutorial) {
    return !tutorial.IsFtueDone() && tutorial.IsOnFtueCombat();
}

std::shared_ptr<IDeckPresenter> DeckPresenterFactory::Create() const {
    if (IsInTutorialBattle(FtueService)) return DiContainer.Instantiate<FtueDeckPresenter>();
    return DiContainer.Instantiate<DeckPresenter>();
}

std::shared_ptr<IMovesCounterPresenter> MovesCounterPresenterFactory::Create() const {
    if (IsInTutorialBattle(FtueService)) return DiContainer.Instantiate<FtueMovesCounterPresenter>();
    return DiContainer.Instantiate<MovesCounterPresenter>();
}

} // namespace Korvane::Client
