#pragma once
#include "common/errors/Errors.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/Guid.h"
#include <boost/describe.hpp>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Common {

/// Base types of stored records. The id is a `Guid` for the player's records and usually a string for game data.
template <class TId> struct IdItemBase {
    TId Id{};
    BOOST_DESCRIBE_CLASS(IdItemBase, (), (Id), (), ())
};
template <class TId> struct RepositoryItemBase : IdItemBase<TId> {
    DateTime CreatedAt;
    std::optional<DateTime> ModifiedAt;
    BOOST_DESCRIBE_CLASS(RepositoryItemBase, (IdItemBase<TId>), (CreatedAt, ModifiedAt), (), ())
};

// Repositories may use the network: call them on a worker. T is `const` for read-only items.

template <class T, class TId> class IReadOnlyRepository {
public:
    virtual ~IReadOnlyRepository() = default;
    /// The item, or null.
    virtual std::shared_ptr<T> Get(const TId& id) const = 0;
};

template <class T, class TId> class IReadOnlyRangeRepository {
public:
    virtual ~IReadOnlyRangeRepository() = default;
    /// The items in the order of the ids; unknown ids are skipped.
    virtual std::vector<std::shared_ptr<T>> GetRange(const std::vector<TId>& ids) const = 0;
};

template <class T, class Criteria> class ISearchableRepository {
public:
    virtual ~ISearchableRepository() = default;
    virtual std::vector<std::shared_ptr<T>> GetByCriteria(const Criteria& criteria) const = 0;
};

template <class T, class TId> class IRepository : public virtual IReadOnlyRepository<T, TId> {
public:
    virtual std::shared_ptr<T> Create(std::shared_ptr<T> item) = 0;
    virtual std::shared_ptr<T> Update(std::shared_ptr<T> item) = 0;
    virtual void Delete(const TId& id) = 0;
    void Delete(const T& item) { Delete(item.Id); }
};

template <class T, class TId> class IRangeRepository : public virtual IReadOnlyRangeRepository<T, TId> {
public:
    using Items = std::vector<std::shared_ptr<T>>;
    virtual Items CreateRange(const Items& items) = 0;
    virtual Items UpdateRange(const Items& items) = 0;
    virtual void DeleteRange(const std::vector<TId>& ids) = 0;
    void DeleteRange(const Items& items) {
        std::vector<TId> ids;
        for (const auto& item : items) ids.push_back(item->Id);
        DeleteRange(ids);
    }
};

class ITransactionalRepository {
public:
    virtual ~ITransactionalRepository() = default;
    virtual void BeginTransaction() = 0;
};

struct BlueprintCriteria {
    std::optional<DateTime> CreatedAfter;
};

/// Read-only game data of one type, the same for every player.
template <class T, class TId>
class IBlueprintRepository : public virtual IReadOnlyRepository<const T, TId>,
                             public virtual IReadOnlyRangeRepository<const T, TId>,
                             public ISearchableRepository<const T, BlueprintCriteria> {
public:
    /// Every item in the order of the game data.
    virtual std::vector<std::shared_ptr<const T>> GetAll() const = 0;
};

/// Game data that a tool can also change.
template <class T, class TId>
class IWritableBlueprintRepository : public virtual IBlueprintRepository<T, TId>,
                                     public IRepository<const T, TId>,
                                     public IRangeRepository<const T, TId> {};

/// The item, or an ItemNotFoundException.
template <class T, class TId>
std::shared_ptr<T> GetNonNull(const IReadOnlyRepository<T, TId>& repository, const std::type_identity_t<TId>& id) {
    if (auto item = repository.Get(id)) return item;
    if constexpr (std::is_same_v<TId, Guid>)
        throw ItemNotFoundException(id.ToString());
    else
        throw ItemNotFoundException(id);
}

} // namespace Common
