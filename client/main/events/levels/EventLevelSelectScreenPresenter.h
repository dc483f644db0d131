#pragma once
#include "client/services/dungeons/DungeonService.h"
#include "engine/scene/Ref.h"
#include "model/events/Event.h"
#include "model/map/Island.h"
#include "model/resources/Loot.h"

namespace Korvane::Client {
class EventLevelSelectScreenView;
class EventLevelView;
class EventService;
class IHeroCollectionListItemAssetLoader;
class IIslandService;
class IResourceFacade;
class IUiService;
class LabyrinthService;
class LootTableService;
class MapNodeService;
struct GlobalStateService;

/// Decides which levels of an event are open and whether the selected one can be fought.
class EventLevelSelectScreenPresenter {
public:
    static constexpr std::size_t MaxRequirements = 4;

    EventLevelSelectScreenPresenter(IIslandService& islands, DungeonService& dungeons, MapNodeService& mapNodes,
                                    LootTableService& lootTables, IUiService& uiService,
                                    GlobalStateService& globalState, ICharacterService& characters,
                                    IResourceFacade& resources, EventService& events, LabyrinthService& labyrinth,
                                    IHeroCollectionListItemAssetLoader& heroAssets)
        : _islandService(islands), _dungeonService(dungeons), _mapNodeService(mapNodes), _lootTableService(lootTables),
          _uiService(uiService), _globalStateService(globalState), _characterService(characters), _resources(resources),
          _eventService(events), _labyrinthService(labyrinth), _heroAssets(heroAssets) {}

    /// Throws for an unknown island or run. The view owns the presenter.
    void Initialize(EventLevelSelectScreenView& view, const std::string& islandId, const Guid& eventId);
    /// Opens the battle preparation for the selected level, unless the run has ended.
    void OnBattleCallback();

private:
    enum class EventState { Locked, Active };

    void InitializeRequirements();
    void OnHeroClickCallback(const Guid& characterId) const;
    void CreateLevels();
    EventState ResolveState(const std::vector<std::string>& sortedIds, int index) const;
    std::optional<LootTableItem> FindToken(const Dungeon& dungeon) const;
    std::shared_ptr<MapNodeResolved> GetResolved(const std::string& dungeonId) const;
    void CheckProgressBar() const;
    void SetFirstDungeonAsDefault();
    void OnDungeonSelected(const std::string& dungeonId);
    void SetBattleButton() const;

    IIslandService& _islandService;
    const DungeonService& _dungeonService;
    const MapNodeService& _mapNodeService;
    const LootTableService& _lootTableService;
    IUiService& _uiService;
    GlobalStateService& _globalStateService;
    const ICharacterService& _characterService;
    IResourceFacade& _resources;
    const EventService& _eventService;
    LabyrinthService& _labyrinthService;
    const IHeroCollectionListItemAssetLoader& _heroAssets;

    EventLevelSelectScreenView* _view = nullptr;
    std::shared_ptr<const Island> _eventIsland;
    std::shared_ptr<const EventInstance> _eventInstance;
    std::shared_ptr<const Model::Event> _eventBlueprint;
    std::vector<Engine::Ref<EventLevelView>> _eventLevelViews; // by ascending id
    std::shared_ptr<DungeonModel> _dungeonModel;               // the selected level's
    std::vector<DungeonRequiredHeroResult> _requiredRequirementMatchingHeroes;
};

} // namespace Korvane::Client
