#include "client/start/InitialLoadingScreen.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/foundation/settings/QualitySettingsService.h"
#include "client/foundation/tasks/Delay.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "engine/device/Device.h"
#include "engine/frame/World.h"
#include "engine/render/FramePacing.h"

namespace Korvane::Client {

void InitialLoadingScreen::InitializeInternal() {
    AddSubscription(_messengerService->Subscribe<LoadingEventMessage>(
        [this](const LoadingEventMessage& message) { ShowText(message.LoadingText); }));
    _heroes->SetActive(Device::Get().package.find("korvane") != std::string::npos);
    _qualitySettingsService->DisableSleepTimeout();
    object().SetActive(true);
    for (const auto& label : {_loadingText, _loadingProgressText, _playerIdText}) label->text.clear();
    _progressBar->Set(0);
    _shownAt = World::Get().time;
    constexpr double ExtraFramesSeconds = 3; // after that it is the network that is slow
    FramePacing::Get().extraFramesUntil = World::Get().realTime + ExtraFramesSeconds;
}

void InitialLoadingScreen::Destroyed() { _qualitySettingsService->EnableSleepTimeout(); }

void InitialLoadingScreen::ShowText(const std::string& text) {
    _loadingText->text = text;
    if (const auto id = CustomerIdOf(*_vantorService); !id.empty()) SetPlayerId(id);
}

void InitialLoadingScreen::OnUpdateLoading(double progress, double total) {
    if (_download == Download::None) _download = Download::Running;
    _progress.Report(progress, total);
}

void InitialLoadingScreen::Updated() {
    if (_download != Download::Running) return;
    const double loaded = _progress.Step(World::Get().deltaTime);
    if (_progress.Total() > 0) ShowProgress(loaded);
}

void InitialLoadingScreen::ShowProgress(double loaded) {
    const double total = _progress.Total();
    _progressBar->Set(float(loaded / total));
    if (loaded < total) {
        _loadingProgressText->text = FormatDownload(loaded, total, 1);
        return;
    }
    ShowText("Getting the battlefield ready");
    _loadingProgressText->text.clear();
    _download = Download::Ended;
}

void InitialLoadingScreen::Hide(std::optional<UiTransitionMode>, Callback onDone) {
    const double remaining = _minimumAmountTimeToShow - (World::Get().time - _shownAt);
    const Callback hide(*this, [this, onDone = std::move(onDone)] {
        FramePacing::Get().extraFramesUntil = 0;
        FramePacing::Get().KeepPictureUntilComplete();
        UiBase::Hide(UiTransitionMode::Skip, onDone);
    });
    if (remaining > 0)
        Delay::Seconds(remaining, hide);
    else
        hide();
}

} // namespace Korvane::Client
