#pragma once
#include <exception>
#include <memory>
#include <string_view>

namespace Korvane::Client {

enum class LogLevel { Info, Warning, Error, None };

/// Writes down what happens. Messages begin with the class that speaks: "[AuthService] …". Any thread may write.
class ILog {
public:
    virtual ~ILog() = default;
    /// What lies below the level is dropped.
    virtual void SetLogLevel(LogLevel level) = 0;

    virtual void Info(std::string_view message) = 0;
    /// The channel stands directly before the message: "#Bootstrapper#".
    virtual void Info(std::string_view channel, std::string_view message) = 0;
    virtual void Warning(std::string_view message) = 0;
    virtual void Error(std::string_view message) = 0;
    virtual void Error(const std::exception_ptr& failure) = 0;
    /// Inside a `catch`: `Log::Instance().Error("[Store] Cannot buy.", std::current_exception())`.
    virtual void Error(std::string_view message, const std::exception_ptr& failure) = 0;
};

/// A log of one's own. It begins at `Error`.
struct DefaultLogFactory {
    static std::unique_ptr<ILog> Create();
};

/// The log for code that is handed none.
struct Log {
    static ILog& Instance();
};

} // namespace Korvane::Client
