#pragma once
#include "common/errors/Errors.h"
#include "common/json/Describe.h"
#include <functional>
#include <memory>

namespace Korvane::Client::Vantor {
using namespace Common;

class Session;

/// Why a request has failed. The platform names its reason as the error codes here do.
struct Failure {
    explicit Failure(const std::exception_ptr& failure);
    std::string reason, message;
    bool network = false; // there was no answer

    template <DescribedEnum Code> Code As(Code whenNetwork, Code otherwise) const {
        return network ? whenNetwork : EnumFromName<Code>(reason).value_or(otherwise);
    }
};

/// Base of all services of the platform. Their operations return at once; how they end is told to a callback, from the
/// application's queue. A service that is gone calls nobody back.
class AsyncService {
public:
    AsyncService(const AsyncService&) = delete;

protected:
    explicit AsyncService(std::shared_ptr<Vantor::Session> session);
    ~AsyncService() = default;

    const std::shared_ptr<Vantor::Session>& session() const { return _session; }

    /// Calls back in a later frame.
    void Report(std::function<void()> callback) const;
    /// Runs `work` on a worker and hands its result to one of the two.
    template <class Work, class Done>
    void Start(Work work, Done done, std::function<void(const Failure&)> failed) const;

private:
    void StartWorker(std::function<void()> work, std::function<void()> done,
                     std::function<void(const Failure&)> failed) const;
    const std::shared_ptr<Vantor::Session> _session;
    const std::shared_ptr<void> _alive = std::make_shared<char>();
};

template <class Work, class Done>
void AsyncService::Start(Work work, Done done, std::function<void(const Failure&)> failed) const {
    using Result = std::invoke_result_t<Work&>;
    if constexpr (std::is_void_v<Result>) {
        StartWorker(std::move(work), std::move(done), std::move(failed));
    } else {
        const auto result = std::make_shared<std::optional<Result>>();
        StartWorker([work = std::move(work), result]() mutable { result->emplace(work()); },
                    [done = std::move(done), result] { done(std::move(**result)); }, std::move(failed));
    }
}

} // namespace Korvane::Client::Vantor
