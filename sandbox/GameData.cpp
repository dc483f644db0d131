#include "sandbox/GameData.h"

namespace Korvane::Sandbox {

static std::string HashOf(const ServedData& served, const GatewayData& own) {
    auto all = ToJson(own);
    for (const auto& [name, items] : served) all += name + json::serialize(items);
    return GuidExtensions::Hash(all).ToString();
}

GameData::GameData(ServedData served, GatewayData own)
    : Served(std::move(served)), Own(std::move(own)), Hash(HashOf(Served, Own)), Abilities(Served.at("abilities")),
      Characters(Served.at("characters")), Islands(Served.at("islands")), MapNodes(Served.at("node")),
      Dungeons(Served.at("dungeons")), Requirements(Served.at("requirements")), LootTables(Served.at("loottables")),
      Resources(Served.at("resources")), Gachas(Served.at("gachas")), Merchants(Served.at("merchants")),
      Events(Served.at("events")), ConfigItems(Served.at("configs")) {}

} // namespace Korvane::Sandbox
