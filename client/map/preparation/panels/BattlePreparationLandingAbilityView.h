#pragma once
#include "common/numbers/Guid.h"
#include "engine/ui/Graphic.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {
using namespace Engine;

/// Describes the landing skill of the team's leader.
class BattlePreparationLandingAbilityView : public Component {
public:
    static constexpr const char* LeaderSkillTitle = "Leader Skill";

    void Construct(Gateway::ApiGatewayClient& gateway) { _gateway = &gateway; }
    /// An empty or unknown id leaves the description empty.
    void Set(const Guid& landingAbilityId) const;
    BOOST_DESCRIBE_CLASS(BattlePreparationLandingAbilityView, (Component), (), (),
                         (_titleText, _descriptionText, _nameColor))

private:
    Ref<Label> _titleText, _descriptionText;
    Color _nameColor; // sets the skill's name off from its description
    const Gateway::ApiGatewayClient* _gateway = nullptr;
};

} // namespace Korvane::Client
