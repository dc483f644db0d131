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

/// The names by which an item can be referenced.
static std::vector<std::string_view> GetNames(const json::array& items) {
    std::vector<std::string_view> names;
    for (const auto& item : items)
        for (const auto* key : {"Id", "Name", "AssetId"})
            if (const auto* name = item.get_object().if_contains(key)) names.push_back(name->get_string());
    return names;
}

/// The files of the content that an item needs. {0} stands for the text at the path, and {1} for the same in lower
/// case.
static constexpr struct {
    const char *From, *Path, *File;
    const char* OrFile = nullptr;
} Files[] = {
    {"characters", "AssetId", "bundles/{1}3d/ID_Character_Visual"},
    {"dungeons", "Waves/AssetId", "bundles/{1}/{0}"},
    {"islands", "AssetsId", "bundles/id_{1}/{0}", "bundles/{1}/Main_Screen_Banner"}, // the latter is an event's
    {"merchants", "AssetsId", "bundles/{1}_merchant/ID_Character_Visual"},
    {"resources", "IconAssetPath", "resources/UI/Icons/{0}"},
    {"gachas", "IconAssetPath", "resources/UI/Shop/ProductIcons/{0}"},
    {"products", "Icon", "resources/UI/Shop/ProductIcons/{0}"},
};

struct SourceReference {
    std::string Pointer, Text;
};

/// Finds where an id, or the name that hashes to it, appears in the source.
static std::optional<SourceReference> FindReference(const json::value& in, std::string_view id,
                                                    const std::string& place) {
    const auto is = [&](std::string_view text) { return text == id || AsGuid(text).ToString() == id; };
    if (const auto* text = in.if_string(); text && is(*text)) return SourceReference{place, std::string(*text)};
    if (const auto* list = in.if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            if (auto found = FindReference((*list)[i], id, place + "/" + std::to_string(i))) return found;
    if (const auto* object = in.if_object())
        for (const auto& member : *object) {
            const std::string key(member.key()), inside = place + "/" + key;
            if (is(key)) return SourceReference{inside, key};
            if (auto found = FindReference(member.value(), id, inside)) return found;
        }
    return {};
}

/// Where an item names something, and the text there.
static std::pair<SourceValue, std::string> FindSource(GameDataBuilder& builder, const std::string& kind,
                                                      const json::value& item, std::string_view id) {
    auto where = builder.GetOrigin(kind, std::string(item.at("Id").get_string()));
    auto reference = FindReference(*where.Value, id, where.Pointer);
    if (!reference) reference = FindReference(where.File->Content, id, ""); // as in an island's EachDungeon
    if (!reference) return {where, std::string(id)};
    where.Pointer = reference->Pointer;
    return {where, reference->Text};
}

void CheckReferences(GameDataBuilder& builder) {
    const auto emptyId = Guid().ToString();
    for (const auto& [from, path, to, alsoAllowed] : References) {
        std::set<std::string_view> known{emptyId};
        if (alsoAllowed) known.insert(alsoAllowed);
        for (const auto& item : builder.Get(to)) known.insert(item.at("Id").get_string());
        for (const auto& item : builder.Get(from))
            ForEachText(item, path, [&](std::string_view id) {
                if (known.contains(id)) return;
                const auto [where, text] = FindSource(builder, from, item, id);
                builder.AddError(where,
                                 "\"" + text + "\" is not in " + to + DidYouMean(text, GetNames(builder.Get(to))));
            });
    }
}

void CheckFiles(GameDataBuilder& builder, const std::filesystem::path& content) {
    for (const auto& [from, path, file, orFile] : Files)
        for (const auto& item : builder.Get(from))
            ForEachText(item, path, [&](std::string_view name) {
                const auto fill = [&](const char* pattern) {
                    return fmt::format(fmt::runtime(pattern), name, boost::to_lower_copy(std::string(name))) + ".json";
                };
                if (name.empty() || exists(content / fill(file)) || (orFile && exists(content / fill(orFile)))) return;
                const auto [where, text] = FindSource(builder, from, item, name);
                builder.AddError(where, "\"" + text + "\" needs the file content/" + fill(file) +
                                            (orFile ? " or content/" + fill(orFile) : ""));
            });
}

} // namespace Korvane::Sandbox::Authoring
