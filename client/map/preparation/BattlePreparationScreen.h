#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/collection/HeroCollectionList.h"
#include "client/map/LandscapeView.h"
#include "client/map/daily_limit/DungeonDailyLimitView.h"
#include "client/map/preparation/BattlePreparationReadyButton.h"
#include "client/map/preparation/BattlePreparationScreenState.h"
#include "client/map/preparation/panels/BattlePreparationDungeonPresenter.h"
#include "client/map/preparation/panels/BattlePreparationLandingAbilityView.h"
#include "client/map/preparation/panels/DungeonEntryRequirementsPresenter.h"
#include "client/map/preparation/team/HeroTeamPresenter.h"

namespace Korvane::Client {
class IDateTimeService;
class ISceneService;
class MapNodeService;
struct GlobalStateService;

/// `UiId::BattlePreparation`: the player puts the team together for one dungeon and starts its battle. The screen opens
/// with the saved team, fitted to the dungeon. Each later change is shown when the gateway has accepted it.
class BattlePreparationScreen : public UiBaseOf<BattlePreparationScreenState> {
public:
    static constexpr int LeaderIndex = 0;

    void Construct(DungeonService& dungeonService, ICharacterService& characterService, TeamService& teamService,
                   GlobalStateService& globalStateService, MapNodeService& mapNodeService, ISceneService& sceneService,
                   const IDateTimeService& dateTimeService);
    void Terminate() override;

    BOOST_DESCRIBE_CLASS(BattlePreparationScreen, (UiBaseOf<BattlePreparationScreenState>), (), (),
                         (_backButton, _homeButton, _background, _landscape, _saveBlocker, _teamPresenter,
                          _collectionList, _landingAbilityView, _readyButton, _dungeonPresenter,
                          _entryRequirementsPresenter, _dungeonDailyLimitView, _missingHeroesText))

private:
    void InitializeInternal() override;
    void Updated() override { UpdateCountsOfNewDay(); }
    void FollowDailyLimit();
    /// At midnight, and then every few seconds: the gateway's day may begin a little later than the game's.
    void UpdateCountsOfNewDay();
    void OnTeamIsFullyLoadedChanged(bool value) const;
    void OnReadyButtonClicked();
    void GoToBattle() const;

    // ---- the team
    /// Fits the team to the dungeon, shows and saves it. A team that no hero would be left in stays as it is.
    Task<> SetSelectedTeam(std::optional<Guid> teamId);
    /// A failure is logged and leaves the team as it was.
    Task<> SaveTeam(CharacterModels heroes);
    void SetCharacter(std::shared_ptr<CharacterModel> hero, int slotIndex);
    void OnTeamCharactersChanged(const CharacterModels& heroes) const;
    CharacterModels GetValidCharacters(const EntryRequirementsModels& requirements) const;
    /// Null for an empty slot.
    std::shared_ptr<CharacterModel> HeroAt(int slotIndex) const;
    bool HoldsRequiredHero(int slotIndex) const;

    // ---- the selection
    void OnTeamSlotClicked(int slotIndex);
    void OnCollectionItemClicked(const std::shared_ptr<CharacterModel>& hero);
    /// With the selected slot.
    bool CanSwapSlots(int slotIndex) const;
    void SwapSlots(int slotIndex);
    void SetSelectedSlot(int slotIndex);
    void ShowCollection(const std::shared_ptr<CharacterModel>& selectedHero) const;
    void ClearSelection();

    Ref<Button> _backButton, _homeButton;
    Ref<PointerTarget> _background;
    Ref<LandscapeView> _landscape;
    Ref<SceneObject> _saveBlocker; // takes all taps while the team is saved
    Ref<HeroTeamPresenter> _teamPresenter;
    Ref<HeroCollectionList> _collectionList;
    Ref<BattlePreparationLandingAbilityView> _landingAbilityView;
    Ref<BattlePreparationReadyButton> _readyButton;
    Ref<BattlePreparationDungeonPresenter> _dungeonPresenter;
    Ref<DungeonEntryRequirementsPresenter> _entryRequirementsPresenter;
    Ref<DungeonDailyLimitView> _dungeonDailyLimitView;
    std::string _missingHeroesText = "No available heroes";

    const DungeonService* _dungeonService = nullptr;
    const ICharacterService* _characterService = nullptr;
    TeamService* _teamService = nullptr;
    GlobalStateService* _globalStateService = nullptr;
    MapNodeService* _mapNodeService = nullptr;
    ISceneService* _sceneService = nullptr;
    const IDateTimeService* _dateTimeService = nullptr;

    std::shared_ptr<const DungeonModel> _dungeon;
    RequiredHeroes _requirementMatchingCharacters;
    std::shared_ptr<TeamModel> _selectedTeam;
    Subscription _teamChanged;
    DateTime _countsUpdated;
};

} // namespace Korvane::Client
