/*
 * Connects the events of the settings dialog to what they do: open links and pages, change
 * volumes, or close. Initialize subscribes to the view and fills it with the stored volumes and
 * the player's id; after that the view drives everything through its events. The flag
 * _isInteractable gates the player's input, and the view itself switches it on.
 */
#include "client/foundation/settings/SettingsDialogPresenter.h"
#include "client/foundation/ui/IUiService.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "client/platform/analytics/GameAnalytics.h"
#include "client/presentation/audio/IAudioWrapper.h"
#include "engine/device/Preferences.h"

namespace Korvane::Client {

std::string SettingsDialogPresenter::GetAudioKey(AudioSettingsType type) {
    switch (type) {
    case AudioSettingsType::Sfx:
        return "SfxVol";
    case AudioSettingsType::Music:
        return "MusicVol";
    }
    // A new audio type needs its own case above, or Initialize and ChangeVolume can't get a key
    // for it.
    throw NotSupportedException("AudioSettingsType doesn't have matching preference key. Please add one.");
}

static float StoredVolume(const std::string& key) { return Engine::Preferences::Number(key, 1); }

void SettingsDialogPresenter::Initialize(ISettingsDialogView& view) {
    using View = ISettingsDialogView;
    _view = &view;
    _isInteractable = false;
    // The presenter is initialized at each opening, so the subscriptions of the last one are
    // dropped first, or they would pile up.
    _inputs.clear();
    const auto on = [&](Event<>& input, std::function<void()> act) {
        // The flag is tested at the press, not when subscribing. The action is moved into the
        // handler because it has to outlive this call.
        _inputs.push_back(input.Subscribe([this, act = std::move(act)] {
            if (_isInteractable) act();
        }));
    };
    const auto follow = [&](Event<>& input, void (IUiActionAnalytics::*log)(), void (View::*go)()) {
        // The two member pointers are copied, since the handler runs long after follow has
        // returned. The click is logged before the view leaves for the link.
        on(input, [this, log, go] {
            (_uiActionAnalytics.*log)();
            (_view->*go)();
        });
    };
    follow(view.ClickedDiscordButton, &IUiActionAnalytics::LogDiscordButtonClicked, &View::GoToDiscord);
    follow(view.ClickedFacebookButton, &IUiActionAnalytics::LogFacebookButtonClicked, &View::GoToFacebook);
    follow(view.ClickedYoutubeButton, &IUiActionAnalytics::LogYoutubeButtonClicked, &View::GoToYoutube);
    on(view.ClickedPrivacyButton, [this] { _vantorService.OpenPrivacyWeb(); });
    on(view.ClickedEulaButton, [this] { _view->GoToEula(); });
    on(view.ClickedOssButton, [this] { _view->GoToOss(); });
    on(view.ClickedSupportButton, [this] { _view->GoToSupport(); });
    on(view.ClickedRightsAndAgreementsButton, [this] { _view->ShowPage(SettingsPageType::RightsAgreements); });
    on(view.ClickedPreviousPageButton, [this] { _view->ShowPage(SettingsPageType::Main); });
    on(view.OnCloseSettingsDialog, [this] { Close(); });
    _inputs.push_back(view.ClickedAudio.Subscribe([this](AudioSettingsType type, float volume) {
        if (_isInteractable) ChangeVolume(type, volume);
    }));
    // Not gated by the flag, as this is what raises it; behind the gate it would stay false for
    // good.
    _inputs.push_back(view.OnDialogInteractableChanged.Subscribe([this](bool ready) { _isInteractable = ready; }));

    // Input is still off until the view reports ready, so a ClickedAudio raised while the controls
    // are being set would change nothing.
    view.InitSoundSettings(StoredVolume(GetAudioKey(AudioSettingsType::Sfx)),
                           StoredVolume(GetAudioKey(AudioSettingsType::Music)));
    view.SetPlayerId(CustomerIdOf(_vantorService));
    _uiActionAnalytics.LogSettingsVisited();
}

void SettingsDialogPresenter::ChangeVolume(AudioSettingsType type, float volume) {
    const auto key = GetAudioKey(type);
    // Read before the event goes out with the key, because the comparison below needs the old
    // value.
    const float previous = StoredVolume(key);
    AudioWrapper::Instance().PostEventArgs("ToggleAudioEventArgs", SoundSettingsAudioEventArgs{key, volume});
    // The view changes only when the sound goes on or off: 0.4 to 0.7 returns here, while 0.4 to 0
    // or 0 to 1 updates the elements.
    if ((volume > 0) == (previous > 0)) return;
    type == AudioSettingsType::Sfx ? _view->UpdateSfxElements(volume) : _view->UpdateMusicElements(volume);
}

void SettingsDialogPresenter::Close() {
    // Lowered first, so that further presses during the closing animation do nothing.
    _isInteractable = false;
    _view->CloseSettingsDialogAnimation();
    _uiService.Close(_uiService.GetById(UiId::SettingsDialog));
}

} // namespace Korvane::Client
