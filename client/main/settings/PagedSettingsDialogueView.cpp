/*
 * Turns widget input into the events of the view interface and applies what the presenter sends
 * back. The presenter is initialized first and sets up the volumes in that call; the buttons are
 * connected after it. Input has no effect until the opening transition ends and `Show` reports the
 * dialog as interactable.
 */
#include "client/main/settings/PagedSettingsDialogueView.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/platform/Links.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void PagedSettingsDialogueView::InitializeInternal() {
    _presenter->Initialize(*this);
    const std::pair<Button&, Common::Event<>&> inputs[] = {
        {*_discordButton, ClickedDiscordButton},
        {*_privacyButton, ClickedPrivacyButton},
        {*_ossButton, ClickedOssButton},
        {*_eulaButton, ClickedEulaButton},
        {*_supportButton, ClickedSupportButton},
        {*_closeButton, OnCloseSettingsDialog},
        {*_previousPageButton, ClickedPreviousPageButton},
        {*_rightsAndAgreementsButton, ClickedRightsAndAgreementsButton},
        {*_facebookButton, ClickedFacebookButton},
        {*_youtubeButton, ClickedYoutubeButton}};
    // The pairs hold references, so each listener refers to the event member itself and not to the
    // local array.
    for (const auto& [button, input] : inputs) Listen(button.Clicked, [&input] { input(); });
    // The first entry of the list is the opening page, whatever its type, and it appears without a
    // fade.
    for (const auto& page : _pageRoots) page.pageRoot->SetActive(&page == &_pageRoots.front());
}

void PagedSettingsDialogueView::Show(std::optional<UiTransitionMode> transitionMode, Callback onDone) {
    UiBase::Show(transitionMode, {*this, [this, onDone = std::move(onDone)] {
                                      // Undoes the lock from `BindVolume`. The sliders and the
                                      // presenter start to accept input together, before the
                                      // caller's callback runs.
                                      _effectsSlider->interactable = _musicSlider->interactable = true;
                                      OnDialogInteractableChanged(true);
                                      onDone();
                                  }});
}

void PagedSettingsDialogueView::Terminate() {
    // Lets the presenter flush the preferences even if the dialog goes away in the middle of a
    // drag, before `Released`.
    AudioInputEnded();
    UiBase::Terminate();
}

void PagedSettingsDialogueView::ShowPage(SettingsPageType pageType) {
    for (const auto& [type, root] : _pageRoots) {
        // A fade left over from an earlier switch would go on changing the alpha that is set
        // below.
        KillTweens(*root);
        root->SetActive(type == pageType);
        if (type != pageType) continue;
        root->alpha = 0;
        Tween::To(*root, &SceneObject::alpha, 1.f, 1, {.ease = _pageFadeInCurve});
    }
}

void PagedSettingsDialogueView::Open(const std::string& link) const { OpenLink(*_platform, link); }

// ---- volumes

void PagedSettingsDialogueView::InitSoundSettings(float sfxVolume, float musicVolume) {
    BindVolume(AudioSettingsType::Sfx, *_effectsButton, *_effectsSlider);
    BindVolume(AudioSettingsType::Music, *_musicButton, *_musicSlider);
    UpdateSfxElements(sfxVolume);
    UpdateMusicElements(musicVolume);
}

void PagedSettingsDialogueView::BindVolume(AudioSettingsType type, ToggleButton& button, Slider& slider) {
    slider.interactable = false; // until the presenter listens, or it would show a volume that was never set
    Listen(slider.Changed, [this, type](float volume) { ClickedAudio(type, volume); });
    Listen(slider.Released, [this] {
        AudioWrapper::Instance().PostEvent("UI_Default_Button"); // at the new volume
        AudioInputEnded();
    });
    Listen(button.Clicked, [this, type, &button] {
        // A button that is on asks for silence, and one that is off asks for full volume, not for
        // the level before muting.
        ClickedAudio(type, button.IsOn() ? 0 : 1);
        AudioInputEnded();
    });
}

void PagedSettingsDialogueView::UpdateSfxElements(float volume) {
    _effectsButton->SetIsOn(volume > 0);
    // Set silently, because a `Changed` event would send this volume back to the presenter as if
    // the player had chosen it.
    _effectsSlider->SetSilently(volume);
}

void PagedSettingsDialogueView::UpdateMusicElements(float volume) {
    _musicButton->SetIsOn(volume > 0);
    _musicSlider->SetSilently(volume);
}

} // namespace Korvane::Client
