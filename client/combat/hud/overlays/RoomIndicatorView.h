#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;
class CombatService;

class IRoomIndicatorView {
public:
    virtual ~IRoomIndicatorView() = default;
    virtual void SetNumberOfRooms(int rooms) = 0;
    /// Counts from 1.
    virtual void SetCurrentRoom(int room) = 0;
};

/// Keeps a room counter up to date with the battle.
class RoomIndicatorPresenter {
public:
    explicit RoomIndicatorPresenter(CombatService& combatService) : _combatService(combatService) {}
    /// The view owns the presenter.
    void Initialize(IRoomIndicatorView& view);

private:
    CombatService& _combatService;
    Subscription _dungeonChanged, _waveChanged;
};

/// The room counter of the Hybrid battle.
class RoomIndicatorView : public Component, public IRoomIndicatorView {
public:
    void Construct(std::shared_ptr<RoomIndicatorPresenter> presenter);
    void SetNumberOfRooms(int rooms) override { _maxRoom->text = "/" + std::to_string(rooms); }
    void SetCurrentRoom(int room) override { _currentRoom->text = std::to_string(room); }
    BOOST_DESCRIBE_CLASS(RoomIndicatorView, (Component), (), (), (_currentRoom, _maxRoom))

private:
    Ref<Label> _currentRoom, _maxRoom;
    std::shared_ptr<RoomIndicatorPresenter> _presenter;
};

} // namespace Korvane::Client
