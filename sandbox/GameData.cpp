#include "sandbox/GameData.h"
#include "common/data/Files.h"
#include "common/lists/Lists.h"
#include "sandbox/authoring/Checks.h"
#include "sandbox/authoring/Readers.h"

namespace Korvane::Sandbox {

static std::string HashOf(const ServedData& served, const GatewayData& own) {
    auto hash = GuidExtensions::Hash(ToJson(own)).ToString();
    for (const auto& [name, items] : served)
        for (const auto& item : items) hash = GuidExtensions::Hash(hash + name + json::serialize(item)).ToString();
    return hash;
}

GameData::GameData(ServedData served, GatewayData own)
    : Served(std::move(served)), Own(std::move(own)), Hash(HashOf(Served, Own)), Abilities(Served.at("abilities")),
      Characters(Served.at("characters")), Islands(Served.at("islands")), MapNodes(Served.at("node")),
      Dungeons(Served.at("dungeons")), Requirements(Served.at("requirements")), LootTables(Served.at("loottables")),
      Resources(Served.at("resources")), Gachas(Served.at("gachas")), Merchants(Served.at("merchants")),
      Events(Served.at("events")), ConfigItems(Served.at("configs")) {}

// ---- the data files -----------------------------------------------------------------------------------------------

using namespace Authoring;

static GatewayData TakeOwn(Draft& draft) {
    GatewayData own;
    const Place place;
    for (const auto& [resourceId, amount] : draft.Start) own.StartResources.push_back({resourceId, amount});
    ReadJson(draft.Take("runs"), own.FirstRuns, place);
    ReadJson(draft.Take("products"), own.Products, place);
    for (const auto& pass : draft.Take("battlepass").get_array()) ReadJson(pass, own.BattlePass, place);
    own.RivalNames = draft.Rivals;
    return own;
}

std::shared_ptr<const GameData> LoadGameData(const std::filesystem::path& folder,
                                             const std::vector<std::filesystem::path>& extraFolders) {
    Draft draft;
    ReadFolder(draft, folder);
    for (const auto& extra : extraFolders) ReadFolder(draft, extra);

    CheckReferences(draft);

    ServedData served;
    for (const auto* kind : {"abilities", "characters", "islands", "node", "dungeons", "requirements", "loottables",
                             "resources", "gachas", "merchants", "events", "configs"})
        served[kind] = std::move(draft.Take(kind).get_array());
    auto data = std::make_shared<const GameData>(std::move(served), TakeOwn(draft));
    for (const auto check : {CheckAbilities, CheckFighters, CheckMap, CheckRewards, CheckConfigs}) check(*data, draft);
    if (!draft.Faults().empty()) throw FormatException(JoinToString(draft.Faults(), "\n"));
    return data;
}

} // namespace Korvane::Sandbox
