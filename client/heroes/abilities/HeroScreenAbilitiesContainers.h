#pragma once
#include "client/heroes/abilities/HeroScreenAbilityViews.h"
#include "client/presentation/heroes/AbilityIconsLoader.h"
#include <span>

namespace Korvane::Client {
class IGameObjectPoolService;
using AbilityStates = std::span<const Combat::AbilityState>;

/// Lists the abilities of one type in views from that type's pool, which must exist.
class HeroScreenAbilitiesContainerBase : public Component {
public:
    Model::AbilityType AbilityType() const { return _abilityType; }
    void Construct(IGameObjectPoolService& pools) { _gameObjectPoolService = &pools; }
    /// Replaces the views with one for each pair of state and icon.
    virtual void Set(AbilityStates abilityStates, const AbilityIcons& icons, const AbilityViewDelegates& delegates);
    /// Returns the views to their pool.
    void Clear();
    void Show(bool state) { object().SetActive(state); }
    BOOST_DESCRIBE_CLASS(HeroScreenAbilitiesContainerBase, (Component), (), (_abilityViewsContainer), (_abilityType))

protected:
    virtual HeroScreenAbilityViewBase& CreateAbilityView();
    /// Throws for an index without a view.
    template <class TView> TView& ViewAt(std::size_t index) const {
        return dynamic_cast<TView&>(*_abilityViews.at(index));
    }

    Ref<SceneObject> _abilityViewsContainer;
    std::vector<Ref<HeroScreenAbilityViewBase>> _abilityViews;

private:
    Model::AbilityType _abilityType{};
    IGameObjectPoolService* _gameObjectPoolService = nullptr;
};

class HeroScreenActiveAbilitiesContainer : public HeroScreenAbilitiesContainerBase {
public:
    int LevelCap = 0; // read when the level bars are set

    /// Also sets the level bars.
    void Set(AbilityStates abilityStates, const AbilityIcons& icons, const AbilityViewDelegates& delegates) override;
    /// Throws unless there is a view for each state.
    void SetAbilityLevels(AbilityStates abilityStates);
    /// Locks all views but the first ones.
    void SetAbilitiesAvailable(std::size_t numberOfAbilities);
    void SetLocked(bool isLocked) { SetAbilitiesAvailable(isLocked ? 0 : _abilityViews.size()); }
    void HideAbilityLevels();
    BOOST_DESCRIBE_CLASS(HeroScreenActiveAbilitiesContainer, (HeroScreenAbilitiesContainerBase), (LevelCap), (), ())
};

class HeroScreenPassivelAbilitiesContainer : public HeroScreenAbilitiesContainerBase {
    BOOST_DESCRIBE_CLASS(HeroScreenPassivelAbilitiesContainer, (HeroScreenAbilitiesContainerBase), (), (), ())
};

class HeroScreenLandingAbilitiesContainer : public HeroScreenAbilitiesContainerBase {
    BOOST_DESCRIBE_CLASS(HeroScreenLandingAbilitiesContainer, (HeroScreenAbilitiesContainerBase), (), (), ())
};

} // namespace Korvane::Client
