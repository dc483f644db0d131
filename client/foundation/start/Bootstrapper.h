#pragma once
#include "common/container/Services.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class AuthService;
class BootstrapperOverlay;
class FtueService;
class IAnalyticsAdapter;
class ITinyMessengerService;

/// Takes the app from its start to the first scene: it signs the player in and brings the services to life, in the one
/// order in which they need each other. What fails stays on the loading screen, and the player starts the app again.
class Bootstrapper : public IInitializable, public Service {
public:
    Bootstrapper(AuthService& authService, std::shared_ptr<BootstrapperOverlay> overlay, FtueService& ftueService,
                 IAnalyticsAdapter& analytics, ITinyMessengerService& messenger)
        : _authService(authService), _overlay(std::move(overlay)), _ftueService(ftueService), _analytics(analytics),
          _messenger(messenger) {}

    void Initialize() override { Start(); }
    /// All services can be used.
    static bool IsStarted();

private:
    Task<> Start();
    Task<> InitializeServices();
    Task<> SignIn();
    Task<> LoadPlayer();
    Task<> LoadMap();
    Task<> LoadOffers();
    Task<> AskForConsents();
    void PassFirstTimeSteps();
    void LoadFirstScene();

    AuthService& _authService;
    const std::shared_ptr<BootstrapperOverlay> _overlay;
    FtueService& _ftueService;
    IAnalyticsAdapter& _analytics;
    ITinyMessengerService& _messenger;
};

} // namespace Korvane::Client
