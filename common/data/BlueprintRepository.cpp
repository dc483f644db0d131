#include "common/data/BlueprintRepository.h"
#include "common/data/Files.h"
#include "common/errors/Log.h"
#include <algorithm>
#include <ranges>

namespace Common {

/// Loads a file's items and passes them to `read`. An unreadable file counts as empty if the config allows it.
static json::value LoadStoredItems(const JsonRepositoryConfig& config, const ItemReader& read) {
    try {
        auto list = FromJson<json::value>(ReadFile(config.File).value_or("[]"));
        read(list);
        if (list.is_array()) return list;
    } catch (const Exception&) {
        if (!config.FlushContentOnDeserializationErrors) throw;
    }
    return json::array();
}

void ReadRepositoryFile(const JsonRepositoryConfig& config, const ItemReader& read) { LoadStoredItems(config, read); }

DateTime LastModifiedOf(const json::value& item) {
    RepositoryItemBase<json::value> read;
    ReadJson(item, read, JsonLocation{.strict = false});
    return read.ModifiedAt.value_or(read.CreatedAt);
}

/// The URI that requests the items newer than the stored ones.
static std::string ChangesUri(const std::string& resourceName, const json::array& stored) {
    if (stored.empty()) return resourceName;
    const auto newest = std::ranges::max(stored | std::views::transform(LastModifiedOf));
    return resourceName + "?createdAfter=" + EscapeUri(newest.WithKind(DateTime::Kind::Utc).ToString());
}

/// Replaces items with the same id and appends new ones.
static void Merge(json::array& items, const std::vector<json::value>& changes) {
    const auto idOf = [](const json::value& item) {
        const auto* id = item.is_object() ? item.get_object().if_contains("Id") : nullptr;
        if (!id) throw FormatException("An item without an id.");
        return json::serialize(*id);
    };
    std::unordered_map<std::string, std::size_t> indexById;
    for (std::size_t i = 0; i < items.size(); ++i) indexById.emplace(idOf(items[i]), i);
    for (const auto& item : changes) {
        const auto [entry, isNew] = indexById.emplace(idOf(item), items.size());
        if (isNew)
            items.push_back(item);
        else
            items[entry->second] = item;
    }
}

void ReadResource(const std::string& resourceName, IHttpClient& client, const std::filesystem::path& folder,
                  const ItemReader& read) {
    auto name = resourceName;
    std::ranges::replace(name, '/', '-');
    const JsonRepositoryConfig config{folder / (name + ".json"), true};
    auto stored = LoadStoredItems(config, read);
    auto& items = stored.get_array();

    bool changed = false;
    client.Exchange(RequestBuilder::Get(ChangesUri(resourceName, items)), [&](const HttpResponse& response) {
        const auto changes = ParseResponse<std::vector<json::value>>(response);
        changed = !changes.empty();
        if (changed) Merge(items, changes);
        if (changed || items.empty()) read(stored);
    });
    if (!changed) return;
    // A failed write is not fatal: the next run downloads the items again.
    CatchAndLog("the game data in " + config.File.string(), [&] { ReplaceFile(config.File, json::serialize(stored)); });
}

} // namespace Common
