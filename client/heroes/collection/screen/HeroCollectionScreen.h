/*
 * Declares the screen that lists the heroes, its empty state with the factory for it, and the
 * signal that tells others of its closing. Services arrive through `Construct`, and
 * `InitializeInternal` then builds the sorter and fills the list. `Terminate` ends the list and
 * fires the signal.
 */
#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/heroes/collection/screen/HeroCollectionSorter.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class ICharacterService;
struct GlobalStateService;

/// Fired once, however the collection closes.
struct HeroCollectionClosedSignal {};

struct HeroCollectionScreenState : UiState {};

struct HeroCollectionScreenStateFactory : UiStateFactoryOf<HeroCollectionScreenState> {
    // The screen takes no input from its opener; what it shows comes from the services.
    HeroCollectionScreenState CreateState() const override { return {}; }
    BOOST_DESCRIBE_CLASS(HeroCollectionScreenStateFactory, (UiStateFactoryOf<HeroCollectionScreenState>), (), (), ())
};

/// Lists all heroes, owned or not. A tap on one opens the hero screen.
class HeroCollectionScreen : public UiBaseOf<HeroCollectionScreenState> {
public:
    // The services are kept as plain pointers, so they must outlive the screen.
    void Construct(ISignalBusAdapter& signalBusAdapter, ICharacterService& characterService,
                   IResourceFacade& resourceFacade, GlobalStateService& globalStateService);
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(HeroCollectionScreen, (UiBaseOf<HeroCollectionScreenState>), (), (),
                         (_backButton, _homeButton, _sortButton, _buttonSortText, _collectionAmountText,
                          _collectionList))

private:
    void InitializeInternal() override;
    void ShowCount();
    void ToggleSorting();
    void OnListItemClicked(const CharacterModel& hero);

    Ref<Button> _backButton, _homeButton, _sortButton;
    Ref<Label> _buttonSortText, _collectionAmountText;
    Ref<HeroCollectionList> _collectionList;

    ISignalBusAdapter* _signalBusAdapter = nullptr;
    ICharacterService* _characterService = nullptr;
    IResourceFacade* _resourceFacade = nullptr;
    GlobalStateService* _globalStateService = nullptr;
    // Optional because a sorter can't exist without its heroes and the resource facade. It is
    // empty until `InitializeInternal`, and sorting must not be toggled before that.
    std::optional<HeroCollectionSorter> _collectionSorter;
    // True from a tap on a hero until the hero screen's callback.
    bool _isOpeningHeroScreen = false;
};

} // namespace Korvane::Client
