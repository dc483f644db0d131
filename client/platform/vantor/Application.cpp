#include "client/platform/vantor/Application.h"
#include "client/foundation/log/ILog.h"
#include "engine/device/Folders.h"
#include "engine/frame/World.h"

namespace Korvane::Client::Vantor {

Application& Application::Get() { return Engine::World::Get().Singleton<Application>(); }

void Application::Initialize(const std::string& publisherName, const std::string& productName) {
    if (_folder.empty()) _folder = Engine::Folders::Data() / publisherName / productName;
}

void Application::Suspend() {
    if (!_suspension) _suspension.emplace();
}

void Application::Activate() {
    if (!_suspension) return;
    _suspension->Set();
    _suspension.reset();
    Activated();
}

Task<> Application::WhenActive() const {
    if (_suspension) return _suspension->task();
    const Completion<> active;
    active.Set();
    return active.task();
}

void Application::Log(std::string_view tag, std::string_view message) const {
    if (_loggingEnabled) Client::Log::Instance().Info("[" + std::string(tag) + "] ", message);
}

} // namespace Korvane::Client::Vantor
