#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/rewards/StarsFlySequence.h"
#include "client/store/battlepass/hud/StarCounterPresenter.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

struct StarCounterState : UiState {
    int StarCounter = 0;
};

/// `UiId::StarCounterOverlay`: flies the stars just won to the pass button. The player can act meanwhile.
class StarCounterView : public UiBaseOf<StarCounterState>, public IStarCounterView {
public:
    void Construct(std::shared_ptr<StarCounterPresenter> presenter) { _presenter = std::move(presenter); }

    void SetNumberOfStarsText(int numberOfStars) override;
    void PlayStarsAnimation(int numberOfStars) override;
    void CloseOverlay() override;
    BOOST_DESCRIBE_CLASS(StarCounterView, (UiBaseOf<StarCounterState>), (), (),
                         (_starCounterText, _sequence, _destination, _totalLifetime))

private:
    void InitializeInternal() override;
    void AimAtPassButton();

    std::shared_ptr<StarCounterPresenter> _presenter;
    Ref<Label> _starCounterText;
    Ref<StarsFlySequence> _sequence;
    Ref<SceneObject> _destination; // a picture of the button, for the views of the main screen that hide it
    float _totalLifetime = 1.8f;
};

} // namespace Korvane::Client
