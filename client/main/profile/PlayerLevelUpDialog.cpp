/*
 * Presents a new level: it logs the change, fills the labels and the rewards from the profile
 * model, plays a sound and then starts a routine that pops the rewards in one after another.
 */
#include "client/main/profile/PlayerLevelUpDialog.h"
#include "client/foundation/audio/IAudioWrapper.h"
#include "client/foundation/text/Presentation.h"
#include "client/platform/analytics/IAnalyticsAdapter.h"
#include "client/services/analytics/HeroEvents.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "engine/animation/tween/Tween.h"

namespace Korvane::Client {

void PlayerLevelUpDialog::InitializeInternal() {
    const auto& model = _profile->Model();
    _analyticsAdapter->LogEvent(PlayerStateChangedEvent{model.Player().Level, AnalyticsEventSource::PlayerLevelUp});
    _levelText->text = ToPresentation(model.Player().Level);
    _energyText->text = "Max + 1";
    _rewardViews.Initialize(model.LevelUpRewards.Value(),
                            [](RewardView& view, const auto& reward) { view.Set(reward); });
    RegisterCloseButton(*_closeButton);
    AudioWrapper::Instance().PostEvent("UI_PlayerLevelUp");
    // Started after the list is filled, because the routine walks the list's items.
    Start(PopRewards());
}

Routine PlayerLevelUpDialog::PopRewards() {
    constexpr double Delay = 0.7, Interval = 0.18; // the first follows the number's landing
    // Zero scale keeps the rewards out of sight during the delay and until their turn.
    for (const auto& view : _rewardViews.Items) view->object().scale = vec3(0);
    co_await Seconds{Delay};
    for (const auto& view : _rewardViews.Items) {
        Tween::To(view->object(), &Transform::scale, vec3(1), 0.3, {.ease = Ease::OutBack});
        AudioWrapper::Instance().PostEvent("UI_Reward");
        // The rewards start at about 0.7, 0.88 and 1.06 seconds. A pop lasts 0.3 seconds, longer
        // than the interval, so neighbours overlap.
        co_await Seconds{Interval};
    }
}

} // namespace Korvane::Client
