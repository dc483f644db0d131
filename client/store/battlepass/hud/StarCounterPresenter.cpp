#include "client/store/battlepass/hud/StarCounterPresenter.h"
#include "client/foundation/tasks/Delay.h"
#include "client/services/battlepass/BattlePassService.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

void StarCounterPresenter::Initialize(const Engine::Ref<IStarCounterView>& view, int numberOfStars,
                                      double totalLifetime) {
    view->SetNumberOfStarsText(numberOfStars);
    view->PlayStarsAnimation(numberOfStars);
    Delay::Seconds(totalLifetime, {Callback::NoOwner(), [self = shared_from_this(), view] { self->End(view); }});
}

Task<> StarCounterPresenter::End(Engine::Ref<IStarCounterView> view) {
    if (view) view->CloseOverlay();
    co_await TryAwait(_battlePassService.NotifyScoreChanged(), "[StarCounterPresenter] The score could not be read");
}

} // namespace Korvane::Client
