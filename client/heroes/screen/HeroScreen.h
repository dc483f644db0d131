#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/screen/HeroScreenState.h"
#include "client/heroes/screen/HeroScreenTags.h"
#include "client/presentation/cards/CardViewPoolAdapter.h"
#include "client/presentation/studio/hero/LevelUpEffect.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class CharacterColorCardView;
class HeroLevelUpView;
class HeroScreenAbilitiesViewContainer;
class HeroScreenPromotePresenter;
class ICharacterService;
class IPlayerProfileService;
class PhotoStudioCharacterViewPresenter;
struct GlobalStateService;

/// Shows the hero of `GlobalStateService::SelectedCharacterIdState`, with the panels that upgrade the hero. Each `Show`
/// reads the hero anew and reloads the model; only the cards are built once.
class HeroScreen : public UiBaseOf<HeroScreenState> {
public:
    void Construct(ICharacterService& characterService, CardViewPoolAdapterFactory& cardPoolFactory,
                   GlobalStateService& globalStateService, IPlayerProfileService& playerProfileService,
                   const Gateway::ApiGatewayClient& apiGatewayClient);
    void Show(std::optional<UiTransitionMode> transitionMode = {}, Callback onDone = {}) override;
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(HeroScreen, (UiBaseOf<HeroScreenState>), (), (),
                         (_ascensionTimeline, _backButton, _homeButton, _buttonInfo, _buttonWeaponUpgrade,
                          _masteryButton, _cardAbilitiesTransforms, _cardViewPrefab, _characterColorCardView,
                          _characterViewPresenter, _heroName, _heroRarity, _rarityBanner, _raritySprites, _heroTeam,
                          _heroScreenAbilitiesViewContainer, _heroLevelUpView, _promotePresenter, _lockedNotice,
                          _tagPower, _tagRace, _tagRole))

private:
    void InitializeInternal() override;
    void Enabled() override;
    void Disabled() override { _showRoutine.Stop(); }
    void Updated() override { _tags.UpdateAnimations(); }

    Routine ShowHero();
    void SetUpHeroContext();
    void CreateCards();
    void ShowIdentity() const;
    void ShowProgress() const;
    Task<> LoadHeroModel();

    void OpenInformation();
    void OpenMastery();
    void OnUpgradeRequested();
    void OnUpgradeDone(bool success, LevelUpEffect::Type type);
    /// Waits until the hero stands in the studio.
    Routine PlayUpgradeAnimation(LevelUpEffect::Type type);

    std::shared_ptr<const Timeline> _ascensionTimeline;
    Ref<Button> _backButton, _homeButton, _buttonInfo, _buttonWeaponUpgrade, _masteryButton;
    std::vector<Ref<SceneObject>> _cardAbilitiesTransforms;
    Template<CardView> _cardViewPrefab;
    Ref<CharacterColorCardView> _characterColorCardView;
    Ref<PhotoStudioCharacterViewPresenter> _characterViewPresenter;
    Ref<Label> _heroName, _heroRarity, _heroTeam;
    Ref<Image> _rarityBanner;
    OrderedMap<HeroRarity, std::shared_ptr<const Sprite>> _raritySprites;
    Ref<HeroScreenAbilitiesViewContainer> _heroScreenAbilitiesViewContainer;
    Ref<HeroLevelUpView> _heroLevelUpView;
    Ref<HeroScreenPromotePresenter> _promotePresenter;
    Ref<SceneObject> _lockedNotice; // stands in place of the level-up panel
    Ref<HeroScreenTagItem> _tagPower, _tagRace, _tagRole;

    ICharacterService* _characterService = nullptr;
    CardViewPoolAdapterFactory* _cardPoolFactory = nullptr;
    GlobalStateService* _globalStateService = nullptr;
    IPlayerProfileService* _playerProfileService = nullptr;
    const Gateway::ApiGatewayClient* _apiGatewayClient = nullptr;

    std::shared_ptr<CharacterModel> _characterModel;
    Subscription _combatantChanged;
    HeroScreenTags _tags;
    std::unique_ptr<CardViewPoolAdapter> _cardViewPoolAdapter;
    Ref<LevelUpEffect> _levelUpEffect;
    RoutineHandle _showRoutine;
    int _runningUpgrades = 0; // back and home take no tap while there is one
};

} // namespace Korvane::Client
