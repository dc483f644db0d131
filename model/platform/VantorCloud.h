/*
 * Declares the server-side interfaces to the platform, one for each service, gathered behind
 * IVantorCloud. Callers pick an endpoint there and exchange the request and response types of the
 * matching header with it. IVantorClient sits beside the endpoints for requests that need the HTTP
 * client itself, which it hands out only through a callback.
 */
#pragma once
#include "model/platform/Catalog2.h"
#include "model/platform/Moderator.h"
#include "model/platform/Segmentation.h"
#include "model/platform/Session.h"
#include "model/platform/Zephrin.h"

namespace Common {
// These declarations suffice for references and return types. Code that uses the client or calls a
// method returning a Task needs the full definitions.
class IHttpClient;
template <class T> class Task;
} // namespace Common

namespace Korvane::Model {

// The platform's server-side API. Players are identified by their platform ids. The calls block. Not used by the app.

struct VantorOptions {
    // The initializer applies to UserAgent alone. The other strings start empty and have to be
    // set.
    std::string AppId, ClientSecretKey, ServiceSecretKey, ServerUrl, UserAgent = "Game-Server";
    int Timeout = 30; // seconds
    bool IsClient = false, TraceRequests = false;
    std::string UsernameProfanityPolicy, ChatProfanityPolicy;
};

// Derived classes supply the authenticated client, and outside code reaches it only inside the
// function given to AuthenticatedRequest. The result is returned by value, even if the function
// returns a reference. If it is a task, it may still be running when the call returns, so the
// client must outlive it.
class IVantorClient {
public:
    virtual ~IVantorClient() = default;
    virtual const VantorOptions& Options() const = 0;
    /// Calls the function with an authenticated client and returns its result, which may be a task.
    template <class F> auto AuthenticatedRequest(F request) { return request(AuthenticatedClient()); }

protected:
    virtual IHttpClient& AuthenticatedClient() = 0;
};

class ISessionEndpoint {
public:
    virtual ~ISessionEndpoint() = default;
    virtual Session::DeletePlayerResponse DeletePlayer(const Session::DeletePlayerRequest& request) = 0;
    // The request and the address are passed by reference, and the interface does not promise to
    // copy them. Keep both alive until the task has finished.
    virtual Task<Session::LoginPlayerResponse> LoginPlayerAsync(const Session::LoginPlayerRequest& request,
                                                                const std::string& userIp) = 0;
    // Gives no response object, unlike deletion, so there is no result to inspect.
    virtual void BanPlayer(const std::string& vantorId) = 0;
};

class ISegmentationEndpoint {
public:
    virtual ~ISegmentationEndpoint() = default;
    virtual Segmentation::MatchPlayerProfileResponse
    MatchPlayerProfile(const Segmentation::MatchPlayerProfileRequest& request) = 0;
    // Takes the same request as the blocking call above. Keep it alive until the task has
    // finished.
    virtual Task<Segmentation::MatchPlayerProfileResponse>
    MatchPlayerProfileAsync(const Segmentation::MatchPlayerProfileRequest& request) = 0;
    // The same type serves as input and result. Use the returned rule rather than assuming that it
    // equals the one passed in.
    virtual Segmentation::SegmentationRule CreateRule(const Segmentation::SegmentationRule& rule) = 0;
    virtual Segmentation::DeleteRuleResponse DeleteRule(const Segmentation::DeleteRuleRequest& request) = 0;
};

class IPaymentEndpoint {
public:
    virtual ~IPaymentEndpoint() = default;
    // The player is a separate argument because the request has no field for one; it names only
    // the purchase, item and count.
    virtual Payment::ConsumeProductResponse ConsumeProduct(const std::string& playerId,
                                                           const Payment::ConsumeProductRequest& request) = 0;
    virtual Payment::GetWalletResponse GetWallet(const std::string& playerId) = 0;
};

class IModeratorEndpoint {
public:
    virtual ~IModeratorEndpoint() = default;
    // The caller gives the kind of text but no filter policy, although FilterRequest has a field
    // for it. Choosing the policy is left to the implementation.
    virtual Moderator::FilterResponse Filter(const std::string& playerVantorId, const std::string& text,
                                             Moderator::ContentType contentType) = 0;
};

class ICatalog2Endpoint {
public:
    virtual ~ICatalog2Endpoint() = default;
    virtual Catalog2::GetCatalogResponse GetCatalog(const std::string& playerId) = 0;
};

class IZephrinEndpoint {
public:
    virtual ~IZephrinEndpoint() = default;
    virtual Zephrin::CreateTagResponse CreateTag(const Zephrin::CreateTagRequest& request) = 0;
    virtual Zephrin::DeleteTagResponse DeleteTag(const Zephrin::DeleteTagRequest& request) = 0;
    virtual Zephrin::GetTagDetailsResponse GetTagDetails(const Zephrin::GetTagDetailsRequest& request) = 0;
    virtual Zephrin::DeleteAssetResponse DeleteAsset(const Zephrin::DeleteAssetRequest& request) = 0;
    virtual Zephrin::GetAssetResponse GetAsset(const Zephrin::GetAssetRequest& request) = 0;
    virtual Zephrin::UploadAssetResponse UploadAsset(const Zephrin::UploadAssetRequest& request) = 0;
};

// The accessors return references, so callers do not own the endpoints and must not use them after
// this object is gone.
class IVantorCloud {
public:
    virtual ~IVantorCloud() = default;
    virtual IVantorClient& Client() = 0;
    virtual IZephrinEndpoint& Zephrin() = 0;
    virtual IModeratorEndpoint& Moderator() = 0;
    virtual ISegmentationEndpoint& Segmentation() = 0;
    virtual ISessionEndpoint& Session() = 0;
    virtual IPaymentEndpoint& Payment() = 0;
    virtual ICatalog2Endpoint& Catalog2() = 0;
};

} // namespace Korvane::Model
