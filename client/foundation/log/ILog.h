#pragma once
#include <exception>
#include <memory>
#include <string_view>

namespace Engine {
class SceneObject;
}

namespace Korvane::Client {

enum class LogLevel { Info, Warning, Error, None };

/// The client's log. Messages start with the name of the class that logs: "[AuthService] …". Thread-safe.
class ILog {
public:
    virtual ~ILog() = default;
    /// Messages below this level are dropped.
    virtual void SetLogLevel(LogLevel level) = 0;

    virtual void Info(std::string_view message) = 0;
    /// The channel is a prefix of the message: "#Bootstrapper#".
    virtual void Info(std::string_view channel, std::string_view message) = 0;
    virtual void Warning(std::string_view message) = 0;
    /// Also names the object that the warning is about. Main thread only.
    virtual void Warning(std::string_view message, const Engine::SceneObject& context) = 0;
    virtual void Error(std::string_view message) = 0;
    virtual void Error(const std::exception_ptr& failure) = 0;
    /// Inside a `catch`: `Log::Instance().Error("[Store] Cannot buy.", std::current_exception())`.
    virtual void Error(std::string_view message, const std::exception_ptr& failure) = 0;
};

/// Creates a separate log, whose level is `Error` at first.
struct DefaultLogFactory {
    static std::unique_ptr<ILog> Create();
};

/// The global log, for code that has none injected.
struct Log {
    static ILog& Instance();
};

} // namespace Korvane::Client
