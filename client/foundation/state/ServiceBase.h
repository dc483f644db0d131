#pragma once
#include "common/data/Repository.h"
#include "common/tasks/Task.h"
#include <typeinfo>
#include <unordered_map>

namespace Korvane::Client {
using namespace Common;

/// Keeps a model for each item of one kind of game data.
template <class TId, class TModel> class IServiceBase {
public:
    virtual ~IServiceBase() = default;
    /// Reads the game data and makes the models. Until then there are none.
    virtual Task<> CacheAllAsync() = 0;
    /// Throws an ArgumentNullException for an unknown id.
    virtual std::shared_ptr<TModel> Get(const TId& id) const = 0;
    /// In the order of the ids.
    virtual std::vector<std::shared_ptr<TModel>> GetRange(const std::vector<TId>& ids) const = 0;
    /// In the order of the game data. The reference stays valid as models are added.
    virtual const std::vector<std::shared_ptr<TModel>>& GetAll() const = 0;
};

[[noreturn]] void ThrowModelNotFound(const std::type_info& service, const std::string& id);
[[noreturn]] void ThrowModelNotFound(const std::type_info& service, const Guid& id);

/// `class DungeonService : public ServiceBase<Dungeon, std::string, DungeonModel>`. A service with an interface of its
/// own derives that one from `IServiceBase` and names it last.
template <class TItem, class TId, class TModel, class Interface = IServiceBase<TId, TModel>>
class ServiceBase : public Interface, public Service {
public:
    explicit ServiceBase(const IBlueprintRepository<TItem, TId>& repository) : _repository(repository) {}

    Task<> CacheAllAsync() override {
        return CacheModelsAsync(RunOnWorker([this] { return _repository.GetAll(); }));
    }
    std::shared_ptr<TModel> Get(const TId& id) const override {
        if (auto model = Find(id)) return model;
        ThrowModelNotFound(typeid(*this), id);
    }
    /// Null for an unknown id.
    std::shared_ptr<TModel> Find(const TId& id) const {
        const auto found = _indexById.find(id);
        return found == _indexById.end() ? nullptr : _models[found->second];
    }
    std::vector<std::shared_ptr<TModel>> GetRange(const std::vector<TId>& ids) const override {
        std::vector<std::shared_ptr<TModel>> models;
        for (const auto& id : ids) models.push_back(Get(id));
        return models;
    }
    const std::vector<std::shared_ptr<TModel>>& GetAll() const override { return _models; }

protected:
    using Items = std::vector<std::shared_ptr<const TItem>>;
    /// Awaits the items, and whatever else the models need, then keeps one model for each.
    virtual Task<> CacheModelsAsync(Task<Items> items) = 0;

    /// Adds a model, or replaces the one with that id.
    void AddModel(const TId& id, std::shared_ptr<TModel> model) {
        const auto [place, isNew] = _indexById.try_emplace(id, _models.size());
        if (isNew)
            _models.push_back(std::move(model));
        else
            _models[place->second] = std::move(model);
    }

private:
    const IBlueprintRepository<TItem, TId>& _repository;
    std::vector<std::shared_ptr<TModel>> _models;
    std::unordered_map<TId, std::size_t> _indexById;
};

} // namespace Korvane::Client
