#pragma once
#include "client/foundation/assets/SmoothedDownloadProgress.h"
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {
class ITinyMessengerService;
class IVantorService;
class QualitySettingsService;

/// The first screen: shows the start-up status and the download progress.
class InitialLoadingScreen : public UiBase {
public:
    void Construct(ITinyMessengerService& messengerService, const IVantorService& vantorService,
                   QualitySettingsService& qualitySettingsService) {
        _messengerService = &messengerService, _vantorService = &vantorService;
        _qualitySettingsService = &qualitySettingsService;
    }

    /// In bytes. The bar is smoothed and creeps forward between reports.
    void OnUpdateLoading(double progress, double total);
    void SetPlayerId(const std::string& customerId) { _playerIdText->text = customerId; }
    /// Delays hiding until the minimum display time has passed.
    void Hide(std::optional<UiTransitionMode> transitionMode, Callback onDone) override;

    BOOST_DESCRIBE_CLASS(InitialLoadingScreen, (UiBase), (), (),
                         (_loadingText, _loadingProgressText, _playerIdText, _heroes, _progressBar,
                          _minimumAmountTimeToShow))

private:
    void InitializeInternal() override;
    void Updated() override;
    void Destroyed() override;
    void ShowText(const std::string& text);
    void ShowProgress(double loaded);

    ITinyMessengerService* _messengerService = nullptr;
    const IVantorService* _vantorService = nullptr;
    QualitySettingsService* _qualitySettingsService = nullptr;

    Ref<Label> _loadingText, _loadingProgressText, _playerIdText;
    Ref<SceneObject> _heroes; // hidden in builds with another package name
    Ref<Slider> _progressBar;
    float _minimumAmountTimeToShow = 0.5f; // seconds

    double _shownAt = 0; // when it was shown
    SmoothedDownloadProgress _progress;
    enum class Download { None, Running, Ended } _download = Download::None;
};

} // namespace Korvane::Client
