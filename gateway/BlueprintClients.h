#pragma once
#include "model/Repositories.h"
#include <filesystem>

namespace Common {
class IHttpClient;
}

namespace Korvane::Gateway {
using namespace Model;

/// The game data that the gateway serves, the same for all players. Each repository keeps a file in the folder and
/// asks for what is new when it is first read, so read it on a worker.
struct BlueprintClients {
    BlueprintClients(IHttpClient& httpClient, const std::filesystem::path& folder);
    /// Reads all that was not read yet, side by side, but not the runs of events, which are asked for again and again.
    /// Throws the first failure when all have ended.
    void Load() const;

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

/// The characters that players can own, and those that they fight.
std::vector<std::shared_ptr<const Character>> GetAllHeroes(const IReadOnlyCharacterRepository& characters);
std::vector<std::shared_ptr<const Character>> GetAllNpcs(const IReadOnlyCharacterRepository& characters);

} // namespace Korvane::Gateway
