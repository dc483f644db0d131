/*
 * Listens to one click event for the whole world instead of to each button, and skips a button
 * whose object has a ButtonEventHandler, which is taken to play its own sound.
 */
#include "client/widgets/controls/ButtonSounds.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/buttons/ButtonEventHandler.h"
#include "engine/frame/World.h"
#include "engine/ui/ButtonClicks.h"

namespace Korvane::Client {

void ButtonSounds::Initialize() {
    _clicked = World::Get().Singleton<ButtonClicks>().Clicked.Subscribe([](Button& button) {
        const bool playsItsOwn = bool(button.object().Get<ButtonEventHandler>());
        if (!playsItsOwn) AudioWrapper::Instance().PostEvent("UI_Default_Button");
    });
}

} // namespace Korvane::Client
