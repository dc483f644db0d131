#pragma once
#include "common/json/Describe.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
using namespace Engine;

/// What a press on a button does: it sends a `ButtonEventMessage`, shows a screen that is known by its name, or loads a
/// scene.
enum class EventType { Default, SetScreen, SetScene };
DESCRIBE_ENUM(EventType, Default, SetScreen, SetScene)

/// Gives a button its sound and something to do, without any code:
/// `"ButtonEventHandler": { "Button": ".", "CustomValue": "QuitGame" }`.
class ButtonEventHandler : public Component {
public:
    Ref<Engine::Button> Button;
    Client::EventType EventType{};
    Ref<SceneObject> Screen; // named after the screen
    std::string CustomValue; // the button's id, or the scene's name
    BOOST_DESCRIBE_CLASS(ButtonEventHandler, (Component), (Button, EventType, Screen, CustomValue), (), ())

private:
    void Created() override;
    void OnClick() const;
};

} // namespace Korvane::Client
