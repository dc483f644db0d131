#pragma once
#include <string>

namespace Korvane::Model {
class NodePlayableVerifier;
}

namespace Korvane::Client {
class IPlayerProfileService;

/// Whether the signed-in player may play a node.
class NodePlayableVerifierAdapter {
public:
    NodePlayableVerifierAdapter(const Model::NodePlayableVerifier& verifier, IPlayerProfileService& profile)
        : _verifier(verifier), _profile(profile) {}

    /// Throws for an empty or unknown id.
    bool IsNodePlayable(const std::string& nodeId) const;

private:
    const Model::NodePlayableVerifier& _verifier;
    IPlayerProfileService& _profile;
};

} // namespace Korvane::Client
