#include "common/http/HttpTransport.h"
#include "common/tasks/Shutdown.h"
#include <algorithm>
#include <cctype>
#include <curl/curl.h>
#include <mutex>
#include <utility>
#include <vector>

namespace Common {

using std::chrono::steady_clock;
using Curl = std::unique_ptr<CURL, decltype(&curl_easy_cleanup)>;

/// Idle curl handles, each with its keep-alive connections.
class HttpTransport::ConnectionPool {
public:
    Curl Acquire() {
        const std::lock_guard lock(_mutex);
        if (_idle.empty()) return {curl_easy_init(), curl_easy_cleanup};
        auto curl = std::move(_idle.back());
        _idle.pop_back();
        return curl;
    }
    void Release(Curl curl) {
        const std::lock_guard lock(_mutex);
        _idle.push_back(std::move(curl));
    }

private:
    std::mutex _mutex;
    std::vector<Curl> _idle;
};

HttpTransport::HttpTransport(std::string baseAddress, TimeSpan timeout)
    : _baseAddress(std::move(baseAddress)), _timeout(timeout), _connections(std::make_unique<ConnectionPool>()) {
    static const auto ready = curl_global_init(CURL_GLOBAL_DEFAULT);
    if (ready != CURLE_OK) throw ConnectionException(curl_easy_strerror(ready));
}

HttpTransport::~HttpTransport() = default;

std::optional<DateTime> HttpResponse::Date() const {
    const auto* text = Headers.Get("date");
    const auto since1970 = text ? curl_getdate(text->c_str(), nullptr) : -1;
    if (since1970 < 0) return std::nullopt;
    return DateTime::FromEpochMilliseconds(std::int64_t(since1970) * 1000);
}

using CurlText = std::unique_ptr<char, decltype(&curl_free)>;

std::string EscapeUri(const std::string& text) {
    return CurlText(curl_easy_escape(nullptr, text.data(), int(text.size())), curl_free).get();
}

static std::string Resolve(const std::string& baseAddress, const std::string& uri) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
    char* resolved = nullptr;
    if (curl_url_set(url.get(), CURLUPART_URL, baseAddress.c_str(), 0) ||
        curl_url_set(url.get(), CURLUPART_URL, uri.c_str(), 0) || curl_url_get(url.get(), CURLUPART_URL, &resolved, 0))
        throw ArgumentException("\"" + uri + "\" is not a valid URI relative to \"" + baseAddress + "\".", "uri");
    return CurlText(resolved, curl_free).get();
}

using HeaderList = std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)>;

static HeaderList HeadersOf(const WebRequest& request) {
    HeaderList list(nullptr, curl_slist_free_all);
    const auto add = [&](const std::string& line) {
        if (line.find_first_of("\r\n") != line.npos) throw ArgumentException("A header holds a line break.", "Headers");
        list.reset(curl_slist_append(list.release(), line.c_str()));
    };
    add(request.Content ? "Content-Type: application/json" : "Content-Type:"); // an empty value suppresses the header
    add("Expect:");
    for (const auto& [name, value] : request.Headers) add(name + ": " + value);
    return list;
}

/// The state of one request.
struct Transfer {
    const WebRequest& request;
    TimeSpan timeout;
    HttpResponse response;
    bool awaitingResponse = false; // sent, and no header received yet
    bool retried = false;
    curl_off_t bytesMoved = 0; // in both directions
    steady_clock::time_point lastMoved = steady_clock::now();

    bool HasTimedOut() const { return steady_clock::now() - lastMoved >= timeout; }
};

/// Called before each send. When a keep-alive connection turns out to be dead, curl retries, although the server may
/// have processed the request. Redirects pass, because their response has arrived.
static int AbortRetry(void* to, char*, char*, int, int) {
    auto& transfer = *static_cast<Transfer*>(to);
    transfer.retried = std::exchange(transfer.awaitingResponse, true);
    return transfer.retried ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
}

/// Returning anything but `size` aborts the transfer.
static std::size_t OnBody(char* part, std::size_t, std::size_t size, void* to) {
    auto& transfer = *static_cast<Transfer*>(to);
    auto& body = transfer.response.Body;
    if (body.size() + size > HttpTransport::MaxResponseSize) return 0;
    body.append(part, size);
    if (transfer.request.OnProgress) transfer.request.OnProgress(body.size());
    return size;
}

static std::size_t OnHeader(char* part, std::size_t, std::size_t size, void* to) {
    auto& transfer = *static_cast<Transfer*>(to);
    auto& response = transfer.response;
    transfer.awaitingResponse = false;
    std::string_view line(part, size);
    line = line.substr(0, line.find_last_not_of("\r\n") + 1);
    if (line.starts_with("HTTP/")) { // also after a redirect: only the last response counts
        const auto text = std::min(line.find(' ', line.find(' ') + 1), line.size() - 1) + 1;
        response = {.StatusText = std::string(line.substr(text))};
    } else if (const auto colon = line.find(':'); colon != line.npos) {
        std::string name(line.substr(0, colon));
        std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
        const auto value = std::min(line.find_first_not_of(' ', colon + 1), line.size());
        response.Headers[name] = line.substr(value);
    }
    return size;
}

/// Called at least once a second. An app that ends does not wait for an answer.
static int AbortWhenStalled(void* to, curl_off_t, curl_off_t received, curl_off_t, curl_off_t sent) {
    auto& transfer = *static_cast<Transfer*>(to);
    if (std::exchange(transfer.bytesMoved, received + sent) != received + sent)
        transfer.lastMoved = steady_clock::now();
    return transfer.HasTimedOut() || IsShutdownOverdue();
}

static void SetMethod(CURL* curl, const WebRequest& request) {
    if (request.Content) {
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, request.Content->data());
        curl_easy_setopt(curl, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.Content->size()));
    } else if (request.Method != "GET") { // without a length, some servers wait for a body
        curl_easy_setopt(curl, CURLOPT_POSTFIELDS, "");
    }
    // curl would repeat a custom method at every redirect target, so only GET and POST follow redirects.
    if (request.Method == "GET" || request.Method == "POST")
        curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    else
        curl_easy_setopt(curl, CURLOPT_CUSTOMREQUEST, request.Method.c_str());
}

HttpResponse HttpTransport::Send(const WebRequest& request) {
    const auto url = Resolve(_baseAddress, request.Uri);
    const auto headers = HeadersOf(request);
    Transfer transfer{request, request.Timeout.value_or(_timeout)};
    char failure[CURL_ERROR_SIZE] = "";

    auto curl = _connections->Acquire();
    curl_easy_reset(curl.get());
    SetMethod(curl.get(), request);
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_ACCEPT_ENCODING, "gzip"); // on a slow line, the game data would take ten times as long without it
    set(CURLOPT_MAXREDIRS, 10L);          // stops redirect loops
    set(CURLOPT_REDIR_PROTOCOLS_STR, url.starts_with("https:") ? "https" : "http,https");
    // A proxy cannot reach a loopback server.
    if (url.starts_with("http://127.0.0.1") || url.starts_with("http://localhost")) set(CURLOPT_NOPROXY, "*");
    const long timeout = std::chrono::ceil<std::chrono::milliseconds>(transfer.timeout).count();
    set(CURLOPT_CONNECTTIMEOUT_MS, timeout); // curl tries the server's next address while there is time left
    set(CURLOPT_TIMEOUT_MS, 30 * timeout);   // for a reply that would trickle for ever
    set(CURLOPT_QUICK_EXIT, 1L);             // do not wait for DNS beyond the timeout
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_ERRORBUFFER, failure);
    set(CURLOPT_MAXAGE_CONN, 3L); // idle seconds; many servers close after five
    set(CURLOPT_PREREQFUNCTION, AbortRetry);
    set(CURLOPT_PREREQDATA, &transfer);
    set(CURLOPT_NOPROGRESS, 0L);
    set(CURLOPT_XFERINFOFUNCTION, AbortWhenStalled);
    set(CURLOPT_XFERINFODATA, &transfer);
    set(CURLOPT_WRITEFUNCTION, OnBody);
    set(CURLOPT_WRITEDATA, &transfer);
    set(CURLOPT_HEADERFUNCTION, OnHeader);
    set(CURLOPT_HEADERDATA, &transfer);

    const auto result = curl_easy_perform(curl.get());
    long status = 0;
    curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
    _connections->Release(std::move(curl));
    if (result == CURLE_OPERATION_TIMEDOUT || (result == CURLE_ABORTED_BY_CALLBACK && transfer.HasTimedOut()))
        throw TimeoutException("The server did not answer in time.");
    if (result == CURLE_WRITE_ERROR) throw ConnectionException("The server's answer is too large.");
    if (transfer.retried) throw ConnectionException("The connection was lost before the server answered.");
    if (result != CURLE_OK) throw ConnectionException(*failure ? failure : curl_easy_strerror(result));
    transfer.response.Status = int(status);
    return std::move(transfer.response);
}

} // namespace Common
