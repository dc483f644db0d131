#include "client/heroes/rewards/RewardsInstaller.h"
#include "client/heroes/rewards/GachaResultLootPresenter.h"
#include "client/heroes/rewards/LostRewards.h"
#include "client/heroes/rewards/RewardsView.h"
#include "client/heroes/rewards/StarsFlySequence.h"
#include "client/heroes/rewards/items/HighlightedRewardItemView.h"
#include "client/heroes/rewards/items/RewardItemFactory.h"
#include "client/services/resources/IResourceFacade.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Types.h"

namespace Korvane::Client {

void InstallRewards(Container& container) {
    container.Bind<RewardItemFactory>().AsSingle();
    container.Bind<DungeonRewardItemFactory>().AsSingle();
    container.Bind<ShopRewardItemFactory>().AsSingle();
    container.Bind<OfferPromotionRewardItemFactory>().AsSingle();
    container.Bind<HighlightedRewardItemViewFactory>().AsSingle();
    container.Bind<RewardsPresenter>().AsTransient();
    container.Bind<LostRewards, IInitializable>().AsSingle();
    container.Get<SignalBus>().Declare<OnRewardCloseSignal>();
}

void RegisterRewards() {
    ComponentTypes::Add<AmountRewardItem>();
    ComponentTypes::Add<RewardItem>();
    ComponentTypes::Add<ShopRewardItem>();
    ComponentTypes::Add<DungeonRewardItem>();
    ComponentTypes::Add<HighlightedRewardItemView>();
    ComponentTypes::Add<RewardsRow>();
    ComponentTypes::Add<RewardsContainer>();
    ComponentTypes::Add<RewardsView>();
    ComponentTypes::Add<StarsFlySequence>();
    ComponentTypes::Add<GachaResultLootPresenter>();
}

} // namespace Korvane::Client
