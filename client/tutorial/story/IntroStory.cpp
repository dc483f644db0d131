/*
 * Pages through a row of panels and shows a download's progress beside them. The buttons change
 * `_currentPanel` through `TurnTo` and `ShowPanel`, and going forward from the last panel hands
 * over to the tutorial once. Download reports only set the goal in `_progress`; `Updated` then
 * moves the shown number each frame.
 */
#include "client/tutorial/story/IntroStory.h"
#include "client/foundation/assets/IAssetsDownloader.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/messages/ITinyMessengerService.h"
#include "client/foundation/messages/Messages.h"
#include "client/services/tutorial/FtueService.h"
#include "engine/frame/World.h"
#include "engine/render/Screen.h"

namespace Korvane::Client {

void IntroStory::InitializeInternal() {
    // Must be saved before the first `ShowPanel`, which overwrites the label: with a single panel
    // it writes `_lastForwardText` at once.
    _forwardText = _forwardLabel->text;
    ShowPanel(0);
    Listen(_moveBackButton->Clicked, [this] { MoveBack(); });
    Listen(_moveForwardButton->Clicked, [this] { MoveForward(); });

    _textContainer->SetActive(false);
    _loadingProgressText->text.clear();
    AddSubscription(_messengerService->Subscribe<LoadingEventMessage>(
        [this](const LoadingEventMessage& message) { _loadingText->text = message.LoadingText; }));
    Listen(_assetsDownloader->OnDownloading,
           [this](double progress, double total) { OnUpdateLoading(progress, total); });
}

// ---- paging

void IntroStory::ShowPanel(std::size_t index) {
    _currentPanel = index;
    for (const auto& panel : _panels) panel->object().SetActive(panel == _panels[index]);
    _panels[index]->Play(_panels[index]->timeline);
    _moveBackButton->object().SetActive(index > 0);
    // With three panels, index 1 keeps the normal text (2 < 3) and index 2 gets the last page's
    // text.
    _forwardLabel->text = index + 1 < _panels.size() ? _forwardText : _lastForwardText;
    if (index + 1 < _panels.size()) Screen::Get().Prepare(_panels[index + 1]->object());
}

void IntroStory::TurnTo(std::size_t index) {
    AudioWrapper::Instance().PostEvent("UI_Page_Turn");
    ShowPanel(index);
}

void IntroStory::MoveBack() {
    if (_currentPanel > 0 && !_isFinished) TurnTo(_currentPanel - 1);
}

void IntroStory::MoveForward() {
    if (_currentPanel + 1 < _panels.size()) return TurnTo(_currentPanel + 1);
    // The first press on the last page sets the flag and goes on; a second one returns here, so
    // the tutorial is not advanced twice.
    if (std::exchange(_isFinished, true)) return;
    _moveBackButton->interactable = _moveForwardButton->interactable = false;
    _ftueService->GoToNextStepBehaviour();
    _ftueService->TryExecuteBehaviour();
}

// ---- the download

void IntroStory::OnUpdateLoading(double progress, double total) {
    // A report with progress equal to total hides the container, and so does 0 of 0. `Updated`
    // then stops writing the text.
    _textContainer->SetActive(progress < total);
    _progress.Report(progress, total);
}

void IntroStory::Updated() {
    if (_textContainer->active()) SetCurrent(_progress.Step(World::Get().deltaTime));
}

void IntroStory::SetCurrent(double progress) {
    if (_progress.Total() > 0) _loadingProgressText->text = FormatDownload(progress, _progress.Total(), 2);
}

} // namespace Korvane::Client
