#pragma once
#include "common/http/JsonClient.h"

namespace Korvane::Client::Vantor {
using namespace Common;

/// A platform request was rejected or got no response.
struct Error : Exception {
    Error(std::string_view reason, const std::string& message) : Exception(message), Reason(reason) {}
    static constexpr std::string_view Network = "ErrorNetwork", Other = "ErrorOther";

    std::string Reason; // the name of one of its error codes
};

/// JSON over HTTP with the services of the platform: "payment/1/wallet". Failures throw an Error.
class PlatformClient : public JsonClient {
public:
    /// The address ends with "/".
    explicit PlatformClient(std::string address);
    void Exchange(const WebRequest& request, const std::function<void(const HttpResponse&)>& read) override;
};

} // namespace Korvane::Client::Vantor
