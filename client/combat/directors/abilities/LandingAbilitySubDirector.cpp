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

Task<> LandingAbilitySubDirector::HeroArrivalTask() {
    if (!_heroArrival) _heroArrival = PlayHeroArrivalAsync();
    return *_heroArrival;
}

/// Waits on the system timer, scaled by the global time scale.
static Task<> ScaledDelay(double seconds) {
    if (const float scale = World::Get().timeScale; scale > 0) seconds /= scale;
    return RealTimeDelay(std::chrono::round<std::chrono::milliseconds>(std::chrono::duration<double>(seconds)));
}

Task<> LandingAbilitySubDirector::PlayHeroArrivalAsync() {
    constexpr double ArrivalSeconds = 1, SecondsBetweenHeroes = 0.12;
    const auto arrival = ScaledDelay(ArrivalSeconds);
    for (const auto* hero : _livingHeroes) {
        auto& presentation = GetPresentation(*hero);
        if (presentation.IsVisible()) continue;
        presentation.PlayArrival();
        co_await ScaledDelay(SecondsBetweenHeroes);
    }
    co_await arrival;
}

void LandingAbilitySubDirector::Terminate() {
    _animationTriggered = {};
    EndCoroutines();
}

} // namespace Korvane::Client
