/*
 * Shows one combatant's health, status effects and abilities on tabbed pages. SetCombatant is the
 * centre: it remembers the combatant, removes the old rows and builds new ones through AddRow. A
 * state update message calls it again with the remembered combatant, so the whole content is
 * rebuilt each time and not patched.
 */
#include "client/combat_hud/details/DetailsDialog.h"
#include "client/combat/directors/TurnStartedDirector.h"
#include "client/combat_hud/bars/CharacterBar.h"
#include "client/combat_hud/bars/StatusEffectsSettings.h"
#include "client/combat_hud/details/DetailRow.h"
#include "client/combat_hud/tooltips/AbilityTooltipPresenter.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/heroes/assets/AbilityIconsLoader.h"
#include "client/widgets/controls/Tab.h"
#include "common/container/ServiceLocator.h"
#include <fmt/format.h>

namespace Korvane::Client {

void DetailsDialog::Construct(ITinyMessengerService& messenger) {
    AddSubscription(messenger.Subscribe<CombatantStateUpdateMessage>([this](const auto&) {
        // Messages that arrive before the first SetCombatant have nothing to refresh and are
        // ignored.
        if (_combatantState) SetCombatant(*_combatantState);
    }));
}

void DetailsDialog::InitializeInternal() {
    Listen(_closeButton->Clicked, [this] { Close(); });
    // Each tab gets its position as its index, which SetTab matches against the containers, so
    // both lists must be in the same order.
    for (int index = 0; const auto& tab : _tabs) tab->Set(index++, [this](int selected) { SetTab(selected); });
    SetTab(0);
}

void DetailsDialog::SetTab(int index) {
    // Activates the container at the index and deactivates all the others.
    for (int i = 0; const auto& container : _contentContainers) container->SetActive(i++ == index);
}

void DetailsDialog::SetCombatant(const Combat::CombatantState& combatant) {
    // Only the address is kept, and the helpers below read the combatant through it, so it must be
    // set before they run.
    _combatantState = &combatant;
    // The exchange empties the list before the loop, so the rows added below are the only ones
    // left in it.
    for (const auto& row : std::exchange(_rows, {})) {
        row->SetActive(false); // it is destroyed only after this frame's layout
        row->Destroy();
    }
    ShowHeader();
    ShowStatusEffects();
    AddAbilities(AbilityType::Active, combatant.ActiveAbilities);
    AddAbilities(AbilityType::Passive, combatant.PassiveAbilities);
    // The landing ability is a single optional value, so it is passed as a span of length one to
    // share the code for lists.
    if (combatant.LandingAbility) AddAbilities(AbilityType::Landing, {&*combatant.LandingAbility, 1});
}

void DetailsDialog::ShowHeader() {
    const auto& stats = _combatantState->CurrentStats;
    const auto health = std::int64_t(_combatantState->Health());
    const auto shield = std::int64_t(stats.Get(Model::Stat::Shield));
    const auto maxHealth = std::int64_t(stats.InitialStats.Health);
    _characterName->text = _combatantState->Character->Name;
    // Shield counts towards the total: health 80 of 100 with shield 30 reads "80 / 130". The bar
    // then gets 80, 130, 20 missing and 30 shield, and the three parts add up to the total.
    _characterHealth->text = fmt::format("{0} / {1}", health, maxHealth + shield);
    _characterBar->SetHealthbarRawValues(float(health), float(maxHealth + shield), float(maxHealth - health),
                                         float(shield));
}

void DetailsDialog::ShowStatusEffects() {
    const auto settings = StatusEffectsSettingsLoader().Load();
    const auto& infos = settings->StatusEffects;
    bool hasAny = false;
    for (const auto& effect : _combatantState->StatusEffects) {
        // Inactive effects and those without a usable asset id get no row, and do not stop the "no
        // effects" text from appearing.
        if (!effect->IsActive() || effect->AssetsId.empty() || effect->AssetsId == "None") continue;
        const auto info = std::ranges::find(infos, effect->AssetsId, &StatusEffectInfo::AssetId);
        // An effect that the settings do not list still gets a row, with its asset id as the name
        // and no icon. The last argument is the turns left: duration 3 with 1 passed gives 2.
        AddRow(_statusEffectsAnchor)
            .SetStatusEffect(
                info != infos.end() ? *info : StatusEffectInfo{.Name = effect->AssetsId, .IsBuff = effect->IsBuff()},
                effect->Duration - effect->CurrentDuration);
        hasAny = true;
    }
    _noBuffDebuffText->SetActive(!hasAny);
}

void DetailsDialog::AddAbilities(AbilityType type, std::span<const Combat::AbilityState> abilities) {
    const auto icons =
        ServiceLocator<AbilityIconsLoader>::Service().LoadAbilityIcons(*_combatantState->Character, type);
    for (std::size_t i = 0; i < abilities.size(); ++i) {
        const auto& ability = *abilities[i].Ability;
        // Icons are matched to abilities by position. When there are fewer icons than abilities,
        // the remaining rows get null and hide their image.
        AddRow(_abilitiesAnchor).Set(i < icons.size() ? icons[i] : nullptr, ability.Name, ability.Description);
    }
}

DetailRow& DetailsDialog::AddRow(const Ref<SceneObject>& anchor) {
    auto& row = Copy(*_rowTemplate, anchor);
    // Recorded so that the next SetCombatant can find the row and destroy it.
    _rows.emplace_back(row.object());
    return row;
}

} // namespace Korvane::Client
