#pragma once
#include "client/widgets/resources/ResourceCostView.h"
#include <set>

namespace Korvane::Client {
struct DungeonModel;

/// Starts the battle. It is on only while the player can pay, the team meets the requirements and no lock is held.
class BattlePreparationReadyButton : public Component {
public:
    void Construct(IResourceFacade& resourceFacade, ISignalBusAdapter& signalBus);
    void Initialize(std::function<void()> clicked);
    void Terminate();

    void Set(std::shared_ptr<const DungeonModel> dungeon);
    void Lock(const std::string& key);
    void Unlock(const std::string& key);
    void SetLocked(const std::string& key, bool value) { value ? Lock(key) : Unlock(key); }

    BOOST_DESCRIBE_CLASS(BattlePreparationReadyButton, (Component), (), (),
                         (_dungeonCostView, _button, _disabledOverlay))

private:
    void UpdateState() const;

    Ref<ResourceCostView> _dungeonCostView;
    Ref<Button> _button;
    Ref<SceneObject> _disabledOverlay;

    IResourceFacade* _resourceFacade = nullptr;
    ISignalBusAdapter* _signalBus = nullptr;
    std::shared_ptr<const DungeonModel> _dungeon;
    std::set<std::string> _locks;
    Subscription _clicked;
    std::vector<Subscription> _requirementsChanged;
    std::optional<TemporarySignalListener<PlayerResourceChangedSignal>> _resourceChanged;
};

} // namespace Korvane::Client
