/*
 * Stores the room data, both sides and the targeting component in a single call, and uses none of
 * them itself. The data is shared and read-only.
 */
#pragma once
#include "tools/test_room/targeting/TestRoomTargeting.h"

namespace Korvane::Tools {

/// Holds the data's formations together with the sides that they describe. It moves nobody.
class TestRoomFormationController : public Component {
public:
    void Setup(std::shared_ptr<const TestRoomData> data, TestRoomTeamController& playerTeamController,
               TestRoomTeamController& enemyTeamController, TestRoomTargeting& testRoomTargeting) {
        // The pointer is taken by value and moved, so this component holds its own share and the
        // data lives at least as long as it does.
        _data = std::move(data);
        _playerTeamController = playerTeamController;
        _enemyTeamController = enemyTeamController;
        _testRoomTargeting = testRoomTargeting;
    }
    BOOST_DESCRIBE_CLASS(TestRoomFormationController, (Component), (), (), ())

private:
    std::shared_ptr<const TestRoomData> _data;
    Ref<TestRoomTeamController> _playerTeamController, _enemyTeamController;
    Ref<TestRoomTargeting> _testRoomTargeting;
};

} // namespace Korvane::Tools
