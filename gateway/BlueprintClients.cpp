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
#include <future>

namespace Korvane::Gateway {

struct BattlePasses : BlueprintClientRepository<BattlePass, std::string>, IReadOnlyBattlePassRepository {
    using BlueprintClientRepository::BlueprintClientRepository;
    void Update() const override { Reload(); }
};

struct EventInstances : BlueprintClientRepository<EventInstance, Guid>, IReadOnlyEventInstanceRepository {
    using BlueprintClientRepository::BlueprintClientRepository;
    void Update() const override { Reload(); }
};

template <class T, class TId = std::string>
static auto Repository(const char* name, IHttpClient& http, const std::filesystem::path& folder) {
    return std::make_unique<BlueprintClientRepository<T, TId>>(name, http, folder);
}

BlueprintClients::BlueprintClients(IHttpClient& http, const std::filesystem::path& folder)
    : AbilityRepository(Repository<Ability, Guid>("abilities", http, folder)),
      IslandRepository(Repository<Island>("islands", http, folder)),
      EntryRequirementsRepository(Repository<EntryRequirements>("requirements", http, folder)),
      CharacterRepository(Repository<Character, Guid>("characters", http, folder)),
      DungeonRepository(Repository<Dungeon>("dungeons", http, folder)),
      GachaRepository(Repository<Gacha>("gachas", http, folder)),
      LootTableRepository(Repository<LootTable>("loottables", http, folder)),
      ResourceRepository(Repository<Resource>("resources", http, folder)),
      MerchantRepository(Repository<Merchant>("merchants", http, folder)),
      MapNodeRepository(Repository<MapNode>("node", http, folder)),
      EventRepository(Repository<Model::Event>("events", http, folder)),
      EventInstanceRepository(std::make_unique<EventInstances>("events/instances", http, folder)),
      BattlePassRepository(std::make_unique<BattlePasses>("battle-pass", http, folder)) {}

void BlueprintClients::Load() const {
    const auto read = [](const auto&... repositories) {
        std::future<void> loads[] = {std::async(std::launch::async, [&] { repositories->GetAll(); })...};
        for (auto& load : loads) load.get();
    };
    read(AbilityRepository, IslandRepository, EntryRequirementsRepository, CharacterRepository, DungeonRepository,
         GachaRepository, LootTableRepository, ResourceRepository, MerchantRepository, MapNodeRepository,
         EventRepository, BattlePassRepository);
}

bool BlueprintClients::IsComplete() const {
    bool complete = true;
    const auto require = [&](const auto& repository, const auto& id) {
        if (id != std::remove_cvref_t<decltype(id)>() && !repository->Get(id)) complete = false;
    };
    for (const auto& character : CharacterRepository->GetAll()) {
        require(AbilityRepository, character->LandingAbilityId);
        for (const auto& id : character->ActiveAbilityIds) require(AbilityRepository, id);
        for (const auto& id : character->PassiveAbilityIds) require(AbilityRepository, id);
        if (character->HeroAttributes) require(ResourceRepository, character->HeroAttributes->TokenResourceId);
    }
    for (const auto& dungeon : DungeonRepository->GetAll()) {
        if (dungeon->Rewards.LootTable) require(LootTableRepository, dungeon->Rewards.LootTable->LootTableId);
        for (const auto& id : dungeon->EntryRequirementsIds.value_or(std::vector<std::string>()))
            require(EntryRequirementsRepository, id);
        for (const auto& wave : dungeon->Waves.value_or(std::vector<Wave>()))
            for (const auto& enemy : wave.Enemies) require(CharacterRepository, enemy.NpcId);
    }
    for (const auto& island : IslandRepository->GetAll())
        for (const auto& id : island->MapNodeIds) require(MapNodeRepository, id);
    for (const auto& node : MapNodeRepository->GetAll()) {
        require(IslandRepository, node->IslandId);
        if (node->Type == MapNodeType::Dungeon) require(DungeonRepository, node->Id);
    }
    for (const auto& gacha : GachaRepository->GetAll()) require(LootTableRepository, gacha->LootTableId);
    return complete;
}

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
