#pragma once
#include "client/foundation/objects/Cloners.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Sets the layer of the object and all its descendants.
void SetLayerInChildren(SceneObject& object, const std::string& layer);

/// Creates `amount` copies below the parent.
template <std::derived_from<Component> T>
std::vector<Ref<T>> InstantiateMultiple(const T& original, std::size_t amount, const Ref<SceneObject>& parent = {},
                                        bool worldPositionStays = false) {
    std::vector<Ref<T>> copies;
    while (copies.size() < amount) copies.emplace_back(Copy(original, parent, worldPositionStays));
    return copies;
}

/// Returns the original followed by `amount` new sibling copies.
template <std::derived_from<Component> T> std::vector<Ref<T>> Multiply(T& original, std::size_t amount) {
    return ComponentCloner<T>(true).CloneMultiple(original, amount + 1, true);
}

/// A screen's list with one item per model. The authored item is the first one.
template <class T> struct SelfMultiplyingList {
    Ref<T> _origin;
    std::vector<Ref<T>> Items;

    /// Call once; `show(item, model)` fills each item. Without models the authored item is hidden.
    template <class Models, class F> void Initialize(const Models& models, F show) {
        if (models.empty()) return _origin->object().SetActive(false);
        Items = Multiply(*_origin, models.size() - 1);
        for (std::size_t i = 0; i < Items.size(); ++i) show(*Items[i], models[i]);
    }
    BOOST_DESCRIBE_CLASS(SelfMultiplyingList, (), (_origin), (), ())
};

/// Marks a development-only object, which is removed when the game runs.
class EditorOnly : public Component {
    bool _destroyOnLoad = true; // else it is only hidden
    void Created() override;
    BOOST_DESCRIBE_CLASS(EditorOnly, (Component), (), (), (_destroyOnLoad))
};

} // namespace Korvane::Client
