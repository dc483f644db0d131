#pragma once
#include "common/data/Repository.h"
#include "common/http/JsonClient.h"
#include <filesystem>
#include <functional>
#include <mutex>
#include <unordered_map>

namespace Common {

/// Game data that is read whole at the first call and then kept. Any thread may ask; a failed read fails the call, and
/// the next one tries again.
template <class T, class TId> class LoadedBlueprints : public virtual IBlueprintRepository<T, TId> {
public:
    using Items = std::vector<std::shared_ptr<const T>>;

    std::shared_ptr<const T> Get(const TId& id) const override {
        const auto content = Loaded();
        const auto found = content->places.find(id);
        return found == content->places.end() ? nullptr : content->items[found->second];
    }
    Items GetRange(const std::vector<TId>& ids) const override {
        Items items;
        for (const auto& id : ids)
            if (auto item = Get(id)) items.push_back(std::move(item));
        return items;
    }
    Items GetByCriteria(const BlueprintCriteria& criteria) const override {
        auto items = GetAll();
        std::erase_if(items, [&](const auto& item) {
            return criteria.CreatedAfter && item->ModifiedAt.value_or(item->CreatedAt) <= *criteria.CreatedAfter;
        });
        return items;
    }
    Items GetAll() const override { return Loaded()->items; }

protected:
    struct Content {
        Items items;
        std::unordered_map<TId, std::size_t> places;

        /// Takes the place of items with the same ids; new ones come behind.
        void Put(const Items& changes) {
            for (const auto& item : changes) {
                const auto [place, isNew] = places.try_emplace(item->Id, items.size());
                if (isNew)
                    items.push_back(item);
                else
                    items[place->second] = item;
            }
        }
        /// The same with items in JSON. When one cannot be read, a FormatException says so and nothing has changed.
        void Put(const json::value& list) {
            Items changes;
            ReadJson(list, changes, Place{.strict = false});
            for (const auto& item : changes)
                if (!item || item->Id == TId()) throw FormatException("An item without an id.");
            Put(changes);
        }
    };
    explicit LoadedBlueprints(std::function<void(Content&)> load) : _load(std::move(load)) {}

    /// Reads anew. What was there before stays when that fails.
    void Reload() const {
        const auto content = Read();
        const std::lock_guard lock(_mutex);
        _content = content;
    }

private:
    std::shared_ptr<const Content> Loaded() const {
        const std::lock_guard lock(_mutex);
        if (!_content) _content = Read();
        return _content;
    }
    std::shared_ptr<const Content> Read() const {
        const auto content = std::make_shared<Content>();
        _load(*content);
        return content;
    }

    const std::function<void(Content&)> _load;
    mutable std::mutex _mutex;
    mutable std::shared_ptr<const Content> _content;
};

/// Gets a list of items in JSON. Throws a FormatException when it cannot be read.
using ItemReader = std::function<void(const json::value& list)>;

struct JsonRepositoryConfig {
    std::filesystem::path File;
    bool FlushContentOnDeserializationErrors = false; // an unreadable file then counts as an empty one
};
/// Reads a file that holds a JSON array of items. A missing one holds none.
void ReadRepositoryFile(const JsonRepositoryConfig& config, const ItemReader& read);

/// Game data in a JSON file.
template <class T, class TId> class JsonBlueprintRepositoryBase : public LoadedBlueprints<T, TId> {
public:
    explicit JsonBlueprintRepositoryBase(JsonRepositoryConfig config)
        : LoadedBlueprints<T, TId>([config = std::move(config)](auto& content) {
              ReadRepositoryFile(config, [&](const json::value& list) { content.Put(list); });
          }) {}
};

/// When an item of the game data was made or last changed.
DateTime ChangedAt(const json::value& item);

/// Reads a resource of the gateway: first what the folder holds of it from earlier runs, then what has been created or
/// changed since. The file keeps the items as they came, also what this version doesn't know.
void ReadResource(const std::string& resourceName, IHttpClient& client, const std::filesystem::path& folder,
                  const ItemReader& read);

/// Game data of the gateway, brought up to date once in a run.
template <class T, class TId> class BlueprintClientRepository : public LoadedBlueprints<T, TId> {
public:
    BlueprintClientRepository(std::string resourceName, IHttpClient& client, std::filesystem::path folder)
        : LoadedBlueprints<T, TId>([=, &client, resourceName = std::move(resourceName)](auto& content) {
              ReadResource(resourceName, client, folder, [&](const json::value& list) { content.Put(list); });
          }) {}
    /// With the items of another repository.
    explicit BlueprintClientRepository(const IBlueprintRepository<T, TId>& base)
        : LoadedBlueprints<T, TId>([&base](auto& content) { content.Put(base.GetAll()); }) {}
};

} // namespace Common
