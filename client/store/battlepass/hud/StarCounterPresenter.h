#pragma once
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Common;

class BattlePassService;

struct IStarCounterView {
    virtual ~IStarCounterView() = default;
    virtual void SetNumberOfStarsText(int numberOfStars) = 0;
    virtual void PlayStarsAnimation(int numberOfStars) = 0;
    /// Does nothing if the overlay has ended already.
    virtual void CloseOverlay() = 0;
};

class StarCounterPresenter : public std::enable_shared_from_this<StarCounterPresenter> {
public:
    explicit StarCounterPresenter(BattlePassService& battlePassService) : _battlePassService(battlePassService) {}
    /// Shows the stars and closes the view after `totalLifetime` seconds. The score is read again then, also if the
    /// view has ended earlier.
    void Initialize(const Engine::Ref<IStarCounterView>& view, int numberOfStars, double totalLifetime);

private:
    Task<> End(Engine::Ref<IStarCounterView> view);

    BattlePassService& _battlePassService;
};

} // namespace Korvane::Client
