#include "client/start/BootstrapperOverlay.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/presentation/audio/AudioLoader.h"
#include "client/start/InitialLoadingScreen.h"

namespace Korvane::Client {

void BootstrapperOverlay::Show() {
    _initialLoadingScreen = _uiService.Create<InitialLoadingScreen>(UiId::InitialLoadingOverlay);
    _downloadProgress = _assetsDownloader.OnDownloading.Subscribe([this](double progress, double total) {
        if (_initialLoadingScreen) _initialLoadingScreen->OnUpdateLoading(progress, total);
    });
    _gameBooted = _messengerService.Subscribe<BootCompletedEvent>([this](const BootCompletedEvent&) {
        Hide();
        _gameBooted = {};
    });
}

Task<> BootstrapperOverlay::Hide() {
    co_await _assetsDownloader.SyncEnded();
    _downloadProgress = {};
    _audioLoader.AddBasePath(DlcSoundBankFile);
    _audioLoader.Load(DlcSoundBankFile);
}

} // namespace Korvane::Client
