#pragma once
#include "model/Repositories.h"
#include <filesystem>

namespace Common {
class IHttpClient;
}

namespace Korvane::Gateway {
using namespace Model;

/// The game data that the gateway serves, the same for all players. Each repository has a cache file in the folder and
/// requests the changes on first use, so call it on a worker.
struct BlueprintClients {
    BlueprintClients(IHttpClient& httpClient, const std::filesystem::path& folder);
    /// Loads the repositories in parallel, except event instances, which are refreshed separately. Throws the first
    /// failure after all have finished.
    void Load() const;
    /// Whether the items that other items refer to exist. If not, one of the lists has come incomplete.
    bool IsComplete() const;

    template <class Repository> using Owned = std::unique_ptr<const Repository>;
    const Owned<IReadOnlyAbilityRepository> AbilityRepository;
    const Owned<IReadOnlyIslandRepository> IslandRepository;
    const Owned<IReadOnlyEntryRequirementsRepository> EntryRequirementsRepository;
    const Owned<IReadOnlyCharacterRepository> CharacterRepository;
    const Owned<IReadOnlyDungeonRepository> DungeonRepository;
    const Owned<IReadOnlyGachaRepository> GachaRepository;
    const Owned<IReadOnlyLootTableRepository> LootTableRepository;
    const Owned<IReadOnlyResourceRepository> ResourceRepository;
    const Owned<IReadOnlyMerchantRepository> MerchantRepository;
    const Owned<IReadOnlyMapNodeRepository> MapNodeRepository;
    const Owned<IReadOnlyEventRepository> EventRepository;
    const Owned<IReadOnlyEventInstanceRepository> EventInstanceRepository;
    const Owned<IReadOnlyBattlePassRepository> BattlePassRepository;
};

/// The playable characters, and the enemies.
std::vector<std::shared_ptr<const Character>> GetAllHeroes(const IReadOnlyCharacterRepository& characters);
std::vector<std::shared_ptr<const Character>> GetAllNpcs(const IReadOnlyCharacterRepository& characters);

} // namespace Korvane::Gateway
