#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void MainSceneListItemPoolInitializer::Initialize() const {
    constexpr int InitialCardCount = 5;
    auto& pools = ServiceLocator<IGameObjectPoolService>::Service();
    pools.AddPool(*_itemPrefab, "", InitialCardCount, [assets = _itemAssets](auto& card) { card.Initialize(assets); });
    pools.AddPool(*_textMessagePrefab);
}

void MainSceneListItemPoolInitializer::Terminate() const {
    auto& pools = ServiceLocator<IGameObjectPoolService>::Service();
    pools.RemovePool<HeroIconView>();
    pools.RemovePool<TextMessage>();
}

} // namespace Korvane::Client
