#pragma once
#include "common/tasks/Turns.h"
#include "model/Repositories.h"
#include <boost/preprocessor/cat.hpp>
#include <boost/preprocessor/seq/for_each.hpp>
#include <boost/preprocessor/variadic/to_seq.hpp>

namespace Common {
class IHttpClient;
}

/// The typed clients of the gateway. Each call is exactly one request: nothing is repeated, and nothing is kept unless
/// it says so, for some requests buy things. Operations block, so they belong on a worker, and throw what the request
/// threw. Each has a second form for the main thread: `co_await client.LevelUpAsync(id)`. Those go one after another:
/// else an older answer could come behind a newer one, and the player would see balances, levels and counts of before.
namespace Korvane::Gateway {
using namespace Model;

class GatewayClient {
public:
    explicit GatewayClient(IHttpClient& httpClient);

protected:
    IHttpClient& _http;
    Turns& _inTurn;
};

/// Gives each of the listed operations of a class, with all its overloads, the form that runs it on a worker in its
/// turn.
#define ASYNC_FORMS(...) BOOST_PP_SEQ_FOR_EACH(ASYNC_FORM, Async, BOOST_PP_VARIADIC_TO_SEQ(__VA_ARGS__))
#define ASYNC_FORM(r, Suffix, Operation)                                                                               \
    template <class... Arguments> auto BOOST_PP_CAT(Operation, Suffix)(Arguments... arguments) const {                 \
        return _inTurn.Run([=, this] { return Operation(arguments...); });                                             \
    }

} // namespace Korvane::Gateway
