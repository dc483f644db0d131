#include "client/heroes/screen/HeroScreenPromotePresenter.h"
#include "client/services/progression/Promotion.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/resources/ResourceAssets.h"
#include "client/services/roster/ICharacterService.h"
#include "client/widgets/indicators/DefaultProgressBar.h"
#include "client/widgets/indicators/StarsProgressBar.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void HeroScreenPromotePresenter::Construct(ICharacterService& characterService, IResourceFacade& resourceFacade) {
    _characterService = &characterService;
    _resourceFacade = &resourceFacade;
}

void HeroScreenPromotePresenter::Initialize() {
    _starsBar->Initialize();
    Listen(_promoteButton->Clicked, [this] { Promote(); });
}

void HeroScreenPromotePresenter::Set(std::shared_ptr<CharacterModel> characterModel) {
    _characterModel = std::move(characterModel);
    const auto& hero = *_characterModel;
    const auto& promotion = _characterService->Promotion();
    const auto tokens = _resourceFacade->Get(hero.Blueprint->HeroAttributes.value().TokenResourceId);
    const bool isMaxStarred = promotion.IsAtMaxStars(hero);
    _starsBar->SetProgress(Stars());
    _tokensBar->SetTokensPresentation(isMaxStarred, tokens.Amount(),
                                      isMaxStarred ? 0 : _characterService->GetTokensNeededToProgress(hero));
    _promoteButton->interactable = promotion.CanPromote(hero) && !_starsBar->IsMaxStars();
    _tokenImage->sprite = LoadResourceIcon(tokens.Blueprint->IconAssetPath);
}

void HeroScreenPromotePresenter::PlayEffect() const { _starsBar->PlayEffect(); }

Task<> HeroScreenPromotePresenter::Promote() {
    if (std::exchange(_isPromoting, true)) co_return;
    const int stars = Stars();
    PromotionStarted();
    co_await TryAwait(_characterService->Promotion().Promote(_characterModel),
                      "[HeroScreenPromotePresenter] The promotion failed");
    _isPromoting = false;
    Promoted(Stars() > stars);
}

} // namespace Korvane::Client
