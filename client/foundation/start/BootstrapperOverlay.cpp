/*
 * Puts up the loading screen, passes the download's reports on to it, and waits for
 * BootCompletedEvent to begin the wind-down, which drops the reports once the sync has ended and
 * then loads the sound bank.
 */
#include "client/foundation/start/BootstrapperOverlay.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/start/InitialLoadingScreen.h"
#include "client/foundation/ui/IUiService.h"
#include "client/presentation/audio/IAudioWrapper.h"

namespace Korvane::Client {

void BootstrapperOverlay::Show() {
    _initialLoadingScreen = _uiService.Create<InitialLoadingScreen>(UiId::InitialLoadingOverlay);
    _reports = _assetsDownloader.OnDownloading.Subscribe([this](double progress, double total) {
        // The screen may be gone before the last report comes, so the reference is checked each
        // time.
        if (_initialLoadingScreen) _initialLoadingScreen->OnUpdateLoading(progress, total);
    });
    _gameBooted = _messengerService.Subscribe<BootCompletedEvent>([this](const BootCompletedEvent&) {
        Hide();
        _gameBooted = {};
    });
}

Task<> BootstrapperOverlay::Hide() {
    co_await _assetsDownloader.SyncEnded();
    _reports = {};
    AudioWrapper::Instance().LoadBank(DlcSoundBankFile);
}

} // namespace Korvane::Client
