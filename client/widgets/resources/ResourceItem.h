#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/ui/Graphic.h"
#include <optional>

namespace Korvane::Client {

/// A pooled icon with an optional text: `parts/ResourceItem`.
class ResourceItem : public Component, public IPoolable {
public:
    Image& Icon() const { return *_icon; }
    /// Without `info` the label keeps its text.
    void Set(std::shared_ptr<const Sprite> iconSprite, const std::optional<std::string>& info = {});

    void OnReturnedToPool() override;
    BOOST_DESCRIBE_CLASS(ResourceItem, (Component), (), (), (_icon, _text))

private:
    Ref<Image> _icon;
    Ref<Label> _text;
};

} // namespace Korvane::Client
