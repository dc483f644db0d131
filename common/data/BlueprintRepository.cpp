#include "common/data/BlueprintRepository.h"
#include "common/data/Files.h"
#include "common/errors/Log.h"
#include <algorithm>
#include <ranges>

namespace Common {

/// What a stored file holds, read as items. An unreadable one holds none when that is allowed.
static json::value Stored(const JsonRepositoryConfig& config, const ItemReader& read) {
    try {
        auto list = FromJson<json::value>(ReadFile(config.File).value_or("[]"));
        read(list);
        if (list.is_array()) return list;
    } catch (const Exception&) {
        if (!config.FlushContentOnDeserializationErrors) throw;
    }
    return json::array();
}

void ReadRepositoryFile(const JsonRepositoryConfig& config, const ItemReader& read) { Stored(config, read); }

DateTime ChangedAt(const json::value& item) {
    RepositoryItemBase<json::value> read;
    ReadJson(item, read, Place{.strict = false});
    return read.ModifiedAt.value_or(read.CreatedAt);
}

/// Where to ask for what is newer than the stored items.
static std::string ChangesUri(const std::string& resourceName, const json::array& stored) {
    if (stored.empty()) return resourceName;
    const auto newest = std::ranges::max(stored | std::views::transform(ChangedAt));
    return resourceName + "?createdAfter=" + EscapeUri(newest.WithKind(DateTime::Kind::Utc).ToString());
}

/// Takes the place of items with the same ids; new ones come behind.
static void Merge(json::array& items, const json::array& changes) {
    const auto idOf = [](const json::value& item) { return json::serialize(item.at("Id")); };
    std::unordered_map<std::string, std::size_t> places;
    for (std::size_t i = 0; i < items.size(); ++i) places.emplace(idOf(items[i]), i);
    for (const auto& item : changes) {
        const auto [place, isNew] = places.emplace(idOf(item), items.size());
        if (isNew)
            items.push_back(item);
        else
            items[place->second] = item;
    }
}

void ReadResource(const std::string& resourceName, IHttpClient& client, const std::filesystem::path& folder,
                  const ItemReader& read) {
    auto name = resourceName;
    std::ranges::replace(name, '/', '-');
    const JsonRepositoryConfig config{folder / (name + ".json"), true};
    auto stored = Stored(config, read);

    json::value changes;
    client.Exchange(RequestBuilder::Get(ChangesUri(resourceName, stored.as_array())),
                    [&](const HttpResponse& response) {
                        changes = ReadReply<json::value>(response);
                        read(changes);
                    });
    if (!changes.is_array() || changes.get_array().empty()) return;
    Merge(stored.get_array(), changes.get_array());
    // Without the file the next run downloads everything again, but this one has what it needs.
    Guard("the game data in " + config.File.string(), [&] { ReplaceFile(config.File, json::serialize(stored)); });
}

} // namespace Common
