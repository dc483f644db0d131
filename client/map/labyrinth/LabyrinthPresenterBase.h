#pragma once
#include "common/tasks/Task.h"
#include "engine/scene/Ref.h"

namespace Korvane::Client {
using namespace Engine;
class ILabyrinthLoader;
class LabyrinthService;
class LabyrinthViewBase;

/// Loads the scene and the layout of a map or island view. What arrives after the view is gone is dropped.
class LabyrinthPresenterBase : public std::enable_shared_from_this<LabyrinthPresenterBase> {
public:
    LabyrinthPresenterBase(ILabyrinthLoader& loader, LabyrinthService& labyrinthService)
        : _labyrinthService(labyrinthService), _labyrinthLoader(loader) {}
    virtual ~LabyrinthPresenterBase() = default;
    virtual Task<> LoadAsync() = 0;

protected:
    /// Adds the scene and announces it through the service.
    Task<> LoadIsland(std::string islandId, std::string assetId, bool setAsActiveScene);
    /// Hands the layout to the view.
    Task<> LoadLabyrinthNodesAsync(std::string configurationNodeId, std::string assetId);
    bool HasView() const;

    LabyrinthService& _labyrinthService;
    Ref<LabyrinthViewBase> View;

private:
    ILabyrinthLoader& _labyrinthLoader;
};

} // namespace Korvane::Client
