/*
 * Defines two directors for the start of a battle and the factories that make them. A context
 * carries the player combatants and their loader from factory to director. The hybrid pair adds
 * the cards by overriding one step on each side: the director's ExecuteAsync and the factory's
 * Create.
 */
#pragma once
#include "client/combat/directors/CombatDirectorFactoryBase.h"

namespace Korvane::Client {
class CardSubDirector;
class CombatPresentationTeamsLoaderBase;

// The loader is held by reference, so it must outlive the director.
struct CombatInitializedDirectorContext {
    Combat::CombatantList PlayerCombatants;
    CombatPresentationTeamsLoaderBase& CombatPresentationTeamsLoader;
};

/// Places the heroes once the battle is initialized.
class CombatInitializedDirector : public ICombatDirector {
public:
    explicit CombatInitializedDirector(CombatInitializedDirectorContext context) : _context(std::move(context)) {}
    Task<> ExecuteAsync() override;

private:
    const CombatInitializedDirectorContext _context;
};

/// Shows the opening hand first.
class HybridCombatInitializedDirector : public CombatInitializedDirector {
public:
    HybridCombatInitializedDirector(CombatInitializedDirectorContext context, CardSubDirector& cardSubDirector)
        : CombatInitializedDirector(std::move(context)), _cardSubDirector(cardSubDirector) {}
    Task<> ExecuteAsync() override;

private:
    CardSubDirector& _cardSubDirector;
};

// Subscribes once in its constructor; a subclass changes only the kind of director, not the event
// handling.
class CombatInitializedDirectorFactory : public CombatDirectorFactoryBase {
public:
    CombatInitializedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                     CombatPresentationTeamsLoaderBase& teamsLoader);

protected:
    // Takes the context by value so that it can be moved into the director.
    virtual std::shared_ptr<ICombatDirector> Create(CombatInitializedDirectorContext context);
};

class HybridCombatInitializedDirectorFactory : public CombatInitializedDirectorFactory {
public:
    // The base subscribes before `_cardSubDirector` is set, so the event must not be raised until
    // construction is over.
    HybridCombatInitializedDirectorFactory(Combat::CombatManagerBase& combatManager,
                                           CombatPresentationTeamsLoaderBase& teamsLoader,
                                           CardSubDirector& cardSubDirector)
        : CombatInitializedDirectorFactory(combatManager, teamsLoader), _cardSubDirector(cardSubDirector) {}

private:
    std::shared_ptr<ICombatDirector> Create(CombatInitializedDirectorContext context) override;
    CardSubDirector& _cardSubDirector;
};

} // namespace Korvane::Client
