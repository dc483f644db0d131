#pragma once
#include "common/errors/Errors.h"
#include "common/events/Event.h"
#include "common/json/Describe.h"
#include "common/lists/OrderedMap.h"
#include "common/tasks/Task.h"

namespace Korvane::Client::Vantor {
using namespace Common;
class PlatformClient;

/// Interstitial ads, by placement. Desktops cannot display them, so no placement becomes ready there.
class Ads : public CoroutineOwner {
public:
    enum class State { Hidden, Shown, Expanded, Ready, Failed };
    DESCRIBE_NESTED_ENUM(State, Hidden, Shown, Expanded, Ready, Failed)
    using StateChangedHandler = std::function<void(const std::string& placement, State)>;

    explicit Ads(PlatformClient& platform);
    virtual ~Ads() = default;

    /// Starts loading the placement. Throws an ArgumentException for an empty id.
    void AddPlacement(const std::string& placement);
    /// Reloads the placements that failed. Also happens when the app is activated.
    void StartSession();
    /// Returns whether the placement is shown.
    virtual bool Show(const std::string& placement);
    /// The placement must have been added.
    State GetState(const std::string& placement) const { return _placements.at(placement); }
    /// Replaces the previous handler.
    void SetStateChangedHandler(StateChangedHandler handler) { _stateChanged = std::move(handler); }

protected:
    void SetState(const std::string& placement, State state);

private:
    Task<> Load(std::string placement);
    PlatformClient& _platform;
    OrderedMap<std::string, State> _placements;
    StateChangedHandler _stateChanged;
    Subscription _activated;
};

} // namespace Korvane::Client::Vantor
