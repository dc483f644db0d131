#pragma once
#include "common/events/Event.h"
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Common;
class IAssetsDownloader;
class IAudioLoader;
class IUiService;
class InitialLoadingScreen;
class ITinyMessengerService;

/// Shows the loading screen during start-up. The first scene closes it.
class BootstrapperOverlay : public std::enable_shared_from_this<BootstrapperOverlay> {
public:
    BootstrapperOverlay(IAssetsDownloader& assetsDownloader, ITinyMessengerService& messengerService,
                        IUiService& uiService, IAudioLoader& audioLoader)
        : _assetsDownloader(assetsDownloader), _messengerService(messengerService), _uiService(uiService),
          _audioLoader(audioLoader) {}

    /// Opens the loading screen and forwards the download progress to it.
    void Show();
    /// Waits for the download, then loads the downloaded sound bank. The screen stays.
    Task<> Hide();

private:
    static constexpr const char* DlcSoundBankFile = "DLCSoundBank";

    IAssetsDownloader& _assetsDownloader;
    ITinyMessengerService& _messengerService;
    IUiService& _uiService;
    IAudioLoader& _audioLoader;
    Engine::Ref<InitialLoadingScreen> _initialLoadingScreen;
    Subscription _gameBooted, _downloadProgress;
};

} // namespace Korvane::Client
