/*
 * Shows why the battle was lost and holds back the continue button. `InitializeInternal` fills the
 * texts and disables the button, then a routine waits out the delay and the survey in turn before
 * it enables the button and fades in the hint.
 */
#include "client/combat/hud/end/DefeatScreen.h"
#include "client/combat/hud/end/ContinueText.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/platform/adapters/IAdsAdapter.h"
#include "client/services/tutorial/FtueService.h"
#include "common/tasks/Waits.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {

static constexpr double ContinueTextFadeSeconds = 0.3;

void DefeatScreen::InitializeInternal() {
    AudioWrapper::Instance().PostEvent("UI_LoseScreen");
    const auto& reason = State().Reason;
    _cause->text = reason.Cause;
    if (!reason.Advice.empty()) _advice->text = reason.Advice;
    _continueButton->interactable = false;
    _continueText->alpha = 0;
    // The pulse changes the scale and the later fade changes the alpha, so both can run on the
    // same object.
    PulseContinueText(*_continueText);
    Start(EnableContinueButton());
}

Routine DefeatScreen::EnableContinueButton() {
    co_await Seconds{ContinueButtonEnableDelay};
    co_await TryAwait(ShowSurvey(), "the survey");
    _continueButton->interactable = true;
    Tween::To(*_continueText, &SceneObject::alpha, 1, ContinueTextFadeSeconds);
}

Task<> DefeatScreen::ShowSurvey() {
    const auto& state = State();
    // Without an adapter the task ends at once. A missing `FtueService` counts as an unfinished
    // tutorial and passes false.
    if (state.AdsAdapter) co_await state.AdsAdapter->ShowSurvey(state.FtueService && state.FtueService->IsFtueDone());
}

} // namespace Korvane::Client
