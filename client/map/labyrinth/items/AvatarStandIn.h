#pragma once
#include "client/map/labyrinth/LabyrinthService.h"
#include "common/container/ServiceLocator.h"
#include "engine/scene/Component.h"

namespace Korvane::Client {
using namespace Engine;

/// Takes the avatar's place on an island while the player looks on from afar. On the island the avatar itself is there.
class AvatarStandIn : public Component {
    void Created() override {
        auto* labyrinth = ServiceLocator<LabyrinthService>::Find();
        if (!labyrinth) return;
        const auto refresh = [this, labyrinth] { _figure->SetActive(!labyrinth->IsOnIsland()); };
        Listen(labyrinth->CurrentIslandId.Changed, [refresh](auto&, auto&) { refresh(); });
        refresh();
    }

    Ref<SceneObject> _figure;
    BOOST_DESCRIBE_CLASS(AvatarStandIn, (Component), (), (), (_figure))
};

} // namespace Korvane::Client
