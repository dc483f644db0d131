#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/heroes/rewards/StarsFlySequence.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Client {

class BattlePassService;

struct StarCounterState : UiState {
    int StarCounter = 0;
};

/// `UiId::StarCounterOverlay`: flies the stars just won to the pass button, then ends and has the score read again.
/// The player can act meanwhile.
class StarCounterView : public UiBaseOf<StarCounterState> {
public:
    void Construct(BattlePassService& battlePassService) { _battlePassService = &battlePassService; }
    void Terminate() override;
    BOOST_DESCRIBE_CLASS(StarCounterView, (UiBaseOf<StarCounterState>), (), (),
                         (_starCounterText, _sequence, _destination, _totalLifetime))

private:
    void InitializeInternal() override;
    void AimAtPassButton();

    BattlePassService* _battlePassService = nullptr;
    Ref<Label> _starCounterText;
    Ref<StarsFlySequence> _sequence;
    Ref<SceneObject> _destination; // a picture of the button, for the views of the main screen that hide it
    float _totalLifetime = 1.8f;
};

} // namespace Korvane::Client
