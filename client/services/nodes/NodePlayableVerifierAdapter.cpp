#include "client/services/nodes/NodePlayableVerifierAdapter.h"
#include "client/services/profile/IPlayerProfileService.h"
#include "common/checks/Checks.h"
#include "model/map/Unlocking.h"

namespace Korvane::Client {

bool NodePlayableVerifierAdapter::IsNodePlayable(const std::string& nodeId) const {
    return _verifier.IsNodePlayable(VerifyNotEmpty(nodeId, "nodeId"), _profile.Model().Player().Id);
}

} // namespace Korvane::Client
