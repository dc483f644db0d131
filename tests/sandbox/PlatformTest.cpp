#include "common/data/Files.h"
#include "gateway/BlueprintClients.h"
#include "tests/common/MainThread.h"
#include "tests/sandbox/Session.h"

namespace Korvane::Sandbox {

struct Platform : MainThread {
    Platform() { ReplaceFile(assets / "song.ogg", "la la la"); }

    std::string Send(const char* path, const std::string& body = "") {
        const auto reply = session.platform.Send(body.empty() ? RequestBuilder::Post(path)
                                                              : RequestBuilder::Post(path, json::parse(body)));
        return std::to_string(reply.Status) + " " + reply.Body;
    }

    const TempFolder temp;
    const std::filesystem::path& assets = temp.path;
    LocalGateway gateway{{.assetFolder = assets}};
    Session session{gateway};
};

TEST_F(Platform, ServesEveryEndpoint) {
    const auto basket = AsGuid("The Welcome Basket").ToString();
    const struct {
        const char* path;
        std::string body;
        const char* answer;
    } requests[] = {
        {"session/1/sessions/register", json::serialize(Registration(gateway.Secret())), R"(200 {"RefreshToken":")"},
        {"session/1/sessions/register", R"({"env":"nonsense"})", R"(400 {"Code":"ErrorInvalidParameters")"},
        {"erasure/1/state", "", R"(200 {"State":"NotScheduled"})"},
        {"payment/1/purchase", R"({"ProductId":")" + basket + "\"}", R"(200 {"StoreProductId")"},
        {"payment/1/purchase", R"({"ProductId":")" + basket + "\"}", R"(409 {"Code":"ErrorOperationFailed")"},
        {"payment/1/purchase", "{}", R"(404 {"Code":"ErrorOperationFailed")"},
        {"payment/1/wallet", "", R"(200 {"NonConsumables":[],"Consumables":[{)"},
        {"push2/1/devices/register", R"({"messageToken":"t","type":"FCM"})", "204"},
        {"push2/1/devices/register", "{}", R"(400 {"Code":"ErrorInvalidParameters")"},
        {"push2/1/devices/unregister", "", "204"},
        {"push2/2/campaigns/c/feedback", R"({"providerType":"FCM"})", "204"},
        {"ads/1/placements", R"({"Placement":"p"})", "204"},
        {"zephrin/2/assets", R"({"names":["none"]})", R"(404 {"Code":"ErrorAssetNotFound")"},
        {"analytics/1/events", R"([{"Name":"app_start","Parameters":{"a":"b"}}])", "204"},
        {"nowhere", "", "404"},
    };
    for (const auto& [path, body, answer] : requests)
        EXPECT_THAT(Send(path, body), testing::StartsWith(answer)) << path << body;
    EXPECT_EQ(gateway.AnalyticsEvents().at(0).Name, "app_start");
}

TEST_F(Platform, RejectsAnUnknownToken) {
    session.platform.SetAuthenticationHeader("Bearer", "stranger");
    EXPECT_THAT(Send("payment/1/wallet"), testing::StartsWith("401"));
}

TEST_F(Platform, SignsInOnlyTheClientWithTheSecret) {
    EXPECT_NE(gateway.Secret(), LocalGateway().Secret());
    EXPECT_THAT(Send("session/1/sessions/register", json::serialize(Registration(""))), testing::StartsWith("401"));
    EXPECT_THAT(Send("session/1/sessions/restore", "{}"), testing::StartsWith("401"));
    EXPECT_THAT(Send("session/1/sessions/restore", R"({"RefreshToken":"r"})"), testing::StartsWith("401"));
    EXPECT_EQ(session.Send("POST auth", R"({"AccessToken":"any","AppEnv":{}})"), "401 Sign in first.");
}

TEST_F(Platform, RefusesWebPages) {
    for (const auto& [name, value] : {std::pair("Origin", "http://example.com"), {"Host", "example.com"}})
        for (const auto* path : {"player/profile", "health", "platform/privacyweb/index.html"})
            EXPECT_EQ(session.http.Send({.Uri = path, .Headers = {{name, value}}}).Status, 403) << name << path;
}

TEST_F(Platform, ForcesACacheFlushUntilGameDataIsRead) {
    const auto flush = [this] { return Send("configuration/1/fetch"); };
    EXPECT_EQ(flush(), R"(200 {"ForceFlushCache":true,"FeatureGates":[]})");
    session.client.Blueprints().AbilityRepository->GetAll();
    EXPECT_EQ(flush(), R"(200 {"ForceFlushCache":false,"FeatureGates":[]})");
}

TEST_F(Platform, ServesAssetFiles) {
    const auto song = json::parse(Send("zephrin/2/assets", "{}").substr(4)).at(0);
    EXPECT_EQ(song.at("Hash"), "b5ad84228fb4020c56330d53bc9cee71");
    auto request = RequestBuilder::Get(std::string(song.at("CdnUrl").as_string()));
    EXPECT_EQ(session.http.Send(request).Body, "la la la");
    request.Headers["Range"] = "bytes=6-";
    const auto rest = session.http.Send(request);
    EXPECT_EQ(rest.Status, 206);
    EXPECT_EQ(rest.Body, "la");
}

} // namespace Korvane::Sandbox
