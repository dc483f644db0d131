#pragma once
#include "client/foundation/screens/UiBase.h"
#include "client/services/roster/CharacterModel.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Combat {
class StatsState;
}
namespace Korvane::Gateway {
class ApiGatewayClient;
}

namespace Korvane::Client {

/// One combat stat of the information dialog.
class HeroScreenStatView : public Component {
public:
    Model::Stat Stat() const { return _stat; }
    void Set(FixedPoint amount) const;
    void SetAmount(std::string amount) const { _amountText->text = std::move(amount); }
    BOOST_DESCRIBE_CLASS(HeroScreenStatView, (Component), (), (), (_stat, _amountText))

private:
    Model::Stat _stat{};
    Ref<Label> _amountText;
};

class HeroScreenStatsPresenter : public Component {
public:
    void Set(const Combat::StatsState& stats) const;
    BOOST_DESCRIBE_CLASS(HeroScreenStatsPresenter, (Component), (), (), (_stats))

private:
    std::vector<Ref<HeroScreenStatView>> _stats;
};

/// A hero's description and the stats with which the hero enters a battle.
class HeroScreenInformationDialog : public UiBase {
public:
    void Construct(const Gateway::ApiGatewayClient& gateway) { _gateway = &gateway; }
    /// The hero must be owned.
    void Set(const CharacterModel& hero) const;
    void SetHeroName(std::string name) const { _heroNameText->text = std::move(name); }
    /// An empty one is left out.
    void SetDescription(std::string description) const {
        _description->SetActive(!description.empty());
        _descriptionText->text = std::move(description);
    }
    void SetStats(const std::shared_ptr<PlayerCombatant>& combatant) const;
    BOOST_DESCRIBE_CLASS(HeroScreenInformationDialog, (UiBase), (), (),
                         (_closeButton, _heroNameText, _description, _descriptionText, _stats))

private:
    void InitializeInternal() override { RegisterCloseButton(*_closeButton); }

    Ref<Button> _closeButton;
    Ref<Label> _heroNameText, _descriptionText;
    Ref<SceneObject> _description;
    Ref<HeroScreenStatsPresenter> _stats;
    const Gateway::ApiGatewayClient* _gateway = nullptr;
};

} // namespace Korvane::Client
