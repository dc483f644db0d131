#pragma once
#include "common/events/Event.h"
#include <string>

namespace Korvane::Client {
using Common::Event;
using Common::Subscription;
class ISettingsDialogView;
class IUiActionAnalytics;
class IUiService;
class IVantorService;

/// Does what the player asks for in the settings dialog.
class SettingsDialogPresenter {
public:
    enum class AudioSettingsType { Sfx, Music };
    enum class SettingsPageType { Main, RightsAgreements };

    SettingsDialogPresenter(IUiActionAnalytics& uiActionAnalytics, IVantorService& vantorService, IUiService& uiService)
        : _uiActionAnalytics(uiActionAnalytics), _vantorService(vantorService), _uiService(uiService) {}

    /// Each time the dialog opens. It takes no input until it says that it is ready.
    void Initialize(ISettingsDialogView& view);
    /// Under which the volume is stored: 0 to 1, and full without a value.
    static std::string GetAudioKey(AudioSettingsType type);

private:
    void ChangeVolume(AudioSettingsType type, float volume);
    void Close();

    IUiActionAnalytics& _uiActionAnalytics;
    IVantorService& _vantorService;
    IUiService& _uiService;
    ISettingsDialogView* _view = nullptr; // it is there whenever it calls
    bool _isInteractable = false;
    std::vector<Subscription> _inputs;
};

/// The dialog: what the player does in it, and what it can show.
class ISettingsDialogView {
public:
    using AudioSettingsType = SettingsDialogPresenter::AudioSettingsType;
    using SettingsPageType = SettingsDialogPresenter::SettingsPageType;
    virtual ~ISettingsDialogView() = default;

    Event<> ClickedDiscordButton, ClickedPrivacyButton, ClickedEulaButton, ClickedOssButton, ClickedSupportButton,
        ClickedRightsAndAgreementsButton, ClickedYoutubeButton, ClickedFacebookButton, ClickedCreditsButton,
        ClickedPreviousPageButton, OnCloseSettingsDialog;
    Event<AudioSettingsType, float> ClickedAudio; // a switch says 0 or 1, a slider its value
    Event<float> OutAnimationEnded;               // closing has begun, and takes so many seconds
    Event<bool> OnDialogInteractableChanged;      // not while it moves

    virtual void GoToDiscord() = 0;
    virtual void GoToYoutube() = 0;
    virtual void GoToFacebook() = 0;
    virtual void ShowPage(SettingsPageType pageType) = 0;
    virtual void CloseSettingsDialogAnimation() = 0;
    virtual void GoToOss() = 0;
    virtual void GoToEula() = 0;
    virtual void GoToSupport() = 0;
    virtual void SetPlayerId(const std::string& playerId) = 0;
    virtual void InitSoundSettings(float sfxVolume, float musicVolume) = 0;
    virtual void UpdateSfxElements(float volume) = 0;
    virtual void UpdateMusicElements(float volume) = 0;
};

} // namespace Korvane::Client
