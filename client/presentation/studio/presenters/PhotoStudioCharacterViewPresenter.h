#pragma once
#include "client/presentation/studio/presenters/PhotoStudioPresenterBase.h"
#include "model/heroes/Character.h"

namespace Korvane::Client {

class CharacterView;
class CharacterViewLoader;

/// Shows a hero or a merchant in a studio. A screen calls `Initialize` when it opens and `Terminate` when it closes.
class PhotoStudioCharacterViewPresenter : public PhotoStudioPresenterBase {
public:
    using Recoloring = std::optional<Model::CharacterColor>;

    /// The view that was shown last; absent before the first and after `Terminate`.
    const Ref<Client::CharacterView>& CharacterView() const { return _characterView; }

    void Initialize(PhotoStudioType studioType);
    void Terminate() override;

    /// Loads the character by its `AssetId` and shows it.
    Task<> SetAsync(const std::string& characterAssetsId, Recoloring recoloring = {});
    void Set(const std::string& characterAssetsId, Recoloring recoloring = {});
    void SetTeam(const std::vector<Ref<Component>>& photoModels);

    BOOST_DESCRIBE_CLASS(PhotoStudioCharacterViewPresenter, (PhotoStudioPresenterBase), (), (), ())

private:
    void Attach(Client::CharacterView& view, Recoloring recoloring);

    Ref<Client::CharacterView> _characterView;
    std::shared_ptr<CharacterViewLoader> _characterViewLoader;
};

} // namespace Korvane::Client
