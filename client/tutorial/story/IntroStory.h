#pragma once
#include "client/foundation/assets/SmoothedDownloadProgress.h"
#include "client/foundation/screens/UiBase.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class FtueService;
class IAssetsDownloader;
class ITinyMessengerService;

/// The picture story that a new player pages through. Leaving its last page advances the tutorial, whose next behaviour
/// closes or replaces this screen. Meanwhile it shows the progress of a running download.
class IntroStory : public UiBase {
public:
    void Construct(FtueService& ftueService, ITinyMessengerService& messengerService,
                   IAssetsDownloader& assetsDownloader) {
        _ftueService = &ftueService, _messengerService = &messengerService, _assetsDownloader = &assetsDownloader;
    }
    void MoveBack();
    void MoveForward();
    /// In bytes.
    void OnUpdateLoading(double progress, double total);
    /// Writes the text of the download, if one has been reported.
    void SetCurrent(double progress);
    BOOST_DESCRIBE_CLASS(IntroStory, (UiBase), (), (),
                         (_moveBackButton, _moveForwardButton, _forwardLabel, _lastForwardText, _panels, _textContainer,
                          _loadingText, _loadingProgressText))

private:
    void InitializeInternal() override;
    void Updated() override;
    void ShowPanel(std::size_t index);
    void TurnTo(std::size_t index);

    FtueService* _ftueService = nullptr;
    ITinyMessengerService* _messengerService = nullptr;
    IAssetsDownloader* _assetsDownloader = nullptr;

    Ref<Button> _moveBackButton, _moveForwardButton;
    Ref<Label> _forwardLabel;
    std::string _lastForwardText;             // on the last page
    std::vector<Ref<TimelinePlayer>> _panels; // each plays its timeline when it is shown
    Ref<SceneObject> _textContainer;          // shown while a download runs
    Ref<Label> _loadingText, _loadingProgressText;

    std::string _forwardText;
    std::size_t _currentPanel = 0;
    bool _isFinished = false;
    SmoothedDownloadProgress _progress;
};

} // namespace Korvane::Client
