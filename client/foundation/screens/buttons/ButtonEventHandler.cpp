/*
 * Plays the click sound of a configured button and then sends the press to the messenger, the
 * named screens or the scene service, depending on EventType. Only the field that the chosen type
 * reads, Screen or CustomValue, has to be set.
 */
#include "client/foundation/screens/buttons/ButtonEventHandler.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/named_ui/UiService.h"
#include "client/foundation/scenes/ISceneService.h"
#include "common/container/ServiceLocator.h"

namespace Korvane::Client {

void ButtonEventHandler::Created() {
    Listen(Button->Clicked, [this] { OnClick(); });
}

void ButtonEventHandler::OnClick() const {
    AudioWrapper::Instance().PostEvent("UI_Default_Button");
    switch (EventType) {
    // An EventType that isn't set is Default, so a button given just a CustomValue of "QuitGame"
    // publishes that id.
    case EventType::Default:
        return ServiceLocator<ITinyMessengerService>::Service().Publish(ButtonEventMessage(CustomValue));
    case EventType::SetScreen:
        return ServiceLocator<UISystem::UiService>::Service().Screens.Show(Screen->name);
    case EventType::SetScene:
        return ServiceLocator<ISceneService>::Service().LoadScene(CustomValue);
    }
    // Reached only by a number outside the enum, such as 3.
    throw ArgumentOutOfRangeException("EventType", "Invalid event type " + std::to_string(int(EventType)));
}

} // namespace Korvane::Client
