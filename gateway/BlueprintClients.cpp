#include "gateway/BlueprintClients.h"
#include "common/data/BlueprintRepository.h"
#include "model/abilities/Ability.h"
#include "model/heroes/Character.h"
#include "model/map/Dungeon.h"
#include "model/map/Island.h"
#include "model/resources/Loot.h"
#include "model/rewards/BattlePass.h"
#include "model/store/Merchant.h"
#include "model/store/Purchases.h"

namespace Korvane::Gateway {

namespace {
/// The repository of a resource, of whatever kind is needed.
struct GameData {
    const char* name;
    IHttpClient& httpClient;
    const std::filesystem::path& folder;

    template <class T, class TId> operator std::unique_ptr<const IBlueprintRepository<T, TId>>() const {
        return std::make_unique<BlueprintClientRepository<T, TId>>(name, httpClient, folder);
    }
};
struct BattlePasses : BlueprintClientRepository<Model::BattlePass, std::string>, IReadOnlyBattlePassRepository {
    using BlueprintClientRepository::BlueprintClientRepository;
};
} // namespace

BlueprintClients::BlueprintClients(IHttpClient& http, const std::filesystem::path& folder)
    : AbilityRepository(GameData("abilities", http, folder)), IslandRepository(GameData("islands", http, folder)),
      EntryRequirementsRepository(GameData("requirements", http, folder)),
      CharacterRepository(GameData("characters", http, folder)), DungeonRepository(GameData("dungeons", http, folder)),
      GachaRepository(GameData("gachas", http, folder)), LootTableRepository(GameData("loottables", http, folder)),
      ResourceRepository(GameData("resources", http, folder)), MerchantRepository(GameData("merchants", http, folder)),
      MapNodeRepository(GameData("node", http, folder)), EventRepository(GameData("events", http, folder)),
      EventInstanceRepository(GameData("events/instances", http, folder)),
      BattlePassRepository(std::make_unique<BattlePasses>("battle-pass", http, folder)) {}

template <class Condition> static auto Select(const IReadOnlyCharacterRepository& characters, Condition condition) {
    auto selected = characters.GetAll();
    std::erase_if(selected, [&](const auto& character) { return !condition(*character); });
    return selected;
}

std::vector<std::shared_ptr<const Character>> GetAllHeroes(const IReadOnlyCharacterRepository& characters) {
    return Select(characters, [](const Character& character) { return character.HeroAttributes.has_value(); });
}
std::vector<std::shared_ptr<const Character>> GetAllNpcs(const IReadOnlyCharacterRepository& characters) {
    return Select(characters, [](const Character& character) { return character.NpcAttributes.has_value(); });
}

} // namespace Korvane::Gateway
