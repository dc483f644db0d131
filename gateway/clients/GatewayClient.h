#pragma once
#include "common/tasks/SerialQueue.h"
#include "model/Repositories.h"
#include <boost/preprocessor/cat.hpp>
#include <boost/preprocessor/seq/for_each.hpp>
#include <boost/preprocessor/variadic/to_seq.hpp>

namespace Common {
class IHttpClient;
}

/// The typed clients of the gateway. Each call is exactly one request, without retries, because some requests are
/// purchases, and without caching unless documented. Operations block, so call them on a worker; they throw what the
/// request threw. Each has an asynchronous form for the main thread: `co_await client.LevelUpAsync(id)`. Those run
/// serially, so that an older response never overwrites a newer one with stale balances, levels or counts.
namespace Korvane::Gateway {
using namespace Model;

class GatewayClient {
public:
    explicit GatewayClient(IHttpClient& httpClient);

protected:
    IHttpClient& _http;
    SerialQueue& _requestQueue;
};

/// Defines `<Operation>Async` for each listed operation and all its overloads. It runs on the serial request queue.
#define ASYNC_FORMS(...) BOOST_PP_SEQ_FOR_EACH(ASYNC_FORM, Async, BOOST_PP_VARIADIC_TO_SEQ(__VA_ARGS__))
#define ASYNC_FORM(r, Suffix, Operation)                                                                               \
    template <class... Arguments> auto BOOST_PP_CAT(Operation, Suffix)(Arguments... arguments) const {                 \
        return _requestQueue.Run([=, this] { return Operation(arguments...); });                                       \
    }

} // namespace Korvane::Gateway
