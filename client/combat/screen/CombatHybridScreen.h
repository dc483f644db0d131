/*
 * Declares the Hybrid battle screen, which reacts to battle signals and keeps the state of its
 * deck and back button between them. Construct must run before initialization, because the
 * subscriptions are added to the object it creates, and Terminate ends them.
 */
#pragma once
#include "client/combat/screen/CombatScreenBase.h"
#include "client/foundation/messages/SignalSubscriptions.h"

namespace Korvane::Client {
class CombatSpeedPresenter;
class MovesCounterContainerView;

/// The controls of a Hybrid battle: the hand, the moves, and the buttons in the corners.
class CombatHybridScreen : public CombatScreenBase {
public:
    void Construct(ISignalBusAdapter& signalBus) { _signals.emplace(signalBus); }
    void SkipTurn() const;
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(CombatHybridScreen, (CombatScreenBase), (), (),
                         (_disableObjectsOnUltimate, _deckTransform, _skipTurnButton, _movesCounterContainer,
                          _lowerLeftContainer, _roomIndicatorView, _combatSpeedPresenter, _deckOutsidePosition,
                          _thresholdToActivateBackButton))

private:
    void InitializeInternal() override;
    // Polling is needed because an allowed button may still be waiting for its threshold, and no
    // further signal would then turn it on.
    void Updated() override { UpdateBackButton(); }
    void OnUltimateAbility(bool enableUi) const;
    void OnCombatEnded() const;
    void UpdateBackButton();

    std::vector<Ref<SceneObject>> _disableObjectsOnUltimate;
    Ref<SceneObject> _deckTransform, _lowerLeftContainer, _roomIndicatorView;
    Ref<Button> _skipTurnButton;
    Ref<MovesCounterContainerView> _movesCounterContainer;
    Ref<CombatSpeedPresenter> _combatSpeedPresenter;
    vec3 _deckOutsidePosition{0};                // during a Special
    float _thresholdToActivateBackButton = 0.3f; // seconds since its last change

    std::optional<SignalSubscriptions> _signals;
    // Where the deck returns after a Special; read from the scene on initialization.
    vec3 _deckInitialPosition{0};
    // The state last requested by a signal. The button may lag behind it when coming on.
    bool _isBackAllowed = false;
    // Moves only when the button really changes, so repeated signals do not extend the wait.
    double _lastTimeActivatedBackButton = 0;
};

} // namespace Korvane::Client
