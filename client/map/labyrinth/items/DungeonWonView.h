#pragma once
#include "engine/assets/Asset.h"
#include "engine/scene/SceneObject.h"

namespace Korvane::Client {
using namespace Engine;

/// Something that looks different from the day on which a dungeon was won. A cutscene may tell how that came about.
class DungeonWonView : public Component {
public:
    const std::string& DungeonId() const { return _dungeonId; }
    /// Absent if there is none.
    const Template<SceneObject>& CutsceneTemplate() const { return _cutscene; }
    BOOST_DESCRIBE_CLASS(DungeonWonView, (Component), (), (), (_dungeonId, _before, _after, _cutscene))

private:
    bool IsWon() const;
    void Created() override;

    std::string _dungeonId;
    Ref<SceneObject> _before, _after; // the first may be absent
    Template<SceneObject> _cutscene;
};

} // namespace Korvane::Client
