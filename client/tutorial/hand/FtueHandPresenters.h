#pragma once
#include "client/combat/hud/hand/DeckPresenter.h"
#include "client/combat/hud/moves/MovesCounterPresenter.h"

/// The presenters of the Hybrid screen during the tutorial. They let only the move through that the current behaviour
/// waits for, and advance the tutorial before they send its message.
namespace Korvane::Client {
class FtueService;

class FtueDeckPresenter : public DeckPresenter {
public:
    FtueDeckPresenter(CombatService& combatService, ISignalBusAdapter& signalBus,
                      const HeroColorProvider& heroColorProvider, FtueService& ftueService,
                      const CardsSettings& cardsSettings)
        : DeckPresenter(combatService, signalBus, heroColorProvider, cardsSettings), _ftueService(ftueService) {}

private:
    bool VerifyIfCanPlayCard(const Card& card) override;
    bool VerifyIfCanMoveCard(const CardPosition& cardPosition) override;

    FtueService& _ftueService;
};

class FtueMovesCounterPresenter : public MovesCounterPresenter {
public:
    FtueMovesCounterPresenter(CombatService& combatService, ISignalBusAdapter& signalBus,
                              const IAbilityTypeSpriteProvider& abilityTypeSpriteProvider, FtueService& ftueService)
        : MovesCounterPresenter(combatService, signalBus, abilityTypeSpriteProvider), _ftueService(ftueService) {}

private:
    bool IsSkipAwaited() const;
    bool OffersSkipTurn() const override;
    bool VerifyIfCanSkipTurn() override;
    /// A scripted battle confirms no move.
    bool AcceptsEveryMove() const override;

    FtueService& _ftueService;
};

} // namespace Korvane::Client
