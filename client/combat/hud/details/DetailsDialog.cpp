/*
 * Fills a dialog with one combatant's health, status effects and abilities. `SetCombatant` keeps a
 * pointer to the combatant and redraws the header, the effect rows and the ability containers from
 * it, and a state message repeats that while the dialog is visible. Effect rows come from an
 * object pool and are reused between redraws. Rows and ability views both report hovering to one
 * shared tooltip. `Construct` must run before `InitializeInternal`, which uses the pool service,
 * and the pool must exist before the first row is requested.
 */
#include "client/combat/hud/details/DetailsDialog.h"
#include "client/combat/directors/TurnStartedDirector.h"
#include "client/combat/hud/bars/CharacterBar.h"
#include "client/combat/hud/details/StatusEffectDetail.h"
#include "client/combat/results/CachedStatusEffect.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/objects/GameObjectPoolService.h"
#include "client/foundation/objects/UiRectExtensions.h"
#include "client/heroes/abilities/HeroScreenAbilitiesContainers.h"
#include "client/heroes/collection/MainSceneListItemPoolInitializer.h"
#include "client/widgets/controls/Tab.h"
#include "client/widgets/tooltips/TooltipPresenter.h"
#include <fmt/format.h>

namespace Korvane::Client {

void DetailsDialog::Construct(ITinyMessengerService& messenger, IGameObjectPoolService& pools,
                              const AbilityIconsLoader& icons) {
    _gameObjectPoolService = &pools;
    _iconsLoader = &icons;
    AddSubscription(messenger.Subscribe<CombatantStateUpdateMessage>([this](const auto&) {
        // The pointer is null before the first `SetCombatant` and after `Terminate`, so a message
        // that arrives then does nothing.
        if (_combatantState && !hidden()) SetCombatant(*_combatantState);
    }));
}

void DetailsDialog::InitializeInternal() {
    RegisterCloseButton(*_closeButton);
    RegisterCloseButton(*_inputBlockerButton);
    _statusEffectsSettings = StatusEffectsSettingsLoader().Load();
    // The pool is registered under the prefab's object name, and `AddStatusEffectRow` asks for
    // rows by that same name.
    _gameObjectPoolService->AddPool(*_statusEffectDetailPrefab, _statusEffectDetailPrefab->object().name);
    _abilityViewPools->AddAbilityViewPools(); // the hub may not have run yet
    _characterBar->Initialize({});
    // Tabs are numbered from 0 in list order. That number reaches `SetTab`, where it also picks
    // the content container, so both lists must have the same order.
    for (int index = 0; const auto& tab : _tabs) tab->Set(index++, [this](int selected) { SetTab(selected); });
    SetTab(0);
    _tooltipPresenter->Initialize();
}

void DetailsDialog::Terminate() {
    // Cleared first, so that a later state message cannot read a combatant whose battle may be
    // gone.
    _combatantState = nullptr;
    // The exchange leaves the member list empty while the old rows go back to the pool, so the
    // next `ShowStatusEffects` starts without rows that it no longer owns.
    ReturnAllPoolables(std::exchange(_listStatusEffectsDetails, {}));
    for (const auto& container : _abilityContainers) container->Clear();
    UiBase::Terminate();
}

void DetailsDialog::SetTab(int index) {
    for (int i = 0; const auto& container : _contentContainers) container->SetActive(i++ == index);
    // `at` throws for an index without a tab, so the dialog needs at least one tab for the initial
    // `SetTab(0)`.
    _tabs.at(index)->SetDefault();
    HideTooltip();
}

void DetailsDialog::SetCombatant(const Combat::CombatantState& combatant) {
    _combatantState = &combatant;
    ShowHeader();
    ShowStatusEffects();
    for (const auto& container : _abilityContainers) ShowAbilities(*container);
}

void DetailsDialog::ShowHeader() {
    const auto& stats = _combatantState->CurrentStats;
    const auto health = std::int64_t(_combatantState->Health());
    const auto shield = std::int64_t(stats.Get(Model::Stat::Shield));
    const auto maxHealth = std::int64_t(stats.InitialStats.Health);
    _characterName->text = _combatantState->Character->Name;
    // The shield widens the total. With 80 health, a maximum of 100 and a shield of 30, the text
    // is "80 / 130".
    _characterHealth->text = fmt::format("{0} / {1}", health, maxHealth + shield);
    _characterBar->SetColor(_combatantState->Combatant->Color);
    // The values are current health, total, missing health and shield. In the same example they
    // are 80, 130, 20 and 30, and the three parts add up to the total: 80 + 20 + 30 = 130.
    _characterBar->SetHealthbarRawValues(float(health), float(maxHealth + shield), float(maxHealth - health),
                                         float(shield));
}

// ---- status effects

/// Shows what the bar shows. Effects without an asset id are bookkeeping of the engine.
void DetailsDialog::ShowStatusEffects() {
    std::vector<CachedStatusEffect> active;
    for (const auto& effect : _combatantState->StatusEffects)
        if (const CachedStatusEffect cached(*effect);
            !cached.HasEnded() && !cached.AssetsId.empty() && cached.AssetsId != "None")
            active.push_back(cached);

    auto& rows = _listStatusEffectsDetails;
    // Matches the number of rows to the number of effects before filling them. With five rows and
    // three effects, the first two rows go back to the pool. A row must be returned before it is
    // erased, since the list is what refers to it here. Which rows remain does not matter, because
    // each is refilled below.
    for (; rows.size() > active.size(); rows.erase(rows.begin())) ReturnToPool(*rows.front());
    while (rows.size() < active.size()) AddStatusEffectRow();
    for (std::size_t i = 0; i < active.size(); ++i) FillRow(*rows[i], active[i]);
    _noBuffDebuffText->SetActive(active.empty());
}

void DetailsDialog::AddStatusEffectRow() {
    const auto row = _gameObjectPoolService->GetObject<StatusEffectDetail>(_statusEffectDetailPrefab->object().name,
                                                                           _statusEffectsAnchor);
    // Set on each row taken from the pool, because a row drops both hover callbacks when it is
    // returned.
    row->HoverStarted = std::bind_front(&DetailsDialog::ShowTooltip, this);
    row->HoverEnded = [this] { HideTooltip(); };
    _listStatusEffectsDetails.push_back(row);
}

/// An effect without settings shows its id, and no icon.
void DetailsDialog::FillRow(StatusEffectDetail& row, const CachedStatusEffect& effect) const {
    const auto& infos = _statusEffectsSettings->StatusEffects;
    const auto found = std::ranges::find(infos, effect.AssetsId, &StatusEffectInfo::AssetId);
    // Works on a copy, so that formatting the description below leaves the shared settings, with
    // their placeholder, unchanged for the next redraw.
    auto info = found != infos.end() ? *found : StatusEffectInfo{.Name = effect.AssetsId, .IsBuff = effect.IsBuff};
    // The description is itself a format string whose argument is the health per turn: "{0} per
    // turn" with 5 becomes "5 per turn". Literal braces in the settings must be doubled, or fmt
    // throws.
    info.Description = fmt::format(fmt::runtime(info.Description), effect.HealthPerTurn);
    row.SetStatusEffect(std::move(info), effect.TurnsLeft);
}

// ---- abilities

static AbilityStates AbilitiesOf(const Combat::CombatantState& combatant, AbilityType type) {
    if (type == AbilityType::Active) return combatant.ActiveAbilities;
    if (type == AbilityType::Passive) return combatant.PassiveAbilities;
    // Types other than active and passive end here. The single landing ability is presented as a
    // list of one, and a combatant without one gets an empty list, which makes `ShowAbilities`
    // hide the container.
    return combatant.LandingAbility ? AbilityStates(&*combatant.LandingAbility, 1) : AbilityStates();
}

void DetailsDialog::ShowAbilities(HeroScreenAbilitiesContainerBase& container) {
    const auto type = container.AbilityType();
    const auto states = AbilitiesOf(*_combatantState, type);
    const auto icons = _iconsLoader->LoadAbilityIcons(*_combatantState->Character, type);
    const auto explain = [this](HeroScreenAbilityViewBase& view, const Combat::AbilityState& state) {
        ShowTooltip(GetTopCenterPosition(view.object()), state.Ability->Name, state.Ability->Description, Color());
    };
    container.Set(states, icons, {.HoverStart = explain, .HoverEnd = [this] { HideTooltip(); }});
    container.Show(!states.empty());
    // The cast gives null for the other kinds of container, which are left as they are.
    if (auto* actives = dynamic_cast<HeroScreenActiveAbilitiesContainer*>(&container)) actives->HideAbilityLevels();
}

// ---- the tooltip

void DetailsDialog::ShowTooltip(vec3 position, const std::string& title, const std::string& description, Color color) {
    // New content is shown and then set. Unchanged content on an active tooltip gives
    // `Show(false)`, which hides it. Unchanged content on a hidden one gives `Show(true)` without
    // a new `Set`.
    const bool hasChanged = _tooltipPresenter->HasChanged(position, title, description);
    _tooltipPresenter->Show(hasChanged || !_tooltipPresenter->object().active());
    if (hasChanged) _tooltipPresenter->Set(position, title, description, color);
}

void DetailsDialog::HideTooltip() { _tooltipPresenter->Show(false); }

} // namespace Korvane::Client
