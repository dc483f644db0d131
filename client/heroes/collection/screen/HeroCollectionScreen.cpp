/*
 * Connects the collection screen's buttons, counter and list to the roster. On opening, it hands
 * the heroes to a new sorter and shows the sorter's order in the list; the sort button changes
 * that order and passes it to the list again. A tap on a hero stores the selection in the global
 * state and opens the hero screen on top.
 */
#include "client/heroes/collection/screen/HeroCollectionScreen.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include <fmt/format.h>

namespace Korvane::Client {

void HeroCollectionScreen::Construct(ISignalBusAdapter& signalBusAdapter, ICharacterService& characterService,
                                     IResourceFacade& resourceFacade, GlobalStateService& globalStateService) {
    _signalBusAdapter = &signalBusAdapter;
    _characterService = &characterService;
    _resourceFacade = &resourceFacade;
    _globalStateService = &globalStateService;
}

void HeroCollectionScreen::InitializeInternal() {
    PostFullscreenPopupAudioEvent("Hero Collection");
    RegisterCloseButton(*_backButton);
    RegisterHomeButton(*_homeButton);
    Listen(_sortButton->Clicked, [this] { ToggleSorting(); });

    const auto heroes = _characterService->GetHeroes();
    _collectionSorter.emplace(heroes, *_resourceFacade);
    // A hero's combatant changes when the hero is unlocked, for example on the hero screen, so the
    // counter stays right while this screen is open.
    for (const auto& hero : heroes) Listen(hero->PlayerCombatant.Changed, [this](auto&, auto&) { ShowCount(); });
    ShowCount();
    _collectionList->Initialize([this](const auto& hero) { OnListItemClicked(*hero); });
    _collectionList->UpdateAndShowHeroes(_collectionSorter->PlayerCharacters);
    _buttonSortText->text = _collectionSorter->SortingText();
}

void HeroCollectionScreen::ShowCount() {
    const auto heroes = _characterService->GetHeroes();
    // The colour tag starts after the owned count, so with 3 of 12 heroes only "/12" turns white.
    _collectionAmountText->text =
        fmt::format("{0}<color=#fff>/{1}", std::ranges::count_if(heroes, &CharacterModel::IsUnlocked), heroes.size());
}

void HeroCollectionScreen::Terminate() {
    PostFullscreenPopupAudioEvent("");
    _collectionList->Terminate();
    // The heroes pip listens for this signal and checks its status again.
    _signalBusAdapter->Fire(HeroCollectionClosedSignal());
    UiBase::Terminate();
}

void HeroCollectionScreen::ToggleSorting() {
    _collectionSorter->ToggleSorting();
    _collectionList->Sort(_collectionSorter->PlayerCharacters);
    _buttonSortText->text = _collectionSorter->SortingText();
}

void HeroCollectionScreen::OnListItemClicked(const CharacterModel& hero) {
    // Ignores further taps until the hero screen reports back through the callback below, so a
    // quick double tap doesn't open two screens.
    if (_isOpeningHeroScreen) return;
    // The hero screen gets an empty state, so the choice has to be in the global state before that
    // screen is created.
    _globalStateService->SelectedCharacterIdState.Update(hero.Blueprint->Id);
    auto& heroScreen = uiService().Create(UiId::HeroScreen);
    _isOpeningHeroScreen = true;
    heroScreen.Show({}, {*this, [this] { _isOpeningHeroScreen = false; }});
}

} // namespace Korvane::Client
