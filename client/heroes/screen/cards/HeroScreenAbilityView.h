#pragma once
#include "client/heroes/screen/cards/HeroScreenInfoPopup.h"
#include "common/numbers/Guid.h"

namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Model {
struct Ability;
}

namespace Korvane::Client {

/// Lies over an ability card, and describes the ability while pressed.
class HeroScreenAbilityView : public HeroScreenInfoTarget {
public:
    int CurrentCardLevel = 1;

    void Construct(const Gateway::ApiGatewayClient& gateway) { _gateway = &gateway; }
    /// `cardId` is the id of the ability. Until then it takes no tap.
    void Init(const Guid& cardId);
    BOOST_DESCRIBE_CLASS(HeroScreenAbilityView, (HeroScreenInfoTarget), (), (), ())

private:
    std::shared_ptr<const Model::Ability> Ability() const;
    std::string Title() const override;
    std::string Description() const override;

    const Gateway::ApiGatewayClient* _gateway = nullptr;
    Guid _cardId;
};

} // namespace Korvane::Client
