/*
 * Runs the victory screen: sound, star timeline, filmed survivors and a delayed continue button.
 * `InitializeInternal` lets the presenter disable the button, attach the closing listener and
 * choose the timeline. The view then sets up the heroes' picture and starts the routine that
 * enables the button.
 */
#include "client/combat/hud/end/VictoryScreenView.h"
#include "client/combat/hud/end/BannerStar.h"
#include "client/combat/hud/end/ContinueText.h"
#include "client/combat/hud/end/VictoryRenderEnvironment.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/screens/IUiService.h"
#include "engine/frame/World.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

void VictoryScreenPresenter::Initialize(VictoryScreenView& view) {
    view.SetContinueButtonInteractable(false);
    view.AddContinueButtonListener([this, &view] { _uiService.Close(view); });
    view.PlayAnimationByStarAmount(view.State().Stars);
}

void VictoryScreenView::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_WinScreen");
    _presenter->Initialize(*this);
    PulseContinueText(*_continueText);
    ShowSurvivors();
    Start(EnableContinueButton());
}

void VictoryScreenView::Terminate() {
    // Null when there were no survivors, as no environment was copied then.
    if (_renderEnvironment) _renderEnvironment->Show(false);
    UiBase::Terminate();
}

/// The environment holds the heroes' views, so it stays in the battle's scene until that ends.
void VictoryScreenView::ShowSurvivors() {
    if (State().Survivors.empty()) return;
    _renderEnvironment = Copy(*_renderEnvironmentTemplate, World::Get().Scenes().front());
    const auto corners = _heroesImage->object().WorldCorners();
    // The difference of two opposite corners is the size of the image. Corners at (100, 50) and
    // (900, 650) give a texture of 800 by 600.
    const vec2 pixels = corners[2] - corners[0];
    _heroesImage->texture = _renderEnvironment->GetTexture(pixels.x, pixels.y);
    _renderEnvironment->SetCharacters(State().Survivors);
}

void VictoryScreenView::PlayAnimationByStarAmount(int stars) {
    // Stars count from 1 and timelines from 0, so two stars play entry 1. Zero stars, or more than
    // there are timelines, play nothing.
    if (stars >= 1 && stars <= std::ssize(_starTimelines)) _playableDirector->Play(_starTimelines[stars - 1]);
}

void VictoryScreenView::PlayStars(int earned) {
    // With two earned of three, indices 0 and 1 are lit and index 2 stays dark.
    for (int index = 0; index < std::ssize(_stars); ++index) _stars[index]->PlayAnimation(index < earned, index);
}

void VictoryScreenView::SetContinueButtonInteractable(bool isInteractable) const {
    _continueButton->interactable = isInteractable;
}

void VictoryScreenView::AddContinueButtonListener(std::function<void()> listener) {
    Listen(_continueButton->Clicked, std::move(listener));
}

Routine VictoryScreenView::EnableContinueButton() {
    co_await Seconds{ContinueButtonEnableDelay};
    SetContinueButtonInteractable(true);
}

} // namespace Korvane::Client
