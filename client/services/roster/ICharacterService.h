#pragma once
#include "client/foundation/state/ServiceBase.h"
#include "client/services/roster/CharacterModel.h"

namespace Korvane::Client {
class Ascension;
class LevelingUp;
class Promotion;
class Unlocking;

/// All characters of the game data with the heroes that the player owns.
class ICharacterService : public IServiceBase<Guid, CharacterModel> {
public:
    /// Loads the progression configuration. Call it before the accessors below.
    virtual void Initialize() = 0;
    virtual const Client::LevelingUp& LevelingUp() const = 0;
    virtual const Client::Promotion& Promotion() const = 0;
    virtual const Client::Ascension& Ascension() const = 0;
    virtual const Client::Unlocking& Unlocking() const = 0;

    // ---- null when there is none
    virtual std::shared_ptr<CharacterModel> GetByCombatantId(const Guid& combatantId) const = 0;
    virtual std::shared_ptr<CharacterModel> GetByCharacterId(const Guid& characterId) const = 0;
    /// By the name of a token resource: "Bram Ladle Token".
    virtual std::shared_ptr<CharacterModel> GetByHeroToken(const std::string& token) const = 0;

    /// Includes locked heroes.
    virtual CharacterModels GetHeroes() const = 0;
    /// Locked heroes and empty slots add nothing.
    virtual FixedPoint CalculateCombinedPower(const CharacterModels& heroes) const = 0;
    virtual FixedPoint GetCollectionPower() const = 0;
    /// The tokens needed to unlock the hero or to reach its next star. Throws an ArgumentException when it has all
    /// stars.
    virtual std::int64_t GetTokensNeededToProgress(const CharacterModel& hero) const = 0;
};

} // namespace Korvane::Client
