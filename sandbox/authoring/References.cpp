#include "sandbox/authoring/Checks.h"
#include <set>

namespace Korvane::Sandbox::Authoring {

/// Which items name which others. A path leads through all elements of lists, and through all members at a "*".
static constexpr struct {
    const char *From, *Path, *To;
    const char* OrElse = nullptr; // what may stand there too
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
    {"battlepass", "Rewards/FreeReward/ResourceId", "resources", GatewayData::TokensOfTheMonth},
    {"battlepass", "Rewards/PremiumReward/ResourceId", "resources", GatewayData::TokensOfTheMonth},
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

/// Calls for each text at the path.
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

/// How the author of a reference may call an item.
static std::vector<std::string_view> GetNames(const json::array& items) {
    std::vector<std::string_view> names;
    for (const auto& item : items)
        for (const auto* key : {"Id", "Name", "AssetId"})
            if (const auto* name = item.get_object().if_contains(key)) names.push_back(name->get_string());
    return names;
}

struct Mention {
    std::string Place, Text;
};

/// Where an author has written an id, or the text that stands for a GUID.
static std::optional<Mention> FindMention(const json::value& in, std::string_view id, const std::string& place) {
    const auto is = [&](std::string_view text) { return text == id || AsGuid(text).ToString() == id; };
    if (const auto* text = in.if_string(); text && is(*text)) return Mention{place, std::string(*text)};
    if (const auto* list = in.if_array())
        for (std::size_t i = 0; i < list->size(); ++i)
            if (auto found = FindMention((*list)[i], id, place + "/" + std::to_string(i))) return found;
    if (const auto* object = in.if_object())
        for (const auto& member : *object) {
            const std::string key(member.key()), inside = place + "/" + key;
            if (is(key)) return Mention{inside, key};
            if (auto found = FindMention(member.value(), id, inside)) return found;
        }
    return {};
}

void CheckReferences(Draft& draft) {
    const auto nobody = Guid().ToString();
    for (const auto& [from, path, to, orElse] : References) {
        std::set<std::string_view> known{nobody};
        if (orElse) known.insert(orElse);
        for (const auto& item : draft.Get(to)) known.insert(item.at("Id").get_string());
        for (const auto& item : draft.Get(from))
            ForEachText(item, path, [&](std::string_view id) {
                if (known.contains(id)) return;
                auto where = draft.GetOrigin(from, std::string(item.at("Id").get_string()));
                const auto mention =
                    FindMention(*where.Value, id, where.Place).value_or(Mention{where.Place, std::string(id)});
                where.Place = mention.Place;
                draft.AddFault(where, "\"" + mention.Text + "\" is not in " + to +
                                          DidYouMean(mention.Text, GetNames(draft.Get(to))));
            });
    }
}

} // namespace Korvane::Sandbox::Authoring
