#include "common/data/Files.h"
#include "sandbox/authoring/Checks.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <fmt/format.h>
#include <set>

namespace Korvane::Sandbox::Authoring {

/// The references between items. A path descends into every array element, and into every member at a "*".
static constexpr struct {
    const char *From, *Path, *To;
    const char* AlsoAllowed = nullptr; // an additional allowed value
} References[] = {
    {"resources", "ExchangeRates/ResourceId", "resources"},
    {"loottables", "Items/ResourceId", "resources"},
    {"characters", "LandingAbilityId", "abilities"},
    {"characters", "ActiveAbilityIds", "abilities"},
    {"islands", "UnlockRequirement/DungeonPlayed", "node"},
    {"islands", "UnlockRequirement/EventId", "events"},
    {"node", "IslandId", "islands"},
    {"node", "AdjacentMapNodeIds", "node"},
    {"dungeons", "EntryRequirementsIds", "requirements"},
    {"requirements", "AnyRequiredTagsForAllHeroes", "characters"}, // by their tags
    {"requirements", "AnyRequiredTagsForAnyHero", "characters"},
    {"requirements", "AllRequiredTagsForAllHeroes", "characters"},
    {"requirements", "AllRequiredTagsForAnyHero", "characters"},
    {"dungeons", "Cost/ResourceId", "resources"},
    {"gachas", "LootTableId", "loottables"},
    {"gachas", "Requirement/DungeonPlayed", "node"},
    {"gachas", "Cost/ResourceId", "resources"},
    {"merchants", "CurrencyResourceId", "resources"},
    {"merchants", "RefreshResourceId", "resources"},
    {"merchants", "LootTables/LootTableId", "loottables"},
    {"events", "ScoringResourceId", "resources"},
    {"events", "RewardTiers/LootTableId", "loottables"},
    {"battlepass", "Rewards/FreeReward/ResourceId", "resources", ServerOnlyData::TokensOfTheMonth},
    {"battlepass", "Rewards/PremiumReward/ResourceId", "resources", ServerOnlyData::TokensOfTheMonth},
    {"products", "Items/ResourceId", "resources"},
    {"stories", "File/DungeonStoryDialogs/ConditionList/Value", "node"},

    {"configs", "Value/SoftCurrencyResourceId", "resources"},
    {"configs", "Value/PlayerExperienceResourceId", "resources"},
    {"configs", "Value/XpPotionResourceId", "resources"},
    {"configs", "Value/DefaultCharacterIds", "characters"},
    {"configs", "Value/Levels/Rewards/ResourceId", "resources"},
    {"configs", "Value/AscensionRequirements/*/ResourceIds/*", "resources"},
    {"configs", "Value/AscensionRequirements/Catalyst/ResourceId", "resources"},
    {"configs", "Value/Costs/ResourceId", "resources"},
    {"configs", "Value/PurchaseTables/ResourceForSale/ResourceId", "resources"},
    {"configs", "Value/PurchaseTables/CostTable/ResourceId", "resources"},
    {"configs", "Value/*/Rewards/LootTableId", "loottables", ""},
};

/// Calls `call` for each string at the path.
static void ForEachText(const json::value& in, std::string_view path,
                        const std::function<void(std::string_view)>& call) {
    if (const auto* list = in.if_array()) {
        for (const auto& element : *list) ForEachText(element, path, call);
    } else if (const auto* text = in.if_string(); text && path.empty()) {
        call(*text);
    } else if (const auto* object = in.if_object()) {
        const auto name = path.substr(0, path.find('/'));
        const auto rest = path.substr(std::min(name.size() + 1, path.size()));
        for (const auto& member : *object)
            if (name == "*" || name == member.key()) ForEachText(member.value(), rest, call);
    }
}

/// What the items have there.
static std::vector<std::string_view> GetTexts(const json::array& items, std::initializer_list<const char*> paths) {
    std::vector<std::string_view> texts;
    for (const auto& item : items)
        for (const auto* path : paths) ForEachText(item, path, [&](std::string_view text) { texts.push_back(text); });
    return texts;
}

/// The files of the content that an item needs. {0} stands for the text at the path, and {1} for the same in lower
/// case.
static constexpr struct {
    const char *From, *Path, *File;
    const char* OrFile = nullptr;
} Files[] = {
    {"characters", "AssetId", "bundles/{1}3d/ID_Character_Visual"},
    {"characters", "AssetId", "bundles/{1}2d/Icon"},
    {"dungeons", "Waves/AssetId", "bundles/{1}/{0}"},
    {"islands", "AssetsId", "bundles/id_{1}/{0}", "bundles/{1}/Main_Screen_Banner"}, // the latter is an event's
    {"merchants", "AssetsId", "bundles/{1}_merchant/ID_Character_Visual"},
    {"resources", "IconAssetPath", "resources/UI/Icons/{0}"},
    {"gachas", "IconAssetPath", "resources/UI/Shop/ProductIcons/{0}"},
    {"products", "Icon", "resources/UI/Shop/ProductIcons/{0}"},
};

using SourceText = std::pair<SourceValue, std::string>;

static std::optional<SourceText> FindReference(const SourceValue& in, std::string_view id) {
    const auto is = [&](std::string_view text) { return text == id || AsGuid(text).ToString() == id; };
    if (const auto* text = in.Value->if_string(); text && is(*text)) return SourceText{in, *text};
    if (const auto* list = in.Value->if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            if (auto found = FindReference(in[i], id)) return found;
    if (const auto* object = in.Value->if_object())
        for (const auto& member : *object) {
            const auto inside = in[member.key()];
            if (is(member.key())) return SourceText{inside, member.key()};
            if (auto found = FindReference(inside, id)) return found;
        }
    return {};
}

SourceText FindReference(const GameDataBuilder& builder, const std::string& kind, const std::string& itemId,
                         std::string_view id) {
    const auto& item = builder.GetOrigin(kind, itemId);
    auto found = FindReference(item, id);
    const SourceValue file{item.File, "", &item.File->Content};
    if (const auto* island = file.Value->if_object(); !found && island && island->contains("EachDungeon"))
        found = FindReference(file["EachDungeon"], id);
    return found.value_or(SourceText{item, id});
}

void CheckReferences(GameDataBuilder& builder) {
    const auto emptyId = Guid().ToString();
    for (const auto& [from, path, to, alsoAllowed] : References) {
        const auto ids = GetTexts(builder.Get(to), {"Id", "Tags"});
        std::set<std::string_view> known(ids.begin(), ids.end());
        known.insert(emptyId);
        if (alsoAllowed) known.insert(alsoAllowed);
        for (const auto& item : builder.Get(from))
            ForEachText(item, path, [&](std::string_view id) {
                if (known.contains(id)) return;
                const auto [where, text] = FindReference(builder, from, item.at("Id").get_string().c_str(), id);
                const auto names = GetTexts(builder.Get(to), {"Id", "Name", "AssetId", "Tags"});
                builder.AddError(where, "\"" + text + "\" is not in " + to + DidYouMean(text, names));
            });
    }
}

/// Reports the ids that have no node on a map, which is a file of the content.
static void CheckNodes(const ItemValidator& validator, const std::vector<std::string>& ids, const std::string& map) {
    const auto path = validator.Builder.Content / map;
    if (!exists(path)) return validator.Require(false, "this needs the file content/" + map);
    const auto layout = ParseJson(path.string(), ReadFile(path).value_or(""));
    for (const auto& id : ids) {
        bool isFound = false;
        ForEachText(layout, "*/nodes/Id", [&](std::string_view node) { isFound |= node == id; });
        validator.Require(isFound, "content/" + map + " has no node for " + id);
    }
}

void CheckFiles(GameDataBuilder& builder) {
    const auto& content = builder.Content;
    for (const auto& [from, path, file, orFile] : Files)
        for (const auto& item : builder.Get(from))
            ForEachText(item, path, [&](std::string_view name) {
                const auto fill = [&](const char* pattern) {
                    return fmt::format(fmt::runtime(pattern), name, boost::to_lower_copy(std::string(name))) + ".json";
                };
                if (name.empty() || exists(content / fill(file)) || (orFile && exists(content / fill(orFile)))) return;
                const auto [where, text] = FindReference(builder, from, item.at("Id").get_string().c_str(), name);
                builder.AddError(where, "\"" + text + "\" needs the file content/" + fill(file) +
                                            (orFile ? " or content/" + fill(orFile) : ""));
            });
    for (const auto& item : builder.Get("islands")) {
        Island island;
        ReadJson(item, island, JsonLocation());
        if (island.Type != IslandType::Regular) continue;
        const ItemValidator validator{builder, "islands", island.Id};
        CheckNodes(validator, {island.Id}, "bundles/id_main_labyrinth_nodes/MainPins.json");
        CheckNodes(validator, island.MapNodeIds,
                   "bundles/id_" + boost::to_lower_copy(island.AssetsId) + "_nodes/" + island.Id + ".json");
    }
}

} // namespace Korvane::Sandbox::Authoring
