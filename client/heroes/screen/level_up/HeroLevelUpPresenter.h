#pragma once
#include "client/services/resources/ResourceModel.h"
#include "client/services/roster/CharacterModel.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class ICharacterService;
class IResourceFacade;

struct IHeroLevelUpView {
    std::function<void()> ButtonUpgradeClicked;

    virtual ~IHeroLevelUpView() = default;
    /// Changes only how the button looks; it still takes taps.
    virtual void SetInteractability(bool canUpgrade) = 0;
    virtual void SetLevelText(std::string text) = 0;
    /// Without costs there is no button either.
    virtual void SetResourceCostVisibility(bool isVisible) = 0;
    virtual void SoftCurrencyCost(ResourceModel resource, std::int64_t expectedAmount) = 0;
    virtual void PotionCost(ResourceModel resource, std::int64_t expectedAmount) = 0;
    virtual void ShowTextMessage(std::string text) = 0;
};

/// Each `Started` is followed by one `Done`, as long as the view that was tapped exists.
struct HeroLevelUpCallbacks {
    std::function<void()> Started;
    std::function<void(bool hasRisen)> Done;
};

/// Buys a hero's next level, or says why it can't. One instance serves every hero screen in turn, and runs one request
/// at a time, so that no tap is checked against balances that are about to change.
class HeroLevelUpPresenter : public Service {
public:
    HeroLevelUpPresenter(const ICharacterService& characterService, IResourceFacade& resourceFacade)
        : _characterService(characterService), _resourceFacade(resourceFacade) {}

    void Initialize(Ref<IHeroLevelUpView> view, HeroLevelUpCallbacks callbacks,
                    std::shared_ptr<CharacterModel> characterModel, int playerLevel);

private:
    bool CanLevelUp() const;
    void UpdateUpgradeInfo() const;
    Task<> TryLevelUp();

    const ICharacterService& _characterService;
    IResourceFacade& _resourceFacade;
    Ref<IHeroLevelUpView> _view;
    HeroLevelUpCallbacks _callbacks;
    std::shared_ptr<CharacterModel> _characterModel;
    int _playerLevel = 0;
    bool _isTryingToLevelUp = false;
};

} // namespace Korvane::Client
