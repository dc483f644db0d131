#pragma once
#include "client/foundation/time/Kalman.h"
#include "client/foundation/ui/UiBase.h"
#include "engine/ui/Slider.h"

namespace Korvane::Client {
class ITinyMessengerService;
class IVantorService;
class QualitySettingsService;

/// The first thing that a player sees. It tells what the start-up does, and how far a download is.
class InitialLoadingScreen : public UiBase {
public:
    void Construct(ITinyMessengerService& messengerService, const IVantorService& vantorService,
                   QualitySettingsService& qualitySettingsService) {
        _messengerService = &messengerService, _vantorService = &vantorService;
        _qualitySettingsService = &qualitySettingsService;
    }

    /// In bytes. The bar follows smoothly, and moves on a little between two reports.
    void OnUpdateLoading(double progress, double total);
    void SetPlayerId(const std::string& customerId) { _playerIdText->text = customerId; }
    /// It stays until it was there long enough to be read.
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
    Ref<SceneObject> _heroes; // an app that is sold under another name leaves them out
    Ref<Slider> _progressBar;
    float _minimumAmountTimeToShow = 0.5f; // seconds

    double _time = 0; // at which it appeared
    double _previousProgress = 0, _total = 0;
    enum class Download { None, Runs, Ended } _download = Download::None;
    Kalman _kalmanFilter{.ProcessNoise = 0.25, .SensorNoise = 302, .EstimatedError = 10023, .Value = 0};
};

} // namespace Korvane::Client
