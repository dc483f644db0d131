#pragma once
#include "client/foundation/assets/ResourceLoader.h"
#include "client/platform/vantor/Billing.h"
#include "engine/assets/Asset.h"

namespace Korvane::Client {

struct VantorAdsSettings {
    std::string InterstitialSurveyId; // the placement of the survey; none: no survey
};
BOOST_DESCRIBE_STRUCT(VantorAdsSettings, (), (InterstitialSurveyId))

/// How this build reaches the cloud platform and the game's gateway. Who ships a build fills in what is secret.
struct VantorSettings : Engine::Asset {
    std::string PublisherName, ProductName, ClientId, Secret;
    // Both addresses end with "/".
    std::string ServerAddress;         // of the game's gateway; none: the app starts one of its own
    std::string IdentityServerAddress; // of the platform
    VantorAdsSettings AdsSettings;
    Vantor::Billing::Provider BillingProvider = Vantor::Billing::Provider::Simulator;
    BOOST_DESCRIBE_CLASS(VantorSettings, (Engine::Asset),
                         (PublisherName, ProductName, ClientId, Secret, ServerAddress, IdentityServerAddress,
                          AdsSettings, BillingProvider),
                         (), ())
};

/// All get the same settings, so the app may write the address of its own gateway into them before anybody reads it.
struct VantorSettingsLoader : ResourceLoader<VantorSettings> {
    VantorSettingsLoader() : ResourceLoader("Settings/VantorSettings") {}
    std::shared_ptr<VantorSettings> Load() const;
};

/// From now on the app in the current world plays against that gateway and platform. Say it before the game starts.
void ConnectTo(const std::string& server, const std::string& platform);

} // namespace Korvane::Client
