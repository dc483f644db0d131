#pragma once
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;
class CharacterModel;
class ICharacterService;
class IResourceFacade;
class ITinyMessengerService;
class ResourceCostView;
class UiActiveHandler;

/// A panel with a hero's ascension tier, the materials for the next one and an ascend button. No screen hosts it.
/// After an ascension it shows the new tier when the animation event "UpdateTier" comes.
class HeroScreenAscension : public Component {
public:
    void Construct(ITinyMessengerService& messenger, const ICharacterService& characters, IResourceFacade& resources) {
        _messenger = &messenger, _characters = &characters, _resources = &resources;
    }
    void Initialize(std::function<void()> onAscendClicked);
    /// The tier is written only for another hero than before.
    void SetCharacterModel(std::shared_ptr<const CharacterModel> model);
    /// Without `canAscend` the button looks off, but still reports its clicks.
    void SetInteractability(bool interactable, bool canAscend);
    void Terminate();
    BOOST_DESCRIBE_CLASS(HeroScreenAscension, (Component), (), (),
                         (_ascensionTier, _buttonAscend, _buttonActiveHandler, _requirements, _activeContainer,
                          _lockedContainer, _maxTierContainer))

private:
    int Tier() const;
    void UpdateTier();
    void RefreshRequirements();

    ITinyMessengerService* _messenger = nullptr;
    const ICharacterService* _characters = nullptr;
    IResourceFacade* _resources = nullptr;
    Ref<Label> _ascensionTier;
    Ref<Button> _buttonAscend;
    Ref<UiActiveHandler> _buttonActiveHandler;
    std::vector<Ref<ResourceCostView>> _requirements; // colour, race, role, catalyst
    Ref<SceneObject> _activeContainer, _lockedContainer, _maxTierContainer;
    std::shared_ptr<const CharacterModel> _characterModel;
    Subscription _clicks, _animationEvents;
};

} // namespace Korvane::Client
