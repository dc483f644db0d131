/*
 * Picks a character loader by studio type, loads characters with it, recolours them on request and
 * hands them to the studio view. Initialising comes first, because both ways of loading check for
 * it. The awaited way drops its model if a newer request has come in, while the immediate way and
 * the team first make pending loads obsolete.
 */
#include "client/presentation/studio/presenters/PhotoStudioCharacterViewPresenter.h"
#include "client/presentation/heroes/ViewLoaders.h"

namespace Korvane::Client {

void PhotoStudioCharacterViewPresenter::Initialize(PhotoStudioType studioType) {
    if (studioType == PhotoStudioType::Merchant)
        _characterViewLoader = std::make_shared<MerchantViewLoader>();
    else
        _characterViewLoader = std::make_shared<HdrCharacterViewLoader>(*CharacterViewLoaderSettingsLoader().Load());
    // This ends the previous session through the virtual `Terminate`, so the old character view is
    // forgotten here too.
    TakeStudio(studioType);
}

void PhotoStudioCharacterViewPresenter::Terminate() {
    PhotoStudioPresenterBase::Terminate();
    _characterView = {};
}

Task<> PhotoStudioCharacterViewPresenter::SetAsync(const std::string& characterAssetsId, Recoloring recoloring) {
    VerifyInitialized();
    return ShowWhenLoaded(_characterViewLoader->LoadAsync(characterAssetsId),
                          [this, recoloring](Client::CharacterView& view) { Attach(view, recoloring); });
}

void PhotoStudioCharacterViewPresenter::Set(const std::string& characterAssetsId, Recoloring recoloring) {
    VerifyInitialized();
    // Without this, an earlier load that finishes later would replace the character set here.
    CancelLoads();
    Attach(_characterViewLoader->Load(characterAssetsId), recoloring);
}

void PhotoStudioCharacterViewPresenter::SetTeam(const std::vector<Ref<Component>>& photoModels) {
    CancelLoads();
    View().Set(photoModels);
}

void PhotoStudioCharacterViewPresenter::Attach(Client::CharacterView& view, Recoloring recoloring) {
    _characterView = view;
    // Without a requested colour the view keeps the one it was loaded with.
    if (recoloring) view.SetColor(*recoloring);
    View().Set(view);
}

} // namespace Korvane::Client
