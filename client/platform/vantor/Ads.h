#pragma once
#include "client/platform/vantor/AsyncService.h"
#include "common/lists/OrderedMap.h"

namespace Korvane::Client::Vantor {

/// What the platform shows between the game's own screens, by placement.
class Ads : AsyncService {
public:
    enum class State { Hidden, Shown, Expanded, Ready, Failed };
    DESCRIBE_NESTED_ENUM(State, Hidden, Shown, Expanded, Ready, Failed)
    using StateChangedHandler = std::function<void(const std::string& placement, State)>;

    explicit Ads(std::shared_ptr<Vantor::Session> session);

    /// Begins to load what the placement will show. Throws an ArgumentException for an empty id.
    void AddPlacement(const std::string& placement);
    /// Loads again what has expired.
    void StartSession();
    /// True when it does show.
    bool Show(const std::string& placement);
    /// Of a placement that has been added.
    State GetState(const std::string& placement) const { return _placements.at(placement); }
    /// There is one listener.
    void SetStateChangedHandler(StateChangedHandler handler) { _stateChanged = std::move(handler); }

private:
    void Load(const std::string& placement);
    OrderedMap<std::string, State> _placements;
    StateChangedHandler _stateChanged;
};

} // namespace Korvane::Client::Vantor
