/*
 * Binds a client to an HTTP client and that client's own request queue. Clients built on the same
 * HTTP client therefore share one queue, and it must outlive them.
 */
#include "gateway/clients/GatewayClient.h"
#include "common/http/JsonClient.h"

namespace Korvane::Gateway {

GatewayClient::GatewayClient(IHttpClient& httpClient) : _http(httpClient), _requestQueue(httpClient.RequestQueue) {}

} // namespace Korvane::Gateway
