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
    /// Adds, updates and removes the given touches. A known touch that is not among them is removed.
    void Track(const std::vector<Touch>& touches);
    Touch* Find(int finger);

private:
    void Remove(int finger);

    ISignalBusAdapter& _signalBus;
    const IUiService& _uiService;
    std::optional<TemporarySignalListener<Gateway::HttpClientErrorSignal>> _httpClientErrors;
    bool _enabled = true;
};

/// The desktop's handler: the left mouse button is one more finger. With left Control held, a press adds a second
/// finger that mirrors the mouse around that point, for pinch zoom. It stays until Control is released.
class EditorInputHandler : public InputHandler {
public:
    using InputHandler::InputHandler;
    static constexpr int MouseTouchId = Input::MouseFinger, SecondTouchId = 200;

protected:
    void UpdateTouches(const Input& input) override;

private:
    std::optional<Touch> NextSecondTouch(const Input& input);
    vec2 _initialSecondTouchPosition{0};
};

} // namespace Korvane::Client
