#include "client/combat/directors/abilities/LandingAbilitySubDirector.h"
#include "client/combat/characters/CharacterPresentation.h"
#include "client/combat/hud/overlays/LandingAbilityOverlay.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/heroes/IconLoaders.h"
#include "client/presentation/triggers/AnimationMessages.h"
#include "common/tasks/Waits.h"
#include "engine/frame/World.h"

namespace Korvane::Client {

LandingAbilitySubDirector::LandingAbilitySubDirector(const CombatServices& services,
                                                     const Combat::CombatantList& playerCombatants,
                                                     Combat::CombatantList enemyCombatants,
                                                     const Combat::CombatantState& leader)
    : _services(services), _livingHeroes(GetAllAlive(playerCombatants)), _enemyCombatants(std::move(enemyCombatants)),
      _leader(leader) {}

void LandingAbilitySubDirector::Execute() {
    _animationTriggered = _services.Messenger.Subscribe<TriggerAnimationMessage>([this](const auto& message) {
        if (message.TriggerName == "HeroesArrival") HeroArrivalTask();
    });
    auto& banner = _services.UiService.Create<LandingAbilityOverlay>(UiId::LandingSkillOverlay);
    banner.Set(LandingAbilityTextureLoader().LoadPortraitTexture(_leader.Character->AssetId),
               _leader.LandingAbility.value().Ability->Name, _leader.Combatant->Color);
    banner.Show();
    for (const auto* enemy : _enemyCombatants) GetPresentation(*enemy).ShowHealthBar();
}

/// Waits on the system timer, scaled by the global time scale.
static Task<> ScaledDelay(double seconds) {
    if (const float scale = World::Get().timeScale; scale > 0) seconds /= scale;
    return RealTimeDelay(std::chrono::round<std::chrono::milliseconds>(std::chrono::duration<double>(seconds)));
}

Task<> LandingAbilitySubDirector::HeroArrivalTask() {
    constexpr double ArrivalSeconds = 2.25;
    if (_heroArrival) return *_heroArrival;
    for (const auto* hero : _livingHeroes)
        if (auto& presentation = GetPresentation(*hero); !presentation.IsVisible()) presentation.PlayArrival();
    return _heroArrival.emplace(ScaledDelay(ArrivalSeconds));
}

} // namespace Korvane::Client
