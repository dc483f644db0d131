#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/mastery/MasteryPresenter.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
class ICharacterService;
class IResourceFacade;
class MasteryResourceCostViewFactory;
class MasteryStatItemViewFactory;

/// The mastery dialog. Mastery is the player's word for a hero's ascension tier.
class MasteryView : public UiBase, public IMasteryView {
public:
    void Construct(const Gateway::ApiGatewayClient& gateway, MasteryPresenter& presenter,
                   ICharacterService& characterService, IResourceFacade& resourceFacade,
                   const MasteryStatItemViewFactory& masteryStatItemViewFactory,
                   const MasteryResourceCostViewFactory& masteryResourceCostViewFactory);
    /// For an owned hero below the highest tier. `onDone` is called after a rank-up has closed the dialog.
    void Initialize(std::shared_ptr<CharacterModel> characterModel, Callback onDone);

    void SetCurrentMasteryLevel(int level) override;
    void SetNextMasteryLevel(int level) override;
    void PopulateStatsContainer(const Stats& current, const Stats& predicted) override;
    void SetRankUpButtonEnabled(bool isEnabled) override;
    void AddRequiredMaterial(const std::string& resourceId, std::int64_t amount) override;
    void ShowNotEnoughResourcesMessage() override;
    void CloseAndPlayCallback() override;
    void SetInformationEnabled(bool isEnabled) override;
    void SetCloseButtonEnabled(bool isEnabled) override { _closeButton->interactable = isEnabled; }
    BOOST_DESCRIBE_CLASS(MasteryView, (UiBase), (), (),
                         (_currentMasteryLevel, _nextMasteryLevel, _statsContainer, _costsContainer, _closeButton,
                          _rankUpButton, _rankUpButtonEnabled, _rankUpButtonDisabled, _masteryParent,
                          _informationParent, _informationButton, _informationIcon, _backButtonSprite))

private:
    Ref<Label> _currentMasteryLevel, _nextMasteryLevel;
    Ref<SceneObject> _statsContainer, _costsContainer, _masteryParent, _informationParent;
    Ref<Button> _closeButton, _rankUpButton, _informationButton;
    Ref<Image> _informationIcon;
    std::shared_ptr<const Sprite> _rankUpButtonEnabled, _rankUpButtonDisabled, _backButtonSprite;

    const Gateway::ApiGatewayClient* _gateway = nullptr;
    MasteryPresenter* _presenter = nullptr;
    ICharacterService* _characterService = nullptr;
    IResourceFacade* _resourceFacade = nullptr;
    const MasteryStatItemViewFactory* _masteryStatItemViewFactory = nullptr;
    const MasteryResourceCostViewFactory* _masteryResourceCostViewFactory = nullptr;
    std::shared_ptr<const Sprite> _informationButtonSprite;
    Callback _onDone;
};

} // namespace Korvane::Client
