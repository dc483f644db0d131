#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Something that looks different from the day on which a dungeon was won.
class DungeonWonView : public Component {
public:
    const std::string& DungeonId() const { return _dungeonId; }
    BOOST_DESCRIBE_CLASS(DungeonWonView, (Component), (), (), (_dungeonId, _before, _after))

private:
    bool IsWon() const;
    void Created() override;

    std::string _dungeonId;
    Ref<SceneObject> _before, _after;
};

} // namespace Korvane::Client
