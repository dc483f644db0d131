#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

template <class T> class ObjectClonerBase {
public:
    virtual ~ObjectClonerBase() = default;
    virtual T Clone(const T& origin) const = 0;

    /// Returns `amount` items. With `shouldIncludeOrigin` the first is the origin itself; all others are new clones.
    std::vector<T> CloneMultiple(const T& origin, std::size_t amount, bool shouldIncludeOrigin) const {
        std::vector<T> items;
        while (items.size() < amount) items.push_back(shouldIncludeOrigin && items.empty() ? origin : Clone(origin));
        return items;
    }
};

/// Copies a component's object, below the same parent or to the root of the scene.
template <class T> class ComponentCloner : public ObjectClonerBase<Ref<T>> {
public:
    explicit ComponentCloner(bool shouldInheritOriginsParenting)
        : _shouldInheritOriginsParenting(shouldInheritOriginsParenting) {}

    Ref<T> Clone(const Ref<T>& origin) const override {
        return Copy(*origin, _shouldInheritOriginsParenting ? origin->object().parent() : Ref<SceneObject>());
    }

private:
    const bool _shouldInheritOriginsParenting;
};

} // namespace Korvane::Client
