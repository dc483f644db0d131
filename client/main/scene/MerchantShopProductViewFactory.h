#pragma once
#include "engine/assets/DiContainerAdapter.h"

namespace Korvane::Model {
struct PlayerMerchantItem;
}

namespace Korvane::Client {
using namespace Engine;
class IResourceFacade;
class ShopItemView;

/// Creates filled tiles for the items of a merchant's stock. Not used by the app, whose shop
/// shows `ShopMerchantProductView`s.
class MerchantShopProductViewFactory {
public:
    MerchantShopProductViewFactory(const IDiContainerAdapter& container, IResourceFacade& resources,
                                   std::string templatePath)
        : _container(container), _resources(resources), _templatePath(std::move(templatePath)) {}

    ShopItemView& Create(SceneObject& parent, const std::shared_ptr<Model::PlayerMerchantItem>& playerMerchantItem,
                         const std::string& merchantCurrencyResourceId) const;

private:
    const IDiContainerAdapter& _container;
    IResourceFacade& _resources;
    const std::string _templatePath;
};

} // namespace Korvane::Client
