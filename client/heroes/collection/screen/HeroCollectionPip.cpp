/*
 * Decides when the heroes pip is due and when to check again. The status is computed once at the
 * start, then after the collection closes and after changes to token resources.
 */
#include "client/heroes/collection/screen/HeroCollectionPip.h"
#include "client/heroes/collection/screen/HeroCollectionScreen.h"
#include "client/services/progression/Unlocking.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

void HeroCollectionPipPresenter::Initialize(Ref<IPipView> view) {
    View = std::move(view);
    _signals.emplace(_signalBusAdapter);
    _signals->Add<HeroCollectionClosedSignal>([this](const HeroCollectionClosedSignal&) { UpdateStatus(); });
    _signals->Add<PlayerResourceChangedSignal>([this](const PlayerResourceChangedSignal& signal) {
        // Other resources can't change the answer, so their signals don't cause another pass over
        // all heroes.
        if (signal.PlayerResource->ResourceId.starts_with("token")) UpdateStatus();
    });
    UpdateStatus();
}

bool HeroCollectionPipPresenter::ShouldEnablePip() {
    return std::ranges::any_of(_characterService.GetHeroes(), [this](const auto& hero) {
        const auto& attributes = hero->Blueprint->HeroAttributes.value();
        // Owned heroes are ruled out before the resource check. The price depends on the hero's
        // rarity, and each hero names its own token resource.
        return !hero->IsUnlocked() &&
               _resourceFacade.CanWithdraw(attributes.TokenResourceId,
                                           _characterService.Unlocking().GetTokensToUnlockAmount(attributes.Rarity));
    });
}

} // namespace Korvane::Client
