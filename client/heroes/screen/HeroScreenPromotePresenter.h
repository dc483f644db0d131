#pragma once
#include "client/services/roster/CharacterModel.h"
#include "common/tasks/Task.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;
class DefaultProgressBar;
class ICharacterService;
class IResourceFacade;
class StarsProgressBar;

/// The hero's stars, the tokens towards the next one and the button that buys it.
class HeroScreenPromotePresenter : public Component {
public:
    Event<> PromotionStarted;
    Event<bool> Promoted; // follows each start; whether the stars rose

    void Construct(ICharacterService& characterService, IResourceFacade& resourceFacade);
    void Initialize();
    void Set(std::shared_ptr<CharacterModel> characterModel);
    /// Makes the newest star pop.
    void PlayEffect() const;
    BOOST_DESCRIBE_CLASS(HeroScreenPromotePresenter, (Component), (), (),
                         (_starsBar, _tokensBar, _promoteButton, _tokenImage))

private:
    int Stars() const { return _characterModel->IsUnlocked() ? _characterModel->PlayerCombatant.Value()->Stars : 0; }
    Task<> Promote();

    Ref<StarsProgressBar> _starsBar;
    Ref<DefaultProgressBar> _tokensBar;
    Ref<Button> _promoteButton;
    Ref<Image> _tokenImage;

    ICharacterService* _characterService = nullptr;
    IResourceFacade* _resourceFacade = nullptr;
    std::shared_ptr<CharacterModel> _characterModel;
    bool _isPromoting = false;
};

} // namespace Korvane::Client
