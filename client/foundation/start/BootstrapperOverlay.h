#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Common;
class IAssetsDownloader;
class IUiService;
class InitialLoadingScreen;
class ITinyMessengerService;

/// Covers the start-up with the loading screen. The first scene closes that.
class BootstrapperOverlay : public std::enable_shared_from_this<BootstrapperOverlay> {
public:
    BootstrapperOverlay(IAssetsDownloader& assetsDownloader, ITinyMessengerService& messengerService,
                        IUiService& uiService)
        : _assetsDownloader(assetsDownloader), _messengerService(messengerService), _uiService(uiService) {}

    /// From now on it also shows how the download goes on.
    void Show();
    /// Waits for the download. At its end there are the sounds that have come with it.
    Task<> Hide();

private:
    static constexpr const char* DlcSoundBankFile = "DLCSoundBank";

    IAssetsDownloader& _assetsDownloader;
    ITinyMessengerService& _messengerService;
    IUiService& _uiService;
    Engine::Ref<InitialLoadingScreen> _initialLoadingScreen;
    Subscription _gameBooted, _reports;
};

} // namespace Korvane::Client
