#pragma once
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Combat {
class CombatantState;
}

namespace Korvane::Client {
class AbilityIconsLoader;
class CharacterBar;
class HeroScreenAbilitiesContainerBase;
class IGameObjectPoolService;
class ITinyMessengerService;
class StatusEffectDetail;
class Tab;
class TooltipPresenter;
struct CachedStatusEffect;
struct MainSceneListItemPoolInitializer;
struct StatusEffectsSettings;

/// The health, status effects and abilities of one combatant. A long press on an effect or an ability explains it. The
/// dialog refreshes itself at each turn start.
class DetailsDialog : public UiBase {
public:
    void Construct(ITinyMessengerService& messenger, IGameObjectPoolService& pools, const AbilityIconsLoader& icons);
    /// Reads the combatant's state, so no action may be executing. The dialog must close before the battle is
    /// destroyed.
    void SetCombatant(const Combat::CombatantState& combatant);
    /// Returns its rows and ability views to their pools.
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(DetailsDialog, (UiBase), (), (),
                         (_characterName, _characterHealth, _characterBar, _tabs, _contentContainers, _closeButton,
                          _inputBlockerButton, _statusEffectDetailPrefab, _statusEffectsAnchor, _noBuffDebuffText,
                          _abilityContainers, _abilityViewPools, _tooltipPresenter))

private:
    void InitializeInternal() override;
    void SetTab(int index);
    void ShowHeader();
    void ShowStatusEffects();
    void AddStatusEffectRow();
    void FillRow(StatusEffectDetail& row, const CachedStatusEffect& effect) const;
    void ShowAbilities(HeroScreenAbilitiesContainerBase& container);
    /// The same content at the same position toggles the tooltip.
    void ShowTooltip(vec3 position, const std::string& title, const std::string& description, Color color);
    void HideTooltip();

    Ref<Label> _characterName, _characterHealth;
    Ref<CharacterBar> _characterBar;
    std::vector<Ref<Tab>> _tabs;
    std::vector<Ref<SceneObject>> _contentContainers; // one for each tab
    Ref<Button> _closeButton, _inputBlockerButton;
    Template<StatusEffectDetail> _statusEffectDetailPrefab;
    Ref<SceneObject> _statusEffectsAnchor, _noBuffDebuffText;
    std::vector<Ref<HeroScreenAbilitiesContainerBase>> _abilityContainers;
    std::shared_ptr<const MainSceneListItemPoolInitializer> _abilityViewPools;
    Ref<TooltipPresenter> _tooltipPresenter;

    IGameObjectPoolService* _gameObjectPoolService = nullptr;
    const AbilityIconsLoader* _iconsLoader = nullptr;
    std::shared_ptr<const StatusEffectsSettings> _statusEffectsSettings;
    std::vector<Ref<StatusEffectDetail>> _listStatusEffectsDetails; // in the order shown
    const Combat::CombatantState* _combatantState = nullptr;
};

} // namespace Korvane::Client
