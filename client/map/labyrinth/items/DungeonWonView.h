#pragma once
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;
class MapNodeService;

/// Something that looks different from the day on which a dungeon was won.
class DungeonWonView : public Component {
public:
    void Construct(const MapNodeService& mapNodes) { _mapNodes = &mapNodes; }
    BOOST_DESCRIBE_CLASS(DungeonWonView, (Component), (), (), (_dungeonId, _before, _after))

private:
    void Created() override;

    std::string _dungeonId;
    Ref<SceneObject> _before, _after;
    const MapNodeService* _mapNodes = nullptr;
};

} // namespace Korvane::Client
