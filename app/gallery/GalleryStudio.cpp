#include "app/gallery/GalleryStudio.h"
#include "client/heroes/assets/ViewLoaders.h"
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"

namespace Korvane {
using namespace Client;

void GalleryStudio::Started() {
    const auto presenter = object().Get<PhotoStudioCharacterViewPresenter>();
    presenter->Initialize(studio);
    if (studio != PhotoStudioType::PlayerTeam) return presenter->Set(models.at(0));
    std::vector<Ref<Component>> team;
    for (const auto& id : models) team.emplace_back(CharacterViewLoader().Load(id));
    presenter->SetTeam(team);
}

} // namespace Korvane
