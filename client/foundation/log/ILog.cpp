/*
 * Writes the client's log to standard error, filtered by a level that each log object keeps for
 * itself. Info and warnings meet in `Write`; errors pass the same level check but leave through
 * `Common::LogError`. The overloads that take an exception turn it into text first and end in the
 * plain `Error`.
 */
#include "client/foundation/log/ILog.h"
#include "common/errors/Errors.h"
#include "common/errors/Log.h"
#include "engine/scene/SceneObject.h"
#include <atomic>
#include <cstdio>
#include <string>

namespace Korvane::Client {

namespace {

/// Writes to standard error. Errors go through `LogError`, so that they count as failures.
class DefaultLog : public ILog {
public:
    void SetLogLevel(LogLevel level) override { _logLevel = level; }

    void Info(std::string_view message) override { Write(LogLevel::Info, "", message); }
    void Info(std::string_view channel, std::string_view message) override { Write(LogLevel::Info, channel, message); }
    void Warning(std::string_view message) override { Write(LogLevel::Warning, "[warning] ", message); }
    void Warning(std::string_view message, const Engine::SceneObject& context) override {
        Warning(std::string(message) + " (" + context.name + ")");
    }

    void Error(std::string_view message) override {
        // Levels rise from Info (0) to None (3). At Warning an error passes, since 1 <= 2; at None
        // it does not, since 3 <= 2 is false.
        if (_logLevel <= LogLevel::Error) Common::LogError(message);
    }
    void Error(const std::exception_ptr& failure) override {
        // A cancellation is dropped whatever the level.
        if (!Common::IsCancelled(failure)) Error(Common::ExceptionMessage(failure));
    }
    void Error(std::string_view message, const std::exception_ptr& failure) override {
        if (!Common::IsCancelled(failure)) Error(std::string(message) + "\n" + Common::ExceptionMessage(failure));
    }

private:
    void Write(LogLevel level, std::string_view prefix, std::string_view message) const {
        // A string view need not end in a zero byte, so the lengths are passed too.
        if (_logLevel <= level)
            std::fprintf(stderr, "%.*s%.*s\n", int(prefix.size()), prefix.data(), int(message.size()), message.data());
    }
    // Atomic, so that the level can change while other threads log.
    std::atomic<LogLevel> _logLevel = LogLevel::Error;
};

} // namespace

std::unique_ptr<ILog> DefaultLogFactory::Create() { return std::make_unique<DefaultLog>(); }

ILog& Log::Instance() {
    static DefaultLog log;
    return log;
}

} // namespace Korvane::Client
