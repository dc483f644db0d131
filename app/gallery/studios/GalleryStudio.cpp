/*
 * Picks one of three ways to show sample models by the kind of studio: a chest, a gacha view, or
 * characters for all other kinds. Each way initializes its presenter or view with the studio kind
 * before it hands over a model.
 */
#include "app/gallery/studios/GalleryStudio.h"
#include "client/presentation/heroes/ViewLoaders.h"
#include "client/presentation/rewards/ChestView.h"
#include "client/presentation/rewards/GachaView.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/presentation/studio/presenters/PhotoStudioGachaViewPresenter.h"

namespace Korvane {
using namespace Client;

void GalleryStudio::Started() {
    if (studio == PhotoStudioType::Chest)
        ShowChest();
    else if (studio == PhotoStudioType::Gacha)
        ShowTome();
    else
        ShowCharacters();
}

void GalleryStudio::ShowCharacters() const {
    const auto presenter = object().Get<PhotoStudioCharacterViewPresenter>();
    presenter->Initialize(studio);
    // Only a team uses the whole list. Other studios show the first model, and `at` throws if the
    // list is empty.
    if (studio != PhotoStudioType::PlayerTeam) return presenter->Set(models.at(0));
    std::vector<Ref<Component>> team;
    for (const auto& id : models) team.emplace_back(CharacterViewLoader().Load(id));
    presenter->SetTeam(team);
}

void GalleryStudio::ShowChest() const {
    const auto view = object().Get<PhotoStudioView>();
    view->Initialize(studio);
    auto& chest = ChestViewLoader().Load(models.at(0));
    view->Set(chest);
    chest.PlaySpawnChestAnimation();
}

Task<> GalleryStudio::ShowTome() {
    const auto presenter = object().Get<PhotoStudioGachaViewPresenter>();
    presenter->Initialize(studio);
    // Suspends until the presenter is done, so the idle animation starts after the model is set.
    co_await presenter->SetAsync(models.at(0));
    presenter->GachaView()->PlayIdleGachaAnimation();
}

} // namespace Korvane
