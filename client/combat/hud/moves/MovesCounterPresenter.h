#pragma once
#include "client/foundation/messages/SignalSubscriptions.h"
#include "common/numbers/Guid.h"
#include "engine/render/textures/Sprite.h"
#include <map>
#include <set>

namespace Korvane::Client {
using namespace Engine;
class CombatService;
class IAbilityTypeSpriteProvider;
struct AbilityCardUseMessage;

/// One pip for each hero, from left to right; those of the fallen come first.
class IMovesCounterContainerView {
public:
    virtual ~IMovesCounterContainerView() = default;

    virtual void Hide() = 0;
    virtual void SetEnemyTurn() = 0;
    virtual void SetPlayerTurn() = 0;
    /// Frees `maxMoves` pips, and greys one for each fallen hero.
    virtual void SetMovesCounter(int maxMoves, int deadCharacters) = 0;
    /// Both fill a pip and make the next one current. The icon flies from the world position, if there is one.
    virtual void SelectedCard(int index, std::shared_ptr<const Sprite> icon, std::optional<vec3> fromPosition) = 0;
    virtual void SwitchedCard(int index) = 0;
};

class IMovesCounterPresenter {
public:
    virtual ~IMovesCounterPresenter() = default;

    /// The view owns the presenter.
    virtual void Initialize(IMovesCounterContainerView& view) = 0;
    virtual void SkipTurn() = 0;
    /// While it is false, the skip button is grey.
    virtual bool OffersSkipTurn() const { return true; }
};

/// Counts the moves of the player's turn that the battle accepts.
class MovesCounterPresenter : public IMovesCounterPresenter {
public:
    MovesCounterPresenter(CombatService& combatService, ISignalBusAdapter& signalBus,
                          const IAbilityTypeSpriteProvider& abilityTypeSpriteProvider)
        : _combatService(combatService), _signalBus(signalBus), _abilityTypeSpriteProvider(abilityTypeSpriteProvider),
          _signals(signalBus) {}

    void Initialize(IMovesCounterContainerView& view) override;
    void SkipTurn() override;

protected:
    /// Asked last: when it returns true, the message is sent.
    virtual bool VerifyIfCanSkipTurn() { return true; }
    /// Whether a move counts without the battle's `HybridCombatAbilityStatusSignal`.
    virtual bool AcceptsEveryMove() const { return false; }
    /// The player is to move, but can't play any card of the hand.
    bool HasNoPlayableCard() const;

private:
    using FillPip = std::function<void(int index)>;

    void ResetMoves();
    void OnAbilityCardUseMessage(const AbilityCardUseMessage& message);
    void OnMoveRequested(const Guid& cardId, FillPip fillPip);
    void OnMoveAccepted(const Guid& cardId);

    CombatService& _combatService;
    ISignalBusAdapter& _signalBus;
    const IAbilityTypeSpriteProvider& _abilityTypeSpriteProvider;
    IMovesCounterContainerView* _view = nullptr;
    int _teamSize = 0; // the highest maximum of the battle: each living hero has one move
    int _maxMoves = 0, _currentMove = 0;
    std::map<Guid, FillPip> _requestedMoves; // by card, since the last accepted action
    std::set<Guid> _lockedAbilities;
    std::vector<Subscription> _subscriptions;
    SignalSubscriptions _signals;
};

} // namespace Korvane::Client
