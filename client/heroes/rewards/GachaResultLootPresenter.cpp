#include "client/heroes/rewards/GachaResultLootPresenter.h"
#include "client/foundation/log/ILog.h"
#include "client/heroes/collection/HeroCollectionListItemAssets.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/services/progression/Promotion.h"
#include "client/services/resources/IResourceFacade.h"
#include "client/services/roster/ICharacterService.h"

namespace Korvane::Client {

void GachaResultLootPresenter::Construct(const ICharacterService& characters, IResourceFacade& resources,
                                         ICharacterIconLoader& icons) {
    _characterService = &characters;
    _resourceFacade = &resources;
    _characterIconLoader = &icons;
}

void GachaResultLootPresenter::Initialize(const GachaReward& gachaReward) {
    const auto hero = _characterService->GetByHeroToken(gachaReward.TokenResource->Name);
    if (!hero) return Log::Instance().Error("CHARACTER MODEL IS NULL");
    const auto& blueprint = *hero->Blueprint;
    _characterTokenName->text = blueprint.Name;
    _rewardTokens->text = "+" + std::to_string(gachaReward.AmountRewardedTokens);
    _background->sprite = _itemAssets->GetItemBackground(blueprint.BaseColor);
    _photoLoading.Stop();
    _photoLoading = Start(LoadPhoto(blueprint.AssetId));

    const bool isMaxStarred = _characterService->Promotion().IsAtMaxStars(*hero);
    _currentTokensBar->SetTokensPresentation(
        isMaxStarred, _resourceFacade->Get(blueprint.HeroAttributes.value().TokenResourceId).Amount(),
        isMaxStarred ? 0 : _characterService->GetTokensNeededToProgress(*hero));
}

Routine GachaResultLootPresenter::LoadPhoto(std::string assetId) {
    _photo->sprite = nullptr;
    _photo->sprite = co_await _characterIconLoader->LoadAsync(assetId);
}

} // namespace Korvane::Client
