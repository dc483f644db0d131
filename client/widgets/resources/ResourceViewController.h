#pragma once
#include "client/foundation/screens/UiId.h"
#include "client/services/shop/ShopScreenState.h"
#include "client/widgets/resources/ResourceView.h"
#include "engine/ui/controls/Button.h"

namespace Korvane::Client {
class RefillButtonClickedCommand;

/// Binds a counter to a resource without any code: `{ "use": "parts/Counter", "resource": "currency_soft" }`.
class ResourceViewController : public ViewControllerBase<ResourceView> {
public:
    void Construct(IResourceFacade& resources, const RefillButtonClickedCommand& refill) {
        _resources = &resources, _refill = &refill;
    }

private:
    void Started() override;

    IResourceFacade* _resources = nullptr;
    const RefillButtonClickedCommand* _refill = nullptr;
    std::string _resource; // empty: the owner sets the view
    Ref<Button> _optionalRefillButton;
    Ref<SceneObject> _plus; // hidden where nothing sells the resource
    UiId _redirectionTargetUi = UiId::ShopScreen;
    ShopCategoryId _shopCategoryId{};
    BOOST_DESCRIBE_CLASS(ResourceViewController, (ViewControllerBase<ResourceView>), (), (),
                         (_resource, _optionalRefillButton, _plus, _redirectionTargetUi, _shopCategoryId))
};

} // namespace Korvane::Client
