#pragma once
#include "client/heroes/collection/HeroIconView.h"
#include "client/heroes/collection/NewHeroCelebration.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class ICharacterService;
class IResourceFacade;

/// A hero's card: the portrait with name, stars, power, team and tokens. A tap unlocks a hero who has enough tokens.
/// Template: `parts/heroes/HeroCard`; `MainSceneListItemPoolInitializer` registers its pool.
class HeroCollectionListItem : public HeroIconView {
public:
    static constexpr float TextColorMultiplier = 2.5f;

    /// A tap on a card that is not unlockable. End the subscription when the card returns to its pool.
    Event<const std::shared_ptr<Client::CharacterModel>&> Clicked;

    void Construct(IResourceFacade& resourceFacade, ICharacterService& characterService);
    void Initialize(std::shared_ptr<const HeroCollectionListItemAssets> assets) override;

    bool IsUnlockable() const { return _isUnlockable; }
    void UpdateItem() override;
    void UpdateUnlockableState(bool isUnlockable, bool isLocked) override;

    void OnReturnedToPool() override;
    BOOST_DESCRIBE_CLASS(HeroCollectionListItem, (HeroIconView), (), (),
                         (_powerContainer, _textPower, _textUnlock, _textHeroName, _textHeroTeam, _progressBar,
                          _itemButton, _starsBar, _celebration))

private:
    void UpdateProgressBar();
    void OnItemClicked();
    Routine Unlock();
    void StopUnlocking();

    Ref<SceneObject> _powerContainer;
    Ref<SceneObject> _textUnlock; // the label with its banner
    Ref<Label> _textPower, _textHeroName, _textHeroTeam;
    Ref<DefaultProgressBar> _progressBar;
    Ref<Button> _itemButton;
    Ref<StarsProgressBar> _starsBar;
    Template<NewHeroCelebration> _celebration;

    IResourceFacade* _resourceFacade = nullptr;
    ICharacterService* _characterService = nullptr;
    bool _isUnlockable = false;
    std::shared_ptr<Client::CharacterModel> _unlockingHero; // from the tap to the end of the animation
};

} // namespace Korvane::Client
