#pragma once
#include "client/foundation/input/IInputHandler.h"
#include "client/foundation/messages/TemporaryListeners.h"
#include "common/container/Services.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {
class IUiService;

/// Tracks the touches of a touch screen.
class InputHandler : public IInputHandler, public IInitializable, public ITickable {
public:
    InputHandler(ISignalBusAdapter& signalBus, const IUiService& uiService)
        : _signalBus(signalBus), _uiService(uiService) {}
    void Initialize() override;
    void Tick() override;

protected:
    virtual void UpdateTouches(const Input& input);
    Touch* Find(int finger);
    void Remove(int finger);

private:
    ISignalBusAdapter& _signalBus;
    const IUiService& _uiService;
    std::optional<TemporarySignalListener<Gateway::HttpClientErrorSignal>> _httpClientErrors;
    bool _enabled = true;
};

/// Treats the mouse as a touch. Holding left Control adds a mirrored second touch, for pinch zoom.
class EditorInputHandler : public InputHandler {
public:
    using InputHandler::InputHandler;
    static constexpr int MouseTouchId = Input::MouseFinger, SecondTouchId = 200;

protected:
    void UpdateTouches(const Input& input) override;

private:
    void Add(int finger, vec2 position);
    void Move(int finger, vec2 position);
    vec2 _initialSecondTouchPosition{0};
};

} // namespace Korvane::Client
