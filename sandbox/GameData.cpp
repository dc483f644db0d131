#include "sandbox/GameData.h"
#include "combat_engine/creation/CombatStateFactory.h"
#include "combat_engine/hybrid/CombatControllerFactory.h"
#include "sandbox/authoring/Checks.h"
#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox {

static std::string HashOf(const ServedData& served, const ServerOnlyData& serverOnly) {
    auto hash = GuidExtensions::Hash(ToJson(serverOnly)).ToString();
    for (const auto& [name, items] : served)
        for (const auto& item : items) hash = GuidExtensions::Hash(hash + name + json::serialize(item)).ToString();
    return hash;
}

namespace {
/// Battles get their heroes from a snapshot.
struct NoTeams : IReadOnlyPlayerTeamRepository {
    std::shared_ptr<PlayerTeam> Get(const Guid&) const override { return nullptr; }
    std::vector<std::shared_ptr<PlayerCombatant>> GetCombatants(const Guid&) const override { return {}; }
} const noTeams;
} // namespace

GameData::GameData(ServedData served, ServerOnlyData serverOnly)
    : Served(std::move(served)), ServerOnly(std::move(serverOnly)), Hash(HashOf(Served, ServerOnly)),
      Abilities(Served.at("abilities")), Characters(Served.at("characters")), Islands(Served.at("islands")),
      MapNodes(Served.at("node")), Dungeons(Served.at("dungeons")), Requirements(Served.at("requirements")),
      LootTables(Served.at("loottables")), Resources(Served.at("resources")), Gachas(Served.at("gachas")),
      Merchants(Served.at("merchants")), Events(Served.at("events")), ConfigItems(Served.at("configs")),
      Battles(std::make_unique<Combat::CombatStateFactory>(noTeams, Dungeons, Characters, Abilities)),
      HybridControllers(std::make_unique<Combat::Hybrid::CombatControllerFactory>(Configs)) {}
GameData::~GameData() = default;

// ---- the data files -----------------------------------------------------------------------------------------------

using namespace Authoring;

static ServerOnlyData TakeServerOnlyData(GameDataBuilder& builder) {
    ServerOnlyData serverOnly;
    const JsonLocation location;
    for (const auto& [resourceId, amount] : builder.Start) serverOnly.StartResources.push_back({resourceId, amount});
    ReadJson(builder.Take("runs"), serverOnly.FirstRuns, location);
    ReadJson(builder.Take("products"), serverOnly.Products, location);
    for (const auto& pass : builder.Take("battlepass").get_array()) ReadJson(pass, serverOnly.BattlePass, location);
    serverOnly.RivalNames = builder.Rivals;
    return serverOnly;
}

std::shared_ptr<const GameData> LoadGameData(const std::filesystem::path& folder,
                                             const std::vector<std::filesystem::path>& extraFolders,
                                             const std::filesystem::path& content) {
    GameDataBuilder builder(content);
    ReadFolder(builder, folder);
    for (const auto& extra : extraFolders) ReadFolder(builder, extra);

    if (!content.empty()) {
        ReadStories(builder);
        CheckFiles(builder);
    }
    CheckReferences(builder);
    CopyAbilitiesForHeroes(builder);

    ServedData served;
    for (const auto* kind : {"abilities", "characters", "islands", "node", "dungeons", "requirements", "loottables",
                             "resources", "gachas", "merchants", "events", "configs"})
        served[kind] = std::move(builder.Take(kind).get_array());
    auto data = std::make_shared<const GameData>(std::move(served), TakeServerOnlyData(builder));
    for (const auto check : {CheckAbilities, CheckCharacters, CheckMap, CheckRewards, CheckConfigs})
        check(*data, builder);
    builder.ThrowErrors();
    return data;
}

} // namespace Korvane::Sandbox
