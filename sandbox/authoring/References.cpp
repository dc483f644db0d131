#include "sandbox/authoring/Checks.h"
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

void CheckReferences(GameDataBuilder& builder) {
    const auto emptyId = Guid().ToString();
    for (const auto& [from, path, to, alsoAllowed] : References) {
        std::set<std::string_view> known{emptyId};
        if (alsoAllowed) known.insert(alsoAllowed);
        for (const auto& item : builder.Get(to)) known.insert(item.at("Id").get_string());
        for (const auto& item : builder.Get(from))
            ForEachText(item, path, [&](std::string_view id) {
                if (known.contains(id)) return;
                auto where = builder.GetOrigin(from, std::string(item.at("Id").get_string()));
                const auto reference = FindReference(*where.Value, id, where.Pointer)
                                           .value_or(SourceReference{where.Pointer, std::string(id)});
                where.Pointer = reference.Pointer;
                builder.AddError(where, "\"" + reference.Text + "\" is not in " + to +
                                            DidYouMean(reference.Text, GetNames(builder.Get(to))));
            });
    }
}

} // namespace Korvane::Sandbox::Authoring
