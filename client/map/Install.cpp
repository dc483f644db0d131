/*
 * Wires up the map feature in two separate steps: one binds services into the container, the other
 * registers component and asset types. Both call the labyrinth and dungeon info parts and add the
 * story dialog's own pieces.
 */
#include "client/map/Install.h"
#include "client/map/dungeon_info/DungeonInfoInstaller.h"
#include "client/map/labyrinth/Install.h"
#include "client/map/preparation/Register.h"
#include "client/map/story/DungeonStoryDialogPopup.h"
#include "client/map/story/DungeonStoryDialogService.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallMap(Container& container) {
    InstallLabyrinth(container);
    InstallDungeonInfo(container);
    container.Bind<DungeonStoryDialogService>().AsSingle();
}

void RegisterMap() {
    RegisterLabyrinth();
    AssetTypes::Add<DungeonStoryDialog>();
    ComponentTypes::Add<DungeonStoryDialogPopup>();
    RegisterDungeonInfo();
    RegisterBattlePreparation();
}

} // namespace Korvane::Client
