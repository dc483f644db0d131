/*
 * Connects the settings view's input to the audio, analytics, platform and UI services.
 * `Initialize` binds the view, subscribes to its events and only then hands it the stored volumes
 * and the player id. Buttons and volume changes count only while `_isInteractable` is set, which
 * the view does after its transition and `Close` undoes.
 */
#include "client/main/settings/SettingsDialogPresenter.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "client/foundation/screens/UiId.h"
#include "client/main/settings/UiActionAnalytics.h"
#include "client/platform/IVantorService.h"
#include "client/platform/adapters/ISessionAdapter.h"
#include "client/presentation/audio/AudioEventArgs.h"
#include "engine/device/Preferences.h"

namespace Korvane::Client {

// The string serves both as preference key and as the name sent with the audio event. After a
// change here, a volume stored under the old key would no longer be found.
std::string SettingsDialogPresenter::GetAudioKey(AudioSettingsType type) {
    switch (type) {
    case AudioSettingsType::Sfx:
        return "SfxVol";
    case AudioSettingsType::Music:
        return "MusicVol";
    }
    throw NotSupportedException("AudioSettingsType doesn't have matching preference key. Please add one.");
}

// A volume that was never stored counts as full.
static float StoredVolume(const std::string& key) { return Engine::Preferences::Number(key, 1); }

void SettingsDialogPresenter::Initialize(ISettingsDialogView& view) {
    using View = ISettingsDialogView;
    _view = &view;
    _isInteractable = false;
    // Drops the handlers of an earlier call, so that initializing again does not make an input run
    // twice.
    _inputs.clear();
    const auto on = [&](Event<>& input, std::function<void()> handler) {
        _inputs.push_back(input.Subscribe([this, handler = std::move(handler)] {
            // Checked at each input, not when subscribing, as the gate opens later.
            if (_isInteractable) handler();
        }));
    };
    const auto onLink = [&](Event<>& input, void (IUiActionAnalytics::*log)(), void (View::*open)()) {
        on(input, [this, log, open] {
            (_uiActionAnalytics.*log)();
            (_view->*open)();
        });
    };
    onLink(view.ClickedDiscordButton, &IUiActionAnalytics::LogDiscordButtonClicked, &View::GoToDiscord);
    onLink(view.ClickedFacebookButton, &IUiActionAnalytics::LogFacebookButtonClicked, &View::GoToFacebook);
    onLink(view.ClickedYoutubeButton, &IUiActionAnalytics::LogYoutubeButtonClicked, &View::GoToYoutube);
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
    // Not gated, because the view raises this on termination too, when `Close` may already have
    // shut the gate.
    _inputs.push_back(view.AudioInputEnded.Subscribe(Engine::Preferences::Flush));
    _inputs.push_back(view.OnDialogInteractableChanged.Subscribe([this](bool ready) { _isInteractable = ready; }));

    view.InitSoundSettings(StoredVolume(GetAudioKey(AudioSettingsType::Sfx)),
                           StoredVolume(GetAudioKey(AudioSettingsType::Music)));
    view.SetPlayerId(CustomerIdOf(_vantorService));
    _uiActionAnalytics.LogSettingsVisited();
}

void SettingsDialogPresenter::ChangeVolume(AudioSettingsType type, float volume) {
    const auto key = GetAudioKey(type);
    // Read before the event is posted, since handling it may store the new volume under the same
    // key.
    const float previous = StoredVolume(key);
    AudioWrapper::Instance().PostEventArgs("ToggleAudioEventArgs", SoundSettingsAudioEventArgs{key, volume});
    // Only a crossing of zero refreshes the elements. From 0.4 to 0.7 nothing is left to do, as
    // the slider has moved already; from 0.4 to 0 the button must turn off, and from 0 to 1 by the
    // button the slider must follow.
    if ((volume > 0) == (previous > 0)) return;
    type == AudioSettingsType::Sfx ? _view->UpdateSfxElements(volume) : _view->UpdateMusicElements(volume);
}

void SettingsDialogPresenter::Close() {
    // Shut first, so that a second tap on the close button is ignored while the dialog goes away.
    _isInteractable = false;
    _view->CloseSettingsDialogAnimation();
    _uiService.Close(_uiService.GetById(UiId::SettingsDialog));
}

} // namespace Korvane::Client
