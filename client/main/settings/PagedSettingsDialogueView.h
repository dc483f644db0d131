/*
 * Joins the screen's widgets to the interface through which the presenter talks to the dialog.
 * Links and the player id are handled inline, paging and volumes in the source file. `Construct`
 * has to come before initialization, which calls the presenter at once.
 */
#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/main/settings/SettingsDialogPresenter.h"
#include "client/widgets/controls/ToggleButton.h"
#include "engine/math/Curve.h"
#include "engine/ui/controls/Slider.h"

namespace Korvane::Client {

/// The settings dialog: volumes and links on its first page, the legal texts on the second.
class PagedSettingsDialogueView : public UiBase, public ISettingsDialogView {
public:
    // Ties a page type to its root object. `ShowPage` looks for the type, while the order in the
    // list decides which page is shown on opening.
    struct SettingsPage {
        SettingsPageType pageType{};
        Ref<SceneObject> pageRoot;
        BOOST_DESCRIBE_CLASS(SettingsPage, (), (pageType, pageRoot), (), ())
    };

    // Keeps bare pointers, so both objects must outlive the dialog.
    void Construct(SettingsDialogPresenter& presenter, const IVantorService& platform) {
        _presenter = &presenter, _platform = &platform;
    }
    // Extends the base's transition: the dialog accepts input only when it has finished, and
    // `onDone` runs after that.
    void Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) override;
    void Terminate() override;

    void GoToDiscord() override { Open(_discordChannelURL); }
    void GoToYoutube() override { Open(_youtubeURL); }
    void GoToFacebook() override { Open(_facebookURL); }
    void GoToOss() override { Open(_ossURL); }
    void GoToEula() override { Open(_eulaURL); }
    void GoToSupport() override { Open(_supportURL); }
    void ShowPage(SettingsPageType pageType) override;
    void CloseSettingsDialogAnimation() override {
        // Without a hide timeline the length passed on is 0. The presenter asks the UI service to
        // close the dialog right after this call.
        OutAnimationEnded(_hideTimeline ? float(_hideTimeline->length) : 0);
    }
    void SetPlayerId(const std::string& playerId) override { _playerId->text = playerId; }
    void InitSoundSettings(float sfxVolume, float musicVolume) override;
    // Called for the first volume and then by the presenter when the volume passes between silence
    // and sound, not for each step of a drag.
    void UpdateSfxElements(float volume) override;
    void UpdateMusicElements(float volume) override;

    BOOST_DESCRIBE_CLASS(PagedSettingsDialogueView, (UiBase), (), (),
                         (_closeButton, _previousPageButton, _supportButton, _rightsAndAgreementsButton, _privacyButton,
                          _ossButton, _eulaButton, _facebookButton, _discordButton, _youtubeButton, _playerId,
                          _effectsButton, _musicButton, _effectsSlider, _musicSlider, _ossURL, _discordChannelURL,
                          _youtubeURL, _facebookURL, _eulaURL, _supportURL, _pageRoots, _pageFadeInCurve))

private:
    void InitializeInternal() override;
    // Leaves the slider disabled; `Show` enables it at the end of the transition.
    void BindVolume(AudioSettingsType type, ToggleButton& button, Slider& slider);
    void Open(const std::string& link) const;

    SettingsDialogPresenter* _presenter = nullptr;
    const IVantorService* _platform = nullptr;
    Ref<Button> _closeButton, _previousPageButton, _supportButton, _rightsAndAgreementsButton, _privacyButton,
        _ossButton, _eulaButton, _facebookButton, _discordButton, _youtubeButton;
    Ref<Label> _playerId;
    Ref<ToggleButton> _effectsButton, _musicButton;
    Ref<Slider> _effectsSlider, _musicSlider;
    std::string _ossURL, _discordChannelURL, _youtubeURL, _facebookURL, _eulaURL, _supportURL;
    std::vector<SettingsPage> _pageRoots;
    Curve _pageFadeInCurve; // a page's alpha over one second
};

} // namespace Korvane::Client
