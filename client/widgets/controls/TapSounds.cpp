#include "client/widgets/controls/TapSounds.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/buttons/ButtonEventHandler.h"
#include "engine/frame/World.h"
#include "engine/input/PointerClicks.h"

namespace Korvane::Client {

void TapSounds::Initialize() {
    _clicked = World::Get().Singleton<PointerClicks>().Clicked.Subscribe([](PointerHandler& handler) {
        const auto* button = dynamic_cast<const Button*>(&handler);
        const bool playsItsOwn = button && button->object().Get<ButtonEventHandler>();
        if (playsItsOwn || (button && !button->interactable)) return;
        AudioWrapper::Instance().PostEvent("UI_Default_Button");
    });
}

} // namespace Korvane::Client
