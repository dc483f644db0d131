#include "client/heroes/screen/HeroScreensInstaller.h"
#include "client/foundation/state/GlobalStateService.h"
#include "client/heroes/collection/NewHeroCelebration.h"
#include "client/heroes/collection/screen/HeroCollectionPip.h"
#include "client/heroes/collection/screen/HeroCollectionScreen.h"
#include "client/heroes/mastery/MasteryResourceCostView.h"
#include "client/heroes/mastery/MasteryStatItemView.h"
#include "client/heroes/mastery/MasteryView.h"
#include "client/heroes/screen/HeroScreen.h"
#include "client/heroes/screen/HeroScreenInformationDialog.h"
#include "client/heroes/screen/HeroScreenPromotePresenter.h"
#include "client/heroes/screen/cards/CharacterColorCardView.h"
#include "client/heroes/screen/cards/HeroScreenAbilitiesViewContainer.h"
#include "client/heroes/screen/cards/HeroScreenAbilityView.h"
#include "client/heroes/screen/level_up/HeroLevelUpView.h"
#include "client/presentation/cards/CardView.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"
#include "client/widgets/controls/UiActiveHandler.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "client/widgets/resources/ResourceCostView.h"
#include "common/container/Container.h"
#include "common/events/SignalBus.h"
#include "engine/assets/Types.h"
#include "gateway/ApiGatewayClient.h"

namespace Korvane::Client {

void InstallHeroScreens(Container& container) {
    container.Get<SignalBus>().Declare<HeroCollectionClosedSignal>();
    container.Bind<IHeroCollectionPipPresenter>().To<HeroCollectionPipPresenter>().AsTransient();
    container.Bind<HeroLevelUpPresenter>().AsSingle();
    container.Bind<MasteryPresenter>().AsSingle();
    container.Bind<MasteryStatItemViewFactory>().AsSingle();
    container.Bind<MasteryResourceCostViewFactory>().AsSingle();
}

void RegisterHeroScreens() {
    AssetTypes::Add<HeroCollectionScreenStateFactory>();
    AssetTypes::Add<HeroScreenStateFactory>();
    ComponentTypes::Add<HeroCollectionScreen>();
    ComponentTypes::Add<HeroCollectionPipView>();
    ComponentTypes::Add<NewHeroCelebration>();
    ComponentTypes::Add<HeroScreen>();
    ComponentTypes::Add<HeroLevelUpView>();
    ComponentTypes::Add<HeroScreenPromotePresenter>();
    ComponentTypes::Add<HeroScreenTagItem>();
    ComponentTypes::Add<HeroScreenInfoPopup>();
    ComponentTypes::Add<HeroScreenAbilityView>();
    ComponentTypes::Add<HeroScreenAbilitiesViewContainer>();
    ComponentTypes::Add<CharacterColorCardView>();
    ComponentTypes::Add<HeroScreenInformationDialog>();
    ComponentTypes::Add<HeroScreenStatsPresenter>();
    ComponentTypes::Add<HeroScreenStatView>();
    ComponentTypes::Add<MasteryView>();
    ComponentTypes::Add<MasteryStatItemView>();
    ComponentTypes::Add<MasteryResourceCostView>();
}

} // namespace Korvane::Client
