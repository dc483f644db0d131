#pragma once
#include "common/data/Files.h"
#include "common/data/Repository.h"
#include "common/http/JsonClient.h"
#include <algorithm>
#include <filesystem>
#include <functional>
#include <mutex>
#include <unordered_map>

namespace Common {

/// Game data that is loaded completely on first use and then cached. Thread-safe. A failed load throws, and the next
/// call retries.
template <class T, class TId> class CachedBlueprintRepository : public virtual IBlueprintRepository<T, TId> {
public:
    using Items = std::vector<std::shared_ptr<const T>>;

    std::shared_ptr<const T> Get(const TId& id) const override {
        const auto content = GetContent();
        const auto found = content->indexById.find(id);
        return found == content->indexById.end() ? nullptr : content->items[found->second];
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
    Items GetAll() const override { return GetContent()->items; }

protected:
    struct Content {
        Items items;
        std::unordered_map<TId, std::size_t> indexById;

        /// Replaces items with the same id and appends new ones.
        void Upsert(const Items& changes) {
            for (const auto& item : changes) {
                const auto [entry, isNew] = indexById.try_emplace(item->Id, items.size());
                if (isNew)
                    items.push_back(item);
                else
                    items[entry->second] = item;
            }
        }
        /// The same for a JSON array. Throws a FormatException and changes nothing if an item is invalid.
        void Upsert(const json::value& list) {
            Items changes;
            ReadJson(list, changes, JsonLocation{.strict = false});
            for (const auto& item : changes)
                if (item->Id == TId()) throw FormatException("An item without an id.");
            Upsert(changes);
        }
    };
    explicit CachedBlueprintRepository(std::function<void(Content&)> load) : _load(std::move(load)) {}

    /// Loads again. Keeps the previous content on failure.
    void Reload() const {
        const auto content = Read();
        const std::lock_guard lock(_mutex);
        _content = content;
    }

    /// Replaces the content by what `change` makes of its items. Keeps it if `change` throws.
    void Change(const std::function<Content(Items)>& change) {
        const std::lock_guard lock(_mutex);
        _content = std::make_shared<const Content>(change((_content ? _content : Read())->items));
    }

private:
    std::shared_ptr<const Content> GetContent() const {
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

/// Receives a JSON array of items. Throws a FormatException if it is invalid.
using ItemReader = std::function<void(const json::value& list)>;

struct JsonRepositoryConfig {
    std::filesystem::path File;
    bool FlushContentOnDeserializationErrors = false; // an unreadable file then counts as an empty one
};
/// Reads a file that holds a JSON array of items. A missing file counts as empty.
void ReadRepositoryFile(const JsonRepositoryConfig& config, const ItemReader& read);

/// Game data in a JSON file. Every change rewrites the file; one that fails changes nothing.
template <class T, class TId>
class JsonBlueprintRepositoryBase : public CachedBlueprintRepository<T, TId>,
                                    public IWritableBlueprintRepository<T, TId> {
public:
    using Item = std::shared_ptr<const T>;
    using Items = std::vector<Item>;
    using IRepository<const T, TId>::Delete;
    using IRangeRepository<const T, TId>::DeleteRange;

    explicit JsonBlueprintRepositoryBase(const JsonRepositoryConfig& config)
        : CachedBlueprintRepository<T, TId>([config](auto& content) {
              ReadRepositoryFile(config, [&](const json::value& list) { content.Upsert(list); });
          }),
          _file(config.File) {}

    /// Both replace an item with the same id and append any other.
    Item Create(Item item) override { return Update(std::move(item)); }
    Item Update(Item item) override { return UpdateRange({std::move(item)}).front(); }
    void Delete(const TId& id) override { DeleteRange(std::vector{id}); }

    Items CreateRange(const Items& items) override { return UpdateRange(items); }
    Items UpdateRange(const Items& items) override {
        for (const auto& item : items)
            if (!item || item->Id == TId()) throw ArgumentException("An item without an id.", "items");
        Save([&](Items& stored) { stored.insert(stored.end(), items.begin(), items.end()); });
        return items;
    }
    void DeleteRange(const std::vector<TId>& ids) override {
        Save([&](Items& stored) {
            std::erase_if(stored, [&](const Item& item) { return std::ranges::find(ids, item->Id) != ids.end(); });
        });
    }

private:
    void Save(const std::function<void(Items&)>& edit) {
        this->Change([&](Items items) {
            edit(items);
            typename CachedBlueprintRepository<T, TId>::Content content;
            content.Upsert(items);
            ReplaceFile(_file, ToJson(content.items));
            return content;
        });
    }
    const std::filesystem::path _file;
};

/// An item's `ModifiedAt`, or else its `CreatedAt`.
DateTime LastModifiedOf(const json::value& item);

/// Reads a gateway resource: first the items cached in the folder, then those created or changed since. `read` gets the
/// whole list each time. A cache that it refuses is fetched anew, and a reply that it refuses is not stored. The cache
/// file stores items as received, including fields unknown to this version.
void ReadResource(const std::string& resourceName, IHttpClient& client, const std::filesystem::path& folder,
                  const ItemReader& read);

/// Game data from the gateway, updated once per run.
template <class T, class TId> class BlueprintClientRepository : public CachedBlueprintRepository<T, TId> {
public:
    /// Throws a FormatException if the items, taken together, can't be used.
    using Verifier = void (*)(const std::vector<std::shared_ptr<const T>>& items);

    BlueprintClientRepository(std::string resourceName, IHttpClient& client, std::filesystem::path folder,
                              Verifier verify = nullptr)
        : CachedBlueprintRepository<T, TId>([=, &client, resourceName = std::move(resourceName)](auto& content) {
              ReadResource(resourceName, client, folder, [&](const json::value& list) {
                  content = {};
                  content.Upsert(list);
                  if (verify) verify(content.items);
              });
          }) {}
    /// Takes its items from another repository.
    explicit BlueprintClientRepository(const IBlueprintRepository<T, TId>& base)
        : CachedBlueprintRepository<T, TId>([&base](auto& content) { content.Upsert(base.GetAll()); }) {}
};

} // namespace Common
