#pragma once
#include "client/heroes/abilities/HeroScreenAbilitiesContainers.h"
#include "client/heroes/abilities/HeroScreenAbilitiesTypeSelectionView.h"

namespace Korvane::Client {
class CharacterModel;
class ITinyMessengerService;

/// A hero's abilities of one type, at the levels that the player has reached; 1 for a locked hero.
std::vector<Combat::AbilityState> CreateAbilityStates(const CharacterModel& hero, AbilityType type);

/// A panel that shows one hero's abilities, one type at a time. No screen hosts it. An animation event
/// "UpdateAbilityLevel" refreshes the level bars.
class HeroScreenAbilitiesPresenter : public Component {
public:
    void Construct(ITinyMessengerService& messenger, const AbilityIconsLoader& icons) {
        _messenger = &messenger, _iconsLoader = &icons;
    }
    /// `onClick` gets the clicks on abilities of the type `Active`.
    void Initialize(decltype(AbilityViewDelegates::OnClick) onClick);
    /// Also selects the first type.
    void Set(std::shared_ptr<const CharacterModel> characterModel);
    void Terminate();
    BOOST_DESCRIBE_CLASS(HeroScreenAbilitiesPresenter, (Component), (), (), (_abilityTypeSelection, _abilityContainers))

private:
    void Fill(HeroScreenAbilitiesContainerBase& container);
    void UpdateAbilityLevels();
    int LevelCap() const;

    ITinyMessengerService* _messenger = nullptr;
    const AbilityIconsLoader* _iconsLoader = nullptr;
    Ref<HeroScreenAbilitiesTypeSelectionView> _abilityTypeSelection;
    std::vector<Ref<HeroScreenAbilitiesContainerBase>> _abilityContainers;
    std::shared_ptr<const CharacterModel> _characterModel;
    decltype(AbilityViewDelegates::OnClick) _onClickDelegate;
    Subscription _animationEvents;
};

} // namespace Korvane::Client
