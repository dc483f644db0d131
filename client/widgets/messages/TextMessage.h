#pragma once
#include "client/foundation/objects/GameObjectPool.h"
#include "engine/ui/Graphic.h"
#include <optional>

namespace Korvane::Client {
class IGameObjectPoolService;
class UiBase;

/// A short text that fades in, rises, fades out and returns to its pool. Its template is "UI/TextMessage".
class TextMessage : public Component, public IPoolable {
public:
    static constexpr float EndLocationPositionY = 50;
    static constexpr double HalfAnimationDuration = 1, FullAnimationDuration = 2;

    void SetText(std::string message) { _text->text = std::move(message); }
    void Show();
    void Hide() { object().SetActive(false); }
    void Close() { Hide(); }

    void OnPulledFromPool() override { object().SetLocalPosition(vec3(0)); }
    BOOST_DESCRIBE_CLASS(TextMessage, (Component), (), (), (_text))

private:
    Ref<Label> _text;
};

/// Shows text messages from the pool with the empty identifier; without that pool it shows nothing.
class TextMessageFactory {
public:
    explicit TextMessageFactory(const IGameObjectPoolService& pools) : _pools(pools) {}
    /// The position is in world space. A message that would leave its canvas is moved back into it.
    void Create(SceneObject& parent, std::string message, std::optional<vec3> position = {}) const;

private:
    const IGameObjectPoolService& _pools;
};

void ShowTextMessage(const UiBase& uiBase, std::string message, std::optional<vec3> position = {});
void ShowNotEnoughResources(const UiBase& uiBase);

} // namespace Korvane::Client
