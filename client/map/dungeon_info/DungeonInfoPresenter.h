#pragma once
#include "client/services/resources/ResourceModel.h"
#include "common/events/Event.h"
#include "model/heroes/Character.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {
class DungeonRewardsProvider;
class DungeonService;
class ICharacterService;
class IResourceFacade;
class IUiService;
class MapNodeService;
class RefillButtonClickedCommand;
struct DungeonModel;
struct GlobalStateService;

class IDungeonInfoView {
public:
    virtual ~IDungeonInfoView() = default;
    virtual void SetTitle(const std::string& dungeonName) = 0;
    virtual void SetIsland(const std::string& id) = 0;
    virtual void SetRating(int rating) = 0;
    virtual void SetDungeonCost(const ResourceModel& resource, int costAmount) = 0;
    /// The start button takes taps either way.
    virtual void SetBattleButtonEnabled(bool value) = 0;
    virtual void SetRewards(const std::vector<LootTableItem>& rewards) = 0;
    virtual void SetDailyLimit(std::optional<int> value) = 0;
    virtual void SetEnemy(const std::string& assetId, CharacterColor color) = 0;
    virtual void ShowEnemyInfo(bool value) = 0;
};

/// Describes the current dungeon and leads on to its battle preparation.
class DungeonInfoPresenter {
public:
    DungeonInfoPresenter(ICharacterService& characterService, DungeonService& dungeonService,
                         GlobalStateService& globalStateService, DungeonRewardsProvider& dungeonRewardsProvider,
                         MapNodeService& mapNodeService, RefillButtonClickedCommand& refillCommand,
                         IResourceFacade& resourceFacade, IUiService& uiService)
        : _characterService(characterService), _dungeonService(dungeonService), _globalStateService(globalStateService),
          _dungeonRewardsProvider(dungeonRewardsProvider), _mapNodeService(mapNodeService),
          _refillCommand(refillCommand), _resourceFacade(resourceFacade), _uiService(uiService) {}

    void Setup(IDungeonInfoView& view);
    void Terminate() { _remainingDailyCountChanged.End(); }

    void OnStartButtonClicked() const;
    void OnStartButtonWhileCantAffordClicked() const;
    void OnShowEnemyInfoClicked();

private:
    std::vector<LootTableItem> GetClaimableRewards() const;

    const ICharacterService& _characterService;
    const DungeonService& _dungeonService;
    const GlobalStateService& _globalStateService;
    const DungeonRewardsProvider& _dungeonRewardsProvider;
    const MapNodeService& _mapNodeService;
    const RefillButtonClickedCommand& _refillCommand;
    IResourceFacade& _resourceFacade;
    IUiService& _uiService;

    IDungeonInfoView* _view = nullptr; // owns this presenter
    std::shared_ptr<const DungeonModel> _dungeon;
    bool _showingEnemyInfo = false;
    Subscription _remainingDailyCountChanged;
};

} // namespace Korvane::Client
