#pragma once
#include "client/foundation/input/IInputHandler.h"
#include "client/foundation/messages/TemporaryListeners.h"
#include "common/container/Services.h"
#include "gateway/ErrorHandlingHttpClient.h"

namespace Korvane::Client {
class IUiService;

/// Follows the fingers on a touch screen.
class InputHandler : public IInputHandler, public IInitializable, public ITickable {
public:
    InputHandler(ISignalBusAdapter& signalBus, const IUiService& uiService)
        : _signalBus(signalBus), _uiService(uiService) {}
    void Initialize() override;
    void Tick() override;

protected:
    virtual void Follow(const Input& input);
    Touch* Find(int finger);
    void Remove(int finger);

private:
    ISignalBusAdapter& _signalBus;
    const IUiService& _uiService;
    std::optional<TemporarySignalListener<Gateway::HttpClientErrorSignal>> _httpClientErrors;
    bool _enabled = true;
};

/// Takes the mouse for a finger. With the left Control key a second one moves opposite to it, to zoom.
class EditorInputHandler : public InputHandler {
public:
    using InputHandler::InputHandler;
    static constexpr int MouseTouchId = Input::Mouse, SecondTouchId = 200;

protected:
    void Follow(const Input& input) override;

private:
    void Add(int finger, vec2 position);
    void Move(int finger, vec2 position);
    vec2 _initialSecondTouchPosition{0};
};

} // namespace Korvane::Client
