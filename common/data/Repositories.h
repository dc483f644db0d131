#pragma once
#include "common/errors/Errors.h"
#include "common/numbers/DateTime.h"
#include "common/numbers/Guid.h"
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Common {

// Contracts of whatever keeps records: files, caches, the gateway. T is const where nobody may change the records.

template <class T, class TId> struct IReadOnlyRepository {
    virtual ~IReadOnlyRepository() = default;
    /// The record, or null when there is none.
    virtual std::shared_ptr<T> Get(const TId& id) = 0;
};

template <class T, class TId> struct IReadOnlyRangeRepository {
    virtual ~IReadOnlyRangeRepository() = default;
    /// The records in the order of the ids, without those that are not there.
    virtual std::vector<std::shared_ptr<T>> GetRange(const std::vector<TId>& ids) = 0;
};

template <class T, class TId> struct IRepository : IReadOnlyRepository<T, TId> {
    virtual std::shared_ptr<T> Create(std::shared_ptr<T> item) = 0;
    virtual std::shared_ptr<T> Update(std::shared_ptr<T> item) = 0;
    virtual void Delete(const TId& id) = 0;
    virtual void Delete(const std::shared_ptr<T>& item) = 0;
};

template <class T, class TId> struct IRangeRepository : IReadOnlyRangeRepository<T, TId> {
    virtual std::vector<std::shared_ptr<T>> CreateRange(std::vector<std::shared_ptr<T>> items) = 0;
    virtual std::vector<std::shared_ptr<T>> UpdateRange(std::vector<std::shared_ptr<T>> items) = 0;
    virtual void DeleteRange(const std::vector<TId>& ids) = 0;
    virtual void DeleteRange(const std::vector<std::shared_ptr<T>>& items) = 0;
};

template <class T, class TCriteria> struct ISearchableRepository {
    virtual ~ISearchableRepository() = default;
    virtual std::vector<std::shared_ptr<T>> GetByCriteria(const TCriteria& criteria) = 0;
};

struct ITransactionalRepository {
    virtual ~ITransactionalRepository() = default;
    virtual void BeginTransaction() = 0;
};

struct BlueprintCriteria {
    std::optional<DateTime> CreatedAfter;
};

/// Game data: shared by everybody and changed by nobody.
template <class T, class TId>
struct IBlueprintRepository : IReadOnlyRepository<const T, TId>,
                              IReadOnlyRangeRepository<const T, TId>,
                              ISearchableRepository<const T, BlueprintCriteria> {
    virtual std::vector<std::shared_ptr<const T>> GetAll() = 0;
};

/// The record; throws an ItemNotFoundException when there is none.
template <class T, class TId>
std::shared_ptr<T> GetNonNull(IReadOnlyRepository<T, TId>& repository, const std::type_identity_t<TId>& id) {
    if (auto item = repository.Get(id)) return item;
    if constexpr (requires { id.ToString(); })
        throw ItemNotFoundException(id.ToString());
    else
        throw ItemNotFoundException(id);
}

} // namespace Common
