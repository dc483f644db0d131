#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "client/platform/vantor/Billing.h"
#include "engine/assets/Asset.h"

namespace Korvane::Client {

struct VantorAdsSettings {
    std::string InterstitialSurveyId; // placement id; empty disables the survey
};
BOOST_DESCRIBE_STRUCT(VantorAdsSettings, (), (InterstitialSurveyId))

/// Where bundles come from: the app's own content, archives in the folder "AssetBundles" beside it, or the platform.
enum class AssetSource { Packaged, Local, Remote };
DESCRIBE_ENUM(AssetSource, Packaged, Local, Remote)

/// Connection settings for the cloud platform and the game's gateway. Secrets are filled in when a build is shipped.
struct VantorSettings : Engine::Asset {
    std::string PublisherName, ProductName, ClientId, Secret;
    // Both addresses end with "/".
    std::string ServerAddress;         // the game's gateway; empty starts a local one
    std::string IdentityServerAddress; // of the platform
    VantorAdsSettings AdsSettings;
    Vantor::Billing::Provider BillingProvider = Vantor::Billing::Provider::Simulator;
    Client::AssetSource AssetSource = Client::AssetSource::Packaged;
    bool IsLocalGateway = false; // set by `ConnectTo`
    BOOST_DESCRIBE_CLASS(VantorSettings, (Engine::Asset),
                         (PublisherName, ProductName, ClientId, Secret, ServerAddress, IdentityServerAddress,
                          AdsSettings, BillingProvider, AssetSource),
                         (), ())
};

/// All callers share one instance, so the app can set its local gateway's address before the settings are read.
struct VantorSettingsLoader : ResourceLoader<VantorSettings> {
    VantorSettingsLoader() : ResourceLoader("Settings/VantorSettings") {}
    std::shared_ptr<VantorSettings> Load() const;
};

/// Lets the current world play against a local gateway, which is also its platform. Call it before the game starts.
void ConnectTo(const std::string& server, const std::string& platform, const std::string& secret);

} // namespace Korvane::Client
