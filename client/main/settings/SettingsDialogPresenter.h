#pragma once
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include <string>

namespace Korvane::Client {
using Common::Event;
using Common::Subscription;
class ISettingsDialogView;
class IUiActionAnalytics;
class IUiService;
class IVantorService;

/// Handles the input of the settings dialog.
class SettingsDialogPresenter {
public:
    enum class AudioSettingsType { Sfx, Music };
    enum class SettingsPageType { Main, RightsAgreements };
    DESCRIBE_NESTED_ENUM(SettingsPageType, Main, RightsAgreements)

    SettingsDialogPresenter(IUiActionAnalytics& uiActionAnalytics, IVantorService& vantorService, IUiService& uiService)
        : _uiActionAnalytics(uiActionAnalytics), _vantorService(vantorService), _uiService(uiService) {}

    /// Call it each time the dialog opens. Input is ignored until the view reports that it is interactable.
    void Initialize(ISettingsDialogView& view);
    /// The preference key of a volume. Values range from 0 to 1; the default is 1.
    static std::string GetAudioKey(AudioSettingsType type);

private:
    void ChangeVolume(AudioSettingsType type, float volume);
    void Close();

    IUiActionAnalytics& _uiActionAnalytics;
    IVantorService& _vantorService;
    IUiService& _uiService;
    ISettingsDialogView* _view = nullptr; // only used inside the view's own events
    bool _isInteractable = false;
    std::vector<Subscription> _inputs;
};

/// The settings dialog's input events and display operations.
class ISettingsDialogView {
public:
    using AudioSettingsType = SettingsDialogPresenter::AudioSettingsType;
    using SettingsPageType = SettingsDialogPresenter::SettingsPageType;
    virtual ~ISettingsDialogView() = default;

    Event<> ClickedDiscordButton, ClickedPrivacyButton, ClickedEulaButton, ClickedOssButton, ClickedSupportButton,
        ClickedRightsAndAgreementsButton, ClickedYoutubeButton, ClickedFacebookButton, ClickedCreditsButton,
        ClickedPreviousPageButton, OnCloseSettingsDialog;
    Event<AudioSettingsType, float> ClickedAudio; // 0 or 1 from a toggle, any value from a slider
    Event<> AudioInputEnded;                      // the finger has left the toggle or slider, or the dialog ends
    Event<float> OutAnimationEnded;               // closing has started; its duration in seconds
    Event<bool> OnDialogInteractableChanged;      // false during animations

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
