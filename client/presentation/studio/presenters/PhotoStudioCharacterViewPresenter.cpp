#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/heroes/assets/ViewLoaders.h"

namespace Korvane::Client {

void PhotoStudioCharacterViewPresenter::Initialize(PhotoStudioType studioType) {
    Terminate();
    if (studioType == PhotoStudioType::Merchant)
        _characterViewLoader = std::make_shared<MerchantViewLoader>();
    else
        _characterViewLoader = std::make_shared<HdrCharacterViewLoader>(*CharacterViewLoaderSettingsLoader().Load());
    View().Initialize(studioType);
}

void PhotoStudioCharacterViewPresenter::Terminate() {
    PhotoStudioPresenterBase::Terminate();
    _characterView = {};
}

Task<> PhotoStudioCharacterViewPresenter::SetAsync(const std::string& characterAssetsId, Recoloring recoloring) {
    return ShowWhenLoaded(Loader().LoadAsync(characterAssetsId),
                          [this, recoloring](Client::CharacterView& view) { Attach(view, recoloring); });
}

void PhotoStudioCharacterViewPresenter::Set(const std::string& characterAssetsId, Recoloring recoloring) {
    CancelLoads();
    Attach(Loader().Load(characterAssetsId), recoloring);
}

void PhotoStudioCharacterViewPresenter::SetTeam(const std::vector<Ref<Component>>& photoModels) {
    CancelLoads();
    View().Set(photoModels);
}

CharacterViewLoader& PhotoStudioCharacterViewPresenter::Loader() const {
    if (!_characterViewLoader || !View().PhotoStudio())
        throw InvalidOperationException("The presenter has no photo studio; call Initialize first.");
    return *_characterViewLoader;
}

void PhotoStudioCharacterViewPresenter::Attach(Client::CharacterView& view, Recoloring recoloring) {
    _characterView = view;
    if (recoloring) view.SetColor(*recoloring);
    View().Set(view);
}

} // namespace Korvane::Client
