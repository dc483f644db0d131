#include "client/foundation/time/InternetConnectionService.h"
#include "client/foundation/time/NetworkSettings.h"
#include "common/http/JsonClient.h"

namespace Korvane::Client {

Task<bool> InternetConnectionService::CheckInternetConnection() {
    return RunOnWorker([url = _settings.ProbeUrl, &client = _gateway.BaseClient()] {
        try {
            return client.Send({.Uri = url, .Timeout = std::chrono::seconds(5)}).IsSuccess();
        } catch (const Exception&) {
            return false;
        }
    });
}

} // namespace Korvane::Client
