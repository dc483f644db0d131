#pragma once
#include "client/foundation/messages/TemporaryListeners.h"
#include "common/container/Services.h"
#include "gateway/ErrorHandlingHttpClient.h"
#include <atomic>

namespace Korvane::Client {
class IUiService;

/// Opens a connection error dialog for each failed request, one per frame.
class NetworkErrorSignalHandler : public IInitializable, public ITickable {
public:
    NetworkErrorSignalHandler(ISignalBusAdapter& signalBus, IUiService& uiService)
        : _signalBus(signalBus), _uiService(uiService) {}
    void Initialize() override;
    void Tick() override;

private:
    ISignalBusAdapter& _signalBus;
    IUiService& _uiService;
    std::atomic<int> _failures = 0; // not shown yet. Requests fail on any thread
    std::optional<TemporarySignalListener<Gateway::HttpClientErrorSignal>> _httpClientErrors;
};

} // namespace Korvane::Client
