#pragma once
#include "common/json/Describe.h"
#include "common/numbers/DateTime.h"
#include <optional>

namespace Common {

/// A record that is found by its id.
template <class TId> struct IdItemBase {
    TId Id{};
    BOOST_DESCRIBE_CLASS(IdItemBase, (), (Id), (), ())
};

/// A record that a repository keeps.
template <class TId> struct RepositoryItemBase : IdItemBase<TId> {
    DateTime CreatedAt;
    std::optional<DateTime> ModifiedAt;
    BOOST_DESCRIBE_CLASS(RepositoryItemBase, (IdItemBase<TId>), (CreatedAt, ModifiedAt), (), ())
};

} // namespace Common
