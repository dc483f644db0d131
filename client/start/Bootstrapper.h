#pragma once
#include "common/container/Services.h"
#include "common/events/Event.h"
#include "common/tasks/Task.h"

namespace Korvane::Client {
using namespace Common;
class AuthService;
class BootstrapperOverlay;
class FtueBehaviourBase;
class FtueService;
class IAnalyticsAdapter;
class ITinyMessengerService;

/// Runs the start-up: signs the player in, initialises the services in dependency order and loads the first scene.
/// After a failure a dialog says what is wrong, and the player has to restart the app.
class Bootstrapper : public IInitializable, public Service {
public:
    Bootstrapper(AuthService& authService, std::shared_ptr<BootstrapperOverlay> overlay, FtueService& ftueService,
                 IAnalyticsAdapter& analytics, ITinyMessengerService& messenger)
        : _authService(authService), _overlay(std::move(overlay)), _ftueService(ftueService), _analytics(analytics),
          _messenger(messenger) {}

    void Initialize() override { Start(); }
    /// Whether all services are initialised.
    static bool IsStarted();

private:
    Task<> Start();
    Task<> Boot();
    Task<> InitializeServices();
    Task<> SignIn();
    Task<> LoadPlayer();
    Task<> LoadMap();
    Task<> LoadOffers();
    Task<> AskForConsents();
    Task<> FinishDownload();
    void RunFirstTimeSteps();
    void LoadFirstScene();
    std::shared_ptr<FtueBehaviourBase> CreateTutorialJump();

    AuthService& _authService;
    const std::shared_ptr<BootstrapperOverlay> _overlay;
    FtueService& _ftueService;
    IAnalyticsAdapter& _analytics;
    ITinyMessengerService& _messenger;
    Subscription _sceneFailures;
};

} // namespace Korvane::Client
