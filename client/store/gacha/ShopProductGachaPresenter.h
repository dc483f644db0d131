/*
 * Connects one gacha tile to its model, its lock state and the purchase command. Setup must run
 * before OnClicked, which passes on the model stored there.
 */
#pragma once
#include "client/services/gacha/GachaService.h"

namespace Korvane::Client {

class GachaProductClickedCommand;
class GachaRequirements;
class ResourceModel;

// The presenter reaches the tile only through these setters, and only during Setup.
struct IShopProductGachaView {
    virtual ~IShopProductGachaView() = default;
    virtual void SetTitle(const std::string& title) = 0;
    virtual void SetIcon(const std::string& iconAssetPath) = 0;
    virtual void SetCost(const ResourceModel& costResource, std::int64_t cost) = 0;
    /// Shows a padlock and the text in place of the price.
    virtual void SetLocked(const std::string& text) = 0;
};

class ShopProductGachaPresenter {
public:
    ShopProductGachaPresenter(IResourceFacade& resourceFacade, GachaProductClickedCommand& clickedCommand,
                              const GachaRequirements& requirements)
        : _resourceFacade(resourceFacade), _clickedCommand(clickedCommand), _requirements(requirements) {}

    void Setup(IShopProductGachaView& view, std::shared_ptr<GachaModel> gachaModel);
    void OnClicked() const;

private:
    IResourceFacade& _resourceFacade;
    // Held by reference, so tiles given the same command also share its guard against overlapping
    // purchases.
    GachaProductClickedCommand& _clickedCommand;
    const GachaRequirements& _requirements;
    // Null until Setup. The command receives its own shared pointer, so a running purchase does
    // not rely on this one.
    std::shared_ptr<GachaModel> _gachaModel;
};

} // namespace Korvane::Client
