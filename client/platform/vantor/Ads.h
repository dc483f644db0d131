#pragma once
#include "common/errors/Errors.h"
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"

namespace Korvane::Client::Vantor {
using namespace Common;
class PlatformClient;

/// What the platform shows between the game's own screens, by placement. A desktop has nothing to show it with, so no
/// placement ever gets ready there.
class Ads : public CoroutineOwner {
public:
    enum class State { Hidden, Shown, Expanded, Ready, Failed };
    DESCRIBE_NESTED_ENUM(State, Hidden, Shown, Expanded, Ready, Failed)
    using StateChangedHandler = std::function<void(const std::string& placement, State)>;

    explicit Ads(PlatformClient& platform) : _platform(platform) {}
    virtual ~Ads() = default;

    /// Begins to load what the placement will show. Throws an ArgumentException for an empty id.
    void AddPlacement(const std::string& placement);
    /// Loads again what could not be loaded.
    void StartSession();
    /// True when it does show.
    virtual bool Show(const std::string& placement);
    /// Of a placement that has been added.
    State GetState(const std::string& placement) const { return _placements.at(placement); }
    /// There is one listener.
    void SetStateChangedHandler(StateChangedHandler handler) { _stateChanged = std::move(handler); }

protected:
    void SetState(const std::string& placement, State state);

private:
    Task<> Load(std::string placement);
    PlatformClient& _platform;
    OrderedMap<std::string, State> _placements;
    StateChangedHandler _stateChanged;
};

} // namespace Korvane::Client::Vantor
