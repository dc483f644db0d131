#pragma once
#include "client/foundation/named_ui/Elements.h"

namespace Korvane::Client {
using namespace Engine;
class ITinyMessengerService;

class ShopTab : public Component {
public:
    void SetTabActive(bool active);
    BOOST_DESCRIBE_CLASS(ShopTab, (Component), (), (), (_selected, _deselected))

private:
    Ref<SceneObject> _selected, _deselected;
};

/// The older, string-keyed shop screen. The button ids "ShopTab1", "ShopTab2"... select its tabs. Not used by the app.
class ShopScreen : public UISystem::DefaultScreen {
public:
    void Construct(ITinyMessengerService& messenger) { _messenger = &messenger; }
    void Initialize(const std::string& id) override;
    BOOST_DESCRIBE_CLASS(ShopScreen, (UISystem::DefaultScreen), (), (), (_shopTabs))

private:
    void SelectTab(const std::string& buttonId);

    ITinyMessengerService* _messenger = nullptr;
    std::vector<Ref<ShopTab>> _shopTabs;
    Subscription _subscriptionToken;
};

} // namespace Korvane::Client
