#include "client/store/battlepass/hud/StarCounterPresenter.h"
#include "client/services/battlepass/BattlePassService.h"
#include "common/tasks/Waits.h"

namespace Korvane::Client {

Task<> StarCounterPresenter::Initialize(Engine::Ref<IStarCounterView> view, int numberOfStars, double totalLifetime) {
    view->SetNumberOfStarsText(numberOfStars);
    view->PlayStarsAnimation(numberOfStars);
    co_await RealTimeDelay(std::chrono::duration_cast<TimeSpan>(std::chrono::duration<double>(totalLifetime)));
    if (view) view->CloseOverlay();
    co_await TryAwait(_battlePassService.NotifyScoreChanged(), "[StarCounterPresenter] The score could not be read");
}

} // namespace Korvane::Client
